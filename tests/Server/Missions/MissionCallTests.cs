using Quorvane.Game;

namespace Quorvane.Server.Tests;

/// <summary>Missions of every kind, by the game's own calls.</summary>
public sealed class MissionCallTests : IDisposable
{
    private readonly TestServer server = new();
    public void Dispose() => server.Dispose();

    private sealed record Answer(QVBattle? Battle, List<QVMissionEvent> Steps, QVMissionEvent? Chosen, string Message,
        List<VoteResult> Votes, Vote? Vote);

    [Fact]
    public void The_first_mission_is_fought_once_and_opens_the_others()
    {
        var player = Captain("one", isFirstDone: false);
        server.Arm(player);
        Assert.NotEqual("", Create(player, 3).Message);
        var reply = Create(player, 1);
        Assert.Equal((11, 0), (reply.Steps[^1].MissionEventId, reply.Steps[^1].ParentMissionEventId));
        Assert.Matches(@"^\[\d+\]Harbour Master: ", reply.Steps[^1].StartDescription);

        var fight = Select(player, reply.Battle!.BattleId, 11).Battle!;
        Assert.Equal("Good Sport", fight.DefendingShipName);
        // A player who runs away comes back to the same fight.
        player.Look(
            () => { BattleManager.Instance.RejectBattle(fight.BattleId, null, markAsRejected: false); return true; });
        reply = Create(player, 1);
        Assert.Equal((fight.BattleId, 11), (reply.Battle!.BattleId, Assert.Single(reply.Steps).MissionEventId));
        Assert.Equal(fight.DefendingShipId, Select(player, fight.BattleId, 11).Battle!.DefendingShipId);

        fight = player.Accept(fight.BattleId);
        // Cut off, it comes back with the login.
        Assert.Equal(fight.BattleId, player.LogIn().Record<QVBattle>("Battle").BattleId);
        var before = server.As(player, static ask => (ask.Ship.TotalMinerals, ask.Ship.QVMainCharacters[0].Xp));
        for (var i = 0; i < 2; i++)
            Assert.Equal(11,
                player.Finish(fight, OutcomeType.AttackerWon).Record<QVMissionEvent>("MissionEvent").MissionEventId);
        var after = server.As(player,
            static ask => (ask.Ship.TotalMinerals, ask.Ship.QVMainCharacters[0].Xp, ask.Player.Trophy));
        Assert.Equal((before.TotalMinerals + 800, before.Xp + 90, 0), after);
        Assert.NotEqual("", Create(player, 1).Message);
        Assert.Equal("", Create(player, 3).Message);
    }

    [Theory]
    [InlineData(true), InlineData(false)]
    public void A_fight_in_a_storm_moves_elsewhere_if_the_settings_allow_no_storms(bool allowsStorms)
    {
        const int fires = 5;
        var player = Captain("one", isFirstDone: false);
        server.As(player, ask =>
        {
            ask.World.Designs.Settings.RemoteValuesString = $"HazardsEnabled={allowsStorms}";
            return Server.Missions.Find(11)!.BackgroundDesignId = fires;
        });
        Assert.Equal(allowsStorms,
            Select(player, Create(player, 1).Battle!.BattleId, 11).Battle!.BackgroundId == fires);
    }

    [Fact]
    public void A_fight_in_a_mission_doesnt_use_up_a_revenge()
    {
        var (player, other) = (Captain("one", isFirstDone: false), Captain("two"));
        var lost = server.As(player, ask =>
        {
            var battle = Fights.Make(ask.Of(other.Id), player.Id, BattleType.PVP);
            battle.OutcomeType = OutcomeType.AttackerWon;
            Fights.Log(ask, battle, trophiesLost: 0);
            return battle.BattleId;
        });
        Assert.Equal("", Avenge());
        player.Accept(Select(player, Create(player, 1).Battle!.BattleId, 11).Battle!.BattleId);
        server.Pass(TimeSpan.FromHours(1));
        Assert.Equal("", Avenge());

        string Avenge() => player.Ask("/BattleService/RevengeBattle7", ("battleId", lost)).Message;
    }

