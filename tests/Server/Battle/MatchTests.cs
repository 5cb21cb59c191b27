using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Server.Tests;

/// <summary>Battles from the search to the recorded result, through the game's own calls.</summary>
public sealed class MatchTests : IDisposable
{
    private readonly TestServer server = new();
    public void Dispose() => server.Dispose();

    [Fact]
    public void A_battle_pays_by_the_servers_result_and_not_by_what_the_game_claims()
    {
        var player = server.Captain("device-of-one");
        var battle = player.Offer();
        Assert.Equal("Please Hold", battle.DefendingShipName);
        Assert.Equal(OutcomeType.Waiting, battle.OutcomeType);
        var known = battle.RandomSeed;
        battle = player.Accept(battle.BattleId);
        // With the offer's seed a program could turn down what it would lose.
        Assert.NotEqual(known, battle.RandomSeed);

        // The first ship has no weapon: nobody can win with it, whatever the game says.
        var answer = player.Finish(battle, OutcomeType.AttackerWon);
        Assert.Equal(0, answer.User.Trophy);
        var line = player.BattleLog().Single();
        Assert.Equal((OutcomeType.AttackerWon, line.ServerOutcomeType), (line.ClientOutcomeType, line.OutcomeType));
        // A player without trophies lost none.
        Assert.Equal((OutcomeType.DefenderWon, 0), (line.OutcomeType, line.LoseTrophyResult));

        // A repeat pays nothing and brings the same.
        Assert.Equal(answer.User.Trophy, player.Finish(battle, OutcomeType.AttackerWon).User.Trophy);
        Assert.Single(player.BattleLog());
    }

    /// <summary>
    /// An update brings the file while the old server still runs, and may be undone. Captains who have left the file,
    /// like captains of a world from somebody else, are in nobody's way.
    /// </summary>
    [Fact]
    public void Captains_follow_the_newest_version_of_their_file()
    {
        var player = server.Player("device-of-one");
        var folder = Directory.CreateTempSubdirectory("quorvane-captains-").FullName;
        var (file, written) = (Path.Combine(folder, "captains.xml"),
            CaptainsFile.Read(Path.Combine(AppFiles.Folder("content"), "world")));
        var pim = written.Elements("Captain").First(static captain => (string?)captain.Attribute("Name") == "Pim");
        Assert.Equal((4321, -1, 1234), server.As(player, ask =>
        {
            Write(1234);
            var old = new CaptainPlayers(ask.World, folder);
            Write(4321);
            _ = old.Ranked;
            var id = new CaptainPlayers(ask.World, folder).Named("Pim");
            var newest = Trophies();
            pim.Remove();
            written.Save(file);
            var gone = Trophies();
            written.Add(pim);
            Write(1234);
            return (newest, gone, Trophies());

            int Trophies()
            {
                new CaptainPlayers(ask.World, folder).MakeIfMissing();
                return ask.World.User(id)!.Trophy;
            }
        }));
        Directory.Delete(folder, recursive: true);

        void Write(int trophies)
        {
            pim.SetAttributeValue("Trophy", trophies);
            written.Save(file);
        }
    }

    /// <summary>
    /// Nobody comes again within four fights; after weeks of victories more captains come, in no fixed order.
    /// </summary>
    [Theory]
    [InlineData(1, 1)]
    [InlineData(5, 5)]
    [InlineData(100, 9)]
    public void With_more_victories_a_player_meets_more_captains(int wins, int captains)
    {
        var player = server.Captain("device-of-one");
        var met = server.As(player, ask =>
        {
            (ask.Player.PVPAttackWins, ask.Player.Trophy) = (wins, 400);
            var fought = new List<int>();
            for (var i = 0; i < 60; i++)
                fought.Add(ask.World.Captains.Next(ask.Player, [], fought.TakeLast(Opponents.Remembered).ToList(),
                    ask.Random));
            return fought;
        });
        Assert.Equal(captains, met.Distinct().Count());
        if (captains < 5) return;
        Assert.All(Enumerable.Range(0, 56), at => Assert.Equal(5, met.Skip(at).Take(5).Distinct().Count()));
        Assert.Equal(captains > 5, !met.Take(captains).SequenceEqual(met.Skip(captains).Take(captains)));
    }

