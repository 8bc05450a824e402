namespace Client.World;

/// <summary>A decoration: flowers, trees, benches and the like.</summary>
public sealed class DecorationGridElement : BuildingGridElement
{
    /// <summary>True if it can be turned in quarters. All others are only mirrored.</summary>
    bool IsRotatable => data.getRotatable();

    public override int NextAngle => IsRotatable ? (Angle + 1) % 4 : base.NextAngle;
    protected override bool IsTurnedByMirroring => !IsRotatable;

    public override bool HasAction => false;

    /// <summary>A tap on a decoration does nothing.</summary>
    protected override void OnTapped() { }
}
