using System.Xml.Linq;
using Quorvane.Game;

namespace Quorvane.Server.Tests;

public sealed class ShipTests : IDisposable
{
    private const int First = 1, Second = 2, Third = 3, OtherFirst = 6;

    private readonly TestServer server = new();

    public void Dispose() => server.Dispose();

    [Fact]
    public void A_first_ship_comes_with_rooms_and_goods_once()
    {
        var player = server.Player("device-of-one");
        Assert.NotEqual("", Choose(player, Second).Message);
        var chosen = Choose(player, First);
        Assert.Equal(First, chosen.Ship.ShipDesignId);
        // A player whose answer was lost asks again, and nobody gets a second ship.
        Assert.Equal(("", chosen.Ship.ShipId), (Choose(player, First).Message, Choose(player, First).Ship.ShipId));
        Assert.NotEqual("", Choose(player, OtherFirst).Message);

        var whole =
            XElement.Parse(player.Ask("/ShipService/GetShipByUserId", ("userId", player.Id)).Text).Element("Ship")!;
        Assert.NotEmpty(whole.Element("Rooms")!.Elements("Room"));
        Assert.All(whole.Element("Rooms")!.Elements(),
            room => Assert.Equal(chosen.Ship.ShipId, World.Number(room, "ShipId")));
        var crew = whole.Element("Characters")!.Elements().ToList();
        Assert.NotEmpty(crew);
        Assert.All(crew, member => Assert.Contains(whole.Element("Rooms")!.Elements(),
            room => World.Number(room, "RoomId") == World.Number(member, "RoomId")));
        Assert.Equal("1500", player.Ask("/ShipService/GetCurrentResources", ("userId", player.Id))["Minerals"]);
    }

    [Fact]
    public void An_upgrade_takes_its_price_and_its_time_even_across_a_restart()
    {
        var player = server.Player("device-of-one");
        Choose(player, First);
        Assert.Contains("enough", Upgrade(player, Second).Message);
        Assert.Equal("1500", Minerals(player));

        // The box of the day brings what is missing.
        for (var day = 0; day < 2; day++)
        {
            Assert.Equal("", Collect(player).Message);
            Assert.NotEqual("", Collect(player).Message);
            server.Pass(TimeSpan.FromDays(1));
        }
        Assert.Equal("2000", Minerals(player));
        Assert.NotEqual("", Upgrade(player, Third).Message);
        Assert.Equal("", Upgrade(player, Second).Message);
        Assert.Equal("0", Minerals(player));
        Assert.NotEqual("", Upgrade(player, Second).Message);
        Assert.Equal(First, ShipOf(player).ShipDesignId);

        server.Restart();
        server.Pass(TimeSpan.FromDays(3));
        Assert.Equal(Second, ShipOf(player).ShipDesignId);
        Assert.Equal(Second, player.Ask("/UserService/GetCurrentUser").User.ShipDesignId);
        Assert.DoesNotContain("Inventory", player.Ask("/ShipService/GetShipByUserId", ("userId", player.Id)).Text);
    }

    /// <summary>Hull after hull; the first rooms stay aboard.</summary>
    [Theory]
    [InlineData(1), InlineData(6), InlineData(12)]
    public void A_larger_hull_grows_around_its_rooms(int first)
    {
        var player = server.Player("device-of-one");
        player.Ask("/ShipService/ChooseShip2", ("genderType", 1), ("raceType", 2), ("shipDesignId", first));
        var stored = server.As(player, static ask =>
        {
            var stored = new List<string>();
            while (DesignTables.ShipDesigns.All.FirstOrDefault(design =>
                design.RequiredShipDesignId == ask.Ship.ShipDesignId) is { } next)
            {
                ask.Ship.UpgradeShipDesignId = next.ShipDesignId;
                Ships.Finish(ask, ask.Ship);
                stored.AddRange(ask.Ship.Rooms.Where(static room => room.RoomStatus == RoomStatus.Inventory)
                    .Select(room => $"{room.RoomName} on {next.ShipDesignName}"));
            }
            return stored;
        });
        Assert.Empty(stored);
        Assert.Equal(5, server.As(player, static ask => ask.Ship.ShipDesign!.ShipLevel));
    }

