/*
 * Connects to the X11 display on Linux and creates an OpenGL 3.3 core context as a trial, so that
 * a missing library, display or driver ends in a NoWindowException that can be caught. The
 * constructor does the whole check; an object that comes out of it on Linux holds the open
 * connection until Dispose. On other systems nothing is checked or held.
 */
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Quorvane.Window;

/// <summary>
/// Asks for a display and an OpenGL 3.3 driver before the window library does: where one is missing, that library
/// brings the whole process down. Kept until the window is open, since a virtual display restarts when its last program
/// leaves.
/// </summary>
internal sealed unsafe partial class DisplayProbe : IDisposable
{
    public const string NoDriver = "The display has no OpenGL 3.3 driver.";

    /// <summary>
    /// Stays 0 where no connection was opened, which tells Dispose that there is nothing to close.
    /// </summary>
    private readonly nint display;

    public DisplayProbe()
    {
        if (!OperatingSystem.IsLinux()) return;
        try
        {
            display = XOpenDisplay(name: null);
            if (display == 0) throw new NoWindowException("There is no display to open a window on.");
            // Xlib has one error handler for the whole process, so the previous one goes back as
            // soon as the trial is over, whether or not it worked.
            var previous = XSetErrorHandler(&Ignore);
            var works = MakesContext(display);
            XSetErrorHandler(previous);
            if (works) return;
            // A constructor that throws leaves its caller no object to dispose of, so the
            // connection is closed here.
            Dispose();
            throw new NoWindowException(NoDriver);
        }
        catch (Exception e) when (e is DllNotFoundException or EntryPointNotFoundException)
        {
            // The libraries are loaded at the first call into each: libX11 by XOpenDisplay, libGL
            // only by glXQueryExtension in MakesContext.
            throw new NoWindowException("The libraries of X11 and OpenGL, libX11 and libGL, are missing.");
        }
    }

    public void Dispose()
    {
        if (display != 0) _ = XCloseDisplay(display);
    }

    private static bool MakesContext(nint display)
    {
        if (glXQueryExtension(display, out _, out _) == 0) return false;
        int none = 0, count;
        // The list of wishes holds only its terminating 0, so the defaults of GLX choose the
        // formats.
        var formats = glXChooseFBConfig(display, XDefaultScreen(display), &none, &count);
        var make = (delegate* unmanaged[Cdecl]<nint, nint, nint, int, int*, nint>)glXGetProcAddressARB(
            "glXCreateContextAttribsARB");
        if (formats == null || count == 0 || make == null) return false;

        const int majorVersion = 0x2091, minorVersion = 0x2092, profile = 0x9126, core = 1, end = 0;
        const int sharesNothing = 0, isDirect = 1;
        // Pairs of a name and its value, closed by a 0: major version 3, minor version 3, core
        // profile.
        var wanted = stackalloc int[] { majorVersion, 3, minorVersion, 3, profile, core, end };
        var context = make(display, formats[0], sharesNothing, isDirect, wanted);
        // X errors arrive late. This waits until the server has handled the request, so that a
        // refusal still meets Ignore and not the handler that the constructor puts back
        // afterwards.
        _ = XSync(display, discard: 0);
        _ = XFree(formats);
        if (context == 0) return false;
        // That the context could be made is the whole answer: it is never made current or drawn
        // with.
        glXDestroyContext(display, context);
        return true;
    }

    /// <summary>A refusal arrives as an error that would otherwise end the process.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static int Ignore(nint display, void* error) => 0;

    [LibraryImport("libX11.so.6", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint XOpenDisplay(string? name);

    [LibraryImport("libX11.so.6")]
    private static partial int XCloseDisplay(nint display);

    [LibraryImport("libX11.so.6")]
    private static partial int XDefaultScreen(nint display);

    [LibraryImport("libX11.so.6")]
    private static partial int XSync(nint display, int discard);

    [LibraryImport("libX11.so.6")]
    private static partial int XFree(void* data);

    [LibraryImport("libX11.so.6")]
    private static partial delegate* unmanaged[Cdecl]<nint, void*, int> XSetErrorHandler(
        delegate* unmanaged[Cdecl]<nint, void*, int> handler);

    [LibraryImport("libGL.so.1")]
    private static partial int glXQueryExtension(nint display, out int errors, out int events);

    [LibraryImport("libGL.so.1")]
    private static partial nint* glXChooseFBConfig(nint display, int screen, int* wanted, int* count);

    [LibraryImport("libGL.so.1", StringMarshalling = StringMarshalling.Utf8)]
    private static partial void* glXGetProcAddressARB(string name);

    [LibraryImport("libGL.so.1")]
    private static partial void glXDestroyContext(nint display, nint context);
}
