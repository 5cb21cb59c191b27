/*
 * Takes the server's answer to a chosen step and carries the story to its end.
 * MissionEventSelected is the callback: a refusal or a missing battle stops there, a battle or an
 * adventure is started, a vote stays in the scene, and other steps go through EndWith. That
 * finalises the battle, and FinalizeBattleComplete goes on, by way of the rewards if there are
 * some, to new points, closing lines and the way out. missionBattle and missionEvent carry the
 * state between these calls.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Where a chosen step leads, and how a story ends.</summary>
public sealed partial class StorySceneController
{
    private const string NoOrders = "<UserCommands><Commands></Commands></UserCommands>";

    public VictoryPanel victoryPanel = null!;
    public DefeatPanel defeatPanel = null!;
    public Label syncText = null!;
    public Button gameOverButton = null!;

    /// <summary>Goes where the chosen step leads.</summary>
    private void MissionEventSelected(QVBattle? battle, QVMissionEvent? step, QVServerMessage? message,
        ErrorCode errorCode, List<VoteResult> results, Vote? vote)
    {
        if (!this.IsAlive()) return;
        AlertController.ToggleTransitionScreen(show: false);
        if (message != null)
        {
            Refused(message, errorCode);
            return;
        }
        // Comes before missionEvent is replaced, so it gets the step held until now, not the one
        // in the answer.
        MissionGains.ReportPrice(missionEvent);
        missionBattle = battle;
        // An answer without a step keeps the one already held.
        missionEvent = step ?? missionEvent;
        if (battle == null || missionEvent is not { } chosen)
        {
            ShowFailure();
            return;
        }
        // True only for a mission the player chose, and only if the step is not a battle.
        HomeScene.returnToGalaxyView = !isSurpriseMission && chosen.MissionEventType != MissionEventType.Battle;
        // The staff can try a single step. The story wasn't opened then, and its overlay is still there.
        if (startTransitionOverlay.Object.Active)
        {
            startTransitionOverlay.Object.Active = false;
            storyPanel.Alpha = 1;
        }
        switch (chosen.MissionEventType)
        {
            case MissionEventType.Battle: MatchStart.Mission(battle, chosen); break;
            case MissionEventType.Adventure: MatchStart.Adventure(battle, chosen); break;
            case MissionEventType.Votes:
                // SendVote locked this button while the answer was awaited.
                returnButton.Interactable = true;
                SetVotes(results, vote);
                Tell(chosen.StartDescriptionTexts);
                break;
            default: EndWith(battle, chosen); break;
        }
    }

    /// <summary>Shows what a lost story took.</summary>
    public void ShowDefeat()
    {
        if (missionBattle is not { } battle) return;
        defeatPanel.ShowDefeat("", showLosses: true);
        MissionGains.Lose(battle, MissionGains.Lost);
        var ship = ShipManager.Instance.PlayerShip;
        defeatPanel.ShowStoryLosses(ship?.TotalMinerals ?? 0, ship?.TotalGas ?? 0, mineralCapacity: 0, gasCapacity: 0,
            battle);
    }

    private void EndWith(QVBattle battle, QVMissionEvent step)
    {
        // With both buttons hidden, the player can't leave by them while the battle is being
        // finalised.
        returnButton.Object.Active = false;
        continueButton.Object.Active = false;
        battle.OutcomeType = OutcomeType.AttackerWon;
        syncText.Object.Active = true;
        // Nothing was fought, so the orders are an empty command list. The outcome is set
        // beforehand because the battle is handed over here.
        BattleManager.Instance.FinaliseBattle(battle, attackingShipHp: 0, NoOrders, clientResultString: null,
            evaluateBattleReport: false, new(Object, FinalizeBattleComplete));
        if (step.RewardItems.Count > 0)
        {
            storyPanel.FadeTo(0, FadeTime);
            // The panel is the one for victories, but this reward needed no battle.
            victoryPanel.ShowVictory([], [], "Rewards");
            victoryPanel.victoryImage.Object.Active = false;
            victoryPanel.AnimateVictoryRewards(MissionGains.Take(battle, step, MissionGains.OfStory));
        }
        else MissionManager.Instance.CompleteMissionEvent(step);
    }

    private void FinalizeBattleComplete(string message, bool success, ErrorCode errorCode, string source)
    {
        syncText.Object.Active = false;
        if (!success)
        {
            AlertController.ShowAlert("Oops".Translate(), message, isError: true, closeAction: () =>
                LoadNextScene(nameof(GameSceneName.LoadingScene), "Returning from mission...".Translate()));
            return;
        }
        // An active panel means EndWith had rewards to show, and they stay until the player goes
        // on. Otherwise the points follow at once.
        if (victoryPanel.Object.Active)
        {
            gameOverButton.Object.Active = true;
            victoryPanel.GoOn = GameOverButtonClicked;
        }
        else ShowNewPoints(ShowStoryEnd);
    }

    private void GameOverButtonClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        gameOverButton.Object.Active = false;
        // A tap on what is fading out would lead on once more.
        var rewards = victoryPanel.Object.GetOrAdd<OpacityGroup>();
        rewards.CatchesPointer = false;
        rewards.FadeTo(0, FadeTime).Then(() => victoryPanel.Object.Active = false);
        ShowNewPoints(ShowStoryEnd);
    }

    /// <summary>The closing lines, then the way out; at once if nothing is left to say.</summary>
    private void ShowStoryEnd()
    {
        // Covers a missing step as well as one without closing lines.
        if (missionEvent is not { EndDescriptionTexts: { Count: > 0 } lines })
        {
            ReturnToMainScene();
            return;
        }
        // Set before the lines start, so the teller's callback at their end finds the story marked
        // as ending.
        endStory = true;
        // EndWith faded this panel out if there were rewards.
        storyPanel.FadeTo(1, FadeTime);
        Tell(lines);
    }
}
