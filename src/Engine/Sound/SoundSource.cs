using System.Numerics;

namespace Quorvane.Engine;

/// <summary>Plays a clip at its object's place, or everywhere.</summary>
public sealed class SoundSource : Component
{
    /// <summary>Units from the middle of the view at which a sound is no longer heard.</summary>
    private const float Reach = 1500;

    /// <summary>Units to the side at which a sound would come from one loudspeaker alone.</summary>
    private const float SideReach = 400;

    private IDeviceVoice? voice;
    private double? startsAt;
    private double? stopsAt;
    private bool paused;

    public SoundClip? Clip { get; set; }
    public bool Loops { get; set; }
    public float Volume { get; set; } = 1;

    /// <summary>0 is heard everywhere alike, 1 only near its place.</summary>
    public float SpatialBlend { get; set; }

    /// <summary>When it was last due to begin, in real seconds of the session's clock.</summary>
    public double Begins { get; private set; }

    /// <summary>Playing, or due to play once its delay has passed or its file has arrived.</summary>
    public bool IsPlaying => startsAt != null || voice is { IsPlaying: true } || paused && voice != null;

    public void Play(double delay = 0)
    {
        Stop();
        Begins = Clock.Current.RealNow + delay;
        startsAt = Begins;
        if (delay <= 0) Begin();
    }

    public void Stop()
    {
        voice?.Stop();
        voice = null;
        startsAt = null;
        stopsAt = null;
    }

    /// <summary>Ends what is playing now, at a moment in real seconds of the session's clock.</summary>
    public void StopAt(double time) => stopsAt = time;

    public void Pause(bool pause)
    {
        paused = pause;
        voice?.Pause(pause);
    }

    protected override void OnDisabled() => Stop();

    protected override void OnFrame()
    {
        var now = Clock.Current.RealNow;
        if (now >= stopsAt) Stop();
        else if (now >= startsAt) Begin();
        else if (voice != null) Place();
    }

    /// <summary>Distance from the camera, which is the listener.</summary>
    internal static Vector2 Away(Vector3 place) =>
        Camera.Main is { Object.Position: var ear } ? new(place.X - ear.X, place.Y - ear.Y) : default;

    private void Begin()
    {
        if (!Clip.IsAlive())
        {
            startsAt = null;
            return;
        }
        // A file that is still being loaded plays as soon as it is there.
        if (Clip.Sound() is not { } sound)
        {
            if (Clip.IsBroken) startsAt = null;
            return;
        }
        startsAt = null;
        voice = sound.Play(Loops);
        Place();
        if (paused) voice.Pause(paused: true);
    }

    private void Place()
    {
        float loudness = 1, pan = 0;
        if (SpatialBlend > 0)
        {
            var away = Away(Object.Position);
            loudness = 1 - Math.Clamp(away.Length() / Reach, 0, 1) * SpatialBlend;
            pan = Math.Clamp(away.X / SideReach, -0.8f, 0.8f) * SpatialBlend;
        }
        voice!.Set(Math.Clamp(Volume, 0, 1) * loudness, pan);
    }
}
