using System.Globalization;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// A small file beside the saves with everything that goes wrong, for a player who sees no console. A start without errors leaves it as it
/// is; the first error of another start begins a new file, and the one before is kept as well.
/// </summary>
/// <param name="folder">If nothing can be written to it, the errors are only on the console.</param>
sealed class ErrorFile(string folder)
{
    const string Name = "~errors.txt";
    const string OldName = "~errors~old.txt";

    /// <summary>The most characters in a file. The first errors matter most, so later ones are left out.</summary>
    const int MaxLength = 200_000;

    readonly object writeLock = new();

    /// <summary>How many characters this start has written.</summary>
    int length;

    /// <summary>The last error that was written. If it occurs again in each frame, it is not repeated.</summary>
    string lastError = "";

    /// <summary>Adds an error with the time. Any thread may call it.</summary>
    public void Write(string error)
    {
        lock (writeLock)
        {
            if (error == lastError || length >= MaxLength) return;
            lastError = error;
            try { Append(string.Create(CultureInfo.InvariantCulture, $"{DateTime.Now:yyyy-MM-dd HH:mm:ss} {error}{Environment.NewLine}")); }
            // The console has it already, and another error here would only hide that one.
            catch (Exception e) when (e is IOException or UnauthorizedAccessException) { lastError = ""; }
        }
    }

    void Append(string text)
    {
        var path = Path.Combine(folder, Name);
        if (length == 0)
        {
            if (File.Exists(path)) File.Move(path, Path.Combine(folder, OldName), overwrite: true);
            text = $"{AppDomain.CurrentDomain.FriendlyName} {App.Version}, {RuntimeInformation.OSDescription}{Environment.NewLine}{text}";
        }
        var options = new FileStreamOptions { Mode = FileMode.Append, Access = FileAccess.Write };
        if (!OperatingSystem.IsWindows()) options.UnixCreateMode = Disk.OwnerOnly;
        using var file = new StreamWriter(path, options);
        file.Write(text.AsSpan(0, Math.Min(text.Length, MaxLength - length)));
        length += text.Length;
    }
}
