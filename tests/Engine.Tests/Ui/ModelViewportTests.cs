using System.Diagnostics;
using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine.Tests;

/// <summary>Draws in a hidden window, on a virtual display that the test starts.</summary>
public sealed class ModelViewportTests : EngineTest
{
    const string Program = "Xvfb";

    [Fact]
    public void The_figure_of_a_new_screen_is_soon_ready_even_if_something_moves_below()
    {
        // A frame without time for long work is followed by one with time. Shadows and picture need two such frames.
        const int MaxFrames = 4;
        Assert.SkipUnless(OperatingSystem.IsLinux() && File.Exists($"/usr/bin/{Program}"), "There is no virtual display to start.");
        using var display = Process.Start(new ProcessStartInfo(Program, ["-displayfd", "1", "-nolisten", "tcp"])
        {
            RedirectStandardOutput = true,
        })!;
        try
        {
            // The window library does not see variables that .NET sets.
            Assert.Equal(0, setenv("DISPLAY", $":{display.StandardOutput.ReadLine()}", overwrite: 1));
            Host.Dispose();
            using var host = new Host(new HostOptions
            {
                WindowTitle = "Test", Hidden = true, BestQuality = true, Clock = TestClock, DataFolder = Folder
            });
            var mover = AddFigure("below", isPreloading: false);
            RunFrame();
            AddFigure("above", isPreloading: true);
            var frames = 0;
            do RunFrame();
            while (Ui.HasMissingPictures && ++frames < 100);
            Assert.InRange(frames, 2, MaxFrames);

            void RunFrame()
            {
                mover.LocalPosition += new Vector3(0.01f, 0, 0);
                host.Step();
            }
        }
        finally { display.Kill(); }
    }

    /// <summary>Adds a panel that shows a model, and returns the model's node.</summary>
    static Node AddFigure(string name, bool isPreloading)
    {
        var panel = new Node(name, Ui.Root).Add<Panel>();
        panel.IsPreloading = isPreloading;
        var viewport = new Node("viewport", panel.Node).Add<ModelViewport>();
        (viewport.Width, viewport.Height) = (200, 200);
        var figure = new Node("figure", viewport.Content);
        figure.Add<MeshView>().Mesh = Mesh.FullScreenQuad;
        return figure;
    }

    [DllImport("libc")] static extern int setenv(string name, string value, int overwrite);
}
