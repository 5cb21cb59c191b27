/*
 * Sets the pictures of a button's states, attaches pointer handlers and turns screen points into
 * world points. The helpers are independent of each other and keep no state.
 */
using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Small helpers for scene objects.</summary>
public partial class SharedManager
{
    /// <summary>States without a design keep their picture.</summary>
    public static void SetImageSpriteStates(Pressable button, SpriteDesign? pressedSprite, SpriteDesign? disabledSprite,
        SpriteDesign? highlightedSprite, SpriteDesign? selectedSprite)
    {
        // A design without an engine sprite counts like a missing one, so null can't be used to
        // clear a picture.
        button.PressedSprite = pressedSprite?.EngineSprite ?? button.PressedSprite;
        button.DisabledSprite = disabledSprite?.EngineSprite ?? button.DisabledSprite;
        button.HighlightedSprite = highlightedSprite?.EngineSprite ?? button.HighlightedSprite;
        button.SelectedSprite = selectedSprite?.EngineSprite ?? button.SelectedSprite;
    }

    public static void SetEventTrigger(SceneObject buttonObject, PointerKind triggerType,
        Action<PointerEvent> action) =>
            buttonObject.GetOrAdd<PointerEvents>().AddEventTrigger(triggerType, action);

    /// <summary>
    /// The result is a point in the world: the screen point is first placed on the canvas at depth
    /// 0, then converted by the canvas object.
    /// </summary>
    public static Vector3 ConvertScreenToCanvasPosition(Vector2 screenPos, Canvas canvas) =>
        canvas.Object.ToWorldPoint(new Vector3(canvas.FromScreen(screenPos), 0));
}
