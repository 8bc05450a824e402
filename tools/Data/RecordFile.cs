using System.Text.Json;

namespace Tools.Data;

/// <summary>Prints the canonical text and hash of a record file, and writes the file back in the game's own format.</summary>
static class RecordFile
{
    /// <summary>
    /// Prints the file that the only argument names, and rewrites it. If its text changes, the old file is kept beside it. Returns the
    /// program's exit code.
    /// </summary>
    public static int Run(string[] args)
    {
        if (args is not [var path])
            return Fail("Name one file.");
        try
        {
            var oldText = File.ReadAllText(path);
            var record = JsonUtils.DeserializeJson<IRecord>(oldText);
            var hash = CanonicalText.Hash(record);
            Console.WriteLine(hash == "" ? "It has no canonical text: a record or list is missing, as in an empty order slot." : record);
            Console.WriteLine($"Hash: {hash}");

            var newText = JsonUtils.SerializeJson(record);
            ReplaceFile(path, newText, keepOldFile: newText != oldText);
            Console.WriteLine(
                newText == oldText ? "The file is unchanged." : $"The file is now in the game's own format. The old one is {path}.old.");
            return 0;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or JsonException)
        {
            return Fail($"{path}: {error.Message}");
        }
    }

    /// <summary>Replaces the file in one step, so that it is complete at every moment.</summary>
    /// <param name="keepOldFile">True to keep the old file, with ".old" after its name.</param>
    static void ReplaceFile(string path, string text, bool keepOldFile)
    {
        File.WriteAllText(path + ".new", text);
        File.Replace(path + ".new", path, keepOldFile ? path + ".old" : null);
    }

    /// <summary>Prints the message as an error and returns 1.</summary>
    static int Fail(string message)
    {
        Console.Error.WriteLine(message);
        return 1;
    }
}
