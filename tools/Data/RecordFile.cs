using System.Text.Json;

namespace Tools.Data;

/// <summary>Shows what the game makes of a record file.</summary>
static class RecordFile
{
    public static int Run(string[] args)
    {
        if (args is not [var path])
            return Fail("Name one file.");
        try
        {
            var oldText = File.ReadAllText(path);
            var record = JsonUtils.DeserializeJson<IRecord>(oldText);
            var hash = CanonicalText.Hash(record);
            Console.WriteLine(hash == "" ? "No text: a record or list is missing, as in an empty order slot." : record);
            Console.WriteLine($"Hash: {hash}");

            var newText = JsonUtils.SerializeJson(record);
            ReplaceFile(path, newText, keepOldFile: newText != oldText);
            Console.WriteLine(
                newText == oldText ? "Written back unchanged." : $"Written back in the game's own form. What it was is in {path}.old.");
            return 0;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or JsonException)
        {
            return Fail($"{path}: {error.Message}");
        }
    }

    /// <summary>The file is always whole: the old one or the new one.</summary>
    static void ReplaceFile(string path, string text, bool keepOldFile)
    {
        File.WriteAllText(path + ".new", text);
        File.Replace(path + ".new", path, keepOldFile ? path + ".old" : null);
    }

    static int Fail(string message)
    {
        Console.Error.WriteLine(message);
        return 1;
    }
}