    [Theory]
    [InlineData("<UserCommands><Commands><Command")]
    [InlineData("<UserCommands><Commands><Command Frame=\"-5\" CommandType=\"SetPower\" Parameter=\"2000000000\" RoomId=\"3\" /><Command Frame=\"9\" CommandType=\"SetTarget\" CharacterId=\"1\" TargetRoomId=\"99\" /></Commands></UserCommands>")]
    public void A_battle_whose_orders_are_nonsense_still_ends(string orders)
    {
        var player = server.Captain("device-of-one");
        Assert.Equal("",
            player.Finish(player.Accept(player.Offer().BattleId), OutcomeType.AttackerWon, orders).Message);
        Assert.NotEqual(OutcomeType.AttackerWon, player.BattleLog().Single().OutcomeType);
    }

    [Fact]
    public void Nobody_attacks_with_more_crew_than_beds()
    {
        const int Quarters = 7;
        var player = server.Captain("device-of-one");
        var offer = player.Offer().BattleId;
        var room = server.As(player,
            static ask => ask.Ship.QVMainRooms.Single(static room => room.RoomDesignId == Quarters).RoomId);
        player.Ask("/RoomService/RemoveRoom", ("shipId", 0), ("roomId", room));
        Assert.Contains("beds", player.Play<string>(done =>
            BattleManager.Instance.AcceptBattle(new(BattleManager.Instance.Object,
                (message, _, _, _) => done(message ?? "")), offer, 0)), StringComparison.Ordinal);
        player.Ask("/RoomService/MoveRoom", ("roomId", room), ("row", 1), ("column", 3));
        Assert.Equal(OutcomeType.Playing, player.Accept(offer).OutcomeType);
    }

    /// <summary>Modules are renumbered when captains become players.</summary>
    [Fact]
    public void Captains_have_their_modules_in_their_rooms()
    {
        var fitted = server.As(server.Captain("device-of-one"), static ask =>
            Ships.Of(ask, ask.World.Captains.Named("Gant"))!.QVMainRooms.SelectMany(static room => room.ModuleItems)
                .Select(static item => item.ItemDesign!.ItemSubType).ToList());
        Assert.NotEmpty(fitted);
        Assert.All(fitted, static kind => Assert.Equal(ItemSubType.Module, kind));
    }

    [Theory]
    [InlineData(0, 100), InlineData(100, 105), InlineData(1000, 110)]
    public void A_loyalty_card_lets_the_crew_learn_more(int points, int percent)
    {
        var player = server.Captain("device-of-one");
        server.As(player, ask =>
        {
            ask.Player.PurchaseRewardPoints = points;
            ask.Save(ask.Player);
            return 0;
        });
        var battle = player.Offer();
        var level = server.As(player, _ => Designs.Find<ShipDesign>(battle.DefendingShipDesignId)!.ShipLevel);
        Assert.Equal(new[] { 60, 90, 150, 240, 360 }[level - 1] * percent / 100, battle.AttackerWinXPResult);
    }

