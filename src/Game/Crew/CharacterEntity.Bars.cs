/*
 * Draws the bar, level label, stat text and tier badge from the current values of Character.
 * DefaultBarUpdate refreshes them together, and sortType decides whether the bar shows progress or
 * gives way to the text of a stat. Each step checks that its own scene object is alive, so a
 * figure may lack some of them.
 */
using System.Globalization;
using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Level, progress and merge tier above the figure's head; in a sorted list, the stat.</summary>
public partial class CharacterEntity
{
    private const float BarAlpha = 0.8f;

    /// <summary>
    /// Ordered by BoostLevel, starting at 1. The length is also the highest level that gets a
    /// badge.
    /// </summary>
    private static readonly string[] crewTierSpriteKeys = ["MergeBronzeBadge", "MergeSilverBadge", "MergeGoldBadge"];

    protected Color barColor;

    /// <summary>What the bar shows: progress to the next level for values up to SET, then the stat.</summary>
    [NotState] public SortType sortType { get; set; } = SortType.LVL;

    /// <summary>Whether its bar is shown. Only then can it be tapped.</summary>
    [NotCopied, NotState]
    public virtual bool ShowHp
    {
        get;
        set
        {
            // The initial true goes straight into the field, so frame and collider stay untouched
            // until the property is set.
            field = value;
            if (barFrame.IsAlive()) barFrame.Active = value;
            if (container.Get<BoxCollider>() is { } collider) collider.Enabled = value;
        }
    } = true;

    /// <summary>How much of the way to the next level is done, from 0 to 1.</summary>
    public float Progress =>
        Character.Level >= CharacterManager.MAX_CHARACTER_LEVEL || Character.MaxXP <= Character.MinXP ? 1
            : Math.Clamp((float)(Character.Xp - Character.MinXP) / (Character.MaxXP - Character.MinXP), 0, 1);

    public virtual void DefaultBarUpdate()
    {
        // Relies on the order of SortType: from HP on, the bar turns transparent.
        SetBarState(sortType < SortType.HP);
        SetBarColor(barColor);
        if (crewLevelText.IsAlive()) crewLevelText.Text = Character.Level.ToString(CultureInfo.InvariantCulture);
        ShowTier();
        if (barText.IsAlive()) barText.Text = StatText;
        // A transparent bar may keep its old scale, which is set again once progress is shown.
        if (sortType < SortType.HP) SetBarFill(Progress);
    }

    public virtual void SetBarState(bool state) => SetAlpha(bar, state ? BarAlpha : 0);
    public virtual void SetBarFrameState(bool state) => SetAlpha(barFrame, state ? 1 : 0);

    public virtual void SetBarColor(Color color)
    {
        if (crewLevelFrame.OrNull()?.Get<Image>() is { } frame) frame.Color = color;
        foreach (var part in (SceneObject?[])[bar, barBackground])
        {
            // Keeps the alpha from SetBarState. The alpha of the color itself would undo the
            // hiding.
            if (part.OrNull()?.Get<Image>() is { } image) image.Color = color.WithAlpha(image.Alpha);
        }
    }

    public virtual void UpdateBarTextColorBasedOnRarity()
    {
        if (barText.IsAlive()) barText.Color = (Character.CharacterDesign?.Rarity ?? Rarity.Common).RarityColor();
    }

    protected void SetBarFill(float share)
    {
        // A share of 0.25 gives a quarter of the width. NaN must be caught first, because
        // Math.Clamp returns it unchanged.
        if (bar.IsAlive()) bar.LocalScale = new Vector3(float.IsFinite(share) ? Math.Clamp(share, 0, 1) : 0, 1, 1);
    }

    /// <summary>
    /// Sorts without a stat give an empty text, which clears what an earlier sort left.
    /// </summary>
    private string StatText => sortType switch
    {
        SortType.HP => Text(Character.currentStats.HP),
        SortType.ATK => Text(Character.currentStats.ATK),
        SortType.RPR => Text(Character.currentStats.RPR),
        SortType.ABL => Text(Character.currentStats.ABL),
        SortType.STA => Text(Character.currentStats.STA),
        SortType.PLT => Text(Character.currentStats.PLT),
        SortType.SCI => Text(Character.currentStats.SCI),
        SortType.ENG => Text(Character.currentStats.ENG),
        SortType.WPN => Text(Character.currentStats.WPN),
        SortType.RST => Text(Character.currentStats.RST),
        _ => "",
    };

    /// <summary>
    /// Rounds to two decimals at most and drops trailing zeros: 7.50 loses its last digit, and 7
    /// stays 7.
    /// </summary>
    private static string Text(double value) => value.ToString("0.##", LocalizationStringExtension.NumberCulture);

    protected virtual void ShowTier()
    {
        if (!crewTierFrame.IsAlive()) return;
        // Levels 1 to 3 use entries 0 to 2. Level 0 or 4 hides the badge and skips the lookup,
        // which would be out of range.
        crewTierFrame.Active = Character.BoostLevel >= 1 && Character.BoostLevel <= crewTierSpriteKeys.Length;
        if (crewTierFrame.Active)
            crewTierFrame.SetImageSprite(SpriteManager.GetSpriteByKey(crewTierSpriteKeys[Character.BoostLevel - 1]));
    }

    private static void SetAlpha(SceneObject? thing, float alpha)
    {
        if (thing.OrNull()?.Get<Image>() is { } image) image.Alpha = alpha;
    }
}
