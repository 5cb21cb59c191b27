using System.Xml.Linq;
using Quorvane.Game;

namespace Quorvane.Server.Tests;

/// <summary>
/// A fleet's admiral for whom something is waiting everywhere: to collect, to buy, to lend, to fight.
/// </summary>
internal static class RichWorld
{
    public const string Receipt = "s";

    /// <summary>In the last days of a month the tournament runs, too.</summary>
    public static readonly DateTime Finals = new(2026, 3, 28, 12, 0, 0, DateTimeKind.Utc);

    private static readonly (CurrencyType Kind, int Count)[] Money =
        [(CurrencyType.Vorazir, 500_000), (CurrencyType.Gas,
            3_000_000), (CurrencyType.Mineral, 3_000_000), (CurrencyType.Points, 5000), (CurrencyType.PassPoints, 500)];

    /// <summary>Creates the admiral, a friend in the same fleet, and a stranger.</summary>
    public static (TestPlayer Admiral, TestPlayer Friend, TestPlayer Stranger) Settle(TestServer server)
    {
        var (admiral, friend, stranger) = (server.Captain("device-of-one"), server.Captain("device-of-two"),
            server.Captain("device-of-three"));
        foreach (var each in (TestPlayer[])[admiral, friend, stranger])
        {
            each.Ask("/TestService/Fly", ("captain", "Zero"));
            server.Trust(each);
        }
        admiral.Ask("/TestService/Fleet", ("rank", AllianceMembership.FleetAdmiral));
        server.As(admiral, ask =>
        {
            Furnish(ask, ask.Of(friend.Id), ask.Of(stranger.Id));
            return true;
        });
        return (admiral, friend, stranger);
    }

    private static void Furnish(Ask ask, Ask friend, Ask stranger)
    {
        FillShip(ask);
        FillSeason(ask);
        FillFleet(ask, friend);
        FillStars(ask);
        Fight(ask, friend, stranger);
        Messages.Letter(ask, ask.PlayerId, "For you.", "vorazir:5|item:70x2");
        ask.Save(
            new StoreOrder { ProductId = "500vorazir", Key = "k", Date = ask.Now, SecretHash = Secret.Hash(Receipt) });
        Keep(ask, stranger);
        Market.List(ask, friend.Player, new QVResourceGroup(CurrencyType.Item, 2, 70),
            new QVResourceGroup(CurrencyType.Vorazir, 10), ask.Now);
        ask.Save(ask.Player);
    }

    /// <summary>Room for gear and for rules, a crew that has learned everything, and more goods.</summary>
    public static void Equip(Ask ask, string rewards)
    {
        AddRooms(ask, RoomType.Storage, RoomType.Command);
        foreach (var reward in SharedManager.ParseRewardStrings(rewards)) Rewards.Give(ask, reward, []);
        foreach (var member in ask.Ship.QVMainCharacters)
        {
            member.Level = CharacterManager.MAX_CHARACTER_LEVEL;
            ask.Save(member);
        }
        ask.Player.CreationDate = ask.Now.AddDays(-30);
        ask.Save(ask.Player);
    }