    /// <summary>Charges grow by themselves at home, and no battle reads a clock.</summary>
    [Fact]
    public void A_superweapon_takes_its_charges_along_and_spends_them()
    {
        const int Superweapon = 34;
        var player = server.Captain("device-of-one");
        server.As(player, static ask =>
        {
            ask.Save(new QVMainRoom
            {
                RoomDesignId = Superweapon, RoomStatus = RoomStatus.Normal, ShipId = ask.Ship.ShipId,
                ManufactureStartDate = ask.Now.AddHours(-5)
            });
            return true;
        });
        Assert.Equal(2, Taken(spent: 2));
        Assert.Equal(0, Taken(spent: 0));
        // An hour of the third had already passed.
        server.Pass(TimeSpan.FromHours(1.1));
        Assert.Equal(1, Taken(spent: 0));
        // Stowed, it keeps what it has regained, and regains no more.
        server.Pass(TimeSpan.FromHours(2));
        var room = server.As(player,
            static ask => ask.Ship.QVMainRooms.Single(static room => room.RoomDesignId == Superweapon).RoomId);
        Assert.Equal("", player.Ask("/RoomService/RemoveRoom", ("roomId", room)).Message);
        server.Pass(TimeSpan.FromHours(9));
        Assert.Equal(2, Taken(spent: 0));

        int Taken(int spent) => server.As(player, ask =>
        {
            var battle = Fights.New(ask, BattleType.PVP);
            Fights.PictureAttacker(ask, battle);
            var own = ask.Ship.QVMainRooms.Single(static room => room.RoomDesignId == Superweapon);
            own.CapacityUsed -= spent;
            ask.Save(own);
            return QVObject.Deserialize<QVMainShip>(battle.AttackingShipXml)
                .QVMainRooms.Single(static room => room.RoomDesignId == Superweapon).CapacityUsed;
        });
    }

    [Fact]
    public void The_server_finds_the_same_result_as_the_players_game()
    {
        var player = server.Captain("device-of-one");
        server.Arm(player);
        var battle = player.Accept(player.Offer().BattleId);

        var (result, orders) = player.Look(() =>
        {
            battle.AttackingQVShip = battle.DefendingQVShip = null;
            BattlePlayer.ReadWorld();
            var live = new LiveRun(battle, 5);
            var end = live.ToEnd();
            var log = live.Commands;
            live.Close();
            return (end, log);
        });
        Assert.Contains("<Command", orders, StringComparison.Ordinal);
        player.Finish(battle, result.Outcome, orders);
        var line = player.BattleLog().Single();
        Assert.Equal((result.Outcome, result.EndFrame), (line.OutcomeType, line.BattleEndFrame));
    }

    [Fact]
    public void A_battle_that_was_cut_off_comes_back_with_the_login_and_ends_once()
    {
        var player = server.Captain("device-of-one");
        var battle = player.Accept(player.Offer().BattleId);
        var orders = new BattleReportRequestApi { manualCommands = BattlePlayer.NoOrders };
        Assert.Equal("", player.Ask("/BattleService/UpdateManualCommands",
            call => call.With("battleId", battle.BattleId).Json(orders).Token()).Message);
        server.Restart();
        var back = player.LogIn().Record<QVBattle>("Battle");
        Assert.Equal((battle.BattleId, battle.RandomSeed, orders.manualCommands),
            (back.BattleId, back.RandomSeed, back.Commands));

        // A player who looks for the next opponent instead finds it finished. The one who was attacked hears of it now.
        server.Pass(TimeSpan.FromDays(1));
        player.Offer();
        var line = player.BattleLog().Single();
        Assert.Equal((OutcomeType.DefenderWon, true),
            (line.OutcomeType, line.BattleEndDate > battle.BattleDate.AddDays(0.9)));
        Assert.DoesNotContain("<Battle ", player.LogIn().Text, StringComparison.Ordinal);
    }

    /// <summary>A player whose escape has failed would rather have fought on.</summary>
    [Fact]
    public void Orders_cant_be_taken_back()
    {
        var player = server.Captain("device-of-one");
        var battle = player.Accept(player.Offer().BattleId).BattleId;
        Send("Escape", frame: 20);
        Send("UseItem", frame: 3000);
        Assert.Contains("Escape", server.As(player, ask => Fights.Own(ask, battle).Commands), StringComparison.Ordinal);

        void Send(string order, int frame) => player.Ask("/BattleService/UpdateManualCommands", call =>
            call.With("battleId", battle).Json(new BattleReportRequestApi
            {
                manualCommands = $"<UserCommands><Commands><Command CommandType=\"{order}\" Frame=\"{frame}\" /></Commands></UserCommands>"
            }).Token());
    }

