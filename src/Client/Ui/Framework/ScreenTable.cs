namespace Client;

/// <summary>When a screen is made, and how it hides.</summary>
public enum LoadingType { Default, PreloadingAndHideAlpha, PreloadingAndDisable, PreloadingTutorial }

public sealed record ScreenRow(GameScenes Scene, Template Template, LoadingType Loading = LoadingType.Default);

/// <summary>All screens that stand. Each area adds a row for each of its own.</summary>
public static class ScreenTable
{
    static readonly ScreenRow[] rows = [];

    public static ScreenRow? Find(GameScenes scene) => Array.Find(rows, row => row.Scene == scene);
}
