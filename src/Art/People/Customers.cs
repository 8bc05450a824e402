namespace Art;

/// <summary>
/// The customers of the order center, and the seller of missing items. They are shown close up on a screen, so they have more detail than
/// the visitors.
/// </summary>
static class Customers
{
    static readonly Color blond = "F5C04E";
    static readonly Color grey = "D6D9E0";
    static readonly Color navy = "34508C";

    public static Model[] CreateModels() =>
    [
        CreateModel("OldLady",
            new() { Hair = grey, Shirt = "B58AD8", Stoutness = 1.2, Extras = [ClothingParts.Bun(grey), ClothingParts.Glasses(Purple)] }),
        CreateModel("BlondeGirl", new() { Hair = blond, Shirt = Pink, ShortSleeves = true, Extras = [ClothingParts.Pigtails(blond, Red)] }),
        CreateModel("Footballer", new() { Skin = BrownSkin, Hair = BlackHair, Shirt = Red, Stripe = White, ShortSleeves = true,
            BendsLeftArm = true, Extras = [ClothingParts.Headband(White), Football] }),
        CreateModel("BeardMan", new() { Hair = RedHair, Shirt = Red, Stoutness = 1.15,
            Extras = [ClothingParts.Dungarees(Denim, 1.15), ClothingParts.SunHat(Sand, Bark, backTilt: 26),
                ClothingParts.Beard(RedHair)] }),
        CreateModel("GeekGirl",
            new() { Skin = TanSkin, Hair = BrownHair, Shirt = Teal, BendsLeftArm = true,
            Extras = [ClothingParts.LongHair(BrownHair), ClothingParts.Glasses(Red), Book] }),
        CreateModel("BusinessMan", new() { Hair = BrownHair, Shirt = navy, Trousers = navy, Extras = [ClothingParts.Tie(Orange)] }),

        // Sells the player what is missing for an order.
        CreateModel("Seller", new() { Skin = TanSkin, Hair = BrownHair, Shirt = Yellow, ShortSleeves = true,
            Extras = [ClothingParts.Dungarees("5F9E62"), ClothingParts.Kerchief(Red), ClothingParts.LongHair(BrownHair)] }),
    ];

    static Model CreateModel(string name, Person person) =>
        new("Customer_" + name, TriangleBudget.Portrait, () => person.Build(asPortrait: true)) { Animations = PersonAnimations.Graph };

    static void Football(MeshBuilder mesh) => mesh
        .Ball((-0.06, 0.85, 0.33), 0.21, White, "Body")
        .Repeat(5, (_, i) => mesh.Cap((-0.06, 0.85, 0.33), (0.215, 0.215, 0.215), Iron,
            i == 0 ? (0, 0.2, 1) : (Math.Cos(i * 1.57 + 0.7), Math.Sin(i * 1.57 + 0.7), 0.3), 20, "Body"));

    /// <summary>A book in the bent left arm.</summary>
    static void Book(MeshBuilder mesh) => mesh
        .Box((-0.12, 0.82, 0.3), (0.34, 0.42, 0.1), Orange, "Body", bevel: 0.02, turn: (-8, 0, 8))
        .Box((-0.12, 0.82, 0.3), (0.31, 0.44, 0.07), White, "Body", bevel: 0, turn: (-8, 0, 8));
}
