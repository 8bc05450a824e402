namespace Art;

static class Visitors
{
    static readonly Color brown = "6B3F2A", black = "3A2A26", blond = "EDB54A", red = "C4572F", grey = "C9CCD3";

    public static readonly Model[] Rows =
    [
        Person.Row("Visitor_Man", new()),
        Person.Row("Visitor_Man_Cap", new() { Skin = BrownSkin, Hair = black, Shirt = Yellow, With = [Wear.Cap(Blue)] }),
        Person.Row("Visitor_Man_Tourist", new() { Hair = red, Shirt = Teal, Trousers = "C8A878", With = [Wear.Backpack(Orange)] }),
        Person.Row("Visitor_Woman", new() { Hair = blond, Shirt = Purple, With = [Wear.LongHair(blond)] }),
        Person.Row("Visitor_Woman_Hat", new() { Skin = BrownSkin, Hair = black, Shirt = White, Trousers = BrownSkin, Shoes = Red, With = [Wear.SunHat(Sand, Red), Wear.Skirt(Red)] }),
        Person.Row("Visitor_Woman_Old", new() { Hair = grey, Shirt = Pink, Trousers = "8D7BB5", With = [Wear.Bun(grey)] }),
        Person.Row("Visitor_Girl", new() { Hair = red, Shirt = Green, Trousers = FairSkin, Size = 0.7, With = [Wear.Pigtails(red, Yellow), Wear.Skirt(Yellow)] }),
        Person.Row("Visitor_Boy", new() { Skin = "E0A878", Hair = brown, Shirt = Blue, Trousers = "D98B4A", Size = 0.66 }),
    ];
}
