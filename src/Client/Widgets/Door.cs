namespace Client.Widgets;

/// <summary>Leads to a screen about something, for whoever does not know what is on it. <c>ScreenTable</c> hangs all doors.</summary>
public sealed class Door<T>
{
    internal Func<T, ScreenRow> To { get; set; } = null!;

    public void Open(T what) => FabricUIController.Open(To(what));
}
