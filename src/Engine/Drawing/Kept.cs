namespace Engine;

/// <summary>
/// Large things on the graphics card that take as long to make as a picture to draw.
/// Each stays for the next picture that needs it, and goes when none has for a while.
/// </summary>
abstract class Kept
{
    static readonly List<Kept> all = [];

    protected Kept() => all.Add(this);

    /// <summary>The last frame that needed it.</summary>
    protected long Used { get; set; }

    /// <summary>Gives back what nothing has needed for so many frames; returns whether there was any.</summary>
    public static bool Tidy(int patience)
    {
        var any = false;
        foreach (var one in all)
            if (one.Used <= Clock.Frame - patience) any |= one.Drop();
        return any;
    }

    static Kept() => Host.Begins += Reset;

    /// <summary>Forgets what went with an earlier window.</summary>
    public static void Reset()
    {
        foreach (var one in all) one.Forget();
    }

    protected abstract bool Drop();
    protected abstract void Forget();
}

sealed class Kept<T> : Kept where T : class, IDisposable
{
    T? value;

    public T? Value
    {
        get
        {
            Used = Clock.Frame;
            return value;
        }
        set => (this.value, Used) = (value, Clock.Frame);
    }

    protected override bool Drop()
    {
        if (value == null) return false;
        value.Dispose();
        value = null;
        return true;
    }

    protected override void Forget() => value = null;
}