    [Fact]
    public void Both_sides_find_the_battle_in_their_log_and_a_lost_defence_is_avenged_once()
    {
        var (strong, weak) = (server.Captain("device-of-one"), server.Captain("device-of-two"));
        server.Arm(strong);
        server.Disarm(weak);
        var battle = strong.Offer();
        Assert.Equal(weak.Id, battle.DefendingUserId);
        strong.Finish(strong.Accept(battle.BattleId), OutcomeType.AttackerWon);

        var (won, lost) = (strong.BattleLog().Single(), weak.BattleLog().Single());
        Assert.Equal((OutcomeType.AttackerWon, won.BattleId), (won.OutcomeType, lost.BattleId));
        Assert.Equal(1500 + won.AttackerWinMineralsResult, server.As(strong, static ask => ask.Ship.TotalMinerals));
        Assert.Equal(1500 - won.DefenderLoseMineralsResult, server.As(weak, static ask => ask.Ship.TotalMinerals));
        Assert.Equal(won.WinTrophyResult, server.As(strong, static ask => ask.Player.Trophy));

        // The replay has both ships, and whoever watches it sees the same end.
        var replay = weak.Replay(won.BattleId);
        Assert.True(replay.isReplay);
        foreach (var money in (int[])[QVResourceGroup.MineralItemDesignId, QVResourceGroup.GasItemDesignId])
            Assert.DoesNotContain($"ItemDesignId=\"{money}\"", replay.AttackingShipXml + replay.DefendingShipXml,
                StringComparison.Ordinal);
        var end = weak.Look(() =>
        {
            BattlePlayer.ReadWorld();
            var run = new BattleRun(replay);
            var result = run.ToEnd();
            run.Close();
            return result;
        });
        Assert.Equal((lost.OutcomeType, lost.BattleEndFrame), (end.Outcome, end.EndFrame));

        // The avenger's first laser surprises the other, even under immunity.
        server.As(strong, static ask =>
        {
            ask.Ship.ImmunityDate = ask.Now.AddHours(2);
            ask.Save(ask.Ship);
            return true;
        });
        var revenge = weak.Ask("/BattleService/RevengeBattle7", ("battleId", won.BattleId)).Record<QVBattle>("Battle");
        Assert.Equal((strong.Id, BattleType.PVPRevenge), (revenge.DefendingUserId, revenge.BattleType));
        // With these a program could fight the battle beforehand, as often as it likes.
        const string plans = "<RoomAction |<CharacterAction | Quantity=\"[1-9]";
        Assert.DoesNotMatch(plans, revenge.DefendingShipXml);
        // Without any room to aim at nobody could be beaten, and the revenge would be used up.
        server.SetRooms(strong, RoomStatus.Inventory);
        Assert.Equal("This opponent is gone.", weak.Ask("/BattleService/AcceptBattle5", call =>
            call.With("battleId", revenge.BattleId).Checked(ServerCall.LoginToken, revenge.BattleId, ServerCall.Time)
                .Token()).Message);
        server.SetRooms(strong, RoomStatus.Normal);
        Assert.Matches(plans, weak.Accept(revenge.BattleId).DefendingShipXml);
        Assert.Equal("", weak.Ask("/BattleService/VerifyReplayBattle", call => call.With("battleId", won.BattleId)
            .With("defendingClientOutcomeType", 1).With("defendingClientEndFrame", 9)
            .Checked(ServerCall.Time, Configuration.ChecksumKey).Token()).Message);
        // The other side doesn't learn that the replay was watched.
        foreach (var (path, field, value) in ((string, string, int)[])
            [("GetBattle3", "battleId", won.BattleId), ("ListPvPAndLLPvPBattles2", "take", 9)])
            Assert.Equal([true, false], ((TestPlayer[])[weak, strong]).Select(reader => reader
                .Ask("/BattleService/" + path, (field, value)).Text
                .Contains("DefendingClientEndFrame=\"9\"", StringComparison.Ordinal)));
        Assert.Equal("This battle can't be avenged.",
            weak.Ask("/BattleService/RevengeBattle7", ("battleId", won.BattleId)).Message);
        Assert.Equal("This battle can't be avenged.",
            strong.Ask("/BattleService/RevengeBattle7", ("battleId", won.BattleId)).Message);
    }

