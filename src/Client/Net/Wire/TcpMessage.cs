using System.Buffers.Binary;

namespace Client.Net;

/// <summary>The header before each TCP message: 12 bytes, little-endian.</summary>
/// <param name="length">The length of the text after the header, in bytes.</param>
/// <param name="id">The number of the request within the session, from 1, or −1 for system requests. The answer has the same id.</param>
/// <param name="command">The number of the kind of request, see <see cref="NetworkRequest"/>; −1 for a kind without a number.</param>
public readonly record struct TcpHeader(int length, int id, TcpHeader.State state, TcpHeader.Type type, short command)
{
    /// <summary>Whether an answer is an error. Requests always have the state "Successfull".</summary>
    public enum State : byte { Failed, Successfull, Last }

    /// <summary>Whether a message is an answer. Messages that a server sends without being asked are requests, too.</summary>
    public enum Type : byte { Request, Response, Last }

    /// <summary>The length of a header in bytes.</summary>
    public const int Size = 12;

    /// <summary>Texts of this length or more, in bytes, are refused: 100 MB.</summary>
    public const int LengthLimit = 100_000_000;

    /// <summary>Reads a header from the first 12 bytes. Its values are not checked, and fewer bytes throw.</summary>
    public static TcpHeader Read(ReadOnlySpan<byte> bytes) => new(
        BinaryPrimitives.ReadInt32LittleEndian(bytes), BinaryPrimitives.ReadInt32LittleEndian(bytes[4..]),
        (State)bytes[8], (Type)bytes[9], BinaryPrimitives.ReadInt16LittleEndian(bytes[10..]));

    /// <summary>Writes the header into the first 12 bytes of a buffer. Nothing is sent.</summary>
    public void Write(Span<byte> bytes)
    {
        BinaryPrimitives.WriteInt32LittleEndian(bytes, length);
        BinaryPrimitives.WriteInt32LittleEndian(bytes[4..], id);
        (bytes[8], bytes[9]) = ((byte)state, (byte)type);
        BinaryPrimitives.WriteInt16LittleEndian(bytes[10..], command);
    }

    public override string ToString() => $"length: {length}, id: {id}, state: {state}, type: {type}, command: {command}";
}

/// <summary>One message on a TCP connection: a request, an answer, or a call from the server.</summary>
/// <param name="data">The text in its envelope, as UTF-8.</param>
public sealed record TcpMessage(TcpHeader header, byte[] data)
{
    /// <summary>Creates a message that the game sends. Does not send it.</summary>
    /// <param name="id">The number that the answer will have; −1 for system requests.</param>
    /// <param name="command">The number of the kind of request.</param>
    public static TcpMessage CreateRequest(int id, short command, byte[] data) =>
        new(new(data.Length, id, TcpHeader.State.Successfull, TcpHeader.Type.Request, command), data);

    /// <summary>The header and the text in one new array, as they are sent.</summary>
    public byte[] ToByte()
    {
        var bytes = new byte[TcpHeader.Size + data.Length];
        header.Write(bytes);
        data.CopyTo(bytes, TcpHeader.Size);
        return bytes;
    }

    /// <summary>The name of the first step of reading a message. It also appears in the log.</summary>
    internal const string HeaderStep = "Read Header";

    /// <summary>
    /// Reads the next whole message from a stream, and waits for it without a limit. Throws if the connection ends or the header is
    /// invalid.
    /// </summary>
    public static Task<TcpMessage> Read(Stream stream, CancellationToken cancellation) =>
        Read((buffer, _) => stream.ReadExactlyAsync(buffer, cancellation));

    /// <summary>Reads the next whole message, header and text, in several steps. Throws if the header is invalid.</summary>
    /// <param name="fill">
    /// Fills the whole buffer with the next bytes from the connection. Its second argument is the name of the step, for errors.
    /// </param>
    internal static async Task<TcpMessage> Read(Func<Memory<byte>, string, ValueTask> fill)
    {
        var headerBytes = new byte[TcpHeader.Size];
        await fill(headerBytes, HeaderStep);
        var header = TcpHeader.Read(headerBytes);
        if (header.length < 1)
            throw new InvalidDataException($"Message length can't be less than 0, length = {header.length}, header {header}");
        if (header.length >= TcpHeader.LengthLimit)
            throw new InvalidDataException($"Message length can't be more than {TcpHeader.LengthLimit} bytes, length = {header.length}");
        // The buffer grows with what really arrives, so a false length in a header cannot use up the memory.
        var text = new byte[Math.Min(header.length, 1 << 16)];
        for (var readCount = 0; ;)
        {
            await fill(text.AsMemory(readCount), "Read Part Of Body");
            if (text.Length == header.length) return new(header, text);
            readCount = text.Length;
            Array.Resize(ref text, Math.Min(header.length, 2 * readCount));
        }
    }
}
