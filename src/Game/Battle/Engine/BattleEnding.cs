using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// How a battle ends: a hull is lost, the attacker flees, or time runs out. Decides the outcome, has it recorded, and
/// shows it.
/// </summary>
[StepState]
public sealed class BattleEnding(BattleFrameController frames)
{
    internal const int NoEscape = -1;
    private const float EscapeSeconds = 3.5f;

    /// <summary>
    /// The step in which the attacker's order to flee is carried out, or <see cref="NoEscape"/>. The next step decides
    /// whether the escape succeeds. A battle that runs again knows it from the start.
    /// </summary>
    [NotState] public int escapeFrame { get; internal set; } = NoEscape;

    [NotState] public bool surrenderConfirmed { get; private set; }

    /// <summary>A destroyed ship is being dealt with. A second one changes nothing.</summary>
    public bool gameOver { get; private set; }

    private bool escapeFailed;
    [LivesWithOwner] private ShipBattleEntity? asksForRevival;
    [NotState] private int revivesUsed;

    /// <summary>The step in which the attacker's order to flee was carried out is over.</summary>
    private bool IsFleeing => escapeFrame > 0 && frames.currentFrame > escapeFrame;

    /// <summary>The last frame that counts. An escape doesn't count the steps in which it was decided.</summary>
    internal int EndFrame => (IsFleeing ? escapeFrame : frames.currentFrame) - 1;

    /// <summary>The part of the defender's hull that is left.</summary>
    private double HullLeft => frames.defendingShipEntity.Hp / frames.defendingShipEntity.MaxHp;

    private static BattleController Battle => BattleController.Instance!;

    /// <summary>Forgets the last battle. The frame of the escape stays: a replay has read it from its log.</summary>
    internal void Begin()
    {
        escapeFailed = false;
        surrenderConfirmed = false;
        gameOver = false;
        asksForRevival = null;
        revivesUsed = 0;
    }

    public void TimeoutEvent()
    {
        Halt();
        BattleLessons.DropTutorial();
        var battle = frames.CurrentBattle!;
        if (battle.isReplay)
        {
            if (ReportIfVerifying(OutcomeType.Draw)) return;
            Battle.End.ShowTimeout(showResults: true);
            frames.StopBattle(finalize: false, OutcomeType.Draw, verifyReplay: true);
            return;
        }
        var now = SharedManager.CurrentTime();
        frames.defendingShipEntity.QVShip.UpdateDate = now;
        frames.attackingShipEntity.QVShip.UpdateDate = now;
        battle.OutcomeType = OutcomeType.Draw;
        EndUndecided(battle, Battle.End.ShowTimeout);
        BattleLedger.CalculateItemUsedResult(frames);
        if (battle.ChallengeDesign != null)
        {
            Battle.End.SetChatUIState(false);
            Battle.End.ShowChallengeResults();
        }
        frames.StopBattle(finalize: true, OutcomeType.Draw, verifyReplay: false);
    }

    /// <summary>Carries out the attacker's order to flee. In a replay the viewer leaves.</summary>
    public void AbortMission()
    {
        if (frames.currentFrame <= 0 || surrenderConfirmed) return;
        if (frames.CurrentBattle is not { isReplay: true })
        {
            ConfirmSurrender();
            return;
        }
        frames.StopBattle(finalize: false, OutcomeType.Playing, verifyReplay: false);
        Battle.End.Leave("Returning from battle...".Translate());
    }

    public void ConfirmSurrender()
    {
        AlertController.HideOptionPanel();
        surrenderConfirmed = true;
        escapeFrame = frames.currentFrame;
        foreach (var command in frames.allBattleCommands)
        {
            if (command.CommandType == BattleCommandType.Escape) command.Frame = escapeFrame;
        }
    }

    public void CheckSurrender()
    {
        if (IsFleeing) Surrender();
    }

    /// <summary>Decides whether the escape succeeds. The present step is finished in any case.</summary>
    public void Surrender()
    {
        Halt();
        var ship = frames.attackingShipEntity;
        var chance = ship.GetEscapeProbability(frames.defendingShipEntity);
        Battle.Camera.Focus(ship);
        var fails = ShipBattleEntity.CheckReactorsCritical(ship)
            || frames.GetRandomNumber(escapeFrame, frames.CurrentBattle!.RandomSeed, 100, useCount: false) >= chance;
        if (fails)
        {
            escapeFailed = true;
            ship.EscapeShake(success: false);
            ship.QVShip.Hp = 0;
            ship.Hp = 0;
            Battle.End.ShowDefeatText();
            frames.Run(GameOver(ship, EscapeSeconds));
        }
        else
        {
            ship.EscapeShake(success: true);
            frames.Run(Retreat());
        }
        ship.QVShip.UpdateDate = SharedManager.CurrentTime(checkBattleTime: true);
    }

