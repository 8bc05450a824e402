namespace Client;

/// <summary>Tells more about a thing while the pointer rests on it.</summary>
public sealed class Hint : Component
{
    const float Patience = 0.35f, Near = 24;

    static Vector2 pressed;

    float rested;
    Node? shown;

    /// <summary>Makes what is told, on the thing's own node.</summary>
    public Func<Node, Node> Build { get; set; } = null!;

    protected override void OnUpdate()
    {
        var over = Ui.HitAt(TouchController.CurrentPos) is { } hit && hit.IsUnder(Node);
        // Who has pressed here knows enough, until he moves on.
        if (Input.Touches.Count > 0) pressed = TouchController.CurrentPos;
        rested = over && Vector2.Distance(TouchController.CurrentPos, pressed) > Near ? rested + Clock.Delta : 0;
        if (rested > Patience && shown == null)
        {
            shown = Build(Node);
            Raise(shown, 1000);
        }
        else if (rested == 0 && shown != null)
        {
            shown.Destroy();
            shown = null;
        }
    }

    /// <summary>It lies above everything else of its screen.</summary>
    static void Raise(Node tip, int by)
    {
        foreach (var widget in tip.AllDown<Widget>()) widget.Depth += by;
    }
}
