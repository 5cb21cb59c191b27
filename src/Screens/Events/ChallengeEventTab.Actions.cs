/*
 * Handles the buttons of the challenge page: join, fight and collect. Joining goes through
 * JoinChallenge to JoinComplete, whose refresh then chooses the next button from the player's
 * record. Fighting leads to the galaxy, a live search or a new battle, and collecting either opens
 * the reward scene or just ends the challenge. Requests to the server put up a wait panel, which
 * their callback takes down before it shows anything else.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

public sealed partial class ChallengeEventTab
{
    private void JoinButtonClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        if (currentChallenge is not { } challenge) return;
        // The obstacle is checked before the fee, so a player who can't enter isn't asked to get
        // more currency. A fee equal to the balance is accepted.
        if (JoinObstacle(challenge) is { } reason)
            AlertController.ShowAlert("Challenge Completed".Translate(), reason.Translate());
        else if (challenge.JoiningFee > UserManager.Vorazir)
            SharedManager.ShowInsufficientVorazirDialogue(challenge.JoiningFee.ToVorazirObject());
        else
        {
            AlertController.ShowWaitPanel("Please wait...".Translate());
            ChallengeManager.Instance.JoinChallenge(challenge.ChallengeDesignId, JoinComplete);
        }
    }

    private void JoinComplete(QVServerMessage? error)
    {
        AlertController.HideWaitPanel();
        // A refusal leaves the page as it was; only a successful entry refreshes it.
        if (error != null)
        {
            AlertController.ShowRefusal(error);
            return;
        }
        RefreshChallengeUI();
    }

    private void MatchButtonClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        // The map needs no armed ship, so it is handled first. For the others the challenge is
        // captured here, and a refresh during the question can't swap it for another.
        if (currentChallenge is { ChallengeType: ChallengeType.GalaxyMap }) GoToGalaxyScene();
        else if (currentChallenge is { } challenge) ShipReadiness.AskArmed(() => MatchConfirmed(challenge));
    }

    internal static void GoToGalaxyScene()
    {
        MenuPanelController.CloseAllMenuPanels();
        // A missing transition controller counts as "map not visible", so the button is still
        // pressed. If the map is already there, closing the panels is enough.
        if (GalaxyTransitionController.Instance.OrNull()?.IsGalaxyMapVisible != true)
            MainSceneUIManager.Instance.OrNull()?.GalaxyButtonClicked();
    }

    /// <summary>
    /// An AI challenge creates no battle here: its panel searches for an opponent. The other kinds
    /// ask the server for a battle, and without an error currentBattle is expected to be set.
    /// </summary>
    private void MatchConfirmed(ChallengeDesign challenge)
    {
        if (challenge.ChallengeType == ChallengeType.AI)
        {
            MenuPanelController.Open<LiveMatchPanel>(panel => panel.Search(challenge), "Events/LiveMatchPanel");
            return;
        }
        AlertController.ShowWaitPanel("Please wait...".Translate());
        ChallengeManager.Instance.CreateChallengeBattle(challenge.ChallengeDesignId, static error =>
        {
            AlertController.HideWaitPanel();
            if (error != null) AlertController.ShowRefusal(error);
            else MatchStart.Challenge(BattleManager.Instance.currentBattle!);
        });
    }

    /// <summary>Ends a challenge without a new win, so that there is no prize to be shown.</summary>
    private void End(int challenge)
    {
        AlertController.ShowWaitPanel("Please wait...".Translate());
        ChallengeManager.Instance.CollectChallengeReward(challenge, (error, _) =>
        {
            AlertController.HideWaitPanel();
            // Unlike joining, this refreshes after an error too.
            if (error != null) AlertController.ShowRefusal(error);
            RefreshChallengeUI();
        });
    }

    private void CollectButtonClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        // With 3 wins of which 3 are paid there is nothing new, so the challenge ends without the
        // reward scene.
        if (!HasNewWins)
        {
            End(Player.ChallengeDesignId);
            return;
        }
        // The server notes the same when the next scene asks it for the rewards.
        Player.LastChallengeDesignId = Player.ChallengeDesignId;
        // Cleared only after the id was copied to LastChallengeDesignId, by which the page still
        // finds the wins and what was paid for them. From here on the scene has to be told the
        // challenge, as the player's record no longer names it.
        Player.ChallengeDesignId = 0;
        RewardCollectionSceneController.Open(currentChallenge);
    }
}
