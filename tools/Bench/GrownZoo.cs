namespace Bench;

/// <summary>An artificial zoo as large as that of a player after months.</summary>
sealed class GrownZoo : FrameMeasurement
{
    protected override void PrepareScene(Host host) => ArtificialZoo.Build();
}
