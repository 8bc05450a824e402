using System.Collections;
using Client.Widgets;

namespace Client.Screens;

/// <summary>Tells a player which of his files cannot be read just now, and why. Until it can, the game waits and writes nothing.</summary>
static class ClosedFile
{
    static readonly DefaultLogger log = LogManager.GetLogger(nameof(ClosedFile));

    /// <summary>So many seconds another program may have it before the player hears of it.</summary>
    const double Patience = 4;

    /// <summary>Does it as soon as all files that it needs are open.</summary>
    public static IEnumerator Open(Action read)
    {
        for (var begun = Clock.RealTime; Try(read) is { } closed;)
        {
            yield return Wait.Seconds(0.2f);
            if (Clock.RealTime < begun + Patience) continue;
            log.Err($"The game waits for \"{closed.File}\". {closed.Message}");
            var screen = Tell(closed);
            yield return Wait.While(() => screen.Exists());
            begun = Clock.RealTime;
        }
    }

    static ClosedFileException? Try(Action read)
    {
        try { read(); }
        catch (ClosedFileException closed) { return closed; }
        return null;
    }

    internal static Node Tell(ClosedFileException closed) => FabricUIController.Show(new("closed file", screen =>
    {
        var told = closed.IsInUse ? "UI/Saving/InUse" : closed.IsForbidden ? "UI/Saving/Forbidden" : "UI/Saving/Unreadable";
        var popup = screen.Trouble("UI/Saving/Closed", Dye.Blue, "Raccoon_Small", told, out var words);
        words.With("FILE", closed.File);
        popup.MainButton("UI/Saving/Retry", Dye.Green).Closes();
    }));
}
