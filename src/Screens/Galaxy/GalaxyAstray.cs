/*
 * Sends a randomly sized, tappable picture over the map on a course drawn once in OnStart; tweens
 * then move and shrink it, OnFrame turns it, and the end of the flight destroys it.
 */
using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Something lost that crosses the map from below, turns and shrinks.</summary>
public sealed class GalaxyAstray : Component
{
    private const float Below = -750, Start = 500, End = 1250;

    public Image picture = null!;
    public List<string> spriteKeys = [];

    private float rotateSpeed;

    [NotCopied] public Action? onAstrayHit { get; set; }
    public int spriteIndex { get; private set; }
    public int Kinds => spriteKeys.Count;

    protected override void OnStart()
    {
        // The last picture is never chosen. Nothing relies on that.
        spriteIndex = Random.Shared.Next(Kinds - 1);
        picture.SetImageSprite(SpriteDesign.ByKey(spriteKeys[spriteIndex]));
        // The handler is looked up at the moment of the tap, so onAstrayHit may be set after the
        // start.
        GalaxySystemIndicator.OnTap(Object, this, picture, () => onAstrayHit?.Invoke());
        rotateSpeed = Between(5, 10);
        var (size, time) = (Between(0.5f, 2), Between(35, 60));
        Object.LocalScale = new Vector3(size, size, 1);
        Object.LocalPosition = new Vector3(Between(-Start, Start), Below, 0);
        Object.LocalRotation = Between(0, 360);
        var last = size * Between(0, 0.5f);
        Object.ScaleTo(new Vector3(last, last, 1), time / 2);
        // Shrinking takes a quarter of the flight: with time = 40 it ends after 20 seconds, the
        // move after 80.
        Object.MoveLocalTo(new Vector3(Between(-End, End), -Below, 0), time * 2).Then(Object.Destroy);
    }

    protected override void OnFrame() => Object.LocalRotation += rotateSpeed * (float)Clock.Current.Delta;

    private static float Between(float min, float max) => min + Random.Shared.NextSingle() * (max - min);
}
