namespace Tallowmere;

/// <summary>A tree that shakes when it is tapped.</summary>
sealed class Shake : Component
{
    protected override void OnCreated()
    {
        var tappable = Node.Add<Tappable>();
        (tappable.Sound, tappable.Deed) = ("fields_harvesting", () =>
        {
            Tweens.KillOf(this);
            var left = 1f;
            Tweens.To(() => left, value => Lean(left = value), 0, 1, this);
        }
        );
    }

    void Lean(float left) => Node.Children[0].LocalEuler = new(0, 0, 6 * left * MathF.Sin(left * 25));
}
