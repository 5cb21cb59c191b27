/*
 * Draws a polyline through points given as fractions of the graph's area, with labels and an icon
 * beside it. GenerateGraph keeps the points so that a change of size can draw them again.
 * UpdateGuide fills in only the labels and the icon, so its caller must pass a minimum and maximum
 * that fit the points.
 */
using System.Globalization;
using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>A line through values, with the lowest and the highest beside it.</summary>
public sealed class LineGraphUI : Component
{
    [TemplateName("titleLabelText")] public Label TitleLabelText = null!;
    [TemplateName("maxLabelText")] public Label MaxLabelText = null!;
    [TemplateName("minLabelText")] public Label MinLabelText = null!;
    public Label xLabelText = null!;
    public Image iconImage = null!;
    public Polyline lineRenderer = null!;

    /// <summary>
    /// An array passed to GenerateGraph is kept, not copied: later changes to it show at the next
    /// drawing.
    /// </summary>
    private Vector2[] points = [];

    /// <summary>From 0 to 1 across and up the graph.</summary>
    public void GenerateGraph(params Vector2[] points)
    {
        this.points = points;
        Draw();
    }

    public void UpdateGuide(int min, int max, string xLabel, string titleLabel, Sprite? iconSprite)
    {
        TitleLabelText.Text = titleLabel;
        MinLabelText.Text = min.ToString(CultureInfo.InvariantCulture);
        MaxLabelText.Text = max.ToString(CultureInfo.InvariantCulture);
        xLabelText.Text = xLabel;
        iconImage.Sprite = iconSprite;
    }

    protected override void OnResized() => Draw();

    private void Draw()
    {
        var rect = lineRenderer.Object.Rect;
        // In a rectangle that begins at (-100, -50) and measures 200 by 100, the point (0.5, 1)
        // lands at (0, 50). The result is a new array, so the stored fractions stay fit for
        // another size.
        lineRenderer.SetPoints(Array.ConvertAll(points, p => new Vector2(rect.X, rect.Y) + p * rect.Size));
    }
}
