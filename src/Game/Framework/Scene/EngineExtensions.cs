using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Small helpers for scene objects.</summary>
public static partial class EngineExtensions
{
    /// <summary>Sets how far the left edge is inset from the left anchor.</summary>
    public static SceneObject Left(this SceneObject rect, float x)
    {
        rect.OffsetMin = rect.OffsetMin with { X = x };
        return rect;
    }

    /// <summary>Sets how far the right edge is inset from the right anchor.</summary>
    public static SceneObject Right(this SceneObject rect, float x)
    {
        rect.OffsetMax = rect.OffsetMax with { X = -x };
        return rect;
    }

    /// <summary>Sets how far the bottom edge is inset from the lower anchor.</summary>
    public static SceneObject Bottom(this SceneObject rect, float y)
    {
        rect.OffsetMin = rect.OffsetMin with { Y = y };
        return rect;
    }

    /// <summary>Sets how far the top edge is inset from the upper anchor.</summary>
    public static SceneObject Top(this SceneObject rect, float y)
    {
        rect.OffsetMax = rect.OffsetMax with { Y = -y };
        return rect;
    }

    /// <summary>Sets all four distances to the same value.</summary>
    public static SceneObject TopBotRightLeft(this SceneObject rect, float y) => rect.Top(y).Bottom(y).Right(y).Left(y);

    public static void AddEventTrigger(this PointerEvents trigger, PointerKind eventType,
        Action<PointerEvent> action) =>
            trigger.On(eventType).Add(trigger, action);

    public static void SetPlaceholderText(this InputField? inputField, string text)
    {
        if (inputField.OrNull()?.Placeholder.OrNull() is { } placeholder) placeholder.Text = text;
    }
}
