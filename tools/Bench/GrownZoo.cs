namespace Bench;

/// <summary>What a player has after months.</summary>
sealed class GrownZoo : FrameMeasurement
{
    protected override void PrepareScene(Host host) => ArtificialZoo.Build();
}
