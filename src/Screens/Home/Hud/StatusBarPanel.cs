/*
 * Drives one segmented bar with its icon, colour, label and divider. InitBar has to come first,
 * because it sets the kind of bar and the maximum that later UpdateBar calls rely on. Both write
 * the label through Write, which picks the caption from the kind set last.
 */
using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>What a ship has of one thing, in segments: power, hull, shield or evasion.</summary>
public sealed partial class StatusBarPanel : Component
{
    public enum BarType { Energy = 0, Hull = 1, Shield = 2, Evasion = 3 }

    private sealed record Look(string Icon, Color Color);

    /// <summary>
    /// Looks and Labels are both indexed by the number of the BarType, so the three must keep the
    /// same order: Shield is 2 and finds iconShield and SHL.
    /// </summary>
    private static readonly Look[] Looks =
    [
        new("iconXP", Color.Of(255, 209, 31)), new("iconHP", Color.Of(194, 46, 46)),
        new("iconShield", Color.Of(45, 145, 255)), new("iconDodge", Color.Of(24, 110, 51)),
    ];

    private static readonly string[] Labels = ["POW", "HP", "SHL", "EVA"];

    public Image? icon;
    public SceneObject frame = null!;
    public DivisionBarUI divisionBar = null!;
    public Label text = null!;
    public SceneObject? divider;

    public BarType barType { get; private set; }

    /// <summary>
    /// Null for a number outside the table, which leaves colour and label untouched.
    /// </summary>
    private Look? Shown => Looks.ElementAtOrDefault((int)barType);

    /// <summary>Shows a full bar of this kind.</summary>
    public void InitBar(BarType type, int maxPoint)
    {
        // Set before anything else, since Shown and Write read it.
        barType = type;
        if (icon.IsAlive()) icon.SetImageSprite(SpriteDesign.ByKey(Shown?.Icon ?? ""));
        if (Shown is { } look) divisionBar.Color = look.Color;
        Write(maxPoint.ToString(CultureInfo.InvariantCulture));
        divisionBar.MaxPoint = maxPoint;
        divisionBar.Show(maxPoint);
    }

    /// <param name="dividerValue">Where a line is drawn, as a fraction of the width; 0 for none.</param>
    public void UpdateBar(int points, string textValue, float dividerValue)
    {
        divisionBar.Show(points);
        Write(textValue);
        if (!divider.IsAlive()) return;
        divider.Active = dividerValue > 0;
        // Both anchors get the same x, so 0.25 puts the line a quarter of the way across at full
        // height. The zero offset below then keeps it exactly there.
        divider.SetAnchors(new(dividerValue, 0), new(dividerValue, 1));
        divider.AnchoredPosition = divider.AnchoredPosition with { X = 0 };
    }

    private void Write(string value)
    {
        if (Shown != null) text.Text = Labels[(int)barType].Translate().WithValue(value);
    }
}
