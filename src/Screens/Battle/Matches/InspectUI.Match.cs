using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The search, the opponent that it found, and the time to decide.</summary>
public sealed partial class InspectUI
{
    private const double TimeToDecide = 30, TimeInChallenges = 300, MoreTimeAfterScan = 60;

    public Label matchmakingMiddleScreenText = null!;
    public SceneObject clock = null!;
    public Label clockText = null!;
    public SceneObject activeHazardsPanel = null!;
    public Image hazardIcon = null!;
    public SceneObject battleNotice = null!;
    public Label battleNoticeText = null!;
    public SceneObject matchmakingButtonsPanel = null!;

    /// <summary>Everything that can be done about an opponent.</summary>
    public SceneObject matchmakingChoices = null!;
    public Button matchmakingCancelButton = null!;
    public Label matchmakingCancelButtonText = null!;
    public Button matchmakingKeepLookingButton = null!;
    public Label matchmakingKeepLookingButtonText = null!;
    public Image matchmakingKeepLookingCostIcon = null!;
    public Button matchmakingStartBattleButton = null!;

    /// <summary>
    /// Begins a battle that runs as fast as it can and shows how far each room has reloaded. Only the staff has this
    /// button.
    /// </summary>
    public Button matchmakingDebugButton = null!;
    public Label matchmakingStartBattleButtonText = null!;

    private GSAnimateText matchmakingMiddleScreenTextAni = null!;

    /// <summary>The end of the time in which the player decides about the opponent.</summary>
    public DateTime matchmakingTimerEndDate { get; private set; }

    /// <summary>That time is running. The search itself has none.</summary>
    public bool searchTimerStarted { get; private set; }

    /// <summary>Shows that an opponent is being looked for, or that a replay is on its way.</summary>
    public void ShowMatchmakingUI(bool isReplay)
    {
        Object.Active = true;
        inspectButtonsPanel.Active = false;
        Show(matchmakingButtonsPanel, isShown: true);
        matchmakingStartBattleButton.Object.Active = false;
        matchmakingKeepLookingButton.Object.Active = false;
        TutorialObject.Unmark(matchmakingChoices);
        matchmakingStartBattleButtonText.Text = (isReplay ? "GO!" : "Attack").Translate();
        var isMate = MatchmakingController.engagementGroupUserTarget != null
            && targetUser?.AllianceId == Self.AllianceId && Self.AllianceId != 0;
        var wayOut = isMate ? "Back" : "Run Away";
        matchmakingCancelButtonText.Text = (isReplay ? "Cancel" : wayOut).Translate();
        if (MatchmakingController.engagementGroupUserTarget == null)
            SetAnimateString(isReplay ? "LOADING REPLAY" : "SEARCHING", animate: true);
        if (!isReplay) pvpRewardPanel.ShowStreak();
        ShowNotice(isReplay);
    }

    public void MatchFound(QVBattle battle, QVShip ship, QVUser user)
    {
        inspectButtonsPanel.Active = false;
        SetAnimateString("", animate: false);
        ShowTarget(ship, user, battle.isReplay ? null : UnknownTrophies);
        if (!battle.isReplay)
        {
            hasScanned = false;
            targetStatsPanel.ShowDefaultMatchInfo(battle);
            ShowNextPrice();
            ShowStars();
        }
        if (battle is { isReplay: false, IsRanked: true } && ShipManager.Instance.PlayerShip?.ImmunityTimeRemaining > 0)
            TutorialTips.ShowTip(TutorialTip.LoseImmunity);
        targetStatsPanel.Object.Active = !battle.isReplay && battle.BattleType != BattleType.Friendly;
        ShowHazard(FeatureManager.hazardsEnabled && battle.Background is { HazardType: not HazardType.None } place
            ? place
            : null);
        if (battle.isReplay || battle.LeagueType == LeagueType.Legendary
                || battle.BattleType is BattleType.Mission or BattleType.Friendly or BattleType.PVE)
            return;
        Run(MatchMakingTimer(static () => MatchmakingController.Instance.OrNull()?.CancelBattle(),
            battle.ChallengeDesign != null ? TimeInChallenges : TimeToDecide), "Time to decide");
    }

    public void InitializeEngagementBattleInspect(QVShip ship, QVUser user)
    {
        targetStatsPanel.Object.Active = true;
        ShowTarget(ship, user, UnknownTrophies);
    }

    /// <summary>
    /// Lets the buttons appear. They fade in, since a quick second click on the button that led here must not begin a
    /// battle.
    /// </summary>
    public void EnableMatchmakingButtons()
    {
        matchmakingCancelButton.Interactable = true;
        if (MayFight)
        {
            FadeIn(matchmakingStartBattleButton);
            if (UserManager.Instance.user.HasSpecialDebugAccess && FeatureManager.showDebugFeatures)
                FadeIn(matchmakingDebugButton);
            TutorialObject.Mark(matchmakingChoices, TutorialStep.MidBreak);
        }
        var isReplay = Battles.currentBattle is { isReplay: true };
        var isSearch =
            BattleManager.currentBattleType == BattleType.PVP && !isReplay && BattleManager.RevengeQvBattle == null;
        var mayTurnDown = !IsLegendaryDay || IsStarMatch;
        if (isSearch && mayTurnDown) FadeIn(matchmakingKeepLookingButton);
        ShowScanButton();
        scanButton.Interactable = CanAffordScan;
    }

