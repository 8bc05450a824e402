namespace Engine;

/// <summary>How much the picture of the world may cost.</summary>
/// <param name="Points">The most that it has before it is scaled up to the window;
/// null draws into the window itself, whose edges the graphics card makes smooth.</param>
/// <param name="Shadows">The side of the shadow map.</param>
sealed record Level(int? Points, int Shadows)
{
    public static readonly Level
        Card = new(null, 4000), Large = new(2560 * 1440, 2000), Software = new(1280 * 720, 2000);

    /// <summary>The dearest first.</summary>
    public static readonly Level[] All = [Card, Large, Software, new(1088 * 612, 2000), new(896 * 504, 2000)];

    /// <summary>The world need not be drawn in frames in which nobody looks at it.</summary>
    public bool Spares => Points <= Software.Points;

    /// <summary>The picture's size in a window.</summary>
    public (int Width, int Height) Fit(int width, int height)
    {
        var scale = Math.Min(1, Math.Sqrt((double)(Points ?? int.MaxValue) / (width * height)));
        return ((int)Math.Round(width * scale), (int)Math.Round(height * scale));
    }
}

/// <summary>
/// Finds the best level at which the game moves fluently. It changes while the camera moves and nobody can see it;
/// a still picture only loses sharpness when it would stutter for long.
/// </summary>
sealed class Fluency(Level start)
{
    /// <summary>Milliseconds of a frame that are too many for 30 in a second.</summary>
    const double Slow = 31;

    /// <summary>
    /// Frames that are judged together, and those after which a level that was too slow gets its next chance.
    /// It waits twice as long each time.
    /// </summary>
    const int Span = 45, Rest = 300;

    /// <summary>Slow frames that a still picture bears, and the first ones after loading, which say nothing about a machine.</summary>
    const int Patience = 150;

    readonly double[] times = new double[Span], sorted = new double[Span];
    readonly long[] chance = new long[Level.All.Length];
    readonly int[] failures = new int[Level.All.Length];

    /// <summary>A window that began without a graphics card's smooth edges cannot have them later.</summary>
    readonly int best = Math.Min(Array.IndexOf(Level.All, start), Array.IndexOf(Level.All, Level.Large));

    int level = Array.IndexOf(Level.All, start), count, slow;
    long frame;

    public Level Level => Level.All[level];

    /// <param name="window">Its points.</param>
    public void Listen(double milliseconds, bool moving, int window)
    {
        if (++frame <= Patience) return;
        times[count++ % Span] = milliseconds;
        if (count < Span) return;
        times.CopyTo(sorted, 0);
        Array.Sort(sorted);
        var usual = sorted[Span / 2];
        slow = usual > Slow ? slow + 1 : 0;
        if (slow > (moving ? 0 : Patience) && level < Level.All.Length - 1)
        {
            chance[level] = frame + ((long)Rest << failures[level]++);
            Change(1);
        }
        else if (moving && level > best && frame > chance[level - 1] && usual * Points(level - 1) / Points(level) < Slow) Change(-1);

        double Points(int of) => Math.Min(Level.All[of].Points ?? window, window);
    }

    void Change(int by)
    {
        level += by;
        (count, slow) = (0, 0);
    }
}
