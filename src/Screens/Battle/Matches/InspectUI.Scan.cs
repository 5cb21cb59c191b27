using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A scan opens the rooms, and shows exactly what there is to win.</summary>
public sealed partial class InspectUI
{
    public Label scanHint = null!;
    public Button scanButton = null!;
    public Label scanButtonText = null!;
    public Image scanEffect = null!;
    public StatusBarPanel targetHpPanel = null!;

    /// <summary>Set from the press on, while the answer is still awaited.</summary>
    private bool hasScanned;

    private static bool CanAffordScan => Self.Credits >= Prices.Scan;

    /// <summary>Shows what a scan has found out.</summary>
    public void RevealMatchInfo()
    {
        hasScanned = true;
        scanHint.Object.Active = false;
        scanButton.Object.Active = false;
        if (targetShip is not { } ship || targetUser is not { } user) return;
        ShowTarget(ship, user, user.ShownTrophy.ToString(CultureInfo.InvariantCulture));
        targetHpPanel.Object.Active = true;
        targetHpPanel.InitBar(StatusBarPanel.BarType.Hull, (int)(ship.MaxHp / 100));
        if (Battles.currentBattle is not { } battle || MatchmakingController.inspectedUserId != 0) return;
        toggleViewButton.Object.Active = true;
        targetStatsPanel.ShowScanned(battle);
    }

    /// <param name="shipEntity">Unused: the ship is rebuilt from the scan's answer.</param>
    public void ScanShip(ShipEntity? shipEntity)
    {
        matchmakingCancelButton.Interactable = false;
        matchmakingKeepLookingButton.Interactable = false;
        matchmakingStartBattleButton.Interactable = false;
        scanButton.Interactable = false;
        hasScanned = true;
        if (Battles.currentBattle is { } battle && (battle.ChallengeDesign == null || battle.isReplay))
            matchmakingTimerEndDate = matchmakingTimerEndDate.AddSeconds(MoreTimeAfterScan);
        Run(ScanAnimation(), "Scan");
    }

    public void FinishScanAnimation()
    {
        matchmakingKeepLookingButton.Interactable = true;
        matchmakingStartBattleButton.Interactable = true;
        matchmakingCancelButton.Interactable = true;
        scanEffect.Object.Active = false;
        RevealMatchInfo();
    }

    /// <summary>A scan costs something; fleet mates and their starbase are open anyway.</summary>
    private void ShowScanButton()
    {
        scanButtonText.Text = $"{"Scan".Translate()} {Prices.Scan}";
        scanButtonText.Color = CanAffordScan ? Color.White : Markup.Red;
        var isShown = BattleManager.replayId == 0 && !hasScanned && !SeesRoomsUnscanned
            && QVResearch.IsCompleted(ShipManager.ScanResearch);
        scanHint.Object.Active = isShown;
        scanButton.Object.Active = isShown;
    }

    /// <summary>
    /// Members see their fleet's starbase without a scan. From ensign on they also see each other's rooms, but not in
    /// legendary battles. While such battles are left for today, a mate's ship counts as closed here, even if the
    /// player only looks at it.
    /// </summary>
    private bool SeesRoomsUnscanned
    {
        get
        {
            var isMate = Self.AllianceId != 0 && targetUser?.AllianceId == Self.AllianceId;
            if (targetShip is { } ship && targetUser is { } user && StarbasePanel.IsStarbase(ship, user)) return isMate;
            return isMate && Self.AllianceMembership >= AllianceMembership.Ensign && !IsLegendaryDay;
        }
    }

    /// <summary>A beam that sweeps until the answer is in.</summary>
    private IEnumerator<Wait> ScanAnimation()
    {
        const float Sweep = 0.5f;
        scanEffect.Object.Active = true;
        try
        {
            for (var narrow = true; scanEffect.Object.Active; narrow = !narrow)
            {
                scanEffect.Object.ScaleTo(new(narrow ? 0.01f : 1, 1, 1), Sweep).With(Ease.Linear);
                yield return Wait.Seconds(Sweep);
            }
        }
        finally
        {
            scanEffect.Object.Active = false;
        }
    }
}
