namespace Art;

/// <summary>The visitors of the zoo. The game picks them at random, so no one stands out.</summary>
static class Visitors
{
    static readonly Color jeans = "4A6FA5";

    public static Model[] CreateModels() =>
    [
        CreateModel("Visitor_Man", new() { Stripe = White, ShortSleeves = true }),
        CreateModel("Visitor_Man_Cap",
            new() { Skin = BrownSkin, Hair = BlackHair, Shirt = Yellow, ShortSleeves = true, Extras = [ClothingParts.Cap(Blue)] }),
        CreateModel("Visitor_Man_Tourist",
            new() { Hair = RedHair, Shirt = Teal, Trousers = "C8A878",
                Extras = [ClothingParts.Beard(RedHair), ClothingParts.Backpack(Orange), ClothingParts.Camera] }),
        CreateModel("Visitor_Man_Stout",
            new() { Skin = TanSkin, Hair = BlackHair, Shirt = "8CC9F0", Trousers = "7A5B48", Shoes = DarkWood, Stoutness = 1.4,
                Extras = [ClothingParts.Moustache(BlackHair)] }),
        CreateModel("Visitor_Man_Old",
            new() { Hair = GreyHair, Shirt = "5E8F6B", Trousers = "A58D72", Shoes = DarkWood, Stoutness = 1.15,
                Extras = [ClothingParts.Beard(White), ClothingParts.Glasses(Iron)] }),
        CreateModel("Visitor_Woman",
            new() { Hair = BlondHair, Shirt = Purple, Extras = [ClothingParts.LongHair(BlondHair), ClothingParts.Handbag(Yellow)] }),
        CreateModel("Visitor_Woman_Hat",
            new() { Skin = BrownSkin, Hair = BlackHair, Shirt = White, Trousers = BrownSkin, Shoes = Red,
                Extras = [ClothingParts.SunHat(Sand, Red), ClothingParts.Skirt(Red)] }),
        CreateModel("Visitor_Woman_Curls",
            new() { Skin = DarkSkin, Hair = BlackHair, Shirt = Orange, Trousers = White, Shoes = Teal, ShortSleeves = true,
                Extras = [ClothingParts.Curls(BlackHair)] }),
        CreateModel("Visitor_Woman_Runner",
            new() { Skin = TanSkin, Hair = BrownHair, Shirt = Pink, Trousers = "5B5F8C", Shoes = Yellow, ShortSleeves = true,
                Extras = [ClothingParts.Ponytail(BrownHair, Yellow), ClothingParts.Headphones(White)] }),
        CreateModel("Visitor_Woman_Old", new() { Hair = GreyHair, Shirt = Pink, Trousers = "8D7BB5", Shoes = "8D7BB5", Stoutness = 1.2,
            Extras = [ClothingParts.Bun(GreyHair), ClothingParts.Glasses(Purple), ClothingParts.Handbag(DarkWood)] }),
        CreateModel("Visitor_Woman_Kerchief",
            new() { Skin = TanSkin, Hair = BlackHair, Shirt = "3F8FA6", Trousers = "3F8FA6", Shoes = Cream,
                Extras = [ClothingParts.Kerchief("F7C9D4"), ClothingParts.Skirt("3F8FA6")] }),
        CreateModel("Visitor_Girl",
            new() { Hair = RedHair, Shirt = Green, Trousers = FairSkin, Scale = 0.7,
                Extras = [ClothingParts.Pigtails(RedHair, Yellow), ClothingParts.Skirt(Yellow), ClothingParts.Balloon(Red)] }),
        CreateModel("Visitor_Boy",
            new() { Skin = TanSkin, Hair = BrownHair, Shirt = Blue, Trousers = jeans, Stripe = White,
                Scale = 0.66, ShortSleeves = true }),
        CreateModel("Visitor_Boy_Cap",
            new() { Skin = DarkSkin, Hair = BlackHair, Shirt = White, Trousers = jeans, Shoes = Red, Scale = 0.74,
                Extras = [ClothingParts.Cap(Red), ClothingParts.Backpack(Teal)] }),
        CreateModel("Visitor_Icecream_Man", new() { Hair = BlondHair, Trousers = "7A5B48", ShortSleeves = true, IceCream = "F7E3B0" }),
        CreateModel("Visitor_Icecream_Woman",
            new() { Skin = BrownSkin, Hair = BlackHair, Trousers = White, IceCream = Pink,
                Extras = [ClothingParts.SunHat(Sand, Teal), ClothingParts.Skirt(White)] }),
        CreateModel("Visitor_Icecream_Girl",
            new() { Hair = BrownHair, Trousers = jeans, Scale = 0.72, IceCream = "8A5636",
                Extras = [ClothingParts.Ponytail(BrownHair, Red)] }),
        CreateModel("Visitor_Icecream_Boy",
            new() { Hair = RedHair, Trousers = "5B5F8C", Scale = 0.7, ShortSleeves = true, IceCream = Pink,
                Extras = [ClothingParts.Cap(Yellow)] }),
    ];

    /// <summary>
    /// The colour of the shirt comes from the material of the view, which can be replaced. Without that, the visitor wears the colour given
    /// here.
    /// </summary>
    static Model CreateModel(string name, Person visitor) =>
        Person.CreateModel(name, visitor with { Shirt = TintMaterials.TintableColor }) with
        {
            Material = TintMaterials.Create(visitor.Shirt),
        };
}
