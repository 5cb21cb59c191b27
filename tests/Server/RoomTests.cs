using System.Globalization;
using System.Xml.Linq;
using Quorvane.Game;

namespace Quorvane.Server.Tests;

public sealed class RoomTests : IDisposable
{
    private const int Quarters = 7, Laser = 6, Bridge = 1, Launcher = 5;
    private const string NotYet = "You can't build this room yet.";

    private readonly TestServer server = new();
    private readonly TestPlayer player;

    public RoomTests()
    {
        player = server.Player("device-of-one");
        player.Ask("/ShipService/ChooseShip2", ("genderType", 1), ("raceType", 1), ("shipDesignId", 1));
    }

    public void Dispose() => server.Dispose();

    [Fact]
    public void A_room_is_paid_built_and_there_after_a_restart()
    {
        var room = Buy(Laser, 3, 6).Record<QVMainRoom>("Room");
        Assert.Equal(("Building", 3, 6), Place(room.RoomId));
        Assert.Equal(1300, Minerals());

        server.Restart();
        server.Pass(TimeSpan.FromMinutes(2));
        Assert.Equal(("Normal", 3, 6), Place(room.RoomId));
    }

    /// <summary>A turn of 0 would come before everything that a player can choose.</summary>
    [Fact]
    public void Weapons_get_power_first_then_shield_and_engine_in_older_worlds_too()
    {
        const int Shield = 3, Engine = 4, SickBay = 13, AndroidBay = 20, Superweapon = 34;
        int[] kinds = [Laser, Shield, Engine, SickBay, AndroidBay, Superweapon], turns = [1, 2, 3, 4, 4, 1];
        Assert.Equal(1, Buy(Laser, 3, 6).Record<QVMainRoom>("Room").Priority);
        var rooms = server.As(player, ask => kinds.Select(kind =>
        {
            var room =
                new QVMainRoom { RoomDesignId = kind, ShipId = ask.Ship.ShipId, RoomStatus = RoomStatus.Inventory };
            ask.Save(room);
            return room.RoomId;
        }).ToList());
        player.LogIn();
        Assert.Equal(turns, server.As(player,
            ask => rooms.ConvertAll(id => ask.Ship.QVMainRooms.First(room => room.RoomId == id).Priority)));
    }

    [Theory]
    [InlineData(Laser, 3, 7, RoomSpace.NoPlace)]     // overlaps the shield
    [InlineData(Laser, 0, 0, RoomSpace.WrongCells)]  // no part of the ship
    [InlineData(Laser, 7, 6, RoomSpace.NoPlace)]     // sticks out
    [InlineData(Laser, -1, 6, RoomSpace.NoPlace)]
    [InlineData(Bridge, 3, 6, "You have all the rooms of this kind that your ship can have.")]
    [InlineData(17, 3, 6, NotYet)]                   // for later ship levels
    [InlineData(106, 3, 6, NotYet)]                  // an upgrade, not a room to buy
    [InlineData(31, 3, 6, NotYet)]                   // only to switch to
    [InlineData(99999, 3, 6, "This room is unknown.")]
    public void What_is_refused_costs_nothing(int design, int row, int column, string why)
    {
        var before = Rooms().Count;
        Assert.Equal(why, Buy(design, row, column).Message);
        Assert.Equal((1500, before), (Minerals(), Rooms().Count));
    }

