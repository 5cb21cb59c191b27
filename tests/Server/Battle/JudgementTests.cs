using Quorvane.Game;

namespace Quorvane.Server.Tests;

/// <summary>Players who would rather not lose what they have lost.</summary>
public sealed class JudgementTests : IDisposable
{
    private readonly TestServer server = new();
    public void Dispose() => server.Dispose();

    [Fact]
    public void Nobody_can_command_the_opponents_ship()
    {
        var player = server.Captain("device-of-one");
        var battle = player.Accept(player.Offer().BattleId);
        var (own, foreign) = player.Look(() => (battle.AttackingQVShip!, battle.DefendingQVShip!));
        string Order(QVShip ship) => string.Concat(ship.Rooms.Select(static room =>
            $"<Command CommandType=\"SetPower\" Frame=\"2\" Parameter=\"1\" RoomId=\"{room.RoomId}\" />"))
            + string.Concat(ship.Characters.Select(static member =>
                $"<Command CommandType=\"SetTarget\" Frame=\"2\" CharacterId=\"{member.CharacterId}\" />"));
        player.Finish(battle, OutcomeType.AttackerWon,
            $"<UserCommands><Commands><Command/><Command />{Order(foreign)}{Order(own)}</Commands></UserCommands>");

        // Orders to nobody don't count either: each would be looked at in every step.
        var counted = QVCommand.ReadLog(player.Replay(battle.BattleId).Commands);
        Assert.Equal(own.Rooms.Length + own.Characters.Length, counted.Count);
        Assert.DoesNotContain(counted, order => Array.Exists(foreign.Rooms, room => room.RoomId == order.RoomId)
            || Array.Exists(foreign.Characters,
                member => member.CharacterId == order.CharacterId && order.CharacterId != 0));
    }

    [Fact]
    public void A_battle_that_hasnt_begun_has_no_result()
    {
        var player = server.Captain("device-of-one");
        Assert.Equal("This battle hasn't begun.", player.Report(player.Offer(), OutcomeType.AttackerWon).Message);
    }

    [Fact]
    public void The_device_that_logs_in_later_ends_the_battle()
    {
        var first = server.Captain("device-of-one");
        var battle = first.Accept(first.Offer().BattleId);
        var second = server.Player("device-of-one");
        Assert.Equal(battle.BattleId, second.LogIn().Record<QVBattle>("Battle").BattleId);
        Assert.Equal(ErrorCode.CriticalError, first.Finish(battle, OutcomeType.AttackerWon).Code);
        Assert.Equal("", second.Finish(battle, OutcomeType.DefenderWon).Message);
        Assert.Single(second.BattleLog());
    }

    /// <summary>Even if the battle starts over, as the first lesson's does after a login.</summary>
    [Fact]
    public void An_item_for_the_next_battle_is_spent_once()
    {
        const int net = 387;
        var player = server.Captain("device-of-one");
        server.As(player, static ask => ask.Give(new QVResourceGroup(CurrencyType.Item, 2, net)));
        var offer = player.Offer();
        server.RestartItemTask(player);
        for (var i = 0; i < 4; i++)
        {
            if (i > 1) BeginAgain();
            var battle = player.Accept(offer.BattleId, net);
            Assert.Equal(offer.AttackerWinMineralsResult * 3 / 2, battle.AttackerWinMineralsResult);
            Assert.Equal(offer.AttackerWinMineralsResult, battle.AttackerBaseWinMineralsResult);
        }
        Assert.Equal(1, server.As(player, static ask => ask.Item(net).Quantity));
        Assert.Equal(1, server.RestartItemTask(player));

        void BeginAgain() => server.As(player, static ask =>
        {
            var (battle, sortie) = (Judgement.FindCutOff(ask)!, ask.Sortie);
            battle.OutcomeType = OutcomeType.Waiting;
            Fights.Keep(ask, battle);
            (sortie.OfferedBattleId, sortie.RunningBattleId) = (battle.BattleId, 0);
            ask.Save(sortie);
            return true;
        });
    }

