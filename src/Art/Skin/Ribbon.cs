namespace Art;

/// <summary>A ribbon that grows with its title. Where there is no more room, the letters become smaller.</summary>
public sealed class Ribbon : Component
{
    const int Ends = 110;

    string fitted = "";

    public Label Title { get; set; } = null!;
    public int Least { get; set; }
    public int Most { get; set; }

    protected override void OnLateUpdate()
    {
        if (Title.Text == fitted) return;
        fitted = Title.Text;
        var height = Title.Height;
        Title.Overflow = Overflow.ResizeFreely;
        var width = Math.Clamp(Title.Width + Ends, Least, Most);
        (Title.Overflow, Title.Width, Title.Height) = (Overflow.Shrink, width - Ends, height);
        Node.Get<Sprite>()!.Width = width;
    }
}
