/*
 * Shows the player's current VIP level beside the next one, with a bar and a count of the points
 * between them. InitialisePanel asks PromotionManager for both levels, hands each to a
 * VipLevelCard and works out the bar through Progress. Either level may be null: its card is then
 * hidden, and a missing current level counts as 0 points.
 */
using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>What loyal captains get, what the next level brings, and how far away it is.</summary>
public sealed class VipInfoPopupPanel : MenuPanel
{
    public VipLevelCard current = null!, next = null!;
    public SceneObject progressPanel = null!;
    public Image progressBar = null!;
    public Label progressBarText = null!, pointsText = null!;

    /// <summary>Progress between two levels, from 0 to 1; full if there is nothing between them.</summary>
    public static float Progress(QVPromotionDesign? level, QVPromotionDesign? next)
    {
        var (from, to) = (level?.RequiredPromotionPoints ?? 0, next?.RequiredPromotionPoints ?? 0);
        // With levels at 100 and 300 points and a player at 150, this gives 50 / 200 = 0.25. The
        // test before it also keeps the divisor above zero, and the cast keeps the fraction, which
        // a division of whole numbers would drop.
        return to <= from
            ? 1
            : Math.Clamp((UserManager.Instance.user.PurchaseRewardPoints - from) / (float)(to - from), 0, 1);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        InitialisePanel();
    }

    public void InitialisePanel()
    {
        var now = PromotionManager.Instance.GetCurrentVipLevel();
        var then = PromotionManager.Instance.GetNextVipLevel();
        current.Show(now);
        next.Show(then);
        progressPanel.Active = then != null;
        progressBar.Fill = Progress(now, then);
        // Both numbers count from the current level, not from zero: 150 points between levels at
        // 100 and 300 read "50/200".
        var from = now?.RequiredPromotionPoints ?? 0;
        if (then != null)
            pointsText.Text = string.Create(CultureInfo.InvariantCulture,
                $"{UserManager.Instance.user.PurchaseRewardPoints - from}/{then.RequiredPromotionPoints - from}");
        // At 0 only the percent sign is written.
        progressBarText.Text = string.Format(CultureInfo.InvariantCulture, "{0:##.#}%", progressBar.Fill * 100);
    }
}

/// <summary>One level with what it brings.</summary>
public sealed class VipLevelCard : Component
{
    public Image badge = null!;
    public Label title = null!, bonuses = null!;

    public void Show(QVPromotionDesign? level)
    {
        // The card is switched both ways, so one hidden for lack of a level returns when it is
        // shown with one.
        Object.Active = level != null;
        if (level == null) return;
        badge.SetImageSprite(level.IconSprite);
        title.Text = level.Name;
        bonuses.Text = string.Join('\n', new[]
        {
            Line("XP Bonus", level.XPBonusPercentage), Line("Vorazir Purchase Bonus", level.VorazirBonusPercentage),
            Line("Resource Refill Discount", level.ResourceConversionDiscountPercentage),
            Line("Rush Discount", level.SpeedUpDiscountPercentage),
            Line("Reward Store Discount", level.RewardStoreDiscountPercentage),
            Line("Extra Daily Crew Draws", level.ExtraCrewDraws, ""),
        }.OfType<string>());

        // A value below 1 gives null, and OfType drops the nulls before the join, so a bonus the
        // level lacks leaves no empty line.
        static string? Line(string name, int value, string unit = "%") => value < 1
            ? null
            : name.Translate()
                .WithValue(string.Create(CultureInfo.InvariantCulture, $"<color=lime>{value}</color>{unit}"));
    }
}
