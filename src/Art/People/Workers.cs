namespace Art;

/// <summary>People who work in the zoo: farmers, who bring orders, and shopkeepers.</summary>
static class Workers
{
    /// <summary>The shopkeepers, by the name of their shop's model.</summary>
    public static readonly Dictionary<string, Person> Shopkeepers = new()
    {
        ["Farm_Bakery"] = new()
        {
            Hair = BrownHair, Shirt = White, Trousers = "7E8AA3", Stoutness = 1.35,
            Extras = [ClothingParts.ChefHat, ClothingParts.Moustache(BrownHair), ClothingParts.Apron(Red, 1.35)]
        },
        ["Farm_Dairy"] = new()
        {
            Hair = BlondHair, Shirt = Blue, Trousers = Blue,
            Extras = [ClothingParts.Pigtails(BlondHair, Red), ClothingParts.Skirt(White), ClothingParts.Scarf(White)]
        },
        ["Farm_Grassland_Feed_Mill"] = new()
        {
            Skin = TanSkin, Hair = GreyHair, Shirt = Orange, Trousers = "6E8C4B", Shoes = Bark, Stoutness = 1.2,
            Extras = [ClothingParts.Dungarees("6E8C4B", 1.2), ClothingParts.SunHat(Sand, Green, 15), ClothingParts.Moustache(GreyHair)]
        },
        ["Shop_Beverage"] = new()
        {
            Skin = DarkSkin, Hair = BlackHair, Shirt = Yellow, Trousers = Teal, ShortSleeves = true,
            Extras = [ClothingParts.Curls(BlackHair), ClothingParts.Apron(Teal)]
        },
        ["Shop_Burger"] = new()
        {
            Hair = RedHair, Shirt = White, Trousers = Iron, ShortSleeves = true,
            Extras = [ClothingParts.PaperHat(Red), ClothingParts.Apron(Red)]
        },
        ["Shop_Cloth"] = new()
        {
            Skin = BrownSkin, Hair = BlackHair, Shirt = Purple, Trousers = "5B4A7A",
            Extras = [ClothingParts.Bun(BlackHair), ClothingParts.Glasses(Yellow), ClothingParts.Scarf(Yellow), ClothingParts.Skirt(Purple)]
        },
        ["Shop_IceCream"] = new()
        {
            Hair = BrownHair, Shirt = Pink, Trousers = White, ShortSleeves = true,
            Extras = [ClothingParts.Ponytail(BrownHair, Pink), ClothingParts.PaperHat(Pink), ClothingParts.Apron(White, pocket: Pink)]
        },
    };

    public static Model[] CreateModels() =>
    [
        Person.CreateModel("Farmer", new() { Hair = RedHair, Shirt = Red, Trousers = Denim, Shoes = Bark, Stoutness = 1.15,
            Extras = [ClothingParts.Dungarees(Denim, 1.15), ClothingParts.SunHat(Sand, Bark), ClothingParts.Beard(RedHair)] }),
        Person.CreateModel("Farmer_Woman",
            new() { Skin = TanSkin, Hair = BrownHair, Shirt = Yellow, Trousers = "5F9E62", Shoes = Bark,
                Extras = [ClothingParts.Dungarees("5F9E62"), ClothingParts.Kerchief(Red)] }),

        .. Shopkeepers.Keys.Select(CreateShopkeeperModel),
    ];

    /// <summary>
    /// The view of a shopkeeper is placed at the origin of the shop, rotated by 180 degrees. The position behind the counter is therefore
    /// part of the model.
    /// </summary>
    static Model CreateShopkeeperModel(string shop) =>
        new($"{shop}_Animated", TriangleBudget.Person, () => new MeshBuilder().Add(Shopkeepers[shop].Build(), GetShopkeeperPosition(shop)))
        {
            YRotation = 180, Animations = PersonAnimations.ShopkeeperGraph,
        };

    /// <summary>The position that the shop keeps free for its shopkeeper, relative to the rotated view.</summary>
    static Xyz GetShopkeeperPosition(string shop)
    {
        var place = Models.Find(shop)?.Markers.FirstOrDefault(marker => marker.Name == "Keeper").Position ?? default;
        return (-place.X, place.Y, -place.Z);
    }
}
