using System.IO.Pipes;
using System.Net.Sockets;
using System.Runtime.InteropServices;
using System.Security.Cryptography;
using System.Text;

namespace Engine;

/// <summary>
/// Lets a second copy of the program bring the window of the running one to the front. They meet at a named pipe that only programs of the
/// same user can open. The second copy only connects. The running one sends a byte once its window is in front.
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
            var answer = Task.Run(connection.ReadByte);
            return answer.Wait(TimeoutMilliseconds) && answer.Result >= 0; // −1 if the connection has ended without an answer
        }
        catch (Exception e) when (e is IOException or SocketException or TimeoutException or UnauthorizedAccessException
            or ArgumentException)
        {
            return false;
        }
    }

    /// <summary>
    /// Answers each connection as soon as the window is in front, and ends it then, or when the other copy no longer waits. Runs until the
    /// pipe is disposed.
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
            if (!Host.IsComingToFront) SendAnswer(pipe);
            pipe.Disconnect();
        }
    }

    /// <summary>Tells the other copy that the window is in front. If that copy has ended already, this is only logged.</summary>
    static void SendAnswer(NamedPipeServerStream pipe)
    {
        try
        {
            pipe.WriteByte(1);
            if (OperatingSystem.IsWindows()) pipe.WaitForPipeDrain(); // there, the end of the connection would delete an unread byte
        }
        catch (IOException e) { EngineLog.Write(LogKind.Log, $"The second start no longer waits for this window: {e.Message}"); }
    }

    /// <summary>The name differs for each data folder, since each can have a running copy of its own.</summary>
    static string GetPipeName()
    {
        var hash = SHA256.HashData(Encoding.UTF8.GetBytes(Path.GetFullPath(Files.Folder)));
        return $"{AppDomain.CurrentDomain.FriendlyName}-{Convert.ToHexString(hash, 0, 8)}";
    }

    [LibraryImport("user32")] private static partial int AllowSetForegroundWindow(int processId);
}