    /// <summary>
    /// New accounts get Vorazir for nothing. Whoever makes them could otherwise win what they buy, as attacker or
    /// defender.
    /// </summary>
    [Fact]
    public void New_players_lose_no_more_than_their_stores_hold_and_cant_be_robbed_endlessly()
    {
        const int rich = 700_000, paid = 10;
        var player = server.Captain("device-of-one");
        var held = Enumerable.Range(0, paid + 2).Select(i =>
        {
            var other = server.Captain($"device-of-other-{i}");
            return server.As(other, ask =>
            {
                ask.Give(rich.ToMineralObject());
                ask.Give(rich.ToGasObject());
                var won = Fights.Make(ask.Of(player.Id), other.Id, BattleType.PVP);
                Assert.Equal((ask.Ship.MineralCapacity / 5, ask.Ship.GasCapacity / 5),
                    (won.AttackerWinMineralsResult, won.AttackerWinGasResult));
                var lost = Fights.Make(ask, player.Id, BattleType.PVP);
                lost.OutcomeType = OutcomeType.DefenderWon;
                Spoils.Book(ask, lost, verdict: null!);
                return ask.Of(player.Id).Ship.TotalMinerals;
            });
        }).ToList();
        Assert.Equal(paid, held.Distinct().Count());
        Assert.Equal(held[paid - 1], held[^1]);
    }

    /// <summary>The battle would be a hair's breadth of a bar that goes on for a year.</summary>
    [Fact]
    public void Nobody_can_make_a_replay_endless()
    {
        var player = server.Captain("device-of-one");
        var battle = player.Accept(player.Offer().BattleId);
        Assert.Equal("", player.Ask("/BattleService/FinaliseBattle15", call => call.With("battleId", battle.BattleId)
            .With("clientOutcomeType", (int)OutcomeType.Draw).With("clientEndFrame", 2_000_000_000)
            .Json(new BattleReportRequestApi { manualCommands = BattlePlayer.NoOrders }).Token()).Message);
        Assert.InRange(player.Replay(battle.BattleId).ClientEndFrame, 1, 7200);
    }

    [Fact]
    public void What_the_store_had_no_room_for_is_not_in_the_log()
    {
        var player = server.Captain("device-of-one");
        server.Arm(player);
        server.As(player, static ask => ask.Give(new QVResourceGroup(CurrencyType.Mineral,
            ask.Ship.MineralCapacity - ask.Ship.TotalMinerals - 1)));
        player.Finish(player.Accept(player.Offer().BattleId), OutcomeType.AttackerWon);
        var line = player.BattleLog().Single();
        Assert.Equal((OutcomeType.AttackerWon, 1), (line.OutcomeType, line.AttackerWinMineralsResult));
    }

    /// <summary>A program that reports each battle at once could win hundreds an hour.</summary>
    [Fact]
    public void The_next_battle_begins_when_the_last_one_is_over()
    {
        var player = server.Captain("device-of-one");
        server.Arm(player);
        player.Report(player.Accept(player.Offer().BattleId), OutcomeType.AttackerWon);
        var (seconds, searches) = (player.BattleLog().Single().BattleEndFrame / BattleFrameController.FRAME_SIZE,
            server.As(player, static ask => ask.Player.TotalBattleSearches));
        Assert.Matches(@"^Your crew is still on its way back from the last battle\. Seconds left: [1-9]\d*\.$",
            Search());
        Assert.Equal(searches, server.As(player, static ask => ask.Player.TotalBattleSearches));
        server.Pass(TimeSpan.FromSeconds(seconds));
        Assert.Equal("", Search());

        // A clock that was ahead keeps nobody waiting.
        server.Pass(TimeSpan.FromHours(5));
        player.Report(player.Accept(player.Offer().BattleId), OutcomeType.AttackerWon);
        Assert.NotEqual("", Search());
        server.Restart();
        Assert.Equal("", Search());

        string Search() => player.Ask("/BattleService/CreateBattle9",
            static call => call.Checked(ServerCall.Time, Configuration.ChecksumKey).Post().Token()).Message;
    }

