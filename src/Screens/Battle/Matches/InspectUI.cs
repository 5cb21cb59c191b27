/*
 * Shows whose ship is on screen and connects the panel's buttons to the scene. UpdateInspectUI
 * stores the target, fills the panel for a ship that is only looked at and leaves the scan button
 * off until EnableInspectButtons. ShowTarget writes name, captain, face and alliance, and also
 * serves found opponents and scan results. Clicks that concern the scene go on to Opponent, which
 * has to be set before the first of them.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The panel over another ship: whose it is and, for an opponent, what there is to win.</summary>
public sealed partial class InspectUI : Component
{
    private const double FadeSeconds = 0.5;

    /// <summary>Stands for the trophies, which only a scan reveals.</summary>
    private const string UnknownTrophies = "???";

    public SceneObject targetInfoPanel = null!;
    public Image targetFace = null!;
    public Label targetNameText = null!;
    public Label targetShipText = null!;
    public Label targetCaptainText = null!;
    public SceneObject targetAlliancePanel = null!;
    public Image targetAllianceIcon = null!;
    public Label targetAllianceText = null!;
    public SceneObject inspectButtonsPanel = null!;
    public Button backButton = null!;
    public Button toggleViewButton = null!;
    public Button reportPlayerButton = null!;
    public OpponentLoot targetStatsPanel = null!;
    public StreakPanel pvpRewardPanel = null!;
    public StarbasePanel starbase = null!;

    /// <summary>
    /// UpdateInspectUI sets this together with targetUser. RevealMatchInfo, SeesRoomsUnscanned and
    /// ReportPlayer work on whatever the two hold, so they must be set before a scan ends.
    /// </summary>
    private QVShip? targetShip;
    private QVUser? targetUser;

    /// <summary>The part of the scene that does what the panel's buttons say.</summary>
    [NotCopied] public OpponentView Opponent { get; set; } = null!;

    private static BattleManager Battles => BattleManager.Instance;
    private static QVUser Self => UserManager.Instance.user;

    /// <summary>
    /// Whether the player has an item that would make a victory bring more, and can use it: not in a replay, nor while
    /// a situation is active.
    /// </summary>
    public static bool CanUseBattleItems =>
        SituationManager.Instance.GetActiveSituations().Count == 0 && Battles.currentBattle is not { isReplay: true }
            && ShipManager.Instance.PlayerShip is { } ship && ship.ItemsBelongingToShip.Exists(static item =>
                item is { QuantityAvailable: > 0, ItemDesign.IsBattleItem: true });

    protected override void OnCreated()
    {
        // SetAnimateString uses this without a null check, so it must exist before any search
        // begins.
        matchmakingMiddleScreenTextAni = matchmakingMiddleScreenText.Object.GetOrAdd<GSAnimateText>();
        matchmakingMiddleScreenTextAni.TextComp = matchmakingMiddleScreenText;
        var usual = SpriteDesign.ByKey("OpponentButton");
        var active = SpriteDesign.ByKey("OpponentButtonActive");
        var disabled = SpriteDesign.ByKey("OpponentButtonDisabled");
        foreach (var button in (Button[])
        [
            backButton, toggleViewButton, scanButton, matchmakingCancelButton, matchmakingKeepLookingButton,
            matchmakingStartBattleButton
        ])
        {
            // A button without an image of its own keeps its look and still gets the sprites for
            // its states.
            button.Object.Get<Image>().OrNull()?.SetImageSprite(usual, nativeSize: false, ImageKind.Sliced);
            SharedManager.SetImageSpriteStates(button, active, disabled, active, active);
        }
    }

    /// <summary>Shows another player's ship, only to look at.</summary>
    public void UpdateInspectUI(QVShip ship, QVUser user)
    {
        // Comes first because ShowScanButton, further down, reads both fields to decide whether
        // the rooms are open anyway.
        targetShip = ship;
        targetUser = user;
        Show(inspectButtonsPanel, isShown: MatchmakingController.inspectedUserId != 0);
        ShowTarget(ship, user, trophies: null);
        var fighter = MatchmakingController.engagementGroupUserTarget;
        // In a fleet war the power score takes the place of the trophies, and a starbase has no
        // trophies to show.
        targetStatsPanel.ShowOwned(fighter != null || StarbasePanel.IsStarbase(ship, user) ? null : user.ShownTrophy,
            fighter?.PowerScore);
        targetStatsPanel.Object.Active = !StarbasePanel.IsOwn(ship, user);
        toggleViewButton.Object.Active = false;
        starbase.Show(ship, user);
        ShowScanButton();
        // The other buttons appear a moment later, and would do so in the middle of a scan. So this one waits for them.
        scanButton.Interactable = false;
    }

    /// <summary>Shows the way back, and lets the player scan: the ship is only looked at, not fought.</summary>
    public void EnableInspectButtons()
    {
        Show(inspectButtonsPanel, isShown: true);
        Show(matchmakingButtonsPanel, isShown: false);
        backButton.Interactable = true;
        // After a press hasScanned is true, so the button stays off even if this runs during the
        // scan.
        scanButton.Interactable = CanAffordScan && !hasScanned;
    }

    public void HandleEscapeButtonPress()
    {
        if (TutorialManager.ShortcutsDisabled) return;
        // Takes one step per press: open donations close first, then the search is cancelled, and
        // only then does the back button count. A cancel button that is switched off, as during a
        // scan, is passed over.
        if (starbase.CloseDonations()) return;
        if (matchmakingCancelButton.IsRunning && matchmakingCancelButton.Interactable) matchmakingCancelButton.Click();
        else if (backButton.IsRunning && backButton.Interactable) backButton.Click();
    }

    public void Fade(float alpha) => Object.GetOrAdd<OpacityGroup>().FadeTo(alpha, FadeSeconds);

    /// <param name="trophies">Null if they aren't shown at all.</param>
    private void ShowTarget(QVShip ship, QVUser user, string? trophies)
    {
        // An unnamed ship goes by its owner's name. Plain has to run before the colour tags are
        // added, or it would process them as well.
        var name = Markup.Plain(ship.ShipName.Length > 0 ? ship.ShipName : user.ShownName);
        if (user.IsAdmin) name = $"<color=red>{name}</color>";
        else if (user.IsCommunityManager) name = $"<color=magenta>{name}</color>";
        targetNameText.Text = trophies == null ? name : "{0}(<color=yellow>{1}</color>)".Filled(name, trophies);
        targetShipText.Text = "{0} Lv.{1}".Filled(ship.ShipDesign?.ShipDesignName, ship.ShipDesign?.ShipLevel);
        // Stays empty if the captain's name would only repeat the ship's.
        targetCaptainText.Text = user.Name == ship.ShipName ? "" : Markup.Plain(user.Name);
        // Without a face of their own, the user gets the picture of the first captain among the
        // crew.
        targetFace.SetImageSprite(user.Face
                ?? ship.Characters.FirstOrDefault(static member => member.IsCaptain)?.CharacterDesign?.ProfileSprite,
            nativeSize: false);
        // An AllianceId of 0 means no alliance; text and icon are still written below, but inside
        // a hidden panel.
        targetAlliancePanel.Active = user.AllianceId != 0;
        targetAllianceText.Text = Markup.Plain(user.AllianceName);
        targetAllianceIcon.SetImageSprite(user.AllianceSprite, nativeSize: false);
        targetAllianceIcon.Object.Active = user.AllianceSprite != null;
        targetInfoPanel.Active = true;
        reportPlayerButton.Object.Active = user.UserType is not (UserType.Mission or UserType.Unverified);
    }

    private static void Show(SceneObject panel, bool isShown)
    {
        // Without this check, a repeated call would set a visible panel back to transparent and
        // fade it in again. Hiding takes effect at once, and so does showing a panel that has no
        // OpacityGroup.
        if (panel.Active == isShown) return;
        panel.Active = isShown;
        if (!isShown || panel.Get<OpacityGroup>() is not { } group) return;
        group.Alpha = 0;
        group.FadeTo(1, FadeSeconds);
    }

    private void ReportPlayer() => AlertController.ShowOptionPanel("Report".Translate(),
        "Do you want to report this player for inappropriate username?".Translate(), () =>
        {
            // Runs on the player's consent and reads the target then, not when the question opens.
            if (targetShip is { } ship) SharedManager.ReportPlayerName(ship.ShipName);
        });

    /// <summary>
    /// These handlers hold no logic and don't check Interactable, so whatever must block a click
    /// has to switch off the button or be tested in Opponent.
    /// </summary>
    private void BackClicked() => Opponent.ReturnToMainScene();
    private void ToggleViewClicked() => Opponent.ToggleShipView();
    private void ScanClicked() => Opponent.ScanEnemyShip();
    private void NextClicked() => Opponent.SearchForAnotherEnemy();
    private void AttackClicked() => Opponent.StartBattleButtonClicked();
    private void DebugClicked() => Opponent.StartDebugMode();
}
