namespace Engine;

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
