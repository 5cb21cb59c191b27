using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Into the next battle, or out of the day.</summary>
public sealed partial class LegendaryPvPMenuPanel
{
    private bool isStartingPvP;

    /// <summary>Not while a battle begins: it counts already.</summary>
    public override void CloseMenu()
    {
        if (!isStartingPvP) base.CloseMenu();
    }

    private void MatchButtonClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        ShipReadiness.Ask(ShipManager.Instance.PlayerShip, StartPvPMatch);
    }

    private void StartPvPMatch()
    {
        if (Left == 0)
        {
            CloseMenu();
            pvpAction?.Invoke();
            return;
        }
        isStartingPvP = true;
        matchButton.Interactable = false;
        AlertController.ShowWaitPanel("Please wait...".Translate());
        var battles = BattleManager.Instance;
        battles.CreateAndAcceptBattle((int)ShipManager.Instance.PlayerShip!.ConvertedHp, battles.GetSelectedBattleItemDesignIdOrZero(), new(Object, BattleDataAcquired));
    }

    private void BattleDataAcquired(QVServerMessage? error)
    {
        AlertController.HideWaitPanel();
        if (error == null)
        {
            BattleManager.Instance.selectedBattleItem = null;
            AlertController.ToggleVSTransitionScreen(true, BattleManager.Instance.currentBattle, static () => GameController.CurrentSceneController?.LoadNextScene(nameof(GameSceneName.BattleScene)));
            return;
        }
        isStartingPvP = false;
        matchButton.Interactable = true;
        AlertController.ShowAlert("Oops".Translate(), error.Message, isError: true, closeAction: () =>
        {
            if (error.ErrorCode == ErrorCode.CriticalError) SharedManager.ForceRestart();
        });
    }

    private void CollectButtonClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        collectButton.Interactable = false;
        UserManager.Instance.CollectDailyLegendaryRewards(Answered);
    }

    private void OptoutButtonClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        if (Self.DailyPVPAttacks > 0)
        {
            AlertController.ShowAlert("Opt-Out".Translate(), "You cannot opt-out if you have already completed any Legend League PvP battles for the day.".Translate());
            return;
        }
        AlertController.ShowOptionPanel("Opt-Out".Translate(), "You will not be able to participate in Legend League PvP for the rest of the day once you opt-out. Are you sure you want to opt-out of Legend League PvP?".Translate(), yes =>
        {
            if (yes) UserManager.Instance.OptOutLegendaryLeague(Answered);
        });
    }

    private void Answered(QVServerMessage? failure)
    {
        collectButton.Interactable = true;
        if (failure != null) AlertController.ShowAlert("Oops".Translate(), failure.Message, isError: true);
        UpdateUI();
    }
}