    /// <summary>The log has it, too, when the attacker runs away and what comes next is refused.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_player_attacked_while_playing_sees_it_in_the_log_at_once(bool isFought)
    {
        var (strong, weak) = (server.Captain("device-of-one"), server.Captain("device-of-two"));
        server.Arm(strong);
        server.Disarm(weak);
        server.As(weak, static ask =>
        {
            ask.Player.Trophy = 20;
            ask.Save(ask.Player);
            return true;
        });
        weak.Look(BattlePlayer.ReadWorld);
        Assert.True(weak.Play<bool>(done =>
        {
            UserManager.Instance.deviceKey = weak.DeviceKey;
            UserManager.Instance.DownloadUserLogin((_, _, _) =>
                ShipManager.Instance.DownloadShip(weak.Id, (_, success, _) => done(success)));
        }));
        var hears = false;
        weak.Look(() =>
        {
            Engine.Log.Current.Add(line =>
                hears |= line.Text.StartsWith("Pusher: Subscribed private-user-", StringComparison.Ordinal));
            _ = (SettingsManager.Instance, BattleManager.Instance);
            PusherManager.Instance.SetupPusher();
            return true;
        });
        weak.Until(() => hears);
        var battle = strong.Accept(strong.Offer().BattleId);
        if (isFought) strong.Finish(battle, OutcomeType.AttackerWon);
        else Assert.NotEqual("", strong.Ask("/BattleService/CreateFriendlyBattle6", static call =>
            call.With("friendUserId", 0).Checked(ServerCall.Time, Configuration.ChecksumKey).Post().Token()).Message);
        weak.Until(static () => BattleManager.Instance.PvPBattlesCount == 1);
        var (trophies, minerals) = server.As(weak, static ask => (ask.Player.Trophy, ask.Ship.TotalMinerals));
        Assert.True(minerals < 1500);
        weak.Until(() => ShipManager.Instance.PlayerShip!.TotalMinerals == minerals);
        Assert.Equal(trophies, weak.Look(static () => UserManager.Instance.user.Trophy));
    }

    /// <summary>All of them wait for the same judge.</summary>
    [Fact]
    public async Task A_battle_that_is_reported_twenty_times_at_once_pays_once()
    {
        var player = server.Captain("device-of-one");
        server.Arm(player);
        var battle = player.Accept(player.Offer().BattleId);
        var before = server.As(player, static ask => ask.Ship.TotalMinerals);
        using var http = new HttpClient();
        var address = $"{server.Url}/BattleService/FinaliseBattle15?battleId={battle.BattleId}&clientOutcomeType={(int)OutcomeType.AttackerWon}&clientEndFrame=100&accessToken={player.Token}";
        var answers = await Task.WhenAll(Enumerable.Range(0, 20).Select(async _ =>
            await (await http.PostAsync(address,
                new StringContent(new BattleReportRequestApi { manualCommands = BattlePlayer.NoOrders }
                    .ToJson()))).Content.ReadAsStringAsync()));
        Assert.All(answers, static answer => Assert.DoesNotContain("errorMessage", answer, StringComparison.Ordinal));
        var line = player.BattleLog().Single();
        Assert.Equal((OutcomeType.AttackerWon, before + line.AttackerWinMineralsResult),
            (line.OutcomeType, server.As(player, static ask => ask.Ship.TotalMinerals)));
        Assert.Equal((1, line.WinTrophyResult),
            server.As(player, static ask => (ask.Player.PVPAttackWins, ask.Player.Trophy)));
    }

