using System.Globalization;
using Client;

// The game. For tests, pictures and the curious:
//   --data FOLDER   keeps saves and settings there
//   --zoo NAME      begins in a prepared zoo: level8 and level13 grew by playing; 1C is at level 12, 1B at 20, 1D at 30, 1A and 1E at 45
//   --ahead 2:30    lets the game's clock run ahead by so many hours and minutes
//   --link LINK     follows a developer's launch link: "tallowmere://launch?id=…&accesscode=…" says who plays
//   --unseen        plays without a window and saves without pause, to be killed by a test
var words = args.ToList();
var unseen = words.Contains("--unseen");
if (!Files.Claim(Option("--data")))
{
    Console.Error.WriteLine("Tallowmere is open already.");
    return 1;
}
using var host = new Host(new HostOptions
{
    Window = unseen ? null : "Tallowmere",
    Antialias = true,
    Sound = !unseen,
    DataFolder = Option("--data"),
    Icon = unseen ? null : Studio.Picture("Lion_Big_Male", joint: "Head"),
});
Game.Start(new(Option("--zoo") ?? "playerState", TimeSpan.TryParse(Option("--ahead"), CultureInfo.InvariantCulture, out var ahead) ? ahead : default, Option("--link") ?? ""));
if (unseen) SaveForever();
Models.Prepare();
host.Run();
return 0;

void SaveForever()
{
    const int KeepsTheDiskBusy = 50;
    for (; ; host.Step())
        for (var i = 0; i < KeepsTheDiskBusy && AppModel.mainPlayerState != null; i++) LocalDataSaver.SaveState();
}

string? Option(string name) => words.IndexOf(name) is >= 0 and var at && at + 1 < words.Count ? words[at + 1] : null;
