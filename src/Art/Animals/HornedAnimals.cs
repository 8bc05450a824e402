namespace Art;

/// <summary>Deer, gazelles, mountain goats and bison.</summary>
static class HornedAnimals
{
    static readonly Color hoof = "5E4A40";
    static readonly Color deer = "C98A52";
    static readonly Color antler = "F0DCB8";
    static readonly Color gazelle = "E2A765";
    static readonly Color gazelleFlank = "7A4A30";
    static readonly Color goat = "B9A48E";
    static readonly Color goatHorn = "8D7460";
    static readonly Color bison = "8A5A3C";
    static readonly Color bisonWool = "5B3B2E";

    public static Model[] CreateModels() =>
    [
        Quadruped.CreateModel("Deer_Big_Male", Stag),
        Quadruped.CreateModel("Deer_Big_Female", Deer),
        Quadruped.CreateModel("Deer_Small", Deer.Young() with { AddExtras = AddFawnSpots }),
        .. Quadruped.CreateAdultAndChild("Gazelle", Gazelle),
        .. Quadruped.CreateAdultAndChild("MountainGoat", MountainGoat),
        .. Quadruped.CreateAdultAndChild("Bison", Bison),
    ];

    public static Quadruped Deer => new()
    {
        CoatColor = deer, ThroatColor = Cream, LightColor = Cream, NoseColor = Dark, FootColor = hoof, SockHeight = 0.14,
        TorsoShade = (up, along, coat) => up < -0.6f && along < 0.7f ? Cream : coat,
        Length = 1.85, Width = 0.82, Height = 0.86, BellyTuck = 0.2, LegLength = 1, LegWidth = 0.24,
        NeckVector = (0, 0.78, 0.5), NeckWidth = 0.42,
        HeadRadius = (0.36, 0.36, 0.36), MuzzleRadius = (0.2, 0.17, 0.2),
        MuzzlePosition = (0, -0.56, 1.53), AddSnout = Snouts.Long, EyeRadius = 0.11,
        EyePosition = (0.6, 0.2), Ear = Ears.Pointed(0.13, 0.42, deer, Cream), EarPosition = (0.75, 0.6, -0.2), EarTilt = 58,
        Tail = Tails.Stub(0.2, deer, White),
    };

    public static Quadruped Stag => Deer with { AddExtras = AddAntlers };

    static void AddAntlers(MeshBuilder mesh, Quadruped stag)
    {
        stag.AddHorns(mesh, 0.085, antler, (0.35, 0.8, -0.1), (1.1, 1.5, -0.4), (1.75, 2.5, -0.3), (1.45, 3.4, 0.2));
        stag.AddHorns(mesh, 0.06, antler, (0.95, 1.35, -0.35), (1, 1.9, 0.2), (0.85, 2.4, 0.5));
        stag.AddHorns(mesh, 0.06, antler, (1.7, 2.35, -0.3), (2.3, 2.8, 0), (2.5, 3.3, 0.2));
    }

    /// <summary>Three rows of white spots on the back.</summary>
    static void AddFawnSpots(MeshBuilder mesh, Quadruped fawn)
    {
        for (var i = 0; i < 9; i++) fawn.AddSpot(mesh, 0.18 + i % 3 * 0.22 + i / 3 % 2 * 0.08, 35 + i / 3 * 55, (0.07, 0.07), White);
    }

    /// <summary>Light, with thin legs, a dark stripe along the flank and curved horns.</summary>
    public static Quadruped Gazelle => new()
    {
        CoatColor = gazelle, ThroatColor = White, LightColor = White, NoseColor = Dark, FootColor = hoof, SockHeight = 0.12,
        TorsoShade = (up, along, coat) => along > 0.76f || up > -0.1f ? coat : up > -0.6f ? gazelleFlank : White,
        Length = 1.6, Width = 0.7, Height = 0.74, BellyTuck = 0.32, LegLength = 0.92, LegWidth = 0.2,
        NeckVector = (0, 0.66, 0.42), NeckWidth = 0.34,
        HeadRadius = (0.32, 0.32, 0.32), MuzzleRadius = (0.17, 0.15, 0.18),
        MuzzlePosition = (0, -0.56, 1.53), AddSnout = Snouts.Long, EyeRadius = 0.1,
        EyePosition = (0.6, 0.2), Ear = Ears.Pointed(0.1, 0.36, gazelle, White), EarPosition = (0.75, 0.5, -0.3), EarTilt = 66,
        Tail = Tails.Hanging(0.4, 0.06, gazelle, hoof),
        AddExtras = (mesh, body) =>
        {
            body.AddHorns(mesh, 0.07, gazelleFlank.Darker(0.2f), (0.3, 0.85, 0), (0.75, 1.8, -0.5), (0.8, 2.7, -0.9), (0.45, 3.4, -0.7));
            mesh.ForBothSides((_, side) => body.AddFacePatch(mesh, (side * 0.55, -0.1, 0.75), 12, gazelleFlank));
        },
    };

