using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The result, on its way to the server and on the screen, and the last words.</summary>
public sealed partial class AdventureSceneController
{
    private const double LastWordsSeconds = 0.6;

    private bool finalizing, endTapped, isOver;

    public SceneObject endPanel = null!;
    public VictoryPanel victoryPanel = null!;
    public DefeatPanel defeatPanel = null!;
    public SceneObject syncText = null!;
    public Button gameOverButton = null!;
    public StoryTeller storyEndPanel = null!;

    /// <summary>The chosen crew in its order, as the server wants it.</summary>
    private string ManualCommandsString
    {
        get
        {
            var orders = Battle.selectedCharacterEntities.Select(static (figure, index) =>
                string.Create(CultureInfo.InvariantCulture,
                    $"<Command Index=\"{index}\" CommandType=\"SelectCharacter\" Frame=\"0\" CharacterId=\"{figure.Id}\" />"));
            return $"<UserCommands><Commands>{string.Concat(orders)}</Commands></UserCommands>";
        }
    }

    public void End(OutcomeType outcome)
    {
        controlPanel.Object.Active = false;
        HideSelectTargetPanel();
        FinalizeBattle(outcome);
        var survivors = Battle.LivingPlayerCharacters();
        var chosen = Battle.selectedCharacterEntities;
        var fallen =
            chosen.Where(figure => !survivors.Contains(figure)).Select(static figure => figure.Character).ToList();
        viewPort.Active = false;
        if (outcome == OutcomeType.AttackerWon)
        {
            victoryPanel.ShowVictory([.. survivors.Select(static figure => figure.Character)], fallen);
            WinResult(survivors);
        }
        else defeatPanel.ShowDefeat("ALL CREW ARE KIA, LETS REGROUP AND TRY AGAIN!".Translate(), showLosses: false,
            fallen, Battle.LivingEnemyCharacters().MaxBy(static enemy => enemy.Hp)?.Character);
    }

    private void FinalizeBattle(OutcomeType outcome)
    {
        if (isOver) return;
        isOver = true;
        finalizing = true;
        CurrentBattle.OutcomeType = outcome;
        endPanel.Active = gameOverButton.Object.Active = true;
        var survivors = outcome == OutcomeType.AttackerWon
            ? string.Join(',', Battle.LivingPlayerCharacters().Select(static figure => figure.Id))
            : "";
        BattleManager.Instance.FinaliseBattle(CurrentBattle, 0, ManualCommandsString, survivors, false,
            new QVSDownloadCompletionHandler(Object, (message, success, _, _) =>
            {
                if (!success)
                {
                    AlertController.ShowReloadAlert(message);
                    return;
                }
                if (outcome == OutcomeType.AttackerWon) MissionGains.ReportItems(Step);
                HomeScene.refreshOnReturn = false;
                finalizing = false;
                syncText.Active = false;
                EndPhase();
            }));
    }

    /// <summary>Shown from the stock before the gains; the server's own numbers come with its reply.</summary>
    private void WinResult(List<CharacterAdventureEntity> survivors)
    {
        var battle = CurrentBattle;
        var ship = ShipManager.Instance.PlayerShip;
        var isMember = UserManager.Instance.user is { IsVIP: true };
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
        (endTapped, gameOverButton.Object.Active, syncText.Active) = (true, false, finalizing);
        EndPhase();
    }

    /// <summary>Leaves the fight's end once the server knows of it and the player has seen it.</summary>
    private void EndPhase()
    {
        if (endTapped && !finalizing) ShowNewPoints(GoOn);
    }

    private void GoOn()
    {
        if (CurrentBattle.OutcomeType != OutcomeType.AttackerWon
            || Step.EndDescriptionTexts is not { Count: > 0 } texts)
        {
            Leave();
            return;
        }
        endPanel.Get<OpacityGroup>()!.FadeTo(0, FadeSeconds).Then(() => endPanel.Active = false);
        viewPort.Active = false;
        storyEndPanel.Object.Active = true;
        storyEndPanel.Tell(texts, onLeft: () =>
        {
            storyEndPanel.Get<OpacityGroup>()!.FadeTo(0, FadeSeconds);
            After(LastWordsSeconds, Leave);
        });
    }

    private void Leave()
    {
        HomeScene.noWarpAnimation = true;
        LoadNextScene(nameof(GameSceneName.MainScene), "Returning from mission...".Translate());
    }
}
