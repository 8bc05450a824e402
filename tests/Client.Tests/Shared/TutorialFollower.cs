namespace Client.Tests;

/// <summary>Knows nothing of the game, and does with one finger what the guide shows.</summary>
sealed class TutorialFollower(Finger hand)
{
    /// <summary>Buttons to press on screens that open by themselves.</summary>
    static readonly string[] buttonTerms = ["UI/Level_New/Collect", "UI/Zoo_Name/Save", "UI/Daily_Bonus/Collect"];

    /// <summary>The text in the guide's speech bubble. Null while there is none.</summary>
    static Label? GuideSpeech => Ui.Root.FindChild("guide")?.FindChild("speaker")?.GetInChildren<Label>();

    /// <summary>True while the guide's speech bubble is shown.</summary>
    public static bool IsGuideSpeaking => GuideSpeech != null;

    /// <summary>
    /// The object that the guide's words or her button cover, or that covers her words, though the player should see both; null when there
    /// is no such overlap.
    /// </summary>
    public static string? CoveredContent
    {
        get
        {
            if (GuideSpeech is not { } speech || TutorialOverlay.CurrentStep is not { } step) return null;
            var speechArea = GuideTarget.BoundsOf(speech);
            var screen = FabricUIController.TopScreen;
            if (Ui.Root.FindChild("guide")!.FindChild("more")?.GetInChildren<Button>() is { } continueButton)
            {
                var buttonArea = GuideTarget.BoundsOf(continueButton.Node);
                if (Overlaps(buttonArea)) return $"{step.Term}: the button that leads on";
                if (screen is { IsPage: true } && FindLabel(buttonArea) is { } hidden)
                    return $"{step.Term}: \"{hidden.Text}\" under the button";
            }
            if (step.Target is not { } target || target.FindReachable() is not { } resolved) return null;
            if (Overlaps(target.GetLitBounds(resolved))) return $"{step.Term}: the light";
            if (screen is { IsPage: false }
                && screen.Node.GetAllInChildren<ModelViewport>().Exists(figure => Overlaps(GuideTarget.BoundsOf(figure.Node))))
                return $"{step.Term}: {screen.Node.Name}";
            return FindLabel(speechArea) is { } other ? $"{step.Term}: \"{other.Text}\"" : null;

            Label? FindLabel(Rect area) => screen?.Node.GetAllInChildren<Label>().Find(label => label.Text != "" && label.Node.ActiveInTree
                && Overlap(area, GuideTarget.BoundsOf(label)));

            bool Overlaps(Rect area) => Overlap(speechArea, area);

            static bool Overlap(Rect a, Rect b) => a.X < b.Right && b.X < a.Right && a.Y < b.Top && b.Y < a.Top;
        }
    }

    /// <summary>Does what the current step asks for.</summary>
    /// <returns>A description of what it did; empty when there was nothing to do.</returns>
    public string DoNextStep()
    {
        var (step, action) = (TutorialOverlay.CurrentStep, "");
        if (step?.Mode == TutorialStepMode.Talk && hand.Press("UI/Tutorial/Continue")) action = "goes on";
        else if (step is { Mode: TutorialStepMode.Lead, Target: { } target } && target.FindReachable() is { } resolved)
        {
            action = step.Term;
            if (target.DropTarget is not { } dropTarget) hand.Tap(Finger.ToScreen(resolved.Points[0]));
            else if (dropTarget.Find()
                is { } destination) hand.Drag([Finger.ToScreen(resolved.Points[0]), .. destination.Points.Select(Finger.ToScreen)]);
        }
        else if (buttonTerms.FirstOrDefault(hand.Press) is { } term) action = term;
        else if (WidgetKey.Find("close") is { } closeButton && Finger.IsReachable(closeButton))
        {
            hand.Tap(Finger.Middle(closeButton));
            action = "closes";
        }
        hand.Wait(0.5f, 0.1f);
        return action;
    }
}
