namespace Client.Screens;

/// <summary>One thing that was ordered in a shop.</summary>
/// <param name="Start">When it is begun; 0 for what waits until the shelf has room.</param>
sealed record Job(int Id, string Item, long Start, long Duration)
{
    public long End => Start + Duration;

    /// <summary>How much of it is done.</summary>
    public float GetProgress(long now) => (float)(now - Start) / Duration;
}

/// <summary>A shop's orders at a moment: what lies on the shelf, what is being made, and what waits.</summary>
sealed record ShopQueue(IReadOnlyList<Job> Finished, Job? Making, IReadOnlyList<Job> Waiting)
{
    /// <summary>The shelf is full, so the keeper waits, too.</summary>
    public bool IsStuck => Making == null && Waiting.Count > 0;

    public static ShopQueue Create(ProductionPlayerState shop, long now)
    {
        var jobs = shop.getProductionItems().Select(item => new Job(item.getId(), item.getItemDataId(),
            item.getBusy() ? 0 : item.getTimer(), GetGood(item.getItemDataId()).getCraftingTime())).ToList();
        var finished = jobs.Where(job => job.Start != 0 && job.End <= now).OrderBy(job => job.End).ToList();
        var making = jobs.Find(job => job.Start != 0 && job.Start <= now && now < job.End);
        return new(finished, making,
            [.. jobs.Except(finished).Where(job => job != making).OrderBy(job => job.Start == 0 ? long.MaxValue : job.Start)]);
    }

    public static FinishedGoodGameData GetGood(string item) => (FinishedGoodGameData)AppModel.GameData.getOneOfItems(item)!;
}
