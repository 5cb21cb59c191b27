using Quorvane.Game;

namespace Quorvane.Server.Tests;

/// <summary>Members aboard their fleet's starbase.</summary>
public sealed class StarbaseTests : IDisposable
{
    private readonly TestServer server = new();
    private readonly TestPlayer one, two;

    public StarbaseTests() => (one, two) = (server.Captain("device-of-one"), server.Captain("device-of-two"));

    public void Dispose() => server.Dispose();

    /// <summary>Which call a rank may make; a demotion counts with the next call.</summary>
    [Theory]
    [InlineData("/UserService/SetTipStatus", AllianceMembership.Lieutenant)]
    [InlineData("/UserService/AddFriend2", AllianceMembership.Lieutenant)]
    [InlineData("/CharacterService/MoveCharacterToRoom", AllianceMembership.Lieutenant)]
    [InlineData("/TrainingService/AddTraining", AllianceMembership.Lieutenant)]
    [InlineData("/RoomService/MoveRoom", AllianceMembership.Major)]
    [InlineData("/ShipService/GetShipLayout2", AllianceMembership.Major)]
    [InlineData("/RoomService/RebuildAmmo3", AllianceMembership.Major)]
    [InlineData("/RoomService/BuyMissile4", AllianceMembership.Major)]
    [InlineData("/RoomService/CreateRoomAction", AllianceMembership.Major)]
    [InlineData("/RoomService/RemoveRoom", AllianceMembership.Commander)]
    [InlineData("/RoomService/BuyRoom2", AllianceMembership.Commander)]
    [InlineData("/ShipService/CustomiseShip3", AllianceMembership.Commander)]
    [InlineData("/ShipService/UpgradeShip", AllianceMembership.ViceAdmiral)]
    [InlineData("/ResearchService/AddResearch", AllianceMembership.ViceAdmiral)]
    [InlineData("/TrainingService/SpeedUpTrainingUsingCredits", AllianceMembership.ViceAdmiral)]
    [InlineData("/TrainingService/SpeedUpTrainingUsingBoostGauge", AllianceMembership.ViceAdmiral)]
    [InlineData("/UserService/RushBoostGauge", AllianceMembership.ViceAdmiral)]
    [InlineData("/AllianceService/LeaveAlliance", AllianceMembership.Starbase)]      // closed to everybody aboard
    public void Each_rank_allows_its_own_calls(string path, AllianceMembership minRank)
    {
        const string Denied = "You don't have permission to perform this action!";
        var highest = minRank == AllianceMembership.Starbase ? AllianceMembership.FleetAdmiral : minRank;
        Enlist(one, highest);
        var self = one.Id;
        Assert.Equal(UserType.UserTypeAlliance, one.LogIn(aboard: true).User.UserType);
        Assert.Equal(minRank == AllianceMembership.Starbase, one.Ask(path).Message == Denied);

        server.As(two, ask =>
        {
            var member = ask.World.User(self)!;
            member.AllianceMembership = highest - 1;
            ask.World.Save(self, member);
            return true;
        });
        var answer = one.Ask(path);
        if (highest - 1 >= AllianceMembership.Lieutenant) Assert.Equal(Denied, answer.Message);
        else Assert.Equal(ErrorCode.CriticalError, answer.Code);
    }

    [Theory]
    [InlineData(AllianceMembership.Major, false)]
    [InlineData(AllianceMembership.Commander, true)]
    public void An_old_layout_stores_only_rooms_that_the_rank_may_store(AllianceMembership rank, bool isAllowed)
    {
        Enlist(one, rank);
        one.LogIn(aboard: true);
        var layout = server.As(one, static ask =>
        {
            var layout = new ShipLayout { ShipDesignId = ask.Ship.ShipDesignId, Xml = "<Layout />" };
            ask.Save(layout);
            return layout.ShipLayoutId;
        });
        Assert.Equal(isAllowed ? "" : "You don't have permission to perform this action!",
            one.Ask("/ShipService/GetShipLayout2", ("shipLayoutId", layout)).Message);
    }

    [Fact]
    public void The_higher_rank_takes_the_helm_and_the_old_login_is_dead()
    {
        var fleet = Enlist(one, AllianceMembership.Major);
        Enlist(two, AllianceMembership.Major, fleet);
        Assert.Equal("", one.LogIn(aboard: true).Message);
        one.Ask("/TestService/Give", ("rewards", "item:70x1"));
        Assert.Contains("at the helm", two.LogIn(aboard: true).Message);
        Enlist(two, AllianceMembership.Candidate);
        Assert.Equal("You aren't a member of a fleet.",
            two.Ask("/AllianceService/GetControllingStarbaseUser", ("starbaseUserId", one.Id)).Message);

        Enlist(two, AllianceMembership.Commander);
        var starbase = two.LogIn(aboard: true);
        Assert.Equal((one.Id, AllianceMembership.Starbase), (starbase.User.Id, starbase.User.AllianceMembership));
        Assert.Equal(ErrorCode.CriticalError, one.Ask("/UserService/GetCurrentUser").Code);
        Assert.Equal(fleet, two.Ask("/UserService/GetCurrentUser").User.Alliance!.AllianceId);

        // Home again, nothing is left open.
        var old = two.Token;
        two.LogIn();
        Assert.Contains("log in again", server.Get($"/UserService/GetCurrentUser?accessToken={old}"));
    }

