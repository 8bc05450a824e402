using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// The console from which the program was started. On Windows, a program without a console window of its own has to ask for it; elsewhere
/// it has it anyway.
/// </summary>
public static partial class ParentConsole
{
    const int StandardOutput = -11;
    const int StandardError = -12;

    /// <summary>Stands for the program that has started this one.</summary>
    const int ParentProcess = -1;

    /// <summary>
    /// Lets the program print to that console, and end when it is closed. Output that goes to a file or another program stays there.
    /// Call it before anything is printed.
    /// </summary>
    public static void Attach()
    {
        if (!OperatingSystem.IsWindows()) return;
        var redirected = Array.FindAll([StandardOutput, StandardError], IsRedirected);
        var handles = Array.ConvertAll(redirected, GetStdHandle);
        if (!AttachConsole(ParentProcess)) return;
        for (var i = 0; i < redirected.Length; i++) SetStdHandle(redirected[i], handles[i]);
    }

    /// <summary>True if an output leads to a file or to another program.</summary>
    static bool IsRedirected(int output)
    {
        const int DiskFile = 1;
        const int Pipe = 3;
        return GetFileType(GetStdHandle(output)) is DiskFile or Pipe;
    }

    [LibraryImport("kernel32")] private static partial nint GetStdHandle(int output);
    [LibraryImport("kernel32")] private static partial int GetFileType(nint handle);

    [LibraryImport("kernel32")]
    [return: MarshalAs(UnmanagedType.Bool)]
    private static partial bool SetStdHandle(int output, nint handle);

    [LibraryImport("kernel32")]
    [return: MarshalAs(UnmanagedType.Bool)]
    private static partial bool AttachConsole(int processId);
}
