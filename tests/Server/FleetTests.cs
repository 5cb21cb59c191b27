using System.Xml.Linq;
using Quorvane.Game;

namespace Quorvane.Server.Tests;

/// <summary>Players found a fleet, join it, rise in it and leave it.</summary>
public sealed class FleetTests : IDisposable
{
    private const string Denied = "You don't have permission to perform this action!";

    private readonly TestServer server = new();
    private readonly TestPlayer ada, ben, cai;

    public FleetTests()
    {
        (ada, ben, cai) = (Captain("ada"), Captain("ben"), Captain("cai"));
        Found(ada, "The Second Breakfast");
    }

    public void Dispose() => server.Dispose();

    [Fact]
    public void Founding_a_fleet_is_paid_for_once_and_no_two_fleets_share_a_name()
    {
        var credits = Look(ada).Credits;
        Assert.Equal("", Found(ada, "The Second Breakfast"));   // the first answer was lost
        Assert.Equal(credits, Look(ada).Credits);
        Assert.Equal("This name is taken.", Found(ben, "the second breakfast"));
        Assert.Equal("You don't have enough Vorazir.", Found(ben, "Elevenses", credits: 1499));
        Assert.Equal("", Found(ben, "Elevenses"));
        Assert.Equal("This name is taken.", Found(cai, "Eleven\uFE0Fses"));
        Assert.Equal((0, AllianceMembership.FleetAdmiral, "Elevenses"),
            (Look(ben).Credits, Look(ben).AllianceMembership, Look(ben).Alliance!.AllianceName));
        Assert.Equal("You are already a member of a fleet.", Found(ben, "Supper"));
    }

    /// <summary>The server sends the player again after each battle.</summary>
    [Fact]
    public void A_player_whose_record_is_sent_again_keeps_the_fleet()
    {
        Assert.Equal("", ada.Play<string>(static done => UserManager.Instance.SetGenderType(
            (message, success, _) => done(success ? "" : message), GenderType.Female)));
        Assert.Equal("The Second Breakfast",
            ada.Look(static () => AllianceManager.Instance.PlayerQvAlliance?.AllianceName));
    }

    [Fact]
    public void A_private_fleet_chooses_its_members()
    {
        Edit(ada, isPrivate: true);
        Assert.Equal("", Join(ben));
        Assert.Equal((AllianceMembership.Candidate, "", ""),
            (Look(ben).AllianceMembership, Join(ben), Set(ada, ben, AllianceMembership.Ensign)));
        Assert.Equal("", Join(cai));
        Assert.Equal(Denied, Set(ben, cai, AllianceMembership.Ensign));
        // Players who were away can read it later. Only those who may answer hear of applications, and only until
        // that is done.
        Assert.Equal(["cai would like to join the fleet"], Letters(ada));
        Assert.Equal("", Set(ada, cai, AllianceMembership.None));
        Assert.Equal((0, AllianceMembership.None), (Look(cai).AllianceId, Look(cai).AllianceMembership));
        Assert.Equal([], Letters(ada));
        Assert.Equal(["ben has been approved"], Letters(ben));
        Assert.Equal(["cai has been rejected"], Letters(cai));
        Assert.Equal("", Set(ada, ben, AllianceMembership.Major));
        Assert.Equal("", ben.Ask("/AllianceService/LeaveAlliance").Message);
        Assert.Equal(["ben has been approved", "ben has been promoted to Major"], Letters(ben));

        List<string> Letters(TestPlayer player) => server.As(player,
            static ask => ask.World.All<QVMessage>(ask.PlayerId).ConvertAll(static letter => letter.MessageString));
    }

    /// <summary>Also from those who were away or are no longer officers, and those of an earlier version.</summary>
    [Theory]
    [InlineData(true, false)]
    [InlineData(false, false)]
    [InlineData(true, true)]
    public void Letters_about_an_application_disappear_with_it(bool isAccepted, bool isOld)
    {
        Join(ben);
        Rank(ben, AllianceMembership.Commander);
        Edit(ada, isPrivate: true);
        Assert.Equal("", Join(cai));
        foreach (var officer in new[] { ada, ben })
            server.As(officer, ask =>
            {
                var letter = ask.World.All<QVMessage>(ask.PlayerId)
                    .Single(static letter => letter.MessageString == "cai would like to join the fleet");
                Assert.Equal((cai.Id, ActivityType.None), (letter.UserId, letter.ActivityType));
                if (isOld) letter.UserId = 0;
                ask.Save(letter);
                return 0;
            });
        if (!isOld) Rank(ben, AllianceMembership.Ensign);
        Assert.Equal("", isAccepted
            ? Set(ada, cai, AllianceMembership.Ensign)
            : cai.Ask("/AllianceService/LeaveAlliance").Message);
        foreach (var officer in new[] { ada, ben })
            Assert.DoesNotContain("would like", officer.Ask("/MessageService/ListSystemMessagesForUser3",
                ("fromMessageId", 0), ("take", 99)).Text);
    }

