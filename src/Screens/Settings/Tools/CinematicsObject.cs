using System.Globalization;
using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// Flies the scene's camera from one place to another, for films. Tab switches its keys on: Y and U keep the two
/// places, I asks for the time, O flies, T hides the display, R says what is set, P forgets it.
/// </summary>
public sealed class CinematicsObject : Component
{
    /// <summary>The two places; the origin means unset.</summary>
    private (Vector3 Place, float FieldOfView) start, end;
    private float animationTime;
    private bool isEnabled;

    private static Canvas[] Layers => [.. World.Current.FindAll<Canvas>()
        .Where(static canvas => canvas.Kind != CanvasKind.World && canvas.Object.Parent == null)];

    public void SetAnimationTime(string seconds) =>
        animationTime = float.TryParse(seconds, CultureInfo.InvariantCulture, out var read) ? read : 0;

    public static void ToggleUI()
    {
        foreach (var layer in Layers) layer.Enabled = !layer.Enabled;
    }

    public void Animate()
    {
        if (Camera.Main.OrNull() is not { } camera || start.Place == Vector3.Zero || end.Place == Vector3.Zero
                || animationTime <= 0)
            return;
        var (from, to) = (start, end);
        Motion.Count(camera, 0, 1, animationTime, part =>
        {
            camera.Object.Position = Vector3.Lerp(from.Place, to.Place, part);
            camera.FieldOfView = float.Lerp(from.FieldOfView, to.FieldOfView, part);
        });
    }

    protected override void OnFrame()
    {
        var input = Input.Current;
        if (input.WentDown(Key.Tab)) isEnabled = !isEnabled;
        if (!isEnabled || Camera.Main.OrNull() is not { } camera) return;
        if (input.WentDown(Key.R))
            AlertController.ShowAlert("Current values:", string.Create(CultureInfo.InvariantCulture,
                $"Pos1:{start.Place}\nPos2:{end.Place}\nAnimation Time:{animationTime}s"));
        if (input.WentDown(Key.T)) ToggleUI();
        if (input.WentDown(Key.Y)) start = (camera.Object.Position, camera.FieldOfView);
        if (input.WentDown(Key.U)) end = (camera.Object.Position, camera.FieldOfView);
        if (input.WentDown(Key.I))
            AlertController.ShowOptionPanel("Animation Speed", "Enter an animation speed in seconds", SetAnimationTime,
                inputFieldPlaceholderText: animationTime.ToString(CultureInfo.InvariantCulture));
        if (input.WentDown(Key.O)) Animate();
        if (input.WentDown(Key.P))
        {
            start = default;
            end = default;
            animationTime = 0;
        }
    }
}
