using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>The ends of a battle without a wreck: time runs out, or the attacker flees.</summary>
public sealed partial class BattleFrameController
{
    private const float EscapeSeconds = 3.5f;

    /// <summary>
    /// The step in which the attacker's order to flee was carried out;
    /// −1 for none. The next step decides whether the escape succeeds.
    /// </summary>
    [NotState] public int escapeFrame { get; private set; } = -1;

    [NotState] public bool surrenderConfirmed { get; private set; }

    private bool escapeFailed;

    public void TimeoutEvent()
    {
        Halt();
        DropTutorial();
        var battle = CurrentBattle!;
        if (battle.isReplay)
        {
            if (Verified(OutcomeType.Draw)) return;
            Battle.End.ShowTimeout(true);
            StopBattle(false, OutcomeType.Draw, true);
            return;
        }
        attackingShipEntity.QVShip.UpdateDate = defendingShipEntity.QVShip.UpdateDate = SharedManager.CurrentTime();
        battle.OutcomeType = OutcomeType.Draw;
        EndLegendary(battle, Battle.End.ShowTimeout);
        CalculateItemUsedResult();
        if (battle.ChallengeDesign != null)
        {
            Battle.End.SetChatUIState(false);
            Battle.End.ShowChallengeResults();
        }
        StopBattle(true, OutcomeType.Draw, false);
    }

    /// <summary>Carries out the attacker's order to flee. In a replay the viewer leaves.</summary>
    public void AbortMission()
    {
        if (currentFrame <= 0 || surrenderConfirmed) return;
        if (CurrentBattle is not { isReplay: true })
        {
            ConfirmSurrender();
            return;
        }
        StopBattle(false, OutcomeType.Playing, false);
        Battle.End.Leave("Returning from battle...".Translate());
    }

    public void ConfirmSurrender()
    {
        AlertController.HideOptionPanel();
        surrenderConfirmed = true;
        escapeFrame = currentFrame;
        foreach (var command in allBattleCommands)
        {
            if (command.CommandType == BattleCommandType.Escape) command.Frame = escapeFrame;
        }
    }

    public void CheckSurrender()
    {
        if (escapeFrame > 0 && currentFrame > escapeFrame) Surrender();
    }

    /// <summary>Decides whether the escape succeeds. The present step is finished in any case.</summary>
    public void Surrender()
    {
        Halt();
        var ship = attackingShipEntity;
        var chance = ship.GetEscapeProbability(defendingShipEntity);
        Battle.Camera.Focus(ship);
        if (ShipBattleEntity.CheckReactorsCritical(ship)
            || GetRandomNumber(escapeFrame, CurrentBattle!.RandomSeed, 100, false, 0, 0) >= chance)
        {
            escapeFailed = true;
            ship.EscapeShake(false);
            ship.Hp = ship.QVShip.Hp = 0;
            Battle.End.ShowDefeatText();
            Run(GameOver(ship, EscapeSeconds));
        }
        else
        {
            ship.EscapeShake(true);
            Run(Retreat());
        }
        ship.QVShip.UpdateDate = SharedManager.CurrentTime(true);
    }

    public void EscapeEvent()
    {
        Halt();
        var battle = CurrentBattle!;
        if (battle.isReplay)
        {
            if (Verified(OutcomeType.AttackerRetreated)) return;
            Battle.End.ShowEscape(true);
            StopBattle(false, OutcomeType.AttackerRetreated, true);
            return;
        }
        battle.OutcomeType = OutcomeType.AttackerRetreated;
        CalculateItemUsedResult();
        EndLegendary(battle, Battle.End.ShowEscape);
        StopBattle(true, OutcomeType.AttackerRetreated, false);
    }

    /// <summary>Ends the battle by an escape, unless the ship was destroyed in its last step.</summary>
    private IEnumerator<Wait> Retreat()
    {
        yield return Wait.Seconds(EscapeSeconds);
        yield return Wait.Until(() => !battlePause);
        if (!gameOver && !battleAlreadyEnded) EscapeEvent();
    }

    private void Halt()
    {
        battleRunning = false;
        StopServerHandler();
        Battle.Hud.SetBattleButtonsState(false);
        Battle.Hud.ClearInputUI();
    }

    /// <summary>Shows a draw or a retreat. In the legendary league even these bring rewards.</summary>
    private void EndLegendary(QVBattle battle, Action<bool> show)
    {
        var isLegendary = battle.LeagueType == LeagueType.Legendary;
        if (isLegendary) battle.InitializeLegendaryResult(defendingShipEntity.Hp / defendingShipEntity.MaxHp);
        show(isLegendary);
        if (isLegendary) WinResult(0, 0);
    }
}
