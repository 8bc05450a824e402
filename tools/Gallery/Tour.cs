using Raylib_cs;

namespace Gallery;

/// <summary>Captures every screen of the game in windows of several shapes, on sheets of nine.</summary>
static class Tour
{
    const int Columns = 3;
    const int ScenesPerSheet = 9;
    const int PictureWidth = 640;

    static readonly (int Width, int Height)[] windowSizes = [(1280, 720), (1920, 1080), (2560, 1440), (1000, 1000)];

    /// <summary>Writes the sheets as PNG files into a folder.</summary>
    /// <param name="languages">The codes of the languages to show, one after another.</param>
    public static void Capture(Host host, string folder, string[] languages)
    {
        foreach (var (width, height) in windowSizes)
            foreach (var language in languages)
            {
                Raylib.SetWindowSize(width, height);
                Scene.SetLanguage(language);
                foreach (var (number, scenes) in Scene.All.Chunk(ScenesPerSheet).Index())
                {
                    var sheet = new ContactSheet(Columns, PictureWidth, PictureWidth * height / width);
                    foreach (var scene in scenes)
                    {
                        var picture = scene.Capture(host);
                        sheet.Add(scene.Name, canvas => canvas.DrawImage(picture,
                            SKRect.Create(PictureWidth - 4, PictureWidth * height / width - 4),
                            new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear)));
                    }
                    var file = Path.Combine(folder, $"{width}x{height}-{language}-{number + 1}.png");
                    sheet.Save(file);
                    Console.WriteLine(file);
                }
            }
    }
}
