using System.ComponentModel;
using System.Diagnostics;
using System.Runtime.InteropServices;
using Tmds.DBus.Protocol;

namespace Engine;

/// <summary>
/// Tells the player why the game cannot start, without a window of its own: a player who has clicked on an icon sees no console.
/// </summary>
static partial class SystemMessage
{
    /// <summary>Shows the message, and returns when the player has read it. On Linux, the desktop shows it by itself.</summary>
    public static void Show(string title, string text)
    {
        const uint ErrorSign = 0x10;
        if (OperatingSystem.IsWindows()) _ = MessageBoxW(0, text, title, ErrorSign);
        else if (OperatingSystem.IsMacOS()) ShowMacDialog(title, text);
        else if (DBusAddress.Session is { } address) ShowNotification(address, new(title, text));
    }

    static void ShowMacDialog(string title, string text)
    {
        try
        {
            using var dialog = Process.Start("osascript", ["-e", "on run argv", "-e",
                "display alert (item 1 of argv) message (item 2 of argv) as critical", "-e", "end run", title, text]);
            dialog.WaitForExit();
        }
        catch (Win32Exception e) { Console.Error.WriteLine($"No dialog appears: {e.Message}"); }
    }

    /// <summary>Hands the message to a Linux desktop, if one answers soon.</summary>
    static void ShowNotification(string busAddress, Notification notification)
    {
        const int TimeoutMilliseconds = 3000;
        try { Task.Run(async () => await (await LinuxNotifications.Connect(busAddress)).Send(notification)).Wait(TimeoutMilliseconds); }
        catch (AggregateException e) { Console.Error.WriteLine($"This desktop shows no messages: {e.InnerException!.Message}"); }
    }

    [LibraryImport("user32", StringMarshalling = StringMarshalling.Utf16)]
    private static partial int MessageBoxW(nint owner, string text, string title, uint type);
}
