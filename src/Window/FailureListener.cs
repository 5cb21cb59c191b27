using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Quorvane.Window;

/// <summary>
/// When the display refuses the window library, that library says so in a warning, goes on and brings the process down.
/// This is the last chance to say why.
/// </summary>
internal static unsafe class FailureListener
{
    public static void Start()
    {
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        Raylib.SetTraceLogCallback(&Hear);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Hear(int level, sbyte* text, sbyte* values)
    {
        var said = Marshal.PtrToStringUTF8((nint)text) ?? "";
        // A missing OpenGL driver on Windows ends in "GLFW: Error: %i Description: %s", with a text
        // that begins with "WGL".
        if (OperatingSystem.IsWindows() && said.StartsWith("GLFW: Error", StringComparison.Ordinal)
            && Marshal.PtrToStringUTF8(((nint*)values)[1])?.StartsWith("WGL", StringComparison.Ordinal) == true)
            End(DisplayProbe.NoDriver);
        if (said.Contains("Failed to initialize", StringComparison.OrdinalIgnoreCase))
            End("The display refuses to open a window.");
    }

    private static void End(string message)
    {
        Engine.Log.Error(message);
        ParentConsole.ShowError(message, Engine.DataFolder.Path);
        Environment.Exit(1);
    }
}
