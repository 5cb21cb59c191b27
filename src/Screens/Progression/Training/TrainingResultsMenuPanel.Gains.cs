/*
 * Draws the numbers of the panel in two steps. InitializeTrainingResults shows the crew member as
 * it was and makes a row for each stat the training can raise, kept in rows and xpRow. ShowGains
 * then animates those same rows and the bars towards the trained record, so it relies on the first
 * step having run. UpdateTrainingResults calls it ahead of before.MapTrainingData(trained), while
 * the two records can still be compared, and calls ShowStats afterwards to list the stats again
 * with the grown ones in green.
 */
using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The crew member before, and then how each number grows.</summary>
public sealed partial class TrainingResultsMenuPanel
{
    private const double CountTime = 1, RiseTime = 0.3;
    private const float Rise = 10;
    private static readonly Color Gained = new(0, 1, 0);

    public Image characterPortrait = null!;
    public Label characterName = null!;
    public RarityStars rarityContainer = null!;
    public Label characterLevelText = null!;
    public Label trainingNameText = null!;
    public Label characterXPTitleText = null!;
    public Label characterXPBarText = null!;
    public Image characterXPPreviousBar = null!;
    public Image characterXPCurrentBar = null!;
    public Label characterTrainingStatsTitleText = null!;
    public Label characterTrainingStatsBarText = null!;
    public Image characterTrainingStatsPreviousBar = null!;
    public Image characterTrainingStatsCurrentBar = null!;
    public SceneObject gains = null!;
    public SceneObject statsPanel = null!;
    public Template gainRow = null!;
    public Template statText = null!;

    /// <summary>
    /// Holds the rows made for the training on show, by stat; experience is no EnhancementType here
    /// and has xpRow, which is null when no such row was made.
    /// </summary>
    private readonly Dictionary<EnhancementType, GymMenuTrainingResultPanel> rows = [];
    private GymMenuTrainingResultPanel? xpRow;

    public void InitializeTrainingResults(string title, bool xpOverride)
    {
        titleText.Text = title;
        characterXPTitleText.Text = "Xp".Translate().WithColon();
        characterTrainingStatsTitleText.Text = "Training".Translate().WithColon();
        // With no crew member selected only the titles are set; UpdateTrainingResults then ends in
        // an alert and never reaches ShowGains.
        if (Before is not { } crew) return;
        characterPortrait.SetImageSprite(crew.ProfileSprite);
        var rarity = crew.CharacterDesign?.Rarity ?? Rarity.Common;
        characterName.Text = crew.ShownName;
        characterName.Color = rarity.RarityColor();
        rarityContainer.Show(rarity);
        trainingNameText.Text = trainingDesign?.TrainingName ?? "";
        ShowLevel(crew);
        characterXPPreviousBar.Fill = Share(crew.Xp, crew.MaxXP);
        characterTrainingStatsBarText.Text =
            string.Create(CultureInfo.InvariantCulture, $"{crew.TrainingUsed}/{crew.TotalTrainingCapacity}");
        characterTrainingStatsPreviousBar.Fill = Share(crew.TrainingUsed, crew.TotalTrainingCapacity);
        characterTrainingStatsCurrentBar.Fill = 0;
        characterXPCurrentBar.Fill = 0;
        ShowStats(crew, []);

        // This runs again when the player cancels from the open panel, so the old rows go first,
        // both the objects and the references to them. Otherwise the stats would be listed twice.
        rows.Clear();
        gains.DestroyChildren();
        // Without a training design the comparison with null is false, so no stat gets a row.
        // Stamina is counted in points and the other stats in percent.
        foreach (var stat in TrainingGain.Stats.Where(static stat => trainingDesign?.ChanceOf(stat) > 0))
            rows[stat] = Add(stat.ToSpriteDesign(), isPercentage: stat != EnhancementType.Stamina,
                crew.ImprovementOf(stat));
        // xpOverride makes the row even when there is no design to name a chance of experience.
        xpRow = xpOverride || trainingDesign?.XpChance > 0
            ? Add(SpriteManager.GetSpriteByKey("Training_XP_icon"), isPercentage: false, crew.Xp)
            : null;
    }

