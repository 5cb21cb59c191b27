/*
 * Decides whether the chosen war game can be joined, what the next attempt costs, and starts the
 * battle. CheckButtonStates relies on currentAttempts, so that has to be set for the same game
 * first. JoinChallenge asks about the ship, compares the player's Vorazir with the fee and calls
 * Create, which requests the battle and passes it to MatchStart.
 */
using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

public sealed partial class WarGamesEventTab
{
    private void CheckButtonStates(ChallengeDesign game)
    {
        var isMet = game.RequirementsMet;
        rewardPanel.Active = isMet;
        requirementsPanel.Object.Active = !isMet;
        joinButton.Interactable = isMet && !game.IsExpired;
        // Reads the button's state, so it has to follow the line that sets it.
        attemptsText.Color = joinButton.Interactable ? Color.White : Markup.Red;
        if (!isMet) requirementsPanel.InitializeRequirementsDisplay(game.RequirementSets);
        var isFree = IsNextFree(game);
        joinIcon.Object.Active = isFree;
        feeIcon.Active = !isFree;
        joinText.Text = isFree ? "Battle".Translate().Capitals() : game.EntryFee.ToString(CultureInfo.InvariantCulture);
        attemptsText.Text = AttemptsText(game);
    }

    /// <summary>A game has some free attempts. Each further one costs the fee.</summary>
    private bool IsNextFree(ChallengeDesign game) => currentAttempts < game.Lives;

    private string AttemptsText(ChallengeDesign game)
    {
        // Unmet requirements are reported before expiry, so a finished game whose requirements are
        // not met shows the former.
        if (!game.RequirementsMet) return "Requirements Not Met".Translate();
        if (game.IsExpired) return "Event Expired".Translate();
        // With 3 lives, 0 attempts are lime, 1 and 2 yellow, and 3 or more red, when the fee
        // applies.
        var attemptsColor = "yellow";
        if (!IsNextFree(game)) attemptsColor = "red";
        else if (currentAttempts < 1) attemptsColor = "lime";
        return "Attempts".Translate().WithValue($"<color={attemptsColor}>{currentAttempts}</color>/{game.Lives}");
    }

    private void JoinChallenge()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        if (selectedChallenge is not { } game) return;
        ShipReadiness.AskArmed(() =>
        {
            // The balance matters only once the free attempts are used up. With 3 lives and 3
            // attempts made, a fee of 10 needs at least 10 Vorazir.
            if (!IsNextFree(game) && UserManager.Vorazir < game.EntryFee)
                SharedManager.ShowInsufficientVorazirDialogue(game.EntryFee.ToVorazirObject());
            else Create(game);
        });
    }

    /// <summary>Begins a battle. It changes the ladder, so the known one is forgotten.</summary>
    private void Create(ChallengeDesign game)
    {
        // Button and list are locked while the request runs. A refusal unlocks them; a success
        // leaves them locked, as the battle follows.
        joinButton.Interactable = false;
        eventsContainer.CatchesPointer = false;
        // Only the time of the last update is removed. Without it GetChallengeLadder asks the
        // server instead of reusing the stored ladder.
        Challenges.lastUserChallengeUpdateDatesDict.Remove(game.ChallengeDesignId);
        Challenges.CreateChallengeBattle(game.ChallengeDesignId, error =>
        {
            // A player who has since closed the panel must not be taken into the battle.
            if (!this.IsAlive() || Object.GetAbove<MenuPanel>() is not { isShown: true })
            {
                BattleManager.Instance.currentBattle = null;
                return;
            }
            if (error == null)
            {
                MatchStart.Challenge(BattleManager.Instance.currentBattle!);
                return;
            }
            joinButton.Interactable = true;
            eventsContainer.CatchesPointer = true;
            AlertController.ShowRefusal(error);
        });
    }

    private void RewardInfoButtonClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        // Until the ladder has come, the first rank is marked.
        if (selectedChallenge is { } game)
            MenuPanelController.Open<WarGamesRewardsMenuPanel>(panel => panel.UpdateChallengeRewards(game,
                    Challenges.challengeRankDict.GetValueOrDefault(game.ChallengeDesignId, defaultValue: 1)),
                "Events/WarGamesRewardsMenuPanel");
    }
}