    [Fact]
    public void An_upgrade_takes_its_time_and_can_be_rushed_or_cancelled()
    {
        var quarters = Rooms().Find(static room => room.RoomDesignId == Quarters)!.RoomId;
        Assert.NotEqual("", Ask("UpgradeRoom2", ("roomId", quarters), ("upgradeRoomDesignId", 207)).Message);
        Assert.Equal("", Ask("UpgradeRoom2", ("roomId", quarters), ("upgradeRoomDesignId", 107)).Message);
        Assert.Equal(900, Minerals());
        Assert.Equal((Quarters, "Upgrading"), State(quarters));

        Assert.Equal("", Ask("CancelRoomUpgrade", ("roomId", quarters)).Message);
        Assert.Equal((1200, (Quarters, "Normal")), (Minerals(), State(quarters)));
        Assert.NotEqual("", Ask("CancelRoomUpgrade", ("roomId", quarters)).Message);

        // Less than five minutes are left, and a second click finds nothing to do.
        Ask("UpgradeRoom2", ("roomId", quarters), ("upgradeRoomDesignId", 107));
        var credits = Credits();
        Assert.Equal("", Ask("SpeedUpRoomConstructionUsingCredits", ("roomId", quarters)).Message);
        Assert.Equal("", Ask("SpeedUpRoomConstructionUsingCredits", ("roomId", quarters)).Message);
        Assert.Equal(((107, "Normal"), credits), (State(quarters), Credits()));
    }

    [Fact]
    public void Two_rooms_are_built_at_a_time()
    {
        Assert.Equal("", Buy(Laser, 3, 6).Message);
        var quarters = Rooms().Find(static room => room.RoomDesignId == Quarters)!.RoomId;
        Assert.Equal("", Ask("UpgradeRoom2", ("roomId", quarters), ("upgradeRoomDesignId", 107)).Message);
        Assert.Equal("You have reached the maximum number of concurrent constructions allowed.",
            Buy(Launcher, 3, 6).Message);
    }

    /// <summary>A new hull may have no place for it.</summary>
    [Theory]
    [InlineData(30, "Upgrading")]
    [InlineData(700, "Normal")]
    public void An_upgrade_goes_on_while_its_room_is_in_storage(int seconds, string status)
    {
        var quarters = Rooms().Find(static room => room.RoomDesignId == Quarters)!;
        Ask("UpgradeRoom2", ("roomId", quarters.RoomId), ("upgradeRoomDesignId", 107));
        Stow(quarters.RoomId);
        server.Pass(TimeSpan.FromSeconds(seconds));
        Assert.Equal("",
            Ask("MoveRoom", ("roomId", quarters.RoomId), ("row", quarters.Row), ("column", quarters.Column)).Message);
        Assert.Equal((status == "Normal" ? 107 : Quarters, status), State(quarters.RoomId));
        server.Pass(TimeSpan.FromMinutes(20));
        Assert.Equal((107, "Normal"), State(quarters.RoomId));
    }

    /// <summary>Another hull and back would make it ready at once. What was only planned needs no time.</summary>
    [Fact]
    public void A_new_room_is_finished_on_time_even_in_storage()
    {
        var laser = Buy(Laser, 3, 6).Record<QVMainRoom>("Room");
        Assert.Equal("Building", Placed(laser));
        server.Pass(TimeSpan.FromSeconds(70));
        Assert.Equal("Normal", Placed(laser));
        var quarters = Rooms().Find(static room => room.RoomDesignId == Quarters)!;
        Ask("UpgradeRoom2", ("roomId", quarters.RoomId), ("upgradeRoomDesignId", 107));
        Assert.Equal("", Ask("CancelRoomUpgrade", ("roomId", quarters.RoomId)).Message);
        Assert.Equal("Normal", Placed(quarters));

        string Placed(QVMainRoom room)
        {
            Stow(room.RoomId);
            Assert.Equal("",
                Ask("MoveRoom", ("roomId", room.RoomId), ("row", room.Row), ("column", room.Column)).Message);
            return State(room.RoomId).Item2;
        }
    }

    [Fact]
    public void Crew_from_a_cancelled_room_are_in_no_room()
    {
        var room = Buy(Laser, 3, 6).Record<QVMainRoom>("Room").RoomId;
        var captain = server.As(player, static ask => ask.Ship.QVMainCharacters[0].CharacterId);
        Assert.Equal("",
            player.Ask("/CharacterService/MoveCharacterToRoom", ("characterId", captain), ("roomId", room)).Message);
        Assert.Equal("", Ask("CancelRoomUpgrade", ("roomId", room)).Message);
        Assert.Equal((1400, 0), (Minerals(), server.As(player, static ask => ask.Ship.QVMainCharacters[0].RoomId)));
    }

