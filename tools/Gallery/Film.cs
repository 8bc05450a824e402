using System.Collections;
using Client;

namespace Gallery;

/// <summary>What lives at a building of the largest zoo, photographed every tenth of a second: does a foot slide, does a head jump?</summary>
static class Film
{
    const int Width = 480, Height = 360;
    const float Step = 0.1f;

    static bool begun;

    /// <param name="building">The type of the building, or "cars"; without one, somebody on the paths is filmed.</param>
    public static Sheet Shoot(Host host, string building, int frames, float after, float distance)
    {
        if (!begun) Begin(host);
        var (home, eye) = (BuildingsController.I.Buildings.FirstOrDefault(one => one.type == building), CameraController.I);
        for (var time = 0f; time < after; time += Step) host.Step(Step);
        // Whoever moves fastest is the star.
        (Component? One, float Way) star = default;
        for (var waits = 0; waits < 600 && star.Way < Step; waits++)
        {
            List<Component> cast = home is AnimalsGridElement lodging ? [.. lodging.Animals] : home != null ? [] : building == "cars" ? [.. Scenes.All<Car>()] : [.. Scenes.All<Visitor>()];
            var places = cast.ConvertAll(one => one.Node.Position);
            host.Step(Step);
            star = cast.Zip(places, (one, place) => (one.Exists() ? one : null, one.Exists() ? Vector3.Distance(one.Node.Position, place) : 0)).OrderByDescending(one => one.Item2).FirstOrDefault();
        }
        eye.LookAt(star.One?.Node.Position ?? home!.RealCenter);
        eye.Distance = distance;
        var sheet = new Sheet(columns: 4, Width, Height);
        for (var i = 0; i < frames; i++)
        {
            host.Step(Step);
            SKImage picture = null!;
            AppMain.Instance!.Run(Photograph());
            host.Step(0.0001f);
            sheet.Add($"{i * Step:0.0} s", canvas => canvas.DrawImage(picture, SKRect.Create((picture.Width - Width) / 2f, (picture.Height - Height) / 2f, Width, Height), SKRect.Create(Width, Height), SKSamplingOptions.Default));

            IEnumerator Photograph()
            {
                yield return Wait.FrameEnd;
                picture = Snapshot.Screen();
            }
        }
        return sheet;
    }

    static void Begin(Host host)
    {
        begun = true;
        Client.Game.Start(new("1A"));
        while (AppMain.Instance is not { preloaderComplete: true }) host.Step(0.05f);
        for (var i = 0; i < 20; i++)
        {
            FabricUIController.Top?.Escape();
            host.Step(Step);
        }
    }
}
