using System.Runtime.InteropServices;

namespace Quorvane.Window;

/// <summary>
/// On Windows, a published game has no console: what it prints goes to the one that it was started from, if any.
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
    public static void ShowError(string message, string folder)
    {
        if (!OperatingSystem.IsWindows() || GetConsoleWindow() != 0) return;
        var log =
            folder.Length > 0 ? $"\n\nIf you ask somebody for help, send them game.log, which is in {folder}" : "";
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
