/*
 * Carries out the player's choices about the shown ship by sending requests to the managers and
 * acting on their replies. A scan runs from ScanEnemyShip to ScanSuccess, and the static
 * isScanning flag keeps a second scan or a new search from starting meanwhile. A new search fades
 * the old ship out before StartEnemySearch removes it. An ordinary attack shows the transition
 * first and asks for the battle as its end action, while an engagement asks first and shows the
 * transition once accepted. Refusals appear in an alert, and closing it decides where the player
 * goes next.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>What the player does with the shown ship: scan it, look for another, attack, leave.</summary>
public sealed partial class OpponentView
{
    /// <summary>Opens the hull, and shows exactly what there is to win.</summary>
    public void ScanEnemyShip()
    {
        if (matches.TargetQvUser is not { } user || MatchmakingController.isScanning) return;
        SoundManager.Instance.PlaySound("Click.ogg");
        // Does more than block a second press: ShipInitializationComplete reads it to drop the old
        // ship, show the rooms without the growing animation and leave the panel alone, and then
        // clears it.
        MatchmakingController.isScanning = true;
        var done = new QVSDownloadObjectCompletionHandler<InspectData>(Object, ScanSuccess);
        // A star battle counts here only while inspectedUserId is 0, the same test by which
        // UpdateUI tells a match from a ship that is only being looked at.
        var isTournament = Battle is { IsStarBattle: true } && MatchmakingController.inspectedUserId == 0;
        if (Battle is { } battle)
            ShipManager.Instance.ScanShip<QVBattleShip>(user.Id, battle.BattleId, isTournament, done);
        else ShipManager.Instance.ScanShip<QVMainShip>(user.Id, battleId: 0, isTournament, done);
        // Doesn't depend on the reply: the flag and the panel change now, and ScanSuccess finishes
        // the animation when the data is there.
        matches.shipScanned = true;
        inspectUI.ScanShip(matches.targetShipEntity);
    }

    /// <summary>
    /// Runs for a failed scan as well; the view is then left as soon as the alert is closed.
    /// </summary>
    private void ScanSuccess(InspectData? data, string message, bool success, ErrorCode errorCode)
    {
        if (success)
        {
            matches.InspectSuccess(data, message: "", success: true, ErrorCode.NoError);
            inspectUI.FinishScanAnimation();
        }
        else AlertController.ShowAlert("Oops".Translate(), message, isError: true, closeAction: () =>
        {
            // Only the server knows whether the scan was paid for, so the home scene asks for the player's balance.
            HomeScene.refreshOnReturn = true;
            ReturnToMainScene();
        });
    }

    public void SearchForAnotherEnemy()
    {
        if (MatchmakingController.isScanning) return;
        SoundManager.Instance.PlaySound("Click.ogg");
        // With no battle both ids are null and compare as equal, so the search goes on and only
        // the rejection is skipped.
        var declined = Battle?.BattleId;
        MatchStart.Afford(Object, () =>
        {
            // The time to decide may run out while the player buys what the search costs. This opponent is gone then.
            if (Battle?.BattleId != declined) return;
            if (declined is { } battle) Battles.RejectBattle(battle, endAction: null, markAsRejected: false);
            RestartEnemySearch();
        });
    }

    private void RestartEnemySearch()
    {
        inspectUI.ResetMatchmakingUI(showCancelButton: true);
        FadeOutAllShipEntities();
        var next = new CompletionHandler(Object, StartEnemySearch);
        scene.completionHandlers.Add(next);
        // Leaves time for the fade: FadeOutAllShipEntities takes 1 on the map and 0.5 elsewhere,
        // so a shorter delay would remove the ship while it is still shrinking.
        Motion.After(this, IsOnMap ? 1 : 0.6, next.Invoke);
    }

    private void StartEnemySearch()
    {
        // A flag left set would make ShipInitializationComplete treat the next opponent as scanned
        // and show the rooms.
        MatchmakingController.isScanning = false;
        inspectUI.SetAnimateString("SEARCHING", animate: true);
        matches.RemoveAllShipEntities();
        matches.StartEnemySearch();
    }

    public void StartBattleButtonClicked()
    {
        // The flag is static and StartDebugMode may have set it, so an ordinary start has to clear
        // it.
        BattleFrameController.debugMode = false;
        // Only a live battle against an admin's ship, outside an engagement, needs the question.
        // With no battle at all the pattern matches too, and AttackEnemyShip then shows its error.
        if (MatchmakingController.engagementGroupUserTarget != null
            || Battle is not { isReplay: false, DefendingQvUser.IsAdmin: true })
        {
            AttackEnemyShip();
            return;
        }
        var warning = "You are about to attack a developer-owned ship. It may contain elements not common in normal opponents.".Translate();
        AlertController.ShowOptionPanel($"<color=red>{"WARNING!".Translate()}</color>",
            $"{warning}\n\n{"Are you sure you want to attack?".Translate()}", yes =>
            {
                if (yes) AttackEnemyShip();
            });
    }

    public void StartDebugMode()
    {
        // Set before the attack begins. This way in also skips the question about an admin's ship.
        BattleFrameController.debugMode = true;
        AttackEnemyShip();
    }

    /// <summary>Shows both opponents; then the battle begins, unless something else comes first.</summary>
    public void TriggerBattleTransition(Action? endAction) =>
        AlertController.ToggleVSTransitionScreen(show: true, Battle,
            endAction ?? (() => scene.LoadNextScene(nameof(GameSceneName.BattleScene))));

    private void AttackEnemyShip()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        // An engagement goes before a current battle, but it needs both the player's own entry and
        // a chosen target.
        if (MatchmakingController.engagement is { PlayerEngagementGroupUser: { } self } fight
            && MatchmakingController.engagementGroupUserTarget is { } target)
        {
            inspectUI.ResetMatchmakingUI(showCancelButton: false);
            inspectUI.Fade(alpha: 0);
            Battles.CreateEngagementBattle(fight.EngagementId, self.EngagementGroupUserId, target.EngagementGroupUserId,
                new(Object, EngagementBattleAccepted));
        }
        else if (Battle is { } battle)
        {
            inspectUI.ResetMatchmakingUI(showCancelButton: false);
            inspectUI.Fade(alpha: 0);
            // A replay needs no acceptance: null makes TriggerBattleTransition load the battle
            // scene itself. Otherwise BattleAccepted loads it. On the map, 12 star searches with a
            // reduction of 5 leave 7, while 3 leave 0 and not -2.
            TriggerBattleTransition(battle.isReplay ? null : () =>
            {
                // A long search for stars may bring better opponents. On the map a battle uses up only a part of that.
                if (battle.IsStarBattle) BattleManager.starBattleSearches = IsOnMap
                    ? Math.Max(0, BattleManager.starBattleSearches - FeatureManager.tournamentSearchParameterReduction)
                    : 0;
                Battles.AcceptBattle(new(Object, BattleAccepted), battle.BattleId,
                    Battles.GetSelectedBattleItemDesignIdOrZero());
            });
        }
        else AlertController.ShowReloadAlert("An error has occurred.".Translate(), "Error");
    }

    private void BattleAccepted(string message, bool success, ErrorCode errorCode, string source)
    {
        if (success)
        {
            // Cleared only on success, so after a refusal the chosen item is still there for the
            // next AcceptBattle.
            Battles.selectedBattleItem = null;
            scene.LoadNextScene(nameof(GameSceneName.BattleScene));
            return;
        }
        AlertController.ShowAlert("Oops".Translate(), message, isError: true, closeAction: () =>
        {
            // The transition was shown before the battle was asked for, so a refusal has to take
            // it away again.
            AlertController.ToggleVSTransitionScreen(show: false);
            if (errorCode is not (ErrorCode.Warning or ErrorCode.NonCriticalError))
            {
                AlertController.ForceDisconnect(clearCache: false);
                return;
            }
            // Undoes the fade of AttackEnemyShip, or the next search would run behind an invisible
            // panel. Only the two mild error codes get this far.
            inspectUI.Fade(alpha: 1);
            if (BattleManager.currentBattleType == BattleType.PVP) RestartEnemySearch();
            else scene.ExitInspect();
        });
    }

    private void EngagementBattleAccepted(string message, bool success, ErrorCode errorCode, string source)
    {
        // Unlike in BattleAccepted, the item is given up whatever the reply. No transition has
        // been started yet, so a refusal has none to hide.
        Battles.selectedBattleItem = null;
        if (success) TriggerBattleTransition(endAction: null);
        else AlertController.ShowAlert("Oops".Translate(), message, isError: true, closeAction: () =>
        {
            if (errorCode is ErrorCode.Warning or ErrorCode.NonCriticalError) scene.ExitInspect();
            else AlertController.ForceDisconnect(clearCache: false);
        });
    }

    public void ReturnToMainScene()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        scene.ExitInspect();
    }
}
