using System.Runtime.CompilerServices;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens.Tests;

/// <summary>
/// On 4 March 2026 "Rush Hour" runs, and two players are in it: Ada with a strong ship, Brann with a weak one.
/// </summary>
public sealed class LiveMatchTests : IDisposable
{
    private readonly HomeGame ada, brann;

    public LiveMatchTests()
    {
        ada = Enter(new HomeGame(), "Brack");
        brann = Enter(new HomeGame(on: ada), "Dot");

        static HomeGame Enter(HomeGame game, string ship)
        {
            game.Ask($"/TestService/Fly?captain={ship}");
            game.ComeBackAfter(TimeSpan.Zero);
            game.Hud.OpenMenuPanel("Events/EventsMenuPanel");
            game.Settle();
            game.Click("FREE");
            return game;
        }
    }

    public void Dispose()
    {
        brann.Dispose();
        ada.Dispose();
    }

    private static QVBattle Battle => BattleManager.Instance.currentBattle!;
    private static (int Wins, int Losses) Score =>
        (UserManager.Instance.user.ChallengeWins, UserManager.Instance.user.ChallengeLosses);

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Two_players_who_search_fight_one_battle_and_can_chat(bool isAnswerLate)
    {
        var (answer, isNamed) = (new TaskCompletionSource(), false);
        if (isAnswerLate) ada.Server.Trouble = path =>
            path.Contains("/CreateChallengeBattle", StringComparison.Ordinal) ? new Trouble(Until: answer.Task) : null;
        using (ada.Turn())
        {
            MessageManager.newMessageDelegate.Add(this,
                news => isNamed |= news.Message.ActivityType == ActivityType.BattleMatched);
            Search(ada);
            if (isAnswerLate) ada.Game.Until(() => ada.Server.Held == 1);
            else ada.Settle();
            Assert.True(World.Current.Find<LiveMatchPanel>()!.searchPanel.Active);
        }
        ada.Server.Trouble = static _ => null;
        using (brann.Turn()) Search(brann);
        Together(() => isNamed);
        answer.SetResult();
        Together(static () => World.Current.Find<LiveMatchPanel>() is { rulesText.Active: true });
        // Chance has decided who attacks (from the left), as the panel already shows both.
        var hasAdaAttacked = Of(ada, static () => Battle.AttackingUserId == UserManager.Instance.user.Id);
        Assert.Equal((hasAdaAttacked, !hasAdaAttacked),
            (Of(ada, static () => IsOwnSideLeft()), Of(brann, static () => IsOwnSideLeft())));
        Together(static () => BattleFrameController.battleRunning);
        Assert.Equal(Of(ada, static () => Battle.BattleId), Of(brann, static () => Battle.BattleId));
        Assert.Equal((false, false), (Of(ada, static () => BattleSceneController.Instance!.hud.orders.AreAccepted),
            Of(brann, static () => BattleSceneController.Instance!.hud.orders.AreAccepted)));

        using (ada.Turn())
        {
            var chat = World.Current.Find<BattleChatPanel>()!;
            chat.chatTextField!.Text = "Who is that?";
            chat.SendChatMessage();
        }
        Together(static () => World.Current.Find<BattleChatPanel>()!
            .chatList!.Messages.Any(static line => line.MessageString == "Who is that?"));

        Together(static () => BattleSceneController.Instance is { hud.end.panel.Object.Active: true }
            && !SimpleManager.IsAsking && Score != (0, 0), 0.05);
        Assert.Equal(((1, 0), (0, 1)), (Of(ada, static () => Score), Of(brann, static () => Score)));
        Assert.Equal(("VICTORY", "DEFEAT"), (Of(ada, static () => Outcome()), Of(brann, static () => Outcome())));
        foreach (var game in new[] { ada, brann })
        {
            using var turn = game.Turn();
            game.LeaveBattle();
            // Back at the event, where they can meet again.
            Assert.True(World.Current.Find<ChallengeEventTab>() is { IsRunning: true, matchButton.Active: true });
            BattleManager.Instance.GetMissionBattles(25, 0);
            game.Settle();
            var line = Assert.Single(BattleManager.Instance.GetMissionBattleList());
            var outcome = hasAdaAttacked ? OutcomeType.AttackerWon : OutcomeType.DefenderWon;
            Assert.Equal((outcome, outcome, outcome),
                (line.OutcomeType, line.ClientOutcomeType, line.DefendingClientOutcomeType));
            Assert.Equal((line.BattleEndFrame, line.BattleEndFrame),
                (line.ClientEndFrame, line.DefendingClientEndFrame));
            var ship = ShipManager.Instance.PlayerShip!;
            Assert.Equal(ship.MaxHp / 100, ship.Hp);
        }

        static bool IsOwnSideLeft() => World.Current.Find<LiveMatchPanel>()! is var panel
            && panel.player1.Object.SiblingIndex < panel.player2.Object.SiblingIndex;
        static string Outcome() => World.Current.FindAll<Label>()
            .First(static label => label.IsRunning && label.Text is "VICTORY" or "DEFEAT" or "DRAW").Text;
    }

    /// <summary>The other player could join, but does something else.</summary>
    [Fact]
    public void A_player_who_finds_nobody_can_leave_or_gets_a_captain()
    {
        using var turn = ada.Turn();
        Search(ada);
        ada.Settle();
        ada.Click("Cancel");
        ada.Game.Frames(60);
        Assert.Null(World.Current.Find<LiveMatchPanel>());

        Search(ada);
        ada.Settle();
        Assert.True(World.Current.Find<LiveMatchPanel>()!.searchPanel.Active);
        ada.Until(static () => BattleFrameController.battleRunning, 0.05);
        Assert.False(Battle.IsLive);
        ada.Game.Frames(60);
        Assert.Equal((true, null), (BattleSceneController.Instance!.hud.orders.AreAccepted,
            World.Current.Find<BattleChatPanel>() is { IsRunning: true } chat ? chat : null));
    }

