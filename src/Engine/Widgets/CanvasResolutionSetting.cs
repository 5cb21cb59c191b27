using System.Numerics;

namespace Quorvane.Engine;

/// <summary>
/// Sets the scale of the canvas on its object from the window's size, in steps that keep pixels sharp.
/// </summary>
public sealed class CanvasResolutionSetting : Component
{
    /// <summary>How much of the difference from the reference counts.</summary>
    public float defaultModifier = 0.5f;

    public float refWidth = 480;

    /// <summary>The window's size when the scale was last set.</summary>
    public Vector2 currentRes { get; private set; }

    public void UpdateScaling()
    {
        currentRes = Screen.Current.Size;
        if (Get<Canvas>() is { } canvas) canvas.ScaleFactor = Canvas.Lowered(ScaleFor(currentRes.X), currentRes);
    }

    public float ScaleFor(float width)
    {
        var wanted = 1 + defaultModifier * (width - refWidth) / refWidth;
        if (wanted < 0.5f) return 0.5f;
        return wanted < 2
            ? Math.Max(1, MathF.Round(wanted * 2, MidpointRounding.AwayFromZero) / 2)
            : MathF.Round(wanted, MidpointRounding.AwayFromZero);
    }

    protected override void OnEnabled() => UpdateScaling();

    protected override void OnFrame()
    {
        if (Screen.Current.Size != currentRes) UpdateScaling();
    }
}
