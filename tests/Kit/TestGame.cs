using System.Runtime.CompilerServices;
using System.Runtime.ExceptionServices;
using Quorvane.Engine;
using Xunit.Sdk;

namespace Quorvane.Kit;

/// <summary>
/// A game without a window, its clock moved by hand. Every error
/// that a test didn't announce fails it when the game ends.
/// </summary>
public sealed class TestGame : IDisposable
{
    /// <summary>Milliseconds between two frames while others work, unless something comes.</summary>
    private const int Rest = 5;

    private readonly Session.Scope scope;
    private readonly List<LogLine> errors = [];
    private readonly string folder;
    private readonly int thread = Environment.CurrentManagedThreadId;
    private Exception? failure;
    private bool isOver;

    /// <param name="before">The game that was closed before on the same device.</param>
    public TestGame(int width = 1280, int height = 720, TestGame? before = null)
    {
        folder = before?.folder ?? Path.Combine(Path.GetTempPath(), "quorvane-test-" + Guid.NewGuid().ToString("N"));
        Session = new Session();
        scope = Session.Use();
        DataFolder.Path = folder;
        Window = new HeadlessWindow(width, height);
        Clock.Current = Clock = new Clock(byHand: true);
        if (before != null) Clock.SetDate(before.Clock.DeviceUtc);
        Clocks = [Clock];
        Log.Current.Add(line =>
        {
            if (line.Level != LogLevel.Error) return;
            lock (errors) errors.Add(line);
        });
        Loop = new FrameLoop(Window);
        AppDomain.CurrentDomain.FirstChanceException += NoteFailure;
    }

    public Session Session { get; }
    public HeadlessWindow Window { get; }
    public Clock Clock { get; }

    /// <summary>
    /// All clocks that advance together with this game's: a server's, and those of other games on it.
    /// </summary>
    public List<Clock> Clocks { get; set; }

    public FrameLoop Loop { get; }

    public void Frame(double seconds = 1 / 64.0)
    {
        foreach (var clock in Clocks) clock.Pass(seconds);
        Loop.Frame();
    }

    public void Frames(int count, double seconds = 1 / 64.0)
    {
        for (var i = 0; i < count; i++) Frame(seconds);
    }

    /// <summary>
    /// Whether others, such as a server, have work to do for the game, if a test can tell. While they do, the clocks go
    /// no faster than the machine's: on a busy one the game would take them for lost.
    /// </summary>
    public Func<bool>? IsWaiting { get; set; }

    /// <summary>
    /// Runs frames until something has happened; a test that waits for ever fails.
    /// What takes only the game's own time, such as a fade, is over at once.
    /// </summary>
    /// <param name="frame">Longer where the game itself takes longer, as in a battle.</param>
    /// <param name="awaited">The condition as the test has it.</param>
    public void Until(Func<bool> condition, double seconds = 60, double? frame = null,
        [CallerArgumentExpression(nameof(condition))] string awaited = "")
    {
        for (var end = DateTime.UtcNow.AddSeconds(seconds); !condition();)
        {
            Assert.True(DateTime.UtcNow < end, $"It never happened: {awaited}\n{Errors}");
            if (IsWaiting?.Invoke() == false)
            {
                Frame(frame ?? 1 / 64.0);
                continue;
            }
            var own = IsWaiting == null ? frame : null;
            Frame(own ?? Rest / 1000.0);
            MainThread.Current.WaitForNews(own == null ? Rest : 1);
        }
    }

    /// <summary>Announces an error: it must have been logged, once, with this text in it.</summary>
    public void ExpectError(string text)
    {
        lock (errors)
        {
            var index = errors.FindIndex(e => e.Text.Contains(text, StringComparison.Ordinal));
            Assert.True(index >= 0,
                $"No error with \"{text}\" was logged. Logged errors: {string.Join("; ", errors.Select(e => e.Text).DefaultIfEmpty("none"))}");
            errors.RemoveAt(index);
        }
    }

    public void Dispose()
    {
        try
        {
            Close();
        }
        finally
        {
            if (Directory.Exists(folder)) Directory.Delete(folder, true);
        }
    }

    /// <summary>Ends the game, at any moment. What it has kept stays on the device.</summary>
    public void Close()
    {
        if (isOver) return;
        isOver = true;
        AppDomain.CurrentDomain.FirstChanceException -= NoteFailure;
        // A test may end on another thread than it began on.
        Session.Dispose();
        scope.Dispose();
        AtEnd(() => Assert.True(errors.Count == 0, "Logged errors: " + Errors));
    }

    /// <summary>
    /// Runs a check while a test ends. An error there would take the place of the failure that ended the test, so that
    /// one is reported as well.
    /// </summary>
    public void AtEnd(Action check)
    {
        var first = errors.Exists(e => e.Cause == failure) ? null : failure;
        try
        {
            check();
        }
        catch (Exception last) when (first != null)
        {
            failure = first;
            Assert.Fail($"{first}\n\nThen: {last}");
        }
    }

    /// <summary>
    /// The first failed assertion counts, or else the last exception: one that the game has caught says little.
    /// </summary>
    private void NoteFailure(object? sender, FirstChanceExceptionEventArgs thrown)
    {
        if (Environment.CurrentManagedThreadId == thread && failure is not XunitException) failure = thrown.Exception;
    }

    private string Errors => string.Join("\n", errors.Select(static e => e.Text + e.Cause));
}
