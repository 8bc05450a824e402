namespace com.bcv.qx.shared_session;

/// <summary>
/// Which analytics parameter reports how many of a material had been bought: a list for each kind of work. <c>SUPPORT</c> is for service
/// buildings, <c>EXPANSION</c> for plots of land.
/// </summary>
public static class GameItemsBoughtMapping
{
    public static readonly IReadOnlyList<(string Item, string Param)>
        BARN =
        [
            ("material_barn_board", "board_bought_amount"),
            ("material_barn_hammer", "hammer_bought_amount"),
            ("material_barn_nails", "nails_bought_amount"),
        ],
        HABITAT =
        [
            ("material_habitat_rope", "rope_bought_amount"),
            ("material_habitat_stone", "stone_bought_amount"),
            ("material_habitat_stick", "stick_bought_amount"),
        ],
        SUPPORT =
        [
            ("material_support_cement", "cement_bought_amount"),
            ("material_support_bricks", "bricks_bought_amount"),
            ("material_support_paint", "paint_bought_amount"),
        ],
        EXPANSION =
        [
            ("material_expansion_axe", "axe_bought_amount"),
            ("material_expansion_showel", "showel_bought_amount"),
            ("material_expansion_saw", "saw_bought_amount"),
        ];
}
