namespace Client;

/// <summary>What a keeper does at a moment: a clip, and how far in it is. Sounds belong to the beginning of a clip.</summary>
readonly record struct KeeperMoment(string Clip, float Time, bool Loop, string Sound = "");

/// <summary>Places the keeper by the clock, so that a reopened shop, a reloaded save and a game that slept all show the same moment.</summary>
static class KeeperDay
{
    /// <summary>An idle clip lasts so long, in milliseconds, before another takes its turn.</summary>
    const long Turn = 9000;

    public static KeeperMoment At(ShopKind shop, ShopQueue queue, SkelData keeper, long now)
    {
        if (queue.IsStuck) return new(shop.Full, 0, true);
        if (queue.Making is not { } job) return new(shop.Idle[now / Turn % shop.Idle.Length], now % Turn / 1000f, true);
        var craft = shop.CraftOf(Pictures.ViewOfItem(job.Item));
        var (passed, left) = ((now - job.Start) / 1000f, (job.End - now) / 1000f);
        var (bag, start, finish) = (shop.Bag == null ? 0 : keeper.Length(shop.Bag), keeper.Length(craft.Start), keeper.Length(craft.Finish));
        if (left < finish) return new(craft.Finish, finish - left, false, craft.Sound + "_End");
        if (passed < bag) return new(shop.Bag!, passed, false, craft.Begin);
        if (passed < bag + start) return new(craft.Start, passed - bag, false);
        return new(craft.Work, passed - bag - start, true, craft.Sound + "_Loop");
    }
}
