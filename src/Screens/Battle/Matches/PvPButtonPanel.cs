using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// The button that leads to the next opponent: how the win streak
/// stands, what is left of the legendary day, and what a search costs.
/// </summary>
public sealed class PvPButtonPanel : Component
{
    private const int ShineDelay = 3;

    public SceneObject pvpLimitPanel = null!;
    public Label pvpLimitText = null!;
    public SceneObject pvpCostPanel = null!;
    public Image pvpCostIcon = null!;
    public Label pvpCostText = null!;
    public SceneObject pvpRewardProgressPanel = null!;
    public Image pvpRewardProgressBarFrame = null!;
    public Template pvpRewardProgressBarPrefab = null!;
    public Image pvpRewardIcon = null!;
    public SceneObject shine = null!;

    private QVTask? pvpTask;

    private static QVUser Self => UserManager.Instance.user;
    private static Setting Settings => SettingsManager.Instance.settings;

    /// <summary>The player fights by the rules of the legendary league.</summary>
    public static bool IsLegendary =>
        Self.LeagueType == LeagueType.Legendary && Settings.IsFlagEnabled(SettingFlags.LegendaryLeague);

    /// <summary>A face that only legends see.</summary>
    public static void DressForLegends(Button button, string key) =>
        button.Dress(state => SpriteDesign.ByKey(key + state)?.EngineSprite);

    public void UpdateDisplay()
    {
        if (IsLegendary) ShowLegendaryLeaguePanel();
        else ShowDefaultPanel();
        UpdatePvPCostPanel();
    }

    public void ShowLegendaryLeaguePanel()
    {
        shine.Active = false;
        DressForLegends(Object.Get<Button>()!, "LegendaryPVPButton");
        var hasStreak = ShowStreak("PVPDailyBar_yellow");
        pvpRewardProgressPanel.Active = hasStreak;
        pvpLimitPanel.Active = !hasStreak;
        pvpLimitText.Text = string.Create(CultureInfo.InvariantCulture,
            $"{Settings.LegendaryBattleCount - Self.LegendaryBattlesToday}/{Settings.LegendaryBattleCount}");
    }

    public void ShowDefaultPanel()
    {
        pvpLimitPanel.Active = false;
        Object.Get<Button>()!.Dress("hud.blue");
        pvpRewardProgressPanel.Active = ShowStreak("BF_PointBar1");
        if (shine.Active) return;
        shine.Active = true;
        AnimationManager.AddAnimationToObject(shine, AnimationManager.Instance.GetAnimationByKey("GxyPVPButtonShine"),
            repeatDelay: ShineDelay).Loops = true;
    }

    /// <summary>
    /// A search costs something only beyond the free ones of the day. The price is shown only to players who have the
    /// task of a win streak.
    /// </summary>
    public void UpdatePvPCostPanel()
    {
        var cost = pvpTask != null && !IsLegendary ? Self.SearchPrice : null;
        pvpCostPanel.Active = cost is { quantity: > 0 };
        if (cost is not { quantity: > 0 }) return;
        pvpCostIcon.SetImageSprite(cost.GetSpriteForReward(), nativeSize: false);
        pvpCostText.Text = cost.quantity.ToString(CultureInfo.InvariantCulture);
    }

    /// <returns>Whether there is a streak to show.</returns>
    private bool ShowStreak(string frame)
    {
        pvpTask = WinStreak.Task;
        if (pvpTask is not { IsAvailable: true, TaskDesign: { } design } task) return false;
        pvpRewardProgressBarFrame.SetImageSprite(SpriteDesign.ByKey(frame), nativeSize: false, ImageKind.Sliced);
        pvpRewardProgressBarFrame.Object.DestroyChildren();
        for (var i = 0; i < design.ObjectiveAmount; i++)
            pvpRewardProgressBarPrefab.Make<PvPRewardProgressBar>(pvpRewardProgressBarFrame.Object).UpdateUI(i,
                design.ObjectiveAmount - 1, i < task.ProgressValue);
        pvpRewardIcon.SetImageSprite(WinStreak.Icon(task), nativeSize: false);
        return true;
    }
}
