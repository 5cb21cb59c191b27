namespace Quorvane.Engine;

/// <summary>The sizes that an object asks of the group that places it.</summary>
internal static class LayoutSizes
{
    public static float Preferred(SceneObject thing, bool horizontal, float? width = null)
    {
        if (thing.element is { Enabled: true } element)
        {
            if (!horizontal && element.Aspect > 0) return (width ?? thing.SizeUnsettled().X) / element.Aspect;
            var wish = element.Preferred(horizontal);
            var minimum = element.Min(horizontal);
            if (LayoutElement.IsSet(wish)) return Math.Max(wish, minimum);
            if (LayoutElement.IsSet(minimum)) return Math.Max(minimum, OfContent(thing, horizontal, width));
        }
        return OfContent(thing, horizontal, width);
    }

    /// <param name="mayKeepWidth">Others still have room to give, so a group that keeps its width gives none.</param>
    public static float Minimum(SceneObject thing, bool horizontal, float preferred, bool mayKeepWidth)
    {
        if (mayKeepWidth && horizontal && thing.group is { Enabled: true, KeepsWidth: true }) return preferred;
        var minimum = thing.element is { Enabled: true } element ? element.Min(horizontal) : LayoutElement.None;
        if (LayoutElement.IsSet(minimum)) return Math.Min(minimum, preferred);
        if (thing.FixedLength(horizontal) != null) return preferred;
        // Texts wrap, frames shrink and groups pass it on; pictures stay as they are.
        if (thing.group is { Enabled: true } group) return Math.Min(preferred, group.Minimum(horizontal, mayKeepWidth));
        if (thing.content == null) return preferred;
        return Math.Min(preferred,
            horizontal ? thing.content.SmallestWidth : thing.content.SmallestHeight(thing.SizeUnsettled().X));
    }

    public static float Flexible(SceneObject thing, bool horizontal) =>
        thing.element is { Enabled: true } element ? Math.Max(0, element.Flexible(horizontal)) : 0;

    /// <summary>Whether a column makes it as wide as itself, and a row as tall.</summary>
    public static bool Stretches(SceneObject thing, bool horizontal)
    {
        if (Flexible(thing, horizontal) > 0) return true;
        if (thing.FixedLength(horizontal) != null) return false;
        if (thing.element is { Enabled: true } element && LayoutElement.IsSet(element.Preferred(horizontal)))
            return false;
        return thing.group is { Enabled: true } || thing.content is { Stretches: true };
    }

    private static float OfContent(SceneObject thing, bool horizontal, float? width)
    {
        if (thing.FixedLength(horizontal) is { } set) return set;
        if (thing.group is { Enabled: true } group) return group.Preferred(horizontal);
        if (thing.content == null) return 0;
        if (horizontal) return thing.content.NaturalSize(float.PositiveInfinity).X;
        return thing.content.NaturalSize(width ?? thing.SizeUnsettled().X).Y;
    }
}
