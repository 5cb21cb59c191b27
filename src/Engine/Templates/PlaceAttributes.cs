/*
 * Maps attribute names to setters that parse a text and write it to a SceneObject or, for the
 * wishes to a group, to its LayoutElement. TemplateReader asks Find first, then the members of the
 * object's components, and FindFallback only when neither has the name. Either lookup gives a
 * setter and its position in the table. The reader collects these, sorts them by group and
 * position, and only then runs them, so moving an entry in a table changes when its value is
 * written. A text that can't be read throws while the setter runs, and the reader reports it at
 * the attribute.
 */
using System.Numerics;

namespace Quorvane.Engine;

/// <summary>Attributes of the object itself, and its wishes to the group that places it.</summary>
internal static class PlaceAttributes
{
    /// <summary>
    /// Attributes of every object, set in this order whatever the order in the file: places count
    /// from anchors and pivot.
    /// </summary>
    private static readonly OrderedDictionary<string, Action<SceneObject, string>> Own = new()
    {
        ["anchor"] = Anchor,
        ["pivot"] = static (o, v) => o.Pivot = ValueReader.ReadVector(v),
        ["fill"] = static (o, v) =>
        {
            // As this entry stands before x, y, width and height, an element that has both writes
            // the single values after the edges.
            var edges = ValueReader.ReadEdges(v);
            o.Fill(edges.Left, edges.Bottom, edges.Right, edges.Top);
        },
        ["x"] = static (o, v) => o.AnchoredPosition = o.AnchoredPosition with { X = ValueReader.Number(v) },
        ["y"] = static (o, v) => o.AnchoredPosition = o.AnchoredPosition with { Y = ValueReader.Number(v) },
        ["z"] = static (o, v) => o.Depth = ValueReader.Number(v),
        ["width"] = static (o, v) => o.Width = ValueReader.Number(v),
        ["height"] = static (o, v) => o.Height = ValueReader.Number(v),
        ["scale"] = static (o, v) => o.LocalScale = ValueReader.Numbers(v, 1, 2, 3) switch
        {
            [var all] => new Vector3(all, all, 1),
            [var x, var y] => new Vector3(x, y, 1),
            var s => new Vector3(s),
        },
        ["rotation"] = static (o, v) => o.LocalRotation = ValueReader.Number(v),
        ["active"] = static (o, v) => o.Active = ValueReader.ReadFlag(v),
        ["tag"] = static (o, v) => o.Tag = v,
        ["layer"] = static (o, v) => o.Layer = (int)ValueReader.Read(typeof(int), v, templates: null!)!,
        ["grow"] = static (o, v) => o.GetOrAdd<LayoutElement>().Grow = ValueReader.Number(v),
        ["growWidth"] = static (o, v) => o.GetOrAdd<LayoutElement>().FlexibleWidth = ValueReader.Number(v),
        ["growHeight"] = static (o, v) => o.GetOrAdd<LayoutElement>().FlexibleHeight = ValueReader.Number(v),
        ["minWidth"] = static (o, v) => o.GetOrAdd<LayoutElement>().MinWidth = ValueReader.Number(v),
        ["minHeight"] = static (o, v) => o.GetOrAdd<LayoutElement>().MinHeight = ValueReader.Number(v),
        ["preferredWidth"] = static (o, v) => o.GetOrAdd<LayoutElement>().PreferredWidth = ValueReader.Number(v),
        ["preferredHeight"] = static (o, v) => o.GetOrAdd<LayoutElement>().PreferredHeight = ValueReader.Number(v),
        ["aspect"] = static (o, v) => o.GetOrAdd<LayoutElement>().Aspect = ValueReader.Number(v),
        ["ignoreLayout"] = static (o, v) => o.GetOrAdd<LayoutElement>().Ignore = ValueReader.ReadFlag(v),
    };

    /// <summary>
    /// Attributes of the object only if no component has a member of that name: a label's size is its letters' size.
    /// </summary>
    private static readonly OrderedDictionary<string, Action<SceneObject, string>> Fallback = new()
    {
        ["size"] = static (o, v) => o.SizeDelta = ValueReader.ReadVector(v),
        ["place"] = static (o, v) => o.AnchoredPosition = ValueReader.ReadVector(v),
    };

    /// <summary>
    /// Both tables together, from which the reader suggests a name when an attribute is mistyped.
    /// </summary>
    public static IEnumerable<string> Names => [.. Own.Keys, .. Fallback.Keys];

    /// <summary>
    /// A name found here hides a component's member of the same name, unless the file puts the
    /// component's name and a dot before it.
    /// </summary>
    public static Action<SceneObject, string>? Find(string name, out int order) => Find(Own, name, out order);

    /// <summary>
    /// These setters run after those of the first table and before those of the components.
    /// </summary>
    public static Action<SceneObject, string>? FindFallback(string name, out int order) =>
        Find(Fallback, name, out order);

    private static Action<SceneObject, string>? Find(OrderedDictionary<string, Action<SceneObject, string>> all,
        string name, out int order)
    {
        // A missing name gives -1 and null. Otherwise the position is the sort key: anchor is 0
        // and x is 3, so x="10" anchor="left" still sets the anchor first.
        order = all.IndexOf(name);
        return order < 0 ? null : all.GetAt(order).Value;
    }

    /// <summary>
    /// Reads two words: left, center, right or wide; top, middle, bottom or tall. The pivot follows. Or numbers from 0
    /// to 1: a point, or the lower left and the upper right corner.
    /// </summary>
    private static void Anchor(SceneObject thing, string text)
    {
        // The first character alone decides between numbers and words. An empty text counts as
        // words and gives the centre.
        if (text.Length > 0 && (char.IsDigit(text[0]) || text[0] is '.' or '-'))
        {
            // Indices from the end serve both counts. Of two numbers, ^2 and ^1 are the first and
            // second again, so both corners are one point; of four, they are the upper right
            // corner. The pivot isn't touched here.
            var numbers = ValueReader.Numbers(text, 2, 4);
            thing.SetAnchors(new Vector2(numbers[0], numbers[1]), new Vector2(numbers[^2], numbers[^1]));
            return;
        }
        // An axis that no word names stays at its middle: "left" alone gives x 0 and y 0.5.
        Vector2 min = new(0.5f), max = new(0.5f), pivot = new(0.5f);
        foreach (var word in text.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            switch (word)
            {
                case "left": SetHorizontal(from: 0, to: 0); break;
                case "right": SetHorizontal(from: 1, to: 1); break;
                case "wide": SetHorizontal(from: 0, to: 1); break;
                case "bottom": SetVertical(from: 0, to: 0); break;
                case "top": SetVertical(from: 1, to: 1); break;
                case "tall": SetVertical(from: 0, to: 1); break;
                case "center" or "middle": break;
                default:
                    // Thrown before anything is written, so the object keeps its anchors and
                    // pivot.
                    throw new FormatException(
                        $"\"{word}\" isn't one of left, center, right, wide, top, middle, bottom, tall.");
            }
        }
        thing.SetAnchors(min, max);
        // A pivot attribute on the same element comes later in the table and replaces this one.
        thing.Pivot = pivot;

        // The pivot lies midway between the anchors: 0 to 1 gives 0.5, and 1 to 1 gives 1.
        void SetHorizontal(float from, float to)
        {
            min.X = from;
            max.X = to;
            pivot.X = (from + to) / 2;
        }

        void SetVertical(float from, float to)
        {
            min.Y = from;
            max.Y = to;
            pivot.Y = (from + to) / 2;
        }
    }
}
