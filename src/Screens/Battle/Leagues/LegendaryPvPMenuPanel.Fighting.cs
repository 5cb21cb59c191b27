/*
 * Leads from the match button into a battle. After the readiness check, StartPvPMatch either turns
 * to the ordinary search, when the day's battles are used up, or requests a battle;
 * BattleDataAcquired then has its pictures downloaded, and AssetsLoaded moves on to the battle
 * scene. isStartingPvP holds the panel open from the request on, and only a failed request
 * releases it.
 */
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Starts the next battle.</summary>
public sealed partial class LegendaryPvPMenuPanel
{
    private bool isStartingPvP;

    /// <summary>Closes the panel, but not while a battle is beginning: it already counts.</summary>
    public override void CloseMenu()
    {
        if (!isStartingPvP) base.CloseMenu();
    }

    private void MatchButtonClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        ShipReadiness.AskArmed(StartPvPMatch);
    }

    private void StartPvPMatch()
    {
        if (BattlesLeft == 0)
        {
            // isStartingPvP stays false on this path, so the CloseMenu in the callback really
            // closes the panel.
            MatchStart.Afford(Object, () =>
            {
                pvpAction?.Invoke();
                CloseMenu();
            });
            return;
        }
        // Set before the request goes out, together with the disabled button, so that a second
        // click can't ask for another battle.
        isStartingPvP = true;
        matchButton.Interactable = false;
        AlertController.ShowWaitPanel("Please wait...".Translate());
        var battles = BattleManager.Instance;
        battles.CreateAndAcceptBattle((int)ShipManager.Instance.PlayerShip!.ConvertedHp,
            battles.GetSelectedBattleItemDesignIdOrZero(), new(Object, BattleDataAcquired));
    }

    private void BattleDataAcquired(QVServerMessage? error)
    {
        AlertController.HideWaitPanel();
        // An answer without an error but also without a current battle counts as a failure, and
        // the alert then has an empty message.
        if (error == null && BattleManager.Instance.currentBattle is { } battle)
        {
            AlertController.StartAssetDownload(MatchPictures.Of(battle), endAction: AssetsLoaded);
            return;
        }
        // Undone on failure only, so the player can try again or leave.
        isStartingPvP = false;
        matchButton.Interactable = true;
        AlertController.ShowAlert("Oops".Translate(), error?.Message ?? "", isError: true, closeAction: () =>
        {
            // The server may have begun the battle although its answer got lost. A new login takes it up again.
            if (error is { ErrorCode: ErrorCode.CriticalError } or { HasNoAnswer: true }) SharedManager.ForceRestart();
        });
    }

    private static void AssetsLoaded(bool success)
    {
        if (!success)
        {
            AlertController.ShowReloadAlert("An error has occurred.".Translate(), "Error");
            return;
        }
        BattleManager.Instance.selectedBattleItem = null;
        AlertController.ToggleVSTransitionScreen(show: true, BattleManager.Instance.currentBattle,
            static () => GameController.CurrentSceneController?.LoadNextScene(nameof(GameSceneName.BattleScene)));
    }
}
