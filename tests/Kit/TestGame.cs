using System.Runtime.CompilerServices;
using System.Runtime.ExceptionServices;
using Quorvane.Engine;
using Xunit.Sdk;

namespace Quorvane.Kit;

/// <summary>
/// A game without a window, whose clock the test moves by hand. A logged error that the test doesn't expect fails it
/// when the game ends.
/// </summary>
public sealed class TestGame : IDisposable
{
    /// <summary>The time between two frames while others work, unless something arrives earlier.</summary>
    private const int IdleMilliseconds = 5;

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
    /// All clocks that advance together with this game's: a server's, and the clocks of other games on it.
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
    /// Whether others, such as a server, have work to do for the game, if a test can tell. While they do, the
    /// clocks run no faster than the machine's: on a busy machine, the game would otherwise give up on them.
    /// </summary>
    public Func<bool>? IsWaiting { get; set; }

    /// <summary>
    /// Runs frames until something has happened; a test that waits for ever fails. Whatever takes only the game's own
    /// time, such as a fade, is over at once.
    /// </summary>
    /// <param name="frame">The seconds of a frame: more if the game itself takes longer, as in a battle.</param>
    /// <param name="awaited">The condition as written in the test.</param>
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
            Frame(own ?? IdleMilliseconds / 1000.0);
            MainThread.Current.WaitForNews(own == null ? IdleMilliseconds : 1);
        }
    }

    /// <summary>Accepts one logged error that contains this text, and fails if there is none.</summary>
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

    /// <summary>Ends the game, at any moment. What it has saved stays on the device.</summary>
    public void Close()
    {
        if (isOver) return;
        isOver = true;
        AppDomain.CurrentDomain.FirstChanceException -= NoteFailure;
        // A test may end on a different thread from the one it began on.
        Session.Dispose();
        scope.Dispose();
        AtEnd(() => Assert.True(errors.Count == 0, "Logged errors: " + Errors));
    }

    /// <summary>
    /// Runs a check while a test ends. Its error would hide the failure that ended the test, so both are reported.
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
    /// The first failed assertion counts, or otherwise the last exception: one that the game has caught says little.
    /// </summary>
    private void NoteFailure(object? sender, FirstChanceExceptionEventArgs thrown)
    {
        if (Environment.CurrentManagedThreadId == thread && failure is not XunitException) failure = thrown.Exception;
    }

    private string Errors => string.Join("\n", errors.Select(static e => e.Text + e.Cause));
}