    /// <summary>Another hull of the same level costs its price once; the way back only an hour.</summary>
    [Fact]
    public void A_hull_can_be_exchanged_for_another_of_the_same_level()
    {
        const int Kingfisher = 9;
        var player = server.Player("device-of-one");
        Choose(player, First);
        server.As(player, static ask =>
        {
            ask.Ship.UpgradeShipDesignId = Second;
            Ships.Finish(ask, ask.Ship);
            return 0;
        });
        Assert.Contains("enough", Transform(Kingfisher));
        player.Ask("/TestService/Give", ("rewards", "gas:1500"));
        Assert.Equal("", Transform(Kingfisher));
        server.Pass(TimeSpan.FromMinutes(2));
        Assert.Equal(Kingfisher, ShipOf(player).ShipDesignId);

        var gas = Gas();
        Assert.Equal("", Transform(Second));
        Assert.Equal(gas, Gas());
        server.Pass(TimeSpan.FromMinutes(58));
        Assert.Equal(Kingfisher, ShipOf(player).ShipDesignId);
        server.Pass(TimeSpan.FromMinutes(3));
        Assert.Equal(Second, ShipOf(player).ShipDesignId);

        string Transform(int design) => player.Ask("/ShipService/TransformShip", ("shipDesignId", design)).Message;
        string? Gas() => player.Ask("/ShipService/GetCurrentResources", ("userId", player.Id))["Gas"];
    }

    /// <summary>The mine went to the inventory when the hull was changed, whenever somebody looks.</summary>
    [Fact]
    public void A_mine_that_no_longer_fits_on_the_hull_has_produced_until_then()
    {
        var player = server.Captain("device-of-one");
        var (minerals, max) = server.As(player, static ask =>
        {
            var design = Designs.All<RoomDesign>()
                .First(static design => design.ManufactureType == ItemType.Mineral && Production.Gathers(design));
            ask.Save(new QVMainRoom
            {
                RoomDesignId = design.RoomDesignId, ShipId = ask.Ship.ShipId, RoomStatus = RoomStatus.Normal, Row = 50,
                Column = 50, ManufactureStartDate = ask.Now
            });
            (ask.Ship.UpgradeShipDesignId, ask.Ship.UpgradeStartDate) = (Second, ask.Now);
            ask.Save(ask.Ship);
            return (ask.Ship.TotalMinerals, design.ManufactureRate * ask.Ship.UpgradeSecondsLeft(ask.Player, ask.Now));
        });
        server.Pass(TimeSpan.FromDays(1));
        Assert.InRange(server.As(player, static ask => ask.Ship.TotalMinerals) - minerals, 1, max);
    }

    [Fact]
    public void A_hull_is_repaired_free_once_a_day_and_after_that_for_a_price()
    {
        var player = server.Player("device-of-one");
        Choose(player, First);
        var balance = player.Ask("/UserService/GetCurrentUser").User.Credits;
        Damage();
        Assert.Equal("", Repair("SpeedUpShipHpFree"));
        Assert.Equal(6, ShipOf(player).Hp);

        Damage();
        Assert.NotEqual("", Repair("SpeedUpShipHpFree"));
        Assert.Equal("", Repair("SpeedUpShipHp2"));
        Assert.Equal("", Repair("SpeedUpShipHp2"));
        Assert.Equal((6, balance - 4), (ShipOf(player).Hp, player.Ask("/UserService/GetCurrentUser").User.Credits));

        server.Pass(TimeSpan.FromDays(1));
        Damage();
        Assert.Equal("", Repair("SpeedUpShipHpFree"));

        string Repair(string way) => player.Ask("/ShipService/" + way).Message;
        void Damage() => server.As(player, static ask =>
        {
            (ask.Ship.Hp, ask.Ship.UpdateDate) = (2, ask.Now);
            ask.Save(ask.Ship);
            return 0;
        });
    }

    [Fact]
    public void The_wait_for_a_new_ship_can_be_skipped_at_a_price()
    {
        var player = server.Player("device-of-one");
        Choose(player, First);
        for (var day = 0; day < 2; day++)
        {
            Collect(player);
            server.Pass(TimeSpan.FromDays(1));
        }
        Upgrade(player, Second);
        var before = player.Ask("/UserService/GetCurrentUser").User.Credits;
        Assert.Equal("",
            player.Ask("/ShipService/SpeedUpShipUpgradeUsingCredits2", ("shipId", ShipOf(player).ShipId)).Message);
        Assert.Equal(before - Prices.SpeedUp(600, freeTime: true),
            player.Ask("/UserService/GetCurrentUser").User.Credits);
        Assert.Equal(Second, ShipOf(player).ShipDesignId);
    }

