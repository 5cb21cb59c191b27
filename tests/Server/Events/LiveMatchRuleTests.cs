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
            Connect(entered);
            Assert.Equal(RushHour, Call(entered, "JoinChallenge2").User.ChallengeDesignId);
            return entered;
        }
    }

    public void Dispose() => server.Dispose();

    public enum Change
    {
        None, OtherHasLastLife, OwnLastLife, OtherIsThrough, OtherShipIsLarger, OtherShipIsMuchLarger,
        OtherShipWasMuchLarger, OtherHasBlocked, OtherIsBlocked
    }

    [Theory]
    [InlineData(Change.None, true)]
    [InlineData(Change.OtherShipIsLarger, true)]
    [InlineData(Change.OtherShipIsMuchLarger, false)]
    [InlineData(Change.OtherShipWasMuchLarger, false)]
    [InlineData(Change.OtherHasLastLife, false)]
    [InlineData(Change.OwnLastLife, false)]
    [InlineData(Change.OtherIsThrough, false)]
    [InlineData(Change.OtherHasBlocked, false)]
    [InlineData(Change.OtherIsBlocked, false)]
    public void Nobody_waits_for_or_meets_a_player_who_isnt_a_fair_match(Change change, bool mayMeet)
    {
        switch (change)
        {
            case Change.OtherHasLastLife: Set(other, static user => user.ChallengeLosses = 2); break;
            case Change.OwnLastLife: Set(player, static user => user.ChallengeLosses = 2); break;
            case Change.OtherIsThrough: Set(other, static user => user.ChallengeWins = 5); break;
            case Change.OtherShipIsLarger: other.Ask("/TestService/Fly", ("captain", "Brack")); break;
            case Change.OtherShipIsMuchLarger: other.Ask("/TestService/Fly", ("captain", "Neeva")); break;
            case Change.OtherShipWasMuchLarger: Set(other, static user => user.UnlockedShipDesignIds.Add(3)); break;
            case Change.OtherHasBlocked: other.Ask("/UserService/ReportUser2", ("friendUserId", player.Id)); break;
            case Change.OtherIsBlocked: player.Ask("/UserService/ReportUser2", ("friendUserId", other.Id)); break;
        }
        // A captain who is held back comes later.
        Assert.Equal(mayMeet, !HasBattle(Call(player, "CreateChallengeBattle2")));
        if (change == Change.OtherIsThrough) return;
        var answer = Call(other, "CreateChallengeBattle2");
        Assert.Equal(mayMeet, HasBattle(answer) && answer.Record<QVBattle>("Battle") is var battle
            && (battle.DefendingUserId == player.Id || battle.AttackingUserId == player.Id));
    }

    /// <summary>
    /// If both ships burst together the attacker has won: that mustn't always be the one who searched last.
    /// </summary>
    [Fact]
    public void Chance_decides_who_attacks()
    {
        var attackers = new HashSet<int>();
        for (var match = 0; match < 12; match++)
        {
            Call(player, "CreateChallengeBattle2");
            attackers.Add(Call(other, "CreateChallengeBattle2").Record<QVBattle>("Battle").AttackingUserId);
            foreach (var side in new[] { player, other }) Call(side, "CancelChallengeBattle");
        }
        Assert.Equal([player.Id, other.Id], attackers.Order());
    }

    /// <summary>A player who has seen the other's stores could leave before the beginning.</summary>
    [Fact]
    public void Neither_side_can_see_what_is_in_the_others_stores()
    {
        foreach (var side in new[] { player, other })
            server.As(side, static ask => ask.Give(new QVResourceGroup(CurrencyType.Gas, 100)));
        Call(player, "CreateChallengeBattle2");
        var battle = Call(other, "CreateChallengeBattle2").Record<QVBattle>("Battle");
        var asked = player.Play<QVBattle>(done => BattleManager.Instance.GetBattle(battle.BattleId,
            (_, _, _) => done(BattleManager.Instance.currentBattle!), getLiveAI: true));
        Assert.Equal((other.Id, player.Id), (OwnerOfGas(battle), OwnerOfGas(asked)));
        // Nor does a player who is cut off and comes back, or who accepts a battle that is already running.
        foreach (var side in new[] { player, other }) Load(side, battle);
        Assert.Equal(player.Id, OwnerOfGas(player.LogIn().Record<QVBattle>("Battle")));
        Assert.Equal(player.Id, OwnerOfGas(player.Ask("/BattleService/AcceptBattle5", call =>
            call.With("battleId", battle.BattleId).Checked(ServerCall.LoginToken, battle.BattleId, ServerCall.Time)
                .Token().Post()).Record<QVBattle>("Battle")));

        int OwnerOfGas(QVBattle battle) => player.Look(() =>
            new[] { battle.AttackingShipXml, battle.DefendingShipXml }.Select(QVObject.Deserialize<QVMainShip>)
                .Single(static ship => ship.QVMainItems.Any(static item =>
                    item.ItemDesignId == QVResourceGroup.GasItemDesignId)).UserId);
    }

    /// <summary>A program could send what no game does.</summary>
    [Fact]
    public void A_live_battle_takes_no_orders_and_cant_be_accepted_as_another_kind()
    {
        Call(player, "CreateChallengeBattle2");
        var battle = Call(other, "CreateChallengeBattle2").Record<QVBattle>("Battle");
        Assert.NotEqual("", other.Ask("/BattleService/AcceptBattle5", call => call.With("battleId", battle.BattleId)
            .Checked(ServerCall.LoginToken, battle.BattleId, ServerCall.Time).Token().Post()).Message);
        foreach (var side in new[] { player, other }) Assert.Equal("", Load(side, battle).Message);
        var room = server.As(other, static ask => ask.Ship.QVMainRooms[0].RoomId);
        Assert.Equal("", other.Finish(battle, OutcomeType.AttackerWon,
            $"<UserCommands><Commands><Command Frame=\"40\" RoomId=\"{room}\" CommandType=\"SetPower\" Parameter=\"1\" /></Commands></UserCommands>").Message);
        Assert.DoesNotContain("<Command ", server.As(other, ask => Fights.Find(ask, battle.BattleId).Commands));
    }

    /// <summary>
    /// The one who stays still has an opponent, but no life to lose to one who risks none. Nothing counts for the
    /// other.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_player_who_cancels_before_the_start_is_out_of_the_battle(bool isWon)
    {
        server.Disarm(isWon ? player : other);
        server.Arm(isWon ? other : player);
        Call(player, "CreateChallengeBattle2");
        var battle = Call(other, "CreateChallengeBattle2").Record<QVBattle>("Battle");
        Assert.Equal("", Call(player, "CancelChallengeBattle").Message);
        Assert.Equal("", Load(other, battle).Message);
        other.Finish(battle, OutcomeType.AttackerWon);
        Assert.Equal((0, 0), server.As(player, static ask =>
            (ask.Player.ChallengeWins + ask.Player.ChallengeLosses, ask.World.All<QVBattle>(ask.PlayerId).Count)));
        Assert.Equal((isWon ? 1 : 0, 0),
            server.As(other, static ask => (ask.Player.ChallengeWins, ask.Player.ChallengeLosses)));
    }

    /// <summary>The search was the previous game's, and by now the player is at another panel.</summary>
    [Fact]
    public void A_new_login_ends_the_search()
    {
        Call(player, "CreateChallengeBattle2");
        player.LogIn();
        Connect(player);
        Assert.False(HasBattle(Call(other, "CreateChallengeBattle2")));
    }

    [Fact]
    public void A_player_who_deletes_the_account_leaves_the_victory_to_the_other()
    {
        server.Disarm(player);
        server.Arm(other);
        Call(player, "CreateChallengeBattle2");
        var battle = Call(other, "CreateChallengeBattle2").Record<QVBattle>("Battle");
        var code =
            player.Ask("/UserService/DeleteAccount", static call => call.CheckedByLogin().Token().Post())["code"]!;
        Assert.Equal("", player.Ask("/UserService/ConfirmAccountDeletionCode", ("verificationCode", code)).Message);
        Assert.Equal("", Load(other, battle).Message);
        Assert.Equal("", other.Finish(battle, OutcomeType.AttackerWon).Message);
        Assert.Equal(1, server.As(other, static ask => ask.Player.ChallengeWins));
    }

    /// <summary>Wars and the legendary league offer nothing first, so they take no offer back.</summary>
    [Fact]
    public void A_player_who_fights_elsewhere_doesnt_take_the_battle_from_the_opponent()
    {
        Call(player, "CreateChallengeBattle2");
        var battle = Call(other, "CreateChallengeBattle2").Record<QVBattle>("Battle");
        server.As(player, static ask =>
        {
            var (elsewhere, sortie) = (Fights.New(ask, BattleType.Engagement), ask.Sortie);
            (elsewhere.OutcomeType, sortie.RunningBattleId) = (OutcomeType.Playing, elsewhere.BattleId);
            Fights.Keep(ask, elsewhere);
            ask.Save(sortie);
            return 0;
        });
        foreach (var side in new[] { player, other }) Assert.Equal("", Load(side, battle).Message);
        server.As(player, static ask =>
        {
            MatchActions.Withdraw(ask, ask.Sortie);
            return 0;
        });
        Assert.Equal("", other.Finish(battle, OutcomeType.AttackerWon).Message);
    }

    /// <summary>One game is some seconds behind the other.</summary>
    [Fact]
    public void The_slower_player_can_go_on_fighting_and_chatting()
    {
        Call(player, "CreateChallengeBattle2");
        var battle = Call(other, "CreateChallengeBattle2").Record<QVBattle>("Battle");
        foreach (var side in new[] { player, other }) Assert.Equal("", Load(side, battle).Message);
        other.Finish(battle, OutcomeType.AttackerWon);
        Assert.Equal("", player.Ask("/MessageService/SendMessage3", ("ChannelKey", $"battle-{battle.BattleId}"),
            ("Message", "Well fought!")).Message);
        Assert.Equal("", player.Finish(battle, OutcomeType.AttackerWon).Message);
    }

    /// <summary>The two are strangers, so no chat keeps what was said.</summary>
    [Fact]
    public void A_report_after_a_live_battle_includes_what_the_opponent_wrote()
    {
        Call(player, "CreateChallengeBattle2");
        var channel = $"battle-{Call(other, "CreateChallengeBattle2").Record<QVBattle>("Battle").BattleId}";
        var lines = ((string[])["Hello!", "Tell me your address.", "Do it."]).Select(text => other
            .Ask("/MessageService/SendMessage3", ("ChannelKey", channel), ("Message", text))
            .Record<QVMessage>("Message").MessageId).ToList();
        player.Ask("/MessageService/SendMessage3", ("ChannelKey", channel), ("Message", "No."));
        Assert.Equal("Tell me your address.", Report(lines[1]));
        Assert.Equal("Hello! / Tell me your address. / Do it.", Report(0));
        foreach (var side in new[] { player, other })
            Assert.DoesNotContain("Message=", side.Ask("/MessageService/ListPrivateMessages").Text
                + side.Ask("/MessageService/ListSystemMessagesForUser3", ("fromMessageId", 0), ("take", 99)).Text);

        string Report(int line)
        {
            player.Ask("/UserService/ReportUser2", ("friendUserId", other.Id), ("messageId", line));
            return server.As(player, static ask => ask.World.All<FriendActions.Complaint>(ask.PlayerId)[^1].Text);
        }
    }

    /// <summary>The other side may still talk. What is kept for somebody who is gone would stay for ever.</summary>
    [Fact]
    public void Nothing_is_kept_for_a_deleted_account()
    {
        Call(player, "CreateChallengeBattle2");
        var battle = Call(other, "CreateChallengeBattle2").Record<QVBattle>("Battle").BattleId;
        server.As(other, ask =>
        {
            Players.Delete(ask.Of(player.Id));
            return 0;
        });
        Assert.Equal("", other.Ask("/MessageService/SendMessage3", ("ChannelKey", $"battle-{battle}"),
            ("Message", "Are you there?")).Message);
        Assert.Equal(0, server.As(other, ask => ask.World.Count<QVMessage>(player.Id)));
    }

    private static void Connect(TestPlayer who)
    {
        who.Look(() =>
        {
            UserManager.Instance.user.Id = who.Id;
            PusherManager.Instance.SetupPusher();
            return 0;
        });
        who.Until(static () => PusherManager.Instance.HasJoinedAll);
    }

    private static TestPlayer.Answer Load(TestPlayer who, QVBattle battle) =>
        who.Ask("/ChallengeService/UpdateLoadingPercentage", call => call.With("battleId", battle.BattleId)
            .With("loadingPercentage", 100).CheckedByLogin().Token().Post());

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

    private static TestPlayer.Answer Call(TestPlayer who, string action) => who.Ask("/ChallengeService/" + action,
        static call => call.With("challengeDesignId", RushHour).CheckedByLogin().Token().Post());
}
