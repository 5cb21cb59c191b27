using System.Runtime.InteropServices;

namespace Quorvane.Window;

/// <summary>
/// On Windows a game built to pass on has no console: what it prints goes to the one in which it was started, if there
/// is one.
/// </summary>
public static partial class ParentConsole
{
    private const int ParentProcess = -1, IsError = 0x10;

    public static void Join()
    {
        if (OperatingSystem.IsWindows()) AttachConsole(ParentProcess);
    }

    /// <summary>Says in a box why the game has no window, unless a console has said so.</summary>
    /// <param name="folder">The log's folder, if the game got that far.</param>
    public static void StandIn(string message, string folder)
    {
        if (!OperatingSystem.IsWindows() || GetConsoleWindow() != 0) return;
        var log = folder.Length > 0 ? $"\n\nAnybody who helps you needs game.log, in {folder}" : "";
        MessageBox(owner: 0, message + log, "Quorvane", IsError);
    }

    [LibraryImport("kernel32.dll")]
    [return: MarshalAs(UnmanagedType.Bool)]
    private static partial bool AttachConsole(int process);

    [LibraryImport("kernel32.dll")]
    private static partial nint GetConsoleWindow();

    [LibraryImport("user32.dll", EntryPoint = "MessageBoxW", StringMarshalling = StringMarshalling.Utf16)]
    private static partial int MessageBox(nint owner, string text, string title, int kind);
}
