using System.Numerics;
using Quorvane.Engine;
using Quorvane.Kit;

namespace Quorvane.Game.Tests;

public sealed class SceneHelpTests : IDisposable
{
    private readonly TestGame game = new();
    private readonly SceneObject parent = new("Parent") { Size = new Vector2(100, 60) };

    public void Dispose() => game.Dispose();

    [Fact]
    public void Edges_count_inwards()
    {
        var rect = new SceneObject("Rect", parent);
        rect.SetAnchors(Vector2.Zero, Vector2.One);
        Assert.Same(rect, rect.TopBotRightLeft(5));
        Assert.Equal(new Vector2(5, 5), rect.OffsetMin);
        Assert.Equal(new Vector2(-5, -5), rect.OffsetMax);
        Assert.Equal(new Vector2(90, 50), rect.Size);
        Assert.Equal(-10, rect.Right(10).OffsetMax.X);
        Assert.Equal(new Vector2(-2.5f, 0), rect.GetWorldCenter());
        Assert.Equal(Vector2.Zero, EngineExtensions.Center(null));
    }

    [Fact]
    public void Cleared_parents_are_empty_at_once()
    {
        _ = new SceneObject("Gone", parent);
        var spared = new SceneObject("Spared", parent) { Tag = "DoNotDestroy" };
        parent.DestroyChildSceneObjects();
        Assert.Equal([spared], parent.GetAllChildren());
        parent.PureDestroyChildren();
        Assert.Empty(parent.GetAllChildren());
        Assert.True(spared.IsAlive());
        Assert.Null(spared.Parent);
    }

    [Fact]
    public void A_pulse_ends_where_it_began()
    {
        parent.Pulse(2, 1);
        var largest = 0f;
        for (var i = 0; i < 100; i++)
        {
            game.Frame();
            largest = Math.Max(largest, parent.LocalScale.Z);
        }
        Assert.InRange(largest, 1.9f, 2);
        Assert.Equal(Vector3.One, parent.LocalScale);
    }

    [Fact]
    public void Fades_end_at_their_target()
    {
        var source = parent.Add<SoundSource>();
        source.Clip = new SoundClip("a", () => [1]);
        source.Loops = true;
        parent.Run(SoundController.FadeIn(source, 1, 1.5f));
        game.Frames(32);
        Assert.InRange(source.Volume, 0.4f, 0.6f);
        game.Frames(40);
        Assert.Equal(1, source.Volume);
        parent.Run(SoundController.FadeOut(source, 1));
        game.Frames(70);
        Assert.False(source.IsPlaying);
    }
}
