namespace Engine;

/// <summary>A tween set in a layout, that stays on its node and can be replayed either way. It plays as soon as it
/// appears, unless it is switched off.</summary>
public abstract class NodeTween : Component
{
    protected NodeTween() => Tween = new Motion(this);

    public Tween Tween { get; }
    public int Group { get; set; }

    internal override void Appear() => Tweens.Add(Tween);
    internal override void Vanish() => Tweens.Remove(Tween);

    /// <summary>Writes the value for a place between start and end.</summary>
    protected internal abstract void Apply(float factor);

    sealed class Motion : Tween
    {
        readonly NodeTween on;

        public Motion(NodeTween on) => Owner = this.on = on;

        public override bool Enabled { get => on.Enabled; set => on.Enabled = value; }

        private protected override float Span => Math.Abs(Duration);
        private protected override void Write(float factor) => on.Apply(factor);
    }
}

public abstract class NodeTween<T> : NodeTween
{
    public T From { get; set; } = default!;
    public T To { get; set; } = default!;
    public abstract T Value { get; set; }
    protected internal override void Apply(float factor) => Value = Blend<T>.Of(From, To, factor);
}

/// <summary>Moves a node, and the anchors of its rect with it.</summary>
public class MoveTween : NodeTween<Vector3>
{
    /// <summary>Places are counted in the world, not in the parent.</summary>
    public bool World { get; set; }

    public override Vector3 Value
    {
        get => World ? Node.Position : Node.LocalPosition;
        set => UiRect.Carry(Node, World && Node.Parent is { } parent ? parent.ToLocal(value) : value);
    }
}

/// <summary>Turns by degrees, so more than one round is possible.</summary>
public class TurnTween : NodeTween<Vector3>
{
    public override Vector3 Value { get => Node.LocalEuler; set => Node.LocalEuler = value; }
}

public class ScaleTween : NodeTween<Vector3>
{
    public override Vector3 Value { get => Node.LocalScale; set => Node.LocalScale = value; }
}

/// <summary>A tween of what another component on its node shows.</summary>
public abstract class PartTween<TPart, T> : NodeTween<T> where TPart : Component
{
    protected TPart Part => field ??= Node.Get<TPart>()
        ?? throw new InvalidOperationException($"\"{Node.Name}\" has no {typeof(TPart).Name} for its {GetType().Name}.");
}

public class AlphaTween : PartTween<UiRect, float>
{
    public override float Value { get => Part.Alpha; set => Part.Alpha = value; }
}

public class ColorTween : PartTween<Widget, Color>
{
    public override Color Value { get => Part.Color; set => Part.Color = value; }
}

public class WidthTween : PartTween<Widget, int>
{
    public override int Value { get => Part.Width; set => Part.Width = value; }
}

public class HeightTween : PartTween<Widget, int>
{
    public override int Value { get => Part.Height; set => Part.Height = value; }
}

/// <summary>Fills a sprite: see <see cref="Sprite.Amount"/>.</summary>
public class FillTween : PartTween<Sprite, float>
{
    public override float Value { get => Part.Amount; set => Part.Amount = value; }
}
