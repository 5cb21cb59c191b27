using System.Numerics;
using Quorvane.Engine;
using Quorvane.Kit;

namespace Quorvane.Tests;

public sealed class PointerTests : IDisposable
{
    private readonly TestGame game = new(400, 300);
    private readonly Hand hand;
    private readonly SceneObject canvas = new("canvas");
    private readonly List<string> calls = [];

    public PointerTests()
    {
        hand = new Hand(game);
        canvas.Add<Canvas>();
    }

    public void Dispose() => game.Dispose();

    private SceneObject Block(string name, SceneObject parent, float x, float y, float size, params PointerKind[] kinds)
    {
        var thing = new SceneObject(name, parent) { AnchoredPosition = new(x, y), SizeDelta = new(size, size) };
        thing.Add<Image>();
        var events = thing.Add<PointerEvents>();
        foreach (var kind in kinds) events.On(kind).Add(thing, _ => calls.Add($"{name} {kind}"));
        return thing;
    }

    private string Taken()
    {
        var text = string.Join(", ", calls);
        calls.Clear();
        return text;
    }

    [Fact]
    public void ADragEndsAlsoForWhatWasHiddenMeanwhile()
    {
        var card = Block("card", canvas, 0, 0, 50, PointerKind.BeginDrag, PointerKind.Drag, PointerKind.EndDrag);
        hand.Press(Hand.Middle(card));
        hand.MoveTo(Hand.Middle(card) + new Vector2(0, 20));
        card.Active = false;
        hand.MoveTo(Hand.Middle(card) + new Vector2(0, 40));
        hand.Release();
        Assert.Equal("card BeginDrag, card Drag, card EndDrag", Taken());
    }

    [Fact]
    public void AnObjectKeepsFromItsAncestorsOnlyWhatItTakes()
    {
        var list = Block("list", canvas, 0, 0, 200, PointerKind.BeginDrag, PointerKind.Drag, PointerKind.EndDrag, PointerKind.Click, PointerKind.Scroll);
        var cell = Block("cell", list, 0, 0, 50, PointerKind.Down, PointerKind.Up, PointerKind.Click);

        hand.Click(cell);
        Assert.Equal("cell Down, cell Up, cell Click", Taken());
        hand.Drag(new(200, 150), new(200, 190), 2);
        Assert.Equal("cell Down, list BeginDrag, list Drag, list Drag, cell Up, list EndDrag", Taken());
        hand.Scroll(Hand.Middle(cell), 1);
        Assert.Equal("list Scroll", Taken());
    }

    [Fact]
    public void UpGoesToWhereThePressBeganAndAClickNeedsBothOnOneObject()
    {
        Block("a", canvas, -50, 0, 40, PointerKind.Down, PointerKind.Up, PointerKind.Click, PointerKind.Enter, PointerKind.Exit);
        Block("b", canvas, 50, 0, 40, PointerKind.Up, PointerKind.Click);
        hand.Press(new(150, 150));
        hand.MoveTo(new(250, 150));
        hand.Release();
        Assert.Equal("a Enter, a Down, a Exit, a Up", Taken());
    }

    [Fact]
    public void WhatThePlayerSeesInFrontIsTouched()
    {
        var back = Block("back", canvas, 0, 0, 100, PointerKind.Click);
        var front = Block("front", canvas, 0, 0, 50, PointerKind.Click);
        hand.Click(back);
        Assert.Equal("front Click", Taken());
        front.Add<OpacityGroup>().CatchesPointer = false;
        hand.Click(back);
        Assert.Equal("back Click", Taken());
        back.Get<Image>()!.Alpha = 0;
        hand.Click(back);
        Assert.Equal("back Click", Taken());
        back.Add<Mask>();
        Block("outside", back, 80, 0, 40, PointerKind.Click);
        hand.Click(new Vector2(280, 150));
        Assert.Equal("", Taken());
    }

    [Fact]
    public void WorldThingsComeAfterWidgetsAndTheNearestFirst()
    {
        new SceneObject("eye") { LocalPosition = new(0, 0, -100) }.Add<Camera>();
        foreach (var (name, depth) in new[] { ("near", -1f), ("far", 0f) })
        {
            var room = new SceneObject(name) { LocalPosition = new(100, 0, depth), SizeDelta = new(20, 20), LocalScale = new(-1, 1, 1) };
            room.Add<BoxCollider>();
            room.Add<PointerEvents>().On(PointerKind.Click).Add(room, _ => calls.Add(name));
        }
        hand.Click(new Vector2(300, 150));
        Assert.Equal("near", Taken());
        World.Current.Find<BoxCollider>()!.Enabled = false;
        hand.Click(new Vector2(300, 150));
        Assert.Equal("far", Taken());
        Block("widget", canvas, 100, 0, 10, PointerKind.Click);
        hand.Click(new Vector2(300, 150));
        Assert.Equal("widget Click", Taken());
    }

    [Fact]
    public void AHandlerThatThrowsStopsNothing()
    {
        var block = Block("a", canvas, 0, 0, 40, PointerKind.Down, PointerKind.Click);
        block.Get<PointerEvents>()!.On(PointerKind.Down).Add(block, _ => throw new InvalidOperationException("bad handler"));
        hand.Click(block);
        game.ExpectError("bad handler");
        Assert.Equal("a Down, a Click", Taken());
    }
}
