using System.Runtime.InteropServices;

namespace Quorvane.Window;

/// <summary>On Windows a game to hand on has no console: what it prints goes to the one in which it was started, if there is one.</summary>
public static partial class StartingConsole
{
    private const int OfParent = -1;

    public static void Join()
    {
        if (OperatingSystem.IsWindows()) AttachConsole(OfParent);
    }

    [LibraryImport("kernel32.dll")]
    [return: MarshalAs(UnmanagedType.Bool)]
    private static partial bool AttachConsole(int process);
}
