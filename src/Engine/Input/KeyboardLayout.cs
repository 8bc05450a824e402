using System.Runtime.InteropServices;
using Raylib_cs;

namespace Engine;

/// <summary>Shortcuts go by the letter on a key. The window library names keys by their place on a US keyboard.</summary>
static partial class KeyboardLayout
{
    /// <summary>The keys of a US keyboard in the order of their scan codes. Spaces stand for keys without a letter.</summary>
    const string UsKeys = @"QWERTYUIOP[]  ASDFGHJKL;'` \ZXCVBNM,./";
    const int FirstScanCode = 16;

    /// <summary>The key that has this one's letter on a US keyboard; the same key where its letter is not a Latin one.</summary>
    public static KeyboardKey Translate(KeyboardKey key)
    {
        const int X11ScanCodeOffset = 8, ScanCodeToVirtualKey = 1;
        var index = key == KeyboardKey.Space ? -1 : UsKeys.IndexOf((char)key);
        if (index < 0) return key;
        var scanCode = FirstScanCode + index;
        var letter = OperatingSystem.IsLinux() ? X11.GetCharacter(scanCode + X11ScanCodeOffset)
            : OperatingSystem.IsWindows() ? (int)MapVirtualKeyW((uint)scanCode, ScanCodeToVirtualKey) : 0;
        return letter == 0 ? key : (KeyboardKey)char.ToUpperInvariant((char)letter);
    }

    [LibraryImport("user32")] private static partial uint MapVirtualKeyW(uint code, uint mapping);
}
