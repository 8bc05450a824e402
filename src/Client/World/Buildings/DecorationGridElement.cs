namespace Client.World;

/// <summary>Flowers, trees, benches and all that only looks nice.</summary>
public sealed class DecorationGridElement : BuildingGridElement
{
    bool IsRotatable => data.getRotatable();

    public override int NextAngle => IsRotatable ? (Angle + 1) % 4 : base.NextAngle;
    protected override bool IsTurnedByMirroring => !IsRotatable;
    protected override void OnTapped() { }
}
