using System.Xml.Linq;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>
/// Players see of each other what the game shows, and nothing that leads to the person or the account.
/// </summary>
internal static class Privacy
{
    private const int DaysUnseen = 7;

    /// <summary>A record as one player may see it, or everybody who listens to a channel.</summary>
    /// <param name="fleet">The fleet of which they are members, if any.</param>
    public static QVObject Seen(QVObject record, int playerId, int fleet = 0) =>
        record is QVUser user && user.Id != playerId ? ForOthers(user, fleet) : record;

    /// <summary>A record for calls without a login: they don't learn what a fleet has.</summary>
    public static QVObject ForStrangers(QVObject record)
    {
        if (record is not QVAlliance fleet) return Seen(record, playerId: 0);
        var shown = QVObject.Copy(fleet);
        shown.Credits = 0;
        return shown;
    }

    /// <summary>
    /// A player as others see them. A starbase shows its supplies, but not when a member took its helm. Only their own
    /// fleet, or one that they apply to, sees who was there in the last few days: a blocked player could otherwise
    /// watch somebody come and go.
    /// </summary>
    /// <param name="fleet">The fleet of which the others are members, if any.</param>
    public static QVUser ForOthers(QVUser user, int fleet = 0)
    {
        var shown = Shown(user);
        if (user.UserType == UserType.UserTypeAlliance)
            (shown.Credits, shown.LastLoginDate) = (user.Credits, XmlValues.OriginDate);
        else if (fleet == 0 || user.AllianceId != fleet)
        {
            var latest = Clock.Current.Utc.AddDays(-DaysUnseen);
            if (user.LastLoginDate > latest) shown.LastLoginDate = latest;
        }
        return shown;
    }

    /// <summary>The type as others see it: who pays is nobody else's business.</summary>
    public static UserType TypeOf(QVUser user) =>
        user.UserType == UserType.UserTypePaying ? UserType.Verified : user.UserType;

    /// <summary>
    /// Everything that others get to see of a player. What isn't listed here isn't sent: it leads to the person or the
    /// account, or shows to the second what somebody is doing.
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