    public void EscapeEvent()
    {
        Halt();
        var battle = frames.CurrentBattle!;
        if (battle.isReplay)
        {
            if (ReportIfVerifying(OutcomeType.AttackerRetreated)) return;
            Battle.End.ShowEscape(showResults: true);
            frames.StopBattle(finalize: false, OutcomeType.AttackerRetreated, verifyReplay: true);
            return;
        }
        battle.OutcomeType = OutcomeType.AttackerRetreated;
        BattleLedger.CalculateItemUsedResult(frames);
        EndUndecided(battle, Battle.End.ShowEscape);
        frames.StopBattle(finalize: true, OutcomeType.AttackerRetreated, verifyReplay: false);
    }

    /// <summary>Ends the battle by an escape, unless the ship was destroyed in its last step.</summary>
    private IEnumerator<Wait> Retreat()
    {
        yield return Wait.Seconds(EscapeSeconds);
        yield return Wait.Until(() => !frames.battlePause);
        if (!gameOver && !frames.battleAlreadyEnded) EscapeEvent();
    }

    public void ShipDestroyed(ShipBattleEntity ship)
    {
        ship.QVShip.Hp = 0;
        ship.Hp = 0;
        ship.QVShip.UpdateDate = SharedManager.CurrentTime(checkBattleTime: true);
        frames.Run(GameOver(ship, delay: 0));
    }

    /// <summary>
    /// Asks, after the present step, whether an item is to save the
    /// ship. A battle that runs again finds the answer in its log.
    /// </summary>
    public void AskToUseRevive(ShipBattleEntity ship)
    {
        // A ship whose escape has failed is already lost.
        if (!escapeFailed) asksForRevival = ship;
    }

    public void ReviveConfirm(bool yes, ShipBattleEntity ship, QVItem? item)
    {
        if (yes && item != null)
        {
            frames.AddCommand(ship, ship, BattleCommandType.UseItem, item.ItemDesignId);
            Revive(ship, item);
        }
        else ShipDestroyed(ship);
        frames.battlePause = false;
    }

    internal void AnswerReviveQuestion()
    {
        if (asksForRevival is not { } ship) return;
        asksForRevival = null;
        if (!frames.IsRerun)
        {
            frames.battlePause = true;
            Battle.Hud.AskToUseRevive(ship);
            return;
        }
        // The answer is the log's next order to use an item. Those from more than two steps ago are passed over.
        var used = ship.manualCommands.Where(c => c.CommandType == BattleCommandType.UseItem).Skip(revivesUsed)
            .FirstOrDefault(c => c.Frame >= frames.currentFrame - 2);
        if (used != null && ItemOf(used, ship) is { } item)
        {
            revivesUsed++;
            Revive(ship, item);
        }
        else ShipDestroyed(ship);
    }

    /// <summary>The item that the order names, or another one that can save the ship.</summary>
    private static QVItem? ItemOf(QVCommand order, ShipBattleEntity ship) =>
        ship.QVShip.GetItemByItemDesignId(order.ItemDesignId)
            is { Quantity: > 0, ItemDesign.ItemSubType: ItemSubType.Revive } named
                ? named
                : ship.ReviveItem;

    private static void Revive(ShipBattleEntity ship, QVItem item)
    {
        item.Quantity--;
        if (item.Quantity < 1 && item is QVBattleItem spent) ship.QVBattleShip.QVBattleItems.Remove(spent);
        ship.ReviveShip();
    }

    /// <summary>Decides, records and shows the outcome, unless an item saves the ship first.</summary>
    public IEnumerator<Wait> GameOver(ShipBattleEntity defeatedShip, float delay)
    {
        if (gameOver) yield break;
        gameOver = true;
        BattleFrameController.battleRunning = false;
        frames.StopServerHandler();
        Battle.Hud.allowInput = false;
        AlertController.HideWaitPanel();
        // The running step is finished first, and an open question is answered.
        yield return Wait.Frame;
        while (frames.battlePause) yield return Wait.Frame;
        if (defeatedShip.QVShip.ConvertedHp > 0)
        {
            gameOver = false;
            BattleFrameController.battleRunning = true;
            Battle.Hud.allowInput = true;
            if (frames.CurrentBattle is { isReplay: false }) frames.StartServerHandler();
            yield break;
        }
        AlertController.HideOptionPanel();
        if (delay > 0) yield return Wait.Seconds(delay);
        if (frames.CurrentBattle is not { } battle) yield break;
        defeatedShip.Defeated();
        var outcome = defeatedShip == frames.defendingShipEntity ? OutcomeType.AttackerWon : OutcomeType.DefenderWon;
        if (battle.isReplay) EndReplay(outcome);
        else EndFight(battle, outcome);
    }