    [Fact]
    public void A_player_who_rejects_opponents_meets_all_others_before_seeing_them_again()
    {
        var player = server.Captain("device-of-one");
        var found = Enumerable.Range(0, 6).Select(_ => player.Offer().DefendingShipName).ToList();
        Assert.Equal(5, found.Distinct().Count());
        Assert.Equal(found[0], found[5]);
    }

    /// <summary>Otherwise five strong ships of one person could be all that somebody ever meets.</summary>
    [Fact]
    public void After_four_rejected_players_the_next_opponent_is_a_captain()
    {
        var player = server.Captain("device-of-one");
        var others = Enumerable.Range(0, 5).Select(at => server.Captain($"device-of-other-{at}").Id).ToHashSet();
        Assert.Equal([true, true, true, true, false, true],
            Enumerable.Range(0, 6).Select(_ => others.Contains(player.Offer().DefendingUserId)));
    }

    /// <summary>If only two play, one would rob the other with every second search.</summary>
    [Fact]
    public void A_player_who_was_attacked_is_safe_from_the_same_attacker_for_some_hours()
    {
        var (player, other) = (server.Captain("device-of-one"), server.Captain("device-of-two"));
        player.Finish(player.Accept(player.Offer().BattleId), OutcomeType.DefenderWon);
        Assert.Equal(other.Id, player.BattleLog().Single().DefendingUserId);
        Assert.DoesNotContain(other.Id, Enumerable.Range(0, 6).Select(_ => player.Offer().DefendingUserId));
        server.Pass(TimeSpan.FromHours(8));
        Assert.Equal(other.Id, player.Offer().DefendingUserId);
    }

    /// <summary>A battle with nothing to aim at would end in a draw after three minutes.</summary>
    [Fact]
    public void A_ship_without_rooms_is_not_found()
    {
        var (player, other) = (server.Captain("device-of-one"), server.Captain("device-of-two"));
        server.As(other, static ask =>
        {
            foreach (var room in ask.Ship.QVMainRooms)
            {
                room.RoomStatus = RoomStatus.Inventory;
                ask.Save(room);
            }
            return true;
        });
        Assert.DoesNotContain(other.Id, Enumerable.Range(0, 6).Select(_ => player.Offer().DefendingUserId));
    }

    [Fact]
    public void Nobody_meets_a_member_of_their_own_fleet()
    {
        var (player, other) = (server.Captain("device-of-one"), server.Captain("device-of-two"));
        Assert.Equal(other.Id, player.Offer().DefendingUserId);
        var fleet = player.Ask("/TestService/Fleet", ("rank", AllianceMembership.Major)).User.AllianceId;
        other.Ask("/TestService/Fleet", ("rank", AllianceMembership.Major), ("allianceId", fleet));
        Assert.DoesNotContain(other.Id, Enumerable.Range(0, 6).Select(_ => player.Offer().DefendingUserId));
    }

    [Fact]
    public void Players_who_share_a_device_cant_rob_each_other()
    {
        var (first, neighbor) = (server.Captain("device-of-family"), server.Captain("device-of-neighbour"));
        Assert.Equal("", first.Ask("/UserService/NewAccount", ("deviceKey", first.DeviceKey)).Message);
        var second = server.Captain("device-of-family");
        Assert.NotEqual(first.Id, second.Id);
        var found = Enumerable.Range(0, 6).Select(_ => second.Offer().DefendingUserId).ToList();
        Assert.DoesNotContain(first.Id, found);
        Assert.Contains(neighbor.Id, found);
    }