    /// <summary>Both letters have the same words.</summary>
    [Fact]
    public void Letting_in_a_nameless_applicant_leaves_the_unread_letter_about_another()
    {
        Edit(ada, isPrivate: true);
        foreach (var applicant in new[] { ben, cai })
        {
            server.As(applicant, static ask =>
            {
                ask.Player.Name = "";
                ask.Save(ask.Player);
                return 0;
            });
            Assert.Equal("", Join(applicant));
        }
        server.As(ada, ask =>
        {
            ask.World.Delete<QVMessage>(ask.PlayerId,
                LettersOf(ask).Single(letter => letter.UserId == ben.Id).MessageId);
            return 0;
        });
        Assert.Equal("", Set(ada, ben, AllianceMembership.Ensign));
        Assert.Equal([cai.Id], server.As(ada, static ask => LettersOf(ask).ConvertAll(static letter => letter.UserId)));

        static List<QVMessage> LettersOf(Ask ask) => ask.World.All<QVMessage>(ask.PlayerId);
    }

    /// <summary>Who may give which rank to whom.</summary>
    [Theory]
    [InlineData(AllianceMembership.Lieutenant, AllianceMembership.Ensign, AllianceMembership.Lieutenant, false)]
    [InlineData(AllianceMembership.Major, AllianceMembership.Ensign, AllianceMembership.Lieutenant, true)]
    [InlineData(AllianceMembership.Major, AllianceMembership.Ensign, AllianceMembership.Major, false)]
    [InlineData(AllianceMembership.Major, AllianceMembership.Ensign, AllianceMembership.None, false)]
    [InlineData(AllianceMembership.Commander, AllianceMembership.Major, AllianceMembership.Ensign, true)]
    [InlineData(AllianceMembership.Commander, AllianceMembership.Commander, AllianceMembership.None, false)]
    [InlineData(AllianceMembership.ViceAdmiral, AllianceMembership.Commander, AllianceMembership.FleetAdmiral, false)]
    [InlineData(AllianceMembership.ViceAdmiral, AllianceMembership.Ensign, AllianceMembership.Candidate, false)]
    public void Ranks_have_their_limits(AllianceMembership own, AllianceMembership from, AllianceMembership to,
        bool may)
    {
        Join(ben);
        Join(cai);
        Rank(ben, own);
        Rank(cai, from);
        Assert.Equal(may ? "" : Denied, Set(ben, cai, to));
        Assert.Equal(may ? to : from, Look(cai).AllianceMembership);
    }

    [Fact]
    public void The_admiral_can_hand_over_and_the_last_member_dissolves_the_fleet()
    {
        Join(ben);
        Join(cai);
        Rank(cai, AllianceMembership.Major);
        Assert.Equal("", Set(ada, ben, AllianceMembership.FleetAdmiral));
        Assert.Equal((AllianceMembership.ViceAdmiral, AllianceMembership.FleetAdmiral),
            (Look(ada).AllianceMembership, Look(ben).AllianceMembership));
        foreach (var (leaver, next) in new[] { (ben, ada), (ada, cai) })
        {
            Assert.Equal("", leaver.Ask("/AllianceService/LeaveAlliance").Message);
            Assert.Equal(AllianceMembership.FleetAdmiral, Look(next).AllianceMembership);
        }
        Edit(cai, isPrivate: true);
        Join(ben);
        server.As(cai, static ask =>
        {
            var star = Systems.All(ask).Last();
            Systems.GiveTo(star, ask.Fleet);
            Systems.SaveAndTell(ask, star);
            return 0;
        });
        cai.Ask("/AllianceService/LeaveAlliance");
        Assert.Equal((0, true),
            (Look(ben).AllianceId, server.As(ada, static ask => Fleets.Find(ask.World, 1) == null)));
        Assert.Equal((StarSystemOwnerType.None, ""), server.As(ada,
            static ask => Systems.All(ask).Last() is var star ? (star.OwnerType, star.OwnerName) : default));
    }

    [Fact]
    public void The_next_admiral_is_one_who_still_plays()
    {
        Join(ben);
        Join(cai);
        Rank(ben, AllianceMembership.ViceAdmiral);
        server.Pass(TimeSpan.FromDays(70));
        foreach (var player in (TestPlayer[])[ada, cai]) player.LogIn();
        ada.Ask("/AllianceService/LeaveAlliance");
        Assert.Equal(AllianceMembership.FleetAdmiral, Look(cai).AllianceMembership);
    }

    /// <summary>
    /// A small world has few players: captains apply, and count towards the ten that a starbase needs.
    /// </summary>
    [Fact]
    public void Two_players_have_a_starbase_and_a_war_within_a_week()
    {
        Assert.Equal("", Found(cai, "Elevenses", isPrivate: true));
        var fleet = Look(cai).AllianceId;
        Assert.Equal("",
            ben.Play<string>(done => AllianceManager.Instance.JoinAlliance((_, error) => done(error), fleet)));
        var members = Members();
        Assert.Equal((10, 11, cai.Id),
            (members.Count(static member => member.AllianceMembership == AllianceMembership.Candidate),
                Look(cai).Alliance!.NumberOfMembers, members.MaxBy(static member => member.AllianceMembership)!.Id));
        Assert.Equal(Look(cai).Trophy + Look(ben).Trophy, Look(cai).Alliance!.Trophy);
        Assert.Equal("You need at least 10 approved members in your Fleet to build a Starbase.", Build());
        foreach (var candidate in members.Where(static member =>
            member.AllianceMembership == AllianceMembership.Candidate))
            Assert.Null(cai.Play<QVServerMessage?>(done => AllianceManager.Instance.ApproveMember(candidate.Id, done)));
        server.As(cai, static ask => ask.Give(new QVResourceGroup(CurrencyType.Vorazir, 5000)));
        Assert.Equal("", Build());

        var alloy = server.As(ben, static ask =>
        {
            ask.Give(new QVResourceGroup(CurrencyType.Item, 60, 60));
            return ask.Item(60).ItemId;
        });
        Assert.Null(
            ben.Play<QVServerMessage?>(done => AllianceManager.Instance.DonateItemsToAlliance(alloy, 60, done)));
        ben.Ask("/TestService/Arrive", ("starSystemId", 5));
        RushStarbase(fleet);
        cai.LogIn(aboard: true);
        Assert.Null(cai.Play<QVServerMessage?>(static done => GalaxyManager.Instance.CreateEngagementMarker(5,
            EngagementType.Raid, 1000, (refusal, _) => done(refusal))));

        List<QVUser> Members() => server.As(cai, ask => Fleets.Members(ask.World, fleet));

        string Build() => cai.Play<QVServerMessage?>(static done => AllianceManager.Instance.PurchaseAllianceStation(84,
            "Tea Time", CurrencyType.Vorazir, done))?.Message ?? "";
    }

