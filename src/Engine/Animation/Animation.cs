namespace Engine;

/// <summary>Where the joints of one model are at a moment, each counted from its rest.</summary>
public sealed class Pose(IReadOnlyList<Joint> rig)
{
    public IReadOnlyList<Joint> Rig { get; } = rig;

    /// <summary>The named joint; one that the model lacks can be moved without effect.</summary>
    public JointPose this[string name] => throw new NotImplementedException();

    public void Reset() => throw new NotImplementedException();

    /// <summary>For each joint the transform of its vertices in the model's space.</summary>
    public ReadOnlySpan<Matrix4x4> Matrices => throw new NotImplementedException();
}

public sealed class JointPose
{
    /// <summary>Turns by degrees: z, then x, then y.</summary>
    public void Turn(float x = 0, float y = 0, float z = 0) => throw new NotImplementedException();

    public void Move(float x = 0, float y = 0, float z = 0) => throw new NotImplementedException();
    public void Scale(float x = 1, float y = 1, float z = 1) => throw new NotImplementedException();
    public void Scale(float all) => Scale(all, all, all);
}

/// <summary>A movement: sets joints for a time in seconds, each time from their rest.</summary>
public sealed record AnimClip(string Name, float Length, bool Loop, Action<Pose, float> Set);

public enum ParamKind { Bool, Int, Float, Trigger }

/// <summary>One condition of a transition: a parameter's name and what it must be.</summary>
public readonly record struct AnimWhen(string Param, Compare Compare = Compare.Equal, float Value = 1);

public enum Compare { Equal, NotEqual, Greater, Less }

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
    public AnimGraph With(IReadOnlyDictionary<string, AnimClip> clipsByState) => throw new NotImplementedException();
}

/// <summary>Plays a graph on the views of its node.</summary>
public class AnimPlayer : Component
{
    public AnimGraph? Graph { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public int State => throw new NotImplementedException();
    public float StateLength => throw new NotImplementedException();

    public event Action<int, float>? StateLeft;
    public event Action<int>? MachineEntered, MachineLeft;

    public static int Id(string name) => throw new NotImplementedException();

    /// <param name="at">A part of the clip's length: clamped, but wrapped for looping clips.</param>
    public void Play(int state, float at = 0) => throw new NotImplementedException();

    public void Step(float seconds) => throw new NotImplementedException();
    public void Rebind() => throw new NotImplementedException();
    public float ClipLength(string name) => throw new NotImplementedException();
    public void SetBool(int id, bool value) => throw new NotImplementedException();
    public void SetInt(int id, int value) => throw new NotImplementedException();
    public int GetInt(int id) => throw new NotImplementedException();
    public void SetFloat(int id, float value) => throw new NotImplementedException();
    public void Trigger(int id) => throw new NotImplementedException();
    public void ResetTrigger(int id) => throw new NotImplementedException();

    internal static void StepAll(float seconds) => throw new NotImplementedException();
}
