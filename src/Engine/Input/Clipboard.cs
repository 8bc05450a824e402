using Raylib_cs;

namespace Engine;

/// <summary>The system's clipboard. Without a window, the program has one of its own.</summary>
public static class Clipboard
{
    static string ownText = "";

    /// <summary>The text on the clipboard; empty if there is none.</summary>
    public static string Text
    {
        get => Window.IsOpen ? Raylib.GetClipboardText_() ?? "" : ownText;
        set
        {
            ownText = value;
            if (Window.IsOpen) Raylib.SetClipboardText(value);
        }
    }
}
