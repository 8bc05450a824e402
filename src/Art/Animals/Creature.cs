namespace Art;

/// <summary>The common part of the animations and models of animals and people: standing, walking, and one action at a time.</summary>
static class Creature
{
    /// <summary>
    /// The parameters of the animations. Both speeds are factors, where 1 is normal. "ActionType" chooses the action that "StartAction"
    /// begins.
    /// </summary>
    public static readonly IReadOnlyList<(string, ParamKind, float)> AnimationParams =
    [
        ("IsWalking", ParamKind.Bool, 0), ("WalkSpeed", ParamKind.Float, 1), ("ActionSpeed", ParamKind.Float, 1),
        ("StartAction", ParamKind.Trigger, 0), ("EndAction", ParamKind.Trigger, 0), ("ActionType", ParamKind.Int, 0),
    ];

    /// <summary>Transitions between "Stand", "Walk" and the actions.</summary>
    /// <param name="actions">The states of the group "Action". The parameter "ActionType" is their index, from 0.</param>
    public static AnimTransition[] CreateTransitions(params string[] actions) => CreateTransitions(["Stand", "Walk"], actions);

    /// <summary>Transitions between standing, walking, any further states and the actions.</summary>
    /// <param name="interruptibleStates">The states in which the creature can start to walk or begin an action.</param>
    public static AnimTransition[] CreateTransitions(string[] interruptibleStates, params string[] actions) =>
    [
        new("Action", "Stand", [new("EndAction")]),
        .. from type in Enumerable.Range(0, actions.Length)
           from state in interruptibleStates
           select new AnimTransition(state, actions[type], [new("StartAction"), new("ActionType", Compare.Equal, type)]),
        .. from state in interruptibleStates where state != "Walk" select new AnimTransition(state, "Walk", [new("IsWalking")]),
        new("Walk", "Stand", [new("IsWalking", Compare.Equal, 0)]),
    ];

    /// <summary>The smallest animals are drawn larger by this factor, or players would overlook them.</summary>
    public const double SmallAnimalScale = 1.4;

    /// <summary>The height of the soles above the ground. It stays the same when a model is scaled.</summary>
    const double SoleHeight = 0.016;

    /// <summary>Creates the model of an animal with its animations.</summary>
    /// <param name="hipHeight">The height from which its legs swing.</param>
    /// <param name="motion">The movements at a scale of 1.</param>
    public static Model CreateModel(string name, Func<MeshBuilder> createBuilder, double hipHeight,
        AnimalMotion motion, double scale = 1) =>
        new(name, TriangleBudget.Animal, scale == 1 ? createBuilder
            : () => new MeshBuilder().Add(createBuilder(), (0, SoleHeight * (1 - scale), 0), scale: scale))
        {
            Animations = AnimalAnimations.CreateGraph(motion.Scaled((float)scale)), WalkSpeed = motion.GetWalkSpeed(hipHeight * scale),
        };
}
