using Tallowmere;

var words = args.ToList();
using var host = new Host(new HostOptions
{
    Window = "Tallowmere",
    Antialias = true,
    Sound = true,
    DataFolder = Option("--data"),
    Icon = Studio.Picture("Lion_Big_Male", joint: "Head"),
});
if (words.Contains("--client")) Client.Game.Start();
else
{
    Languages.Define();
    Scenes.Define(SmallZoo.Scene.Name, SmallZoo.Scene);
    Scenes.Load(SmallZoo.Scene.Name);
}
host.Run();

string? Option(string name) => words.IndexOf(name) is >= 0 and var at && at + 1 < words.Count ? words[at + 1] : null;