    [Fact]
    public void A_choice_costs_and_pays_once_and_uses_the_attempt_up()
    {
        var player = Captain("one");
        var first = Create(player, 3);
        // Reading uses nothing up, and leaving brings no new draw.
        Assert.Equal(first.Battle!.BattleId, Create(player, 3).Battle!.BattleId);
        var minerals = server.As(player, static ask => ask.Ship.TotalMinerals);
        for (var i = 0; i < 2; i++)
        {
            var reply = Select(player, first.Battle.BattleId, 32);
            Assert.Equal((32, 0, OutcomeType.AttackerWon),
                (reply.Chosen!.MissionEventId, reply.Chosen.ParentMissionEventId, reply.Battle!.OutcomeType));
        }
        Assert.Equal((minerals - 100, 1),
            server.As(player, static ask => (ask.Ship.TotalMinerals, ask.Item(60).Quantity)));
        Assert.NotEqual("", Select(player, first.Battle.BattleId, 37).Message);
        Assert.Equal("You have exceeded the daily limit for attempting this mission.", Create(player, 3).Message);
        server.Pass(TimeSpan.FromDays(1));
        Assert.Equal("", Create(player, 3).Message);
    }

    /// <summary>
    /// Otherwise any program could make an endless record, which everybody who meets the player reads.
    /// </summary>
    [Fact]
    public void Attempts_at_a_mission_without_a_limit_arent_recorded()
    {
        var player = Captain("one", isFirstDone: false);
        player.Accept(Select(player, Create(player, 1).Battle!.BattleId, 11).Battle!.BattleId);
        Assert.Equal("", server.As(player, static ask => ask.Player.DailyMissionsAttemptedString));
    }

    /// <summary>The game begins with the first opening that it gets.</summary>
    [Theory]
    [InlineData(36)]
    [InlineData(37)]
    public void A_story_goes_on_where_the_player_has_left_it(int beaten)
    {
        var player = Captain("one");
        Assert.Equal(31, Opening());
        // Moth is beaten, even by a player who failed to bluff, then fooled once, and finds out.
        foreach (var (done, next) in new[] { (beaten, 21310), (21313, 38), (21305, 21301) })
        {
            server.As(player, ask => Missions.Complete(ask, Missions.Find(done)!));
            Assert.Equal(next, Opening());
        }
        Assert.Equal("", Select(player, Create(player, 3).Battle!.BattleId, 21303).Message);

        int Opening()
        {
            var opening = Assert.Single(Create(player, 3).Steps, static step => step.ParentMissionEventId == 0);
            // The game may not know yet what it asked for.
            Assert.Equal("", opening.RequirementString);
            return opening.MissionEventId;
        }
    }

    /// <summary>A vote can be read any number of times: each would count as a completed mission.</summary>
    [Theory]
    [InlineData(3, 31), InlineData(3, 33), InlineData(5, 51)]
    public void A_story_that_goes_on_cant_be_completed_early(int mission, int step)
    {
        var player = Captain("one");
        server.As(player, static ask => { ask.Ship.ShipDesignId = 2; ask.Save(ask.Ship); return true; });
        Assert.Equal("This choice is no longer available.",
            Select(player, Create(player, mission).Battle!.BattleId, step).Message);
    }

    [Fact]
    public void A_prize_that_the_full_store_has_no_room_for_comes_by_letter()
    {
        var player = Captain("one");
        server.As(player, static ask => ask.Give(new QVResourceGroup(CurrencyType.Item, ask.Ship.ItemCapacity, 60)));
        Select(player, Create(player, 3).Battle!.BattleId, 32);
        Assert.Equal("item:60x1",
            server.As(player, static ask => ask.World.All<QVMessage>(ask.PlayerId).Last()).ActivityArgument);
        Assert.Equal(0, server.As(player, static ask => ask.Item(60).Quantity - ask.Ship.ItemCapacity));
    }