    /// <summary>
    /// What calls may name: the ids of all records and designs
    /// by their own names, and the few words that must be right.
    /// </summary>
    public static Dictionary<string, string[]> Names(Ask ask, int friend, Store store)
    {
        var (today, fleet) = (Catalog.Today(ask), ask.Fleet);
        var names = new Dictionary<string, string[]>
        {
            ["UserId"] = [$"{friend}", $"{ask.PlayerId}"], ["userId"] = [$"{ask.PlayerId}"],
            ["deviceKey"] = ["device-of-one"], ["languageKey"] = ["en"], ["ChannelKey"] = ["public-en"],
            ["transactionKey"] = ["k"], ["productId"] = ["500vorazir"], ["code"] = ["FIRSTLIGHT"],
            ["creatorCode"] = ["ILSE"], ["newName"] = ["Fine Name"],
            ["allianceSpriteId"] = [$"{fleet.AllianceSpriteId}"],
            ["argument"] =
            [
                $"{today.LimitedCatalogArgument}", $"{today.DailyRewardArgument}", "0", "1", "2",
                .. today.CargoItems.Select(static item => $"{item.resourceId}")
            ],
            ["purchaseItemString"] = [.. Markers.RenewAndList(ask).SelectMany(TraderOffer.Of)
                .Select(static offer => offer.Reward.rewardString)],
            ["achievementKey"] = [.. Designs.All<AchievementDesign>().Select(static design => design.AchievementKey)],
        };
        var records = store.Read("select kind, id from records where owner <= 0 or owner = $0",
            static row => (Name: row.GetString(0) + "Id", Id: $"{row.GetInt64(1)}"), ask.PlayerId);
        var designs = DesignTables.All.SelectMany(table => XElement.Parse(ask.World.Designs.Text(table, "en"))
            .Descendants()).Select(static design => design.FirstAttribute).OfType<XAttribute>()
            .Select(static id => (Name: id.Name.LocalName, Id: id.Value));
        foreach (var ids in records.Concat(designs).Where(static id => id.Name.Length > 2)
                .GroupBy(static id => id.Name, static id => id.Id))
            names.TryAdd(ids.Key, [.. ids.Distinct()]);
        names["CharacterId"] =
        [
            .. names.GetValueOrDefault("CharacterId", []),
            .. Loans.Of(ask, fleet.AllianceId).Select(static loan => $"{loan.LoanId}")
        ];
        names["RoomId"] = [.. names["RoomId"], $"{Printer(ask).RoomId}"];
        return names;
    }

    /// <summary>Kinds of records that a player has only after some calls.</summary>
    private static void Keep(Ask ask, Ask stranger)
    {
        foreach (var record in (QVObject[])
        [
            new ShipLayout { ShipDesignId = ask.Ship.ShipDesignId, Xml = "<Layout />" },
            new UserSkin { UserId = ask.PlayerId }, new UserRedemptionCode { UserId = ask.PlayerId },
            new UserFleetCollection { UserId = ask.PlayerId }, new Departure { UserId = ask.PlayerId },
            new FriendActions.Complaint { UserId = stranger.PlayerId }, new AdvertDay { AdvertDayId = ask.PlayerId },
            Players.Account(ask, ask.PlayerId)
        ])
            ask.Save(record);
    }

    private static void FillShip(Ask ask)
    {
        foreach (var (kind, count) in Money) ask.Give(new QVResourceGroup(kind, count));
        // Gear needs room.
        foreach (var item in Designs.All<ItemDesign>().Where(static item => !item.HasBonusStats
                && (item.ItemSpace == 0 || item.ItemType != ItemType.Equipment)))
            ask.Give(new QVResourceGroup(CurrencyType.Item, 30, item.ItemDesignId));
        foreach (var research in Designs.All<ResearchDesign>().SkipLast(9))
            Rewards.Give(ask, new QVResourceGroup(CurrencyType.Research, 1, research.ResearchDesignId), []);
        AddRooms(ask, RoomType.Council, RoomType.Recycling, RoomType.Training);
    }

    private static void AddRooms(Ask ask, params RoomType[] types)
    {
        foreach (var type in types)
        {
            var design = Designs.All<RoomDesign>().Where(room => room.RoomType == type)
                .MaxBy(static room => (room.ManufactureType == ItemType.Equipment, room.Capacity))!;
            ask.Save(new QVMainRoom
            {
                RoomDesignId = design.RoomDesignId, ShipId = ask.Ship.ShipId, RoomStatus = RoomStatus.Normal, Row = 1,
                Column = 1
            });
        }
    }

    private static void FillSeason(Ask ask)
    {
        var (player, challenge) = (ask.Player, Designs.All<ChallengeDesign>().First(static challenge =>
            challenge is { IsActive: true, IsExpired: false, ChallengeType: ChallengeType.AI }));
        player.LeagueType = LeagueType.Legendary;
        (player.VipExpiryDate, player.LastPurchaseDate, player.RewardsCollectableAmount, player.Trophy) =
            (ask.Now.AddDays(90), ask.Now, 25, 1500);
        Seasons.DeliverPass(ask);
        foreach (var task in ask.Tasks) ask.Count(task.TaskDesign!.ObjectiveType, task.TaskDesign.ObjectiveAmount);
        foreach (var step in Missions.Named(1).MissionEvents) Missions.Complete(ask, step);
        ask.Save(Challenges.EntryOf(ask, challenge));
        (player.ChallengeDesignId, player.ChallengeWins) =
            (challenge.ChallengeDesignId, challenge.ChallengeScoringArgument);
    }

