using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Screens;

/// <summary>
/// Takes the scene's camera from the player: WASD or the arrows, Q and E for up and down, the wheel towards the
/// ships and away. Cameras here never turn, so with the right button held the mouse moves the view instead.
/// </summary>
public sealed class FlyCam : Component
{
    private static readonly (Vector3 Way, Key[] Keys)[] Ways =
    [
        (-Vector3.UnitX, [Key.A, Key.LeftArrow]), (Vector3.UnitX, [Key.D, Key.RightArrow]),
        (Vector3.UnitZ, [Key.W, Key.UpArrow]), (-Vector3.UnitZ, [Key.S, Key.DownArrow]),
        (Vector3.UnitY, [Key.Q, Key.R, Key.PageUp]), (-Vector3.UnitY, [Key.E, Key.F, Key.PageDown]),
    ];

    private SpaceCamera[] steering = [];
    private Vector2 pointer;

    public float movementSpeed { get; set; } = 10;
    public float fastMovementSpeed { get; set; } = 100;
    public float freeLookSensitivity { get; set; } = 3;
    public float zoomSensitivity { get; set; } = 10;
    public float fastZoomSensitivity { get; set; } = 50;

    protected override void OnEnabled()
    {
        steering = [.. World.Current.FindAll<SpaceCamera>().Where(static camera => camera.Enabled)];
        foreach (var camera in steering) camera.Enabled = false;
    }

    protected override void OnDisabled()
    {
        foreach (var camera in steering) camera.OrNull()?.Enabled = true;
    }

    protected override void OnFrame()
    {
        if (Camera.Main.OrNull() is not { } camera) return;
        var input = Input.Current;
        var isFast = input.IsHeld(Key.LeftShift) || input.IsHeld(Key.RightShift);
        var way = Vector3.Zero;
        foreach (var (each, keys) in Ways)
        {
            if (keys.Any(input.IsHeld)) way += each;
        }
        way *= (isFast ? fastMovementSpeed : movementSpeed) * (float)Clock.Current.Delta;
        way.Z += input.Wheel * (isFast ? fastZoomSensitivity : zoomSensitivity);
        if (input.IsButtonHeld(Input.RightButton)) way += new Vector3(input.Pointer - pointer, 0) * freeLookSensitivity;
        pointer = input.Pointer;
        camera.Object.Position += way;
    }
}
