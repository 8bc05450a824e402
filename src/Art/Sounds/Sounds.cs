using Engine;

namespace Art;

/// <summary>Every sound of the game by its name. Each is made when it is first asked for.</summary>
public static partial class Sounds
{
    static readonly Dictionary<string, Func<Tape>> Recipes = new(
    [
        .. Screens, .. Rewards, .. Buildings, .. Care, .. Boxes, .. Shops, .. Ambiences, .. Farm, .. Merging,
        .. AnimalCalls.Views.Select(a => Row(a.View + "_Hi", () => new Tape(a.Call.Whole + 0.1f).Voice(0, a.Call))),
    ]);

    static readonly Dictionary<string, SoundClip> Made = [];

    public static IReadOnlyCollection<string> Names => Recipes.Keys;

    /// <summary>Null for a name that no sound has.</summary>
    public static SoundClip? Find(string name)
    {
        if (!Made.TryGetValue(name, out var clip) && Recipes.TryGetValue(name, out var recipe))
            Made.Add(name, clip = recipe().Clip());
        return clip;
    }

    static KeyValuePair<string, Func<Tape>> Row(string name, Func<Tape> recipe) => new(name, recipe);
}
