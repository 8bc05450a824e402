namespace Engine;

/// <summary>A switch that a click turns over.</summary>
public class Toggle : Component, IClick
{
    bool on;

    public bool Value
    {
        get => on;
        set
        {
            if (value == on) return;
            SetSilent(value);
            Changed.Run();
        }
    }

    /// <summary>Seen only while the switch is on.</summary>
    public UiRect? Mark { get; set { field = value; SetSilent(on); } }

    public Calls Changed { get; } = new();

    void IClick.OnClick() => Value = !Value;

    public void SetSilent(bool value)
    {
        on = value;
        Mark?.Alpha = on ? 1 : 0;
    }
}