    [Fact]
    public void Rooms_move_by_a_column_swap_and_are_stored()
    {
        var laser = Buy(Laser, 3, 6).Record<QVMainRoom>("Room").RoomId;
        server.Pass(TimeSpan.FromMinutes(2));
        var shield = Rooms().Find(static room => room.RoomDesignId == 3)!;
        Assert.Equal("", Ask("RemoveRoom", ("shipId", shield.ShipId), ("roomId", shield.RoomId)).Message);
        Assert.Equal("", Ask("MoveRoom", ("roomId", laser), ("row", 3), ("column", 7)).Message);
        Assert.NotEqual("", Ask("MoveRoom", ("roomId", shield.RoomId), ("row", 3), ("column", 8)).Message);

        // The stored room comes back in the laser's place, which goes to the inventory.
        Assert.Equal("", Ask("SwapRoom", ("roomId", shield.RoomId), ("newRoomId", laser)).Message);
        Assert.Equal(("Normal", 3, 7), Place(shield.RoomId));
        Assert.Equal(("Inventory", -1, -1), Place(laser));

        var bridge = Rooms().Find(static room => room.RoomDesignId == Bridge)!;
        Assert.Equal("", Ask("SwapRoom", ("roomId", shield.RoomId), ("newRoomId", bridge.RoomId)).Message);
        server.Restart();
        Assert.Equal(("Normal", bridge.Row, bridge.Column), Place(shield.RoomId));
        Assert.Equal(("Normal", 3, 7), Place(bridge.RoomId));
        Assert.NotEqual("", Ask("SwapRoom", ("roomId", laser), ("newRoomId", laser)).Message);
    }

    /// <summary>Ordinary days add a tenth: minerals rain.</summary>
    [Fact]
    public void A_mining_laser_gives_only_what_it_has_mined()
    {
        var laser = Buy(Laser, 3, 6).Record<QVMainRoom>("Room").RoomId;
        // A busy machine may have taken some seconds of the hour.
        server.Pass(TimeSpan.FromSeconds(60 + 3600));
        var now = TestServer.Noon.AddSeconds(60 + 3600);
        Assert.NotEqual("", Collect(laser, 5000, now, "0").Message);
        Assert.Equal("", Collect(laser, 5000, now).Message);
        Assert.InRange(Minerals(), 1300 + 180, 1300 + 199);
        Collect(laser, 5000, now);
        Assert.InRange(Minerals(), 1300 + 180, 1300 + 199);
    }

    [Fact]
    public void A_cannon_is_filled_for_gas_and_only_once()
    {
        player.Ask("/TestService/Give", ("rewards", "room:22"));
        var cannon = Rooms().Find(static room => room.RoomDesignId == 22)!.RoomId;
        for (var i = 0; i < 2; i++)
        {
            Assert.Equal("", Ask("Refill2", ("roomId", cannon), ("clientDateTime", TestServer.Noon),
                ("checksum", $"{cannon}{TestServer.Noon.FormatStringInvariantCulture()}{player.Token}{Configuration.ChecksumKey}".OskwellEncryptString())).Message);
            Assert.Equal((950, "10"), (Gas(), Find(cannon).Attribute("CapacityUsed")!.Value));
        }
    }

    [Fact]
    public void A_rearm_pays_for_missing_ammunition_and_builds_it()
    {
        var launcher = Buy(Launcher, 3, 6).Record<QVMainRoom>("Room").RoomId;
        server.Pass(TimeSpan.FromMinutes(2));
        Assert.Equal("",
            Ask("SetTargetManufactureString", ("roomId", launcher), ("targetItemDesignString", "item:10x4")).Message);
        Assert.Equal("", Rearm().Message);
        Assert.Equal("", Rearm().Message);
        Assert.Equal(980, Gas());
        server.Pass(TimeSpan.FromSeconds(45));
        Assert.Equal(2, server.As(player, static ask => ask.Ship.GetItemByItemDesignId(10)?.Quantity));
        Assert.Equal("10x2", Find(launcher).Attribute("ManufactureString")!.Value);
        Ask("RemoveRoom", ("shipId", 0), ("roomId", launcher));
        server.Pass(TimeSpan.FromHours(1));
        Assert.Equal("10x2", Find(launcher).Attribute("ManufactureString")!.Value);
    }

