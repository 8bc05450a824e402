namespace Art;

/// <summary>Everybody who comes to see the zoo. Each is drawn at random, so none is more special than the others.</summary>
static class Visitors
{
    static readonly Color brown = "6B3F2A", black = "3A2A26", blond = "EDB54A", red = "C4572F", grey = "C9CCD3", tan = "E0A878",
        jeans = "4A6FA5";

    public static Model[] Rows =>
    [
        Guest("Visitor_Man", new() { Stripe = White, ShortSleeves = true }),
        Guest("Visitor_Man_Cap",
            new() { Skin = BrownSkin, Hair = black, Shirt = Yellow, ShortSleeves = true, With = [Wear.Cap(Blue)] }),
        Guest("Visitor_Man_Tourist",
            new() { Hair = red, Shirt = Teal, Trousers = "C8A878", With = [Wear.Beard(red), Wear.Backpack(Orange), Wear.Camera] }),
        Guest("Visitor_Man_Stout",
            new() { Skin = tan, Hair = black, Shirt = "8CC9F0", Trousers = "7A5B48", Shoes = DarkWood, Wide = 1.4,
                With = [Wear.Moustache(black)] }),
        Guest("Visitor_Man_Old",
            new() { Hair = grey, Shirt = "5E8F6B", Trousers = "A58D72", Shoes = DarkWood, Wide = 1.15,
                With = [Wear.Beard(White), Wear.Glasses(Iron)] }),
        Guest("Visitor_Woman", new() { Hair = blond, Shirt = Purple, With = [Wear.LongHair(blond), Wear.Handbag(Yellow)] }),
        Guest("Visitor_Woman_Hat",
            new() { Skin = BrownSkin, Hair = black, Shirt = White, Trousers = BrownSkin, Shoes = Red,
                With = [Wear.SunHat(Sand, Red), Wear.Skirt(Red)] }),
        Guest("Visitor_Woman_Curls",
            new() { Skin = "8A5636", Hair = black, Shirt = Orange, Trousers = White, Shoes = Teal, ShortSleeves = true,
                With = [Wear.Curls(black)] }),
        Guest("Visitor_Woman_Runner",
            new() { Skin = tan, Hair = brown, Shirt = Pink, Trousers = "5B5F8C", Shoes = Yellow, ShortSleeves = true,
                With = [Wear.Ponytail(brown, Yellow), Wear.Headphones(White)] }),
        Guest("Visitor_Woman_Old", new() { Hair = grey, Shirt = Pink, Trousers = "8D7BB5", Shoes = "8D7BB5", Wide = 1.2,
            With = [Wear.Bun(grey), Wear.Glasses(Purple), Wear.Handbag(DarkWood)] }),
        Guest("Visitor_Woman_Kerchief",
            new() { Skin = tan, Hair = black, Shirt = "3F8FA6", Trousers = "3F8FA6", Shoes = Cream,
                With = [Wear.Kerchief("F7C9D4"), Wear.Skirt("3F8FA6")] }),
        Guest("Visitor_Girl",
            new() { Hair = red, Shirt = Green, Trousers = FairSkin, Size = 0.7,
                With = [Wear.Pigtails(red, Yellow), Wear.Skirt(Yellow), Wear.Balloon(Red)] }),
        Guest("Visitor_Boy",
            new() { Skin = tan, Hair = brown, Shirt = Blue, Trousers = "D98B4A", Stripe = White, Size = 0.66, ShortSleeves = true }),
        Guest("Visitor_Boy_Cap",
            new() { Skin = "8A5636", Hair = black, Shirt = White, Trousers = jeans, Shoes = Red, Size = 0.74,
                With = [Wear.Cap(Red), Wear.Backpack(Teal)] }),
        Guest("Visitor_Icecream_Man", new() { Hair = blond, Trousers = "7A5B48", ShortSleeves = true, IceCream = "F7E3B0" }),
        Guest("Visitor_Icecream_Woman",
            new() { Skin = BrownSkin, Hair = black, Trousers = White, IceCream = Pink,
                With = [Wear.SunHat(Sand, Teal), Wear.Skirt(White)] }),
        Guest("Visitor_Icecream_Girl",
            new() { Hair = brown, Trousers = jeans, Size = 0.72, IceCream = "8A5636", With = [Wear.Ponytail(brown, Red)] }),
        Guest("Visitor_Icecream_Boy",
            new() { Hair = red, Trousers = "5B5F8C", Size = 0.7, ShortSleeves = true, IceCream = Pink, With = [Wear.Cap(Yellow)] }),
    ];

    /// <summary>The shirt takes any colour; this one is his own.</summary>
    static Model Guest(string name, Person guest) =>
        Person.Row(name, guest with { Shirt = Coat.Color }) with { Material = Coat.Of(guest.Shirt) };
}
