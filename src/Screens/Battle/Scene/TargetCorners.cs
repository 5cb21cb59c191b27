/*
 * Lays a frame over another scene object, copying its place and size once per call of Follow.
 */
using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Corners around a room, or around a crew member that is to go somewhere.</summary>
public sealed class TargetCorners : Component
{
    private const float Margin = 2;

    public Image frame = null!;

    public void Follow(SceneObject? thing, Color color)
    {
        frame.Object.Active = thing.IsAlive();
        if (!thing.IsAlive()) return;
        frame.Color = color;
        Object.Position = MiddleOf(thing);
        // The thing's size is in its own units, so its world scale converts it, and Abs keeps a
        // mirrored thing from giving a negative size: 30 wide at scale -2 becomes 60 + 4 = 64.
        frame.Object.Size =
            new Vector2(thing.Rect.Width, thing.Rect.Height) * MathF.Abs(thing.WorldScale.X) + new Vector2(2 * Margin);
    }

    public static Vector3 MiddleOf(SceneObject thing) => thing.ToWorldPoint(new Vector3(thing.Rect.Center, 0));

    protected override void OnCreated() =>
        frame.SetImageSprite(SpriteDesign.ByKey("RoomTargetWhite"), nativeSize: false, ImageKind.Sliced);
}
