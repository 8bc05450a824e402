namespace Client.World;

/// <summary>The way between a lane and a bay: through a quarter of a circle, then straight on. One drives it in and out.</summary>
/// <param name="Side">On which side of the bay, along the street, the hind wheels are on the lane.</param>
/// <param name="IsPast">From the bay it leads across the lane, and back to it in the turn.</param>
public readonly record struct Manoeuvre(Lane Lane, int Side, bool IsPast = false)
{
    /// <summary>How tightly the hind wheels can turn, and how far they roll in the turn.</summary>
    public const float Radius = 3, Bend = Radius * MathF.PI / 2;

    /// <summary>From the hind wheels to the middle of the car.</summary>
    const float Axle = 1.75f;

    /// <summary>Where the middle of a parked car is, across the street.</summary>
    const float Parked = 11.5f;

    /// <summary>The turn lies beyond the lane, or before it.</summary>
    int Beyond => IsPast ? 1 : -1;

    /// <summary>Who comes to the bay on this way stands there with the nose toward the footpath.</summary>
    public bool IsNoseFirst => Side * Lane.Way * Beyond > 0;

    /// <summary>How far the hind wheels roll from the lane to their place in the bay.</summary>
    public float Depth => Bend + Lane.Across + Radius * Beyond - Parked - (IsNoseFirst ? Axle : -Axle);

    /// <summary>Where the middle of the car is, and where its nose points.</summary>
    /// <param name="along">Where its hind wheels leave the lane, or are on it.</param>
    /// <param name="inside">How far they have rolled from there.</param>
    public (Vector3 Place, Vector3 Nose) Stance(float along, float inside)
    {
        var (sin, cos) = MathF.SinCos(MathF.PI / 2 * Math.Min(1, inside / Bend));
        var nose = new Vector3(-Side * Lane.Way * Beyond * sin, 0, Lane.Way * cos);
        var wheels = new Vector3(Lane.Across + Radius * Beyond * (1 - cos) - Math.Max(0, inside - Bend), 0, along - Radius * Side * sin);
        return (wheels + Axle * nose, nose);
    }
}

/// <summary>Where it lies across the street, and whether one drives toward +Z or −Z there.</summary>
public sealed record Lane(float Across, int Way)
{
    /// <summary>The one beside the bays, and the one on which guests come.</summary>
    public static readonly Lane Near = new(ZooGround.Street - Grid.Cell / 2, -1), Far = new(ZooGround.Street + Grid.Cell / 2, 1);
}
