using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Client.Net;

/// <summary>
/// Somebody on this machine with whom developers try a connection. It listens to one at a time, and has a single sentence to say.
/// </summary>
public sealed class TCPNetworkServer : Component
{
    static readonly DefaultLogger log = LogManager.GetLogger(nameof(TCPNetworkServer));

    const int BUFFER_SIZE = 100;

    readonly TcpListener listener = new(IPAddress.Loopback, 0);
    volatile TcpClient? client;
    volatile bool ended;

    public int Port => ((IPEndPoint)listener.LocalEndpoint).Port;

    /// <summary>Somebody listens.</summary>
    public bool Connected => client != null;

    protected override void OnCreated()
    {
        listener.Start();
        new Thread(Listen) { IsBackground = true }.Start();
    }

    protected override void OnDestroyed()
    {
        ended = true;
        listener.Dispose();
        client?.Dispose();
    }

    public void Send()
    {
        var words = Encoding.UTF8.GetBytes("This is a message from your server.");
        var header = new TcpHeader(words.Length, 0, TcpHeader.State.Failed, TcpHeader.Type.Request, 0);
        try { client?.GetStream().Write(new TcpMessage(header, words).ToByte()); }
        catch (Exception e) when (e is IOException or SocketException or InvalidOperationException)
        {
            log.Err($"Socket exception: {e.Message}");
        }
    }

    void Listen()
    {
        while (!ended)
        {
            try
            {
                using var come = client = listener.AcceptTcpClient();
                Hear(come.GetStream());
            }
            catch (Exception e) when (e is SocketException or IOException or InvalidOperationException)
            {
                if (!ended) log.Err($"SocketException {e.Message}");
            }
            client = null;
        }
    }

    static void Hear(Stream stream)
    {
        var (start, part) = (new byte[TcpHeader.Size], new byte[BUFFER_SIZE]);
        while (stream.ReadAtLeast(start, start.Length, throwOnEndOfStream: false) == start.Length)
        {
            var text = new MemoryStream();
            for (var left = TcpHeader.Read(start).length; left > 0;)
            {
                var read = stream.Read(part, 0, Math.Min(left, part.Length));
                if (read == 0) return;
                text.Write(part, 0, read);
                left -= read;
            }
            log.Info($"Your server has heard {Encoding.UTF8.GetString(text.ToArray())}");
        }
    }
}