    /// <summary>
    /// Half an hour, less the member's own boost; the rest costs the fleet eight times what it would cost a player.
    /// </summary>
    private void RushStarbase(int fleet)
    {
        Assert.Equal("Your starbase is still being built.", cai.LogIn(aboard: true).Message);
        var ship = server.As(cai, ask => ask.Of(Starbases.IdOf(ask, fleet)).Ship.ShipId);
        Assert.Equal(AlliancePermissions.PermissionObstacle, Rush(ben, "UpgradeUsingCredits2").Message);
        Assert.Equal("You don't have enough Vorazir.", Rush(cai, "UpgradeUsingCredits2").Message);
        server.As(cai, static ask =>
        {
            (ask.Fleet.Credits, ask.Player.BoostAmount, ask.Player.LastBoostDate) = (100, 600, ask.Now);
            Fleets.Keep(ask, ask.Fleet);
            ask.Save(ask.Player);
            return 0;
        });
        var before = server.As(cai, static ask => ask.Player.Credits);
        Assert.Equal("", Rush(cai, "ConstructionUsingBoostGauge").Message);
        for (var time = 0; time < 2; time++) Assert.Equal("", Rush(cai, "UpgradeUsingCredits2").Message);
        Assert.Equal((100 - 8 * Prices.SpeedUp(1200, freeTime: true), before),
            server.As(cai, static ask => (ask.Fleet.Credits, ask.Player.Credits)));

        TestPlayer.Answer Rush(TestPlayer player, string how) =>
            player.Ask("/ShipService/SpeedUpShip" + how, ("shipId", ship));
    }

    /// <summary>They are nobody's opponents, can't be promoted, and don't keep a fleet alive by themselves.</summary>
    [Fact]
    public void Captains_who_have_applied_to_a_fleet_dont_count_as_players()
    {
        var applicants = Applicants();
        Assert.Equal(9, applicants.Count);
        Assert.Equal(Denied, ada.Play<QVServerMessage?>(done => AllianceManager.Instance.SetMembership(applicants[0],
            nameof(AllianceMembership.Lieutenant), done))!.Message);
        Assert.DoesNotContain(
            server.As(ben, static ask => Enumerable.Range(0, 30).Select(_ => Opponents.Find(ask)).ToList()),
            applicants.Contains);

        Assert.Null(ada.Play<QVServerMessage?>(done => AllianceManager.Instance.SetMembership(applicants[0],
            nameof(AllianceMembership.None), done)));
        Assert.Null(server.As(ada, ask => ask.World.User(applicants[0])));
        server.Pass(TimeSpan.FromDays(7));
        ben.Ask("/AllianceService/SearchAlliances");
        // Another one comes in the background.
        for (var tries = 0; Applicants().Count < 9; tries++) Assert.InRange(tries, 0, 100);

        ada.Ask("/AllianceService/LeaveAlliance");
        Assert.True(server.As(ada,
            ask => Fleets.Find(ask.World, 1) == null && applicants.TrueForAll(one => ask.World.User(one) == null)));

        List<int> Applicants() => server.As(ada, static ask => Fleets.Members(ask.World, 1)
            .FindAll(static member => member.UserType == UserType.Mission).ConvertAll(static member => member.Id));
    }

    /// <summary>The sentence and its names travel separately: all players read it in their own language.</summary>
    [Fact]
    public void News_says_who_did_what()
    {
        Join(ben);
        Set(ada, ben, AllianceMembership.Lieutenant);
        Set(ada, ben, AllianceMembership.None);
        var news = server.As(ada, static ask => ask.World.All<QVMessage>(World.OfFleet(ask.Fleet.AllianceId))
            .FindAll(static line => line.UserName == "ben"));
        Assert.Equal(["ben has joined the fleet", "ben has been promoted to Lieutenant", "ben has been kicked"],
            ada.Look(() => news.ConvertAll(static line => line.ShownText)));
        // words of a player
        Assert.Equal("{0} {1}",
            new QVMessage { MessageType = MessageType.Alliance, MessageString = "{0} {1}" }.ShownText);
    }

