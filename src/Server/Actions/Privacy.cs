using System.Xml.Linq;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>
/// Players see of each other what the game shows, and nothing that leads to the person or the account.
/// </summary>
internal static class Privacy
{
    /// <summary>A record as one player may see it, or as all who listen to a channel.</summary>
    public static QVObject Seen(QVObject record, int playerId) =>
        record is QVUser user && user.Id != playerId ? ForOthers(user) : record;

    /// <summary>A record for calls without a login: they don't learn what a fleet has.</summary>
    public static QVObject ForStrangers(QVObject record)
    {
        if (record is not QVAlliance fleet) return Seen(record, playerId: 0);
        var shown = QVObject.Copy(fleet);
        shown.Credits = 0;
        return shown;
    }

    /// <summary>
    /// A player as all others see them. A starbase shows its supplies, but not when a member took its helm.
    /// </summary>
    public static QVUser ForOthers(QVUser user)
    {
        var shown = Shown(user);
        if (user.UserType == UserType.UserTypeAlliance)
            (shown.Credits, shown.LastLoginDate) = (user.Credits, XmlValues.OriginDate);
        return shown;
    }

    /// <summary>The type as others see it: who pays is nobody else's business.</summary>
    public static UserType TypeOf(QVUser user) =>
        user.UserType == UserType.UserTypePaying ? UserType.Verified : user.UserType;

    /// <summary>
    /// All that others get of a player. What isn't named here stays at home: it leads to the person or the account, or
    /// tells to the second what somebody does.
    /// </summary>
    private static QVUser Shown(QVUser user) => new()
    {
        Id = user.Id, Name = user.Name, UserType = TypeOf(user), LanguageKey = user.LanguageKey,

        IconSpriteId = user.IconSpriteId, RibbonSpriteId = user.RibbonSpriteId,
        CaptainCharacterDesignId = user.CaptainCharacterDesignId, GenderType = user.GenderType,
        RaceType = user.RaceType, ShipDesignId = user.ShipDesignId,

        TutorialStatus = user.TutorialStatus, CompletedMissionDesignIds = user.CompletedMissionDesignIds,
        UnlockedShipDesignIds = user.UnlockedShipDesignIds,
        UnlockedCharacterDesignIds = user.UnlockedCharacterDesignIds,

        Trophy = user.Trophy, HighestTrophy = user.HighestTrophy, UserRanking = user.UserRanking,
        ChampionshipScore = user.ChampionshipScore, TotalRewardPoints = user.TotalRewardPoints,
        PVPAttackWins = user.PVPAttackWins, PVPAttackLosses = user.PVPAttackLosses,
        PVPAttackDraws = user.PVPAttackDraws, PVPDefenceWins = user.PVPDefenceWins,
        PVPDefenceLosses = user.PVPDefenceLosses, PVPDefenceDraws = user.PVPDefenceDraws,

        AllianceId = user.AllianceId, AllianceName = user.AllianceName, AllianceSpriteId = user.AllianceSpriteId,
        AllianceMembership = user.AllianceMembership, AllianceScore = user.AllianceScore,
        AllianceQualifyDivisionDesignId = user.AllianceQualifyDivisionDesignId,
        AllianceSupplyDonation = user.AllianceSupplyDonation, TotalSupplyDonation = user.TotalSupplyDonation,
        CrewDonated = user.CrewDonated, CrewReceived = user.CrewReceived,

        CreationDate = user.CreationDate, LastLoginDate = user.LastLoginDate, VipExpiryDate = user.VipExpiryDate,
        AllianceJoinDate = user.AllianceJoinDate, EngagementEndDate = user.EngagementEndDate,
        EngagementCooldownEndDate = user.EngagementCooldownEndDate,
    };

    /// <summary>
    /// Makes a battle ready for a replay: with the rules by which it runs, but not with the minerals and gas that lay
    /// aboard.
    /// </summary>
    /// <param name="butFor">A player who is about to fight it, and gets the own ship whole.</param>
    public static QVBattle HideMoney(QVBattle battle, int butFor = 0)
    {
        if (battle.AttackingUserId != butFor) battle.AttackingShipXml = WithoutMoney(battle.AttackingShipXml);
        if (battle.DefendingUserId != butFor) battle.DefendingShipXml = WithoutMoney(battle.DefendingShipXml);
        return battle;
    }

    private static string WithoutMoney(string ship)
    {
        if (ship.Length == 0) return "";
        var text = XElement.Parse(ship);
        text.Descendants("Item").Where(static item => World.Number(item, "ItemDesignId")
            is QVResourceGroup.MineralItemDesignId or QVResourceGroup.GasItemDesignId).Remove();
        return text.ToString(SaveOptions.DisableFormatting);
    }