        CreationDate = user.CreationDate, LastLoginDate = user.LastLoginDate,
        AllianceJoinDate = user.AllianceJoinDate, EngagementEndDate = user.EngagementEndDate,
        EngagementCooldownEndDate = user.EngagementCooldownEndDate,
    };

    /// <summary>
    /// Prepares a battle for a replay: with the rules by which it runs, but without the minerals and gas that were
    /// aboard.
    /// </summary>
    /// <param name="except">A player who is about to fight it, and gets their own ship whole.</param>
    public static QVBattle HideMoney(QVBattle battle, int except = 0)
    {
        if (battle.AttackingUserId != except) battle.AttackingShipXml = WithoutMoney(battle.AttackingShipXml);
        if (battle.DefendingUserId != except) battle.DefendingShipXml = WithoutMoney(battle.DefendingShipXml);
        return battle;
    }

    /// <summary>
    /// A battle as its fighter gets it. If nothing can be won from the other's stores, they stay hidden.
    /// </summary>
    public static QVBattle ForFighter(QVBattle battle, int playerId) =>
        battle.BattleType is BattleType.Friendly or BattleType.Engagement
            ? HideMoney(battle, except: playerId)
            : battle;

    /// <summary>
    /// The defender's result comes when the defender watches the replay: others would learn when that was.
    /// </summary>
    public static QVBattle HideView(QVBattle battle, int playerId)
    {
        if (battle.DefendingUserId != playerId)
            (battle.DefendingClientOutcomeType, battle.DefendingClientEndFrame) = (default, 0);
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
    /// Prepares a battle for a player who may still turn it down: with the defender's rules and stock, a program could
    /// fight it beforehand, again and again, and accept only what it wins. All kinds of goods stay, without their
    /// quantities: games fetch the pictures before the battle begins.
    /// </summary>
    public static QVBattle HideDefense(QVBattle battle)
    {
        var ship = Scanned(QVObject.Deserialize<QVMainShip>(battle.DefendingShipXml));
        foreach (var item in ship.QVMainItems) item.Quantity = 0;
        battle.DefendingShipXml = ship.Serialize();
        return battle;
    }

    /// <summary>A ship as others see it from outside: of its stores only what is worn and fitted.</summary>
    public static QVMainShip FromOutside(QVMainShip ship)
    {
        var seen = Scanned(ship);
        var used = seen.QVMainRooms.SelectMany(static room => room.ModuleItemIds ?? [])
            .Concat(seen.QVMainCharacters.SelectMany(static member => member.EquippedItemIds))
            .CountBy(static id => id).ToDictionary();
        seen.QVMainItems = [.. seen.QVMainItems.Where(item => used.ContainsKey(item.ItemId))];
        foreach (var item in seen.QVMainItems) item.Quantity = used[item.ItemId];
        return seen;
    }

    /// <summary>
    /// A ship as a scan shows it. What isn't listed here isn't sent, as with players: rules, journeys, and everything
    /// that shows when somebody was there.
    /// </summary>
    public static QVMainShip Scanned(QVMainShip ship) => new()
    {
        ShipId = ship.ShipId, ShipDesignId = ship.ShipDesignId, ShipName = ship.ShipName, UserId = ship.UserId,
        ShipStatus = ship.ShipStatus, OriginalRaceId = ship.OriginalRaceId,
        AllianceId = ship.AllianceId, AllianceName = ship.AllianceName, AllianceSpriteId = ship.AllianceSpriteId,

        BrightnessValue = ship.BrightnessValue, SaturationValue = ship.SaturationValue, HueValue = ship.HueValue,
        SkinOpacityValue = ship.SkinOpacityValue, SkinItemDesignId = ship.SkinItemDesignId,
        UsedStickers = ship.UsedStickers,

        // The game shows only how strong the hull is when intact.
        Hp = Ships.FullHull(ship), UpdateDate = Clock.Current.Utc,
        // Members follow the construction of a new starbase.
        UpgradeShipDesignId = ship.IsUnderFirstConstruction ? ship.UpgradeShipDesignId : 0,
        UpgradeStartDate = ship.IsUnderFirstConstruction ? ship.UpgradeStartDate : XmlValues.OriginDate,

        // Nobody sees what is stored. But a hull room counts even there, and the captain is the ship's face.
        QVMainRooms = [.. ship.QVMainRooms.Where(static room =>
            room.RoomStatus != RoomStatus.Inventory || room.RoomType == RoomType.Hull).Select(Shown)],
        QVMainCharacters = [.. ship.QVMainCharacters.Where(static member => member.RoomId != 0 || member.IsCaptain)
            .Select(Shown)],
        QVMainItems = [.. ship.QVMainItems.Select(Shown)],
        UserStarSystems = [],
    };

    private static QVMainRoom Shown(QVMainRoom room)
    {
        var shown = new QVMainRoom
        {
            RoomId = room.RoomId, RoomDesignId = room.RoomDesignId, ShipId = room.ShipId, Row = room.Row,
            Column = room.Column, RoomStatus = room.RoomStatus, UpgradeRoomDesignId = room.UpgradeRoomDesignId,
            // A scaffold is seen, but not for how long it will stand.
            ConstructionStartDate = room.ConstructionTimeRemaining > 0 ? Clock.Current.Utc : XmlValues.OriginDate,
            ModuleItemIds = room.ModuleItemIds, PreviousSkinId = room.PreviousSkinId,
            CurrentSkinId = room.CurrentSkinId,
        };
        if (room.RoomType != RoomType.Printer) return shown;
        // These show members whether a starbase holds something for them.
        shown.CapacityUsed = Math.Min(room.CapacityUsed, 1);
        shown.ManufactureStartDate = room.ManufactureStartDate;
        return shown;
    }

    private static QVMainCharacter Shown(QVMainCharacter member) => new()
    {
        CharacterId = member.CharacterId, CharacterDesignId = member.CharacterDesignId,
        CharacterName = member.CharacterName, SkinId = member.SkinId, ShipId = member.ShipId, RoomId = member.RoomId,
        OwnerShipId = member.OwnerShipId, OwnerUsername = member.OwnerUsername, OwnerSpriteId = member.OwnerSpriteId,
        EquippedItemIds = member.EquippedItemIds, QVMainItems = member.QVMainItems,
        Level = member.Level, BoostLevel = member.BoostLevel, Xp = RoundedXp(member),

        // The game counts down above their heads.
        TrainingDesignId = member.TrainingDesignId, TrainingEndDate = Running(member.TrainingEndDate),
        AvailableDate = Running(member.AvailableDate),
        DeploymentDate = Running(member.DeploymentDate, QVCharacter.Deployment),
    };

    private static QVMainItem Shown(QVMainItem item) => new()
    {
        ItemId = item.ItemId, ItemDesignId = item.ItemDesignId, ShipId = item.ShipId, Quantity = item.Quantity,
        SkinId = item.SkinId, BonusEnhancementType = item.BonusEnhancementType,
        BonusEnhancementValue = item.BonusEnhancementValue,
    };

    /// <summary>The experience in tenths of a level: a bar shows it.</summary>
    private static int RoundedXp(QVMainCharacter member) => member.Xp >= member.MaxXP
        ? member.Xp
        : member.Xp - (member.Xp - member.MinXP) % Math.Max(1, (member.MaxXP - member.MinXP) / 10);

    /// <summary>A date whose countdown is seen. One that is over would still show when somebody was there.</summary>
    /// <param name="countdown">The time that counts down from the date, if that isn't the end itself.</param>
    private static DateTime Running(DateTime date, TimeSpan countdown = default) =>
        date + countdown > Clock.Current.Utc ? date : XmlValues.OriginDate;
}
