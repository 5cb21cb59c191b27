using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Quorvane.Window;

/// <summary>
/// When the display refuses the window library, that library says so in a warning, goes on and brings the process down.
/// This is the last moment to end with a word.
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
        if (Marshal.PtrToStringUTF8((nint)text)?.Contains("Failed to initialize", StringComparison.OrdinalIgnoreCase) != true) return;
        Console.Error.WriteLine("The display refuses to open a window.");
        Environment.Exit(1);
    }
}
