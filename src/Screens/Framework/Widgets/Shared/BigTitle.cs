/*
 * Draws a word with an outline by stacking labels: when created, it makes eight dark copies of the
 * front label, each shifted a little, and puts the front one over them. Show then writes the same
 * text to all nine, but colours only the front.
 */
using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Screens;

/// <summary>A word as large as a picture, in two tones with a thick outline.</summary>
public sealed class BigTitle : Component
{
    private const float Outline = 3;

    private static readonly Color Dark = Color.Of(11, 16, 32);
    /// <summary>
    /// Diagonals use 0.7 so that they reach about as far as the straight ways: 0.7 * 3 = 2.1 on
    /// both axes, 2.97 in all.
    /// </summary>
    private static readonly Vector2[] Around =
    [
        new(1, 0), new(-1, 0), new(0, 1), new(0, -1),
        new(0.7f, 0.7f), new(-0.7f, 0.7f), new(0.7f, -0.7f), new(-0.7f, -0.7f)
    ];

    private readonly List<Label> behind = [];

    public Label front = null!;

    public void Show(string text, Color top, Color bottom)
    {
        front.Text = text;
        front.Object.Get<UIGradientBasic>()!.SetColor(top, bottom);
        foreach (var label in behind) label.Text = text;
    }

    protected override void OnCreated()
    {
        foreach (var way in Around)
        {
            var label = front.Object.Copy(Object).Get<Label>()!;
            label.Object.Get<UIGradientBasic>()!.Enabled = false;
            label.Color = Dark;
            label.Object.AnchoredPosition += way * Outline;
            behind.Add(label);
        }
        front.Object.SetLast();
    }
}
