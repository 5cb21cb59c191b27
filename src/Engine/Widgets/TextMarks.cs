/*
 * Marks a text field's selection with one quad per selected letter. Show stores the field and
 * requests a redraw when the selection or label width changes; Build then reads the letters'
 * places from the label's layout.
 */
using System.Numerics;

namespace Quorvane.Engine;

/// <summary>Colours the selected letters of a text field. Goes below its label, in the same rectangle.</summary>
public sealed class TextMarks : Graphic
{
    private InputField? field;
    private (int Start, int End, float Width) shown;

    public override Vector2 NaturalSize(float width) => default;
    public override bool Stretches => true;

    internal void Show(InputField of)
    {
        field = of;
        Object.DrawOffset.Place = of.Label.Object.DrawOffset.Place;
        // Without focus this is (0, 0, 0), an empty range.
        var now = of.HasFocus ? (of.SelectionStart, of.SelectionEnd, of.Label.Object.Width) : default;
        if (now == shown) return;
        shown = now;
        Redraw();
    }

    protected override void Build(QuadList quads, Rect place, float pixelsPerUnit)
    {
        if (field.OrNull()?.Label.Layout is not { } layout) return;
        foreach (var letter in layout.PlacesOf(shown.Start, shown.End))
        {
            // Letters are measured down from the top: with place.YMax 100, a letter's YMax of 20
            // puts the mark's lower edge at 80.
            var mark = new Rect(place.X + letter.X, place.YMax - letter.YMax, letter.Width, letter.Height);
            quads.Add(texture: null, mark, source: default, Color32.White);
        }
    }
}
