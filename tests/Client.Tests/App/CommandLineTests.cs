using System.Diagnostics;

namespace Client.Tests.App;

/// <summary>The real program refuses wrong options, and says when an option has no effect.</summary>
public class CommandLineTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("options").FullName;

    [Theory]
    [InlineData("--zo level8", "There is no option \"--zo\".")]
    [InlineData("--ahead 1d 2h --dev level8", "There is no option \"level8\".")]
    [InlineData("--dev --zoo", "\"--zoo\" needs a value.")]
    [InlineData("--zoo --dev", "\"--zoo\" needs a value.")]
    [InlineData("--dev --data ", "\"--data\" needs a value.")]
    public void Unknown_options_are_refused(string options, string message)
    {
        using var game = Start(options);
        Assert.StartsWith(message, game.StandardError.ReadLine());
        game.WaitForExit();
        Assert.Equal(1, game.ExitCode);
    }

    [Fact]
    public void A_prepared_zoo_does_not_replace_a_save()
    {
        File.Copy(Path.Combine(Assets.Folder, "Session/level8.json"), Path.Combine(folder, "playerState.json"));
        using var game = Start("--zoo level13 --unseen");
        Assert.Equal($"\"--zoo\" begins no new zoo: the save in {folder} goes on.", game.StandardOutput.ReadLine());
        game.Kill();
        game.WaitForExit();
    }

    public void Dispose()
    {
        GC.SuppressFinalize(this);
        Directory.Delete(folder, recursive: true);
    }

    Process Start(string options) => Process.Start(new ProcessStartInfo("dotnet",
        [Path.Combine(AppContext.BaseDirectory, "Tallowmere.dll"), "--data", folder, .. options.Split(' ')])
    { RedirectStandardOutput = true, RedirectStandardError = true })!;
}