    private static void FillFleet(Ask ask, Ask friend)
    {
        var fleet = ask.Fleet;
        ask.Player.AllianceJoinDate = ask.Now.AddDays(-20);
        (fleet.DivisionDesignId, fleet.Credits) = (1, 50_000);
        Fleets.Keep(ask, fleet);
        Fleets.SetFleet(ask, friend.Player, fleet, AllianceMembership.Ensign);
        Fleets.Tell(ask, fleet,
            Messages.Line(ask, friend.Player, MessageType.Alliance, "", ActivityType.Gift, "item:60x9"));
        foreach (var (one, two) in ((Ask, Ask)[])[(ask, friend), (friend, ask)])
        {
            one.Save(new QVFriend { Id = two.PlayerId, FriendUserId = two.PlayerId, FriendType = FriendType.Friend });
            var lent = one.Ship.QVMainCharacters.First(static member => !member.IsCaptain);
            lent.DeploymentDate = ask.Now;
            one.Save(lent);
            Loans.Keep(ask, new Loan
            {
                LoanId = lent.CharacterId, FleetId = fleet.AllianceId, LenderId = one.PlayerId,
                EndDate = ask.Now + Loans.Day
            });
        }
        var (starbase, printer) = (Starbase(ask), Printer(ask));
        starbase.Player.Credits = 100_000;
        starbase.Save(starbase.Player);
        (printer.CapacityUsed, printer.ManufactureStartDate) = (10, ask.Now.AddDays(-9));
        starbase.Save(printer);
    }

    private static void FillStars(Ask ask)
    {
        var here = Designs.All<MissionDesign>()
            .First(static mission => mission is { MissionType: MissionDesignType.Exploration, IsAvailable: true })
            .StarSystemId;
        Voyages.Rest(ask, ask.Ship, here);
        foreach (var star in Designs.All<StarSystemDesign>())
            Voyages.Explore(ask, Voyages.Know(ask, star.StarSystemId));
        foreach (var star in Systems.All(ask).Where(static star => star.StarSystemInfrastructures.Count > 0))
        {
            (star.OwnerType, star.OwnerId) = (StarSystemOwnerType.Alliance, ask.Fleet.AllianceId);
            Systems.SaveAndTell(ask, star);
        }
        foreach (var marker in Markers.RenewAndList(ask))
        {
            (marker.NextStarSystemId, marker.MovementType) = (here, MovementType.None);
            if (marker.MarkerType == MarkerType.Mining) marker.CompletionDate = ask.Now.AddHours(-1);
            Markers.Save(ask, marker);
        }
        Wars.Begin(Starbase(ask), Designs.Find<StarSystemDesign>(here)!, Systems.Of(ask, here), EngagementType.Raid,
            20_000);
    }

    /// <summary>One battle on offer, and one that is to be avenged.</summary>
    private static void Fight(Ask ask, Ask friend, Ask stranger)
    {
        var (offered, lost, sortie) = (Fights.Make(ask, friend.PlayerId, BattleType.PVP),
            Fights.Make(stranger, ask.PlayerId, BattleType.PVP), ask.Sortie);
        lost.OutcomeType = OutcomeType.AttackerWon;
        Fights.Log(ask, lost, lost.WinTrophyResult);
        foreach (var battle in (QVBattle[])[offered, lost]) Fights.Keep(ask, battle);
        sortie.OfferedBattleId = offered.BattleId;
        ask.Save(sortie);
    }

    private static Ask Starbase(Ask ask) => ask.Of(Starbases.IdOf(ask, ask.Fleet.AllianceId));
    public static QVMainRoom Printer(Ask ask) =>
        Starbase(ask).Ship.QVMainRooms.First(static room => room.RoomType == RoomType.Printer);
}
