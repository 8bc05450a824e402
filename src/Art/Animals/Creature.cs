namespace Art;

/// <summary>What all animals and people understand: stand, walk, and one action at a time.</summary>
static class Creature
{
    public static readonly IReadOnlyList<(string, ParamKind, float)> Params =
    [
        ("IsWalking", ParamKind.Bool, 0), ("WalkSpeed", ParamKind.Float, 1), ("ActionSpeed", ParamKind.Float, 1),
        ("StartAction", ParamKind.Trigger, 0), ("EndAction", ParamKind.Trigger, 0), ("ActionType", ParamKind.Int, 0),
    ];

    /// <summary>Ways between "Stand", "Walk" and the group "Action", whose states are given in the order of their types.</summary>
    public static AnimTransition[] Transitions(params string[] actions) => Transitions(["Stand", "Walk"], actions);

    /// <param name="free">All states from which one can walk off or begin an action.</param>
    public static AnimTransition[] Transitions(string[] free, params string[] actions) =>
    [
        new("Action", "Stand", [new("EndAction")]),
        .. from type in Enumerable.Range(0, actions.Length)
           from state in free
           select new AnimTransition(state, actions[type], [new("StartAction"), new("ActionType", Compare.Equal, type)]),
        .. from state in free where state != "Walk" select new AnimTransition(state, "Walk", [new("IsWalking")]),
        new("Walk", "Stand", [new("IsWalking", Compare.Equal, 0)]),
    ];
}
