using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// Links a weapon or crew member in the battle with its goal: corners around both, dots between them, a cross on what
/// is shot at.
/// </summary>
public sealed class TargetMarks : Component
{
    private const float Turn = 60;

    private static readonly Color Cyan = Color.Of(41, 199, 232);

    public TargetCorners source = null!;
    public TargetCorners goal = null!;
    public Image cross = null!;
    public TargetPath path = null!;

    public void Show(SceneObject? from, SceneObject? to, bool isShot)
    {
        source.Follow(from, Cyan);
        // A room that is being shot at wears corners and a cross of its own.
        var isMarked = to.OrNull()?.Get<RoomEntity>()?.roomTargetingOverlay.OrNull() is { Active: true };
        goal.Follow(isMarked ? null : to, Color.White);
        path.Show(!isShot || FeatureManager.enableTargetingLine ? from : null, to);
        cross.Object.Active = isShot && !isMarked && to.IsAlive();
        if (!cross.Object.Active) return;
        cross.Object.Position = TargetCorners.MiddleOf(to!);
        cross.Object.LocalRotation -= Turn * (float)Clock.Current.Delta;
    }

    protected override void OnCreated() => cross.SetImageSprite(SpriteDesign.ByKey("RoomTargetWhiteCross"));
}