    /// <summary>Worlds may hold such a target from before.</summary>
    [Fact]
    public void Nothing_makes_a_launcher_build_what_its_level_does_not_allow()
    {
        var launcher = Buy(Launcher, 3, 6).Record<QVMainRoom>("Room").RoomId;
        server.Pass(TimeSpan.FromMinutes(2));
        Assert.Equal("This room can't build that.",
            Ask("SetTargetManufactureString", ("roomId", launcher), ("targetItemDesignString", "item:13x1")).Message);
        server.As(player, ask =>
        {
            var room = Server.Rooms.Find(ask, launcher);
            room.TargetManufactureString = "item:13x1|item:10x1";
            ask.Save(room);
            return true;
        });
        Assert.Equal("", Rearm().Message);
        Assert.Equal("10x1", Find(launcher).Attribute("ManufactureString")!.Value);
    }

    /// <summary>Rearming gives the last launcher what the others have no room for.</summary>
    [Fact]
    public void A_queue_that_is_too_long_can_be_shortened()
    {
        var launcher = Buy(Launcher, 3, 6).Record<QVMainRoom>("Room").RoomId;
        server.Pass(TimeSpan.FromMinutes(2));
        server.As(player, ask =>
        {
            var room = Server.Rooms.Find(ask, launcher);
            (room.ManufactureString, room.ManufactureStartDate) = ("10x15", ask.Now);
            ask.Save(room);
            return true;
        });
        var queues = new[] { "10x16", "10x14", "10x15", "10x900000000" }.Select(queue => Ask("BuyMissile4",
            ("roomId", launcher), ("itemDesignString", queue), ("targetItemDesignString", "")).Message);
        Assert.Equal(["This queue is too long.", "", "This queue is too long.", "This queue is too long."], queues);
        // Begun long ago, it would be finished unit by unit.
        Assert.Equal("This queue is too long.",
            Ask("BuyMissile4", ("roomId", launcher), ("itemDesignString", "10x900000"), ("targetItemDesignString", ""),
                ("manufactureStartDate", DateTime.MinValue)).Message);
    }

    [Fact]
    public void A_cancelled_order_pays_for_the_one_that_replaces_it()
    {
        var launcher = Buy(Launcher, 3, 6).Record<QVMainRoom>("Room").RoomId;
        server.Pass(TimeSpan.FromMinutes(2));
        Assert.Equal("", Build("10x3").Message);
        server.As(player, static ask =>
        {
            ask.Pay(CurrencyType.Gas, ask.Ship.TotalGas);
            return true;
        });
        Assert.Equal("", Build("11x1").Message);
        Assert.Equal(3, Gas());
        Assert.NotEqual("", Build("11x2").Message);
        Assert.Equal("11x1", Find(launcher).Attribute("ManufactureString")!.Value);

        TestPlayer.Answer Build(string queue) =>
            Ask("BuyMissile4", ("roomId", launcher), ("itemDesignString", queue), ("targetItemDesignString", ""));
    }

    [Fact]
    public void A_queue_never_begins_before_it_was_ordered()
    {
        var launcher = Buy(Launcher, 3, 6).Record<QVMainRoom>("Room").RoomId;
        server.Pass(TimeSpan.FromHours(2));
        Assert.Equal("", Ask("BuyMissile4", ("roomId", launcher), ("itemDesignString", "10x2"),
            ("targetItemDesignString", ""), ("manufactureStartDate", TestServer.Noon.AddHours(1))).Message);
        Assert.Equal("10x2", Find(launcher).Attribute("ManufactureString")!.Value);
        server.Pass(TimeSpan.FromSeconds(25));
        Assert.Equal("10x1", Find(launcher).Attribute("ManufactureString")!.Value);
    }

