using System.Diagnostics;
using System.Text.Json;
using Records;

namespace Client.Tests.Saves;

/// <summary>Kills the real program again and again while it saves all the time.</summary>
public class KillTests
{
    /// <summary>How many games are killed at the same time.</summary>
    const int Players = 5;

    /// <summary>The complete build sets a much higher number.</summary>
    static readonly int killsPerPlayer = ClientTest.GetTestSize("KILLS", 2);

    [Fact]
    public void A_killed_game_always_comes_back_with_its_save()
    {
        var halfWrittenSaves = 0;
        Parallel.For(0, Players, player =>
        {
            var folder = Directory.CreateTempSubdirectory("killed").FullName;
            var random = new Random(player);
            for (var i = 0; i < killsPerPlayer; i++)
            {
                Kill(folder, random, waitsForHalfSave: i % 2 == 0);
                if (Directory.GetFiles(folder, "playerState.json~new") is [var newSave] && !IsReadable(newSave))
                    Interlocked.Increment(ref halfWrittenSaves);
                Assert.Contains(["playerState.json", "playerState.json~old"], name => IsReadable(Path.Combine(folder, name)));
                Assert.Empty(Directory.GetFiles(folder, "*~bad*"));
            }
            Directory.Delete(folder, recursive: true);
        });
        Assert.True(halfWrittenSaves >= Players * killsPerPlayer / 2, $"Only {halfWrittenSaves} kills left half a save.");
    }

    /// <summary>Kills the game at a random moment after it has saved three times: before that, it is not yet saving all the time.</summary>
    /// <param name="waitsForHalfSave">
    /// True to wait until less than half of a save is written. On a busy machine, the game spends less of its time on writing, so that few
    /// random moments would do.
    /// </param>
    static void Kill(string folder, Random random, bool waitsForHalfSave)
    {
        using var game = Process.Start(new ProcessStartInfo("dotnet",
            [Path.Combine(AppContext.BaseDirectory, "Tallowmere.dll"), "--data", folder, "--unseen"])
        { RedirectStandardOutput = true })!;
        var save = Path.Combine(folder, "playerState.json");
        for (var saves = 0; saves < 3; saves++)
        {
            var before = File.GetLastWriteTimeUtc(save);
            WaitUntil(() => File.GetLastWriteTimeUtc(save) != before);
        }
        Thread.Sleep(random.Next(40));
        var wholeLength = new FileInfo(save + "~old").Length;
        if (waitsForHalfSave) WaitUntil(() => new FileInfo(save + "~new") is { Exists: true } newSave && newSave.Length < wholeLength / 2);
        Assert.False(game.HasExited, "The game ended by itself.");
        game.Kill();
        game.WaitForExit();

        void WaitUntil(Func<bool> condition)
        {
            for (var remainingTries = 60_000; remainingTries > 0 && !condition() && !game.HasExited; remainingTries--) Thread.Sleep(1);
        }
    }

    static bool IsReadable(string path)
    {
        try { return JsonUtils.DeserializeJson<AllPlayerState>(File.ReadAllText(path)) != null; }
        catch (Exception e) when (e is FileNotFoundException or JsonException) { return false; }
    }
}
