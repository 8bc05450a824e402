namespace Engine;

/// <summary>A movement: sets joints for a time in seconds, each time from their rest.</summary>
public sealed record AnimClip(string Name, float Length, bool Loop, Action<Pose, float> Set);

public enum ParamKind { Bool, Int, Float, Trigger }

public enum Compare { Equal, NotEqual, Greater, Less }

/// <summary>One condition of a transition: a parameter's name and what it must be.</summary>
public readonly record struct AnimWhen(string Param, Compare Compare = Compare.Equal, float Value = 1);

/// <param name="Speed">A fixed factor, or with <paramref name="SpeedParam"/> the parameter that gives it.</param>
/// <param name="Next">The state that follows at the clip's end.</param>
/// <param name="Group">The group (machine) that the state belongs to.</param>
public sealed record AnimState(string Name, AnimClip? Clip = null, float Speed = 1, string? SpeedParam = null, string? Next = null, string? Group = null);

/// <param name="From">A state, a group, or null for any state.</param>
/// <param name="AtEnd">Waits for the end of the clip.</param>
public sealed record AnimTransition(string? From, string To, AnimWhen[] When, bool AtEnd = false);

/// <summary>What a model can do: states, parameters and the ways between them. Pure data, one for all its users.</summary>
public sealed class AnimGraph
{
    public required IReadOnlyList<AnimState> States { get; init; }
    public IReadOnlyList<AnimTransition> Transitions { get; init; } = [];
    public IReadOnlyList<(string Name, ParamKind Kind, float Default)> Params { get; init; } = [];

    /// <summary>The same graph with other clips in some states.</summary>
    public AnimGraph With(IReadOnlyDictionary<string, AnimClip> clipsByState) => new()
    {
        States = [.. States.Select(s => clipsByState.TryGetValue(s.Name, out var clip) ? s with { Clip = clip } : s)],
        Transitions = Transitions,
        Params = Params,
    };
}