    /// <summary>Stocky, with a beard and two heavy horns that curve back.</summary>
    public static Quadruped MountainGoat => new()
    {
        CoatColor = goat, TorsoShade = (up, _, coat) => up < -0.5f ? coat.Lighter(0.45f) : coat,
        LightColor = Cream, NoseColor = hoof, FootColor = hoof, SockHeight = 0.14,
        Length = 1.7, Width = 0.95, Height = 0.95, LegLength = 0.58, LegWidth = 0.3, BackRise = (0, 0, 0.12),
        NeckVector = (0, 0.42, 0.42), NeckWidth = 0.56,
        HeadRadius = (0.36, 0.38, 0.38), ChinDepth = 1.5, MuzzleRadius = (0.22, 0.18, 0.2),
        MuzzlePosition = (0, -0.53, 1.43), AddSnout = Snouts.Long,
        EyePosition = (0.6, 0.18), EyeRadius = 0.1, Ear = Ears.Pointed(0.1, 0.32, goat, Cream),
        EarPosition = (0.85, 0.2, -0.2), EarTilt = 95,
        Tail = Tails.Stub(0.17, goat, Cream),
        AddExtras = (mesh, body) =>
        {
            body.AddHorns(mesh, 0.15, goatHorn, (0.38, 0.7, 0.1), (0.6, 2, -0.3), (0.95, 2.5, -1.7), (1.2, 2.05, -2.55), (1.3, 1.5, -2.85));
            mesh.Loft([body.OnHead(0, -0.7, 1.1), body.OnHead(0, -1.25, 1.15), body.OnHead(0, -1.75, 1)],
                [(0.1 * body.Scale, 0.1 * body.Scale), (0.09 * body.Scale, 0.08 * body.Scale), (0, 0)], [Cream], "Head");
        },
    };

    /// <summary>A hump of dark wool in front, and slim behind. The head hangs below the hump.</summary>
    public static Quadruped Bison => new()
    {
        CoatColor = bison, LightColor = bisonWool.Lighter(0.2f), NoseColor = Dark, FootColor = hoof, SockHeight = 0.12,
        Length = 2.7, Width = 1.35, Height = 1.4, BackRise = (-0.2, 0.1, 0.55), BellyTuck = 0.15, LegLength = 0.75, LegWidth = 0.38,
        NeckVector = (0, -0.05, 0.95), NeckWidth = 1,
        HeadRadius = (0.56, 0.6, 0.5), ChinDepth = 1.2, MuzzleRadius = (0.34, 0.26, 0.24),
        MuzzlePosition = (0, -0.5, 1.11), AddSnout = Snouts.Long,
        EyePosition = (0.66, -0.02), EyeRadius = 0.1,
        Ear = Ears.Pointed(0.12, 0.36, bisonWool, bison), EarPosition = (0.95, 0.1, -0.3), EarTilt = 100,
        Tail = Tails.Hanging(0.9, 0.07, bison, bisonWool),
        AddExtras = (mesh, body) =>
        {
            var (scale, headRadius) = (body.Scale, body.HeadRadius);
            mesh.Ruffle(body.NeckBase + (0, 0.18 * scale, 0), (0.84 * scale, 1 * scale, 0.85 * scale), 11, 0.13, bisonWool.Lighter(0.08f),
                (0, 0.1, 1), 150, "Body")
             .Ruffle(body.OnHead(0, 0.45, -0.08), (headRadius.X * 1.12, headRadius.Y * 0.78, headRadius.Z * 1.14), 9, 0.18, bisonWool,
                 (0, 1, 0.2), 100, "Head")
             .Loft([body.OnHead(0, -0.6, 0.5), body.OnHead(0, -1, 0.6), body.OnHead(0, -1.2, 0.5)],
                 [(0.24 * scale, 0.2 * scale), (0.17 * scale, 0.15 * scale), (0, 0)], [bisonWool], "Head");
            body.AddHorns(mesh, 0.15, antler.Darker(0.3f), (0.7, 0.75, -0.1), (1.2, 0.85, -0.2), (1.45, 1.3, -0.2), (1.3, 1.95, -0.2));
        },
    };
}