    private void ShowGains(QVCharacter before, QVCharacter trained)
    {
        ShowLevel(trained);
        // Both bars are measured against the trained record's MaxXP, so that they share one scale.
        // Going from 50 to 80 of 200, the previous bar stands at 0.25 and the current one grows
        // from 0.25 to 0.4.
        characterXPPreviousBar.Fill = Share(before.Xp, trained.MaxXP);
        Grow(characterXPCurrentBar, Share(before.Xp, trained.MaxXP), Share(trained.Xp, trained.MaxXP));
        // The capacity of the earlier record serves for the text and both ends of the bar. From 12
        // to 15 used of 100, the text reads "12(+3)/100" and the bar grows from 0.12 to 0.15.
        var (used, capacity) = (before.TrainingUsed, before.TotalTrainingCapacity);
        characterTrainingStatsBarText.Text = string.Create(CultureInfo.InvariantCulture,
            $"{used}(<color=red>+{trained.TrainingUsed - used}</color>)/{capacity}");
        Grow(characterTrainingStatsCurrentBar, Share(used, capacity), Share(trained.TrainingUsed, capacity));
        // The bonus is the real difference between the records, not the training's chance, so a
        // row can end at +0.
        foreach (var (stat, row) in rows)
            AnimateTrainingResults(row, before.ImprovementOf(stat),
                trained.ImprovementOf(stat) - before.ImprovementOf(stat));
        if (xpRow.IsAlive()) AnimateTrainingResults(xpRow, before.Xp, trained.Xp - before.Xp);
    }

    /// <summary>The gain rises from below while both numbers count.</summary>
    private void AnimateTrainingResults(GymMenuTrainingResultPanel panel, int totalStart, int bonus)
    {
        panel.text.Color = bonus < 1 ? Color.White : Gained;
        // The count runs through fractions, which are rounded so that the labels show whole
        // numbers. From 3 with a bonus of 2, the total counts from 3 to 5 while the bonus counts
        // from 0 to 2.
        Motion.Count(this, totalStart, totalStart + bonus, CountTime,
            value => panel.SetValueText((int)MathF.Round(value)));
        Motion.Count(this, 0, bonus, CountTime, value => panel.SetBonusText((int)MathF.Round(value)));
        if (panel.bonusText.OrNull() is not { } text) return;
        // The label's present place is kept as the goal before it is moved down; the rise ends
        // there well before the counting does.
        var place = text.Object.AnchoredPosition;
        text.Object.AnchoredPosition = place with { Y = place.Y - Rise };
        text.Object.MoveAnchoredTo(place, RiseTime);
    }

    private void ShowLevel(QVCharacter crew)
    {
        characterLevelText.Text = "LVL".Translate().WithValue(
            string.Create(CultureInfo.InvariantCulture, $"{crew.Level}/{CharacterManager.MAX_CHARACTER_LEVEL}"));
        // Experience held is rounded down and experience needed is rounded up, so rounding can't
        // make the next level look nearer than it is.
        characterXPBarText.Text =
            $"{crew.Xp.ToFormattedString(roundUp: false)}/{crew.MaxXP.ToFormattedString(roundUp: true)}";
    }

    /// <summary>What has grown is green.</summary>
    private void ShowStats(QVCharacter crew, List<EnhancementType> grown)
    {
        // Called before and after the gains are shown, so the earlier labels are removed first.
        statsPanel.DestroyChildren();
        var now = crew.currentStats;
        foreach (var (name, stat, value) in ((string, EnhancementType, double)[])
        [
            ("HP", EnhancementType.Hp, now.HP), ("ATK", EnhancementType.Attack, now.ATK),
            ("RPR", EnhancementType.Repair, now.RPR), ("ABL", EnhancementType.Ability, now.ABL),
            ("STA", EnhancementType.Stamina, now.STA), ("PLT", EnhancementType.Pilot, now.PLT),
            ("SCI", EnhancementType.Science, now.SCI), ("ENG", EnhancementType.Engine, now.ENG),
            ("WPN", EnhancementType.Weapon, now.WPN),
        ])
        {
            var label = statText.Make(statsPanel).GetBelow<Label>()!;
            label.Text =
                name.Translate().WithValue(string.Create(LocalizationStringExtension.NumberCulture, $"{value:0.#}"));
            label.Color = grown.Contains(stat) ? Gained : Color.White;
        }
    }

    private GymMenuTrainingResultPanel Add(SpriteDesign? icon, bool isPercentage, int value)
    {
        var row = gainRow.Make<GymMenuTrainingResultPanel>(gains);
        // Must come before SetValueText, which decides on the percent sign as it writes. The empty
        // words given to Show are replaced right after.
        row.isPercentage = isPercentage;
        row.Show(icon, "");
        row.SetValueText(value);
        return row;
    }

    private void Grow(Image bar, float from, float to) =>
        Motion.Count(this, from, to, CountTime, value => bar.Fill = value);
    /// <summary>
    /// Clamped, so experience beyond the maximum, such as 250 of 200, fills the bar and no more.
    /// </summary>
    private static float Share(double part, double whole) => whole > 0 ? (float)Math.Clamp(part / whole, 0, 1) : 0;
}
