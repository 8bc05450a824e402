namespace Engine;

/// <summary>
/// Keeps other copies of the program out of the folder of <see cref="Files"/>, with a lock file in it that stays open until the end.
/// </summary>
static class FolderLock
{
    /// <summary>The open lock file. Null where none can be made.</summary>
    static FileStream? file;

    /// <summary>True between <see cref="TryClaim"/> and <see cref="Release"/>.</summary>
    static bool isClaimed;

    /// <summary>True when another copy of the program uses the folder.</summary>
    public static bool IsTaken { get; private set; }

    static string FilePath => Path.Combine(Files.Folder, "~lock");

    /// <summary>Reserves the folder for this copy of the program.</summary>
    /// <returns>False if another copy uses it already.</returns>
    public static bool TryClaim()
    {
        (isClaimed, IsTaken) = (true, !TryLock());
        return !IsTaken;
    }

    /// <summary>
    /// Locks the folder again when the lock file has been deleted or replaced. If another copy of the program was faster, the folder is
    /// taken. Does nothing for a folder that was never claimed.
    /// </summary>
    public static void Restore()
    {
        if (!isClaimed || IsTaken || IsInPlace()) return;
        file?.Dispose(); // if the file is in place after all, it must not look like the lock of another copy
        file = null;
        IsTaken = !TryLock();
    }

    /// <summary>Lets other copies of the program use the folder.</summary>
    /// <param name="closesFile">False if the disk hangs, since it would not let the lock file close.</param>
    public static void Release(bool closesFile)
    {
        if (closesFile) file?.Dispose();
        (file, isClaimed, IsTaken) = (null, false, false);
    }

    /// <summary>
    /// True if the lock file in the folder is the one that we have opened. Windows does not let anybody delete an open file. On other
    /// systems, a new file of the same name has another time.
    /// </summary>
    static bool IsInPlace() => file != null && (OperatingSystem.IsWindows()
        || File.GetLastWriteTimeUtc(file.SafeFileHandle) == File.GetLastWriteTimeUtc(FilePath));

    /// <summary>
    /// Creates and opens the lock file. A virus scanner that reads it for a moment must not look like another copy of the program.
    /// </summary>
    /// <returns>False if another copy of the program has it open.</returns>
    static bool TryLock()
    {
        try
        {
            Files.CreateFolder();
            Files.RetryWhileInUse(() => file = OpenFile());
            // Cleaning programs delete empty files.
            if (file!.CanWrite) file.Write("Keeps a second copy of the program out of this folder."u8);
            return true;
        }
        catch (IOException e) when (UnreadableFileException.IsInUseError(e)) { return false; }
        // No lock can be made there, so no other copy has one either. On a full disk the file exists, but is empty.
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { return true; }
    }

    /// <summary>Opens the lock file so that no other program can. Throws an exception if another copy has it open.</summary>
    static FileStream OpenFile()
    {
        try { return Open(FileAccess.ReadWrite); }
        catch (UnauthorizedAccessException) { return Open(FileAccess.Read); } // it belongs to another user

        static FileStream Open(FileAccess access) => new(FilePath, FileMode.OpenOrCreate, access, FileShare.None, bufferSize: 0);
    }
}
