namespace Client.DevTools;

/// <summary>One line for each cheat, with a field for the number and a button.</summary>
static class CheatPage
{
    const int FieldWidth = 120;
    const int ButtonWidth = 150;

    public static void Build(Node page)
    {
        for (var i = 0; i < Cheat.All.Length; i++) AddCheat(page, Cheat.All[i], i * DebugWidgets.LineHeight);
    }

    /// <summary>Adds one line. The typed text is corrected at once, and the cheat is applied with Enter or the button.</summary>
    static void AddCheat(Node page, Cheat cheat, int y)
    {
        var field = page.DebugField("how many", 0, y, FieldWidth);
        field.Changed.Add(() => CorrectText(cheat.Parse(field.Value).Text));
        field.Submitted.Add(Submit);
        page.DebugButton(cheat.Name, FieldWidth + DebugWidgets.Gap, y, ButtonWidth, Submit);

        void Submit() => CorrectText(cheat.Submit(field.Value));

        // Replaces the text of the field if it differs.
        void CorrectText(string corrected)
        {
            // Setting the text moves the caret to the end, so it is only done for a correction.
            if (corrected != field.Value) field.SetWithoutNotifying(corrected);
        }
    }
}
