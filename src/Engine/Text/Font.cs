namespace Engine;

/// <summary>How letters are drawn.</summary>
/// <param name="Chunky">True for the round, fat letters of headlines.</param>
public sealed record Font(bool Chunky = false)
{
    public static readonly Font Body = new();
    public static readonly Font Headline = new(Chunky: true);

    /// <summary>How much a chunky letter grows on each side, as a part of the font size.</summary>
    internal const float ChunkyGrowth = 0.022f;

    /// <summary>Extra space after each letter, as a part of the font size.</summary>
    internal float LetterSpacing => Chunky ? 0.06f : 0;
}
