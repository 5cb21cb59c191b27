using System.Reflection;
using Quorvane.Game;

namespace Quorvane.Server.Tests;

/// <summary>Calls that no game makes: nonsense, the same one many times at once, and goods of others.</summary>
public sealed class OnslaughtTests : IDisposable
{
    private const int AtOnce = 20;

    private static readonly DateTime Time = new(2026, 3, 5, 12, 7, 9, DateTimeKind.Utc);

    private readonly TestServer server = new();
    private readonly HttpClient http = new();
    private readonly TestPlayer player, other;
    private readonly int fleet;

    public OnslaughtTests()
    {
        (player, other) = (server.Captain("device-of-one"), server.Captain("device-of-two"));
        foreach (var each in (TestPlayer[])[player, other]) each.Ask("/TestService/Fly", ("captain", "Zero"));
        fleet = player.Ask("/TestService/Fleet", ("rank", AllianceMembership.FleetAdmiral)).User.AllianceId;
        other.Ask("/TestService/Fleet", ("rank", AllianceMembership.Ensign), ("allianceId", fleet));
        foreach (var each in (TestPlayer[])[player, other]) server.As(each, static ask => ask.Give(new QVResourceGroup(CurrencyType.Vorazir, 50_000, 0)));
    }

    public void Dispose()
    {
        http.Dispose();
        server.Dispose();
    }

    /// <summary>Whatever comes is refused or done. The server names each value that it misses, so every action gets all it asks for.</summary>
    [Fact]
    public async Task Nonsense_breaks_nothing()
    {
        var faults = new List<string>();
        var own = server.As(player, static ask => new Dictionary<string, int>
        {
            ["shipId"] = ask.Ship.ShipId, ["roomId"] = ask.Ship.QVMainRooms.First().RoomId, ["characterId"] = ask.Ship.QVMainCharacters.First().CharacterId,
            ["itemId"] = ask.Ship.QVMainItems.First(static item => item.Quantity > 0).ItemId, ["starSystemMarkerId"] = Markers.Of(ask)[0].StarSystemMarkerId,
            ["missionDesignId"] = 1, ["allianceId"] = ask.Player.AllianceId, ["userId"] = ask.PlayerId, ["messageId"] = 0,
        });
        foreach (var path in Paths())
        {
            string[]? form = null;
            player.Ask("/TestService/Fleet", ("rank", AllianceMembership.FleetAdmiral), ("allianceId", fleet));
            foreach (var (value, isOwn) in from value in (string[])["1", "0", "-1", "2147483647"] from isOwn in (bool[])[false, true] select (value, isOwn))
            {
                server.ForgetErrors();
                var fields = new Dictionary<string, string> { ["clientDateTime"] = Time.ToString(XmlValues.DateFormat, null), ["accessToken"] = player.Token };
                var answer = await Complete();
                if (IsUnchecked(answer))
                {
                    fields.TryAdd("messageId", "0");
                    fields.TryAdd("userId", $"{player.Id}");
                    var forms = Orders([.. fields.Keys.Where(static name => name != "checksum")]);
                    foreach (var tried in form != null ? forms.Prepend(form) : forms)
                    {
                        fields["checksum"] = player.Look(() => Sum(fields, tried));
                        answer = await Complete();
                        if (IsUnchecked(answer)) continue;
                        form = tried;
                        break;
                    }
                }
                if (server.Log.Contains(" failed for player", StringComparison.Ordinal)) faults.Add($"{value}: {server.Log}");
                if (IsUnchecked(answer)) faults.Add($"{path} wasn't reached with {string.Join(' ', fields.Keys)}");

                async Task<string> Complete()
                {
                    var answer = await Send(path, fields);
                    while (Missing(answer) is { } name && fields.GetValueOrDefault(name) != "1")
                    {
                        // What isn't even a value of its kind gives way to one that is.
                        fields[name] = fields.ContainsKey(name) ? "1" : isOwn && own.TryGetValue(name, out var id) ? $"{id}" : value;
                        answer = await Send(path, fields);
                    }
                    return answer;
                }
            }
        }
        server.ForgetErrors();
        Assert.True(faults.Count == 0, string.Join("\n", faults));
    }

    /// <summary>Goods that wait for one player. Who has only applied to the fleet gets none of them; whoever they are for gets them once.</summary>
    [Theory]
    [InlineData("/MessageService/CollectReward2", 5)]
    [InlineData("/MessageService/CollectGiftReward", 1)]
    [InlineData("/AllianceService/CollectInfrastructureRewards", 200, "clientDateTime")]
    [InlineData("/AllianceService/GiveCharacter", 1)]
    [InlineData("/AllianceService/BorrowCharacter", 1)]
    [InlineData("/UserService/PurchaseVorazir4", 500)]
    public async Task Each_gets_the_own_share_once(string path, int share, params string[] digest)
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

        long Owned(TestPlayer who) => server.As(who, static ask => (long)ask.Player.Credits + ask.Ship.TotalMinerals + ask.Item(70).Quantity + ask.Player.CrewDonated + ask.Player.CrewReceived);

