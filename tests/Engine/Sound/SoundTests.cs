using System.Numerics;
using Quorvane.Engine;
using Quorvane.Kit;

namespace Quorvane.Tests;

public sealed class SoundTests : IDisposable
{
    private readonly TestGame game = new();
    private readonly SilentSound device = new();

    public SoundTests() => SoundPlayer.Current.Device = device;

    public void Dispose() => game.Dispose();

    [Fact]
    public void Music_fades_from_one_piece_to_the_next()
    {
        var (first, second) = (new SoundClip("a.ogg", () => [1]), new SoundClip("b.mp3", () => [1]));
        SoundPlayer.Current.PlayMusic(first, 0.8f, 0);
        game.Frame();
        SoundPlayer.Current.PlayMusic(second, 0.5f, 2);
        game.Frames(8, 0.125);
        var sources = World.Current.FindAll<SoundSource>();
        Assert.Equal([0.4f, 0.25f], sources.Select(s => MathF.Round(s.Volume, 2)));
        game.Frames(9, 0.125);
        Assert.Equal([false, true], sources.Select(s => s.IsPlaying));
        SoundPlayer.Current.PlayMusic(second, 0.5f);
        Assert.Equal(["a.ogg", "b.mp3"], device.Played);
    }

    [Fact]
    public void A_third_piece_lets_the_first_fade_out_and_a_fading_one_can_come_back()
    {
        var pieces = Array.ConvertAll((string[])["a.ogg", "b.ogg", "c.ogg"],
            static name => new SoundClip(name, static () => [1]));
        SoundPlayer.Current.PlayMusic(pieces[0], fade: 0);
        SoundPlayer.Current.PlayMusic(pieces[1]);
        game.Frames(4, 0.125);
        SoundPlayer.Current.PlayMusic(pieces[2]);
        Assert.Equal([("a.ogg", 0.75f), ("c.ogg", 0)], Heard());
        game.Frames(4, 0.125);
        SoundPlayer.Current.PlayMusic(pieces[0]);
        game.Frames(20, 0.125);
        Assert.Equal([("a.ogg", 1f)], Heard());
        Assert.Equal(["a.ogg", "b.ogg", "c.ogg"], device.Played);

        static IEnumerable<(string, float)> Heard() =>
            World.Current.FindAll<SoundSource>().Where(static source => source.IsPlaying)
                .Select(static source => (source.Clip!.Name, MathF.Round(source.Volume, 2)));
    }

    [Fact]
    public void Muted_music_goes_on_and_stopped_music_ends()
    {
        var player = SoundPlayer.Current;
        player.PlayMusic(new SoundClip("a.ogg", () => [1]), 0, 0.5);
        game.Frames(6, 0.125);
        player.MusicVolume = 0.7f;
        game.Frame();
        var source = World.Current.FindAll<SoundSource>().Single();
        Assert.Equal((0.7f, true), (source.Volume, source.IsPlaying));
        player.StopMusic(0.5);
        game.Frames(6, 0.125);
        Assert.False(source.IsPlaying);
    }

    [Fact]
    public void A_minimised_game_is_silent_and_its_music_goes_on()
    {
        SoundPlayer.Current.PlayMusic(new SoundClip("a.ogg", static () => [1]), fade: 0);
        foreach (var isMinimized in (bool[])[true, false])
        {
            game.Window.IsMinimized = isMinimized;
            game.Frame();
            Assert.Equal((isMinimized, true), (device.IsMuted, World.Current.Find<SoundSource>()!.IsPlaying));
        }
    }

    [Fact]
    public void A_source_waits_for_its_delay_and_ends_on_time()
    {
        device.Length = 10;
        var source = SoundPlayer.Current.Play(new SoundClip("a.ogg", () => [1]));
        source.Play(0.25);
        source.StopAt(Clock.Current.RealNow + 1);
        game.Frame(0.125);
        Assert.Equal((1, true), (device.Played.Count, source.IsPlaying));
        game.Frame(0.25);
        Assert.Equal((2, true), (device.Played.Count, source.IsPlaying));
        game.Frame(0.75);
        Assert.False(source.IsPlaying);
    }

    [Fact]
    public void Effects_are_pooled_and_wait_for_their_files_and_a_broken_one_is_silent()
    {
        byte[]? file = null;
        var late = new SoundClip("late.wav", () => file);
        var source = SoundPlayer.Current.Play(late);
        var other = SoundPlayer.Current.Play(new SoundClip("bad.ogg", () => []));
        game.ExpectError("bad.ogg is broken");
        Assert.NotSame(source, other);
        game.Frame();
        Assert.Empty(device.Played);
        file = [1];
        game.Frame();
        Assert.Equal(["late.wav"], device.Played);
        game.Frames(10, 0.125);
        Assert.Same(source, SoundPlayer.Current.Play(late));
        late.Unload();
        Assert.False(late.IsAlive());
    }

    [Fact]
    public void A_sound_plays_once_it_has_loaded_unless_it_was_unloaded_first()
    {
        var slow = new SlowDevice(device);
        SoundPlayer.Current.Device = slow;
        var (heard, gone) = (new SoundClip("heard.ogg", static () => [1]), new SoundClip("gone.ogg", static () => [1]));
        foreach (var clip in (SoundClip[])[heard, gone]) SoundPlayer.Current.Play(clip);
        gone.Unload();
        game.Frame();
        Assert.Empty(device.Played);
        slow.Reading.SetResult();
        game.Frame();
        Assert.Equal(["heard.ogg"], device.Played);
    }

    [Fact]
    public void The_same_sound_twice_at_once_plays_once_at_the_louder_volume()
    {
        var (hit, other) = (new SoundClip("hit.ogg", static () => [1]), new SoundClip("other.ogg", static () => [1]));
        var first = SoundPlayer.Current.Play(hit, 0.2f);
        SoundPlayer.Current.Play(other);
        Assert.Same(first, SoundPlayer.Current.Play(hit, 0.5f));
        Assert.Equal(0.5f, first.Volume);
        Assert.NotSame(first, SoundPlayer.Current.Play(hit, loops: true));
        // As ticks follow each other.
        game.Frame(0.033);
        Assert.NotSame(first, SoundPlayer.Current.Play(hit));
        Assert.Equal(["hit.ogg", "other.ogg", "hit.ogg", "hit.ogg"], device.Played);
    }

    /// <summary>Both ships fire, and the view is at one of them.</summary>
    [Fact]
    public void A_sound_from_two_places_is_heard_from_the_nearer_one()
    {
        new SceneObject("Eye").Add<Camera>();
        var shot = new SoundClip("shot.ogg", static () => [1]);
        var source = SoundPlayer.Current.Play(shot, at: new Vector3(900, 0, 0));
        foreach (var (place, heard) in ((float, float)[])[(50, 50), (700, 50)])
        {
            Assert.Same(source, SoundPlayer.Current.Play(shot, at: new Vector3(place, 0, 0)));
            Assert.Equal(heard, source.Object.Position.X);
        }
    }

    private sealed class SlowDevice(SilentSound device) : ISoundDevice
    {
        public readonly TaskCompletionSource Reading = new();
        public bool IsMuted { get; set; }

        public async Task<IDeviceSound?> Load(byte[] file, string name)
        {
            await Reading.Task;
            return await device.Load(file, name);
        }

        public void Update() { }
        public void Dispose() { }
    }
}
