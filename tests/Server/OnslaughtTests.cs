using Quorvane.Game;
using Quorvane.Kit;

namespace Quorvane.Server.Tests;

public sealed class NonsenseTests
{
    private const int Worlds = 3;

    /// <summary>Each call is refused or done, and what was done can be read again.</summary>
    [Fact]
    public void Nonsense_breaks_nothing() => Parts.Run(Worlds, static part =>
    {
        using var world = new OnslaughtTests();
        world.TalkNonsense(AnyCall.Paths.Where((path, i) => i % Worlds == part)).GetAwaiter().GetResult();
    });
}

/// <summary>Calls that no game makes: nonsense, the same one many times at once, and goods of others.</summary>
public sealed class OnslaughtTests : IDisposable
{
    private const int AtOnce = 20;
    private const string Rubbish = "\u0001<b>{0}]]>&\"'\\|\uFFFE\uFFFF\ud83d";

    private readonly TestServer server = new();
    private readonly AnyCall calls;
    private readonly TestPlayer player, other;
    private readonly int fleet;

    public OnslaughtTests()
    {
        calls = new AnyCall(server);
        (player, other) = (server.Captain("device-of-one"), server.Captain("device-of-two"));
        foreach (var each in (TestPlayer[])[player, other]) each.Ask("/TestService/Fly", ("captain", "Zero"));
        fleet = player.Ask("/TestService/Fleet", ("rank", AllianceMembership.FleetAdmiral)).User.AllianceId;
        other.Ask("/TestService/Fleet", ("rank", AllianceMembership.Ensign), ("allianceId", fleet));
        foreach (var each in (TestPlayer[])[player, other])
            server.As(each, static ask => ask.Give(new QVResourceGroup(CurrencyType.Vorazir, 50_000)));
    }

    public void Dispose()
    {
        calls.Dispose();
        server.Dispose();
    }

    internal async Task TalkNonsense(IEnumerable<string> paths)
    {
        var faults = new List<string>();
        var own = server.As(player, static ask => new Dictionary<string, int>
        {
            ["shipId"] = ask.Ship.ShipId, ["roomId"] = ask.Ship.QVMainRooms.First().RoomId,
            ["characterId"] = ask.Ship.QVMainCharacters.First().CharacterId,
            ["itemId"] = ask.Ship.QVMainItems.First(static item => item.Quantity > 0).ItemId,
            ["starSystemMarkerId"] = Markers.RenewAndList(ask)[0].StarSystemMarkerId,
            ["missionDesignId"] = 1, ["allianceId"] = ask.Player.AllianceId, ["userId"] = ask.PlayerId,
            ["messageId"] = 0,
        });
        foreach (var path in paths)
        {
            player.Ask("/TestService/Fleet", ("rank", AllianceMembership.FleetAdmiral), ("allianceId", fleet));
            foreach (var (value, isOwn) in from value in (string[])
            [
                "1", "0", "-1", "2147483647", Rubbish
            ] from isOwn in (bool[])[false, true] select (value, isOwn))
            {
                server.ForgetErrors();
                var tried = new Dictionary<string, int>();
                await calls.Make(path, player, [], Next);
                if (server.Log.Contains(" failed for player", StringComparison.Ordinal))
                    faults.Add($"{value}: {server.Log}");

                // What isn't even a value of its kind gives way to one that is.
                string? Next(string name) => (tried[name] = tried.GetValueOrDefault(name) + 1) switch
                {
                    1 => isOwn && own.TryGetValue(name, out var id) ? $"{id}" : value,
                    2 => "1",
                    3 => "9999-12-31T23:59:59",
                    _ => null,
                };
            }
        }
        Assert.Empty(calls.Unreached);
        foreach (var each in (TestPlayer[])[player, other])
        {
            Assert.Equal("", each.LogIn().Message);
            Assert.Equal("", each.Ask("/UserService/ListAllUserDataFirst2", ("userId", each.Id)).Message);
        }
        Assert.True(faults.Count == 0, string.Join("\n", faults));
        server.ForgetErrors();
    }