    /// <summary>One that was only looked at costs nothing, and the next one isn't drawn again.</summary>
    [Theory]
    [InlineData(37, true, true)]
    [InlineData(36, false, true)]       // It was drawn.
    [InlineData(37, false, false)]
    public void A_fight_uses_up_its_attempt_at_the_start_so_that_no_other_can_be_drawn(int step, bool begins,
        bool isUsedUp)
    {
        var player = Captain("one");
        var reply = Create(player, 3);
        for (var others = 0; step == 36 && Drawn() != step; others++)
        {
            server.As(player, ask =>
            {
                ask.Player.DailyMissionsAttemptedString = string.Join(',', Enumerable.Repeat(8, others));
                ask.Save(ask.Player);
                return true;
            });
            reply = Create(player, 3);
        }
        var fight = Select(player, reply.Battle!.BattleId, step).Battle!.BattleId;
        player.Look(() => { BattleManager.Instance.RejectBattle(fight, null, markAsRejected: false); return true; });
        // The game itself refuses players who have no attempt left.
        Assert.False(server.As(player, static ask => ask.Player.DailyMissionsAttempted.ContainsKey(3)));
        Assert.Equal(fight, Create(player, 3).Battle!.BattleId);
        Select(player, fight, step);
        if (begins) player.Accept(fight);
        else
        {
            server.As(player, ask =>
            {
                ask.Ship.DestinationStarSystemId = 4;
                ask.Save(ask.Ship);
                var sortie = ask.Sortie;
                sortie.ScannedBattleId = fight;
                ask.Save(sortie);
                return true;
            });
            var next = Instant(player, 43);
            Assert.Equal(("", isUsedUp), (next.Message, next.Battle!.BattleId != fight));
            Assert.NotEqual(next.Battle.BattleId, server.As(player, static ask => ask.Sortie.ScannedBattleId));
        }
        Assert.Equal(isUsedUp ? "You have exceeded the daily limit for attempting this mission." : "",
            Create(player, 3).Message);

        int Drawn() =>
            MissionDraw.Next(reply.Steps.Where(static next => next.ParentMissionEventId == 33), reply.Battle!.BattleId,
                server.As(player, static ask => Missions.Attempts(ask)), 0)!.MissionEventId;
    }

    [Fact]
    public void Game_and_server_draw_the_same_step_even_across_midnight()
    {
        var player = Captain("one");
        for (var day = 0; day < 6; day++)
        {
            server.As(player, ask =>
            {
                ask.Player.DailyMissionsAttemptedString = string.Join(',', Enumerable.Repeat(8, day));
                // Moth forgets that he was fooled.
                ask.Player.CompletedMissionEventIds.Remove(34);
                ask.Save(ask.Player);
                return true;
            });
            var reply = Create(player, 3);
            var drawn = MissionDraw.Next(reply.Steps.Where(static step => step.ParentMissionEventId == 33),
                reply.Battle!.BattleId, day, 0)!;
            server.Pass(TimeSpan.FromDays(1));
            Assert.NotEqual("", Select(player, reply.Battle.BattleId, drawn.MissionEventId == 35 ? 34 : 35).Message);
            Assert.Equal("", Select(player, reply.Battle.BattleId, drawn.MissionEventId).Message);
            // The next one has another number.
            server.As(player, static ask =>
            {
                var sortie = ask.Sortie;
                sortie.MissionBattleId = 0;
                ask.Save(sortie);
                return true;
            });
        }
    }

    [Fact]
    public void Only_the_chosen_crew_can_win_an_adventure()
    {
        var player = Captain("one");
        var crew = GoToStation(player);
        var battle = BeginAdventure(player);
        Assert.NotEqual("", Order(player, battle, "99"));
        var crowd = server.As(player, static ask => Enumerable.Range(0, AdventureBattle.MaxCrew + 1).Select(_ =>
        {
            var member = Crews.Add(ask, Designs.Find<CharacterDesign>(12)!);
            member.RoomId = ask.Ship.QVMainRooms[0].RoomId;
            ask.Save(member);
            return $"{member.CharacterId}";
        }).ToArray());
        Assert.NotEqual("", Order(player, battle, crowd));
        // Nobody else's battle, nobody who stayed at home, and not without survivors.
        Assert.NotEqual("", End(Captain("two"), battle, crew, crew));
        var minerals = server.As(player, static ask => ask.Ship.TotalMinerals);
        foreach (var survivors in new[] { "99", "" })
        {
            Assert.Equal("", End(player, battle, crew, survivors));
            Assert.Equal(minerals, server.As(player, static ask => ask.Ship.TotalMinerals));
            server.Pass(TimeSpan.FromDays(1));
            minerals = server.As(player, static ask => ask.Ship.TotalMinerals);
            battle = BeginAdventure(player);
        }
        for (var i = 0; i < 2; i++) Assert.Equal("", End(player, battle, crew, crew));
        Assert.Equal((minerals + 300, 2, 90), server.As(player,
            static ask => (ask.Ship.TotalMinerals, ask.Item(60).Quantity, ask.Ship.QVMainCharacters[0].Xp)));
        // What is over leaves nothing behind but the last one, whose answer may have been lost.
        Assert.Equal(battle, server.As(player, static ask => ask.World.All<QVBattle>(World.Shared)
            .Single(battle => battle.AttackingUserId == ask.PlayerId).BattleId));
    }

