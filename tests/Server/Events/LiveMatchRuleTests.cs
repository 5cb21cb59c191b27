using Quorvane.Game;

namespace Quorvane.Server.Tests;

/// <summary>Who meets whom, and for whom a captain stays away. On 5 March 2026 "Rush Hour" runs.</summary>
public sealed class LiveMatchRuleTests : IDisposable
{
    private const int RushHour = 22002;

    private readonly TestServer server = new();
    private readonly TestPlayer player, other;

    public LiveMatchRuleTests()
    {
        (player, other) = (Enter("device-of-player"), Enter("device-of-other"));

        TestPlayer Enter(string device)
        {
            var entered = server.Captain(device);
            entered.Look(() =>
            {
                UserManager.Instance.user.Id = entered.Id;
                PusherManager.Instance.SetupPusher();
                return 0;
            });
            entered.Until(static () => PusherManager.Instance.HearsAll);
            Assert.Equal(RushHour, Call(entered, "JoinChallenge2").User.ChallengeDesignId);
            return entered;
        }
    }

    public void Dispose() => server.Dispose();

    public enum Change { None, OtherHasLastLife, OwnLastLife, OtherIsThrough, OtherShipIsLarger, OtherShipIsMuchLarger, OtherHasBlocked, OtherIsBlocked }

    [Theory]
    [InlineData(Change.None, true)]
    [InlineData(Change.OtherShipIsLarger, true)]
    [InlineData(Change.OtherShipIsMuchLarger, false)]
    [InlineData(Change.OtherHasLastLife, false)]
    [InlineData(Change.OwnLastLife, false)]
    [InlineData(Change.OtherIsThrough, false)]
    [InlineData(Change.OtherHasBlocked, false)]
    [InlineData(Change.OtherIsBlocked, false)]
    public void Nobody_waits_for_who_may_not_come_nor_meets_them(Change change, bool mayMeet)
    {
        switch (change)
        {
            case Change.OtherHasLastLife: Set(other, static user => user.ChallengeLosses = 2); break;
            case Change.OwnLastLife: Set(player, static user => user.ChallengeLosses = 2); break;
            case Change.OtherIsThrough: Set(other, static user => user.ChallengeWins = 5); break;
            case Change.OtherShipIsLarger: other.Ask("/TestService/Fly", ("captain", "Brack")); break;
            case Change.OtherShipIsMuchLarger: other.Ask("/TestService/Fly", ("captain", "Neeva")); break;
            case Change.OtherHasBlocked: other.Ask("/UserService/ReportUser2", ("friendUserId", player.Id)); break;
            case Change.OtherIsBlocked: player.Ask("/UserService/ReportUser2", ("friendUserId", other.Id)); break;
        }
        // A captain who is held back comes later.
        Assert.Equal(mayMeet, !HasBattle(Call(player, "CreateChallengeBattle2")));
        if (change == Change.OtherIsThrough) return;
        var answer = Call(other, "CreateChallengeBattle2");
        Assert.Equal(mayMeet, HasBattle(answer) && answer.Record<QVBattle>("Battle").DefendingUserId == player.Id);
    }

    /// <summary>A program could send what no game does.</summary>
    [Fact]
    public void Nobody_commands_a_live_battle_or_takes_it_for_another()
    {
        Call(player, "CreateChallengeBattle2");
        var battle = Call(other, "CreateChallengeBattle2").Record<QVBattle>("Battle");
        Assert.NotEqual("", other.Ask("/BattleService/AcceptBattle5", call => call.With("battleId", battle.BattleId).Checked(ServerCall.LoginToken, battle.BattleId, ServerCall.Time).Token().Post()).Message);
        foreach (var side in new[] { player, other }) Assert.Equal("", side.Ask("/ChallengeService/UpdateLoadingPercentage", call => call.With("battleId", battle.BattleId).With("loadingPercentage", 100).CheckedByLogin().Token().Post()).Message);
        var room = server.As(other, static ask => ask.Ship.QVMainRooms[0].RoomId);
        Assert.Equal("", other.Finish(battle, OutcomeType.AttackerWon, $"<UserCommands><Commands><Command Frame=\"40\" RoomId=\"{room}\" CommandType=\"SetPower\" Parameter=\"1\" /></Commands></UserCommands>").Message);
        Assert.DoesNotContain("<Command ", server.As(other, ask => Fights.Find(ask, battle.BattleId).Commands));
    }

    /// <summary>The one who stays has an opponent all the same, and nothing counts for the other.</summary>
    [Fact]
    public void Who_cancels_before_the_beginning_is_out_of_it()
    {
        Call(player, "CreateChallengeBattle2");
        var battle = Call(other, "CreateChallengeBattle2").Record<QVBattle>("Battle");
        Assert.Equal("", Call(player, "CancelChallengeBattle").Message);
        Assert.Equal("", other.Ask("/ChallengeService/UpdateLoadingPercentage", call => call.With("battleId", battle.BattleId).With("loadingPercentage", 100).CheckedByLogin().Token().Post()).Message);
        server.Disarm(player);
        other.Finish(battle, OutcomeType.AttackerWon);
        Assert.Equal(0, server.As(player, static ask => ask.Player.ChallengeWins + ask.Player.ChallengeLosses));
        Assert.NotEqual(OutcomeType.Waiting, server.As(other, ask => Fights.Find(ask, battle.BattleId).OutcomeType));
    }

    private static bool HasBattle(TestPlayer.Answer answer)
    {
        Assert.Equal("", answer.Message);
        return answer.Text.Contains("<Battle ", StringComparison.Ordinal);
    }

    private void Set(TestPlayer whose, Action<QVUser> change) => server.As(whose, ask =>
    {
        change(ask.Player);
        ask.Save(ask.Player);
        return 0;
    });

    private static TestPlayer.Answer Call(TestPlayer who, string action) => who.Ask("/ChallengeService/" + action, static call => call.With("challengeDesignId", RushHour).CheckedByLogin().Token().Post());
}
