namespace Engine;

/// <summary>
/// The single steps of reading and writing a file. Only what has been flushed survives a power cut. Tests replace it to let steps fail.
/// </summary>
class Disk
{
    /// <summary>Only the player can read and write the file.</summary>
    public const UnixFileMode OwnerOnly = UnixFileMode.UserRead | UnixFileMode.UserWrite;

    /// <summary>Bytes. This is many times what the game writes: a longer file is damaged, and would fill the memory.</summary>
    public const int MaxLength = 1 << 26;

    /// <exception cref="InvalidDataException">The file is longer than <see cref="MaxLength"/>.</exception>
    public virtual byte[] Read(string path)
    {
        using (var file = File.OpenHandle(path))
            if (RandomAccess.GetLength(file) is var length and > MaxLength)
                throw new InvalidDataException($"It has {length >> 20} MB, which is far too much.");
        return File.ReadAllBytes(path);
    }

    /// <summary>
    /// Creates or replaces a file that only the player can read. A power cut can still destroy it until <see cref="Flush"/>.
    /// </summary>
    public virtual void Write(string path, byte[] bytes)
    {
        RemoveWriteProtection(path);
        // With the size given in advance, a file that does not fit on the disk is not begun.
        var options = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write, PreallocationSize = bytes.Length };
        if (!OperatingSystem.IsWindows()) options.UnixCreateMode = OwnerOnly;
        using var file = new FileStream(path, options);
        WriteContent(file, bytes);
    }

    /// <summary>Fills a file that has just been opened.</summary>
    protected virtual void WriteContent(FileStream file, byte[] bytes) => file.Write(bytes);

    /// <summary>Waits until a file is really on the disk.</summary>
    public virtual void Flush(string path)
    {
        using var file = File.OpenHandle(path, access: FileAccess.ReadWrite);
        RandomAccess.FlushToDisk(file);
    }

    /// <summary>Renames a file. It replaces any other one of that name.</summary>
    public virtual void Move(string from, string to)
    {
        if (OperatingSystem.IsWindows()) RemoveWriteProtection(to); // elsewhere it does not matter for a file that is replaced
        File.Move(from, to, overwrite: true);
    }

    /// <summary>Lets a file be replaced that the player, or a copy from a read-only disk, has marked as read-only.</summary>
    static void RemoveWriteProtection(string path)
    {
        if (File.Exists(path) && File.GetAttributes(path).HasFlag(FileAttributes.ReadOnly)) File.SetAttributes(path, FileAttributes.Normal);
    }
}

/// <summary>A disk as slow as an old one, so that a test can kill the game in the middle of a file.</summary>
sealed class SlowDisk : Disk
{
    protected override void WriteContent(FileStream file, byte[] bytes)
    {
        const int ChunkCount = 20;
        const int PauseMilliseconds = 2;
        foreach (var chunk in bytes.Chunk(bytes.Length / ChunkCount + 1))
        {
            file.Write(chunk);
            file.Flush();
            Thread.Sleep(PauseMilliseconds);
        }
    }
}