    [Fact]
    public void An_adventure_waits_until_its_crew_set_off_and_is_lost_if_it_is_cut_off()
    {
        var player = Captain("one");
        var crew = GoToStation(player);
        var battle = BeginAdventure(player);
        Assert.Equal(battle, BeginAdventure(player));
        Assert.Equal("", Order(player, battle, crew));
        Assert.DoesNotContain("<Battle ", player.LogIn().Text, StringComparison.Ordinal);
        Assert.Equal("You have exceeded the daily limit for attempting this mission.", Create(player, 2).Message);
    }

    /// <summary>
    /// The game shows the crew that the battle has, and the server accepts only those who can go today.
    /// </summary>
    [Fact]
    public void A_resumed_adventure_has_todays_crew_and_isnt_replaced_by_a_surprise()
    {
        var (player, other) = (Captain("one"), Captain("two"));
        GoToStation(other);
        GoToStation(player);
        var battle = BeginAdventure(player);
        server.As(player, static ask =>
        {
            var member = ask.Ship.QVMainCharacters[0];
            member.Level = 9;
            ask.Save(member);
            return true;
        });
        var again = Create(player, 2).Battle!;
        Assert.Equal((battle, true),
            (again.BattleId, again.AttackingQVShip!.QVBattleCharacters.Any(static member => member.Level == 9)));
        Assert.Equal((false, true), (IsSurprised(player), IsSurprised(other)));
    }

    /// <summary>The game leads into the battle, and the offer would lie in the inbox.</summary>
    [Fact]
    public void No_surprise_is_offered_before_a_battle_that_was_cut_off_has_ended()
    {
        var player = Captain("one");
        GoToStation(player);
        player.Accept(player.Offer().BattleId);
        Assert.False(IsSurprised(player));
        player.Offer();
        Assert.True(IsSurprised(player));
    }

    /// <summary>The fight is nowhere on the map: only another message leads back.</summary>
    [Fact]
    public void The_waiting_fight_of_a_surprise_is_offered_at_each_login()
    {
        const int stowaway = 6, countTheSpoons = 63;
        var player = Captain("one");
        GoToStation(player);
        var message = server.As(player, static ask => Surprises.Send(ask, Missions.Named(stowaway)));
        var battle = Create(player, stowaway, message).Battle!.BattleId;
        Assert.Equal("", Select(player, battle, countTheSpoons).Message);
        for (var i = 0; i < 2; i++)
        {
            message = server.As(player, static ask =>
            {
                Surprises.Offer(ask);
                return Assert.Single(ask.World.All<QVMessage>(ask.PlayerId),
                    static offer => offer.MessageType == MessageType.Mission).MessageId;
            });
            Assert.Equal(battle, Create(player, stowaway, message).Battle?.BattleId);
        }
    }

    [Theory]
    [InlineData(200, 150)]
    [InlineData(30, 0)]
    public void A_bill_takes_no_more_than_the_player_has(int held, int left)
    {
        var player = Captain("one");
        Expect(player, 47);
        server.As(player, ask =>
        {
            ask.Pay(CurrencyType.Mineral, ask.Ship.TotalMinerals - held);
            return true;
        });
        Assert.Equal("mineral:-50", Instant(player, 42).Chosen!.RewardString);
        Assert.Equal(left, server.As(player, static ask => ask.Ship.TotalMinerals));
    }