    [Fact]
    public void A_player_who_reports_somebody_from_aboard_does_so_in_their_own_name()
    {
        Enlist(one, AllianceMembership.Lieutenant);
        var member = one.Id;
        one.LogIn(aboard: true);
        Assert.Equal("", one.Ask("/UserService/ReportUser", ("friendUserId", two.Id)).Message);
        Assert.Single(server.As(two, ask => ask.World.All<FriendActions.Complaint>(member)));
    }

    /// <summary>What is said aboard bears the starbase's name, and is still hidden.</summary>
    [Fact]
    public void Messages_from_blocked_or_banned_players_stay_hidden_when_sent_from_the_starbase()
    {
        var fleet = Enlist(one, AllianceMembership.Lieutenant);
        Enlist(two, AllianceMembership.Ensign, fleet);
        var speaker = one.Id;
        one.LogIn(aboard: true);
        Assert.Equal("", one.Ask("/MessageService/SendAllianceMessage2", call => call.Json(
            new SendAllianceMessageRequestApi { AllianceId = fleet, Message = "You again?" }).Token()).Message);
        var line = Read().Single();
        Assert.Equal((one.Id, false), (line.UserId, IsBlocked()));
        two.Ask("/UserService/ReportUser2", ("friendUserId", one.Id), ("messageId", line.MessageId));
        Assert.Contains($"You again? (player {speaker} aboard)", server.Log, StringComparison.Ordinal);
        two.Look(() =>
        {
            UserManager.Instance.BlockUser(speaker, messageId: 0, "One");
            return 0;
        });
        Assert.True(IsBlocked());
        server.As(two, ask => OperatorCommands.Do(ask, ["ban", $"{speaker}", "chat"]));
        Assert.Empty(Read());
        // It goes with the account of the player who said it.
        Assert.DoesNotContain(server.As(two, ask =>
        {
            Messages.ForgetSaid(ask, speaker);
            return ask.World.All<QVMessage>(World.OfFleet(fleet));
        }), static left => left.MessageString == "You again?");

        bool IsBlocked() => two.Look(() => UserManager.Instance.IsBlocked(line));
        List<QVMessage> Read() => server.As(two, ask => Messages.Lines(ask, World.OfFleet(fleet)).ToList());
    }

    /// <summary>The third hull is the first that thinks for itself.</summary>
    [Fact]
    public void Starbases_grow_until_they_may_have_a_Command_Center()
    {
        const int Citadel = 85, Bastion = 86, CommandCenter = 82;
        var fleet = Enlist(one, AllianceMembership.ViceAdmiral);
        Grow(Citadel);
        one.LogIn(aboard: true);
        Assert.Equal("You can't build this room yet.", Build().Message);

        one.Ask("/TestService/Give", ("rewards", "supply:200000"));
        Assert.Equal("", one.Ask("/ShipService/UpgradeShip", ("shipDesignId", Bastion)).Message);
        server.Pass(TimeSpan.FromDays(3));
        Assert.Equal("", Build().Message);
        server.Pass(TimeSpan.FromHours(1));
        Assert.Equal((Bastion, 6), server.As(one, ask => ask.Of(Starbases.IdOf(ask, fleet)).Ship is var ship
            ? (ship.ShipDesignId, ship.MaximumAICommands)
            : default));

        void Grow(int hull) => server.As(one, ask =>
        {
            var ship = ask.Of(Starbases.IdOf(ask, fleet)).Ship;
            ship.ShipDesignId = hull;
            ask.World.Save(ship.UserId, ship);
            return true;
        });
        TestPlayer.Answer Build() => one.Ask("/RoomService/BuyRoom2", ("roomDesignId", CommandCenter), ("row", 1),
            ("column", 6), ("constructionStartDate", "2000-01-01T00:00:00"));
    }

    [Fact]
    public void The_fleet_pays_for_a_full_boost_gauge()
    {
        var fleet = Enlist(one, AllianceMembership.ViceAdmiral);
        one.LogIn(aboard: true);
        one.Ask("/TestService/Give", ("rewards", "vorazir:1000"));
        // A new starbase's is full.
        var before = server.As(one, ask =>
        {
            var starbase = ask.Of(Starbases.IdOf(ask, fleet));
            (starbase.Player.BoostAmount, starbase.Player.LastBoostDate) = (0, ask.Now);
            starbase.Save(starbase.Player);
            return starbase.Fleet.Credits;
        });
        Assert.Equal(before - 360, one.Ask("/UserService/RushBoostGauge").Record<QVAlliance>("Alliance").Credits);
        Assert.Equal(before - 360, server.As(one, ask => ask.Of(Starbases.IdOf(ask, fleet)).Fleet.Credits));
    }

    private static int Enlist(TestPlayer player, AllianceMembership rank, int fleet = 0) =>
        (fleet == 0
            ? player.Ask("/TestService/Fleet", ("rank", rank))
            : player.Ask("/TestService/Fleet", ("rank", rank), ("allianceId", fleet))).User.AllianceId;
}
