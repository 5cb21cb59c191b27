/*
 * Draws one requirement as a row: an icon for its kind, its text, and a tick or a cross.
 * SetConditionDisplay does all the work and hands the result back, so that the
 * RequirementsListItem that made the row can colour itself from it.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>One condition with a tick or a cross.</summary>
public sealed partial class RequirementsConditionElement : Component
{
    private static readonly Color Green = new(0, 1, 0);

    public Image statusIcon = null!;
    public Image icon = null!;
    public Label text = null!;

    public QVRequirement? requirement { get; private set; }

    /// <summary>Shows a condition.</summary>
    /// <returns>Whether the player meets it.</returns>
    public bool SetConditionDisplay(QVRequirement newRequirement)
    {
        requirement = newRequirement;
        // Checked once and kept, so the text colour, the sign and the returned value agree with
        // each other.
        var isMet = RequirementsHelper.CheckRequirementSatisfied(newRequirement);
        icon.ShowOrHide(IconOf(newRequirement));
        text.Text = TextOf(newRequirement);
        text.Color = isMet ? Green : Color.White;
        statusIcon.SetImageSprite(SpriteDesign.ByKey(isMet ? "BF_Tick" : "Icon_RedCross"));
        return isMet;
    }

    /// <summary>
    /// Null stands for "no icon". It comes from kinds without a case here, and also from an item
    /// whose design isn't found or has no sprite.
    /// </summary>
    private static SpriteDesign? IconOf(QVRequirement condition) => condition.type switch
    {
        RequirementConditionType.Vorazir => SpriteDesign.ByKey("iconCash"),
        RequirementConditionType.Divos => SpriteDesign.ByKey("Tour_Point_Icon"),
        RequirementConditionType.Trophies => SpriteDesign.ByKey("iconTrophy"),
        RequirementConditionType.Item => Designs.Find<ItemDesign>(condition.ArgumentId)?.ImageSprite,
        _ => null,
    };
}
