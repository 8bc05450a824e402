namespace Bench;

/// <summary>
/// Draws as many models as the zoo of a player has after months. The game does not run, and the save of the same name is not used.
/// </summary>
sealed class GrownZoo : FrameMeasurement
{
    protected override void PrepareScene(Host host) => ArtificialZoo.Build();
}