    /// <summary>Two who share a world for an evening can't be friends before the lessons end.</summary>
    [Fact]
    public void Players_still_in_the_lessons_fight_only_captains_and_arent_attacked()
    {
        var (newcomer, host) = (server.Captain("device-of-one"), server.Captain("device-of-two"));
        Learn(TutorialStep.TapStore);
        Assert.DoesNotContain(host.Id, Enumerable.Range(0, 6).Select(_ => newcomer.Offer().DefendingUserId));
        Assert.DoesNotContain(newcomer.Id, Enumerable.Range(0, 6).Select(_ => host.Offer().DefendingUserId));
        Learn(TutorialStep.EndPhase);
        Assert.Contains(host.Id, Enumerable.Range(0, 6).Select(_ => newcomer.Offer().DefendingUserId));

        void Learn(TutorialStep step) =>
            Assert.Equal("", newcomer.Ask("/UserService/SetTutorialStatus", ("tutorialStatus", (int)step)).Message);
    }

    [Fact]
    public void Friends_fight_only_for_fun_and_find_the_result_in_their_chat()
    {
        var (player, friend) = (server.Captain("device-of-one"), server.Captain("device-of-two"));
        server.Arm(player);
        server.Disarm(friend);
        Befriend("AddFriend2", player, friend);
        Befriend("AcceptFriendRequest", friend, player);
        Assert.DoesNotContain(friend.Id, Enumerable.Range(0, 6).Select(_ => player.Offer().DefendingUserId));

        var battle = Fight();
        // None of the friend's goods can be won.
        var gas = $"ItemDesignId=\"{QVResourceGroup.GasItemDesignId}\" ";
        Assert.Contains(gas, battle.AttackingShipXml, StringComparison.Ordinal);
        Assert.DoesNotContain(gas, battle.DefendingShipXml, StringComparison.Ordinal);
        player.Finish(battle, OutcomeType.AttackerWon);
        var messages = new[] { player, friend }.Select(side => server.As(side,
            static ask => Messages.Tidy(ask).Single(static message => message.IsResult))).ToList();
        Assert.All(messages, message => Assert.Equal((player.Id, $"{battle.BattleId}", "WON against Captain"),
            (message.UserId, message.ActivityArgument, message.ShownText)));
        // The other one is about the friendship.
        Assert.Equal((1, 1), (Unread(player, friend), Unread(friend, player)));

        // Others would learn who is friends with whom. They see what the fleet was shown.
        var stranger = server.Captain("device-of-a-stranger");
        Assert.Equal(("", QVBattle.ReplayObstacle), (Watch(friend), Watch(stranger)));
        var fleet = player.Ask("/TestService/Fleet", ("rank", AllianceMembership.Major)).User.AllianceId;
        stranger.Ask("/TestService/Fleet", ("rank", AllianceMembership.Ensign), ("allianceId", fleet));
        Assert.Equal(QVBattle.ReplayObstacle, Watch(stranger));
        Assert.Equal("", player.Ask("/MessageService/SendAllianceReplay", ("AllianceId", fleet), ("Message", ""),
            ("battleId", battle.BattleId)).Message);
        Assert.Equal("", Watch(stranger));

        // Former friends have no chat, and hear nothing.
        battle = Fight();
        Befriend("RemoveFriend", friend, player);
        player.Finish(battle, OutcomeType.AttackerWon);
        Assert.Single(server.As(friend, static ask => Messages.Tidy(ask).FindAll(static message => message.IsResult)));

        void Befriend(string action, TestPlayer who, TestPlayer whom) =>
            Assert.Equal("", who.Ask("/UserService/" + action, ("friendUserId", whom.Id)).Message);
        int Unread(TestPlayer of, TestPlayer from) =>
            server.As(of, ask => ask.World.Find<QVFriend>(of.Id, from.Id)!.UnreadMessages);
        QVBattle Fight() => player.Accept(player.Offer(friend: friend.Id).BattleId);
        string Watch(TestPlayer who) =>
            who.Ask("/BattleService/GetBattle3", ("battleId", battle.BattleId)).Message;
    }

