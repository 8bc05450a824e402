using Raylib_cs;
using SkiaSharp;

namespace Engine;

/// <summary>Photographs: a tree of nodes, drawn by itself on a transparent ground, with light and soft edges.</summary>
public static unsafe class Snapshot
{
    /// <summary>Each point of the picture is the mean of so many by so many; of fewer when it is large.</summary>
    const int Finer = 3, LargeFiner = 2, Large = 25_000;

    /// <summary>From so many points on one would see the steps of small shadows.</summary>
    const int Shaded = 50_000;

    /// <summary>The most points of a picture where drawing is dear. Others are taken smaller, and stretched.</summary>
    const int Sparing = 250_000;

    static readonly Kept<ShadowMap> smallShadows = new(), largeShadows = new();

    /// <summary>Small ones are always needed, and should not hold the memory of a large one.</summary>
    static readonly Kept<Canvas> smallCanvas = new(), largeCanvas = new();

    // The card keeps the buffer of a list as long as it has a mesh that was last drawn from it: each picture's own would stay.
    static DrawList list = new();

    /// <summary>Takes a photograph here and now. Needs a window or a hidden one; <see cref="Engine.Host"/> makes it.</summary>
    public static SKImage Take(Node root, Vector3 eye, Vector3 target, float fov, int width, int height)
    {
        if (!Window.IsOpen) throw new InvalidOperationException("A picture of a model needs a window, if only a hidden one.");
        if (Renderer.Spares && width * height > Sparing)
        {
            var scale = Math.Sqrt((double)Sparing / (width * height));
            (width, height) = ((int)(width * scale), (int)(height * scale));
        }
        var distance = Vector3.Distance(eye, target);
        var look = new Eye(eye, Eye.Facing(target - eye), Matrix4x4.CreatePerspectiveFieldOfViewLeftHanded(
            float.DegreesToRadians(fov), (float)width / height, distance / 20, distance * 20));
        var box = Gather(root, look);
        var sun = new Sun(SunFor(look), box.Center, box.Size.Length() / 2);
        var large = width * height > Large;
        var shadows = width * height > Shaded
            ? largeShadows.Value ??= new(1000, compares: true)
            : smallShadows.Value ??= new(500, compares: true);
        shadows.Open(clear: true);
        Renderer.Painter.DrawDepths(list, sun);
        var finer = large ? LargeFiner : Finer;
        var (wide, high) = (width * finer, height * finer);
        var sheet = CanvasFor(wide, high);
        sheet.Open(wide, high);
        Renderer.Painter.Draw(list, look, sun, shadows);
        return sheet.Close(width, height, finer);
    }

    static Snapshot() => Host.Begins += Reset;

    /// <summary>Forgets what an earlier window held.</summary>
    internal static void Reset() => list = new();

    /// <summary>What the window shows. Call it at the end of a frame, see <see cref="Wait.FrameEnd"/>.</summary>
    public static SKImage Screen()
    {
        var pixels = Rlgl.ReadScreenPixels(Display.Width, Display.Height);
        var image = SKImage.FromPixelCopy(new SKImageInfo(Display.Width, Display.Height, SKColorType.Rgba8888, SKAlphaType.Opaque),
            (nint)pixels);
        Raylib.MemFree(pixels);
        return image;
    }

    static Canvas CanvasFor(int width, int height)
    {
        if (width <= Canvas.Small && height <= Canvas.Small) return smallCanvas.Value ??= new(Canvas.Small, Canvas.Small);
        if (largeCanvas.Value is not { } sheet) return largeCanvas.Value = new(Math.Max(width, Canvas.Wide), Math.Max(height, Canvas.High));
        if (sheet.Width >= width && sheet.Height >= height) return sheet;
        sheet.Dispose();
        return largeCanvas.Value = new(Math.Max(width, sheet.Width), Math.Max(height, sheet.Height));
    }

    /// <summary>Lists all that hangs on a node, and returns the box around it.</summary>
    static Bounds Gather(Node root, in Eye eye)
    {
        list.Clear();
        var (min, max) = (new Vector3(float.MaxValue), new Vector3(float.MinValue));
        foreach (var view in root.AllDown<MeshView>())
        {
            if (view.Mesh == null || !view.Enabled || !view.Node.ActiveInTree) continue;
            view.TakePlace();
            list.Add(view.Instance, view.Pose);
            list.Run(Shape.Of(view.Near ?? view.Mesh), list.Count - 1, view.Drawn, view.Mirrored, view.SortOrder,
                eye.Distance(view.Center));
            (min, max) = (Vector3.Min(min, view.Bounds.Min), Vector3.Max(max, view.Bounds.Max));
        }
        return new(min, max);
    }

    /// <summary>Every model is photographed with the sun over the left shoulder.</summary>
    static Vector3 SunFor(in Eye eye) => Vector3.Normalize(Vector3.Transform(new(-0.35f, 0.2f, -0.8f), eye.Turn) + new Vector3(0, 0.7f, 0));

    /// <summary>A place in the graphics memory for pictures up to some size.</summary>
    sealed class Canvas(int width, int height) : IDisposable
    {
        /// <summary>Nearly all pictures have room on a large one; those of goods and animals on a small one.</summary>
        public const int Wide = 1860, High = 1000, Small = 480;

        readonly Layer fine = new(width, height, depths: true), means = new(width / LargeFiner, height / LargeFiner, depths: false);

        public int Width => width;
        public int Height => height;

        /// <summary>Lets the following calls draw on a part of it.</summary>
        public void Open(int width, int height)
        {
            fine.Open(width, height);
            Rlgl.EnableScissorTest();
            Rlgl.Scissor(0, 0, width, height);
            Rlgl.ClearColor(0, 0, 0, 0);
            Rlgl.ClearScreenBuffers();
            Rlgl.DisableScissorTest();
        }

        /// <summary>Takes the picture off. Each of its points is the mean of so many by so many.</summary>
        public SKImage Close(int width, int height, int finer)
        {
            means.Open(width, height);
            Renderer.Painter.Shrink(fine.Color, width, height, finer);
            using var pixels = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
            Gl.Read(width, height, pixels.GetPixelSpan());
            Layer.Close();
            pixels.SetImmutable();
            return SKImage.FromBitmap(pixels);
        }

        public void Dispose()
        {
            fine.Dispose();
            means.Dispose();
        }
    }
}
