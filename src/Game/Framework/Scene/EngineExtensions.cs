using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Small helps with scene objects.</summary>
public static partial class EngineExtensions
{
    /// <summary>Sets how far the left edge stands from the left anchor; the others likewise, counted inwards.</summary>
    public static SceneObject Left(this SceneObject rect, float x)
    {
        rect.OffsetMin = rect.OffsetMin with { X = x };
        return rect;
    }

    public static SceneObject Right(this SceneObject rect, float x)
    {
        rect.OffsetMax = rect.OffsetMax with { X = -x };
        return rect;
    }

    public static SceneObject Bottom(this SceneObject rect, float y)
    {
        rect.OffsetMin = rect.OffsetMin with { Y = y };
        return rect;
    }

    public static SceneObject Top(this SceneObject rect, float y)
    {
        rect.OffsetMax = rect.OffsetMax with { Y = -y };
        return rect;
    }

    public static SceneObject TopBotRightLeft(this SceneObject rect, float y) => rect.Top(y).Bottom(y).Right(y).Left(y);

    /// <summary>The middle of the rectangle, in the world.</summary>
    public static Vector2 GetWorldCenter(this SceneObject rect)
    {
        var center = rect.ToWorldPoint(new Vector3(rect.Rect.Center, 0));
        return new Vector2(center.X, center.Y);
    }

    public static Vector2 Center(this Vector2[]? points) =>
        points is { Length: > 0 } ? points.Aggregate(Vector2.Add) / points.Length : Vector2.Zero;

    public static bool IsEqual(this Edges offsetA, Edges offsetB) => offsetA == offsetB;

    public static void AddEventTrigger(this PointerEvents trigger, PointerKind eventType,
        Action<PointerEvent> action) =>
            trigger.On(eventType).Add(trigger, action);

    public static void SetPlaceholderText(this InputField? inputField, string text)
    {
        if (inputField.OrNone()?.Placeholder.OrNone() is { } placeholder) placeholder.Text = text;
    }

    /// <summary>Grows the object and lets it shrink back.</summary>
    public static void Pulse(this SceneObject sceneObject, float scaleMultiplier, float duration)
    {
        sceneObject.LocalScale = Vector3.One;
        sceneObject.ScaleTo(new Vector3(scaleMultiplier), duration / 2)
            .Then(() => sceneObject.ScaleTo(Vector3.One, duration / 2));
    }

    public static void PulseColor(this Graphic image, Color pulseColor, Color endColor, float duration) =>
        image.ColorTo(pulseColor, duration / 2).Then(() => image.ColorTo(endColor, duration / 2));

    public static void MakeG0AsSameLayer(this SceneObject? sceneObject, int targetLayer, bool isChildrenOnly = false)
    {
        if (!sceneObject.IsAlive()) return;
        var own = sceneObject.Layer;
        sceneObject.SetLayerOfAll(targetLayer);
        if (isChildrenOnly) sceneObject.Layer = own;
    }

    public static void SetAlpha(this Material material, float value) =>
        material.Set("_Color", material.GetColor("_Color").WithAlpha(value));
}