    [Fact]
    public void Nobody_can_change_or_see_what_belongs_to_another_player()
    {
        var (one, two) = (server.Player("device-of-one"), server.Player("device-of-two"));
        one.Ask("/UserService/RegisterUser4", call => call.Json(new RegisterUserRequestApi
        {
            Email = "anna@example.org", Password = "correct horse", AccessToken = Guid.Parse(one.Token)
        }));
        Choose(one, First);
        Choose(two, First);
        var ship = ShipOf(one).ShipId;
        Assert.Contains("yours",
            two.Ask("/ShipService/UpdateShipStickers", ("shipId", ship), ("stickerString", "")).Message);
        Assert.Contains("yours", two.Ask("/ShipService/GetCurrentResources", ("userId", one.Id)).Message);
        Assert.Contains("yours", two.Ask("/UserService/ListAllUserDataFirst2", ("userId", one.Id)).Message);
        server.As(one, static ask =>
        {
            ask.Ship.QVMainRooms[0].SalvageString = "item:2x9";
            ask.Ship.QVMainRooms[0].TargetManufactureString = "item:2x9";
            ask.Ship.QVMainRooms[0].Priority = 7;
            ask.Save(ask.Ship.QVMainRooms[0]);
            ask.Ship.QVMainCharacters[0].CharacterActions = [new QVCharacterAction()];
            ask.Ship.QVMainCharacters[0].Xp = 7;
            ask.Ship.QVMainCharacters[0].AvailableDate = ask.Now.AddHours(1);
            ask.Save(ask.Ship.QVMainCharacters[0]);
            ask.Save(new QVMainCharacter { CharacterName = "Stowaway", ShipId = ask.Ship.ShipId });
            ask.Ship.Hp = 1;
            ask.Ship.ImmunityDate = ask.Now.AddHours(1);
            ask.Save(ask.Ship);
            ask.Player.UserType = UserType.UserTypePaying;
            ask.Player.VipExpiryDate = ask.Now.AddDays(30);
            // A value that only a later version knows.
            ask.World.Save(ask.PlayerId, XElement.Parse(
                ask.Player.SerializeWithoutDefaults().Insert(5, $" Newer=\"7\" UserId=\"{ask.PlayerId}\"")));
            return true;
        });
        var seen = two.Ask("/ShipService/GetShipByUserId", ("userId", one.Id)).Text
            + server.Get($"/ShipService/InspectShip2?userId={one.Id}&accessToken={two.Token}");
        Assert.Contains($"ShipId=\"{ship}\"", seen);
        Assert.DoesNotContain("anna@", seen);
        var own = server.Get($"/ShipService/InspectShip2?userId={one.Id}&accessToken={one.Token}");
        foreach (var secret in (string[])
            [
                " Credits=\"[1-9]", "<RoomAction ", "<CharacterAction ", "ItemDesignId=\"2\" ", "item:2x9",
                "UserTypePaying", " Newer=", " Hp=\"1\"", " Xp=\"7\"", " Priority=\"7\"", " LastHeartBeatDate=\"2",
                " ManufactureStartDate=\"2", " ImmunityDate=\"2", " VipExpiryDate=\"2", "Stowaway"
            ])
        {
            Assert.Matches(secret, own);
            Assert.DoesNotMatch(secret, seen);
        }
        // An egg stays one.
        Assert.Contains(" AvailableDate=\"2", seen);
        // The game shows it to everybody.
        Assert.Contains(" LastLoginDate=\"2", seen);
    }

    [Theory]
    [InlineData("80@-3.5--2-1.5|80@10-20", true)]
    [InlineData("80@1-2|80@1-2|80@1-2", false)]
    [InlineData("81@1-2", false)]
    [InlineData("3@1-2", false)]
    [InlineData("80@1-2\"/>", false)]
    [InlineData("80@90000-2", false)]
    public void Stickers_have_to_be_owned_and_well_formed(string stickers, bool isAllowed)
    {
        var player = server.Player("device-of-one");
        Choose(player, First);
        Give(player, "item:80x2");
        Assert.NotEqual("", Stick("80@1-2").Message);
        Give(player, "research:108");
        Assert.Equal(isAllowed, Stick(stickers).Message.Length == 0);
        Assert.DoesNotContain("the hull does without it", server.Log, StringComparison.Ordinal);

        TestPlayer.Answer Stick(string text) =>
            player.Ask("/ShipService/UpdateShipStickers", ("shipId", 1), ("stickerString", text));
    }

    [Fact]
    public void Paint_needs_its_research_and_a_skin_its_owner()
    {
        var player = server.Player("device-of-one");
        var ship = Choose(player, First).Ship.ShipId;
        Assert.NotEqual("", Paint(0.5f).Message);
        Give(player, "research:47");
        Assert.NotEqual("", Paint(1.5f).Message);
        Assert.Equal("", Paint(0.5f).Message);
        Assert.Equal(0.5f, ShipOf(player).HueValue);

        Assert.NotEqual("", Wear(90).Message);
        Give(player, "item:90|item:80");
        Assert.NotEqual("", Wear(80).Message);
        Assert.Equal("", Wear(90).Message);
        Assert.Equal(90, ShipOf(player).SkinItemDesignId);
        Assert.Equal("", Wear(0).Message);

        TestPlayer.Answer Paint(float hue) => player.Ask("/ShipService/CustomiseShip3", ("shipId", ship),
            ("brightnessValue", 0), ("saturationValue", 0), ("hueValue", hue), ("skinOpacityValue", 1));
        TestPlayer.Answer Wear(int skin) =>
            player.Ask("/ShipService/UpdateShipSkin", ("shipId", ship), ("skinItemDesignId", skin));
    }

