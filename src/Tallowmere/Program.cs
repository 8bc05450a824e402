using System.Globalization;
using Client;

// The game. For tests, pictures and the curious:
//   --data FOLDER   keeps saves and settings there
//   --zoo NAME      begins in a prepared zoo: 1C at level 12, viewPlayerState at 16, 1B at 20, 1D at 30, 1A and 1E at 45
//   --ahead 2:30    lets the game's clock run ahead by so many hours and minutes
var words = args.ToList();
using var host = new Host(new HostOptions
{
    Window = "Tallowmere",
    Antialias = true,
    Sound = true,
    DataFolder = Option("--data"),
    Icon = Studio.Picture("Lion_Big_Male", joint: "Head"),
});
Game.Start(new(Option("--zoo") ?? "playerState", TimeSpan.TryParse(Option("--ahead"), CultureInfo.InvariantCulture, out var ahead) ? ahead : default));
host.Run();

string? Option(string name) => words.IndexOf(name) is >= 0 and var at && at + 1 < words.Count ? words[at + 1] : null;