    /// <summary>What members give counts for them; what is worth nothing stays theirs.</summary>
    [Fact]
    public void Gifts_become_supplies_and_credits()
    {
        server.As(ada, static ask =>
        {
            Starbases.Make(ask, ask.Fleet, "Harbour");
            ask.Give(new QVResourceGroup(CurrencyType.Item, 3, 60));
            ask.Player.Credits = 100;
            ask.Save(ask.Player);
            return 0;
        });
        var (minerals, alloy) = server.As(ada, static ask => (ask.Item(3).ItemId, ask.Item(60).ItemId));
        Assert.Equal("This is too little to be worth anything.", Give(minerals, 1));
        Assert.Equal("", Give(minerals, 100));
        Assert.Equal("", Give(alloy, 2));
        Assert.Equal("You have no more of this item.", Give(alloy, 2));
        Assert.Equal(90, server.As(ada, static ask => Starbases.Of(ask, ask.Fleet.AllianceId)!.Credits));
        Assert.Null(
            ada.Play<QVServerMessage?>(static done => AllianceManager.Instance.DonateVorazirToAlliance(40, done)));
        Assert.Equal(90 + 40 * 50,
            ada.Look(static () => AchievementManager.GetAchievementWithAchievementDesignId(23010)?.ProgressValue));
        Assert.Equal((60, 40, 90 + 40 * 50),
            (Look(ada).Credits, Look(ada).Alliance!.Credits, Look(ada).AllianceSupplyDonation));
        // A member who comes back starts from 0, as in another fleet.
        Join(ben);
        ada.Ask("/AllianceService/LeaveAlliance");
        Join(ada);
        Assert.Equal((0, 90 + 40 * 50), (Look(ada).AllianceSupplyDonation, Look(ada).TotalSupplyDonation));

        string Give(int item, int count) => ada.Play<QVServerMessage?>(done =>
            AllianceManager.Instance.DonateItemsToAlliance(item, count, done))?.Message ?? "";
    }

    /// <summary>
    /// The world's captains reward donations with a rank, but nobody can buy their way in: players who have only
    /// applied keep the money.
    /// </summary>
    [Theory]
    [InlineData(AllianceMembership.Ensign, AllianceMembership.Major, 40)]
    [InlineData(AllianceMembership.Candidate, AllianceMembership.Candidate, 0)]
    public void Only_members_can_donate_and_be_promoted_for_it(AllianceMembership before, AllianceMembership after,
        int given)
    {
        server.As(ben, ask =>
        {
            CaptainFleets.RenewWeekly(ask);
            Fleets.SetFleet(ask, ask.Player,
                ask.World.Every<QVAlliance>().First(fleet => CaptainFleets.Has(ask, fleet)), before);
            ask.Give(new QVResourceGroup(CurrencyType.Vorazir, 40));
            return 0;
        });
        var had = Look(ben).Credits;
        ben.Play<QVServerMessage?>(static done => AllianceManager.Instance.DonateVorazirToAlliance(40, done));
        Assert.Equal((after, had - given), (Look(ben).AllianceMembership, Look(ben).Credits));
    }

    /// <summary>
    /// The member who gives most still runs nothing in a fleet of captains, and rises only so far in a day.
    /// </summary>
    [Fact]
    public void Nobody_can_buy_control_of_a_captains_fleet()
    {
        var fleet = server.As(ben, static ask =>
        {
            CaptainFleets.RenewWeekly(ask);
            return ask.World.Every<QVAlliance>().First(fleet => CaptainFleets.Has(ask, fleet)).AllianceId;
        });
        foreach (var player in (TestPlayer[])[ben, cai])
            Assert.Equal("",
                player.Play<string>(done => AllianceManager.Instance.JoinAlliance((_, error) => done(error), fleet)));
        server.As(ben, static ask => ask.Give(new QVResourceGroup(CurrencyType.Vorazir, 2000)));
        AllianceMembership[] ranks =
        [
            AllianceMembership.Major, AllianceMembership.Commander, AllianceMembership.Commander,
            AllianceMembership.ViceAdmiral
        ];
        foreach (var rank in ranks)
        {
            Assert.Null(
                ben.Play<QVServerMessage?>(static done => AllianceManager.Instance.DonateVorazirToAlliance(400, done)));
            Assert.Equal(rank, Look(ben).AllianceMembership);
            server.Pass(TimeSpan.FromDays(1));
        }
        Assert.Equal(Denied, Set(ben, cai, AllianceMembership.None));
        var closed = Look(ben).Alliance!;
        closed.MinTrophyRequired = int.MaxValue;
        Assert.Equal(Denied,
            ben.Play<QVServerMessage?>(done => AllianceManager.Instance.UpdateAlliance(closed, done))!.Message);

        // What was deleted or stored aboard is there again in the next week.
        ben.LogIn(aboard: true);
        var before = Aboard();
        foreach (var (room, _) in before)
        {
            ben.Ask("/RoomService/DeleteRoomActions", ("roomId", room));
            ben.Ask("/RoomService/RemoveRoom", ("roomId", room));
        }
        Assert.InRange(Aboard().Count, 0, before.Count / 2);
        server.Pass(TimeSpan.FromDays(7));
        ada.Ask("/AllianceService/SearchAlliances");
        Assert.Equal(before, Aboard());

        List<(int Room, int Rules)> Aboard() => server.As(ben, static ask =>
            ask.Ship.QVMainRooms.Where(static room => room.RoomStatus == RoomStatus.Normal)
                .Select(static room => (room.RoomId, room.RoomActions.Count)).ToList());
    }

