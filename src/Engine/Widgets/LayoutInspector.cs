using System.Numerics;
using System.Text.RegularExpressions;

namespace Quorvane.Engine;

/// <summary>
/// Looks at what is shown as a careful player would: cut texts, things over one another, things beyond the window.
/// </summary>
public static partial class LayoutInspector
{
    /// <summary>Units or pixels that a thing may be too large or too far out.</summary>
    private const float Slack = 1.5f;

    /// <summary>The size, in units, from which a blank white area stands out at once.</summary>
    private const float MinBlankSize = 60;

    private static readonly Rect Everywhere = Rect.Between(new(float.MinValue), new(float.MaxValue));

    /// <summary>Pixels by which things may overlap one another, or an edge: letters don't fill their height.</summary>
    private static float Touch => Math.Max(4, 2 * Canvas.ScaleFor(Screen.Current.Size));

    [GeneratedRegex(@"\{\w+(:[^{}]*)?\}")]
    private static partial Regex Placeholder { get; }

    private readonly record struct Seen(SceneObject Thing, Rect Place, bool IsText);

    public static List<string> Inspect()
    {
        var mistakes = new List<string>();
        foreach (var canvas in World.Current.FindAll<Canvas>())
        {
            if (canvas.Kind != CanvasKind.Overlay || Canvas.RootOf(canvas.Object) != canvas) continue;
            var seen = new List<Seen>();
            Collect(canvas.Object, Window.Wider(Slack * canvas.ScaleFactor), reach: Everywhere, opacity: 1, seen,
                mistakes);
            InspectOverlaps(seen, mistakes);
        }
        return mistakes;
    }

    private static Rect Window => new(0, 0, Screen.Current.Width, Screen.Current.Height);

    /// <param name="reach">
    /// The area that the player can scroll to: anything that a list cuts off at its sides is lost.
    /// </param>
    private static void Collect(SceneObject thing, Rect clip, Rect reach, float opacity, List<Seen> seen,
        List<string> mistakes)
    {
        if (!thing.ActiveInScene) return;
        if (thing.Get<OpacityGroup>() is { } group) opacity *= group.Alpha;
        if (opacity <= 0.01f) return;

        if (reach == Everywhere && thing.LocalScale == Vector3.One && thing.Parent?.group is { Enabled: true }
            && LayoutGroup.Places(thing)
            && !Holds(Pixels(thing.Parent).Wider(Touch * Slack), Pixels(thing)))
            mistakes.Add($"{thing} ({thing.Width:0} x {thing.Height:0}) doesn't fit into {thing.Parent.Name} ({thing.Parent.Width:0} x {thing.Parent.Height:0}).");

        var graphic = thing.Get<Graphic>();
        if (graphic == null && thing.Get<Button>() is { IsRunning: true, Interactable: true }
            && !ReceivesPointer(thing))
            mistakes.Add($"{thing} can't be pressed: no part of it catches the pointer.");
        if (graphic is { IsRunning: true } && graphic.Color.A > 0.01f)
        {
            var label = graphic as Label;
            var place = label == null ? Pixels(thing) : LettersOf(label);
            if (label is { Text.Length: > 0 })
            {
                InspectText(label, mistakes);
                if (label.Layout.Size.X > 0 && FrameOf(thing) is { } frame
                        && !Holds(Pixels(frame).Wider(2 * Slack), place))
                    mistakes.Add($"{thing}: \"{Short(label.Text)}\" sticks out of {frame.Name}.");
            }
            if (graphic is Image { Sprite: null } && graphic.Color == Color.White && thing.Width > MinBlankSize
                    && thing.Height > MinBlankSize)
                mistakes.Add($"{thing} is blank white: it has neither sprite nor colour.");
            if (graphic is Image { Sprite: not null, Kind: ImageKind.Simple })
                InspectPicture(thing, place, clip, mistakes);
            if ((label is { Text.Length: > 0 } || thing.Get<Pressable>() != null) && place.Width > 0)
            {
                // A list scrolls to what its mask cuts off. What the window cuts off is lost.
                if (clip.Width > Screen.Current.Width - 1 && !Holds(clip, place))
                    mistakes.Add($"{thing} reaches beyond the window.");
                else if (!Holds(reach, place) && Common(clip, place) is { Width: > 0, Height: > 0 })
                    mistakes.Add($"{thing} is cut off by its list, which doesn't scroll that way.");
                // A notice on a sliced frame hides the text below it, and a screen that takes every tap hides
                // everything below it. Nothing hidden counts as an overlap.
                if (graphic is Image { Kind: ImageKind.Sliced, Sprite: not null })
                    seen.RemoveAll(under => under.IsText && Holds(place, under.Place));
                if (label == null && Holds(place, Window.Wider(-Slack))) seen.Clear();
                else if (Common(clip, place) is { Width: > 0, Height: > 0 } part)
                    seen.Add(new Seen(thing, part, label != null));
            }
        }
        if (thing.Get<Mask>() is { IsRunning: true })
        {
            clip = Common(clip, Pixels(thing));
            if (thing.Get<ScrollArea>() is { } list) reach = ReachOf(list);
        }
        foreach (var child in thing.Children) Collect(child, clip, reach, opacity, seen, mistakes);
    }

    /// <summary>A row or column has no surface of its own to press, but its pictures and texts do.</summary>
    private static bool ReceivesPointer(SceneObject thing)
    {
        if (thing.Get<Graphic>() is { CatchesPointer: true }) return true;
        foreach (var child in thing.Children)
        {
            if (ReceivesPointer(child)) return true;
        }
        return false;
    }

