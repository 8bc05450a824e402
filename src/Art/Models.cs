namespace Art;

/// <summary>Every model of the game, by the name of its view. Each family keeps its own rows; a new family is a line here.</summary>
public static class Models
{
    public static readonly IReadOnlyDictionary<string, IReadOnlyList<Model>> Families = new Dictionary<string, IReadOnlyList<Model>>
    {
        ["animals"] = [.. Cats.Rows, .. Dogs.Rows],
        ["buildings"] = [.. Shops.Rows],
        ["people"] = [.. Visitors.Rows],
        ["plants"] = [.. Trees.Rows, .. Flowers.Rows],
        ["roads"] = [.. Paths.Rows, .. Fences.Rows],
    };

    static readonly Dictionary<string, Model> byName = Families.Values.SelectMany(rows => rows).ToDictionary(model => model.Name);

    public static Model? Find(string name) => byName.GetValueOrDefault(name);
}
