namespace Client.Screens;

/// <summary>One order in a shop.</summary>
/// <param name="Id">The id of the order.</param>
/// <param name="Item">The id of the good that is made.</param>
/// <param name="Start">When the work begins, in Unix milliseconds; 0 while the order waits for room on the shelf.</param>
/// <param name="Duration">In milliseconds.</param>
sealed record Job(int Id, string Item, long Start, long Duration)
{
    /// <summary>When the work ends, in Unix milliseconds. Meaningless while <see cref="Start"/> is 0.</summary>
    public long End => Start + Duration;

    /// <summary>True if the player has sped it up, and the shopkeeper is handing over its good.</summary>
    public bool IsSpedUp { get; init; }

    /// <summary>The part of the work that is done: 0 at its start, 1 at its end. It is not limited to this range.</summary>
    /// <param name="now">In Unix milliseconds.</param>
    public float GetProgress(long now) => (float)(now - Start) / Duration;
}

/// <summary>A shop's orders at one moment.</summary>
/// <param name="Finished">The goods on the shelf, the oldest first.</param>
/// <param name="Making">The order that the shopkeeper is working on; null if there is none.</param>
/// <param name="Waiting">The orders after that, in their order.</param>
sealed record ShopQueue(IReadOnlyList<Job> Finished, Job? Making, IReadOnlyList<Job> Waiting)
{
    /// <summary>True if the shopkeeper cannot begin the next order because the shelf is full.</summary>
    public bool IsStuck => Making == null && Waiting.Count > 0;

    /// <summary>Sorts the orders of a shop by what happens to them at this time.</summary>
    /// <param name="now">In Unix milliseconds.</param>
    /// <param name="handOver">
    /// The last order that was sped up, as it is in the save, and when its good lies on the shelf, in Unix milliseconds. The player sees it
    /// end only then, and the next order begin. Null for none.
    /// </param>
    public static ShopQueue Create(ProductionPlayerState shop, long now, (Job Order, long End)? handOver = null)
    {
        var jobs = shop.getProductionItems().Select(item => new Job(item.getId(), item.getItemDataId(),
            item.getBusy() ? 0 : item.getTimer(), GetGood(item.getItemDataId()).getCraftingTime())).ToList();
        if (handOver is var (order, end))
            jobs = jobs.ConvertAll(job => job == order ? job with { Duration = end - job.Start, IsSpedUp = true }
                : job.Start != 0 && job.Start < end && end < job.End ? job with { Start = end, Duration = job.End - end } : job);
        var finished = jobs.Where(job => job.Start != 0 && job.End <= now).OrderBy(job => job.End).ToList();
        var making = jobs.Find(job => job.Start != 0 && job.Start <= now && now < job.End);
        return new(finished, making,
            [.. jobs.Except(finished).Where(job => job != making).OrderBy(job => job.Start == 0 ? long.MaxValue : job.Start)]);
    }

    /// <summary>The data of a good that shops or farms make, by its id.</summary>
    public static FinishedGoodGameData GetGood(string item) => (FinishedGoodGameData)AppModel.GameData.getOneOfItems(item)!;
}
