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
    public void MusicFadesFromOnePieceToTheNext()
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
        Assert.Equal([".ogg", ".mp3"], device.Played);
    }

    [Fact]
    public void EffectsArePooledWaitForTheirFilesAndABrokenOneIsSilent()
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
        Assert.Equal([".wav"], device.Played);
        game.Frames(10, 0.125);
        Assert.Same(source, SoundPlayer.Current.Play(late));
        late.Unload();
        Assert.False(late.IsAlive());
    }
}
