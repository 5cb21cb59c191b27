using System.Numerics;
using System.Text;

namespace Quorvane.Engine;

/// <summary>
/// The player's input of this frame: keys, buttons and typed text. Places are window pixels from the lower left.
/// </summary>
public sealed class Input
{
    private static readonly SessionValue<Input> Shared = new(() => new Input());

    /// <summary>Seconds within which a second press was decided on together with the first.</summary>
    public const double Quick = 0.4;

    public const int LeftButton = 0, RightButton = 1;

    private readonly InputFrame frame = new();
    private readonly HashSet<Key> held = [];
    private int buttonsBefore;
    private double pressEnded = double.NegativeInfinity;

    public static Input Current => Shared.Value;

    public Vector2 Pointer => frame.Pointer;
    public bool HasPointer => frame.PointerPresent;
    public float Wheel => frame.Wheel;
    public IReadOnlyList<Rune> Typed => frame.Typed;

    /// <summary>Fingers besides the first one, which is reported as the mouse.</summary>
    public IReadOnlyList<TouchPoint> Touches => frame.Touches;

    /// <summary>Keys that went down in this frame, in their order.</summary>
    public IReadOnlyList<Key> Pressed => frame.KeysDown;

    /// <summary>
    /// Keys were pressed a moment ago: a player who presses one now hasn't read what has appeared since.
    /// </summary>
    public bool IsQuick => Clock.Current.RealNow - pressEnded < Quick;

    /// <summary>Keys that were held long enough to count again.</summary>
    public IReadOnlyList<Key> Repeated => frame.KeysRepeated;

    /// <summary>
    /// Also counts what was pressed and released within one frame: on a slow machine that is any quick tap.
    /// </summary>
    public bool AnythingHeld =>
        held.Count > 0 || frame.KeysDown.Count > 0 || frame.ButtonsHeld != 0 || frame.Touches.Count > 0;

    public bool IsHeld(Key key) => held.Contains(key) || frame.KeysDown.Contains(key);
    public bool WentDown(Key key) => frame.KeysDown.Contains(key);
    public bool WentUp(Key key) => frame.KeysUp.Contains(key);

    public bool IsButtonHeld(int button) => (frame.ButtonsHeld >> button & 1) != 0;
    public bool ButtonWentDown(int button) => ((frame.ButtonsHeld & ~buttonsBefore) >> button & 1) != 0;
    public bool ButtonWentUp(int button) => ((buttonsBefore & ~frame.ButtonsHeld) >> button & 1) != 0;

    internal void Read(IWindow window)
    {
        buttonsBefore = frame.ButtonsHeld;
        // Opening a panel may take longer than a quick second press does. The time counts from the end of the frame
        // with the press.
        if (frame.KeysDown.Count > 0) pressEnded = Clock.Current.RealNow;
        frame.Clear();
        window.ReadInput(frame);
        foreach (var key in frame.KeysDown) held.Add(key);
        foreach (var key in frame.KeysUp) held.Remove(key);
    }
}
