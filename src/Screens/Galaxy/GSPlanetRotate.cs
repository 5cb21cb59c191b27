using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Screens;

/// <summary>Circles its parent's middle: first a fast sweep to its place, then slowly on.</summary>
public sealed class GSPlanetRotate : Component
{
    /// <summary>Degrees in a twentieth of a second.</summary>
    private const float SweepSpeed = 15, RestSpeed = 0.1f;

    private const float StepsPerSecond = 20;
    private const double SweepTime = 1.3, GrowTime = 1;

    private float distance, home, angle;

    [NotCopied] public float Speed { get; set; } = RestSpeed;

    /// <summary>Degrees by which planets turn in this frame, once their sweep is over.</summary>
    public static float Turn => RestSpeed * StepsPerSecond * (float)Clock.Current.Delta;

    private GSMissionControllerCanvas? Ring() => Object.GetAbove<GSMissionControllerCanvas>();

    /// <summary>On the right half of the circle.</summary>
    public bool IsOnRight => angle is < 90 or > 270;

    /// <param name="settled">It has reached its place.</param>
    public void InitAnimation(Action? settled)
    {
        // At first the planet stands where the template has put it.
        if (distance == 0)
        {
            var place = Object.LocalPosition;
            distance = new Vector2(place.X, place.Y).Length();
            home = (MathF.Atan2(place.Y, place.X) * 180 / MathF.PI + 360) % 360;
        }
        // The other planets may already have turned. One that comes later takes its place among them.
        angle = (home + (Ring()?.Turned ?? 0)) % 360;
        Tweens.Current.StopFor(this);
        Speed = SweepSpeed;
        Object.LocalScale = default;
        Object.ScaleTo(Vector3.One, GrowTime);
        Tweens.Current.Animate(this, "speed", () => Speed, speed => Speed = speed, RestSpeed, SweepTime)
            .With(Ease.QuadInOut).Then(() => settled?.Invoke());
    }

    public void Pause(bool pause) => Enabled = !pause;

    protected override void OnFrame()
    {
        if (Speed == RestSpeed && Ring()?.IsBeingRead == true) return;
        angle = (angle + Speed * StepsPerSecond * (float)Clock.Current.Delta) % 360;
        var (sin, cos) = MathF.SinCos(angle * MathF.PI / 180);
        Object.LocalPosition = new Vector3(cos * distance, sin * distance, 0);
    }
}