    /// <summary>It can't be put in order, and every list of fleets would otherwise fail with it.</summary>
    [Fact]
    public void A_broken_starbase_of_captains_harms_no_other_fleet()
    {
        var broken = server.As(ben, static ask =>
        {
            CaptainFleets.RenewWeekly(ask);
            var fleet = ask.World.Every<QVAlliance>().First(fleet => CaptainFleets.Has(ask, fleet)).AllianceId;
            TestServer.StoreOf(ask).Change("update records set text = '<' where kind = 'Room' and owner = $0",
                Starbases.IdOf(ask, fleet));
            return fleet;
        });
        server.Pass(TimeSpan.FromDays(7));
        Assert.Equal("", ada.Ask("/AllianceService/SearchAlliances").Message);
        Assert.Equal("", ben.Ask("/AllianceService/ListAlliancesByRanking").Message);
        var withNewGift = server.As(ben, static ask => ask.World.Every<QVAlliance>().FindAll(fleet =>
            ask.World.All<QVMessage>(World.OfFleet(fleet.AllianceId)).Exists(line =>
                line.ActivityType == ActivityType.Gift && line.MessageDate.Date == ask.Now.Date)));
        Assert.True(withNewGift.Count > 1);
        Assert.DoesNotContain(withNewGift, fleet => fleet.AllianceId == broken);
        server.ForgetErrors();
    }

    /// <summary>It takes a while, and the next refused call would do it again.</summary>
    [Fact]
    public void Housekeeping_done_during_a_refused_call_is_kept()
    {
        Assert.Equal("This fleet is unknown.", ada.Ask("/AllianceService/GetAlliance", ("allianceId", 0)).Message);
        Assert.True(server.As(ada, static ask => ask.World.Every<QVAlliance>().Exists(fleet =>
            CaptainFleets.Has(ask, fleet))));
    }

    /// <summary>Otherwise nobody could join any more on a server of some age.</summary>
    [Fact]
    public void In_a_full_fleet_of_captains_members_who_have_long_been_away_make_room()
    {
        const int away = 3;
        var fleet = server.As(ben, static ask =>
        {
            CaptainFleets.RenewWeekly(ask);
            var fleet = ask.World.Every<QVAlliance>().First(fleet => CaptainFleets.Has(ask, fleet));
            for (var free = QVAlliance.MaxMembers - Members(ask, fleet.AllianceId); free > 0; free--)
            {
                var member = ask.World.Designs.NewPlayer();
                member.Id = ask.World.NextId<QVUser>();
                member.LastLoginDate = ask.Now.AddDays(free <= away ? -60 : 0);
                Fleets.SetFleet(ask, member, fleet, AllianceMembership.Ensign);
            }
            return fleet.AllianceId;
        });
        Assert.Equal("This fleet is full.", Join(cai, fleet));
        server.Pass(TimeSpan.FromDays(7));
        cai.Ask("/AllianceService/SearchAlliances");
        Assert.Equal("", Join(cai, fleet));
        Assert.Equal(QVAlliance.MaxMembers - away + 1, server.As(cai, ask => Members(ask, fleet)));
        Assert.Equal(away, server.As(cai, static ask => ask.World.Every<QVMessage>().Count(static letter =>
            letter.MessageType == MessageType.System
            && letter.MessageString.EndsWith("has left the fleet", StringComparison.Ordinal))));
        // By now all others have been away, but only as many go as are needed.
        server.Pass(TimeSpan.FromDays(61));
        cai.LogIn();
        ada.Ask("/AllianceService/SearchAlliances");
        Assert.Equal(QVAlliance.MaxMembers - 10, server.As(cai, ask => Members(ask, fleet)));
        Assert.Equal(fleet, Look(cai).AllianceId);

        static int Members(Ask ask, int fleet) => ask.World.StandingOf(fleet).Members;
    }

    /// <summary>
    /// Members of larger hulls found neither a printer nor a place for guests before these had first rooms.
    /// </summary>
    [Fact]
    public void Old_starbases_of_captains_get_what_new_ones_begin_with()
    {
        var starbase = server.As(ben, static ask =>
        {
            CaptainFleets.RenewWeekly(ask);
            var owner = ask.World.Every<QVMainShip>().First(static ship => ship.ShipDesignId == 85).UserId;
            foreach (var room in First(ask, owner)) ask.World.Delete<QVMainRoom>(owner, room.RoomId);
            return owner;
        });
        server.Pass(TimeSpan.FromDays(7));
        ben.Ask("/AllianceService/SearchAlliances");
        Assert.Equal([RoomType.Council, RoomType.Printer],
            server.As(ben, ask => First(ask, starbase).ConvertAll(static room => room.RoomType)));

        static List<QVMainRoom> First(Ask ask, int owner) =>
            ask.World.All<QVMainRoom>(owner).FindAll(static room =>
                room is { RoomType: RoomType.Printer or RoomType.Council, RoomStatus: RoomStatus.Normal });
    }

