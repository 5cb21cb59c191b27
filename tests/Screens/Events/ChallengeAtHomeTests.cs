using Quorvane.Engine;
using Quorvane.Game;
using Quorvane.Kit;

namespace Quorvane.Screens.Tests;

/// <summary>On 4 March 2026 "Rush Hour" runs: five wins before three losses.</summary>
public sealed class ChallengeAtHomeTests : IDisposable
{
    private readonly HomeGame game = new();

    /// <summary>A new ship has nothing to shoot with.</summary>
    public ChallengeAtHomeTests()
    {
        game.Ask("/TestService/Fly?captain=Zero");
        game.ComeBackAfter(TimeSpan.Zero);
    }

    public void Dispose() => game.Dispose();

    private static QVUser Player => UserManager.Instance.user;

    [Fact]
    public void From_the_free_entry_to_the_rewards()
    {
        Open();
        game.Click("FREE");
        Assert.Equal((22002, 0, 0), (Player.ChallengeDesignId, Player.ChallengeWins, Player.ChallengeLosses));
        for (var fights = 1; Player.ChallengeLosses < 3 && Player.ChallengeWins < 5; fights++)
        {
            if (fights > 1)
            {
                game.ComeBackAfter(TimeSpan.FromHours(1)); // The ship is repaired by then.
                Open();
            }
            Fight();
            Assert.Equal(fights, Player.ChallengeWins + Player.ChallengeLosses);
        }
        var (wins, vorazir) = (Player.ChallengeWins, UserManager.Vorazir);
        // After each fight the event is open again.
        game.Click("Collect");
        game.Game.Until(() => RewardCollectionSceneController.Instance.OrNull() is { } scene
            && (Press(scene.collectButton) || scene.returnButton.Object.ActiveInScene), 60, 1 / 64.0);
        game.Settle();
        game.Click("Return");
        game.Game.Until(static () => Scenes.Current.ActiveName == "MainScene");
        game.ArriveAtHome();
        Assert.Equal((0, wins > 0), (Player.ChallengeDesignId, UserManager.Vorazir > vorazir));
    }

    /// <summary>So does the rotating sign at home, which shows one event after another.</summary>
    [Fact]
    public void A_sign_leads_to_the_event_that_it_announces()
    {
        var sign = game.Hud.Object.GetBelow<EventsPanelPreviewController>()!;
        game.Game.Until(() => sign.eventTitleText.Text == "Not a Scratch" && sign.container.Alpha == 1);
        // It doesn't change while the pointer is on its way to a click.
        game.Hand.MoveTo(Hand.Middle(sign.Object));
        game.Game.Frames(600);
        Assert.Equal("Not a Scratch", sign.eventTitleText.Text);
        game.Click("Not a Scratch");
        game.Settle();
        Assert.True(World.Current.Find<WarGamesEventTab>() is { IsRunning: true });
    }

    /// <summary>The letters of small windows need more room, and so do other languages.</summary>
    [Fact]
    public void A_sign_has_room_for_the_time_that_is_left()
    {
        var sign = game.Hud.Object.GetBelow<EventsPanelPreviewController>()!;
        game.Game.Window.Width = 700;
        game.Game.Frames(2000); // It is measured again once all events have been shown.
        game.Game.Until(() => sign is { container.Alpha: 1, eventTitleText.Text: "Rush Hour" });
        Assert.InRange(sign.eventTimeText.SmallestWidth, 1, sign.eventTimeText.Object.Width + 0.5f);
    }

    /// <summary>
    /// A player who leaves before an opponent is found loses nothing; afterwards there is no way back.
    /// </summary>
    [Fact]
    public void A_search_can_be_left_and_a_battle_cant()
    {
        Open();
        game.Click("FREE");
        var fight =
            World.Current.FindAll<ChallengeEventTab>().First(static tab => tab.IsRunning).matchButton.Get<Button>()!;
        game.Hand.Click(fight.Object);
        World.Current.Find<LiveMatchPanel>()!.HandleClose();
        game.Settle();
        Assert.Null(BattleManager.Instance.currentBattle);
        game.ComeBackAfter(TimeSpan.Zero);
        Assert.Equal((22002, 0), (Player.ChallengeDesignId, Player.ChallengeLosses));

        Open();
        // A player who searches again at once gets a new battle, not the one that was left.
        fight =
            World.Current.FindAll<ChallengeEventTab>().First(static tab => tab.IsRunning).matchButton.Get<Button>()!;
        game.Hand.Click(fight.Object);
        World.Current.Find<LiveMatchPanel>()!.HandleClose();
        game.Hand.Click(fight.Object);
        game.Settle();
        game.Game.Until(static () => World.Current.Find<LiveMatchPanel>()!.progressPanel.Active);
        QVSInputManager.backKeyPressedTest = true;
        game.Game.Frame();
        // Escape doesn't lead out: a closed panel would never begin the battle.
        game.Until(static () => Scenes.Current.ActiveName == "BattleScene", 0.05);
    }

    /// <summary>On the 9th "Open Lanes" follows.</summary>
    [Fact]
    public void A_player_who_has_won_nothing_can_go_on_at_once()
    {
        Open();
        game.Click("FREE");
        game.ComeBackAfter(TimeSpan.FromDays(6));
        Open();
        // There is nothing to collect.
        game.Click("Continue");
        Assert.Equal(("MainScene", 0), (Scenes.Current.ActiveName, Player.ChallengeDesignId));
        game.Click("FREE");
        Assert.Equal(22001, Player.ChallengeDesignId);
    }

