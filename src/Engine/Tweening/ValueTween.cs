namespace Engine;

/// <summary>A change of one value, made by code, that writes through a setter.</summary>
public sealed class Tween<T> : Tween
{
    readonly Func<T> get;
    readonly Action<T> set;
    T from = default!;
    bool on, read;

    internal Tween(Func<T> get, Action<T> set) => (this.get, this.set) = (get, set);

    /// <summary>Unless it is set, the value that is found when the movement begins.</summary>
    public T From
    {
        get => read ? from : get();
        set => (from, read) = (value, true);
    }

    public T To { get; set; } = default!;
    public T Value => get();

    public override bool Enabled
    {
        get => on;
        set
        {
            on = value;
            if (on) Tweens.Add(this);
            else Tweens.Remove(this);
        }
    }

    private protected override void Write(float factor)
    {
        From = From;
        set(Blend<T>.Of(from, To, factor));
    }
}
