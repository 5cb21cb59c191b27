using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>The end of a battle by the loss of a hull.</summary>
public sealed partial class BattleFrameController
{
    /// <summary>A destroyed ship is being dealt with. A second one changes nothing.</summary>
    public bool gameOver { get; private set; }

    [LivesWithOwner] private ShipBattleEntity? asksForRevival;
    [NotState] private int revivesUsed;

    public void ShipDestroyed(ShipBattleEntity ship)
    {
        ship.Hp = ship.QVShip.Hp = 0;
        ship.QVShip.UpdateDate = SharedManager.CurrentTime(true);
        Run(GameOver(ship, 0));
    }

    /// <summary>
    /// Asks, after the present step, whether an item is to save the
    /// ship. A battle that runs again finds the answer in its log.
    /// </summary>
    public void AskToUseRevive(ShipBattleEntity ship)
    {
        if (!escapeFailed) asksForRevival = ship;
    }

    public void ReviveConfirm(bool yes, ShipBattleEntity ship, QVItem? item)
    {
        if (yes && item != null)
        {
            AddCommand(ship, ship, BattleCommandType.UseItem, item.ItemDesignId, true, true);
            Revive(ship, item);
        }
        else ShipDestroyed(ship);
        battlePause = false;
    }

    private void AnswerReviveQuestion()
    {
        if (asksForRevival is not { } ship) return;
        asksForRevival = null;
        if (!IsRerun)
        {
            battlePause = true;
            Battle.Hud.AskToUseRevive(ship);
            return;
        }
        var used = ship.manualCommands.Where(c => c.CommandType == BattleCommandType.UseItem).Skip(revivesUsed)
            .FirstOrDefault(c => c.Frame >= currentFrame - 2);
        if (used != null && (ship.QVShip.GetItemByItemDesignId(used.ItemDesignId) is { Quantity: > 0,
                ItemDesign.ItemSubType: ItemSubType.Revive } named
            ? named
            : ship.ReviveItem) is { } item)
        {
            revivesUsed++;
            Revive(ship, item);
        }
        else ShipDestroyed(ship);
    }

    private static void Revive(ShipBattleEntity ship, QVItem item)
    {
        item.Quantity--;
        if (item.Quantity < 1 && item is QVBattleItem spent) ship.QVBattleShip.QVBattleItems.Remove(spent);
        ship.ReviveShip();
    }

    /// <summary>Decides, books and shows the outcome, unless an item saves the ship first.</summary>
    public IEnumerator<Wait> GameOver(ShipBattleEntity defeatedShip, float delay)
    {
        if (gameOver) yield break;
        gameOver = true;
        battleRunning = false;
        StopServerHandler();
        Battle.Hud.allowInput = false;
        AlertController.HideWaitPanel();
        // The running step is finished first, and an open question is answered.
        yield return Wait.Frame;
        while (battlePause) yield return Wait.Frame;
        if (defeatedShip.QVShip.ConvertedHp > 0)
        {
            gameOver = false;
            battleRunning = true;
            Battle.Hud.allowInput = true;
            if (CurrentBattle is { isReplay: false }) StartServerHandler();
            yield break;
        }
        AlertController.HideOptionPanel();
        if (delay > 0) yield return Wait.Seconds(delay);
        if (CurrentBattle is not { } battle) yield break;
        defeatedShip.Defeated();
        var outcome = defeatedShip == defendingShipEntity ? OutcomeType.AttackerWon : OutcomeType.DefenderWon;
        if (battle.isReplay) EndReplay(outcome);
        else EndFight(battle, outcome);
    }

    private void EndReplay(OutcomeType outcome)
    {
        var xpGains = CurrentBattle!.AttackerWinXPResult;
        ShowOutcome(CurrentBattle, outcome, xpGains + VipBonus(xpGains));
        if (!Verified(outcome)) StopBattle(false, outcome, true);
    }

    /// <summary>Reports the outcome to the server on a client that only verifies battles, and shows nothing.</summary>
    private bool Verified(OutcomeType outcome)
    {
        if (!Configuration.IsBattleVerificationUser) return false;
        CompleteServerSyncTest(outcome, false);
        return true;
    }
}