    /// <summary>The server ends the entry of the last round.</summary>
    [Fact]
    public void A_player_still_in_the_game_when_the_next_round_starts_can_enter_it()
    {
        Open();
        game.Click("FREE");
        game.PlayOn(TimeSpan.FromDays(14));
        game.Click("Fight");
        game.Click("OK");
        game.Game.Until(static () => Player.ChallengeDesignId == 0);
        game.Click("FREE");
        Assert.Equal(22002, Player.ChallengeDesignId);
    }

    /// <summary>What fails or comes late leaves the player where they are.</summary>
    [Fact]
    public void A_war_game_asks_again_for_a_ladder_that_failed_and_can_be_left_before_its_opponent_is_there()
    {
        game.Server.Trouble = static path => path.EndsWith("/ListChallengeLadder", StringComparison.Ordinal)
            ? new Trouble(Instead: "<ListChallengeLadder errorMessage='Not today' />")
            : null;
        Open();
        game.Click("War Games");
        game.Click("OK");
        game.Server.Trouble = static _ => null;
        var page = World.Current.Find<WarGamesEventTab>()!;
        Assert.False(page.joinButton.IsUsable);
        game.Click(World.Current.Find<WarGamesEventSelection>()!.Object);

        var opponent = new TaskCompletionSource();
        game.Server.Trouble = path => path.Contains("/CreateChallengeBattle", StringComparison.Ordinal)
            ? new Trouble(Until: opponent.Task)
            : null;
        game.Hand.Click(page.joinButton.Object);
        game.Game.Until(() => game.Server.Held == 1);
        page.Object.GetAbove<MenuPanel>()!.HandleClose();
        opponent.SetResult();
        game.Settle();
        game.Game.Frames(120);
        Assert.Equal(("MainScene", null), (Scenes.Current.ActiveName, BattleManager.Instance.currentBattle));
    }

    /// <summary>Otherwise the player stands alone on the ladder, for as long as it isn't asked for again.</summary>
    [Fact]
    public void A_war_game_that_was_closed_too_soon_waits_for_its_ladder_when_it_is_opened_again()
    {
        var ladder = new TaskCompletionSource();
        game.Server.Trouble = path => path.EndsWith("/ListChallengeLadder", StringComparison.Ordinal)
            ? new Trouble(Until: ladder.Task)
            : null;
        EventsMenuPanel.Open(ChallengeType.WarGame);
        game.Game.Until(() => game.Server.Held == 1);
        MenuPanelController.CloseAllMenuPanels();
        game.Game.Frames(60);
        EventsMenuPanel.Open(ChallengeType.WarGame);
        game.Game.Frames(10);
        Assert.False(World.Current.Find<WarGamesEventTab>()!.joinButton.IsUsable);
        ladder.SetResult();
        game.Settle();
        Assert.True(World.Current.Find<WarGamesEventTab>()!.joinButton.IsUsable);
    }

    /// <summary>
    /// The score is shown when the battle ends, again when the way home opens, and once more when the server has it.
    /// </summary>
    [Fact]
    public void After_a_lost_war_game_the_player_sees_some_advice_and_the_score()
    {
        Open();
        game.Click("War Games");
        game.Hand.Click(World.Current.Find<WarGamesEventTab>()!.joinButton.Object);
        game.Until(static () => Scenes.Current.ActiveName == "InspectScene", 0.05);
        game.Settle();
        game.Click("Attack");
        game.Until(static () => Scenes.Current.ActiveName == "BattleScene", 0.05);
        game.Game.Until(static () => BattleFrameController.battleRunning);
        var scene = BattleSceneController.Instance!;
        scene.attackingShipEntity.TakeDamage((int)scene.attackingShipEntity.MaxHp);
        game.Game.Until(() => scene.hud.end.continueButton.Object.Active);
        game.Settle();
        Assert.Matches("^Your ship had other ammunition .*\nHull: .+$", scene.hud.end.result.sentenceText.Text);
    }

    [Fact]
    public void A_challenge_that_is_over_says_so()
    {
        MenuPanelController.Open<ChallengeMenuPanel>(static panel => panel.Fill(Designs.Find<ChallengeDesign>(22001)!));
        game.Settle();
        var page = World.Current.Find<ChallengeEventTab>()!;
        Assert.Equal(("Event Expired", false), (page.joinInfoText.Text, page.joinButton.Object.Active));
    }

    /// <summary>The page refills itself whenever the player's record comes.</summary>
    [Fact]
    public void A_challenge_on_the_map_never_counts_wins_and_losses()
    {
        var challenge = Designs.All<ChallengeDesign>().First(static design =>
            design.ChallengeType == ChallengeType.GalaxyMap);
        MenuPanelController.Open<ChallengeMenuPanel>(panel => panel.Fill(challenge));
        game.Settle();
        var page = World.Current.Find<ChallengeEventTab>()!;
        Assert.Equal((challenge, false), (page.currentChallenge, page.eventParametersPanel.Active));
        UserManager.Instance.Refreshed.Raise();
        Assert.False(page.eventParametersPanel.Active);
    }

    private bool Press(Button button)
    {
        if (!button.IsUsable) return false;
        game.Hand.Click(button.Object);
        return true;
    }

    private void Open()
    {
        game.Hud.OpenMenuPanel("Events/EventsMenuPanel");
        game.Settle();
    }

    private void Fight()
    {
        game.Click("Fight");
        game.Until(static () => Scenes.Current.ActiveName == "BattleScene", 0.05);
        game.Game.Until(static () => BattleFrameController.battleRunning);
        var report = BattleManager.Instance.currentBattleReport!;
        for (var i = 0; i < 10_000 && report.battleOutcome == OutcomeType.Playing; i++) game.Game.Frame(0.05);
        game.Game.Frames(300);
        game.Click("Continue");
        game.Game.Until(static () => Scenes.Current.ActiveName == "MainScene");
        game.ArriveAtHome();
    }
}
