using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Client.Net;

/// <summary>
/// A small server on this machine, with which developers can test a connection. It accepts one client at a time, logs what it receives, and
/// can send one fixed message.
/// </summary>
public sealed class TCPNetworkServer : Component
{
    static readonly DefaultLogger log = LogManager.GetLogger(nameof(TCPNetworkServer));

    /// <summary>How many bytes are read at once.</summary>
    const int BUFFER_SIZE = 100;

    /// <summary>Accepts connections from this machine only.</summary>
    readonly TcpListener listener = new(IPAddress.Loopback, 0);

    /// <summary>The connected client, or null.</summary>
    volatile TcpClient? client;

    /// <summary>True when the thread must stop accepting clients.</summary>
    volatile bool isDestroyed;

    /// <summary>The port on which the server listens. The system chooses a free one when the component is created.</summary>
    public int Port => ((IPEndPoint)listener.LocalEndpoint).Port;

    /// <summary>True while a client is connected.</summary>
    public bool Connected => client != null;

    /// <summary>Begins to listen, and accepts clients on a thread of its own.</summary>
    protected override void OnCreated()
    {
        listener.Start();
        new Thread(AcceptClients) { IsBackground = true }.Start();
    }

    /// <summary>Stops listening, and closes the connection to the client.</summary>
    protected override void OnDestroyed()
    {
        isDestroyed = true;
        listener.Dispose();
        client?.Dispose();
    }

    /// <summary>
    /// Sends a fixed text to the client, if one is connected, as a message that is not an answer. An error is only logged.
    /// </summary>
    public void Send()
    {
        var text = Encoding.UTF8.GetBytes("This is a message from your server.");
        var header = new TcpHeader(text.Length, 0, TcpHeader.State.Failed, TcpHeader.Type.Request, 0);
        try { client?.GetStream().Write(new TcpMessage(header, text).ToByte()); }
        catch (Exception e) when (e is IOException or SocketException or InvalidOperationException)
        {
            log.Err($"Socket exception: {e.Message}");
        }
    }

    /// <summary>Serves one client after the other until the component is destroyed. Runs on a thread of its own.</summary>
    void AcceptClients()
    {
        while (!isDestroyed)
        {
            try
            {
                using var accepted = client = listener.AcceptTcpClient();
                LogMessages(accepted.GetStream());
            }
            catch (Exception e) when (e is SocketException or IOException or InvalidOperationException)
            {
                if (!isDestroyed) log.Err($"SocketException {e.Message}");
            }
            client = null;
        }
    }

    /// <summary>Writes each message of a client to the log. Returns when the client has closed the connection.</summary>
    static void LogMessages(Stream stream)
    {
        var (headerBytes, buffer) = (new byte[TcpHeader.Size], new byte[BUFFER_SIZE]);
        while (stream.ReadAtLeast(headerBytes, headerBytes.Length, throwOnEndOfStream: false) == headerBytes.Length)
        {
            var text = new MemoryStream();
            for (var remaining = TcpHeader.Read(headerBytes).length; remaining > 0;)
            {
                var byteCount = stream.Read(buffer, 0, Math.Min(remaining, buffer.Length));
                if (byteCount == 0) return;
                text.Write(buffer, 0, byteCount);
                remaining -= byteCount;
            }
            log.Info($"The test server has received {Encoding.UTF8.GetString(text.ToArray())}");
        }
    }
}
