using System.Xml.Linq;
using Quorvane.Game;

namespace Quorvane.Server;

internal static class ShipActions
{
    [Action("/ShipService/GetShipByUserId")]
    public static Reply GetShip(Ask ask)
    {
        if (ask.Int("userId") == ask.PlayerId && ask.ShipOrNone != null) Ammunition.Mend(ask);
        return new() { Ships.Whole(ask, Ships.Of(ask, ask.Int("userId")) ?? throw new Refusal("This player has no ship.")) };
    }

    [Action("/ShipService/ChooseShip2")]
    public static Reply ChooseShip(Ask ask)
    {
        if (Ships.Of(ask, ask.PlayerId) != null) throw new Refusal("You have a ship already.");
        var design = Design(ask);
        if (design is not { ShipLevel: 1, RequiredShipDesignId: 0, UnlockFromShipDesignId: 0, ShipType: ShipType.Player or ShipType.Both }) throw new Refusal("This is no first ship.");

        var (user, now) = (ask.Player, ask.Now);
        (user.GenderType, user.RaceType, user.ShipDesignId, user.UpdateDate) = (ask.Enum<GenderType>("genderType"), ask.Enum<RaceType>("raceType"), design.ShipDesignId, now);
        ask.Save(user);
        var ship = new QVShip
        {
            ShipDesignId = design.ShipDesignId, UserId = user.Id, ShipName = user.Name, Hp = design.ServerHp, OriginalRaceId = design.RaceId,
            ShipStatus = ShipStatus.Online, SkinOpacityValue = 1, UpdateDate = now, StatusStartDate = now,
        };
        ask.Save(ship);
        foreach (var thing in ask.World.Designs.StartOf(design.ShipDesignId)) Equip(ask, ship, thing);
        return new Reply { { "Achievements", ask.World.Texts(user.Id, "Achievement") }, Ships.Whole(ask, ship) };
    }

    [Action("/ShipService/UpgradeShip")]
    public static Reply UpgradeShip(Ask ask) => Rebuild(ask, isTransformation: false);

    [Action("/ShipService/TransformShip")]
    public static Reply TransformShip(Ask ask) => Rebuild(ask, isTransformation: true);

    [Action("/ShipService/SpeedUpShipUpgradeUsingCredits2")]
    public static Reply SpeedUpUpgrade(Ask ask)
    {
        var ship = Upgrading(ask);
        ask.Pay(CurrencyType.Vorazir, ask.SpeedUpPrice(Ships.UpgradeSecondsLeft(ask, ship), freeTime: true));
        ship.UpgradeStartDate = XmlValues.OriginDate;
        ask.Save(ship);
        Ships.Of(ask, ask.PlayerId);
        return [];
    }

    /// <summary>Stored boost stands for seconds of the work.</summary>
    [Action("/ShipService/SpeedUpShipConstructionUsingBoostGauge")]
    public static Reply BoostUpgrade(Ask ask)
    {
        var ship = Upgrading(ask);
        var used = Math.Min(ask.Player.BoostAmount, (int)Math.Ceiling(Ships.UpgradeSecondsLeft(ask, ship)));
        if (used <= 0) throw new Refusal("The boost gauge is empty.");
        ask.Player.BoostAmount -= used;
        (ask.Player.LastBoostDate, ask.Player.UpdateDate) = (ask.Now, ask.Now);
        ask.Save(ask.Player);
        ship.UpgradeStartDate = ship.UpgradeStartDate.AddSeconds(-used);
        ask.Save(ship);
        return new Reply { ask.Player, Ships.Mine(ask) };
    }

    [Action("/ShipService/SpeedUpShipHpFree")]
    public static Reply RepairFree(Ask ask)
    {
        var free = !ask.Player.UserHasDailyRewardStatus(DailyRewardStatus.FreeShipHullRepair) ? DailyRewardStatus.FreeShipHullRepair
            : ask.Player.IsVIP && !ask.Player.UserHasDailyRewardStatus(DailyRewardStatus.FreeShipHullRepairSubscription) ? DailyRewardStatus.FreeShipHullRepairSubscription
            : throw new Refusal("You have reached today's limit.");
        ask.Player.ServerDailyRewardStatus |= (int)free;
        return Repair(ask, Ships.Mine(ask));
    }

