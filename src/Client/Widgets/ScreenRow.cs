namespace Client.Widgets;

/// <summary>Menus lie over the zoo and stay. Places take the zoo's menu away until one leaves them. Popups open over anything.</summary>
public enum ScreenKind { Menu, Place, Popup }

public sealed record ScreenRow(GameScenes Scene, Template Template, ScreenKind Kind = ScreenKind.Place);
