namespace com.bcv.qx.entity.GameData;

public partial class BuildObjectGameData
{
    /// <summary>
    /// The id by which tables know the building. Farms have a row for each size in the game data, but tables have only their family.
    /// </summary>
    public string FamilyOrId() => getFamily() is "" ? getId() : getFamily();
}