    /// <summary>The lines stay however much is said after them; and a stranger comes and goes only so often.</summary>
    [Fact]
    public void Announcements_and_gifts_outlast_ordinary_messages()
    {
        Join(ben);
        server.As(ada, static ask =>
        {
            Fleets.Tell(ask, ask.Fleet, Messages.Line(ask, ask.Player, MessageType.Alliance, "Tea at four.",
                ActivityType.AllianceAnnouncement));
            Fleets.Tell(ask, ask.Fleet,
                Messages.Line(ask, ask.Player, MessageType.Alliance, "", ActivityType.Gift, "item:70x20"));
            for (var i = 0; i < 120; i++)
                Fleets.Tell(ask, ask.Fleet, Messages.Line(ask, ask.Player, MessageType.Alliance, "Hello?"));
            return 0;
        });
        var heard = ben.Ask("/MessageService/ListMessagesForChannelKey", ("channelKey", "alliance-1")).Text;
        var lines = QVObject.DeserializeList<QVMessage>(XElement.Parse(heard).Element("Messages")!.ToString());
        Assert.Equal((102, 1), (lines.Count, lines.Count(static line => line.MessageString == "Tea at four.")));
        var gift = lines.Single(static line => line.ActivityType == ActivityType.Gift).MessageId;
        Assert.Equal("", ben.Play<string>(done => MessageManager.Instance.CollectGiftRewardFromFleet(gift,
            (failure, _) => done(failure?.Message ?? ""))));

        for (var i = 0; i < 5; i++)
        {
            Assert.Equal("", Join(cai));
            cai.Ask("/AllianceService/LeaveAlliance");
        }
        Assert.NotEqual("", Join(cai));
    }

    /// <summary>Neither does news, such as each application brings.</summary>
    [Fact]
    public void One_member_cant_push_everything_else_out_of_the_chat()
    {
        Join(ben);
        Say(ada, "Too old", 5);
        server.Pass(TimeSpan.FromDays(8));
        Say(ada, "Tea?", 12);
        Say(ben, "Spam", 120);
        server.As(cai, static ask =>
        {
            for (var i = 0; i < 120; i++)
                Fleets.Tell(ask, Fleets.Find(ask.World, 1)!, Fleets.News(ask, new QVUser { Id = 5000 + i },
                    ActivityType.Application, "{0} would like to join"));
            return 0;
        });
        var lines = server.As(ada, static ask => ask.World.All<QVMessage>(World.OfFleet(1)));
        Assert.Equal((100, 0, 10, 10), (lines.Count, Count("Too old"), Count("Tea?"), Count("Spam")));

        int Count(string text) => lines.Count(line => line.MessageString == text);
        void Say(TestPlayer who, string text, int times) => server.As(who, ask =>
        {
            for (var i = 0; i < times; i++)
                Fleets.Tell(ask, ask.Fleet, Messages.Line(ask, ask.Player, MessageType.Alliance, text));
            return 0;
        });
    }

    /// <summary>The fleet's leaders can keep somebody out; a member's private quarrel doesn't.</summary>
    [Theory]
    [InlineData(AllianceMembership.Commander, 0, true)]
    [InlineData(AllianceMembership.ViceAdmiral, 0, false)]
    [InlineData(AllianceMembership.ViceAdmiral, 61, true)]
    public void A_member_who_was_kicked_and_blocked_stays_out(AllianceMembership officer, int daysAway, bool comesBack)
    {
        Join(ben);
        Join(cai);
        Rank(ben, officer);
        Set(ada, cai, AllianceMembership.None);
        ben.Ask("/UserService/ReportUser2", ("friendUserId", cai.Id));
        server.Pass(TimeSpan.FromDays(daysAway));
        cai.LogIn();
        Assert.Equal(comesBack ? "" : "This is no longer possible.", Join(cai));
    }

    /// <summary>The name in it can say anything, several times a day.</summary>
    [Fact]
    public void An_officer_gets_no_letter_from_a_blocked_applicant()
    {
        Join(ben);
        Rank(ben, AllianceMembership.Commander);
        Edit(ada, isPrivate: true);
        ben.Ask("/UserService/ReportUser2", ("friendUserId", cai.Id));
        Assert.Equal("", Join(cai));
        Assert.Equal((1, 0), (Letters(ada), Letters(ben)));

        int Letters(TestPlayer officer) => server.As(officer, static ask => ask.World.All<QVMessage>(ask.PlayerId)
            .Count(static letter => letter.MessageString.EndsWith(" would like to join the fleet",
                StringComparison.Ordinal)));
    }

    /// <summary>Each has a name that the officers read.</summary>
    [Fact]
    public void While_many_applications_are_waiting_new_accounts_cant_apply()
    {
        Edit(ada, isPrivate: true);
        server.As(ada, static ask =>
        {
            for (var id = 5000; id < 5030; id++)
                Fleets.SetFleet(ask, new QVUser { Id = id }, ask.Fleet, AllianceMembership.Candidate);
            return 0;
        });
        Assert.Equal("This fleet is full.", Join(ben));
        server.Trust(ben);
        Assert.Equal("", Join(ben));
    }

    /// <summary>What was asked for before stays.</summary>
    [Theory]
    [InlineData(19, 0, 2_000_000_000, 35)]   // 24 March, before the finals
    [InlineData(22, 0, 2_000_000_000, 20)]
    [InlineData(22, 0, 10, 10)]
    [InlineData(22, 60, 50, 50)]
    [InlineData(26, 0, 5, 0)]
    public void An_admiral_can_demand_only_as_many_stars_as_can_be_won(int days, int before, int wanted, int asked)
    {
        server.Pass(TimeSpan.FromDays(days));
        server.As(ada, ask =>
        {
            ask.Fleet.MinScoreContribution = before;
            Fleets.Keep(ask, ask.Fleet);
            return 0;
        });
        ada.LogIn();
        var edited = Look(ada).Alliance!;
        edited.MinScoreContribution = wanted;
        Assert.Null(ada.Play<QVServerMessage?>(done => AllianceManager.Instance.UpdateAlliance(edited, done)));
        Assert.Equal((asked, asked), (edited.MinScoreContribution, Look(ada).Alliance!.MinScoreContribution));
    }