    [Fact]
    public void An_instant_mission_ends_with_its_choice_and_a_lost_answer_is_sent_again()
    {
        var player = Captain("one");
        server.As(player, static ask => { ask.Ship.DestinationStarSystemId = 4; ask.Save(ask.Ship); return true; });
        var outcome = Instant(player, 43);
        Assert.Equal((46, 43, ""),
            (outcome.Chosen!.MissionEventId, outcome.Chosen.ParentMissionEventId, outcome.Chosen.Title));
        Assert.Equal(outcome.Battle!.BattleId, Instant(player, 43).Battle!.BattleId);
        Assert.Equal(1, server.As(player, static ask => ask.Item(5).Quantity));
        player.Finish(outcome.Battle, OutcomeType.AttackerWon);
        Assert.NotEqual("", Instant(player, 42).Message);
        // Whoever closed the game before the end begins a new one the next day.
        server.Pass(TimeSpan.FromDays(1));
        outcome = Instant(player, 43);
        server.Pass(TimeSpan.FromDays(1));
        Assert.NotEqual(outcome.Battle!.BattleId, Instant(player, 43).Battle!.BattleId);
        Assert.Equal(3, server.As(player, static ask => ask.Item(5).Quantity));
    }

    [Fact]
    public void A_player_who_leaves_a_fight_for_an_instant_mission_still_has_to_wait_for_the_crew()
    {
        var player = Captain("one");
        server.Arm(player);
        server.As(player, static ask => { ask.Ship.DestinationStarSystemId = 4; ask.Save(ask.Ship); return true; });
        player.Accept(player.Offer().BattleId);
        Assert.Equal("", Instant(player, 43).Message);
        Assert.Equal((0, true),
            server.As(player, static ask => (ask.Sortie.RunningBattleId, ask.Sortie.LastBattleEnd > ask.Now)));
    }

    [Fact]
    public void A_player_who_left_the_fight_of_an_instant_mission_can_take_it_up_again()
    {
        var player = Captain("one");
        Expect(player, 48);
        var id = Instant(player, 43).Battle!.BattleId;
        player.Look(() => { BattleManager.Instance.RejectBattle(id, null, markAsRejected: false); return true; });
        Instant(player, 43);
        Assert.Equal(id, server.As(player, static ask => ask.Sortie.OfferedBattleId));
    }

    [Fact]
    public void The_winner_of_a_vote_happens_to_everybody_the_next_day()
    {
        var (one, two) = (Captain("one"), Captain("two"));
        foreach (var player in new[] { one, two })
        {
            server.As(player, static ask =>
            {
                ask.Ship.ShipDesignId = 2;
                ask.Ship.DestinationStarSystemId = 2;
                ask.Save(ask.Ship);
                return true;
            });
            var reply = Create(player, 5);
            foreach (var choice in new[] { 52, 54 })
            {
                reply = Select(player, reply.Battle!.BattleId, choice);
                Assert.Equal("", reply.Message);
            }
            Assert.Equal(54, reply.Vote!.MissionEventId);
            Assert.Equal((player == one ? 1 : 2, 3),
                (reply.Votes.Find(static vote => vote.MissionEventId == 54)!.TotalVotes, reply.Votes.Count));
        }
        server.Pass(TimeSpan.FromDays(1));
        var active = one.Play<List<Situation>>(static done =>
            SituationManager.Instance.DownloadSituations((_, _, _) => done(SituationManager.Instance.Situations)));
        Assert.Equal((21001, 5), (Assert.Single(active).SituationDesignId, active[0].RemainingCount));
        Assert.Null(Create(one, 5).Vote);
    }

    [Fact]
    public void If_nobody_votes_each_day_brings_something_else()
    {
        var player = Captain("one");
        var days = new List<int>();
        var all = server.As(player, static _ => Designs.All<SituationDesign>()
            .Where(static design => design.SituationType == SituationType.Environmental)
            .Select(static design => design.SituationDesignId).ToList());
        foreach (var _ in all)
        {
            server.Pass(TimeSpan.FromDays(1));
            days.Add(server.As(player, static ask => Situations.Of(ask).Single().SituationDesignId));
        }
        Assert.Equal(all, days.Order());

        // No storms on a clear day, whoever fights.
        server.SetDay(21007);
        Assert.Equal(7, server.As(player, static ask =>
        {
            ask.Player.Trophy = 5000;
            return Enumerable.Range(0, 20).Select(_ => Fights.DrawPlace(ask)).Distinct().Single();
        }));
    }

