using Brindlecove.UI;

namespace BCV.General.Scripts.Helpers;

/// <summary>The avatars that players can choose, in the order of their value types.</summary>
public static class PlayerAvatarsGameDataUtils
{
    static readonly string[] Ids =
    [
        "avatar_african_elephant", "avatar_african_elephant_small", "avatar_asian_elephant",
        "avatar_asian_elephant_small", "avatar_bakery", "avatar_bison", "avatar_bison_small", "avatar_builder",
        "avatar_burger", "avatar_businessman", "avatar_celebrity", "avatar_cloth", "avatar_cougar",
        "avatar_cougar_small", "avatar_dairy", "avatar_deer_female", "avatar_deer_male", "avatar_deer_small",
        "avatar_default", "avatar_feed", "avatar_female", "avatar_footballer", "avatar_fox", "avatar_fox_small",
        "avatar_gazelle", "avatar_gazelle_small", "avatar_giraffe", "avatar_giraffe_small", "avatar_goat",
        "avatar_goat_small", "avatar_gorilla", "avatar_gorilla_small", "avatar_hippo", "avatar_hippo_small",
        "avatar_horse", "avatar_horse_small", "avatar_ice_cream", "avatar_lady", "avatar_lion", "avatar_lion_small",
        "avatar_lioness", "avatar_male", "avatar_monkey", "avatar_monkey_small", "avatar_raccoon",
        "avatar_raccoon_small", "avatar_smart_girl", "avatar_tiger", "avatar_tiger_small", "avatar_traveller",
        "avatar_wolf", "avatar_wolf_small", "avatar_zebra", "avatar_zebra_small", "avatar_zookeeper",
    ];

    public static readonly DataTable Table = new([.. Ids.Select((id, i) => new DataItem(id, id, PlayerValueType.Avatar + i + 1))]);
}
