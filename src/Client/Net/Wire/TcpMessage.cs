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
    public const int TooLong = 100_000_000;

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
}

/// <summary>One request, answer or call on a connection.</summary>
/// <param name="data">An envelope as UTF-8 text.</param>
public sealed record TcpMessage(TcpHeader header, byte[] data)
{
    /// <summary>A request of ours.</summary>
    public static TcpMessage Request(int id, short command, byte[] data) =>
        new(new(data.Length, id, TcpHeader.State.Successfull, TcpHeader.Type.Request, command), data);

    public byte[] ToByte()
    {
        var bytes = new byte[TcpHeader.Size + data.Length];
        header.Write(bytes);
        data.CopyTo(bytes, TcpHeader.Size);
        return bytes;
    }

    /// <summary>Waits for the next whole message. Throws when the connection ends, or brings something else.</summary>
    public static async Task<TcpMessage> Read(Stream stream, CancellationToken end)
    {
        var start = new byte[TcpHeader.Size];
        await stream.ReadExactlyAsync(start, end);
        var header = TcpHeader.Read(start);
        if (header.length is < 1 or >= TcpHeader.TooLong) throw new InvalidDataException($"A message cannot be this long: {header}");
        return new(header, await ReadText(stream, header.length, end));
    }

    /// <summary>Takes room only for what really comes: a header alone cannot fill the memory.</summary>
    static async Task<byte[]> ReadText(Stream stream, int length, CancellationToken end)
    {
        var text = new byte[Math.Min(length, 1 << 16)];
        for (var read = 0; ;)
        {
            await stream.ReadExactlyAsync(text.AsMemory(read), end);
            if (text.Length == length) return text;
            read = text.Length;
            Array.Resize(ref text, Math.Min(length, 2 * read));
        }
    }
}
