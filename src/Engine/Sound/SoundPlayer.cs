using System.Numerics;

namespace Quorvane.Engine;

/// <summary>Two music sources that fade into one another, and as many effects as are wanted, from a pool.</summary>
public sealed class SoundPlayer
{
    private static readonly SessionValue<SoundPlayer> Shared = new(() => new SoundPlayer());

    private readonly List<SoundSource> effects = [];
    private SoundSource? music;
    private SoundSource? before;
    private float musicVolume = 1;

    public static SoundPlayer Current => Shared.Value;

    public ISoundDevice Device { get; set; } = new SilentSound();

    public float EffectVolume { get; set; } = 1;

    public SoundClip? Music => music.OrNone()?.Clip;

    public float MusicVolume
    {
        get => musicVolume;
        set
        {
            musicVolume = value;
            if (music.IsAlive()) Fade(music, value, 0);
        }
    }

    /// <summary>Of the piece that fades away, or waits for the next one.</summary>
    public float StandbyVolume
    {
        set
        {
            if (!before.IsAlive()) return;
            Tweens.Current.StopOf(before, "volume");
            before.Volume = value;
        }
    }

    /// <summary>Falls silent until the next piece is asked for.</summary>
    public void ResetMusic()
    {
        foreach (var source in (SoundSource?[])[music, before])
            if (source.IsAlive()) source.Enabled = !(source.Enabled = false);
    }

    /// <summary>Both pieces are heard while they fade; the same piece goes on.</summary>
    public void PlayMusic(SoundClip clip, float volume = 1, double fade = 2)
    {
        musicVolume = volume;
        if (music.IsAlive() && music.Clip == clip && music.IsPlaying)
        {
            Fade(music, volume, fade);
            return;
        }
        (music, before) = (before.OrNone() ?? NewSource("Music"), music);
        if (before.IsAlive()) Fade(before, 0, fade).Then(before.Stop);
        music.Clip = clip;
        music.Loops = true;
        music.Volume = fade > 0 ? 0 : volume;
        music.Play();
        Fade(music, volume, fade);
    }

    public void StopMusic(double fade = 2)
    {
        if (music.IsAlive()) Fade(music, 0, fade).Then(music.Stop);
    }

    /// <summary>Plays an effect everywhere, or at a place in the world.</summary>
    public SoundSource Play(SoundClip clip, float volume = 1, bool loops = false, Vector3? at = null)
    {
        var source = IdleSource();
        source.Clip = clip;
        source.Loops = loops;
        source.Volume = volume * EffectVolume;
        source.SpatialBlend = at == null ? 0 : 1;
        if (at is { } place) source.Object.Position = place;
        source.Play();
        return source;
    }

    /// <summary>One that plays nothing, for the next effect.</summary>
    public SoundSource IdleSource()
    {
        var source = effects.Find(static s => s.IsAlive() && !s.IsPlaying);
        if (source == null) effects.Add(source = NewSource("Effect"));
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

    private static SoundSource NewSource(string name)
    {
        var thing = new SceneObject(name);
        World.Current.Keep(thing);
        return thing.Add<SoundSource>();
    }

    private static Tween Fade(SoundSource source, float volume, double seconds)
    {
        // An older fade may be about to end and stop the source.
        Tweens.Current.StopOf(source, "volume");
        var tween = Tweens.Current.Lead(source, "volume", () => source.Volume, v => source.Volume = v, volume, seconds);
        tween.FollowsRealTime = true;
        return tween;
    }
}
