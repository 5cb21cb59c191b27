using System.Numerics;
using System.Reflection;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Small helps with scene objects.</summary>
public partial class SharedManager
{
    /// <summary>Spares children tagged "DoNotDestroy".</summary>
    public static void DestroyAllChildObjects(SceneObject parent, bool immediate = false) =>
        parent.DestroyChildren(immediate);

    public static List<SceneObject> GetAllChildrenForTransform(SceneObject transform) => transform.GetAllChildren();

    public static void SetLayerForAllChildren(SceneObject? obj, int newLayer) => obj.OrNone()?.SetLayerOfAll(newLayer);

    public static SceneObject CreateSceneObjectWithSprite(Template template, SceneObject parent, SpriteDesign? sprite,
        Vector3 scale, bool nativeSize = true, ImageKind imageType = ImageKind.Simple)
    {
        var made = template.Make(parent);
        made.LocalScale = scale;
        made.LocalPosition = default;
        made.SetImageSprite(sprite, nativeSize, imageType);
        return made;
    }

    public static SceneObject CreateFloatingText(Template template, SceneObject parent, string name, string text,
        Vector3 worldPosition, float fontSize, Color color)
    {
        var made = template.Make(parent);
        made.Name = name;
        made.LocalScale = Vector3.One;
        made.Position = worldPosition;
        if (made.GetBelow<Label>() is { } label)
        {
            label.Text = text;
            label.Size = fontSize;
            label.Color = color;
        }
        return made;
    }

    public static void SetSpriteKey(SceneObject obj, string spriteKey, bool nativeSize = true,
        ImageKind imageType = ImageKind.Simple, bool isBar = false) =>
            obj.GetOrAdd<StableSpriteRenderScript>().SetSpriteKey(spriteKey, nativeSize, imageType, isBar);

    public static void SetImageSpriteStates(Pressable button, Sprite? pressedSprite, Sprite? disabledSprite)
    {
        button.PressedSprite = pressedSprite;
        button.DisabledSprite = disabledSprite;
    }

    /// <summary>States without a design keep their picture.</summary>
    public static void SetImageSpriteStates(Pressable button, SpriteDesign? pressedSprite, SpriteDesign? disabledSprite,
        SpriteDesign? highlightedSprite, SpriteDesign? selectedSprite)
    {
        button.PressedSprite = pressedSprite?.EngineSprite ?? button.PressedSprite;
        button.DisabledSprite = disabledSprite?.EngineSprite ?? button.DisabledSprite;
        button.HighlightedSprite = highlightedSprite?.EngineSprite ?? button.HighlightedSprite;
        button.SelectedSprite = selectedSprite?.EngineSprite ?? button.SelectedSprite;
    }

    public static void SetImageSpriteStates(SpriteDesign? pressedSprite, SpriteDesign? disabledSprite,
        params ReadOnlySpan<Pressable> buttons)
    {
        foreach (var button in buttons) SetImageSpriteStates(button, pressedSprite, disabledSprite, null, null);
    }

    public static void HidePanel(SceneObject panel) => SetPanel(panel, false);
    public static void ShowPanel(SceneObject panel) => SetPanel(panel, true);

    public static void SetEventTrigger(SceneObject buttonObject, PointerKind triggerType,
        Action<PointerEvent> action) =>
            buttonObject.GetOrAdd<PointerEvents>().AddEventTrigger(triggerType, action);

    /// <summary>Adds a component of the same class with the same public values.</summary>
    public static T? CopyComponent<T>(T component, SceneObject destination) where T : Component
    {
        var type = component.GetType();
        var copy = (Component)Activator.CreateInstance(type)!;
        foreach (var field in type.GetFields(BindingFlags.Instance | BindingFlags.Public))
            field.SetValue(copy, field.GetValue(component));
        foreach (var value in type.GetProperties().Where(static p => p is { CanRead: true, CanWrite: true }
            && p.SetMethod!.IsPublic && p.GetCustomAttribute<NotCopiedAttribute>() == null))
            value.SetValue(copy, value.GetValue(component));
        destination.Add(copy);
        return copy as T;
    }

    private static void SetPanel(SceneObject panel, bool isShown)
    {
        var group = panel.GetOrAdd<OpacityGroup>();
        group.Alpha = isShown ? 1 : 0;
        group.Interactable = isShown;
        group.CatchesPointer = isShown;
    }
}
