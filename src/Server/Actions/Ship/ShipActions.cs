using System.Xml.Linq;
using Quorvane.Game;

namespace Quorvane.Server;

internal static class ShipActions
{
    [Action("/ShipService/GetShipByUserId")]
    public static Reply GetShip(Ask ask)
    {
        var owner = ask.Int("userId");
        if (owner == ask.PlayerId && ask.ShipOrNull != null) Ammunition.RenewStacks(ask);
        return new() { Seen(ask, Ships.Of(ask, owner) ?? throw new Refusal("This player has no ship.")) };
    }

    [Action("/ShipService/ChooseShip2")]
    public static Reply ChooseShip(Ask ask)
    {
        var design = Design(ask);
        // A game that lost the answer asks for the same ship again.
        if (ask.ShipOrNull is { } own)
            return own.ShipDesignId == design.ShipDesignId
                ? Chosen(ask, own)
                : throw new Refusal("You already have a ship.");
        if (design is not
            {
                ShipLevel: 1, RequiredShipDesignId: 0, UnlockFromShipDesignId: 0,
                ShipType: ShipType.Player or ShipType.Both
            })
            throw new Refusal("You can't start with this ship.");

        ask.Player.GenderType = ask.Enum<GenderType>("genderType");
        ask.Player.RaceType = ask.Enum<RaceType>("raceType");
        var ship = Make(ask, design);
        Ammunition.RenewStacks(ask);
        return Chosen(ask, ship);
    }

    private static Reply Chosen(Ask ask, QVMainShip ship) =>
        new() { { "Achievements", ask.World.Texts(ask.PlayerId, "Achievement") }, ask.Player, ship };

    /// <summary>The first ship of a player or a fleet, with everything that comes with it.</summary>
    public static QVMainShip Make(Ask ask, ShipDesign design)
    {
        var (user, now) = (ask.Player, ask.Now);
        user.ShipDesignId = design.ShipDesignId;
        user.UpdateDate = now;
        ask.Save(user);
        var ship = new QVMainShip
        {
            ShipDesignId = design.ShipDesignId, UserId = user.Id, ShipName = user.Name, Hp = design.ServerHp,
            OriginalRaceId = design.RaceId,
            AllianceId = user.AllianceId, AllianceName = user.AllianceName, AllianceSpriteId = user.AllianceSpriteId,
            // A wrap covers the hull by half until the player changes its opacity.
            ShipStatus = ShipStatus.Online, SkinOpacityValue = 0.5f, UpdateDate = now, StatusStartDate = now,
        };
        ask.Save(ship);
        foreach (var thing in ask.World.Designs.StartOf(design.ShipDesignId)) Equip(ask, ship, thing);
        var made = ask.ReadShip()!;
        user.CaptainCharacterDesignId = made.PlayerQVCharacter?.CharacterDesignId ?? 0;
        user.UnlockedShipDesignIds.Add(design.ShipDesignId);
        ask.Save(user);
        foreach (var room in made.QVMainRooms.Where(static room => room.RoomDesign?.IsBattleRoom == true))
            RuleActions.GiveFirst(ask, room);
        foreach (var member in made.QVMainCharacters)
        {
            member.CharacterName = ask.Translated(member.CharacterName);
            ask.Save(member);
            if (member.CharacterDesign is { } kind) Crews.Remember(ask, kind);
        }
        return made;
    }

    [Action("/ShipService/UpgradeShip", Right = nameof(AlliancePermissions.canUpgradeShip))]
    public static Reply UpgradeShip(Ask ask) => Rebuild(ask, isTransformation: false);

    [Action("/ShipService/TransformShip", Right = nameof(AlliancePermissions.canUpgradeShip))]
    public static Reply TransformShip(Ask ask) => Rebuild(ask, isTransformation: true);

    /// <summary>
    /// Finishes the yard's work at once. After a second click, or when the end came first, nothing is left to pay for.
    /// </summary>
    [Action("/ShipService/SpeedUpShipUpgradeUsingCredits2", Right = nameof(AlliancePermissions.canSpeedUpBuild))]
    public static Reply SpeedUpUpgrade(Ask ask)
    {
        var yard = YardOf(ask);
        if (yard.Ship.UpgradeShipDesignId == 0) return [];
        var price = ask.SpeedUpPrice(yard.Ship.UpgradeSecondsToRush(yard.Player, ask.Now), Haste.ShipUpgrade);
        yard.Pay(CurrencyType.Vorazir, yard == ask ? price : price * Prices.StarbaseFactor);
        Ships.Finish(yard, yard.Ship);
        if (yard != ask) Starbases.ShowSupplies(ask, yard.Player);
        return [];
    }

