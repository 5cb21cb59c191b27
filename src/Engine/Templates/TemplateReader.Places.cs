/*
 * Writes one named value, given as text, to a scene object or to its LayoutElement. ApplyPlace
 * picks the target by name and answers whether it knew the name; Anchor handles the one value that
 * is made of words. Each call writes at once, so the order of several values is the caller's, and
 * a text that can't be read throws.
 */
using System.Numerics;

namespace Quorvane.Engine;

internal sealed partial class TemplateReader
{
    /// <summary>Values of the object itself and its wishes to the group that places it.</summary>
    private static bool ApplyPlace(SceneObject thing, string name, string value)
    {
        // Parsed only when a numeric case asks for it, so a tag or an unknown name never fails as
        // a number.
        float Number() => ValueReader.Numbers(value, 1)[0];
        switch (name)
        {
            case "width": thing.Width = Number(); break;
            case "height": thing.Height = Number(); break;
            // The position is replaced as a whole, with Y carried over.
            case "x": thing.AnchoredPosition = thing.AnchoredPosition with { X = Number() }; break;
            case "y": thing.AnchoredPosition = thing.AnchoredPosition with { Y = Number() }; break;
            case "z": thing.Depth = Number(); break;
            case "pivot": thing.Pivot = ValueReader.Numbers(value, 2) is var p ? new Vector2(p[0], p[1]) : default; break;
            // "is var" only names the array and always matches. One number 2 gives (2, 2, 1); 2
            // and 3 give (2, 3, 1); a third number sets Z.
            case "scale": thing.LocalScale = ValueReader.Numbers(value, 1, 2, 3) is var s ? new Vector3(s[0], s[s.Length > 1 ? 1 : 0], s.Length > 2 ? s[2] : 1) : default; break;
            case "rotation": thing.LocalRotation = Number(); break;
            case "anchor": Anchor(thing, value); break;
            case "fill":
                var edges = ValueReader.ReadEdges(value);
                thing.Fill(edges.Left, edges.Bottom, edges.Right, edges.Top);
                break;
            // Accepts true or false in any case; other texts throw.
            case "active": thing.Active = bool.Parse(value); break;
            case "tag": thing.Tag = value; break;
            case "layer": thing.Layer = (int)Number(); break;
            // This and the cases below add a LayoutElement if there is none, and do so before the
            // number is read, so it stays even when reading fails.
            case "grow": thing.GetOrAdd<LayoutElement>().Grow = Number(); break;
            case "growWidth": thing.GetOrAdd<LayoutElement>().FlexibleWidth = Number(); break;
            case "growHeight": thing.GetOrAdd<LayoutElement>().FlexibleHeight = Number(); break;
            case "minWidth": thing.GetOrAdd<LayoutElement>().MinWidth = Number(); break;
            case "minHeight": thing.GetOrAdd<LayoutElement>().MinHeight = Number(); break;
            case "preferredWidth": thing.GetOrAdd<LayoutElement>().PreferredWidth = Number(); break;
            case "preferredHeight": thing.GetOrAdd<LayoutElement>().PreferredHeight = Number(); break;
            case "aspect": thing.GetOrAdd<LayoutElement>().Aspect = Number(); break;
            case "ignoreLayout": thing.GetOrAdd<LayoutElement>().Ignore = bool.Parse(value); break;
            // Nothing has been changed when this is reached.
            default: return false;
        }
        return true;
    }

    /// <summary>Two words: left, center, right or wide; top, middle, bottom or tall. The pivot goes along.</summary>
    private static void Anchor(SceneObject thing, string words)
    {
        // Both axes start at the middle, which an axis keeps when no word names it.
        Vector2 min = new(0.5f), max = new(0.5f), pivot = new(0.5f);
        foreach (var word in words.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            switch (word)
            {
                case "left": min.X = max.X = pivot.X = 0; break;
                case "right": min.X = max.X = pivot.X = 1; break;
                // Only the anchors spread; the pivot stays at 0.5 unless an earlier word moved it.
                case "wide": (min.X, max.X) = (0, 1); break;
                case "bottom": min.Y = max.Y = pivot.Y = 0; break;
                case "top": min.Y = max.Y = pivot.Y = 1; break;
                case "tall": (min.Y, max.Y) = (0, 1); break;
                case "center" or "middle": break;
                default: throw new FormatException($"\"{word}\" is none of left, center, right, wide, top, middle, bottom, tall.");
            }
        }
        // Written only after every word was understood, so an unknown one leaves the object as it
        // was.
        thing.SetAnchors(min, max);
        thing.Pivot = pivot;
    }
}
