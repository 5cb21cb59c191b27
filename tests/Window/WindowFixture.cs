/*
 * Keeps one window open for the tests and runs their actions on the thread that created it. Do
 * puts an action into a queue, the thread takes them out one by one, and the caller waits for the
 * result. Without a DISPLAY variable, a virtual screen is started first, because the window needs
 * it when it opens.
 */
using System.Collections.Concurrent;
using System.Diagnostics;
using Quorvane.Engine;
using Quorvane.Window;

namespace Quorvane.Tests;

/// <summary>
/// Test classes that name this collection share one fixture, and xUnit doesn't run them in parallel
/// with each other.
/// </summary>
[CollectionDefinition("Window")]
public sealed class WindowCollection : ICollectionFixture<WindowFixture>;

/// <summary>One window for all tests, on a thread of its own; if there is no screen, on a virtual one.</summary>
public sealed class WindowFixture : IDisposable
{
    private readonly BlockingCollection<Action> work = [];
    private readonly Thread thread;
    private Process? screen;

    public WindowFixture()
    {
        if (string.IsNullOrEmpty(Environment.GetEnvironmentVariable("DISPLAY"))) StartScreen();
        thread = new Thread(() =>
        {
            foreach (var action in work.GetConsumingEnumerable()) action();
        })
        { IsBackground = true };
        thread.Start();
        Do(() => Window = new RaylibWindow("Tests", 320, 200));
    }

    public RaylibWindow Window { get; private set; } = null!;

    /// <summary>Runs on the window's thread, in a session of its own.</summary>
    public void Do(Action action)
    {
        // Carries the action's exception back to the caller, so that a failed assertion fails its
        // test and the window's thread lives on. Don't call Do from inside an action: it would
        // wait for the very thread it occupies.
        var done = new TaskCompletionSource();
        work.Add(() =>
        {
            using var session = new Session();
            using var scope = session.Use();
            try
            {
                action();
                done.SetResult();
            }
            catch (Exception e)
            {
                done.SetException(e);
            }
        });
        done.Task.GetAwaiter().GetResult();
    }

    public void Dispose()
    {
        // The order matters: the window closes on its own thread while the queue still takes work,
        // the closed queue then ends the thread's loop, and the screen goes last because the
        // window was on it.
        Do(() => Window.Dispose());
        work.CompleteAdding();
        thread.Join();
        screen?.Kill();
        screen?.Dispose();
    }

    private void StartScreen()
    {
        // With -displayfd 1, Xvfb picks a free display and writes its number to standard output
        // once it's ready, so ReadLine below also waits for the start. A 5 becomes ":5".
        screen =
            Process.Start(new ProcessStartInfo("Xvfb", "-displayfd 1 -screen 0 1920x1080x24 -nolisten tcp -noreset")
            {
                RedirectStandardOutput = true, RedirectStandardError = true,
            })!;
        // The native library reads the process's own environment, which .NET's copy doesn't reach.
        var display = ":" + screen.StandardOutput.ReadLine();
        Environment.SetEnvironmentVariable("DISPLAY", display);
        SetNative("DISPLAY", display);
    }

    /// <summary>A file beside the tests.</summary>
    public static string File(string name) =>
        Path.Combine(AppFiles.Folder(Path.Combine("tests", "Window", "Files")), name);

    public static void SetNative(string name, string value) => _ = setenv(name, value, 1);

    [System.Runtime.InteropServices.DllImport("libc", CharSet = System.Runtime.InteropServices.CharSet.Ansi)]
    private static extern int setenv(string name, string value, int overwrite);
}