    /// <summary>Clears the panel before the next opponent comes, or before the battle begins.</summary>
    public void ResetMatchmakingUI(bool showCancelButton)
    {
        matchmakingKeepLookingButton.Object.Active = false;
        matchmakingDebugButton.Object.Active = false;
        matchmakingStartBattleButton.Object.Active = false;
        matchmakingCancelButton.Interactable = showCancelButton;
        clock.Active = false;
        targetHpPanel.Object.Active = false;
        targetInfoPanel.Active = false;
        toggleViewButton.Object.Active = false;
        ShowHazard(place: null);
        searchTimerStarted = false;
        SetAnimateString("", animate: false);
    }

    /// <param name="place">Null for a calm one.</param>
    private void ShowHazard(QVBackground? place)
    {
        var effect = Opponent.hazardEffect;
        effect.Sprite = place?.HazardEffectSprite?.EngineSprite;
        activeHazardsPanel.Active = place != null;
        effect.Object.Active = effect.Sprite != null;
        if (place != null) hazardIcon.SetImageSprite(place.HazardIconSprite, nativeSize: false);
    }

    public void SetAnimateString(string text, bool animate)
    {
        var label = matchmakingMiddleScreenText;
        var dots = matchmakingMiddleScreenTextAni;
        dots.StopAnimate();
        label.Text = text.Length == 0 ? "" : text.Translate();
        if (text.Length > 0) SharedManager.ShowOnLongWait(label.Object);
        else label.Object.Active = false;
        // All dots have their place from the beginning, or the word would jump with each.
        label.Object.Width = label.WidthOf(label.Text + dots.AnimateString);
        if (animate) dots.StartAnimate();
    }

    /// <summary>The opponent doesn't wait for ever.</summary>
    private IEnumerator<Wait> MatchMakingTimer(Action endAction, double seconds)
    {
        matchmakingTimerEndDate = SharedManager.CurrentTime().AddSeconds(seconds);
        searchTimerStarted = true;
        clock.Active = true;
        while (searchTimerStarted)
        {
            var left = (matchmakingTimerEndDate - SharedManager.CurrentTime()).TotalSeconds;
            clockText.Text =
                Math.Max(0, (int)Math.Ceiling(left)).ToString(System.Globalization.CultureInfo.InvariantCulture);
            if (left <= 0)
            {
                searchTimerStarted = false;
                clock.Active = false;
                endAction();
                yield break;
            }
            yield return Wait.Frame;
        }
    }

    /// <summary>False once the war is over, and for members of the player's own side.</summary>
    private static bool MayFight
    {
        get
        {
            if (MatchmakingController.engagement is not { } war) return true;
            var target = war.GetEngagementGroupUserByUserId(
                MatchmakingController.engagementGroupUserTarget?.UserId ?? 0);
            var isMate = target?.EngagementGroupId == war.PlayerEngagementGroupUser?.EngagementGroupId;
            return war.DurationRemaining > 0 && !isMate;
        }
    }

    /// <summary>
    /// Whether legendary battles are left for today. They come first, and their opponents can't be turned down.
    /// </summary>
    internal static bool IsLegendaryDay => PvPButtonPanel.IsLegendary && Self.DailyPVPAttacksAvailable;

    private void ShowNextPrice()
    {
        var cost = Self.SearchPrice;
        matchmakingKeepLookingCostIcon.Object.Active = cost is { quantity: > 0 };
        matchmakingKeepLookingButtonText.Text = cost is { quantity: > 0 }
            ? cost.quantity.ToString(System.Globalization.CultureInfo.InvariantCulture)
            : "Next".Translate();
        if (cost is { quantity: > 0 })
            matchmakingKeepLookingCostIcon.SetImageSprite(cost.GetSpriteForReward(), nativeSize: false);
    }

    private void ShowNotice(bool isReplay)
    {
        battleNoticeText.Text = isReplay ? "" : NoticeText();
        battleNotice.Active = battleNoticeText.Text.Length > 0;
    }

    private static string NoticeText()
    {
        if (BattleManager.currentBattleType == BattleType.Friendly)
            return "This is a friendly challenge. No ammo will be used, no loot or xp rewards.".Translate();
        // Battles of a fleet war bring no experience, so no bonus applies.
        var item =
            MatchmakingController.engagementGroupUserTarget == null ? Battles.selectedBattleItem?.ItemDesign : null;
        return item?.ItemSubType == ItemSubType.IncreaseXPReward
            ? "This battle has a {0}% bonus XP reward applied.".Filled(item.EnhancementValue)
            : "";
    }

    private void ExplainHazard()
    {
        if (Battles.currentBattle?.Background is { } place)
            AlertController.ShowAlert(place.HazardTitle, place.HazardDescription);
    }

    private void CancelBattleButtonClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        searchTimerStarted = false;
        MatchmakingController.Instance.OrNull()?.CancelBattle();
    }

    private static void FadeIn(Button button)
    {
        var group = button.Object.GetOrAdd<OpacityGroup>();
        button.Object.Active = true;
        button.Interactable = true;
        group.Alpha = 0;
        group.FadeTo(1, FadeSeconds);
    }
}
