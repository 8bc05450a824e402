using System.Globalization;
using System.Text.RegularExpressions;

// Starts the game from the command line.
const string Help = """
    Tallowmere, a game about a zoo of your own.

      --data FOLDER   keeps saves and settings there
      --zoo NAME      begins in a prepared zoo, and nobody leads there: level4, level8, level13 and level22 grew by playing;
                      1D is at level 30, 1A and 1E are at 45. Where a save is, that one goes on
      --ahead 2h      lets the game's clock run ahead; "1d", "2h 30m" and "2:30" will do, too
      --link LINK     follows a developer's launch link: "tallowmere://launch?id=…&accesscode=…" says who plays,
                      "server=…" (or "host=…") with which server, "local" with none, and "debug" opens the developers' tools;
                      only builds with -p:LaunchLinks=true do so
      --stand-ins     films, a cloud, a store and a post office that only pretend
      --dev           lets D and G together open the developers' tools, and F1 the log
      --unseen        plays without a window and saves without pause, to be killed by a test
    """;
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
    if (!isHeadless) AlreadyRunningScreen.Show(GetOption("--data"));
    return 1;
}
if (ParseDuration(GetOptionWords("--ahead")) is not { } clockOffset)
{
    Console.Error.WriteLine("How far is \"--ahead\"? Say it as in \"2h\" or \"1d 2h 30m\".");
    return 1;
}
var zoo = GetOption("--zoo");
if (zoo != null && !LocalDataSaver.IsPackagedZoo(zoo))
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

void SaveForever()
{
    const int SavesPerFrame = 20;
    for (Files.SlowDownWrites(); ; Files.WaitForWrites())
    {
        host.Step();
        for (var i = 0; i < SavesPerFrame && AppModel.mainPlayerState != null; i++) LocalDataSaver.SaveState();
    }
}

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

static string? GetAddress(string name) => AppContext.GetData($"Tallowmere.{name}") as string;

string? GetOption(string name) => arguments.IndexOf(name) is >= 0 and var index && index + 1 < arguments.Count
    ? arguments[index + 1] : null;

// Joins all words of an option, so that "--ahead 2h 30m" needs no quotation marks.
string? GetOptionWords(string name) =>
    arguments.IndexOf(name) is >= 0 and var index
        ? string.Join(' ', arguments.Skip(index + 1).TakeWhile(word => !word.StartsWith("--"))) : null;

static TimeSpan? ParseDuration(string? text)
{
    if (text == null) return TimeSpan.Zero;
    if (text.Contains(':') && TimeSpan.TryParse(text, CultureInfo.InvariantCulture, out var time)) return time;
    var parts = Regex.Match(text, @"^(?:(\d{1,5})d)? ?(?:(\d{1,5})h)? ?(?:(\d{1,5})m)?$");
    return text == "" || !parts.Success ? null : new TimeSpan(ParsePart(1), ParsePart(2), ParsePart(3), 0);

    int ParsePart(int number) => parts.Groups[number] is { Success: true } part
        ? int.Parse(part.ValueSpan, CultureInfo.InvariantCulture) : 0;
}
