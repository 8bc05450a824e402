namespace Art;

/// <summary>What goes on at houses all day: wheels, sails, balloons. One state, entered at any moment.</summary>
static class BuildingMoves
{
    public static AnimGraph Always(float seconds, Action<Pose, float> set) =>
        new() { States = [new("Idle", new AnimClip("Idle", seconds, true, (pose, t) => set(pose, t / seconds)))] };

    public static readonly AnimGraph
        Sails = Always(14, (pose, t) => pose["Sails"].Turn(z: 360 * t)),
        Dish = Always(9, (pose, t) => pose["Dish"].Turn(y: 360 * t)),
        Hover = Always(6, (pose, t) =>
        {
            pose["Balloon"].Move(y: 0.3f + 0.3f * Art.Moves.Wave(t));
            pose["Balloon"].Turn(z: 2 * Art.Moves.Wave(t + 0.25f));
        });
}
