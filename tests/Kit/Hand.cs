using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Kit;

/// <summary>Plays the mouse and the keyboard of a test game, a frame at a time.</summary>
public sealed class Hand
{
    private readonly HeadlessWindow window;
    private readonly Action playFrame;
    private readonly List<Key> pressed = [];
    private readonly List<Key> released = [];
    private string typed = "";
    private float wheel;

    public Hand(TestGame game) : this(game.Window, () => game.Frame()) { }

    public Hand(HeadlessWindow window, Action playFrame)
    {
        this.window = window;
        this.playFrame = playFrame;
        window.Input = frame =>
        {
            frame.Pointer = At;
            frame.PointerPresent = true;
            frame.ButtonsHeld = IsDown ? 1 : 0;
            frame.Wheel = wheel;
            if (Other is { } finger) frame.Touches.Add(new TouchPoint(1, finger));
            frame.KeysDown.AddRange(pressed);
            frame.KeysUp.AddRange(released);
            foreach (var rune in typed.EnumerateRunes()) frame.Typed.Add(rune);
            pressed.Clear();
            released.Clear();
            (typed, wheel) = ("", 0);
        };
    }

    public Vector2 At { get; private set; } = new(-1, -1);
    public bool IsDown { get; private set; }

    /// <summary>The place where a second finger is held.</summary>
    public Vector2? Other { get; set; }

    /// <summary>True for a hand that clicks at random: any other must stay inside the window.</summary>
    public bool MayMiss { get; set; }

    /// <summary>The window pixel of an object's middle, as drawn on an overlay canvas.</summary>
    public static Vector2 Middle(SceneObject thing)
    {
        var rect = thing.Rect.Center;
        var point = thing.ToWorldPoint(new Vector3(rect, 0));
        return new Vector2(point.X, point.Y);
    }

    public void MoveTo(Vector2 at)
    {
        At = at;
        playFrame();
    }

    public void Press(Vector2 at)
    {
        Assert.True(MayMiss || at.X >= 0 && at.Y >= 0 && at.X < window.Width && at.Y < window.Height,
            $"No player can click {at}: it is outside the window.");
        MoveTo(at);
        IsDown = true;
        playFrame();
    }

    public void Release()
    {
        IsDown = false;
        playFrame();
    }

    /// <summary>Releases the button and moves within the same frame.</summary>
    public void ReleaseAndMoveTo(Vector2 at)
    {
        At = at;
        Release();
    }

    public void Click(Vector2 at)
    {
        Press(at);
        Release();
    }

    public void Click(SceneObject thing) => Click(Middle(thing));

    public void Drag(Vector2 from, Vector2 to, int steps = 4)
    {
        Press(from);
        for (var i = 1; i <= steps; i++) MoveTo(Vector2.Lerp(from, to, (float)i / steps));
        Release();
    }

    public void Scroll(Vector2 at, float notches)
    {
        At = at;
        wheel = notches;
        playFrame();
    }

    public void Type(string text)
    {
        typed = text;
        playFrame();
    }

    public void Key(Key key, bool hold = false)
    {
        pressed.Add(key);
        playFrame();
        if (!hold) ReleaseKey(key);
    }

    /// <summary>Releases a key that was held down.</summary>
    public void ReleaseKey(Key key)
    {
        released.Add(key);
        playFrame();
    }
}
