using System.Globalization;
using System.Text.RegularExpressions;

// Starts the game from the command line.
const string Help = """
    Tallowmere, a game about a zoo of your own.

      --data FOLDER   the folder for saves and settings
      --zoo NAME      starts with a prepared zoo and without the tutorial: level4, level8, level13 and level22 grew by playing;
                      1D is at level 30, 1A and 1E are at 45. If there is a save already, the game continues with the save
      --ahead 2h      sets the game's clock ahead of the computer's; "1d", "2h 30m" and "2:30" are possible, too
      --link LINK     follows a developer's launch link: "tallowmere://launch?id=ID&accesscode=CODE" chooses the account,
                      "server=NAME" (or "host=NAME") the server, "local" plays without one, and "debug" turns on the developers' tools;
                      only builds with -p:LaunchLinks=true follow links
      --stand-ins     simulates the services that a desktop lacks: ads, cloud storage, an app store and support mail
      --dev           turns on the developers' tools: D and G together open them, and F1 opens the log
      --unseen        runs without a window and saves all the time, for a test that kills the game
    """;
ParentConsole.Attach();
var arguments = args.ToList();
if (arguments.Exists(word => word is "--help" or "-h" or "-?" or "/?"))
{
    Console.WriteLine(Help);
    return 0;
}
if (FindArgumentError() is { } error)
{
    Console.Error.WriteLine($"{error} \"--help\" explains all options.");
    return 1;
}
var isHeadless = arguments.Contains("--unseen");
if (!Files.TryClaimFolder(GetOption("--data")))
{
    Console.Error.WriteLine("Tallowmere is open already.");
    if (!isHeadless && !SingleInstance.TryBringToFront()) AlreadyRunningScreen.Show(GetOption("--data"));
    return 1;
}
using var instance = isHeadless ? null : new SingleInstance();
if (!isHeadless) EngineLog.KeepErrors(Files.Folder);
if (ParseDuration(GetOptionWords("--ahead")) is not { } clockOffset)
{
    Console.Error.WriteLine("\"--ahead\" needs a time, such as \"2h\" or \"1d 2h 30m\".");
    return 1;
}
var zoo = GetOption("--zoo");
if (zoo != null && !PackagedFiles.IsZoo(zoo))
{
    Console.Error.WriteLine($"There is no zoo \"{zoo}\". Try \"level8\".");
    return 1;
}
if (zoo != null && LocalDataSaver.HasSave) Console.WriteLine($"\"--zoo\" begins no new zoo: the save in {Files.Folder} goes on.");
if (!isHeadless) ScreenWarmUp.Start();
using var host = new Host(new HostOptions
{
    WindowTitle = isHeadless ? null : "Tallowmere",
    Antialias = true,
    Sound = !isHeadless,
    DataFolder = GetOption("--data"),
    DescribeMissingFeature = MissingFeatureText.Get,
    Icon = isHeadless ? null : ModelPictures.Picture("Lion_Face", from: new(0.12f, 0.12f, 1)),
});
Game.Start(new(zoo ?? new RunOptions().Zoo, clockOffset, GetOption("--link") ?? "", Guided: !isHeadless && zoo == null,
    arguments.Contains("--dev"), SystemLanguages.Codes));
EngineLog.ExceptionsOnly = !GameSettings.IsDebugMode;
if (isHeadless) SaveForever();
_ = DesktopNotifications.Connect();
ExternalLinks.Register(GetAddress("SupportMail"), GetAddress("PrivacyPage"), GetAddress("TermsPage"));
if (arguments.Contains("--stand-ins")) FakeServices.Install();
host.Run();
return 0;

// For a test that kills the game: slow writes and many saves in each frame keep the disk busy.
void SaveForever()
{
    const int SavesPerFrame = 20;
    for (Files.SlowDownWrites(); ; Files.WaitForWrites())
    {
        host.Step();
        for (var i = 0; i < SavesPerFrame && AppModel.mainPlayerState != null; i++)
        {
            AppModel.mainPlayerState.getPublicState()?.getPlayerLevelExp()?.setCurrentExp(i); // only a changed save is written
            LocalDataSaver.SaveState();
        }
    }
}

// The message about the first wrong argument; null if all are right.
string? FindArgumentError()
{
    for (var i = 0; i < arguments.Count; i++)
    {
        switch (arguments[i])
        {
            case "--data" or "--zoo" or "--link":
                if (++i == arguments.Count || arguments[i] == "" || arguments[i].StartsWith("--"))
                    return $"\"{arguments[i - 1]}\" needs a value.";
                break;
            case "--ahead":
                while (i + 1 < arguments.Count && !arguments[i + 1].StartsWith("--")) i++;
                break;
            case not ("--stand-ins" or "--dev" or "--unseen"):
                return $"There is no option \"{arguments[i]}\".";
        }
    }
    return null;
}

// An address that was set when the game was built; null without one.
static string? GetAddress(string name) => AppContext.GetData($"Tallowmere.{name}") as string;

// The value after an option; null without one.
string? GetOption(string name) => arguments.IndexOf(name) is >= 0 and var index && index + 1 < arguments.Count
    ? arguments[index + 1] : null;

// Joins all words of an option, so that "--ahead 2h 30m" needs no quotation marks.
string? GetOptionWords(string name) =>
    arguments.IndexOf(name) is >= 0 and var index
        ? string.Join(' ', arguments.Skip(index + 1).TakeWhile(word => !word.StartsWith("--"))) : null;

// Zero without a text; null for a text that is no duration.
static TimeSpan? ParseDuration(string? text)
{
    if (text == null) return TimeSpan.Zero;
    if (text.Contains(':') && TimeSpan.TryParse(text, CultureInfo.InvariantCulture, out var time)) return time;
    var parts = Regex.Match(text, @"^(?:(\d{1,5})d)? ?(?:(\d{1,5})h)? ?(?:(\d{1,5})m)?$");
    return text == "" || !parts.Success ? null : new TimeSpan(ParsePart(1), ParsePart(2), ParsePart(3), 0);

    int ParsePart(int number) => parts.Groups[number] is { Success: true } part
        ? int.Parse(part.ValueSpan, CultureInfo.InvariantCulture) : 0;
}
