namespace Engine;

/// <summary>A line of text that the player types.</summary>
public class TextField : Component
{
    string text = "";
    int caret;
    Caret? mark;

    /// <summary>The field that hears the keyboard.</summary>
    internal static TextField? Focus { get; set; }

    /// <summary>Shows the value, or the hint while there is none.</summary>
    public Label Label { get; set { field = value; Ink = value.Color; Show(); } } = null!;

    public string Value
    {
        get => text;
        set
        {
            if (value == text) return;
            SetSilent(value);
            Changed.Run();
        }
    }

    public string Hint { get; set { field = value; Show(); } } = "";
    public Color HintColor { get; set { field = value; Show(); } } = "9A8B78";

    /// <summary>The most characters that can be typed; 0 is no limit.</summary>
    public int Limit { get; set; }

    public bool Focused
    {
        get => Focus == this;
        set => Focus = value ? this : Focused ? null : Focus;
    }

    /// <summary>Shows dots.</summary>
    public bool Password { get; set { field = value; Show(); } }

    /// <summary>Called by the return key. The focus stays.</summary>
    public Calls Submitted { get; } = new();

    public Calls Changed { get; } = new();

    Color Ink { get; set; }

    public void SetSilent(string value)
    {
        text = value;
        caret = value.Length;
        Show();
    }

    /// <summary>Takes what was typed in a frame.</summary>
    internal void Type(IReadOnlyList<(Key Key, string Text)> typed)
    {
        for (var i = 0; i < typed.Count && Focused; i++)
            if (typed[i].Text != "") Write(typed[i].Text);
            else if (RawInput.IsDown(Key.Control)) Command(typed[i].Key);
            else Edit(typed[i].Key);
    }

    internal override void Vanish() => Focused = false;

    protected internal override void OnUpdate()
    {
        if (Focused && Label != null) mark ??= new Node("Caret", Label.Node).Add<Caret>();
        mark?.Node.Active = Focused;
        if (Focused) mark?.Follow(Label!, text.AsSpan(0, caret));
    }

    void Edit(Key key)
    {
        switch (key)
        {
            case Key.Return: Submitted.Run(); break;
            case Key.Backspace: Replace(Before, caret, ""); break;
            case Key.Delete: Replace(caret, After, ""); break;
            case Key.Left: caret = Before; break;
            case Key.Right: caret = After; break;
            case Key.Home: caret = 0; break;
            case Key.End: caret = text.Length; break;
        }
    }

    void Command(Key key)
    {
        if (key is Key.C or Key.X && !Password) Clipboard.Text = text;
        if (key == Key.X && !Password) Replace(0, text.Length, "");
        if (key == Key.V) Write(Clipboard.Text);
    }

    void Write(string typed)
    {
        typed = string.Concat(typed.Where(c => !char.IsControl(c)));
        var room = Limit > 0 ? Math.Max(0, Limit - text.Length) : typed.Length;
        if (typed.Length > room) typed = typed[..(room > 0 && char.IsHighSurrogate(typed[room - 1]) ? room - 1 : room)];
        Replace(caret, caret, typed);
    }

    void Replace(int from, int to, string with)
    {
        caret = from + with.Length;
        var old = text;
        text = text[..from] + with + text[to..];
        Show();
        if (text != old) Changed.Run();
    }

    // The places beside the caret; some characters take two units.
    int Before => Math.Max(0, caret - (caret > 1 && char.IsLowSurrogate(text[caret - 1]) ? 2 : 1));
    int After => Math.Min(text.Length, caret + (caret < text.Length && char.IsHighSurrogate(text[caret]) ? 2 : 1));

    void Show()
    {
        if (Label == null) return;
        Label.Markup = false;
        Label.Text = text == "" ? Hint : Password ? new('•', text.Length) : text;
        Label.Color = text == "" ? HintColor : Ink;
    }
}