        Task<string> Call(TestPlayer who)
        {
            var fields = new Dictionary<string, string>(sent) { ["clientDateTime"] = Time.ToString(XmlValues.DateFormat, null), ["accessToken"] = who.Token };
            fields["checksum"] = who.Look(() => Sum(fields, digest));
            return Send(path, fields);
        }
    }

    /// <summary>Puts something there for the player, and tells what the call for it names.</summary>
    private Dictionary<string, string> Prepare(Ask ask, string path)
    {
        if (ask.Ship.TotalMinerals > 0) ask.Pay(CurrencyType.Mineral, ask.Ship.TotalMinerals);
        var office = Designs.All<RoomDesign>().First(static design => design is { RoomType: RoomType.Council, Capacity: > 0 });
        var room = new QVMainRoom { RoomDesignId = office.RoomDesignId, ShipId = ask.Ship.ShipId, RoomStatus = RoomStatus.Normal, Row = 1, Column = 1 };
        ask.Save(room);
        switch (path[(path.LastIndexOf('/') + 1)..])
        {
            case "CollectReward2": return Named("messageId", Messages.Letter(ask, player.Id, "For you.", "vorazir:5").MessageId);
            case "CollectGiftReward":
                var gift = new QVMessage { MessageType = MessageType.Alliance, ActivityType = ActivityType.Gift, ActivityArgument = "item:70x9", UserId = other.Id, UserName = "Ben" };
                Fleets.Tell(ask, ask.Fleet, gift);
                return Named("messageId", gift.MessageId);
            case "CollectInfrastructureRewards":
                var star = Systems.All(ask).First(static star => star.StarSystemInfrastructures.Exists(IsMine));
                (star.OwnerType, star.OwnerId) = (StarSystemOwnerType.Alliance, fleet);
                Systems.Save(ask, star);
                return Named("starSystemInfrastructureId", star.StarSystemInfrastructures.Find(IsMine)!.StarSystemInfrastructureId);
            case "GiveCharacter": return Named("characterId", Free(ask).CharacterId);
            case "BorrowCharacter":
                var lent = Free(ask.Of(other.Id));
                lent.DeploymentDate = ask.Now;
                ask.World.Save(other.Id, lent);
                Loans.Keep(ask, new Loan { LoanId = lent.CharacterId, FleetId = fleet, LenderId = other.Id, EndDate = ask.Now + Loans.Day });
                return Named("characterId", lent.CharacterId);
            default:
                ask.Save(new StoreOrder { ProductId = "500vorazir", Key = "k", Date = ask.Now, SecretHash = Secret.Hash("s") });
                return new() { ["transactionKey"] = "k", ["productId"] = "500vorazir", ["secret"] = "s" };
        }

        static bool IsMine(StarSystemInfrastructure building) => building.StarSystemInfrastructureDesign?.InfrastructureDesign?.InfrastructureType == InfrastructureType.Investment;
        static QVMainCharacter Free(Ask ask) => ask.Ship.QVMainCharacters.First(static member => !member.IsCaptain);
        static Dictionary<string, string> Named(string name, int id) => new() { [name] = $"{id}" };
    }

    /// <summary>All that has to do with fleets, stars, messages, missions, events and the shop.</summary>
    private static IEnumerable<string> Paths() =>
        from type in typeof(ActionList).Assembly.GetTypes()
        from method in type.GetMethods(BindingFlags.Static | BindingFlags.Public)
        from action in method.GetCustomAttributes<ActionAttribute>()
        where action.Path.Split('/')[1] is "AllianceService" or "GalaxyService" or "MessageService" or "MissionService" or "ChallengeService" or "RewardService" or "SeasonService" or "StoreService" or "AdvertService"
            || type == typeof(ConversionActions) || type == typeof(Catalogue) || type == typeof(Till) || type == typeof(AdvertActions) || type == typeof(Quizzes)
        select action.Path;

    private static string? Missing(string answer) => System.Text.RegularExpressions.Regex.Match(answer, "The value of (\\w+) is missing") is { Success: true } match ? match.Groups[1].Value : null;

    private static bool IsUnchecked(string answer) => answer.Contains("The checksum is wrong", StringComparison.Ordinal);

    /// <summary>The check value as a game makes it: a digest of some values, or without any the small one.</summary>
    private static string Sum(Dictionary<string, string> fields, string[] order) => order.Length == 0 ? $"{SharedManager.CheckValue(fields["accessToken"], Time)}"
        : (string.Concat(order.Select(name => fields[name])) + Configuration.ChecksumKey).OskwellEncryptString();

    private static IEnumerable<string[]> Orders(string[] names, int most = 4)
    {
        yield return [];
        if (most == 0) yield break;
        foreach (var first in names)
        {
            foreach (var order in Orders([.. names.Where(name => name != first)], most - 1)) yield return [first, .. order];
        }
    }

    private async Task<string> Send(string path, Dictionary<string, string> fields) =>
        await (await http.PostAsync(server.Url + path, new FormUrlEncodedContent(fields))).Content.ReadAsStringAsync();
}