    /// <summary>Not if one of them has blocked the other, nor if one only asks to join the fleet.</summary>
    [Theory]
    [InlineData(AllianceMembership.Ensign, 0, true)]
    [InlineData(AllianceMembership.Ensign, 1, false)]
    [InlineData(AllianceMembership.Ensign, 2, false)]
    [InlineData(AllianceMembership.Candidate, 0, false)]
    public void Fleet_members_can_fight_each_other_for_fun_unless_one_has_blocked_the_other(AllianceMembership rank,
        int blocker, bool mayFight)
    {
        var (player, mate) = (server.Captain("device-of-one"), server.Captain("device-of-two"));
        var fleet = mate.Ask("/TestService/Fleet", ("rank", AllianceMembership.FleetAdmiral)).User.AllianceId;
        player.Ask("/TestService/Fleet", ("rank", rank), ("allianceId", fleet));
        if (blocker == 1) player.Ask("/UserService/ReportUser2", ("friendUserId", mate.Id));
        if (blocker == 2) mate.Ask("/UserService/ReportUser2", ("friendUserId", player.Id));
        Assert.Equal(mayFight ? "" : "This player isn't your friend.",
            player.Ask("/BattleService/CreateFriendlyBattle6", call => call.With("friendUserId", mate.Id)
                .Checked(ServerCall.Time, Configuration.ChecksumKey).Post().Token()).Message);
    }

    /// <summary>A friend could otherwise hide a lost defence of the other one before its revenge.</summary>
    [Fact]
    public void Fights_for_fun_dont_push_other_battles_out_of_the_log()
    {
        var player = server.Captain("device-of-one");
        server.As(player, static ask =>
        {
            Log(BattleType.PVP);
            for (var i = 0; i < 110; i++) Log(BattleType.Friendly);
            return true;

            void Log(BattleType type)
            {
                var battle = Fights.New(ask, type);
                (battle.AttackingUserId, battle.DefendingUserId) = (ask.World.Captains.Ranked[0], ask.PlayerId);
                battle.BattleDate = ask.Now.AddSeconds(battle.BattleId);
                battle.OutcomeType = OutcomeType.AttackerWon;
                Fights.Keep(ask, battle);
                Fights.Log(ask, battle, trophiesLost: 0);
            }
        });
        Assert.Equal(BattleType.PVP, Assert.Single(player.BattleLog()).BattleType);
        Assert.Equal(101, server.As(player, static ask => ask.World.All<QVBattle>(ask.PlayerId).Count));
    }

    /// <summary>A newcomer who keeps losing stays with the weakest.</summary>
    [Theory]
    [InlineData(700, 5, 5)]
    [InlineData(0, 1, 2)]
    [InlineData(0, 0, 2)]
    public void Captains_take_turns(int trophies, int wins, int captains)
    {
        var player = server.Captain("device-of-one");
        var fought = new List<string>();
        for (var fight = 0; fight < 6; fight++)
        {
            server.As(player, ask =>
            {
                (ask.Ship.Hp, ask.Player.Trophy, ask.Player.PVPAttackWins) = (ask.Ship.MaxHp / 100, trophies, wins);
                ask.Save(ask.Ship);
                ask.Save(ask.Player);
                return true;
            });
            var offer = player.Offer();
            fought.Add(offer.DefendingShipName);
            player.Finish(player.Accept(offer.BattleId), OutcomeType.DefenderWon);
        }
        Assert.Equal(captains, fought.Distinct().Count());
        Assert.Equal(fought[0], fought[captains]);
    }

    [Fact]
    public void Beyond_the_free_searches_of_a_day_each_one_costs()
    {
        var player = server.Captain("device-of-one");
        var before = server.As(player, static ask =>
        {
            ask.Player.TotalBattleSearches = ask.World.Designs.Settings.MaxBattleSearches;
            ask.Save(ask.Player);
            return ask.Ship.TotalMinerals;
        });
        player.Offer();
        Assert.Equal(before, server.As(player, static ask => ask.Ship.TotalMinerals));
        player.Offer();
        Assert.Equal(before - 50, server.As(player, static ask => ask.Ship.TotalMinerals));
    }
}
