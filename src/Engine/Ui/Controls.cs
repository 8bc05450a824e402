namespace Engine;

public interface IPress { void OnPress(bool down); }
public interface IClick { void OnClick(); }
public interface IDrag { void OnDrag(Vector2 pixels); }
public interface IDragStart { void OnDragStart(); }
public interface IDragEnd { void OnDragEnd(); }

/// <summary>Gives under the finger, and calls when clicked.</summary>
public class Button : Component
{
    public Calls Clicks { get; } = new();
    public void ResetPress() => throw new NotImplementedException();
}

public class Toggle : Component
{
    public bool Value { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public Calls Changed { get; } = new();
    public void SetSilent(bool value) => throw new NotImplementedException();
}

public class Slider : Component
{
    public float Value { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public Calls Changed { get; } = new();
    public Calls DragDone { get; } = new();
    public void SetSilent(float value) => throw new NotImplementedException();
}

public class TextField : Component
{
    public Label Label { get; set; } = null!;
    public string Value { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public string Hint { get; set; } = "";
    public Color HintColor { get; set; }
    public int Limit { get; set; }
    public bool Focused { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public bool Password { get; set; }
    public Calls Submitted { get; } = new();
    public Calls Changed { get; } = new();
    public void SetSilent(string value) => throw new NotImplementedException();
}
