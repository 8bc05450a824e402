using Engine;

using var host = new Host(new HostOptions { Window = "Tallowmere", Sound = true });
host.Run();
