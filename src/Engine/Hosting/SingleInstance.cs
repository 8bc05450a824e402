using System.IO.Pipes;
using System.Net.Sockets;
using System.Runtime.InteropServices;
using System.Security.Cryptography;
using System.Text;

namespace Engine;

/// <summary>
/// Lets a second copy of the program bring the window of the running one to the front. They meet at a named pipe that only programs of the
/// same user can open. Nothing is read from it: a connection is the whole message.
/// </summary>
public sealed partial class SingleInstance : IDisposable
{
    /// <summary>
    /// The second copy waits no longer than this for a connection, and then again for the window. Tests make it shorter.
    /// </summary>
    internal static int TimeoutMilliseconds { get; set; } = 2000;

    readonly NamedPipeServerStream? pipe;

    /// <summary>From now on, other copies that find the data folder in use can bring this copy's window to the front.</summary>
    public SingleInstance()
    {
        try
        {
            pipe = new(GetPipeName(), PipeDirection.Out, maxNumberOfServerInstances: 1, PipeTransmissionMode.Byte,
                PipeOptions.Asynchronous | PipeOptions.CurrentUserOnly);
            _ = AnswerOtherCopies(pipe);
        }
        // On Linux and macOS, the pipe is a file in the folder for temporary files, whose path may be too long.
        catch (Exception e) when (e is IOException or SocketException or UnauthorizedAccessException or ArgumentException)
        {
            EngineLog.Write(LogKind.Log, $"A second start will not find this window: {e.Message}");
        }
    }

    public void Dispose() => pipe?.Dispose();

    /// <summary>Asks the copy that uses the data folder to bring its window to the front.</summary>
    /// <returns>False if no copy did so in time, or if the system does not let the window come to the front.</returns>
    public static bool TryBringToFront()
    {
        const int AnyProcess = -1;
        // Windows lets a program that the player has just started change the window in front. The running copy needs its permission.
        if (OperatingSystem.IsWindows()) _ = AllowSetForegroundWindow(AnyProcess);
        try
        {
            using var connection = new NamedPipeClientStream(".", GetPipeName(), PipeDirection.In, PipeOptions.CurrentUserOnly);
            connection.Connect(TimeoutMilliseconds);
            return Task.Run(connection.ReadByte).Wait(TimeoutMilliseconds); // the running copy ends the connection
        }
        catch (Exception e) when (e is IOException or SocketException or TimeoutException or UnauthorizedAccessException
            or ArgumentException)
        {
            return false;
        }
    }

    /// <summary>
    /// Ends each connection as soon as the window is in front, or when the other copy no longer waits. Runs until the pipe is disposed.
    /// </summary>
    static async Task AnswerOtherCopies(NamedPipeServerStream pipe)
    {
        const int CheckMilliseconds = 20;
        while (true)
        {
            await pipe.WaitForConnectionAsync().ConfigureAwait(false);
            Host.BringToFront();
            for (var waited = 0; Host.IsComingToFront && waited < 2 * TimeoutMilliseconds; waited += CheckMilliseconds)
                await Task.Delay(CheckMilliseconds).ConfigureAwait(false);
            pipe.Disconnect();
        }
    }

    /// <summary>The name differs for each data folder, since each can have a running copy of its own.</summary>
    static string GetPipeName()
    {
        var hash = SHA256.HashData(Encoding.UTF8.GetBytes(Path.GetFullPath(Files.Folder)));
        return $"{AppDomain.CurrentDomain.FriendlyName}-{Convert.ToHexString(hash, 0, 8)}";
    }

    [LibraryImport("user32")] private static partial int AllowSetForegroundWindow(int processId);
}
