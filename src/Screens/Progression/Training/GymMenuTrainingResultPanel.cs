/*
 * Fills one row with an icon, a value and, where the row has a label for it, a bonus. Show takes
 * finished words, while SetValueText and SetBonusText format a number through Write, which reads
 * isPercentage at that moment, so set it first.
 */
using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>One stat with what training gives it.</summary>
public sealed class GymMenuTrainingResultPanel : Component
{
    public Image icon = null!;
    public Label text = null!;
    public Label? bonusText;
    public bool isPercentage = true;

    public void Show(SpriteDesign? sprite, string words)
    {
        icon.SetImageSprite(sprite);
        text.Text = words;
    }

    public void SetValueText(int value) => text.Text = Write(value);

    public void SetBonusText(int value)
    {
        if (bonusText.IsAlive()) bonusText.Text = "+" + Write(value);
    }

    private string Write(int value) => value.ToString(CultureInfo.InvariantCulture) + (isPercentage ? "%" : "");
}
