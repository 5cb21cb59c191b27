/*
 * Takes rooms through construction: Buy and Upgrade begin it, Cancel calls it off, Rush and Boost
 * shorten it. The state lies in the room itself, in RoomStatus, ConstructionStartDate and the
 * design it is to become, and Rooms.Constructions finishes it when its time is up. Buy and Upgrade
 * make their checks before they take payment, and take payment before they change or save a room.
 * Keep that order, since a refusal is an exception that cuts the method short.
 */
using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>Building and upgrading rooms.</summary>
internal static class ConstructionActions
{
    [Action("/RoomService/BuyRoom2", Right = nameof(AlliancePermissions.canBuildRoom))]
    public static Reply Buy(Ask ask)
    {
        var design = Design(ask, "roomDesignId");
        var rule = RoomManager.GetValidRoomDesignPurchaseByRootRoomDesignIdForShipLevel(design.RoomDesignId, ask.Ship,
            ignoreRequirements: false) ?? throw new Refusal("You can't build this room yet.");
        if (RoomManager.CountOf(ask.Ship, design.RootRoomDesignId) >= rule.TotalQuantity)
            throw new Refusal("You have all the rooms of this kind that your ship can have.");
        ask.Meet(design.RequirementString);
        CheckLimit(ask);
        Rooms.CheckPlace(ask, design, ask.Int("row"), ask.Int("column"), moving: null);
        if (RoomPrices.New(design) is { } price) ask.Pay([price]);

        var begun = ask.Date("constructionStartDate");
        // The game's start date holds only within Due.Grace seconds of the server's clock, in
        // either direction. Any other gives way to the present, or a date far in the past would
        // let the room be finished at once.
        if (Math.Abs((begun - ask.Now).TotalSeconds) > Due.Grace) begun = ask.Now;
        var room = new QVMainRoom
        {
            RoomDesignId = design.RoomDesignId, ShipId = ask.Ship.ShipId, Row = ask.Int("row"),
            Column = ask.Int("column"), ConstructionStartDate = begun,
            ManufactureStartDate = begun,
            RoomStatus = design.IsSingleGrid || design.ConstructionTime < 1 ? RoomStatus.Normal : RoomStatus.Building,
            // A new printer is full of ink.
            CapacityUsed = design.RoomType == RoomType.Printer ? design.Capacity : 0,
        };
        ask.Save(room);
        if (design.IsBattleRoom) RuleActions.GiveFirst(ask, room);
        return new Reply { room };
    }

    [Action("/RoomService/UpgradeRoom2", Right = nameof(AlliancePermissions.canBuildRoom))]
    public static Reply Upgrade(Ask ask)
    {
        var (room, next) = (Rooms.Named(ask), Design(ask, "upgradeRoomDesignId"));
        var now = Rooms.DesignOf(room);
        if (room.RoomStatus != RoomStatus.Normal) throw new Refusal("This room can't be upgraded now.");
        if (!RoomUpgrades.Follows(now, next)) throw new Refusal("This room can't become that one.");
        if (next.MinShipLevel > (ask.Ship.ShipDesign?.ShipLevel ?? 0))
            throw new Refusal("Your ship's level is too low.");
        ask.Meet(next.RequirementString);
        CheckLimit(ask);
        if (RoomPrices.Change(now, next) is { } price) ask.Pay([price]);

        // Must come before the status changes, so that the output is reckoned for the room as it
        // has worked until now. What doesn't fit stays in it.
        Rooms.Empty(ask, room);
        // Spared seconds move the start into the past: with 600 spared, the construction begins as
        // if ten minutes had already gone by.
        room.ConstructionStartDate = ask.Now.AddSeconds(-RoomManager.Spared(room, next));
        room.RoomStatus = RoomStatus.Upgrading;
        room.UpgradeRoomDesignId = next.RoomDesignId;
        room.UpgradeToRoomDesign = next;
        if (next.IsSingleGrid) Rooms.Finish(ask, room);
        else ask.Save(room);
        return [];
    }

    /// <summary>Ends a construction early. Half of the price comes back; the game adds it by itself.</summary>
    [Action("/RoomService/CancelRoomUpgrade", Right = nameof(AlliancePermissions.canBuildRoom))]
    public static Reply Cancel(Ask ask)
    {
        var room = Rooms.Named(ask);
        if (!room.IsConstructing) throw new Refusal("This room is already finished.");
        var target = room.UpgradeToRoomDesign ?? Rooms.DesignOf(room);
        // Read before anything changes, as it decides both the price and the way back: a new room
        // is deleted, an upgrade is only called off.
        var isNew = room.IsNew;
        var price = isNew ? RoomPrices.New(target) : RoomPrices.Change(room.RoomDesign, target);
        if (price != null)
            ask.Give(new QVResourceGroup(price) { quantity = Prices.Refund(price.quantity) });
        if (isNew)
        {
            // Crew members point to their room by RoomId, so they are sent out before that room is
            // gone.
            Rooms.Clear(ask, room);
            ask.World.Delete<QVRoom>(ask.PlayerId, room.RoomId);
        }
        else
        {
            room.CancelConstruction(ask.Now);
            ask.Save(room);
        }
        return [];
    }

    /// <summary>
    /// Finishes a construction at once. One that is already finished costs nothing: this is a second click, or the end
    /// came first.
    /// </summary>
    [Action("/RoomService/SpeedUpRoomConstructionUsingCredits", Right = nameof(AlliancePermissions.canSpeedUpBuild))]
    public static Reply Rush(Ask ask)
    {
        var room = Rooms.Named(ask);
        if (!room.IsConstructing) return new Reply { ask.Player };
        // The price follows from the time that is left, so it is paid before Hurry takes that time
        // away.
        ask.Pay(CurrencyType.Vorazir, ask.SpeedUpPrice(room.ConstructionTimeRemaining, Haste.Construction));
        room.Hurry();
        Rooms.Finish(ask, room);
        return new Reply { room, ask.Player };
    }

    [Action("/RoomService/SpeedUpRoomConstructionUsingBoostGauge", Right = nameof(AlliancePermissions.canSpeedUpBuild))]
    public static Reply Boost(Ask ask)
    {
        var room = Rooms.Named(ask);
        if (room.IsConstructing) Rooms.Hurry(ask, room, ask.SpendBoost(room.ConstructionTimeRemaining));
        return new Reply { ask.Player, room };
    }

    private static RoomDesign Design(Ask ask, string field) =>
        Designs.Find<RoomDesign>(ask.Int(field)) ?? throw new Refusal("This room is unknown.");

    /// <summary>
    /// Rooms with Due.Grace seconds or less to go don't count, since Rooms.Constructions already
    /// treats them as due. The construction about to begin isn't among those counted, hence the
    /// &gt;=: with a limit of 2 and two running, a third is refused.
    /// </summary>
    private static void CheckLimit(Ask ask)
    {
        if (ask.Ship.QVMainRooms.Count(static room => room.IsConstructing && room.ConstructionTimeRemaining > Due.Grace)
            >= ResearchManager.GetMaxConstructionLimit())
            throw new Refusal("You have reached the maximum number of concurrent constructions allowed.");
    }
}
