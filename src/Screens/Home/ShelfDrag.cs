using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Screens;

/// <summary>
/// Tells the two drags of a card in a list apart: one along the list scrolls it; one across it, or out of it, takes the
/// card. The wheel is the list's, too.
/// </summary>
public sealed class ShelfDrag
{
    private ScrollArea? scrolled;

    /// <summary>Returns what is left for the card to handle; null while the list is scrolled.</summary>
    public PointerKind? Handle(SceneObject card, PointerKind kind, PointerEvent data)
    {
        if (kind == PointerKind.Scroll)
        {
            card.GetAbove<ScrollArea>()?.Handle(kind, data);
            return null;
        }
        if (kind == PointerKind.BeginDrag && card.GetAbove<ScrollArea>() is { } list
                && IsAlong(list, data.Position - data.PressPosition))
            scrolled = list;
        else if (!scrolled.IsAlive()) return kind;

        var leaves = kind == PointerKind.Drag && data.Over.OrNull()?.GetAbove<ScrollArea>() != scrolled;
        scrolled.Handle(leaves ? PointerKind.EndDrag : kind, data);
        if (leaves || kind == PointerKind.EndDrag) scrolled = null;
        return leaves ? PointerKind.BeginDrag : null;
    }

    /// <summary>A list that shows all it has doesn't scroll.</summary>
    private static bool IsAlong(ScrollArea list, Vector2 way)
    {
        var isSideways = MathF.Abs(way.X) >= MathF.Abs(way.Y);
        return list.Range != Vector2.Zero && list.Horizontal == isSideways;
    }
}
