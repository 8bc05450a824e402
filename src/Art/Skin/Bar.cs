namespace Art;

/// <summary>A progress bar. Its filling keeps its round ends.</summary>
public sealed class Bar : Component
{
    public Sprite Filling { get; set; } = null!;

    /// <summary>From 0 to 1.</summary>
    public float Value
    {
        get;
        set
        {
            field = Math.Clamp(value, 0, 1);
            var room = Node.Get<Widget>()!.Width - 8;
            Filling.Width = (int)MathF.Round(room * field);
        }
    }
}
