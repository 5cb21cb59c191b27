using Quorvane.Game;

namespace Quorvane.Server.Tests;

/// <summary>Watching pays: once for each advert, and only so often a day.</summary>
public sealed class AdvertTests : IDisposable
{
    private readonly TestServer server = new();
    private readonly TestPlayer player;

    public AdvertTests() => player = server.Captain("device-of-one");
    public void Dispose() => server.Dispose();

    [Fact]
    public void An_advert_has_to_be_watched_to_the_end_and_pays_once()
    {
        Announce(RewardVideoIntention.MiningBoost);
        server.Pass(TimeSpan.FromSeconds(5));
        Assert.NotEqual("", Seen().Message);
        server.Pass(TimeSpan.FromSeconds(10));
        var end = Seen().User.BoostEndDate;
        Assert.True(end > TestServer.Noon.AddMinutes(1));
        Assert.Equal("", Seen().Message);
        Assert.Equal(end, player.Ask("/UserService/GetCurrentUser").User.BoostEndDate);
    }

    /// <summary>The store has room for ten. An earlier boost counts for what was made by then.</summary>
    [Theory]
    [InlineData(false), InlineData(true)]
    public void A_boost_doesnt_change_what_the_mines_already_hold(bool again)
    {
        var (id, rate) = server.As(player, ask =>
        {
            var design = Designs.All<RoomDesign>()
                .Where(static design => design is { ManufactureType: ItemType.Mineral, ManufactureCapacity: > 1800 }
                    && Production.Gathers(design))
                .MinBy(static design => design.ManufactureCapacity)!;
            ask.Give(new QVResourceGroup(CurrencyType.Mineral,
                Math.Max(0, ask.Ship.MineralCapacity - ask.Ship.TotalMinerals - 10)));
            ask.Player.BoostEndDate = again ? ask.Now.AddSeconds(-900 / design.ManufactureRate) : XmlValues.OriginDate;
            ask.Save(ask.Player);
            var start = ask.Now.AddSeconds(-(again ? 1350 : 1800) / design.ManufactureRate);
            var mine = new QVMainRoom
            {
                RoomDesignId = design.RoomDesignId, ShipId = ask.Ship.ShipId, RoomStatus = RoomStatus.Normal,
                ManufactureStartDate = start
            };
            ask.Save(mine);
            return (mine.RoomId, design.ManufactureRate);
        });
        var before = Held(id);
        Announce(RewardVideoIntention.MiningBoost);
        server.Pass(TimeSpan.FromSeconds(15));
        Assert.Equal("", Seen().Message);
        var (minerals, inMine) = Held(id);
        Assert.Equal(before.Minerals, minerals);
        Assert.InRange(inMine, before.InMine, before.InMine + 20 * rate);
        Assert.InRange(before.InMine, 1790, 1801);
    }

    private (int Minerals, int InMine) Held(int room) => server.As(player, ask => (ask.Ship.TotalMinerals,
        Production.Produced(ask.Ship.QVMainRooms.First(own => own.RoomId == room), ask.Now, ask.Player.BoostEndDate,
            ask.World.Designs.Settings.BoostMultiplier)));

    [Fact]
    public void Adverts_have_a_daily_limit()
    {
        for (var i = 0; i < 3; i++)
        {
            Assert.Equal("", Announce(RewardVideoIntention.BoostGauge).Message);
            server.Pass(TimeSpan.FromSeconds(15));
            Assert.Equal("", Seen().Message);
        }
        Assert.NotEqual("", Announce(RewardVideoIntention.BoostGauge).Message);
        Assert.Equal("", Announce(RewardVideoIntention.MiningBoost).Message);
        server.Pass(TimeSpan.FromDays(1));
        Assert.Equal("", Announce(RewardVideoIntention.BoostGauge).Message);
    }

    [Fact]
    public void Members_neednt_watch_adverts()
    {
        Assert.NotNull(player.Play<QVServerMessage?>(static done =>
            UserManager.Instance.AddVIPAdRewards(new(RewardVideoIntention.BoostGauge, 0), done)));
        server.As(player, static ask =>
        {
            ask.Player.VipExpiryDate = ask.Now.AddDays(1);
            ask.Save(ask.Player);
            return true;
        });
        Assert.Null(player.Play<QVServerMessage?>(static done =>
            UserManager.Instance.AddVIPAdRewards(new(RewardVideoIntention.BoostGauge, 0), done)));
        Assert.Null(player.Play<QVServerMessage?>(static done =>
            UserManager.Instance.AddVIPAdRewards(new(RewardVideoIntention.Vorazir, 0), done)));
        Assert.Equal("Thank you for supporting us.",
            server.As(player, static ask => ask.World.All<QVMessage>(ask.PlayerId).Last()).MessageString);
    }

    private TestPlayer.Answer Announce(RewardVideoIntention intention) =>
        player.Ask("/UserService/SetAdvertisementIntent", ("intent", intention), ("argument", 0));
    private TestPlayer.Answer Seen() => player.Ask("/AdvertService/Seen");
}
