/*
 * Closes an adventure along two strands: FinalizeBattle sends the outcome to the server, and Show
 * fills the victory or defeat panel. The fields finalizing and endTapped join the strands again,
 * because the server's answer and the player's tap can come in either order. Both call EndPhase,
 * and the later of the two finds both conditions met and raises Finished. FinalizeBattle also
 * brings up the panel and its button, so a surrender before the fight can do without Show.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The result of an adventure, on its way to the server and on the screen.</summary>
public sealed class AdventureEnd : Component
{
    /// <summary>
    /// isOver stays set after the first report, whereas finalizing falls back once the server has
    /// accepted it.
    /// </summary>
    private bool finalizing, endTapped, isOver;

    public VictoryPanel victoryPanel = null!;
    public DefeatPanel defeatPanel = null!;
    public SceneObject syncText = null!;
    public Button gameOverButton = null!;

    /// <summary>The server knows of it, and the player has seen it.</summary>
    public Signal Finished { get; } = new();

    private static QVBattle CurrentBattle => BattleManager.Instance.currentBattle!;
    private static QVMissionEvent Step => BattleManager.Instance.missionEvent!;

    /// <summary>Tells the server; the player can leave once it has answered.</summary>
    public void FinalizeBattle(AdventureBattle adventure, OutcomeType outcome, string commands)
    {
        // A later call, such as one from a blow that lands after a surrender, must not overwrite
        // the first outcome or send a second one.
        if (isOver) return;
        isOver = true;
        finalizing = true;
        CurrentBattle.OutcomeType = outcome;
        Object.Active = true;
        gameOverButton.Object.Active = true;
        var survivors = outcome == OutcomeType.AttackerWon
            ? string.Join(',', adventure.LivingPlayerCharacters().Select(static figure => figure.Id))
            : "";
        BattleManager.Instance.FinaliseBattle(CurrentBattle, attackingShipHp: 0, commands, survivors,
            evaluateBattleReport: false,
            new QVSDownloadCompletionHandler(Object, (message, success, _, _) =>
            {
                // On failure finalizing stays true, so EndPhase holds Finished back and a tap on
                // the button leaves the sync text showing.
                if (!success)
                {
                    AlertController.ShowReloadAlert(message);
                    return;
                }
                if (outcome == OutcomeType.AttackerWon) MissionGains.ReportItems(Step);
                // This answer has brought what the home scene would ask for.
                HomeScene.refreshOnReturn = false;
                // Has to fall before EndPhase, which would otherwise hold Finished back from a
                // player who has already tapped.
                finalizing = false;
                syncText.Active = false;
                EndPhase();
            }));
    }

    public void Show(AdventureBattle adventure, OutcomeType outcome)
    {
        var survivors = adventure.LivingPlayerCharacters();
        var chosen = adventure.selectedCharacterEntities;
        // The fallen are found by subtraction: if two of three chosen figures are alive, the third
        // is listed. Crew that stayed on the shelf is not counted as lost.
        var fallen =
            chosen.Where(figure => !survivors.Contains(figure)).Select(static figure => figure.Character).ToList();
        if (outcome == OutcomeType.AttackerWon)
        {
            victoryPanel.ShowVictory([.. survivors.Select(static figure => figure.Character)], fallen);
            WinResult();
        }
        else defeatPanel.ShowDefeat("ALL CREW ARE KIA, LETS REGROUP AND TRY AGAIN!".Translate(), showLosses: false,
            fallen, adventure.LivingEnemyCharacters().MaxBy(static enemy => enemy.Hp)?.Character);
    }

    /// <summary>
    /// Completes the step and shows its gains, from the stock before them; the server's own numbers come with its
    /// reply.
    /// </summary>
    private void WinResult()
    {
        var battle = CurrentBattle;
        var ship = ShipManager.Instance.PlayerShip;
        // A member gets half of the experience on top, so 240 points bring a bonus of 120.
        var isMember = UserManager.Instance.user is { IsVIP: true };
        // Without a ship there is no stock to count from, so the step is not completed here and no
        // rewards are animated.
        if (ship == null) return;
        MissionManager.Instance.CompleteMissionEvent(Step);
        MissionGains.Report(battle, MissionGains.OfCrew);
        victoryPanel.AnimateVictoryRewards(new(battle, Step)
        {
            OriginalMinerals = ship.TotalMinerals, OriginalGas = ship.TotalGas, MineralCapacity = ship.MineralCapacity,
            GasCapacity = ship.GasCapacity,
            Minerals = battle.AttackerWinMineralsResult, Gas = battle.AttackerWinGasResult,
            XpGains = battle.AttackerWinXPResult, XpVipBonus = isMember ? battle.AttackerWinXPResult / 2 : 0,
        });
    }

    private void GameOverButtonClicked()
    {
        endTapped = true;
        gameOverButton.Object.Active = false;
        // The text appears just when the tap has come before the server's answer.
        syncText.Active = finalizing;
        EndPhase();
    }

    private void EndPhase()
    {
        if (endTapped && !finalizing) Finished.Raise();
    }
}