    /// <summary>"Meteor Season" brings a tenth more, as often as a day allows.</summary>
    [Fact]
    public void Collecting_everything_at_once_counts_for_the_meteors_as_well()
    {
        var player = Captain("one");
        server.As(player, static ask =>
        {
            var (mine, design) = (ask.Ship.QVMainRooms[^1],
                Designs.All<RoomDesign>().First(static design => design.RoomType == RoomType.Mineral));
            (mine.RoomDesignId, mine.RoomStatus, mine.ManufactureStartDate) =
                (design.RoomDesignId, RoomStatus.Normal, ask.Now);
            ask.Save(mine);
            return true;
        });
        server.Pass(TimeSpan.FromHours(3));
        var before = server.As(player,
            static ask => (Minerals: ask.Ship.TotalMinerals, Left: Situations.Of(ask)[0].RemainingCount));
        var mined = server.As(player,
            static ask => ask.Ship.QVMainRooms.Where(static room => room.RoomDesign!.RoomType == RoomType.Mineral)
                .Sum(room => Production.Produced(room, ask.Now, ask.Player.BoostEndDate, 1)));
        Assert.Equal("", player.Play<string>(static done => RoomManager.Instance.CollectAllResources("None",
            error => done(error?.Message ?? ""))));
        Assert.Equal((true, before.Left - 1), server.As(player, ask =>
            (mined > 0 && ask.Ship.TotalMinerals > before.Minerals + mined, Situations.Of(ask)[0].RemainingCount)));

        // A tenth of so little is nothing: that isn't one of the day's times.
        Assert.Equal((0, before.Left - 1), server.As(player,
            static ask => (Situations.TriggerPercent(ask, TriggerType.CollectResources, ChangeType.MiningBoost, of: 9),
                Situations.Of(ask)[0].RemainingCount)));
    }

    [Fact]
    public void A_player_who_attacks_without_a_rest_is_asked_a_question()
    {
        var player = Captain("one");
        server.As(player, static ask => { Quizzes.AskNew(ask); return true; });
        Assert.NotEqual("", Create(player, 3).Message);
        var codes = new List<ErrorCode>();
        for (var i = 0; i < 4; i++)
        {
            var quiz = player.LogIn().Record<QVQuiz>("Quiz");
            Assert.Equal(8, quiz.Options.Count);
            codes.Add(player.Ask("/UserService/SubmitQuiz", ("quizId", quiz.QuizId), ("answer", "item:60")).Code);
        }
        Assert.Equal([
            ErrorCode.RecaptchaFailed, ErrorCode.RecaptchaFailed, ErrorCode.RecaptchaFailedThreeTimes,
            ErrorCode.RecaptchaFailedThreeTimes
        ], codes);
        server.Pass(TimeSpan.FromMinutes(6));
        var (id, right) = server.As(player, static ask => (Quizzes.Of(ask)!.QuizId,
            ask.World.Designs.Quizzes.Find(known => known.QuestionId == ask.Sortie.QuestionId)!.Right));
        Assert.Equal("", player.Ask("/UserService/SubmitQuiz", ("quizId", id),
            ("answer", string.Join('|', right.Split('|').Reverse()))).Message);
        Assert.Equal("", Create(player, 3).Message);

        // One that the world no longer has counts as answered.
        var gone = server.As(player, static ask =>
        {
            Quizzes.AskNew(ask);
            var sortie = ask.Sortie;
            sortie.QuestionId = 99;
            ask.Save(sortie);
            return Quizzes.Of(ask)!.QuizId;
        });
        Assert.Equal("", player.Ask("/UserService/SubmitQuiz", ("quizId", gone), ("answer", "")).Message);
        Assert.Null(server.As(player, static ask => Quizzes.Of(ask)));
    }

