namespace Art;

/// <summary>Puts the parts of a screen on their parent. Places are those of middles, from the parent's middle, y up;
/// what is built later lies above.</summary>
public static partial class Build
{
    /// <summary>A panel with a ribbon for its title. Returns the node for what it holds.</summary>
    public static Node Window(this Node screen, string title, int width, int height, Dye ribbon)
    {
        var window = screen.Picture(Skin.Window, 0, 0, width, height).Node;
        window.Picture(ribbon.Ribbon, 0, height / 2 - 12, Math.Min(width - 60, 420));
        window.Headline(title, 0, height / 2 - 6, Math.Min(width - 60, 420) - 110, 40, ribbon.Rim);
        return window;
    }

    /// <summary>A window that opens over everything, on a sheet of its own.</summary>
    public static Popup Popup(this Node screen, string title, int width, int height, Dye ribbon)
    {
        screen.Add<Panel>().Depth = 100;
        var shade = screen.Picture(Skin.Shade, 0, 0);
        shade.Color = Color.White.Fade(0.45f);
        shade.FitHitBox = true;
        shade.Node.Add<HitBox>();
        foreach (var (edge, place) in ((Anchor, float)[])[(shade.Left, 0), (shade.Right, 1), (shade.Bottom, 0), (shade.Top, 1)])
            (edge.Target, edge.Relative) = (Ui.Root, place);
        var popup = screen.Window(title, width, height, ribbon).Add<Popup>();
        popup.Shade = shade;
        return popup;
    }

    /// <summary>A picture at its natural size, or stretched to the given one.</summary>
    public static Sprite Picture(this Node parent, Picture picture, float x, float y, int width = 0, int height = 0)
    {
        var sprite = parent.Put<Sprite>(picture.Name, x, y, width > 0 ? width : picture.Width, height > 0 ? height : picture.Height);
        sprite.Picture = picture;
        sprite.Kind = picture.Border == default ? SpriteKind.Simple : SpriteKind.Sliced;
        return sprite;
    }

    /// <summary>Plain text that wraps, and shrinks where it must. A term is shown in the player's language.</summary>
    public static Label Text(this Node parent, string text, float x, float y, int width, int height = 40, int size = 24)
    {
        var label = parent.Put<Label>("text", x, y, width, height);
        (label.FontSize, label.Color, label.Text) = (size, Skin.Text, text);
        if (Texts.Get(text) != null) label.Node.Add<TermLabel>().Term = text;
        return label;
    }

    /// <summary>White chunky letters with a dark outline.</summary>
    public static Label Headline(this Node parent, string text, float x, float y, int width, int size, Color outline)
    {
        var label = parent.Text(text, x, y, width, size * 5 / 4, size);
        (label.Font, label.Color, label.Outline) = (Font.Headline, Color.White, outline);
        return label;
    }

    /// <summary>A place for one thing, with its picture and, if told, how many there are.</summary>
    public static Sprite Cell(this Node parent, Picture? picture, float x, float y, string amount = "", int size = 100)
    {
        var cell = parent.Picture(Skin.Cell, x, y, size, size);
        if (picture != null) cell.Node.Picture(picture, 0, 2, size - 24, size - 24);
        if (amount != "")
        {
            var label = cell.Node.Headline(amount, size / 2 - 13, 26 - size / 2, size - 26, 24, Skin.Rim);
            label.Pivot = Pivot.Right;
        }
        return cell;
    }

    /// <summary>A plate with a picture standing out on the left, for coins or cards.</summary>
    public static Label Counter(this Node parent, Picture picture, string amount, float x, float y, int width = 170)
    {
        var plate = parent.Picture(Skin.Counter, x, y, width).Node;
        plate.Picture(picture, 16 - width / 2, 2, 56, 56);
        return plate.Headline(amount, 16, 2, width - 64, 26, Skin.Rim);
    }

    /// <summary>A track that is filled up to a value from 0 to 1.</summary>
    public static Slider Bar(this Node parent, Dye dye, float x, float y, int width, float value)
    {
        var bar = parent.Picture(Skin.Track, x, y, width, 34).Node.Add<Slider>();
        var filling = bar.Node.Picture(dye.Filling, 0, 0);
        bar.Thumb = new Node("value", bar.Node);
        (filling.Left.Target, filling.Left.Offset) = (bar.Node, 4);
        (filling.Right.Target, filling.Right.Offset) = (bar.Thumb, -4);
        bar.SetSilent(value);
        return bar;
    }

    /// <summary>Explains what its tip points to: the place given.</summary>
    public static Node Bubble(this Node parent, string text, float x, float y, int width, int height = 80)
    {
        var bubble = parent.Picture(Skin.Bubble, x, y + height / 2 + 14, width, height).Node;
        bubble.Picture(Skin.BubbleTip, 0, -height / 2 - 4);
        bubble.Text(text, 0, 2, width - 40, height - 24, 22);
        return bubble;
    }

    static T Put<T>(this Node parent, string name, float x, float y, int width, int height) where T : Widget, new()
    {
        var widget = new Node(name, parent) { LocalPosition = new(x, y, 0) }.Add<T>();
        (widget.Width, widget.Height) = (width, height);
        return widget;
    }
}
