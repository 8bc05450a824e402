namespace Client.Widgets;

/// <summary>Makes a widget one that can be pointed at, under a key.</summary>
/// <remarks>Screens are built anew all the time: whoever points looks the key up in each frame.</remarks>
sealed class Spot : Component
{
    static readonly List<Spot> all = [];

    static Spot() => Host.Begins += () => all.Clear();

    string key = "";

    /// <summary>What carries the key, of several the newest; null while its screen comes or goes.</summary>
    public static Node? Find(string key)
    {
        var newest = all.FindLast(spot => spot.key == key && spot.Exists() && spot.Node.ActiveInTree)?.Node;
        return newest?.GetUp<MenuAnimator>() is { Moves: true } ? null : newest;
    }

    internal static void Mark(Node widget, string key)
    {
        all.RemoveAll(spot => !spot.Exists());
        var spot = widget.Add<Spot>();
        spot.key = key;
        all.Add(spot);
    }
}

static class Spots
{
    /// <summary>Gives a widget its key. Numbers in keys are those that the rules count with, from 0.</summary>
    public static T Spot<T>(this T widget, string key) where T : Component
    {
        Client.Widgets.Spot.Mark(widget.Node, key);
        return widget;
    }
}