    /// <summary>Choosing one means trying them all; with more, all members and stars would change all day.</summary>
    [Fact]
    public void A_badge_can_be_changed_only_a_few_times_a_day()
    {
        var edited = Look(ada).Alliance!;
        var badges = server.As(ada, static ask => ask.World.Designs.Settings.AllianceBadgeSpriteIds.Take(2).ToList());
        for (var i = 0; i < 20; i++) Assert.Null(Wear(1 - i % 2));
        Assert.Equal("You have reached today's limit.", Wear(1)?.Message);
        Assert.Null(Wear(0));

        QVServerMessage? Wear(int badge)
        {
            edited.AllianceSpriteId = badges[badge];
            return ada.Play<QVServerMessage?>(done => AllianceManager.Instance.UpdateAlliance(edited, done));
        }
    }

    /// <summary>Everybody finds something in the printer, after half a day and until the ink is gone.</summary>
    [Fact]
    public void A_printer_pays_each_member()
    {
        Join(ben);
        var room = server.As(ada, static ask => ask.Of(Starbases.Make(ask, ask.Fleet, "Harbour").Id)
            .Ship.QVMainRooms.First(static room => room.RoomType == RoomType.Printer).RoomId);
        Assert.Equal("There is nothing to collect.", Collect(ada));
        server.Pass(TimeSpan.FromHours(14));
        var before = Look(ben).Credits;
        Assert.Equal(("", "There is nothing to collect.", ""), (Collect(ben), Collect(ben), Collect(ada)));
        Assert.InRange(Look(ben).Credits - before, 1, 10);

        // New ink takes nothing from those who have waited.
        server.Pass(TimeSpan.FromHours(15));
        Assert.Equal("", Collect(ben));
        server.As(ada, static ask =>
            ask.Of(Starbases.IdOf(ask, ask.Player.AllianceId)).Give(new QVResourceGroup(CurrencyType.Supply, 5000)));
        ada.LogIn(aboard: true);
        Assert.Equal("", ada.Ask("/RoomService/Refill2", call => call.With("roomId", room)
            .Checked(room, ServerCall.Time, ServerCall.LoginToken, Configuration.ChecksumKey).Post().Token()).Message);
        ada.LogIn();
        Assert.Equal("", Collect(ada));

        // Members who come back wait as long as new ones.
        server.Pass(TimeSpan.FromHours(15));
        ben.Ask("/AllianceService/LeaveAlliance");
        Join(ben);
        Assert.Equal("There is nothing to collect.", Collect(ben));

        string Collect(TestPlayer player) => player.Play<QVServerMessage?>(done =>
            AllianceManager.Instance.InteractWithStarbaseRoom(room, done))?.Message ?? "";
    }

    /// <summary>The news of it may come too late, both for the candidate and for another officer.</summary>
    [Fact]
    public void An_accepted_member_stays_despite_a_late_withdrawal_or_rejection()
    {
        Edit(ada, isPrivate: true);
        Join(ben);
        Set(ada, ben, AllianceMembership.Ensign);
        Assert.EndsWith(" has been approved", ben.Ask("/AllianceService/LeaveAlliance", ("isCandidate", true)).Message);
        Assert.EndsWith(" has been approved", ada.Play<QVServerMessage?>(done => AllianceManager.Instance.SetMembership(
            ben.Id, nameof(AllianceMembership.None), done, isCandidate: true))?.Message);
        Assert.Equal(AllianceMembership.Ensign, Look(ben).AllianceMembership);
    }

    [Fact]
    public void A_member_who_leaves_in_the_finals_can_join_any_other_fleet()
    {
        Found(cai, "Elevenses");
        Join(ben);
        server.Pass(TimeSpan.FromDays(21));   // 26 March
        ben.LogIn();
        ben.Ask("/AllianceService/LeaveAlliance");
        Assert.Equal("You can join this fleet again when the tournament is over.", Join(ben));
        Assert.Equal("", Join(ben, Look(cai).AllianceId));
        ben.Ask("/AllianceService/LeaveAlliance");
        server.Pass(TimeSpan.FromDays(7));
        ben.LogIn();
        Assert.Equal("", Join(ben));
    }

    /// <summary>Otherwise that would last until the next tournament is over, and cost its prize.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Leaving_while_the_clock_is_ahead_doesnt_count_as_leaving_in_the_finals(bool comesBack)
    {
        Join(ben);
        server.Pass(TimeSpan.FromDays(21));   // 26 March
        ben.LogIn();
        ben.Ask("/AllianceService/LeaveAlliance");
        server.Restart();
        if (!comesBack) server.Pass(TimeSpan.FromDays(21));
        ben.LogIn();
        if (comesBack) Assert.Equal("", Join(ben));
        Assert.Empty(server.As(ben, static ask => ask.World.Every<Departure>()));
    }

