namespace Art;

/// <summary>What all animals and people understand: stand, walk, and one action at a time.</summary>
static class Creature
{
    public static readonly IReadOnlyList<(string, ParamKind, float)> AnimationParams =
    [
        ("IsWalking", ParamKind.Bool, 0), ("WalkSpeed", ParamKind.Float, 1), ("ActionSpeed", ParamKind.Float, 1),
        ("StartAction", ParamKind.Trigger, 0), ("EndAction", ParamKind.Trigger, 0), ("ActionType", ParamKind.Int, 0),
    ];

    /// <summary>Ways between "Stand", "Walk" and the group "Action", whose states are given in the order of their types.</summary>
    public static AnimTransition[] CreateTransitions(params string[] actions) => CreateTransitions(["Stand", "Walk"], actions);

    /// <param name="interruptibleStates">All states from which one can walk off or begin an action.</param>
    public static AnimTransition[] CreateTransitions(string[] interruptibleStates, params string[] actions) =>
    [
        new("Action", "Stand", [new("EndAction")]),
        .. from type in Enumerable.Range(0, actions.Length)
           from state in interruptibleStates
           select new AnimTransition(state, actions[type], [new("StartAction"), new("ActionType", Compare.Equal, type)]),
        .. from state in interruptibleStates where state != "Walk" select new AnimTransition(state, "Walk", [new("IsWalking")]),
        new("Walk", "Stand", [new("IsWalking", Compare.Equal, 0)]),
    ];

    /// <summary>How much larger the smallest are drawn than beside the others they should be: nobody overlooks them.</summary>
    public const double SmallAnimalScale = 1.4;

    /// <summary>How high above the ground a foot is made. It does not grow.</summary>
    const double SoleHeight = 0.016;

    /// <summary>An animal for the table of models.</summary>
    /// <param name="hipHeight">The height from which its legs swing.</param>
    public static Model CreateModel(string name, Func<MeshBuilder> createBuilder, double hipHeight,
        AnimalMotion motion, double scale = 1) =>
        new(name, TriangleBudget.Animal, scale == 1 ? createBuilder
            : () => new MeshBuilder().Add(createBuilder(), (0, SoleHeight * (1 - scale), 0), scale: scale))
        {
            Animations = AnimalAnimations.CreateGraph(motion.Scaled((float)scale)), WalkSpeed = motion.GetWalkSpeed(hipHeight * scale),
        };
}
