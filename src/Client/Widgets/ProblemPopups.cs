namespace Client.Widgets;

/// <summary>How a window looks that tells of trouble: an animal on a meadow, and below it what has happened.</summary>
static class ProblemPopups
{
    /// <summary>Above the loading screen too.</summary>
    const int PopupDepth = 2000;

    /// <param name="picture">Lies beside the animal.</param>
    /// <param name="secondaryButton">A quiet button below the words.</param>
    public static Popup ProblemPopup(this Node screen, string title, UiColor color, string animal, string term,
        out Label label, Picture? picture = null, (string Text, Action Action)? secondaryButton = null)
    {
        var popup = screen.Popup(title, 720, 500, color);
        var window = popup.Node;
        screen.Get<Panel>()!.Depth = PopupDepth;
        window.Picture(Backdrop.Meadow.Picture(660, 220), 0, 98);
        window.AnimatedModel(animal, picture == null ? 0 : -70, 104, 280, 212, turn: -20);
        if (picture != null) window.Picture(picture, 100, 72, 160, 160);
        label = window.Text(term, 0, secondaryButton == null ? -104 : -74, 620, 110, 25);
        if (secondaryButton is var (text, action))
            window.Tag(text, UiColor.Paper, 0, -160, 300).Get<Sprite>()!.AsButton().Clicked.Add(action);
        return popup;
    }
}
