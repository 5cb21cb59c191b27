using System.Diagnostics;

namespace Quorvane.Engine;

/// <summary>
/// The one source of time. Game time follows <see cref="Scale"/>, is capped after a long frame and stands still within
/// a frame; real time runs steadily. Tests make it with <c>byHand</c> and move it themselves.
/// </summary>
public sealed class Clock(bool byHand = false)
{
    private static readonly SessionValue<Clock> Shared = new(() => new Clock());

    /// <summary>A frame counts for no more game time than this: a dragged window must not skip a fight.</summary>
    public const double MaxFrameTime = 0.25;

    private readonly long started = Stopwatch.GetTimestamp();
    private double byHandSeconds;
    private double frameStarted;
    private DateTime lastDate;
    private double dateRead;
    private TimeSpan setBack;
    private DateTime handStart = new(2026, 1, 1, 0, 0, 0, DateTimeKind.Utc);

    public static Clock Current
    {
        get => Shared.Value;
        set => Shared.Value = value;
    }

    /// <summary>Game seconds since the start, as of this frame.</summary>
    public double Now { get; private set; }

    /// <summary>Game seconds that the last frame took.</summary>
    public double Delta { get; private set; }

    /// <summary>Real seconds since the start, as of this frame.</summary>
    public double RealNow => frameStarted;

    /// <summary>Real seconds that the last frame took.</summary>
    public double RealDelta { get; private set; }

    public double Scale { get; set; } = 1;

    public long Frame { get; private set; }

    /// <summary>Real seconds since the start, at this moment. Never jumps; good for time-outs on any thread.</summary>
    public double Steady => byHand ? byHandSeconds : Stopwatch.GetElapsedTime(started).TotalSeconds;

    public DateTime DeviceUtc => byHand ? handStart.AddSeconds(byHandSeconds) : DateTime.UtcNow;

    /// <summary>The device's own date, in its time zone.</summary>
    public DateTime Device => byHand ? DeviceUtc : DateTime.Now;

    /// <summary>
    /// The time for durations that continue while the device sleeps: the device's date, as it would be if nobody had
    /// set it back since the start.
    /// </summary>
    public DateTime MonotonicUtc => DeviceUtc + setBack;

    /// <summary>The server's time minus the device's.</summary>
    public TimeSpan ServerOffset { get; set; }

    /// <summary>The server's date: what dates of the game are compared with.</summary>
    public DateTime Utc => DeviceUtc + ServerOffset;

    /// <summary>Sets the device's date of a clock that is moved by hand.</summary>
    public void SetDate(DateTime utc) =>
        handStart = DateTime.SpecifyKind(utc, DateTimeKind.Utc).AddSeconds(-byHandSeconds);

    /// <summary>Lets time pass on a clock that is moved by hand.</summary>
    public void Pass(double seconds) => byHandSeconds += seconds;

    /// <summary>
    /// Notices when the device's date is set back: neither the game nor a server on the same device lives through an
    /// hour twice.
    /// </summary>
    public void FollowDate()
    {
        var (date, seconds) = (DeviceUtc, Steady);
        if (date < lastDate)
        {
            var back = lastDate - date + TimeSpan.FromSeconds(seconds - dateRead);
            setBack += back;
            ServerOffset += back;
        }
        lastDate = date;
        dateRead = seconds;
    }

    internal void BeginFrame()
    {
        var now = Steady;
        RealDelta = now - frameStarted;
        frameStarted = now;
        FollowDate();
        Delta = Math.Min(RealDelta, MaxFrameTime) * Scale;
        Now += Delta;
        Frame++;
    }
}
