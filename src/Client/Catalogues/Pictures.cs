namespace Client.Catalogues;

/// <summary>Pictures of things by their names in the data.</summary>
public static class Pictures
{
    public static Picture OfItem(string id) => Items.Picture(ViewOfItem(id));

    /// <summary>A piece of the workshop. Who makes others has a name for each level.</summary>
    public static Picture OfPiece(string id, int level) =>
        Items.Picture(MergeItemsGameDataUtils.Table.GetItemByData(
            AppModel.GameData.getZooMerge().getOneOfMergeProducers(id) != null ? id : $"{id}_{level}").viewId);

    /// <summary>Coins, cash, tokens, energy.</summary>
    public static Picture OfCurrency(int currency) => Items.Picture(((string[])["Coin", "Cash", "Token", "Energy"])[currency]);

    /// <summary>The colour of a button that takes it: nobody spends banknotes by chance.</summary>
    public static Dye DyeOf(int currency) =>
        PlayerValueType.CurrenciesCoin + currency == PlayerValueType.CurrenciesCash ? Dye.Orange : Dye.Green;

    public static Picture OfAnimal(string id, string? joint = null) => Studio.Picture(ViewOfAnimal(id), joint: joint);

    public static Picture OfBuilding(BuildObjectGameData plan, int width = 128, int height = 128) => OfView(ViewOf(plan), width, height);

    /// <summary>Some buildings have a model for each of their sizes, and a field shows what grows on it.</summary>
    public static Picture OfView(string view, int width = 128, int height = 128) =>
        Studio.Picture(view == "Crop_Field" ? "Field_BaseType1" : Models.Find(view) != null ? view : view + "_UP1", width, height);

    /// <summary>The name of a building's model, picture and texts.</summary>
    public static string ViewOf(BuildObjectGameData plan) => BuildingsGameDataUtils.Table.GetItemByData(plan.FamilyOrId()).viewId;

    public static string ViewOfItem(string id) => ItemsGameDataUtils.Table.GetItemByData(id).viewId;
    public static string ViewOfAnimal(string id) => AnimalsGameDataUtils.Table.GetItemByData(id).viewId;

    /// <summary>The surroundings in which an animal of this home feels well.</summary>
    public static Backdrop LandOf(string home) => HabitatAmbience.GetAmbiance(home) switch
    {
        "Ambience_Savannah" => Backdrop.Savanna,
        "Ambience_Winter" => Backdrop.Meadow,
        _ => Backdrop.Woods,
    };
}
