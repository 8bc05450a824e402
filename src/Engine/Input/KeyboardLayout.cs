using System.Runtime.InteropServices;
using Raylib_cs;

namespace Engine;

/// <summary>
/// Finds keys by the letter on them, so that shortcuts work on every keyboard. The window library names keys by their position on a US
/// keyboard.
/// </summary>
static partial class KeyboardLayout
{
    /// <summary>The keys of a US keyboard in the order of their scan codes. Spaces stand for keys without a letter.</summary>
    const string UsKeys = @"QWERTYUIOP[]  ASDFGHJKL;'` \ZXCVBNM,./";

    /// <summary>The scan code of Q.</summary>
    const int FirstScanCode = 16;

    /// <summary>
    /// Returns the key of the letter that the player's own keyboard has at a position. Where that is no Latin letter, the key stays the
    /// same.
    /// </summary>
    /// <param name="key">Names the position: the key that a US keyboard has there.</param>
    public static KeyboardKey Translate(KeyboardKey key)
    {
        const int X11ScanCodeOffset = 8;
        const int ScanCodeToVirtualKey = 1;
        var index = key == KeyboardKey.Space ? -1 : UsKeys.IndexOf((char)key);
        if (index < 0) return key;
        var scanCode = FirstScanCode + index;
        var letter = OperatingSystem.IsLinux() ? X11.GetCharacter(scanCode + X11ScanCodeOffset)
            : OperatingSystem.IsWindows() ? (int)MapVirtualKeyW((uint)scanCode, ScanCodeToVirtualKey) : 0;
        return letter == 0 ? key : (KeyboardKey)char.ToUpperInvariant((char)letter);
    }

    [LibraryImport("user32")] private static partial uint MapVirtualKeyW(uint code, uint mapping);
}
