namespace Art.Tests;

public sealed class PopupTests : IDisposable
{
    static readonly Template dialog = new("dialog", screen =>
    {
        var popup = screen.Popup("Welcome!", 660, 420, Dye.Red);
        popup.Node.Button("Later", -130, -118, Dye.Orange).Clicks.Add(popup.Close);
        popup.Node.Button("Go", 130, -118, Dye.Green).Clicks.Add(popup.Close);
        popup.CloseButton();
    });

    readonly Host host = new(new HostOptions { DataFolder = Path.GetTempPath() });

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(2)]
    public void A_popup_bounces_in_keeps_taps_from_all_else_and_closes(int button)
    {
        var screen = dialog.Copy(Ui.Root);
        var popup = screen.GetDown<Popup>()!;
        var sizes = Enumerable.Range(0, 60).Select(_ => { host.Step(); return popup.Node.LocalScale.X; }).ToArray();
        Assert.True(sizes[0] < 0.8f && sizes.Max() > 1.02f);
        Assert.Equal(1, sizes[^1], 3);
        Assert.Equal(popup.Shade.Node, Ui.HitAt(new(5, 5)));
        Assert.Equal(popup.Shade.Node, Ui.HitAt(new(Display.Width - 5, Display.Height - 5)));

        new TestInput(host).Click(screen.AllDown<Button>()[button].Node);
        Assert.True(screen.Alive);
        for (var i = 0; i < 30; i++) host.Step();
        Assert.False(screen.Alive);
    }

    public void Dispose() => host.Dispose();
}