    [Fact]
    public void Ammunition_ordered_before_research_improved_it_is_built_as_the_newest_kind()
    {
        var launcher = Buy(Launcher, 3, 6).Record<QVMainRoom>("Room").RoomId;
        server.Pass(TimeSpan.FromMinutes(2));
        Assert.Equal("", Ask("BuyMissile4", ("roomId", launcher), ("itemDesignString", "10x2"),
            ("targetItemDesignString", "")).Message);
        player.Ask("/TestService/Give", ("rewards", "research:16"));
        player.Ask("/ItemService/ListItemsOfAShip");
        server.Pass(TimeSpan.FromSeconds(50));
        Assert.Equal((null, 2), server.As(player, static ask =>
            (ask.Ship.GetItemByItemDesignId(10)?.Quantity, ask.Ship.GetItemByItemDesignId(110)?.Quantity)));
    }

    [Fact]
    public void A_skin_is_bought_worn_and_taken_off()
    {
        var quarters = Rooms().Find(static room => room.RoomDesignId == Quarters)!.RoomId;
        Assert.NotEqual("", Dress(quarters, 1, 5).Message);
        server.As(player, static ask => ask.Give(500.ToVorazirObject()));
        Assert.Equal(1, BuySkin(1).Record<UserSkin>("UserSkin").SkinSetId);
        Assert.NotEqual("", BuySkin(1).Message);
        Assert.Equal(350, Credits());

        Assert.NotEqual("", Dress(Rooms().Find(static room => room.RoomDesignId == Bridge)!.RoomId, 1, 5).Message);
        Assert.Equal("", Dress(quarters, 1, 5).Message);
        Assert.Equal(((Quarters, "Normal"), "5"), (State(quarters), Find(quarters).Attribute("CurrentSkinKey")?.Value));
        Dress(quarters, 0, 0);
        Assert.Equal(((Quarters, "Normal"), "0"), (State(quarters), Find(quarters).Attribute("CurrentSkinKey")?.Value));
    }

    [Fact]
    public void A_player_can_have_many_copies_of_a_sticker_and_the_first_unlocks_it()
    {
        const int wire = 25006;
        server.As(player, static ask => ask.Give(500.ToVorazirObject()));
        Assert.Equal(wire, BuySkin(wire).Record<UserSkin>("UserSkin").SkinSetId);
        Assert.Equal(2, BuySkin(wire).Record<QVMainItem>("Item").Quantity);
        // In older worlds it didn't.
        server.As(player, static ask => ask.Give(new QVResourceGroup(CurrencyType.Item, 1, 25007)));
        player.LogIn();
        player.LogIn();
        Assert.Equal([wire, 25007], server.As(player,
            static ask => ask.World.All<UserSkin>(ask.PlayerId).ConvertAll(static own => own.SkinSetId)));
    }

    [Fact]
    public void Nobody_touches_anothers_room()
    {
        var other = server.Player("device-of-two");
        other.Ask("/ShipService/ChooseShip2", ("genderType", 1), ("raceType", 1), ("shipDesignId", 1));
        var room = Rooms()[0];
        foreach (var (action, fields) in new (string, (string, object)[])[]
        {
            ("MoveRoom", [("row", 1), ("column", 1)]), ("RemoveRoom", [("shipId", room.ShipId)]),
            ("UpgradeRoom2", [("upgradeRoomDesignId", 107)]),
            ("DeleteRoomActions", []), ("SetTargetManufactureString", [("targetItemDesignString", "")]),
        }) Assert.NotEqual("", other.Ask("/RoomService/" + action, [("roomId", room.RoomId), .. fields]).Message);
    }

    [Fact]
    public void A_room_that_was_full_for_days_is_emptied_once()
    {
        var laser = Buy(Laser, 3, 6).Record<QVMainRoom>("Room").RoomId;
        var built = TestServer.Noon.AddSeconds(60);
        server.Pass(TimeSpan.FromDays(2));
        foreach (var hours in (int[])[10, 20, 30, 40]) Collect(laser, 5000, built.AddHours(hours));
        // On some days the world adds a tenth.
        Assert.InRange(Minerals(), 1300 + 1400, 1300 + 1440 * 11 / 10 + 10);
    }

