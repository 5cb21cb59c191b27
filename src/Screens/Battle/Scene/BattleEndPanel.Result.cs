using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The result on its way to the server, and the way home.</summary>
public sealed partial class BattleEndPanel
{
    public Button continueButton = null!;
    public SceneObject syncing = null!;

    private bool isPending, isCounted, mayLeave, wantsToLeave, isHeld;
    private string? failure;

    public void StartFinalizeBattle() => isPending = true;

    public void FinalizeBattle(QVBattle battle, string manualCommands)
    {
        // A practice battle has no id, and the server knows nothing of it.
        if (battle.BattleId == 0)
        {
            isPending = false;
            return;
        }
        var hull = BattleMath.ToInt(Own.QVShip.ConvertedHp);
        BattleManager.Instance.FinaliseBattle(battle, hull, manualCommands, clientResultString: "",
            evaluateBattleReport: true, new QVSDownloadCompletionHandler(Object, (message, success, _, _) =>
            {
                isPending = false;
                if (!success) failure = message;
                else
                {
                    // This answer has brought what the home scene would ask for.
                    HomeScene.refreshOnReturn = false;
                    isCounted = true;
                    if (ShipManager.Instance.PlayerShip is { } ship && ship.ShipId == Own.QVShip.ShipId)
                        result.Correct(ship);
                    ShowChallengeResults();
                    ShowWaitingGoods(battle);
                }
                if (wantsToLeave || failure != null) GoHome();
            }));
    }

    /// <summary>Ships of the map leave their goods at the star, not in the stores.</summary>
    private void ShowWaitingGoods(QVBattle battle)
    {
        // One captain may fly several ships on the map. The goods belong to the ship that was in this battle.
        var marker = GalaxyManager.Instance.galaxyMap.GetAllSystemMarkers().Find(each =>
            each.ShipIds.Contains(battle.DefendingShipId) && each.CompletionValueRemaining == 0
                && each.CompletionDate >= battle.BattleDate);
        if (marker is not { IsCollected: false, IsCollectable: true, Rewards: { Count: > 0 } rewards }) return;
        result.Say("Waiting at {0} on the map: {1}".Filled(
            Designs.Find<StarSystemDesign>(marker.NextStarSystemId)?.StarSystemTitle, QVResourceGroup.Listed(rewards)));
    }

    /// <summary>Opens something over the result, and keeps the player here until it is closed.</summary>
    public void WaitFor(Action<Action> open)
    {
        isHeld = true;
        if (HasEnded && !isSeen) afterBurst += Open;
        else Open();

        void Open() => open(() =>
        {
            isHeld = false;
            if (this.IsAlive() && wantsToLeave) GoHome();
        });
    }

    /// <summary>A watched battle is left by its own controls.</summary>
    public void EnableGameOverButton()
    {
        ShowChallengeResults();
        mayLeave = BattleManager.Instance.currentBattle is not { isReplay: true };
        ShowWayHome();
    }

    /// <summary>
    /// Called by a key and by the button, which appears while a ship bursts and then brings the result.
    /// </summary>
    public void GoOn()
    {
        if (!continueButton.IsRunning) return;
        if (isSeen) GoHome();
        else ShowResult();
    }

    /// <summary>In a lesson the button waits for the result, since the lesson is about both.</summary>
    private void ShowWayHome() =>
        continueButton.Object.Active = mayLeave && !wantsToLeave && (isSeen || !TutorialManager.tutorialing);

    /// <summary>Leads back to where the battle was begun.</summary>
    public void Leave(string message) => Scene.LoadNextScene(nameof(GameSceneName.MainScene), message);

    /// <summary>Pressed too early, the button gives way to a sign that the result is on its way.</summary>
    private void GoHome()
    {
        ShowResult();
        wantsToLeave = true;
        continueButton.Object.Active = false;
        syncing.Active = isPending;
        if (isPending || isHeld) return;
        // The server has the orders of the battle. A new login finishes what is missing there.
        if (failure is { } text)
            AlertController.ShowAlert("Oops".Translate(), text, isError: true,
                closeAction: static () => Scene.LoadNextScene(nameof(GameSceneName.LoadingScene)));
        else Leave("Returning from battle...".Translate());
    }
}