    /// <summary>Shortens the yard's work with stored boost, which stands for seconds.</summary>
    [Action("/ShipService/SpeedUpShipConstructionUsingBoostGauge", Right = nameof(AlliancePermissions.canSpeedUpBuild))]
    public static Reply BoostUpgrade(Ask ask)
    {
        var yard = YardOf(ask);
        var ship = yard.Ship;
        if (ship.UpgradeShipDesignId != 0)
        {
            var used = ask.SpendBoost(ship.UpgradeSecondsLeft(yard.Player, ask.Now));
            ship.UpgradeStartDate = ship.UpgradeStartDate.AddSeconds(-used);
        }
        yard.Save(ship);
        if (yard != ask) Starbases.ShowSupplies(ask, yard.Player);
        return new Reply { ask.Player, Seen(ask, ship) };
    }

    /// <summary>
    /// The owner of the ship that the call names: the player, or the fleet's new starbase. Nobody is aboard there yet,
    /// so members look after it from outside, and the fleet pays.
    /// </summary>
    private static Ask YardOf(Ask ask)
    {
        if (NewStarbaseOf(ask) is not { } starbase || starbase.Ship.ShipId != ask.Int("shipId"))
        {
            Ships.CheckNamed(ask);
            return ask;
        }
        return ask.Player.AlliancePermissions is { canSpeedUpBuild: true, canUpgradeShip: true }
            ? starbase
            : throw new Refusal(AlliancePermissions.PermissionObstacle);
    }

    /// <summary>The fleet's starbase for a member outside, while its first hull or nothing is being built.</summary>
    private static Ask? NewStarbaseOf(Ask ask)
    {
        var id = ask is { IsStarbase: false, IsInFleet: true } ? Starbases.IdOf(ask, ask.Player.AllianceId) : 0;
        if (id == 0) return null;
        var starbase = ask.Of(id);
        // Nothing is being built after a second click, or when the end came first.
        return starbase.Ship is { IsUnderFirstConstruction: true } or { UpgradeShipDesignId: 0 } ? starbase : null;
    }

    [Action("/ShipService/SpeedUpShipHpFree", Right = nameof(AlliancePermissions.canSpeedUpBuild))]
    public static Reply RepairFree(Ask ask)
    {
        if (IsDamaged(ask)) ask.Player.ServerDailyRewardStatus |= (int)FreeRepairOf(ask.Player);
        return Repair(ask);
    }

    /// <summary>
    /// The free repair that a player still has today: members use their own first. Refuses if none is left.
    /// </summary>
    private static DailyRewardStatus FreeRepairOf(QVUser player)
    {
        if (player.IsVIP && !player.UserHasDailyRewardStatus(DailyRewardStatus.FreeShipHullRepairSubscription))
            return DailyRewardStatus.FreeShipHullRepairSubscription;
        return player.UserHasDailyRewardStatus(DailyRewardStatus.FreeShipHullRepair)
            ? throw new Refusal("You have reached today's limit.")
            : DailyRewardStatus.FreeShipHullRepair;
    }

    [Action("/ShipService/SpeedUpShipHp2", Right = nameof(AlliancePermissions.canSpeedUpBuild))]
    public static Reply RepairPaid(Ask ask)
    {
        ask.Pay(CurrencyType.Vorazir, ask.Ship.RepairPrice(ask.Now));
        return Repair(ask);
    }

    [Action("/ShipService/InspectShip2", Right = nameof(AlliancePermissions.canView))]
    [Action("/ShipService/InspectStarbase", Right = nameof(AlliancePermissions.canView))]
    public static Reply InspectByUser(Ask ask) => Inspect(ask, ask.Int("userId"));

    [Action("/ShipService/InspectShipViaShipId", Right = nameof(AlliancePermissions.canView))]
    [Action("/ShipService/InspectStarbaseViaShipId", Right = nameof(AlliancePermissions.canView))]
    public static Reply InspectByShip(Ask ask) => Inspect(ask, ask.World.Find<QVShip>(ask.Int("shipId"))?.UserId ?? 0);

    /// <summary>A look into the opponent's ship before the battle.</summary>
    [Action("/ShipService/ScanShip4")]
    public static Reply Scan(Ask ask)
    {
        var found = Inspect(ask, ask.Int("inspectedUserId"), isScan: true);
        PayForScan(ask);
        return found;
    }

    public static void PayForScan(Ask ask)
    {
        if (!QVResearch.IsCompleted(ShipManager.ScanResearch)) throw new Refusal("Requirements not met.");
        ask.Pay(CurrencyType.Vorazir, Prices.Scan);
        ask.Count(ObjectiveType.Scan);
        foreach (var crew in Situations.Trigger(ask, TriggerType.ScanShip, ChangeType.AddCrew))
            Messages.Letter(ask, ask.PlayerId, "Somebody aboard the ship that you scanned would rather work for you.",
                $"character:{crew}");
    }