    [Fact]
    public void The_maker_of_a_skin_gets_a_share_of_its_price()
    {
        const int BrassBridge = 25001;
        var maker = server.Captain("device-of-maker");
        Assert.Equal("", player.Ask("/TestService/Give", ("rewards", "vorazir:300")).Message);
        // New players can buy what they like, but no share of their Vorazir is passed on.
        foreach (var (made, set, share) in ((int, int, string?)[])
        [
            (maker.Id, BrassBridge + 2, null), (maker.Id, BrassBridge, "vorazir:12"), (player.Id, BrassBridge + 1, null)
        ])
        {
            if (set == BrassBridge) server.Trust(player);
            server.As(player, _ => UserManager.GetSkinSetById(set)!.Metadata = $$"""{"CreatorUserId": {{made}}}""");
            Assert.Equal("", BuySkin(set).Message);
            Assert.Equal(share, server.As(player, ask => ask.World.All<QVMessage>(made).Find(static letter =>
                letter.ActivityArgument.StartsWith("vorazir", StringComparison.Ordinal))?.ActivityArgument));
        }
    }

    /// <summary>Dates are kept in whole seconds, and the largest collector makes more than one unit in each.</summary>
    [Fact]
    public void Each_second_of_production_is_collected_only_once()
    {
        const int Collector = 410;
        var (room, begun) = server.As(player, static ask =>
        {
            ask.Pay(CurrencyType.Gas, ask.Ship.TotalGas);
            var made = new QVMainRoom
            {
                RoomDesignId = Collector, ShipId = ask.Ship.ShipId, RoomStatus = RoomStatus.Normal,
                ManufactureStartDate = ask.Now.AddSeconds(-60)
            };
            ask.Save(made);
            return (made.RoomId, made.ManufactureStartDate);
        });
        for (var i = 0; i < 5; i++) Collect(room, 5000, begun.AddSeconds(60.9));
        Assert.Equal(75, Gas());
    }

    /// <summary>
    /// A room starts producing afresh when a change back to its first look is cancelled at once, and after other calls,
    /// too.
    /// </summary>
    [Fact]
    public void Nothing_is_collected_for_time_that_hasnt_passed_yet()
    {
        const int Collector = 410;
        using var still = new TestServer(isStill: true);
        var owner = still.Captain("device-of-one");
        var room = still.As(owner, static ask =>
        {
            ask.Pay(CurrencyType.Gas, ask.Ship.TotalGas);
            var made = new QVMainRoom
            {
                RoomDesignId = Collector, ShipId = ask.Ship.ShipId, RoomStatus = RoomStatus.Normal,
                ManufactureStartDate = ask.Now
            };
            ask.Save(made);
            return made.RoomId;
        });
        for (var i = 0; i < 5; i++)
        {
            Assert.Equal("", owner.Ask("/UserService/SetSkin3", ("skinType", "RoomSkin"), ("id", room),
                ("skinSetId", 0), ("skinId", 0)).Message);
            Assert.Equal("", owner.Ask("/RoomService/CancelRoomUpgrade", ("roomId", room)).Message);
            Assert.Equal("", owner.Ask("/RoomService/CollectAllResources", ("itemType", "None"),
                ("collectDate", TestServer.Noon.AddSeconds(5))).Message);
        }
        Assert.Equal(0, still.As(owner, static ask => ask.Ship.TotalGas));
    }