    [Fact]
    public void A_wrecked_ship_defends_itself_with_an_intact_hull()
    {
        var (player, other) = (server.Captain("device-of-one"), server.Captain("device-of-two"));
        server.As(other, static ask =>
        {
            (ask.Ship.Hp, ask.Ship.UpdateDate) = (0, ask.Now);
            ask.Save(ask.Ship);
            return true;
        });
        Assert.Equal(server.As(player, static ask => ask.Ship.MaxHp),
            server.As(player, ask => Fights.Make(ask, other.Id, BattleType.Friendly)).DefendingQVShip!.InitialHP);
    }

    [Fact]
    public void A_battle_can_end_even_if_the_opponent_no_longer_exists()
    {
        var (strong, weak) = (server.Captain("device-of-one"), server.Captain("device-of-two"));
        server.Arm(strong);
        server.Disarm(weak);
        var battle = strong.Accept(strong.Offer().BattleId);
        server.As(weak, static ask =>
        {
            ask.World.DeleteAll(ask.PlayerId);
            return true;
        });
        Assert.Equal("", strong.Finish(battle, OutcomeType.AttackerWon).Message);
        Assert.Equal(OutcomeType.AttackerWon, strong.BattleLog().Single().OutcomeType);
    }

    [Fact]
    public async Task Two_results_sent_at_once_are_counted_once()
    {
        var player = server.Captain("device-of-one");
        var battle = player.Accept(player.Offer().BattleId);
        Assert.Equal(battle.BattleId, player.Accept(battle.BattleId).BattleId);
        var address = $"/BattleService/FinaliseBattle15?battleId={battle.BattleId}&clientOutcomeType=1&clientEndFrame=9&accessToken={player.Token}";
        var body = new BattleReportRequestApi { manualCommands = "" }.ToJson();
        await Task.WhenAll(
            Enumerable.Range(0, 4).Select(_ => Task.Run(() => server.Post(address, new StringContent(body)))));
        Assert.Single(player.BattleLog());
        Assert.Equal(1, server.As(player,
            static ask => ask.Player.PVPAttackLosses + ask.Player.PVPAttackDraws + ask.Player.PVPAttackWins));
    }

    [Fact]
    public async Task A_server_that_was_stopped_during_a_verdict_still_counts_all_orders()
    {
        var player = server.Captain("device-of-one");
        var battle = player.Accept(player.Offer().BattleId);
        var address = $"/BattleService/FinaliseBattle15?battleId={battle.BattleId}&clientOutcomeType=1&clientEndFrame=9&accessToken={player.Token}";
        var body = new BattleReportRequestApi
        {
            manualCommands =
                "<UserCommands><Commands><Command CommandType=\"Escape\" Frame=\"80\" /></Commands></UserCommands>"
        }.ToJson();
        var ending = Task.Run(() => server.Post(address, new StringContent(body)));
        while (!server.As(player,
                ask => Fights.Find(ask, battle.BattleId).Commands.Contains("Escape", StringComparison.Ordinal)))
            await Task.Delay(1);
        // Noon is over: the battle isn't in the future.
        server.Restart(server.As(player, static ask => ask.Now));
        try
        {
            await ending;
        }
        catch (HttpRequestException)
        {
            // Nobody was there to answer.
        }
        player.LogIn();
        player.Offer();
        Assert.Contains("Escape", player.Replay(player.BattleLog().Single().BattleId).Commands,
            StringComparison.Ordinal);
        Assert.Equal(1, server.As(player,
            static ask => ask.Player.PVPAttackLosses + ask.Player.PVPAttackDraws + ask.Player.PVPAttackWins));
    }

