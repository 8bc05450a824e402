namespace Art;

/// <summary>Animals that players choose as their own picture.</summary>
public static class AnimalHeads
{
    static readonly (string Avatar, string Animal)[] families =
    [
        ("african_elephant", "Elephant_Savanna"), ("asian_elephant", "Elephant_Jungle"), ("bison", "Bison"), ("cougar", "Cougar"),
        ("fox", "Fox"), ("gazelle", "Gazelle"), ("giraffe", "Giraffe"), ("goat", "MountainGoat"), ("gorilla", "Gorilla"), ("hippo", "Hippo"),
        ("horse", "Horse"), ("monkey", "Monkey"), ("raccoon", "Raccoon"), ("tiger", "Tiger"), ("wolf", "Wolf"), ("zebra", "Zebra"),
    ];

    /// <summary>The animal's model, by the name of the player's picture.</summary>
    public static readonly IReadOnlyDictionary<string, string> Avatars = new Dictionary<string, string>(
        families.SelectMany(f => (KeyValuePair<string, string>[])[new($"avatar_{f.Avatar}", $"{f.Animal}_Big"), new($"avatar_{f.Avatar}_small", $"{f.Animal}_Small")]))
    {
        ["avatar_deer_male"] = "Deer_Big_Male", ["avatar_deer_female"] = "Deer_Big_Female", ["avatar_deer_small"] = "Deer_Small",
        ["avatar_lion"] = "Lion_Big_Male", ["avatar_lioness"] = "Lion_Big_Female", ["avatar_lion_small"] = "Lion_Small",
    };

    /// <summary>The head of an animal by itself.</summary>
    /// <param name="animal">The name of its model, or of a player's picture.</param>
    public static Picture Picture(string animal, int size = 128) =>
        Studio.Picture(Avatars.GetValueOrDefault(animal, animal), size, size, joint: "Head");
}
