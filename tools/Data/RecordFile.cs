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
            var before = File.ReadAllText(path);
            var record = JsonUtils.DeserializeJson<IRecord>(before);
            var hash = CanonicalText.Hash(record);
            Console.WriteLine(hash == "" ? "No text: a record or list is missing, as in an empty order slot." : record);
            Console.WriteLine($"Hash: {hash}");

            var after = JsonUtils.SerializeJson(record);
            Replace(path, after, keep: after != before);
            Console.WriteLine(
                after == before ? "Written back unchanged." : $"Written back in the game's own form. What it was is in {path}.old.");
            return 0;
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException or JsonException)
        {
            return Fail($"{path}: {problem.Message}");
        }
    }

    /// <summary>The file is always whole: the old one or the new one.</summary>
    static void Replace(string path, string text, bool keep)
    {
        File.WriteAllText(path + ".new", text);
        File.Replace(path + ".new", path, keep ? path + ".old" : null);
    }

    static int Fail(string message)
    {
        Console.Error.WriteLine(message);
        return 1;
    }
}