    /// <summary>
    /// Goods that are waiting for one player. Somebody who has only applied to the fleet gets none of them; the one
    /// they are for gets them once.
    /// </summary>
    [Theory]
    [InlineData("/MessageService/CollectReward2", 5)]
    [InlineData("/MessageService/CollectGiftReward", 1)]
    [InlineData("/AllianceService/CollectInfrastructureRewards", 3000)]
    [InlineData("/AllianceService/GiveCharacter", 1)]
    [InlineData("/AllianceService/BorrowCharacter", 1)]
    [InlineData("/UserService/PurchaseVorazir4", 500)]
    public async Task Everybody_gets_their_own_share_once(string path, int share)
    {
        var stranger = server.Captain("device-of-three");
        stranger.Ask("/TestService/Fly", ("captain", "Zero"));
        stranger.Ask("/TestService/Fleet", ("rank", AllianceMembership.Candidate), ("allianceId", fleet));
        server.Pass(TimeSpan.FromDays(2));
        var sent = server.As(player, ask => Prepare(ask, path));
        var (before, theirs) = (Owned(player), Owned(stranger));

        Assert.Contains("errorMessage", await Call(stranger));
        Assert.Equal(theirs, Owned(stranger));
        var answers = await Task.WhenAll(Enumerable.Range(0, AtOnce).Select(_ => Call(player)));
        Assert.True(Owned(player) == before + share, $"{before} became {Owned(player)}: {answers[0]}");

        long Owned(TestPlayer who) => server.As(who, static ask => (long)ask.Player.Credits + ask.Ship.TotalMinerals
            + ask.Item(70).Quantity + ask.Player.CrewDonated + ask.Player.CrewReceived);

        Task<string> Call(TestPlayer who) => calls.Make(path, who, new Dictionary<string, string>(sent));
    }

    /// <summary>Puts something there for the player, and returns the fields of the call for it.</summary>
    private Dictionary<string, string> Prepare(Ask ask, string path)
    {
        if (ask.Ship.TotalMinerals > 0) ask.Pay(CurrencyType.Mineral, ask.Ship.TotalMinerals);
        var office =
            Designs.All<RoomDesign>().First(static design => design is { RoomType: RoomType.Council, Capacity: > 0 });
        var room = new QVMainRoom
        {
            RoomDesignId = office.RoomDesignId, ShipId = ask.Ship.ShipId, RoomStatus = RoomStatus.Normal, Row = 1,
            Column = 1
        };
        ask.Save(room);
        switch (path[(path.LastIndexOf('/') + 1)..])
        {
            case "CollectReward2":
                return Named("messageId", Messages.Letter(ask, player.Id, "For you.", "vorazir:5").MessageId);
            case "CollectGiftReward":
                var gift = new QVMessage
                {
                    MessageType = MessageType.Alliance, ActivityType = ActivityType.Gift,
                    ActivityArgument = "item:70x9", UserId = other.Id, UserName = "Ben"
                };
                Fleets.Tell(ask, ask.Fleet, gift);
                return Named("messageId", gift.MessageId);
            case "CollectInfrastructureRewards":
                var star = Systems.All(ask).First(static star => star.StarSystemInfrastructures.Exists(IsMine));
                (star.OwnerType, star.OwnerId) = (StarSystemOwnerType.Alliance, fleet);
                Systems.SaveAndTell(ask, star);
                return Named("starSystemInfrastructureId",
                    star.StarSystemInfrastructures.Find(IsMine)!.StarSystemInfrastructureId);
            case "GiveCharacter": return Named("characterId", Free(ask).CharacterId);
            case "BorrowCharacter":
                var lent = Free(ask.Of(other.Id));
                lent.DeploymentDate = ask.Now;
                ask.World.Save(other.Id, lent);
                Loans.Keep(ask, new Loan
                {
                    LoanId = lent.CharacterId, FleetId = fleet, LenderId = other.Id, EndDate = ask.Now + Loans.Day
                });
                return Named("characterId", lent.CharacterId);
            default:
                ask.Save(new StoreOrder
                {
                    ProductId = "500vorazir", Key = "k", Date = ask.Now, SecretHash = Secret.Hash("s")
                });
                return new() { ["transactionKey"] = "k", ["productId"] = "500vorazir", ["secret"] = "s" };
        }

        static bool IsMine(StarSystemInfrastructure building) =>
            building.StarSystemInfrastructureDesign?.InfrastructureDesign?.InfrastructureType
            == InfrastructureType.Investment;
        static QVMainCharacter Free(Ask ask) => ask.Ship.QVMainCharacters.First(static member => !member.IsCaptain);
        static Dictionary<string, string> Named(string name, int id) => new() { [name] = $"{id}" };
    }
}