    [Fact]
    public void Orders_whose_answer_was_lost_count_when_the_battle_is_taken_up_again()
    {
        var player = server.Captain("device-of-one");
        var battle = player.Accept(player.Offer().BattleId);
        const string orders =
            "<UserCommands><Commands><Command CommandType=\"Escape\" Frame=\"80\" /></Commands></UserCommands>";
        server.End();
        Assert.False(End());
        server.Revive();
        var back = player.Play<QVBattle?>(done =>
        {
            UserManager.Instance.deviceKey = player.DeviceKey;
            UserManager.Instance.DownloadUserLogin((message, _, _) => done(BattleManager.unfinalizedBattle));
        });
        Assert.Equal((battle.BattleId, orders), (back?.BattleId, back?.Commands));

        // This server wants reports packed.
        player.Look(static () =>
            SettingsManager.Instance.settings.Flags |= (long)SettingFlags.UseFinaliseBattleDataCompression);
        Assert.True(End());
        Assert.Contains("Escape", player.Replay(battle.BattleId).Commands, StringComparison.Ordinal);

        bool End() => player.Play<bool>(done => BattleManager.Instance.FinaliseBattle(battle, 0, orders, null, false,
            new(BattleManager.Instance.Object, (_, success, _, _) => done(success))));
    }

    [Fact]
    public void What_the_crew_learnt_elsewhere_during_a_battle_stays()
    {
        var (strong, weak) = (server.Captain("device-of-one"), server.Captain("device-of-two"));
        server.Arm(strong);
        server.Disarm(weak);
        var battle = strong.Accept(strong.Offer().BattleId);
        var won = battle.AttackerWinXPResult;
        Assert.True(won > 0);
        var before = server.As(strong, static ask =>
        {
            var member = ask.Ship.QVMainCharacters[0];
            Trainings.Learn(member, 7);
            ask.Save(member);
            return member.Xp;
        });
        strong.Finish(battle, OutcomeType.AttackerWon);
        Assert.Equal(before + won, server.As(strong, static ask => ask.Ship.QVMainCharacters[0].Xp));
    }

    [Fact]
    public void Crew_with_more_experience_than_the_next_level_needs_lose_none_in_a_victory()
    {
        var (strong, weak) = (server.Captain("device-of-one"), server.Captain("device-of-two"));
        server.Arm(strong);
        server.Disarm(weak);
        server.As(strong, static ask =>
        {
            var member = ask.Ship.QVMainCharacters[0];
            member.Xp = 10_000;
            ask.Save(member);
            return 0;
        });
        strong.Finish(strong.Accept(strong.Offer().BattleId), OutcomeType.AttackerWon);
        Assert.Equal(10_000, server.As(strong, static ask => ask.Ship.QVMainCharacters[0].Xp));
    }

    [Theory]
    [InlineData(BattleType.Mission, 0)]
    [InlineData(BattleType.PVP, 3)]
    public void An_unranked_battle_brings_experience_but_moves_no_trophies_or_goods(BattleType type, int challenge)
    {
        var (strong, weak) = (server.Captain("device-of-one"), server.Captain("device-of-two"));
        server.Arm(strong);
        server.Disarm(weak);
        var immune = server.As(strong, static ask =>
        {
            ask.Ship.ImmunityDate = ask.Now.AddHours(2);
            ask.Save(ask.Ship);
            return ask.Ship.ImmunityDate;
        });
        var battle = server.As(strong, ask =>
        {
            var made = Fights.Make(ask, weak.Id, type);
            (made.ChallengeDesignId, made.AttackerWinRewardsString) = (challenge, "xp:30");
            AcceptActions.Begin(ask, made, ask.Sortie);
            return made;
        });
        strong.Finish(battle, OutcomeType.AttackerWon);
        Assert.Equal(OutcomeType.AttackerWon, server.As(strong, ask => Fights.Find(ask, battle.BattleId).OutcomeType));
        Assert.Equal((0, 0, 1500, immune), server.As(strong, static ask =>
            (ask.Player.Trophy, ask.Player.PVPAttackWins, ask.Ship.TotalMinerals, ask.Ship.ImmunityDate)));
        Assert.Equal((0, 1500), server.As(weak, static ask => (ask.Player.PVPDefenceLosses, ask.Ship.TotalMinerals)));
        Assert.Equal(30, server.As(strong, static ask => ask.Ship.QVMainCharacters[0].Xp));
    }
}
