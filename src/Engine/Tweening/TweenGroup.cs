namespace Engine;

/// <summary>Plays the tweens of a node, and of its children if set, as one.</summary>
public class TweenGroup : Component
{
    readonly List<(NodeTween Tween, int Ends)> run = [];
    int since;

    /// <summary>The node whose tweens it plays; null is its own.</summary>
    public Node? Target { get; set; }

    public bool Children { get; set; }

    /// <summary>Each run starts at the beginning, not where the tweens stand.</summary>
    public bool ResetOnPlay { get; set; }

    public bool Reverse { get; set; }

    /// <summary>Does nothing while the target is inactive.</summary>
    public bool SkipDisabled { get; set; }

    /// <summary>Plays only tweens with this number.</summary>
    public int Group { get; set; }

    /// <summary>Called after the last tween has ended.</summary>
    public Calls Done { get; } = new();

    internal bool Finished => Tweens.Steps != since && run.TrueForAll(r => !r.Tween.Alive || r.Tween.Tween.Ends != r.Ends);

    /// <summary>It was destroyed in the middle of a run, so nobody waits for the end.</summary>
    internal bool Abandoned => !Alive && run.Exists(r => r.Tween.Tween.Ends == r.Ends);

    public void Play(bool forward = true)
    {
        var target = Target ?? Node;
        if (SkipDisabled && !target.ActiveInTree) return;
        run.Clear();
        since = Tweens.Steps;
        foreach (var tween in Children ? target.AllDown<NodeTween>() : target.All<NodeTween>())
            if (tween.Group == Group && tween.Node.ActiveInTree) Start(tween, forward != Reverse);
        Tweens.Await(this);
    }

    void Start(NodeTween part, bool forward)
    {
        run.Add((part, part.Tween.Ends));
        part.Tween.Play(forward);
        if (ResetOnPlay) part.Tween.ToStart();
    }
}
