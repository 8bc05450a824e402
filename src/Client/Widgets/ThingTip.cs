using Client.Catalogues;

namespace Client.Widgets;

/// <summary>What something is called and what it is for, told while the pointer rests on its picture.</summary>
static class ThingTip
{
    public static Sprite TellItem(this Sprite picture, string item) =>
        Tell(picture, $"GameItems/{Pictures.ViewOfItem(item)}", $"GameItemsDescriptions/{Pictures.ViewOfItem(item)}");

    public static T TellAnimal<T>(this T picture, string animal) where T : Widget =>
        Tell(picture, $"AnimalNames/{animal}", $"AnimalsDescriptions/{animal}");

    public static Sprite TellBuilding(this Sprite picture, BuildObjectGameData plan) =>
        Tell(picture, $"Buildings/{Pictures.ViewOf(plan)}", UseOf(plan));

    /// <summary>What a building is good for.</summary>
    public static string UseOf(BuildObjectGameData plan) => plan switch
    {
        HabitatGameData => "BuildingsDescriptions/Habitat Description",
        MarketplaceBuildingGameData => "BuildingsDescriptions/Marketplace Description",
        ProductionGameData => "BuildingsDescriptions/Production Description",
        FieldGameData or AnimalFarmGameData => "BuildingsDescriptions/Farm Description",
        DecorationGameData => "BuildingsDescriptions/Decoration Description",
        FertilizerBuildingGameData => "GameItemsDescriptions/Fertilizer",
        _ => "BuildingsDescriptions/Buildings Description",
    };

    /// <summary>Names a button that shows no more than a sign.</summary>
    public static Button Tell(this Button sign, string name)
    {
        sign.Node.Add<Hint>().Build = place => place.Bubble(name, 0, sign.Node.Get<Sprite>()!.Height / 2, 250, 62);
        return sign;
    }

    public static T Tell<T>(this T picture, string name, string text) where T : Widget
    {
        const int Wide = 340, Room = Wide - 40, Edge = 26;
        picture.FitHitBox = true;
        if (picture.Node.Get<HitBox>() == null) picture.Node.Add<HitBox>();
        picture.Node.Add<Hint>().Build = place =>
        {
            var (head, body) = (place.HeightOf(name, Room, 26), place.HeightOf(text, Room, 20));
            var high = head + body + Edge;
            var most = Build.Height / 2 - high - Edge - Ui.Root.ToLocal(place.Position).Y;
            var bubble = place.Bubble("", 0, Math.Min(picture.Height / 2 - 20, most), Wide, high, place.Aside(Wide));
            bubble.Lines(name, 0, body / 2 + 2, Room, 26);
            bubble.Lines(text, 0, -head / 2, Room, 20);
        };
        return picture;
    }
}
