using System.Buffers.Binary;

namespace Client.Net;

/// <summary>What stands before each text on a connection: 12 bytes, little-endian.</summary>
/// <param name="length">Bytes of the text.</param>
/// <param name="id">Counts the requests of the session from 1; −1 for all of the system. An answer repeats it.</param>
/// <param name="command">The number of the request.</param>
public readonly record struct TcpHeader(int length, int id, TcpHeader.State state, TcpHeader.Type type, short command)
{
    public enum State : byte { Failed, Successfull, Last }
    public enum Type : byte { Request, Response, Last }

    public const int Size = 12;

    /// <summary>Bytes of a text that nobody sends any more.</summary>
    public const int LengthLimit = 100_000_000;

    public static TcpHeader Read(ReadOnlySpan<byte> bytes) => new(
        BinaryPrimitives.ReadInt32LittleEndian(bytes), BinaryPrimitives.ReadInt32LittleEndian(bytes[4..]),
        (State)bytes[8], (Type)bytes[9], BinaryPrimitives.ReadInt16LittleEndian(bytes[10..]));

    public void Write(Span<byte> bytes)
    {
        BinaryPrimitives.WriteInt32LittleEndian(bytes, length);
        BinaryPrimitives.WriteInt32LittleEndian(bytes[4..], id);
        (bytes[8], bytes[9]) = ((byte)state, (byte)type);
        BinaryPrimitives.WriteInt16LittleEndian(bytes[10..], command);
    }

    public override string ToString() => $"length: {length}, id: {id}, state: {state}, type: {type}, command: {command}";
}

/// <summary>One request, answer or call on a connection.</summary>
/// <param name="data">An envelope as UTF-8 text.</param>
public sealed record TcpMessage(TcpHeader header, byte[] data)
{
    /// <summary>A request of ours.</summary>
    public static TcpMessage CreateRequest(int id, short command, byte[] data) =>
        new(new(data.Length, id, TcpHeader.State.Successfull, TcpHeader.Type.Request, command), data);

    public byte[] ToByte()
    {
        var bytes = new byte[TcpHeader.Size + data.Length];
        header.Write(bytes);
        data.CopyTo(bytes, TcpHeader.Size);
        return bytes;
    }

    /// <summary>The step in which a message begins, as the log calls it.</summary>
    internal const string HeaderStep = "Read Header";

    /// <summary>Waits for the next whole message. Throws when the connection ends, or brings something else.</summary>
    public static Task<TcpMessage> Read(Stream stream, CancellationToken cancellation) =>
        Read((buffer, _) => stream.ReadExactlyAsync(buffer, cancellation));

    /// <param name="fill">Fills the whole room with what comes next. The text says which step that is.</param>
    internal static async Task<TcpMessage> Read(Func<Memory<byte>, string, ValueTask> fill)
    {
        var headerBytes = new byte[TcpHeader.Size];
        await fill(headerBytes, HeaderStep);
        var header = TcpHeader.Read(headerBytes);
        if (header.length < 1)
            throw new InvalidDataException($"Message length can't be less than 0, length = {header.length}, header {header}");
        if (header.length >= TcpHeader.LengthLimit)
            throw new InvalidDataException($"Message length can't be more than {TcpHeader.LengthLimit} bytes, length = {header.length}");
        // Takes room only for what really comes: a header alone cannot fill the memory.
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
