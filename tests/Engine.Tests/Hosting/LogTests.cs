using System.Text;

namespace Engine.Tests;

public class LogTests : EngineTest
{
    [Fact]
    public void Listeners_get_lines_in_order_on_the_main_thread_or_at_once_on_any()
    {
        EngineLog.LineWritten += (text, _, kind) => Events.Add($"{kind}: {text}");
        EngineLog.LineWrittenOnAnyThread += (text, _, _) => Events.Add($"at once {text}");
        var thread = new Thread(() => EngineLog.Write(LogKind.Log, "far"));
        thread.Start();
        thread.Join();
        EngineLog.WriteFormatted(LogKind.Warning, "{0} of {1}", 1, 2.5f);
        EngineLog.WriteFormatted(LogKind.Log, "{broken", 1);
        Assert.Equal(["at once far", "at once 1 of 2.5", "Log: far", "Warning: 1 of 2.5", "at once {broken", "Log: {broken"], Events);
    }

    [Fact]
    public void A_failing_listener_is_not_called_for_its_own_exception()
    {
        EngineLog.ExceptionsOnly = true;
        EngineLog.LineWritten += (text, _, _) =>
        {
            Events.Add(text);
            throw new InvalidOperationException("listener");
        };
        EngineLog.Write(LogKind.Error, "dropped");
        EngineLog.WriteException(new InvalidOperationException("first"));
        Assert.Equal(["InvalidOperationException: first"], Events);
        Errors.Clear();
    }

    [Fact]
    public void Errors_of_this_start_and_of_the_last_one_are_kept_in_small_files()
    {
        var (file, oldFile) = (Path.Combine(Folder, "~errors.txt"), Path.Combine(Folder, "~errors~old.txt"));
        EngineLog.KeepErrors(Folder);
        EngineLog.ExceptionsOnly = true;
        EngineLog.Write(LogKind.Warning, "unimportant");
        EngineLog.Write(LogKind.Error, "<b>first</b>");
        EngineLog.WriteException(new InvalidOperationException("second"));
        var lines = File.ReadAllLines(file);
        Assert.EndsWith(" Error: first", lines[1]);
        Assert.EndsWith(" Exception: System.InvalidOperationException: second", lines[2]);

        new ErrorFile(Folder).Write(new string('x', 1_000_000));
        Assert.Equal(lines, File.ReadAllLines(oldFile));
        Assert.Equal(200_000, new FileInfo(file).Length);

        EngineLog.KeepErrors(Path.Combine(Folder, "missing"));
        EngineLog.Write(LogKind.Error, "Nothing can be written there.");
        Errors.Clear();
    }

    /// <summary>A desktop may write what programs print into a file of its own.</summary>
    [Fact]
    public void A_console_on_a_full_disk_does_not_end_the_game()
    {
        var (output, error) = (Console.Out, Console.Error);
        EngineLog.LineWritten += (text, _, _) => Events.Add(text);
        Console.SetOut(new FullConsole());
        Console.SetError(new FullConsole());
        try
        {
            EngineLog.Write(LogKind.Log, "normal");
            EngineLog.Write(LogKind.Error, "serious");
        }
        finally
        {
            Console.SetOut(output);
            Console.SetError(error);
        }
        Assert.Equal(["normal", "serious"], Events);
        Errors.Clear();
    }

    sealed class FullConsole : TextWriter
    {
        public override Encoding Encoding => Encoding.UTF8;

        public override void WriteLine(string? value) => throw new IOException("No space left on device");
    }
}