    /// <summary>
    /// Makes a battle ready for a player who may still turn it down: by the defender's rules and stock a program could
    /// fight it beforehand, again and again, and accept only what it wins. All kinds of goods stay, without their
    /// numbers: games fetch the pictures before the battle begins.
    /// </summary>
    public static QVBattle HideDefence(QVBattle battle)
    {
        var ship = HideRules(QVObject.Deserialize<QVMainShip>(battle.DefendingShipXml));
        foreach (var item in ship.QVMainItems) item.Quantity = 0;
        battle.DefendingShipXml = ship.Serialize();
        return battle;
    }

    /// <summary>
    /// Takes out of a ship what nobody sees from outside: its stores, also of rooms and crew. What is worn and fitted
    /// stays.
    /// </summary>
    public static QVMainShip HideInside(QVMainShip ship)
    {
        // A hull room counts in store, too, and the captain is the ship's face.
        foreach (var room in ship.QVMainRooms
            .Where(static room => room is { RoomStatus: RoomStatus.Inventory, RoomType: not RoomType.Hull }).ToList())
            ship.QVMainRooms.Remove(room);
        foreach (var member in ship.QVMainCharacters.Where(static member => member is { RoomId: 0, IsCaptain: false })
            .ToList())
            ship.QVMainCharacters.Remove(member);
        var used = ship.Rooms.SelectMany(static room => room.ModuleItemIds ?? [])
            .Concat(ship.Characters.SelectMany(static member => member.EquippedItemIds)).CountBy(static id => id)
            .ToDictionary();
        ship.QVMainItems = [.. ship.QVMainItems.Where(item => used.ContainsKey(item.ItemId))];
        foreach (var item in ship.QVMainItems) item.Quantity = used[item.ItemId];
        return HideRules(ship);
    }

    /// <summary>
    /// Takes out of a ship what no scan shows: its rules, its journey, what its rooms make, and all that tells when the
    /// player was there.
    /// </summary>
    public static QVMainShip HideRules(QVMainShip ship)
    {
        ship.UserStarSystems = [];
        ship.OriginStarSystemId = ship.OriginNextStarSystemId = QVShip.FirstStar;
        ship.FromStarSystemId = ship.NextStarSystemId = ship.DestinationStarSystemId = QVShip.FirstStar;
        ship.NextStarSystemArrivalDate = XmlValues.OriginDate;
        // Members follow the construction of a new starbase.
        if (!ship.IsUnderFirstConstruction)
            (ship.UpgradeShipDesignId, ship.UpgradeStartDate) = (0, XmlValues.OriginDate);
        foreach (var item in ship.QVMainItems) item.IsNew = false;
        foreach (var room in ship.QVMainRooms) HideWork(room);
        foreach (var member in ship.QVMainCharacters) HideLife(member);
        return ship;
    }

    /// <summary>
    /// Only a printer is asked how full it is, and since when: there that tells members what a starbase holds for them.
    /// </summary>
    private static void HideWork(QVMainRoom room)
    {
        var isPrinter = room.RoomType == RoomType.Printer;
        room.RoomActions = [];
        room.Priority = 0;
        room.ManufactureString = "";
        room.TargetManufactureString = "";
        room.SalvageString = "";
        room.CapacityUsed = isPrinter ? Math.Min(room.CapacityUsed, 1) : 0;
        if (!isPrinter) room.ManufactureStartDate = XmlValues.OriginDate;
        // A scaffold is seen, but not for how long it will stand.
        room.ConstructionStartDate = room.ConstructionTimeRemaining > 0 ? Clock.Current.Utc : XmlValues.OriginDate;
    }

    /// <summary>The game shows how near a crew member is to the next level, and counts down above its head.</summary>
    private static void HideLife(QVMainCharacter member)
    {
        member.CharacterActions = [];
        member.IsNew = false;
        member.Flags = 0;
        member.Fatigue = 0;
        if (member.Xp < member.MaxXP)
            member.Xp -= (member.Xp - member.MinXP) % Math.Max(1, (member.MaxXP - member.MinXP) / 10);
        member.AvailableDate = Roughly(member.AvailableDate);
        member.TrainingEndDate = Roughly(member.TrainingEndDate);
        member.DeploymentDate = Roughly(member.DeploymentDate, QVCharacter.Deployment);
    }

    /// <summary>
    /// A date by its hour, so that it doesn't tell when a countdown was begun; none once that is over.
    /// </summary>
    /// <param name="countdown">The time that counts down from the date on, if it isn't the end itself.</param>
    private static DateTime Roughly(DateTime date, TimeSpan countdown = default) =>
        date + countdown <= Clock.Current.Utc ? XmlValues.OriginDate : date.Date.AddHours(date.Hour + 1);
}