    /// <summary>The game may know of less than there is.</summary>
    [Fact]
    public void Goods_that_dont_fit_stay_in_the_room()
    {
        var laser = Buy(Laser, 3, 6).Record<QVMainRoom>("Room").RoomId;
        server.Pass(TimeSpan.FromDays(2));
        server.As(player, static ask => ask.Give(new QVResourceGroup(CurrencyType.Mineral,
            ask.Ship.MineralCapacity - ask.Ship.TotalMinerals - 10)));
        var answer = Collect(laser, 100, TestServer.Noon.AddDays(2));
        Assert.Equal("", answer.Message);
        // The game showed more: it learns the total.
        Assert.Contains($"Quantity=\"{server.As(player, static ask => ask.Ship.MineralCapacity)}\"", answer.Text,
            StringComparison.Ordinal);
        Assert.Equal(1430, server.As(player, ask => Production.Produced(Server.Rooms.Find(ask, laser), ask.Now)), 2.0);
    }

    /// <summary>Puts a room into the inventory, whatever is built on it, as a new hull does.</summary>
    private void Stow(int id) => server.As(player, ask =>
    {
        Server.Rooms.Store(ask, Server.Rooms.Find(ask, id));
        return true;
    });

    private TestPlayer.Answer Ask(string action, params (string, object)[] fields) =>
        player.Ask("/RoomService/" + action, fields);
    private TestPlayer.Answer Buy(int design, int row, int column) =>
        Ask("BuyRoom2", ("roomDesignId", design), ("row", row), ("column", column),
            ("constructionStartDate", "2000-01-01T00:00:00"));

    private TestPlayer.Answer Collect(int room, int amount, DateTime date, string? checksum = null) =>
        Ask("CollectResources3", ("roomId", room), ("amount", amount), ("collectDate", $"{date:O}"),
            ("checksum", checksum
                ?? $"{date.FormatStringInvariantCulture()}{room}{amount}{Configuration.ChecksumKey}".OskwellEncryptString()));

    private TestPlayer.Answer Dress(int room, int set, int skin) => player.Ask("/UserService/SetSkin3",
        ("skinType", "RoomSkin"), ("id", room), ("skinSetId", set), ("skinId", skin));
    private TestPlayer.Answer BuySkin(int set) =>
        player.Ask("/UserService/PurchaseSkin", ("skinSetId", set), ("clientDateTime", TestServer.Noon),
            ("checksum",
                $"{TestServer.Noon.FormatStringInvariantCulture()}{set}{player.Token}{Configuration.ChecksumKey}".OskwellEncryptString()));

    private TestPlayer.Answer Rearm() =>
        Ask("RebuildAmmo3", ("ammoCategory", "None"), ("clientDateTime", TestServer.Noon),
            ("checksum",
                $"None{TestServer.Noon.FormatStringInvariantCulture()}{player.Token}{Configuration.ChecksumKey}".OskwellEncryptString()));

    // Without the world's tables a record doesn't know how long its construction takes: the text shows what the server
    // says.
    private List<XElement> Texts() =>
        [.. XElement.Parse(Ask("ListRoomsViaAccessToken").Text).Element("Rooms")!.Elements()];
    private List<QVMainRoom> Rooms() =>
        Texts().ConvertAll(static room => QVObject.Deserialize<QVMainRoom>(room.ToString()));
    private XElement Find(int id) => Texts().Find(room => World.Number(room, "RoomId") == id)!;
    private (string, int, int) Place(int id) => Find(id) is var room
        ? (room.Attribute("RoomStatus")!.Value, World.Number(room, "Row"), World.Number(room, "Column"))
        : default;
    private (int, string) State(int id) =>
        Find(id) is var room ? (World.Number(room, "RoomDesignId"), room.Attribute("RoomStatus")!.Value) : default;
    private int Minerals() =>
        int.Parse(player.Ask("/ShipService/GetCurrentResources", ("userId", player.Id))["Minerals"]!,
            CultureInfo.InvariantCulture);
    private int Gas() => int.Parse(player.Ask("/ShipService/GetCurrentResources", ("userId", player.Id))["Gas"]!,
        CultureInfo.InvariantCulture);
    private int Credits() =>
        int.Parse(player.Ask("/ShipService/GetCurrentResources", ("userId", player.Id))["Credits"]!,
            CultureInfo.InvariantCulture);
}
