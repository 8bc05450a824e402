namespace Bench;

/// <summary>What a player has after months.</summary>
sealed class GrownZoo : Frame
{
    protected override void Build(Host host) => Zoo.Build();
}
