namespace Client;

/// <summary>What something is called and what it is for, told while the pointer rests on its picture.</summary>
static class ThingTip
{
    public static Sprite TellItem(this Sprite picture, string item) =>
        Tell(picture, $"GameItems/{Pictures.ViewOfItem(item)}", $"GameItemsDescriptions/{Pictures.ViewOfItem(item)}");

    public static Sprite TellAnimal(this Sprite picture, string animal) =>
        Tell(picture, $"AnimalNames/{animal}", $"AnimalsDescriptions/{animal}");

    public static Sprite TellBuilding(this Sprite picture, BuildObjectGameData plan) =>
        Tell(picture, $"Buildings/{Pictures.ViewOf(plan)}", "BuildingsDescriptions/" + plan switch
        {
            HabitatGameData => "Habitat Description",
            MarketplaceBuildingGameData => "Marketplace Description",
            ProductionGameData => "Production Description",
            FieldGameData or AnimalFarmGameData => "Farm Description",
            DecorationGameData => "Decoration Description",
            _ => "Buildings Description",
        });

    /// <summary>Names a button that shows no more than a sign.</summary>
    public static Button Tell(this Button sign, string name)
    {
        sign.Node.Add<Hint>().Build = place => place.Bubble(name, 0, sign.Node.Get<Sprite>()!.Height / 2, 250, 62);
        return sign;
    }

    public static Sprite Tell(this Sprite picture, string name, string text)
    {
        const int Wide = 340, High = 116, Edge = 26;
        picture.FitHitBox = true;
        if (picture.Node.Get<HitBox>() == null) picture.Node.Add<HitBox>();
        picture.Node.Add<Hint>().Build = place =>
        {
            var most = Build.Height / 2 - High - Edge - Ui.Root.ToLocal(place.Position).Y;
            var bubble = place.Bubble("", 0, Math.Min(picture.Height / 2 - 20, most), Wide, High, place.Aside(Wide));
            bubble.Text(name, 0, 30, Wide - 40, 36, 26);
            bubble.Text(text, 0, -20, Wide - 40, 54, 20);
        };
        return picture;
    }
}
