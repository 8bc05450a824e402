namespace Client.Core;

/// <summary>The background sounds of each habitat.</summary>
public static class HabitatAmbience
{
    /// <summary>The names of the habitats around which each sound is heard.</summary>
    static readonly Dictionary<string, string[]> habitatsByAmbience = new()
    {
        ["Ambience_Savannah"] = ["Lion", "Zebra", "Elephant", "Giraffe", "Gazelle", "Hippo", "Rhino"],
        ["Ambience_Tropical_Forest"] = ["Gorilla", "Monkey", "Tiger", "JElephant"],
        ["Ambience_Mountains"] = ["Cougar", "MGoat", "Bison", "BlackBear"],
        ["Ambience_Winter"] = ["ArcticFox", "Penguin"],
    };

    /// <summary>Returns the name of the sound around a habitat; null where it is quiet. Does not play it.</summary>
    /// <param name="viewId">The name of the habitat's model, such as "Habitat_Lion".</param>
    public static string? GetAmbiance(string viewId) =>
        habitatsByAmbience.FirstOrDefault(entry => entry.Value.Any(habitat => viewId == "Habitat_" + habitat)).Key;
}