    private void EndReplay(OutcomeType outcome)
    {
        var xpGains = frames.CurrentBattle!.AttackerWinXPResult;
        ShowOutcome(frames.CurrentBattle, outcome, xpGains + VipBonus(xpGains));
        if (!ReportIfVerifying(outcome)) frames.StopBattle(finalize: false, outcome, verifyReplay: true);
    }

    /// <summary>Reports the outcome to the server on a client that only verifies battles. False on others.</summary>
    private bool ReportIfVerifying(OutcomeType outcome)
    {
        if (!Configuration.IsBattleVerificationUser) return false;
        frames.CompleteServerSyncTest(outcome, failedTest: false);
        return true;
    }

    private void EndFight(QVBattle battle, OutcomeType outcome)
    {
        battle.OutcomeType = outcome;
        var xpGains = battle.AttackerWinXPResult;
        if (battle.LeagueType == LeagueType.Legendary)
        {
            battle.InitializeLegendaryResult(HullLeft);
            xpGains = battle.LegendaryResult!.AttackerWinXPResult;
        }
        var xpBonus = VipBonus(xpGains);
        battle.AttackerWinXPResult += xpBonus;
        if (battle.LegendaryResult is { } legendary) legendary.AttackerWinXPResult += xpBonus;

        var winner = outcome == OutcomeType.AttackerWon ? frames.attackingShipEntity : frames.defendingShipEntity;
        if (battle is { IsLive: false, ChallengeDesign: { } challenge })
            BattleLedger.CountChallenge(challenge, HasWon(battle, outcome));
        if (HasWon(battle, outcome)) winner.GainExperience(xpGains + xpBonus);
        ShowOutcome(battle, outcome, xpGains + xpBonus);
        if (battle.BattleType != BattleType.Friendly) BattleLedger.Book(frames, battle, outcome, xpGains, xpBonus);
        frames.attackingShipEntity.QVShip.UpdateDate = SharedManager.CurrentTime();
        frames.StopBattle(finalize: true, outcome, verifyReplay: false);
        Battle.Hud.UpdatePlayerStatusUI();
        Battle.Hud.UpdateEnemyStatusUI();
    }

    private static int VipBonus(int xpGains) => CurrentPlayer.Instance.User is { IsVIP: true } ? xpGains / 2 : 0;

    /// <summary>
    /// Whether the player has won. In a battle that the player only watches, the attacker's side counts.
    /// </summary>
    private static bool HasWon(QVBattle battle, OutcomeType outcome) =>
        battle.IsDefense ? outcome == OutcomeType.DefenderWon : outcome == OutcomeType.AttackerWon;

    private void ShowOutcome(QVBattle battle, OutcomeType outcome, int exp)
    {
        var hasAttackerWon = outcome == OutcomeType.AttackerWon;
        Battle.Camera.Focus(hasAttackerWon ? frames.defendingShipEntity : frames.attackingShipEntity);
        if (!Configuration.IsBattleVerificationUser)
        {
            if (HasWon(battle, outcome))
            {
                Battle.End.ShowVictory();
                Battle.End.AnimateExpText(exp);
            }
            else Battle.End.ShowDefeat(showButtons: battle.ChallengeDesign == null);
        }
        if (battle.ChallengeDesign == null)
        {
            if (!battle.isReplay && outcome == OutcomeType.DefenderWon && !HasWon(battle, outcome))
                BattleLessons.DropSecondLesson();
            return;
        }
        Battle.End.SetChatUIState(false);
        Battle.End.ShowChallengeResults();
    }

    private void Halt()
    {
        BattleFrameController.battleRunning = false;
        frames.StopServerHandler();
        Battle.Hud.SetBattleButtonsState(false);
        Battle.Hud.ClearInputUI();
    }

    /// <summary>Shows a draw or a retreat. In the legendary league even these bring rewards.</summary>
    private void EndUndecided(QVBattle battle, Action<bool> show)
    {
        var isLegendary = battle.LeagueType == LeagueType.Legendary;
        if (isLegendary) battle.InitializeLegendaryResult(HullLeft);
        show(isLegendary);
        if (isLegendary) BattleLedger.WinResult(frames, xpGains: 0, xpBonus: 0);
    }
}
