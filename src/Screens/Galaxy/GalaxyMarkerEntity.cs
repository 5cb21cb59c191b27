using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// A marker at its star: the frame's colour shows its kind, the picture what is there, the arrow where.
/// </summary>
public sealed class GalaxyMarkerEntity : GalaxySystemIndicator
{
    private const float Side = 20, PartForPicture = 0.9f, ArrowDistance = 5;

    public Image arrow = null!;

    private Action? expireAction;
    private bool wasCompleted;

    private Image frame => Object.Get<Image>()!;
    private bool IsReward => SystemMarker.IsCompleted && MarkerType != MarkerType.Engagement;

    [NotCopied] public QVSystemMarker SystemMarker { get; private set; } = new();
    public MarkerType MarkerType => SystemMarker.MarkerType;

    /// <summary>The marker was completed after it was drawn: there is a box here now, or a war is over.</summary>
    public bool IsOutdated => wasCompleted != SystemMarker.IsCompleted;

    public void SetQVMarker(QVSystemMarker marker) => SystemMarker = marker;
    public void SetExpireAction(Action? action) => expireAction = action;

    /// <param name="overrideSprite">In place of the marker's own picture.</param>
    public void Initialise(SpriteDesign? overrideSprite, Color frameColor, Action? destroyAction)
    {
        expireAction = destroyAction;
        var (frameKey, arrowKey) = MarkerType switch
        {
            MarkerType.MissionObjective => ("MarkerFrame_Yellow", "MarkerArrow_Yellow"),
            MarkerType.NPCShip or MarkerType.MerchantShip => ("NPCShipMarkerFrame", "MarkerArrow_white"),
            MarkerType.Engagement => ("MarkerFrame_Orange", "MarkerArrow_Orange"),
            _ => ("MarkerFrame_white", "MarkerArrow_white"),
        };
        frame.SetImageSprite(SpriteDesign.ByKey(frameKey), nativeSize: false);
        arrow.SetImageSprite(SpriteDesign.ByKey(arrowKey), nativeSize: false);
        arrow.Color = frameColor;
        frame.Color = frameColor;
        wasCompleted = SystemMarker.IsCompleted;
        picture.SetImageSprite(IsReward
                ? SpriteDesign.ByKey("NPCShipRewardBox")
                : overrideSprite ?? SystemMarker.IconSprite ?? GalaxyManager.GetDefaultMarkerSpriteByType(MarkerType),
            nativeSize: false);
        if (picture.Sprite is { } sprite) picture.Object.Size = Fitted(new Vector2(sprite.Width, sprite.Height));
    }

    /// <summary>The size at which a picture fills the frame, even a small one.</summary>
    private static Vector2 Fitted(Vector2 natural) =>
        natural * (Side * PartForPicture / Math.Max(natural.X, natural.Y));

    public void MarkerExpired()
    {
        expireAction?.Invoke();
        Object.Destroy();
    }

    public void RotateArrowTowardsTarget(Vector2 target)
    {
        var way = target - Place;
        if (way.LengthSquared() < 1e-6f) return;
        arrow.Object.LocalPosition =
            new Vector3(Vector2.Normalize(way) * Math.Min(way.Length(), Side / 2 + ArrowDistance), 0);
        arrow.Object.LocalRotation = MathF.Atan2(way.Y, way.X) * 180 / MathF.PI;
    }
}
