namespace Client.Tests;

/// <summary>A disk on which no write succeeds.</summary>
sealed class FullDisk : Disk
{
    public override void Write(string path, byte[] bytes) => throw new IOException("No space is left.");
}
