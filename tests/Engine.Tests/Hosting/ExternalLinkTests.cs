namespace Engine.Tests;

/// <summary>Runs on a desktop whose "xdg-open" only writes down the link that it should open.</summary>
public class ExternalLinkTests : EngineTest
{
    [Theory]
    [InlineData("page", 0, "https://tallowmere.example/privacy")]
    [InlineData("page", 3, "https://tallowmere.example/privacy")]
    [InlineData("letter", 0, "mailto:help@tallowmere.example?subject=A%20%26%20B&body=1%0A2")]
    [InlineData("letter", 4, "mailto:help@tallowmere.example?subject=A%20%26%20B&body=1%0A2")]
    public void The_desktop_opens_links_or_says_that_nothing_can(string kind, int exitCode, string link)
    {
        Assert.SkipUnless(OperatingSystem.IsLinux(), "Other desktops open links by themselves.");
        var (openedLinkFile, failed) = (Path.Combine(Folder, "opened"), false);
        var path = Environment.GetEnvironmentVariable("PATH");
        File.WriteAllText(Path.Combine(Folder, "xdg-open"), $"""
            #!/bin/sh
            printf %s "$1" >'{openedLinkFile}~'
            mv '{openedLinkFile}~' '{openedLinkFile}'
            exit {exitCode}
            """);
        if (!OperatingSystem.IsWindows())
            File.SetUnixFileMode(Path.Combine(Folder, "xdg-open"), UnixFileMode.UserRead | UnixFileMode.UserExecute);
        try
        {
            Environment.SetEnvironmentVariable("PATH", $"{Folder}:{path}");
            ExternalLinks.Register("help@tallowmere.example", "https://tallowmere.example/privacy", "file:///bin/sh");
            Assert.Null(PlatformServices.OpenTermsPage);
            if (kind == "page") PlatformServices.OpenPrivacyPage!(() => failed = true);
            else PlatformServices.SupportMail!.Compose("A & B", "1\n2", () => failed = true);
            SpinWait.SpinUntil(() =>
            {
                Step();
                return File.Exists(openedLinkFile) && (failed || exitCode == 0);
            }, TimeSpan.FromSeconds(20));
        }
        finally { Environment.SetEnvironmentVariable("PATH", path); }
        Assert.Equal((link, exitCode != 0), (File.ReadAllText(openedLinkFile), failed));
    }
}
