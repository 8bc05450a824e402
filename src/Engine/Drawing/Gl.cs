using System.Runtime.InteropServices;

namespace Engine;

/// <summary>The few calls of OpenGL that rlgl does not pass on. All belong to version 1.1, which every system's library exports.</summary>
static unsafe class Gl
{
    /// <summary>What a vertex's values are made of.</summary>
    public const int UnsignedByte = 0x1401, Short = 0x1402, Float = 0x1406;

    const uint Texture2D = 0x0DE1, CompareMode = 0x884C, CompareToDepth = 0x884E, MinFilter = 0x2801, MagFilter = 0x2800, Linear = 0x2601;
    const uint WrapAcross = 0x2802, WrapUp = 0x2803, ToBorder = 0x812D, BorderColor = 0x1004;
    const uint Rgba = 0x1908, Depth = 0x1902, UnsignedInt = 0x1405;
    const int Depth16 = 0x81A5;
    const uint RendererName = 0x1F01, LessOrEqual = 0x0203, Always = 0x0207, OffsetFill = 0x8037;

    static readonly nint library = NativeLibrary.Load(
        OperatingSystem.IsWindows() ? "opengl32.dll"
        : OperatingSystem.IsMacOS() ? "/System/Library/Frameworks/OpenGL.framework/OpenGL"
        : "libGL.so.1");

    static readonly delegate* unmanaged<uint, nint> getString = (delegate* unmanaged<uint, nint>)Find("glGetString");
    static readonly delegate* unmanaged<uint, uint, int, void> texParameter =
        (delegate* unmanaged<uint, uint, int, void>)Find("glTexParameteri");
    static readonly delegate* unmanaged<uint, uint, Vector4*, void> texParameters =
        (delegate* unmanaged<uint, uint, Vector4*, void>)Find("glTexParameterfv");
    static readonly delegate* unmanaged<uint, int, int, int, int, int, uint, uint, void*, void> texImage =
        (delegate* unmanaged<uint, int, int, int, int, int, uint, uint, void*, void>)Find("glTexImage2D");
    static readonly delegate* unmanaged<uint, void> depthFunc = (delegate* unmanaged<uint, void>)Find("glDepthFunc");
    static readonly delegate* unmanaged<float, float, void> polygonOffset =
        (delegate* unmanaged<float, float, void>)Find("glPolygonOffset");
    static readonly delegate* unmanaged<uint, void> enable = (delegate* unmanaged<uint, void>)Find("glEnable");
    static readonly delegate* unmanaged<uint, void> disable = (delegate* unmanaged<uint, void>)Find("glDisable");
    static readonly delegate* unmanaged<void> flush = (delegate* unmanaged<void>)Find("glFlush");
    static readonly delegate* unmanaged<uint, void> drawBuffer = (delegate* unmanaged<uint, void>)Find("glDrawBuffer");
    static readonly delegate* unmanaged<uint, void> readBuffer = (delegate* unmanaged<uint, void>)Find("glReadBuffer");
    static readonly delegate* unmanaged<int, int, int, int, uint, uint, byte*, void> readPixels =
        (delegate* unmanaged<int, int, int, int, uint, uint, byte*, void>)Find("glReadPixels");

    /// <summary>The processor does the work of a graphics card.</summary>
    public static bool DrawsInSoftware
    {
        get
        {
            string[] programs = ["llvmpipe", "softpipe", "swrast", "SwiftShader", "Software", "Basic Render", "GDI Generic"];
            var name = Marshal.PtrToStringUTF8(getString(RendererName)) ?? "";
            return programs.Any(program => name.Contains(program, StringComparison.OrdinalIgnoreCase));
        }
    }

    /// <summary>Makes the bound depth texture answer how much of a point's surroundings lies behind it.</summary>
    public static void CompareDepths()
    {
        texParameter(Texture2D, CompareMode, (int)CompareToDepth);
        texParameter(Texture2D, MinFilter, (int)Linear);
        texParameter(Texture2D, MagFilter, (int)Linear);
        // All is light beyond the map.
        texParameter(Texture2D, WrapAcross, (int)ToBorder);
        texParameter(Texture2D, WrapUp, (int)ToBorder);
        var farthest = Vector4.One;
        texParameters(Texture2D, BorderColor, &farthest);
    }

    /// <summary>Draws whatever lies in front, or everything.</summary>
    public static void TestDepth(bool test) => depthFunc(test ? LessOrEqual : Always);

    /// <summary>Pushes faces away from the eye, steep ones more.</summary>
    public static void PushBack(float slope, float steps)
    {
        if (slope == 0 && steps == 0) disable(OffsetFill);
        else enable(OffsetFill);
        polygonOffset(slope, steps);
    }

    /// <summary>Lets the card begin with what it was given so far.</summary>
    public static void Begin() => flush();

    /// <summary>The bound frame has no colours.</summary>
    public static void DepthOnly()
    {
        drawBuffer(0);
        readBuffer(0);
    }

    /// <summary>Copies the bound frame's colours, the lowest row first.</summary>
    public static void Read(int width, int height, Span<byte> pixels)
    {
        fixed (byte* data = pixels) readPixels(0, 0, width, height, Rgba, UnsignedByte, data);
    }

    /// <summary>Gives the bound texture room for depths of 16 bits: half of what drivers take by themselves.</summary>
    public static void StoreDepths(int size) => texImage(Texture2D, 0, Depth16, size, size, 0, Depth, UnsignedInt, null);

    static nint Find(string name) => NativeLibrary.GetExport(library, name);
}
