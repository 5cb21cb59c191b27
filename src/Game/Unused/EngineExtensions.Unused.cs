using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Members that the game doesn't use, kept for their names.</summary>
public static partial class EngineExtensions
{
    public static void SetSpriteToImages(this SpriteDesign? spriteDesign, bool nativeSize, ImageKind imageType,
        bool isBar, params ReadOnlySpan<SceneObject?> sceneObjects)
    {
        foreach (var sceneObject in sceneObjects)
            sceneObject.SetImageSprite(spriteDesign, nativeSize, imageType, isBar);
    }

    /// <summary>Shows the room, crew member or item of a reward; other rewards leave the image as it is.</summary>
    public static void SetImageSprite(this Image? image, QVResourceGroup resourceGroup)
    {
        if (resourceGroup.resourceType is CurrencyType.Room or CurrencyType.Character or CurrencyType.Item)
            image.SetImageSprite(resourceGroup.GetSpriteForReward());
    }

    public static DownloadAssetsCompletionHandler? LoadImageSprite(
        this SceneObject? sceneObject, SpriteDesign? spriteDesign, SpriteSettings? spriteSettings = null,
        PlaceholderSpriteSettings? placeholderSpriteSettings = null) =>
            spriteDesign == null
                ? null
                : ImageOf(sceneObject).LoadImageSprite(spriteDesign, spriteSettings, placeholderSpriteSettings);

    /// <summary>The middle of the rectangle, in the world.</summary>
    public static Vector2 GetWorldCenter(this SceneObject rect)
    {
        var center = rect.ToWorldPoint(new Vector3(rect.Rect.Center, 0));
        return new Vector2(center.X, center.Y);
    }

    public static Vector2 Center(this Vector2[]? points) =>
        points is { Length: > 0 } ? points.Aggregate(Vector2.Add) / points.Length : Vector2.Zero;

    public static bool IsEqual(this Edges offsetA, Edges offsetB) => offsetA == offsetB;

    /// <summary>Grows the object and lets it shrink back.</summary>
    public static void Pulse(this SceneObject sceneObject, float scaleMultiplier, float duration)
    {
        sceneObject.LocalScale = Vector3.One;
        sceneObject.ScaleTo(new Vector3(scaleMultiplier), duration / 2)
            .Then(() => sceneObject.ScaleTo(Vector3.One, duration / 2));
    }

    public static void PulseColor(this Graphic image, Color pulseColor, Color endColor, float duration) =>
        image.ColorTo(pulseColor, duration / 2).Then(() => image.ColorTo(endColor, duration / 2));

    /// <summary>
    /// Puts everything below an object into a layer, and the object, too, unless only its children are meant.
    /// </summary>
    public static void MakeG0AsSameLayer(this SceneObject? sceneObject, int targetLayer, bool isChildrenOnly = false)
    {
        if (!sceneObject.IsAlive()) return;
        var own = sceneObject.Layer;
        sceneObject.SetLayerRecursively(targetLayer);
        if (isChildrenOnly) sceneObject.Layer = own;
    }

    public static void SetAlpha(this Material material, float value) =>
        material.Set("_Color", material.GetColor("_Color").WithAlpha(value));
}
