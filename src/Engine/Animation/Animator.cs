using System.Numerics;

namespace Quorvane.Engine;

/// <summary>
/// A clip of an animator, written in a template: <c>&lt;Clip when="PanelOpen" seconds="0.25"&gt;</c> holds the values
/// it drives and the methods it calls along the way.
/// </summary>
public sealed class Clip : Component
{
    /// <summary>The flag or trigger that plays it; "!PanelOpen" plays when the flag goes down.</summary>
    public string When { get; set; } = "";
    public float Seconds { get; set; } = 0.25f;
    public bool Loops { get; set; }

    /// <summary>Raised once the clip has written its end values; one that loops has no end.</summary>
    [TemplateName("end")]
    public Signal Ended { get; } = new();
}

/// <summary>
/// The values that a clip can drive. X and Y only shift where a thing is drawn: its own place stays as the template has
/// it.
/// </summary>
public enum AnimatedValue { X, Y, ScaleX, ScaleY, Scale, Rotation, Alpha, Fill }

/// <summary>One value that a clip drives, on its own object or another.</summary>
public sealed class Track : Component
{
    /// <summary>The object that is driven; null for the animator's own.</summary>
    public SceneObject? On { get; set; }
    public AnimatedValue Value { get; set; }
    public float From { get; set; }
    public float To { get; set; } = 1;

    /// <summary>From and to are multiples of the object's own width or height, not units.</summary>
    public bool InSizes { get; set; }

    /// <summary>The value moves between these two shares of the clip.</summary>
    public float Start { get; set; }
    public float End { get; set; } = 1;
    public Ease Ease { get; set; } = Ease.QuadOut;
}

/// <summary>A moment of a clip that calls a method.</summary>
public sealed class Cue : Component
{
    /// <summary>The cue's moment, as a share of the clip.</summary>
    public float At { get; set; }

    [TemplateName("call")]
    public Signal Reached { get; } = new();
}

/// <summary>
/// Plays clips by flags and triggers. A clip writes only while it plays, and ends exactly on its end values.
/// </summary>
public sealed class Animator : Component
{
    private readonly HashSet<string> flags = [];
    private Playing[] clips = [];

    private sealed class Playing(Clip clip)
    {
        public readonly Clip Clip = clip;
        public readonly Track[] Tracks = [.. clip.Object.GetAll<Track>()];
        public readonly Cue[] Cues = [.. clip.Object.GetAll<Cue>().OrderBy(static c => c.At)];

        /// <summary>Seconds since its start; NaN while it isn't playing.</summary>
        public double Time = double.NaN;
        public int NextCue;
        public bool Runs => !double.IsNaN(Time);
        public void Stop() => Time = double.NaN;
    }

    public float Speed { get; set; } = 1;

    /// <summary>Goes on while the game's time stands still.</summary>
    public bool FollowsRealTime { get; set; } = true;

    public bool GetFlag(string name) => flags.Contains(name);

    public void SetFlag(string name, bool value)
    {
        if (GetFlag(name) == value) return;
        if (value)
        {
            flags.Add(name);
            Play(name, opposite: "!" + name);
        }
        else
        {
            flags.Remove(name);
            Play("!" + name, opposite: name);
        }
    }

    /// <summary>Plays the trigger's clips, and ends those that have begun by themselves, without a condition.</summary>
    public void Trigger(string name) => Play(name, opposite: "");

    public bool IsPlaying => Array.Exists(clips, static c => c.Runs);

    protected override void OnCreated()
    {
        // Clips below another animator belong to that one.
        clips = Object.GetAll<Clip>().Where(clip => clip.Object.GetAbove<Animator>() == this)
            .Select(static c => new Playing(c)).ToArray();
        // Clips, tracks and cues only hold values, and need no frames of their own.
        foreach (var clip in clips) clip.Clip.Object.Active = false;
    }

    protected override void OnEnabled()
    {
        foreach (var clip in clips)
        {
            clip.Stop();
            // Clips without a condition, and those whose flag is raised, start again.
            if (clip.Clip.When.Length == 0 || GetFlag(clip.Clip.When)) Start(clip);
        }
    }

    protected override void OnLateFrame()
    {
        var passed = (FollowsRealTime ? Clock.Current.RealDelta : Clock.Current.Delta) * Speed;
        foreach (var clip in clips)
        {
            if (clip.Runs) Step(clip, passed);
        }
    }

    private void Play(string name, string opposite)
    {
        if (!IsRunning) return;
        foreach (var clip in clips)
        {
            if (clip.Clip.When == opposite) clip.Stop();
            if (clip.Clip.When == name) Start(clip);
        }
    }

    private void Start(Playing clip)
    {
        clip.Time = 0;
        clip.NextCue = 0;
        Step(clip, passed: 0);
    }

    private void Step(Playing clip, double passed)
    {
        clip.Time += passed;
        var length = Math.Max(clip.Clip.Seconds, 0.0001f);
        var share = (float)Math.Min(1, clip.Time / length);
        foreach (var track in clip.Tracks) Write(track, share);
        while (clip.Runs && clip.NextCue < clip.Cues.Length && clip.Cues[clip.NextCue].At <= share)
        {
            var cue = clip.Cues[clip.NextCue];
            clip.NextCue++;
            cue.Reached.Raise();
        }
        if (share < 1 || !clip.Runs) return;
        if (clip.Clip.Loops)
        {
            clip.Time %= length;
            clip.NextCue = 0;
            return;
        }
        clip.Stop();
        clip.Clip.Ended.Raise();
    }

    private void Write(Track track, float share)
    {
        if (share < track.Start) return;
        var thing = track.On.OrNull() ?? Object;
        var along = track.End > track.Start ? Math.Clamp((share - track.Start) / (track.End - track.Start), 0, 1) : 1;
        var value = along == 1 ? track.To : track.From + (track.To - track.From) * track.Ease.At(along);
        switch (track.Value)
        {
            case AnimatedValue.X:
                thing.DrawOffset.Place =
                    thing.DrawOffset.Place with { X = track.InSizes ? value * thing.Width : value };
                break;
            case AnimatedValue.Y:
                thing.DrawOffset.Place =
                    thing.DrawOffset.Place with { Y = track.InSizes ? value * thing.Height : value };
                break;
            case AnimatedValue.ScaleX: thing.LocalScale = thing.LocalScale with { X = value }; break;
            case AnimatedValue.ScaleY: thing.LocalScale = thing.LocalScale with { Y = value }; break;
            case AnimatedValue.Scale: thing.LocalScale = new Vector3(value, value, 1); break;
            case AnimatedValue.Rotation: thing.LocalRotation = value; break;
            case AnimatedValue.Alpha:
                if (thing.Get<OpacityGroup>() is { } group) group.Alpha = value;
                else if (thing.Get<Graphic>() is { } graphic) graphic.Alpha = value;
                break;
            case AnimatedValue.Fill when thing.Get<Image>() is { } image: image.Fill = value; break;
        }
    }
}
