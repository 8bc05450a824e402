namespace Client;

/// <summary>Who stands at the counter, by the names in orders.</summary>
static class Customers
{
    const int Phrases = 5;

    static readonly Dictionary<string, (string View, Backdrop Land)> all = new()
    {
        ["footballer"] = ("Footballer", Backdrop.Savanna), ["old_lady"] = ("OldLady", Backdrop.Evening), ["girl_books"] = ("GeekGirl", Backdrop.Woods),
        ["farmer"] = ("BeardMan", Backdrop.Meadow), ["pink_girl"] = ("BlondeGirl", Backdrop.Kitchen), ["young_man"] = ("BusinessMan", Backdrop.Savanna),
    };

    public static IReadOnlyCollection<string> Names => all.Keys;

    public static string ModelOf(string name) => "Customer_" + all[name].View;
    public static Picture FaceOf(string name) => Studio.Picture(ModelOf(name), joint: "Body");
    public static string ModelOf(FarmOrderPlayerState order) => ModelOf(order.getCharacter());
    public static Backdrop LandOf(FarmOrderPlayerState order) => all[order.getCharacter()].Land;

    /// <summary>Each customer has something to say about each of his orders, and it stays the same.</summary>
    public static string PhraseOf(FarmOrderPlayerState order) => $"OrderPhrases/{all[order.getCharacter()].View}_{order.getUniqueId() % Phrases + 1}";
}
