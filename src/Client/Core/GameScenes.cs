namespace Client.Core;

/// <summary>Every screen of the game. Stored data contains these names and numbers, so they must not change.</summary>
public enum GameScenes
{
    Barn, Barn_Full, Build_Menu, Burger_Shop, Clear_Ground, Edit_Mode, Edit_Mode_Roads,
    Feed_Mill, In_App, Lvl_Info, Marketplace, Main_Menu, Main_Menu_Header, Notifications, Sell_House, Speed_Up, Field_Bar,
    Animal_Farm, Level_New, Social_Menu, Player_View_Menu, Edit_Mode_Walls, MainGame, Icecream, Bakery, Dairy, Beverage, Habitat,
    Animal_Rescue_Center, Not_Enough_Items, Upgrade_Menu, Not_Enough_Money, Order_Center, Add_Friend, Quests, Cloth_Shop,
    User_Data_Merge, Zoo_Name, Tutorial_Main_Menu, Tutorial_Main_Menu_Header, Tutorial_Build_Menu, Tutorial_Bakery,
    Tutorial_Field_Bar, Tutorial_Animal_Farm, Tutorial_Edit_Mode, Tutorial_Rescue_Center, Tutorial_Habitat, Tutorial_Order_Center,
    Tutorial_Quests, Debug, Visitors_Info, No_Connection, New_Version, Settings, Authorization, Data_Restore, Parent_Control,
    Choose_Avatar, Remove_Friend, Animator_Menu, Animator_Probability, Tutorial_Animator_Menu, Ingame_Tutorial_Main_Menu,
    Ingame_Tutorial_Player_View_Menu, Tutorial_Zoo_Name_Menu, Rate_Us_Menu, Milestones_Menu, Milestones_Reward_Menu,
    Ingame_Tutorial_Milestones_Menu, Daily_Bonus, Advertisement, NeighborEvent, Ingame_Tutorial_Marketplace_Menu,
    Ingame_Tutorial_VerOrozo, Merge_Menu, Tutorial_VerOrozo, Technical_Works, Offline_Mode, Last,
}
