namespace Client.Widgets;

/// <summary>The common look of popups about problems: an animal on a meadow, and a text below it.</summary>
static class ProblemPopups
{
    /// <summary>Above the loading screen, too.</summary>
    const int PopupDepth = 2000;

    /// <summary>Creates the popup above all other screens. The caller adds its main button.</summary>
    /// <param name="figure">The name of an animal's or a person's model.</param>
    /// <param name="term">The text.</param>
    /// <param name="label">Shows the text. The caller can fill in its parameters.</param>
    /// <param name="picture">Appears beside the figure, and behind it where they overlap.</param>
    /// <param name="secondaryButton">A plain button below the text.</param>
    /// <param name="pictureX">The middle of the picture, from that of the popup.</param>
    public static Popup ProblemPopup(this Node screen, string title, UiColor color, string figure, string term,
        out Label label, Picture? picture = null, (string Text, Action Action)? secondaryButton = null, float pictureX = 110)
    {
        var popup = screen.Popup(title, 720, 500, color);
        var window = popup.Node;
        screen.Get<Panel>()!.Depth = PopupDepth;
        window.Picture(Backdrop.Meadow.Picture(660, 220), 0, 98);
        if (picture != null) window.Picture(picture, pictureX, 80, 160, 160);
        window.AnimatedModel(figure, picture == null ? 0 : -90, 104, 280, 212, turn: -20);
        label = window.Text(term, 0, secondaryButton == null ? -104 : -74, 620, 110, 25);
        if (secondaryButton is var (text, action))
            window.Tag(text, UiColor.Paper, 0, -168, 300).Get<Sprite>()!.AsButton().Clicked.Add(action);
        return popup;
    }
}
