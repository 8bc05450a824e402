namespace Engine;

/// <summary>How letters are filled: plainly, or round and chunky.</summary>
public sealed record Font(bool Chunky = false)
{
    public static readonly Font Body = new(), Headline = new(Chunky: true);

    /// <summary>How much a chunky letter is fattened on each side, and set apart, in parts of the size.</summary>
    internal const float ChunkyGrowth = 0.022f;

    /// <summary>Extra room after each letter, in parts of the size.</summary>
    internal float LetterSpacing => Chunky ? 0.06f : 0;
}