    private TestPlayer Captain(string name, bool isFirstDone = true)
    {
        var player = server.Captain("device-of-" + name);
        player.Look(() => UserManager.Instance.user.Id = player.Id);
        server.As(player, static ask =>
        {
            // In the lessons the first fight begins without power.
            ask.Player.TutorialStatus = 60;
            ask.Save(ask.Player);
            // A limit of one attempt shows what uses it up.
            foreach (var mission in (int[])[2, 3]) Server.Missions.Named(mission).MaxAttemptsPerDay = 1;
            return true;
        });
        if (isFirstDone) player.Ask("/TestService/Complete", ("missionDesignId", 1));
        return player;
    }

    /// <summary>Within twenty days, each with a login.</summary>
    private bool IsSurprised(TestPlayer player)
    {
        for (var day = 0; day < 20; day++)
        {
            server.Pass(TimeSpan.FromDays(1));
            if (server.As(player, static ask =>
            {
                Surprises.Offer(ask);
                return ask.World.All<QVMessage>(ask.PlayerId)
                    .Exists(static message => message.MessageType == MessageType.Mission);
            })) return true;
        }
        return false;
    }

    /// <summary>Somebody knocks, and only this can come of it.</summary>
    private void Expect(TestPlayer player, int outcome) => server.As(player, ask =>
    {
        ask.Ship.DestinationStarSystemId = 4;
        ask.Save(ask.Ship);
        var step = Server.Missions.Find(outcome)!;
        foreach (var other in step.MissionDesign!.MissionEvents.Where(other =>
                other.ParentMissionEventId == step.ParentMissionEventId && other != step))
            other.PercentWeight = 0;
        return true;
    });

    /// <summary>Returns the crew member who can go.</summary>
    private string GoToStation(TestPlayer player) => server.As(player, static ask =>
    {
        (ask.Player.ShipDesignId, ask.Ship.ShipDesignId, ask.Ship.DestinationStarSystemId) = (2, 2, 2);
        ask.Save(ask.Ship);
        ask.Save(new QVUserStarSystem { StarSystemId = 2, ExplorationPercentage = 100 });
        return ask.Ship.QVMainCharacters[0].CharacterId.ToString(System.Globalization.CultureInfo.InvariantCulture);
    });

    private static int BeginAdventure(TestPlayer player)
    {
        var reply = Create(player, 2);
        Assert.Equal("", reply.Message);
        return Select(player, reply.Battle!.BattleId, 22).Battle!.BattleId;
    }

    private static string Order(TestPlayer player, int battle, params string[] crew) =>
        player.Ask("/BattleService/UpdateManualCommands",
            call => call.With("battleId", battle).Json(Chosen(crew)).Token()).Message;

    private static string End(TestPlayer player, int battle, string crew, string survivors) =>
        player.Ask("/BattleService/FinaliseBattle15",
            call => call.With("battleId", battle).With("clientOutcomeType", (int)OutcomeType.AttackerWon)
                .With("clientEndFrame", 1).With("clientResultString", survivors).Json(Chosen(crew)).Token()).Message;

    private static BattleReportRequestApi Chosen(params string[] crew) => new()
    {
        manualCommands = $"<UserCommands><Commands>{string.Concat(crew.Select(static member =>
            $"<Command Index=\"0\" CommandType=\"SelectCharacter\" Frame=\"0\" CharacterId=\"{member}\" />"))}</Commands></UserCommands>"
    };

    private static Answer Create(TestPlayer player, int mission, int message = 0) =>
        player.Play<Answer>(done => MissionManager.Instance.CreateMission((battle, steps, refusal, _, votes, vote) =>
            done(new Answer(battle, steps, null, refusal?.Message ?? "", votes, vote)), mission, message));

    private static Answer Select(TestPlayer player, int battleId, int step) => player.Play<Answer>(done =>
        MissionManager.Instance.SelectMissionEvent((battle, chosen, message, _, votes, vote) =>
            done(new Answer(battle, [], chosen, message?.Message ?? "", votes, vote)), battleId, step, 0));

    private static Answer Instant(TestPlayer player, int step) => player.Play<Answer>(done =>
        MissionManager.Instance.SelectInstantMission((battle, chosen, message, _, votes, vote) =>
            done(new Answer(battle, [], chosen, message?.Message ?? "", votes, vote)), 4, step, 0, 0));
}
