using System.Numerics;

namespace Quorvane.Engine;

/// <summary>
/// A tap that closely follows another was meant for what was there before the first. It doesn't count on anything that
/// has appeared since: a panel, the next row, or a button that now does something else.
/// </summary>
internal sealed class QuickTaps
{
    /// <summary>The greatest distance between two quick taps, measured in slips of a hand.</summary>
    private const int Steps = 2;

    /// <summary>
    /// Seconds within which the second of two taps on a thing with a price is one too many, even if both are slow.
    /// </summary>
    private const double QuickOnPrices = 0.5;

    private readonly List<Tap> taps = [];

    /// <summary>
    /// Times at which the last three frames began. A press made while a scene is being created is only read in the
    /// second frame after it.
    /// </summary>
    private double frame, frameBefore, heardSince;

    /// <summary>A touch or click, with everything that it could have hit around its place when it began.</summary>
    internal sealed class Tap(Vector2 at, SceneObject? target)
    {
        public Vector2 At => at;
        public SceneObject? Target => target;

        /// <summary>The tap hit a button or a panel, which may be gone by now.</summary>
        public readonly bool IsOnWidget = target != null && !IsFigure(target);

        /// <summary>What was shown last when the tap began: things with a higher number appeared later.</summary>
        public readonly int Newest = World.Current.Shown;
        public readonly List<(Vector2 Place, Aim Aim)> Around = [];
        public bool IsOver;

        /// <summary>This tap began when another one had just ended here.</summary>
        public bool IsQuick;

        /// <summary>This tap is quick, and the previous one hit the same thing.</summary>
        public bool IsDouble;

        /// <summary>
        /// The tap's end, counted from the next frame on: the panel that it opens may have taken its time.
        /// </summary>
        public double? Ended;

        public bool Met(Vector2 place, Aim aim, float within) =>
            Around.Exists(seen => seen.Aim == aim && Vector2.Distance(seen.Place, place) <= within);
    }

    /// <summary>A thing, when it appeared or what it stands for, and what its words say.</summary>
    internal readonly record struct Aim(SceneObject Thing, object? Subject, string Words);

    /// <summary>Forgets old taps, at the beginning of a frame.</summary>
    public void Forget(double now)
    {
        heardSince = frameBefore;
        frameBefore = frame;
        frame = now;
        // A key pressed between two clicks, as for the next weapon, shows that the second click is deliberate.
        if (Input.Current.Pressed.Count > 0) taps.RemoveAll(static tap => tap.IsOver);
        for (var i = taps.Count - 1; i >= 0; i--)
        {
            if (taps[i].IsOver) taps[i].Ended ??= now;
            if (heardSince - taps[i].Ended >= QuickOnPrices) taps.RemoveAt(i);
        }
    }

    public bool IsNear(Vector2 place) => taps.Exists(tap => IsNear(tap, place));

    public Tap Begin(Vector2 at, Func<Vector2, SceneObject?> pick)
    {
        var tap = new Tap(at, pick(at));
        var aims = new Dictionary<SceneObject, Aim>();
        for (var x = -Steps; x <= Steps; x++)
        {
            for (var y = -Steps; y <= Steps; y++)
            {
                var place = at + new Vector2(x, y) * PointerRouter.Slip;
                if (pick(place) is not { } thing) continue;
                if (!aims.TryGetValue(thing, out var aim))
                {
                    aim = AimAt(thing);
                    aims[thing] = aim;
                }
                tap.Around.Add((place, aim));
            }
        }
        // The time of a long frame doesn't count: until its end the player sees the old picture.
        if (frame - heardSince > Clock.MaxFrameTime) taps.ForEach(before => before.Ended += frame - heardSince);
        foreach (var before in Before(at, Input.Quick))
        {
            tap.IsQuick = true;
            tap.IsDouble = tap.IsDouble || before.Target == tap.Target;
        }
        taps.Add(tap);
        return tap;
    }

    public void End(Tap tap, bool isClick)
    {
        tap.IsOver = true;
        if (!isClick) taps.Remove(tap);
    }

    /// <summary>
    /// Whether the tap that is ending hit the thing, and every tap of the last moment could have hit it here.
    /// </summary>
    public bool Counts(Tap ending, SceneObject thing)
    {
        var at = ending.At;
        var before = Before(at, thing.Get<Button>() is { Pays: true } ? QuickOnPrices : Input.Quick);
        // Figures in the world keep walking, and the view moves with the first tap: the second tap counts only for the
        // figure that the first one hit. On a canvas, figures take each other's places and are chosen one after
        // another, so there it is enough that no panel was over them.
        if (IsFigure(thing))
            return before.TrueForAll(tap => thing.ShownOrder <= tap.Newest
                && (tap.Target == thing || Canvas.RootOf(thing) != null && !tap.IsOnWidget));
        var aim = AimAt(thing);
        // The tap that is ending must have hit the exact place: a row that has slid under the held finger was just
        // beside it before.
        return before.TrueForAll(tap => tap.Met(at, aim, within: tap == ending ? 0 : PointerRouter.Slip));
    }

    /// <summary>Taps that ended here within this many seconds, or haven't ended yet.</summary>
    private List<Tap> Before(Vector2 at, double quick)
    {
        var now = Clock.Current.RealNow;
        return taps.FindAll(tap => (tap.Ended == null || now - tap.Ended < quick) && IsNear(tap, at));
    }

    private static bool IsNear(Tap tap, Vector2 place) => Vector2.Distance(tap.At, place) <= Steps * PointerRouter.Slip;

    private static bool IsFigure(SceneObject thing) => thing.Get<BoxCollider>() != null || Canvas.RootOf(thing) == null;

    private static Aim AimAt(SceneObject thing)
    {
        var words = thing.Get<Pressable>() switch
        {
            Toggle toggle => $"{toggle.IsOn}",
            Button { IsSwitch: true } button => $"{button.Presses}",
            Button { SaysState: false } => WordsOn(thing),
            _ => "",
        };
        var path = "";
        for (var up = thing; up != null; up = up.Parent)
        {
            if (up.Get<IHasSubject>() is { } filled) return new Aim(up.Parent ?? up, filled.Subject, path + words);
            path = $"{up.Name}/{path}";
        }
        return new Aim(thing, thing.ShownOrder, words);
    }

    /// <summary>The words on a thing, without numbers: another price or count doesn't change what is meant.</summary>
    private static string WordsOn(SceneObject thing) => string.Join(' ', thing.GetAll<Label>(includeInactive: false)
        .SelectMany(static label => label.Text.Split(' ')).Where(static word => !word.Any(char.IsDigit)));
}