    /// <summary>One officer could otherwise empty the fleet for a week, and nobody could undo it.</summary>
    [Fact]
    public void A_member_kicked_in_the_finals_can_return_with_all_stars()
    {
        Join(ben);
        server.Pass(TimeSpan.FromDays(21));   // 26 March
        foreach (var player in (TestPlayer[])[ada, ben]) player.LogIn();
        server.As(ben, static ask =>
        {
            ask.Player.AllianceScore = 7;
            ask.Save(ask.Player);
            return 0;
        });
        Assert.Equal("", Set(ada, ben, AllianceMembership.None));
        Assert.Equal(0, Look(ben).AllianceScore);
        Assert.Equal("", Join(ben));
        Assert.Equal(7, Look(ben).AllianceScore);
    }

    /// <summary>Members who don't read the chat find it in the inbox.</summary>
    [Theory]
    [InlineData(true, 1)]
    [InlineData(false, 0)]
    public void An_announcement_can_reach_everybody(bool notifies, int letters)
    {
        Join(ben);
        ada.Play<bool>(done => MessageManager.Instance.sendAllianceAnnouncementMessage("Tea at four.", 1, notifies,
            _ => done(true)));
        Assert.Equal((letters, 0), (Letters(ben), Letters(ada)));

        int Letters(TestPlayer player) => server.As(player, static ask => ask.World.All<QVMessage>(ask.PlayerId)
            .Count(static letter => letter.MessageString == "News from your fleet: Tea at four."));
    }

    [Fact]
    public void A_fleets_tasks_start_again_each_week()
    {
        const int Raids = 19003;
        server.As(ada, static ask =>
        {
            _ = ask.Ship;
            ask.Count(ObjectiveType.RaidStarbase, 5);
            return 0;
        });
        // The game announces a finished task when it reads it: by then it has to know what the fleet did.
        Assert.All([
            ada.Ask("/TaskService/ListTasksOfAUser"), ada.Ask("/UserService/ListAllUserDataFirst", ("userId", ada.Id))
        ],
            static answer => Assert.InRange(answer.Text.IndexOf("<AllianceTasks>", StringComparison.Ordinal), 0,
                answer.Text.IndexOf("<Tasks>", StringComparison.Ordinal)));
        server.Pass(TimeSpan.FromDays(7));
        // Last week's reward is still waiting while the player works on this week's task.
        server.As(ada, static ask =>
        {
            _ = ask.Ship;
            ask.Count(ObjectiveType.RaidStarbase);
            return 0;
        });
        Assert.Equal("", Collect());
        Assert.Equal("You haven't earned this yet.", Collect());
        Assert.Equal((1, false), server.As(ada, static ask =>
        {
            _ = ask.Ship;
            var task = ask.Tasks.Single(static task => task.TaskDesignId == Raids);
            return (task.Progress, task.Collected);
        }));

        string Collect() => ada.Ask("/TaskService/CollectTaskCompletion", ("taskDesignId", Raids)).Message;
    }

    [Fact]
    public void An_applicant_has_no_share_in_the_fleets_tasks()
    {
        const int Raids = 19003;
        Join(ben);
        Rank(ben, AllianceMembership.Candidate);
        Assert.Equal((0, 0), (Raid(ben, 4), Raid(ada, 0)));
        Assert.Equal((5, 0), (Raid(ada, 5), Raid(ben, 0)));
        Assert.Equal(["You haven't earned this yet.", ""], new[] { ben, ada }.Select(static player =>
            player.Ask("/TaskService/CollectTaskCompletion", ("taskDesignId", Raids)).Message));

        int Raid(TestPlayer player, int times) => server.As(player, ask =>
        {
            _ = ask.Ship;
            ask.Count(ObjectiveType.RaidStarbase, times);
            return ask.Tasks.Single(static task => task.TaskDesignId == Raids).Progress;
        });
    }

    private TestPlayer Captain(string name)
    {
        var player = server.Captain("device-of-" + name);
        server.As(player, ask =>
        {
            ask.Player.Name = name;
            ask.Save(ask.Player);
            ask.Save(new QVMainRoom { RoomDesignId = 19001, ShipId = ask.Ship.ShipId, Row = 3, Column = 6 });
            return 0;
        });
        return player;
    }

    private string Found(TestPlayer player, string name, int credits = AllianceManager.CreationCost,
        bool isPrivate = false)
    {
        var badge = server.As(player, ask =>
        {
            if (ask.Player.AllianceId == 0)
            {
                ask.Player.Credits = credits;
                ask.Save(ask.Player);
            }
            return ask.World.Designs.Settings.AllianceBadgeSpriteIds[2];
        });
        return player.Play<string>(done => AllianceManager.Instance.CreateAlliance(
            (message, success, _) => done(success ? "" : message), name, badge, 0, isPrivate));
    }

    private string Join(TestPlayer player, int fleet = 1) =>
        player.Play<string>(done => AllianceManager.Instance.JoinAlliance((_, error) => done(error), fleet));

    private static string Set(TestPlayer player, TestPlayer other, AllianceMembership rank) =>
        player.Play<QVServerMessage?>(done => AllianceManager.Instance.SetMembership(other.Id, rank.ToString(),
                done))?.Message
        ?? "";

    private void Rank(TestPlayer player, AllianceMembership rank) => player.Ask("/TestService/Fleet", ("rank", rank));

    private void Edit(TestPlayer player, bool isPrivate)
    {
        var edited = Look(player).Alliance!;
        edited.RequiresApproval = isPrivate;
        Assert.Null(player.Play<QVServerMessage?>(done => AllianceManager.Instance.UpdateAlliance(edited, done)));
    }

    private static QVUser Look(TestPlayer player) => player.Ask("/UserService/GetCurrentUser").User;
}
