namespace Client;

/// <summary>Somebody brings what is missing, for banknotes.</summary>
static class MissingItems
{
    static Lack asked = null!;

    public static void Open(Lack lack)
    {
        asked = lack;
        FabricUIController.LoadUI(GameScenes.Not_Enough_Items);
    }
}