    [Action("/ShipService/GetCurrentResources")]
    public static Reply GetCurrentResources(Ask ask)
    {
        if (ask.Int("userId") != ask.PlayerId) throw new Refusal("This isn't yours.");
        return new Reply { ask.Player }.With("Supply", ask.Balance(CurrencyType.Supply))
            .With("Minerals", ask.Ship.TotalMinerals)
            .With("Gas", ask.Ship.TotalGas).With("Credits", ask.Balance(CurrencyType.Vorazir));
    }

    /// <summary>
    /// Adds a room, a crew member or an item of the first ship. Crew that is written inside a room stands there.
    /// </summary>
    private static void Equip(Ask ask, QVShip ship, XElement thing, int roomId = 0)
    {
        var own = new XElement(thing.Name, thing.Attributes(), new XAttribute("ShipId", ship.ShipId));
        if (own.Name == "Character"
            && MatchingCaptain(ask.Player, World.Number(own, "CharacterDesignId")) is { } captain)
            own.SetAttributeValue("CharacterDesignId", captain.CharacterDesignId);
        if (own.Name == "Character")
            own.Add(new XAttribute("OwnerShipId", ship.ShipId), new XAttribute("OwnerUsername", ask.Player.Name),
                new XAttribute("RoomId", roomId));
        if (own.Name == "Room")
            own.SetAttributeValue("ManufactureStartDate",
                ask.Now.ToString(XmlValues.DateFormat, System.Globalization.CultureInfo.InvariantCulture));
        ask.World.Save(ship.UserId, own);
        foreach (var crew in thing.Elements()) Equip(ask, ship, crew, World.Number(own, "RoomId"));
    }

    /// <summary>
    /// The captain of the same collection with the gender and race that the player chose. The table's first captains
    /// are characters in their own right and come in one look only.
    /// </summary>
    private static CharacterDesign? MatchingCaptain(QVUser player, int designId) =>
        Designs.Find<CharacterDesign>(designId) is not { IsCaptain: true } usual ? null
            : Designs.All<CharacterDesign>().FirstOrDefault(design => design.IsCaptain
                && design.CollectionDesignId == usual.CollectionDesignId
                && design.CharacterDesignId > CharacterDesign.LastCaptainId
                && (design.GenderType, design.RaceType) == (player.GenderType, player.RaceType));

    private static Reply Rebuild(Ask ask, bool isTransformation)
    {
        var (ship, design) = (ask.Ship, Design(ask));
        if (ship.UpgradeShipDesignId != 0) throw new Refusal("Your ship is already being upgraded.");
        // A transformation keeps the ship's level. An upgrade changes it, even if only back to an earlier hull's.
        var level = ship.ShipDesign?.ShipLevel;
        var isOfThisKind = isTransformation ? design.ShipLevel == level : design.ShipLevel != level;
        if (!ship.CanBecome(design, ask.Player) || !isOfThisKind)
            throw new Refusal("Your ship can't become this one.");
        var offer = HullOffer.For(ask.Player, ship.ShipDesign, design);
        if (!offer.IsOwned) ask.Meet(design.RequirementString);
        ask.Pay(offer.Cost);
        ask.Count(ObjectiveType.UseItemCount,
            offer.Cost.Where(static part => part.resourceType == CurrencyType.Item).Sum(static part => part.quantity));
        ship.UpgradeShipDesignId = design.ShipDesignId;
        ship.UpgradeStartDate = ask.Now;
        ask.Save(ship);
        return [];
    }

    private static bool IsDamaged(Ask ask) => ask.Ship.HpAt(ask.Now) < Ships.FullHull(ask.Ship);

    private static Reply Repair(Ask ask)
    {
        if (IsDamaged(ask))
        {
            ask.Ship.RestoreHull();
            ask.Save(ask.Ship);
        }
        ask.Save(ask.Player);
        return new Reply("SpeedUpShipHp") { ask.Player };
    }

    private static Reply Inspect(Ask ask, int owner, bool isScan = false)
    {
        if (Ships.Of(ask, owner) is not { } ship || ask.World.User(owner) is not { } user)
            throw new Refusal("This ship can't be found.", ErrorCode.NonCriticalError);
        return new Reply(isScan ? "ScanShip" : "InspectShip")
        {
            Seen(ask, ship, isScan), user, { "UserFleetCollections", StarbaseActions.Collections(ask, ship) }
        };
    }

    private static QVMainShip Seen(Ask ask, QVMainShip ship, bool isScan = false)
    {
        if (ship.UserId == ask.PlayerId) return ship;
        return isScan ? Privacy.Scanned(ship) : Privacy.FromOutside(ship);
    }

    private static ShipDesign Design(Ask ask) =>
        Designs.Find<ShipDesign>(ask.Int("shipDesignId")) ?? throw new Refusal("This ship is unknown.");
}
