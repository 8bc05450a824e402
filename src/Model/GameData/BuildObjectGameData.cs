namespace com.bcv.qx.entity.GameData;

public partial class BuildObjectGameData
{
    /// <summary>Under which name tables know it: the later farms of a kind go by their family.</summary>
    public string FamilyOrId() => getFamily() is "" ? getId() : getFamily();
}
