using Tallowmere;

using var host = new Host(new HostOptions
{
    Window = "Tallowmere",
    Antialias = true,
    Sound = true,
    Icon = Studio.Picture("Lion_Big_Male", joint: "Head"),
});
Languages.Define();
Scenes.Define(SmallZoo.Scene.Name, SmallZoo.Scene);
Scenes.Load(SmallZoo.Scene.Name);
host.Run();
