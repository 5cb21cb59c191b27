using System.Numerics;

namespace Quorvane.Engine;

/// <summary>Two music sources that fade into one another, and as many effects as are wanted, from a pool.</summary>
public sealed class SoundPlayer
{
    /// <summary>
    /// The share of its volume at which a sound in the world is played: a large battle plays ten at once. <c>./bench
    /// sound</c> checks that this isn't too loud.
    /// </summary>
    private const float WorldGain = 0.4f;

    /// <summary>Seconds within which the same sound starts only once: a second one would only be louder.</summary>
    private const double MinRepeatSeconds = 0.03;

    private static readonly SessionValue<SoundPlayer> Shared = new(() => new SoundPlayer());

    private readonly List<SoundSource> effects = [];
    private SoundSource? music;
    private SoundSource? before;
    private float musicVolume = 1;

    public static SoundPlayer Current => Shared.Value;

    public ISoundDevice Device { get; set; } = new SilentSound();

    public float EffectVolume { get; set; } = 1;

    public SoundClip? Music => music.OrNull()?.Clip;

    public float MusicVolume
    {
        get => musicVolume;
        set
        {
            musicVolume = value;
            if (music.IsAlive()) Fade(music, value, seconds: 0);
        }
    }

    /// <summary>Volume of the piece that is fading out, or waiting for the next one.</summary>
    public float StandbyVolume
    {
        set
        {
            if (!before.IsAlive()) return;
            Tweens.Current.StopFor(before, "volume");
            before.Volume = value;
        }
    }

    /// <summary>Falls silent until the next piece is asked for.</summary>
    public void ResetMusic()
    {
        music.OrNull()?.Stop();
        before.OrNull()?.Stop();
    }

    /// <summary>
    /// Changes to another piece; both are heard while they fade. The same piece goes on, and one that is still fading
    /// out comes back.
    /// </summary>
    public void PlayMusic(SoundClip clip, float volume = 1, double fade = 2)
    {
        musicVolume = volume;
        if (!Plays(music, clip))
        {
            // Two sources play music. A third piece within one fade takes the quieter one, which may be the newer.
            var isNewerQuieter = before.IsAlive() && before.IsPlaying && before.Clip != clip
                && before.Volume > music.OrNull()?.Volume;
            if (!isNewerQuieter)
            {
                (music, before) = (before.OrNull() ?? NewSource("Music"), music);
                if (before.IsAlive()) Fade(before, volume: 0, fade).Then(before.Stop);
            }
            if (!Plays(music, clip))
            {
                music!.Clip = clip;
                music.Loops = true;
                music.Volume = fade > 0 ? 0 : volume;
                music.Play();
            }
        }
        Fade(music!, volume, fade);
    }

    public void StopMusic(double fade = 2)
    {
        if (music.IsAlive()) Fade(music, volume: 0, fade).Then(music.Stop);
    }

    /// <summary>
    /// Plays an effect, at a place in the world or without one. The source may be one that has just begun to play it.
    /// </summary>
    /// <param name="isGlobal">The sound is heard everywhere alike, wherever it is played.</param>
    public SoundSource Play(SoundClip clip, float volume = 1, bool loops = false, Vector3? at = null,
        bool isGlobal = false)
    {
        volume *= at == null ? EffectVolume : EffectVolume * WorldGain;
        if (!loops && JustBegun(clip) is { } same)
        {
            same.Volume = Math.Max(same.Volume, volume);
            // Of two places the nearer one is heard.
            if (at == null || isGlobal) same.SpatialBlend = 0;
            else if (SoundSource.Away(at.Value).Length() < SoundSource.Away(same.Object.Position).Length())
                same.Object.Position = at.Value;
            return same;
        }
        var source = IdleSource();
        source.Clip = clip;
        source.Loops = loops;
        source.Volume = volume;
        source.SpatialBlend = at == null || isGlobal ? 0 : 1;
        if (at is { } place) source.Object.Position = place;
        source.Play();
        return source;
    }

    /// <summary>An idle source for the next effect.</summary>
    public SoundSource IdleSource()
    {
        var source = effects.Find(static s => s.IsAlive() && !s.IsPlaying);
        if (source != null) return source;
        source = NewSource("Effect");
        effects.Add(source);
        return source;
    }

    /// <summary>Keeps this many idle sources for later.</summary>
    public void TrimIdle(int keep)
    {
        foreach (var idle in effects.Where(s => !s.IsAlive() || !s.IsPlaying).Skip(keep).ToArray())
        {
            effects.Remove(idle);
            if (idle.IsAlive()) idle.Object.Destroy();
        }
    }

    private static bool Plays(SoundSource? source, SoundClip clip) =>
        source.IsAlive() && source.Clip == clip && source.IsPlaying;

    private SoundSource? JustBegun(SoundClip clip)
    {
        foreach (var source in effects)
        {
            if (source.IsAlive() && source.Clip == clip && !source.Loops && source.IsPlaying
                    && Math.Abs(Clock.Current.RealNow - source.Begins) < MinRepeatSeconds)
                return source;
        }
        return null;
    }

    private static SoundSource NewSource(string name)
    {
        var thing = new SceneObject(name);
        World.Current.Keep(thing);
        return thing.Add<SoundSource>();
    }

    private static Tween Fade(SoundSource source, float volume, double seconds)
    {
        // An older fade that still runs would stop the source at its end.
        Tweens.Current.StopFor(source, "volume");
        var tween =
            Tweens.Current.Animate(source, "volume", () => source.Volume, v => source.Volume = v, volume, seconds);
        tween.FollowsRealTime = true;
        return tween;
    }
}