    [Action("/ShipService/SpeedUpShipHp2")]
    public static Reply RepairPaid(Ask ask)
    {
        var ship = Ships.Mine(ask);
        ask.Pay(CurrencyType.Vorazir, (int)Math.Ceiling(Math.Max(0, (ship.ShipDesign?.ServerHp ?? ship.Hp) - Ships.Hp(ask, ship))));
        return Repair(ask, ship);
    }

    [Action("/ShipService/InspectShip2")]
    [Action("/ShipService/InspectStarbase")]
    public static Reply InspectByUser(Ask ask) => Inspect(ask, ask.Int("userId"));

    [Action("/ShipService/InspectShipViaShipId")]
    [Action("/ShipService/InspectStarbaseViaShipId")]
    public static Reply InspectByShip(Ask ask) => Inspect(ask, ask.World.Find<QVShip>(ask.Int("shipId"))?.UserId ?? 0);

    /// <summary>In a fleet the fleet's credits are its members' supplies.</summary>
    [Action("/ShipService/GetCurrentResources")]
    public static Reply GetCurrentResources(Ask ask)
    {
        if (ask.Int("userId") != ask.PlayerId) throw new Refusal("This isn't yours.");
        var fleet = ask.World.User(ask.World.Holder(Keys.Fleet, ask.Player.AllianceId.ToString(System.Globalization.CultureInfo.InvariantCulture)));
        return new Reply().With("Supply", fleet?.Credits ?? 0).With("Minerals", ask.Item(QVResourceGroup.MineralItemDesignId).Quantity)
            .With("Gas", ask.Item(QVResourceGroup.GasItemDesignId).Quantity).With("Credits", ask.Player.Credits);
    }

    /// <summary>Crew that is written inside a room stands there.</summary>
    private static void Equip(Ask ask, QVShip ship, XElement thing, int roomId = 0)
    {
        var own = new XElement(thing.Name, thing.Attributes(), new XAttribute("ShipId", ship.ShipId));
        if (own.Name == "Character") own.Add(new XAttribute("OwnerShipId", ship.ShipId), new XAttribute("OwnerUsername", ask.Player.Name), new XAttribute("RoomId", roomId));
        if (own.Name == "Room") own.SetAttributeValue("ManufactureStartDate", ask.Now.ToString(XmlValues.DateFormat, System.Globalization.CultureInfo.InvariantCulture));
        ask.World.Save(ship.UserId, own);
        foreach (var crew in thing.Elements()) Equip(ask, ship, crew, World.Number(own, "RoomId"));
    }

    private static Reply Rebuild(Ask ask, bool isTransformation)
    {
        var (ship, design) = (Ships.Mine(ask), Design(ask));
        if (ship.UpgradeShipDesignId != 0) throw new Refusal("Your ship is being upgraded already.");
        var isNext = design.RequiredShipDesignId == ship.ShipDesignId || ask.Player.UnlockedShipDesignIds.Contains(design.ShipDesignId);
        var isSameLevel = design.ShipLevel == ship.ShipDesign?.ShipLevel;
        if (!isNext || isSameLevel != isTransformation || design.ShipDesignId == ship.ShipDesignId) throw new Refusal("Your ship can't become this one.");
        ask.Meet(design.RequirementString);
        ask.Pay(design.UpgradeCost);
        (ship.UpgradeShipDesignId, ship.UpgradeStartDate) = (design.ShipDesignId, ask.Now);
        ask.Save(ship);
        return [];
    }

    private static Reply Repair(Ask ask, QVShip ship)
    {
        (ship.Hp, ship.UpdateDate) = (ship.ShipDesign?.ServerHp ?? ship.Hp, ask.Now);
        ask.Save(ship);
        ask.Save(ask.Player);
        return new Reply("SpeedUpShipHp") { ask.Player };
    }

    private static Reply Inspect(Ask ask, int owner)
    {
        if (Ships.Of(ask, owner) is not { } ship || ask.World.User(owner) is not { } user) throw new Refusal("This ship can't be found.", ErrorCode.NonCriticalError);
        return new Reply("InspectShip") { Ships.Whole(ask, ship), user, { "UserFleetCollections", ask.World.Texts(owner, "UserFleetCollection") } };
    }

    private static QVShip Upgrading(Ask ask) => Ships.Named(ask) is { UpgradeShipDesignId: not 0 } ship ? ship : throw new Refusal("Your ship isn't being upgraded.");

    private static ShipDesign Design(Ask ask) => Designs.Find<ShipDesign>(ask.Int("shipDesignId")) ?? throw new Refusal("This ship is unknown.");
}
