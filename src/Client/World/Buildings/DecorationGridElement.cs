namespace Client.World;

/// <summary>Flowers, trees, benches and all that only looks nice.</summary>
public sealed class DecorationGridElement : BuildingGridElement
{
    bool Turns => data.getRotatable();

    public override int NextAngle => Turns ? (Angle + 1) % 4 : base.NextAngle;
    protected override bool Mirrors => !Turns;
    protected override void Tapped() { }
}
