using System.Numerics;
using Quorvane.Engine;
using Quorvane.Kit;

namespace Quorvane.Tests;

public sealed class TransformTests : IDisposable
{
    private readonly TestGame game = new();

    public void Dispose() => game.Dispose();

    private static void Near(Vector3 expected, Vector3 actual) =>
        Assert.True((expected - actual).Length() < 1e-3f, $"{actual}, not {expected}");

    [Fact]
    public void Positions_follow_the_parent()
    {
        var ship = new SceneObject("ship") { LocalPosition = new(100, 50, 5), LocalScale = new(-2, 2, 1) };
        var room = new SceneObject("room", ship) { LocalPosition = new(10, 0, -1), LocalRotation = 90 };
        var crew = new SceneObject("crew", room) { LocalPosition = new(3, 0, 0) };

        Near(new(80, 50, 4), room.Position);
        Near(new(80, 56, 4), crew.Position);
        ship.LocalPosition = default;
        Near(new(-20, 6, -1), crew.Position);
        crew.Position = new(-20, 10, 0);
        Near(new(5, 0, 1), crew.LocalPosition);
    }

    [Fact]
    public void Anchors_follow_the_parents_rectangle()
    {
        var panel = new SceneObject("panel") { SizeDelta = new(200, 100) };
        var corner = new SceneObject("corner", panel)
        {
            AnchorMin = Vector2.One, AnchorMax = Vector2.One, Pivot = Vector2.One, AnchoredPosition = new(-5, -5),
            SizeDelta = new(20, 10),
        };
        var filled = new SceneObject("filled", panel);
        filled.Fill(left: 10, top: 20);

        Near(new(95, 45, 0), corner.Position);
        Assert.Equal(new Vector2(190, 80), filled.Size);
        Near(new(5, -10, 0), filled.Position);

        panel.Width = 300;
        Near(new(145, 45, 0), corner.Position);
        Assert.Equal(new Vector2(290, 80), filled.Size);

        filled.OffsetMin = Vector2.Zero;
        Assert.Equal(new Vector2(300, 80), filled.Size);
        Assert.Equal(new Vector2(0, -20), filled.OffsetMax);
    }

    [Fact]
    public void A_change_of_parent_keeps_either_the_world_position_or_the_local_values()
    {
        var left = new SceneObject("left") { LocalPosition = new(-50, 0, 0), LocalScale = new(-1, 1, 1) };
        var right =
            new SceneObject("right") { LocalPosition = new(50, 0, 0), LocalRotation = 30, LocalScale = new(2, 2, 1) };
        var thing = new SceneObject("thing", left) { LocalPosition = new(10, 5, 2), LocalRotation = 20 };
        var place = thing.Position;
        var corner = thing.ToWorldPoint(new(1, 1, 0));

        thing.SetParent(right);
        Near(place, thing.Position);
        Near(corner, thing.ToWorldPoint(new(1, 1, 0)));

        thing.SetParent(left);
        thing.SetParent(right, keepPlace: false);
        Near(new(10, 5, 2), thing.LocalPosition);
    }

    [Fact]
    public void A_child_of_an_object_scaled_to_zero_does_no_harm()
    {
        var flat = new SceneObject("flat") { LocalScale = Vector3.Zero };
        var child = new SceneObject("child", flat);
        child.Position = new(5, 5, 5);
        Assert.False(child.ToWorld.TryInvert(new(1, 1), out _));
        Assert.True(float.IsFinite(child.LocalPosition.X));
    }
}
