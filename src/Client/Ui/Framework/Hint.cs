namespace Client;

/// <summary>Tells more about a thing while the pointer rests on it, or a finger holds it.</summary>
public sealed class Hint : Component
{
    const float Patience = 0.35f;

    float rested;
    Node? shown;

    /// <summary>Makes what is told, on the thing's own node.</summary>
    public Func<Node, Node> Build { get; set; } = null!;

    protected override void OnUpdate()
    {
        var over = Ui.HitAt(TouchController.CurrentPos) is { } hit && hit.IsUnder(Node);
        rested = over ? rested + Clock.Delta : 0;
        if (rested > Patience && shown == null)
        {
            shown = Build(Node);
            Raise(shown, 1000);
        }
        else if (!over && shown != null)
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