    private static Rect ReachOf(ScrollArea list)
    {
        var place = Pixels(list.Object);
        return Rect.Between(new(list.Horizontal ? float.MinValue : place.X - 2 * Slack,
            list.Vertical ? float.MinValue : place.Y - 2 * Slack),
            new(list.Horizontal ? float.MaxValue : place.XMax + 2 * Slack,
                list.Vertical ? float.MaxValue : place.YMax + 2 * Slack));
    }

    private static void InspectText(Label label, List<string> mistakes)
    {
        var size = label.Object.Size;
        // Names that players typed may end in "…"; the game's own sentences must be whole. At some scales a line is
        // higher than its letters, so that their pixels stay whole: that room isn't a mistake.
        var spare =
            Math.Max(0, label.Layout.Size.Y / Math.Max(1, label.Layout.LineCount) - 1.1f * label.Layout.UsedSize);
        var isCut = label.Layout.IsCut && (label.Markup || label.Overflow != TextOverflow.Ellipsis);
        if (isCut || label.Layout.Size.X > size.X + Slack || label.Layout.Size.Y > size.Y + spare + Slack)
            mistakes.Add($"{label.Object}: \"{Short(label.Text)}\" doesn't fit ({label.Layout.Size.X:0} x {label.Layout.Size.Y:0} in {size.X:0} x {size.Y:0}).");
        else if (label.Markup && Placeholder.IsMatch(label.Text))
            mistakes.Add($"{label.Object}: \"{Short(label.Text)}\" shows a placeholder.");
        else if (label.Markup && label.Layout.SplitsWords)
            mistakes.Add($"{label.Object}: \"{Short(label.Text)}\" is broken inside a word.");
    }

    /// <summary>The button, card or panel that a text is on.</summary>
    private static SceneObject? FrameOf(SceneObject text)
    {
        for (var thing = text.Parent; thing != null; thing = thing.Parent)
        {
            if (thing.Get<ScrollArea>() != null) return null;
            if (thing.Get<Image>() is { Kind: ImageKind.Sliced, Sprite: not null, IsRunning: true, Color.A: > 0.01f })
                return thing;
        }
        return null;
    }

    /// <summary>A picture that is larger than its frame or cell, and that nothing cuts off.</summary>
    private static void InspectPicture(SceneObject picture, Rect place, Rect clip, List<string> mistakes)
    {
        if (picture.Parent is not { } cell || cell.Get<Image>() is not { Kind: ImageKind.Sliced, IsRunning: true })
            return;
        var frame = Pixels(cell);
        var seen = Common(clip, place);
        if (seen.Width > frame.Width + 2 * Slack || seen.Height > frame.Height + 2 * Slack)
            mistakes.Add($"{picture} is larger than its frame ({seen.Width:0} x {seen.Height:0} pixels in {frame.Width:0} x {frame.Height:0}).");
    }

    private static void InspectOverlaps(List<Seen> seen, List<string> mistakes)
    {
        var touch = Touch;
        for (var i = 0; i < seen.Count; i++)
        {
            for (var j = i + 1; j < seen.Count; j++)
            {
                var (a, b) = (seen[i], seen[j]);
                // A text on its button is intended; two texts or two buttons over one another are not.
                if (a.IsText != b.IsText || a.Thing.IsBelow(b.Thing) || b.Thing.IsBelow(a.Thing)) continue;
                // A label and its outline have equal texts.
                if (a.IsText && a.Thing.Get<Label>()!.Text == b.Thing.Get<Label>()!.Text) continue;
                var common = Common(a.Place, b.Place);
                if (common.Width > touch && common.Height > touch) mistakes.Add($"{a.Thing} and {b.Thing} overlap.");
            }
        }
    }

    /// <summary>The window pixels that a thing covers.</summary>
    private static Rect Pixels(SceneObject thing) => Pixels(thing, thing.Rect);

    /// <summary>The window pixels that a text's letters cover.</summary>
    private static Rect LettersOf(Label label)
    {
        var rect = label.Object.Rect;
        var size = Vector2.Min(label.Layout.Size, rect.Size);
        var spare = rect.Size - size;
        return Pixels(label.Object, new Rect(rect.X + spare.X * label.Align.Across(),
            rect.Y + spare.Y * (1 - label.Align.Down()), size.X, size.Y));
    }

    private static Rect Pixels(SceneObject thing, Rect part)
    {
        ref readonly var m = ref thing.ToWorld;
        var a = m.Apply(new Vector2(part.X, part.Y));
        var b = m.Apply(new Vector2(part.XMax, part.YMax));
        return Rect.Between(Vector2.Min(a, b), Vector2.Max(a, b));
    }

    private static bool Holds(Rect outer, Rect inner) =>
        inner.X >= outer.X && inner.Y >= outer.Y && inner.XMax <= outer.XMax && inner.YMax <= outer.YMax;

    private static Rect Common(Rect a, Rect b)
    {
        var min = new Vector2(Math.Max(a.X, b.X), Math.Max(a.Y, b.Y));
        var max = new Vector2(Math.Min(a.XMax, b.XMax), Math.Min(a.YMax, b.YMax));
        return max.X <= min.X || max.Y <= min.Y ? default : Rect.Between(min, max);
    }

    private static string Short(string text) => text.Length > 40 ? text[..40] + "..." : text;
}
