using SkiaSharp;

namespace Art;

/// <summary>The pictures of everything that a barn holds: goods and materials as they are, animal cards with the animal's head.</summary>
public static class Items
{
    /// <summary>Card, the animal whose head it shows, and the colour of the land where it lives.</summary>
    static readonly (string Name, string Animal, Color Land)[] cards =
    [
        ("Lion", "Lion_Big_Male", savanna), ("Zebra", "Zebra_Big", savanna), ("Fox", "Fox_Big", forest), ("Elephant_Savanna", "Elephant_Savanna_Big", savanna),
        ("Deer", "Deer_Big_Male", forest), ("Giraffe", "Giraffe_Big", savanna), ("Wolf", "Wolf_Big", forest), ("Gazelle", "Gazelle_Big", savanna),
        ("Gorilla", "Gorilla_Big", jungle), ("Horse", "Horse_Big", meadow), ("Hippo", "Hippo_Big", water), ("Monkey", "Monkey_Big", jungle),
        ("Cougar", "Cougar_Big", mountain), ("Raccoon", "Raccoon_Big", forest), ("Tiger", "Tiger_Big", jungle), ("MountainGoat", "MountainGoat_Big", mountain),
        ("Elephant_Jungle", "Elephant_Jungle_Big", jungle), ("Bison", "Bison_Big", meadow), ("ArcticFox", "Arctic_Fox_Big", ice), ("BlackBear", "Black_Bear_Big", forest),
        ("Penguin", "Penguin_Emperor_Big", ice), ("Rhino", "Rhino_Big", savanna),
    ];

    // Filled before the table above would be, were they not constants of their own.
    static Color savanna => Palette.Gold;
    static Color forest => Palette.DeepLeaf.Lighter(0.2f);
    static Color jungle => "2FA58A";
    static Color meadow => Palette.Grass;
    static Color mountain => "A79AC4";
    static Color water => "4FA9E8";
    static Color ice => "A9DDF5";

    static readonly Dictionary<string, Picture> pictures = Models.Families["goods"].Where(model => model.Budget == Budget.Item)
        .Select(model => Studio.Picture(model.Name)).Concat(cards.Select(card => Card("Card_" + card.Name, card.Animal, card.Land)))
        .ToDictionary(picture => picture.Name);

    public static IReadOnlyCollection<string> Names => pictures.Keys;

    /// <summary>By the name of the item's view.</summary>
    public static Picture Picture(string name) => pictures[name];

    /// <summary>A card in the colour of the land, with a head that looks out over its rim.</summary>
    static Picture Card(string name, string animal, Color land)
    {
        return new(name, 128, 128, canvas => canvas.DrawImage(Render(128, 128), 0, 0, SKSamplingOptions.Default)) { Render = Render };

        SKImage Render(int width, int height)
        {
            using var surface = SKSurface.Create(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
            var canvas = surface.Canvas;
            canvas.Scale(width / 128f, height / 128f);
            Frame(canvas, land);
            if (Models.Find(animal) is { } model)
            {
                using var head = Studio.Photograph(model, Studio.FromFront, width * 7 / 8, height * 7 / 8, "Head");
                canvas.DrawImage(head, SKRect.Create(8, 7, 112, 112), new SKSamplingOptions(SKCubicResampler.Mitchell));
            }
            return surface.Snapshot();
        }
    }

    static void Frame(SKCanvas canvas, Color land)
    {
        var card = SKRect.Create(14, 4, 100, 120);
        canvas.Fill(card, 20, land.Darker(0.3f));
        canvas.Fill(card.Inset(2.5f), 18, Color.White, Palette.Cream);
        canvas.Fill(card.Inset(9), 12, land.Lighter(0.45f), land);
    }
}
