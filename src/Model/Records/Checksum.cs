using System.Security.Cryptography;

namespace Records;

/// <summary>Shows whether a JSON file has changed since it was built.</summary>
public static class Checksum
{
    /// <summary>Returns the checksum of a text. The form of its line ends does not count, since editors may change that.</summary>
    public static string Compute(ReadOnlySpan<byte> json)
    {
        if (json.Contains((byte)'\r')) json = Array.FindAll(json.ToArray(), letter => letter != '\r');
        return Convert.ToHexStringLower(SHA256.HashData(json.TrimEnd((byte)'\n')));
    }
}
