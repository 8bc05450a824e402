using System.Collections;

namespace Client.World;

/// <summary>Comes to fetch what the zoo's farm has grown, and waits at the gate until his order is done.</summary>
public sealed class Farmer : Visitor
{
    /// <summary>Seconds.</summary>
    const float Order = 200;

    readonly double done = Clock.Time + Order;

    protected override IEnumerator Stay()
    {
        while (Clock.Time < done)
        {
            yield return Follow(ZooGround.Gate + new Vector3(Rng.Shared.Float(4.5f, 7), 0, Rng.Shared.Float(-1.5f, 1.5f)));
            yield return Face(ZooGround.Gate - Node.Position);
            yield return Rest(2, 6);
            yield return Act("Wave");
            yield return Rest(2, 6);
            yield return Act("Selfie");
            yield return Rest(2, 6);
        }
    }
}