    [Fact]
    public void A_layout_puts_rooms_and_their_rules_back()
    {
        var player = server.Player("device-of-one");
        var ship = Choose(player, First).Ship.ShipId;
        Assert.Contains("another layout", Save(0).Message);
        Give(player, "research:8");
        var before = Rooms(player);
        var saved = Save(0).Record<ShipLayout>("ShipLayout");
        Assert.Equal("War & peace", player.Ask("/ShipService/ListShipLayouts", ("shipId", ship))
            .Record<ShipLayout>("ShipLayout").ShipLayoutName);
        Assert.Contains("another layout", Save(0).Message);
        Assert.Equal("", Save(saved.ShipLayoutId).Message);

        var shield = before.Single(static room => room.RoomDesignId == 3);
        Assert.Equal("",
            player.Ask("/RoomService/MoveRoom", ("roomId", shield.RoomId), ("row", 5), ("column", 6)).Message);
        Assert.Equal("", player.Ask("/RoomService/DeleteRoomActions", ("roomId", shield.RoomId)).Message);
        Assert.NotEqual(Places(before), Places(Rooms(player)));
        Assert.Equal("", player.Ask("/ShipService/GetShipLayout2", ("shipLayoutId", saved.ShipLayoutId)).Message);
        Assert.Equal(Places(before), Places(Rooms(player)));

        TestPlayer.Answer Save(int layout) => player.Ask("/ShipService/SaveShipLayout", ("shipLayoutId", layout),
            ("shipId", ship), ("shipLayoutName", "War & peace"));
        static string Places(List<QVMainRoom> rooms) => string.Join(' ',
            rooms.Select(static room => $"{room.RoomId}:{room.Row},{room.Column},{room.RoomActions.Count}"));
    }

    [Fact]
    public void A_scan_shows_the_opponents_ship_for_its_price()
    {
        var (one, two) = (server.Player("device-of-one"), server.Player("device-of-two"));
        Choose(one, First);
        var seen = Choose(two, First).Ship.ShipId;
        Assert.NotEqual("", Scan().Message);
        Give(one, "research:9");
        var before = one.Ask("/UserService/GetCurrentUser").User.Credits;
        var scan = Scan();
        Assert.Equal(seen, scan.Ship.ShipId);
        Assert.DoesNotContain("<RoomAction ", scan.Text);
        Assert.Equal(before - 2, one.Ask("/UserService/GetCurrentUser").User.Credits);

        // On some days somebody from there comes along, once.
        Give(one, "vorazir:40");
        server.SetDay(21002);
        for (var i = 0; i < 20; i++) Assert.Equal("", Scan().Message);
        Assert.Equal(1, server.As(one, static ask =>
            ask.World.All<QVMessage>(ask.PlayerId).Count(static letter => letter.ActivityArgument == "character:10")));

        TestPlayer.Answer Scan() =>
            one.Ask("/ShipService/ScanShip4", ("inspectedUserId", two.Id), ("battleId", 0), ("isTournament", "False"));
    }

    private static void Give(TestPlayer player, string rewards) =>
        Assert.Equal("", player.Ask("/TestService/Give", ("rewards", rewards)).Message);

    private static List<QVMainRoom> Rooms(TestPlayer player) =>
        [.. QVObject.Deserialize<QVMainShip>(XElement.Parse(player.Ask("/ShipService/GetShipByUserId",
            ("userId", player.Id)).Text).Element("Ship")!.ToString()).QVMainRooms];

    private static TestPlayer.Answer Choose(TestPlayer player, int design) =>
        player.Ask("/ShipService/ChooseShip2", ("genderType", 1), ("raceType", 2), ("shipDesignId", design));

    private static TestPlayer.Answer Upgrade(TestPlayer player, int design) =>
        player.Ask("/ShipService/UpgradeShip", ("shipDesignId", design));

    private static TestPlayer.Answer Collect(TestPlayer player) =>
        player.Ask("/UserService/CollectDailyReward2", ("dailyRewardStatus", DailyRewardStatus.Box), ("argument", 250));

    private static string? Minerals(TestPlayer player) =>
        player.Ask("/ShipService/GetCurrentResources", ("userId", player.Id))["Minerals"];
    private static QVShip ShipOf(TestPlayer player) =>
        player.Ask("/ShipService/GetShipByUserId", ("userId", player.Id)).Ship;
}