    /// <summary>The news of the match was on its way when the line broke.</summary>
    [Fact]
    public void A_player_found_while_the_connection_was_broken_still_fights()
    {
        using (ada.Turn())
        {
            Search(ada);
            ada.Settle();
        }
        using (brann.Turn())
        {
            Search(brann);
            brann.Until(static () => World.Current.Find<LiveMatchPanel>()!.progressPanel.Active);
        }
        using (ada.Turn())
        {
            PusherManager.Instance.DisconnectPusher();
            PusherManager.Instance.Connect();
        }
        Together(static () => BattleFrameController.battleRunning);
        Assert.Equal(Of(ada, static () => Battle.BattleId), Of(brann, static () => Battle.BattleId));
    }

    /// <summary>The server has found somebody, who fights without them.</summary>
    [Fact]
    public void A_player_who_gets_no_answer_is_out_of_the_match()
    {
        using (ada.Turn())
        {
            Search(ada);
            ada.Settle();
        }
        using var turn = brann.Turn();
        brann.Server.Trouble = static path =>
            path.Contains("/CreateChallengeBattle", StringComparison.Ordinal) ? new Trouble(IsCutOff: true) : null;
        Search(brann);
        brann.Until(static () => World.Current.Find<LiveMatchPanel>() == null && !SimpleManager.IsAsking);
        Assert.Contains("/ChallengeService/CancelChallengeBattle", brann.Server.Asked);
    }

    [Fact]
    public void A_live_battle_that_takes_too_long_to_load_is_called_off()
    {
        using var turn = ada.Turn();
        ada.Server.Trouble = static path =>
            path.Contains("/UpdateLoadingPercentage", StringComparison.Ordinal) ? new Trouble(IsLost: true) : null;
        Search(ada);
        ada.Until(static () => World.Current.Find<LiveMatchPanel>()!.progressPanel.Active);
        PusherManager.Instance.DisconnectPusher();
        ada.Until(static () => World.Current.Find<LiveMatchPanel>() == null, 0.05);
        Assert.NotNull(World.Current.Find<EventsMenuPanel>());
        ada.Click("OK");
        ada.Settle();
        Assert.Null(World.Current.Find<EventsMenuPanel>());
    }

    [Fact]
    public void A_player_who_closes_the_game_while_the_battle_loads_holds_nobody_up()
    {
        using (ada.Turn())
        {
            Search(ada);
            ada.Settle();
        }
        var (loading, begun) = (new TaskCompletionSource(), ada.Game.Clock.Utc);
        using (brann.Turn())
        {
            brann.Server.Trouble = path =>
                path.Contains("/UpdateLoadingPercentage", StringComparison.Ordinal) ? new Trouble(IsLost: true) : null;
            Search(brann);
            brann.Until(static () => World.Current.Find<LiveMatchPanel>()!.progressPanel.Active);
            brann.Server.Trouble = static _ => null;
            brann.Game.Close();
        }
        using (ada.Turn())
        {
            ada.Until(static () => BattleFrameController.battleRunning, 0.05);
            Assert.InRange((ada.Game.Clock.Utc - begun).TotalSeconds, 0, 25);
            ada.Until(static () => BattleSceneController.Instance is { hud.end.panel.Object.Active: true }
                && Score != (0, 0), 0.05);
            Assert.Equal((1, 0), Score);
            ada.LeaveBattle();
        }
        using (brann.Turn())
        {
            brann.Restart();
            Assert.Equal((0, 1), Score);
        }
    }

    /// <summary>Their battle runs to its end at once, and the other one still sees theirs.</summary>
    [Fact]
    public void Restarting_the_game_during_a_live_battle_ends_that_battle_first()
    {
        using (ada.Turn())
        {
            Search(ada);
            ada.Settle();
        }
        using (brann.Turn()) Search(brann);
        Together(static () => BattleFrameController.battleRunning);
        using (ada.Turn())
        {
            SharedManager.ForceRestart();
            ada.Until(static () => BattleSceneController.Instance is { hud.end.continueButton.Object.Active: true }
                && !SimpleManager.IsAsking, 0.05);
            Assert.Equal((1, 0), Score);
            ada.LeaveBattle();
        }
        using (brann.Turn())
        {
            Assert.True(BattleFrameController.battleRunning);
            brann.Until(static () => BattleSceneController.Instance is { hud.end.continueButton.Object.Active: true }
                && !SimpleManager.IsAsking, 0.05);
            Assert.Equal((0, 1), Score);
            brann.LeaveBattle();
        }
    }

    private static void Search(HomeGame game) => game.Hand.Click(
        World.Current.FindAll<ChallengeEventTab>().First(static tab => tab.IsRunning).matchButton);

    private static T Of<T>(HomeGame game, Func<T> look)
    {
        using var turn = game.Turn();
        return look();
    }

    /// <summary>Both play on until the condition holds for each of them.</summary>
    private void Together(Func<bool> condition, double frame = 1 / 64.0,
        [CallerArgumentExpression(nameof(condition))] string awaited = "")
    {
        for (var end = DateTime.UtcNow.AddSeconds(120); !(Of(ada, condition) && Of(brann, condition)); Thread.Sleep(1))
        {
            Assert.True(DateTime.UtcNow < end, $"It never happened: {awaited}");
            foreach (var game in new[] { ada, brann })
            {
                using var turn = game.Turn();
                game.Game.Frame(SimpleManager.IsAsking ? 0.001 : frame);
            }
        }
    }
}
