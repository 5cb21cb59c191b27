/*
 * Lists refused requests about rooms: making ammunition, building, modules, placing, resources and
 * AI rules. A row usually takes a room by its type, changes its status, design or contents, and
 * then returns a body that names the same room. BeginWork and AddRules change state and return
 * nothing, so they must run before the body is returned. BuildAmmunition, Upgrade and Module only
 * build bodies, for the missile, mineral and carrier rooms.
 */
using Quorvane.Game;

namespace Quorvane.Server.Tests;

internal static partial class Guards
{
    /// <summary>
    /// Shared by the copying and the creating of rules, which are refused with the same words.
    /// </summary>
    private const string TooManyRules =
        "You have reached the maximum amount of AI commands allowed. You may upgrade your Command room to increase this limit.";

    private static readonly Guard[] rooms =
    [
        new(AmmunitionActions.Build, "This room has built something else in the meantime.", static ask =>
        {
            // Room and request name the same goods and differ only in the start date. At 12:00:00
            // the room began at 11:59:40, while the request claims 11:58:21. The "s" format drops
            // fractions of a second, so the two dates have to lie whole seconds apart.
            var launcher = Room(ask, RoomType.Missile);
            (launcher.ManufactureString, launcher.ManufactureStartDate) = ("item:210x5", ask.Now.AddSeconds(-20));
            return new
            {
                launcher.RoomId, itemDesignString = "item:210x5", manufactureStartDate = $"{ask.Now.AddSeconds(-99):s}"
            };
        }),
        new(AmmunitionActions.Build, "Requirements not met.",
            static ask => BuildAmmunition(ask, "Roll Call")),
        new(AmmunitionActions.Build, "There is no space left for more.",
            static ask => BuildAmmunition(ask, "Hailstorm")),
        new(ConstructionActions.Upgrade, "This room can't be upgraded now.", static ask =>
        {
            // The extractor itself is busy here. The same upgrade is asked for below with a
            // shrunken ship and with busy reactors, so the state set before it decides which
            // message comes.
            BeginWork(ask, Room(ask, RoomType.Mineral));
            return Upgrade(ask, "Mineral Extractor Lv5");
        }),
        new(ConstructionActions.Upgrade, "This room can't become that one.", static ask => Upgrade(ask, "Gym Lv3")),
        new(ConstructionActions.Upgrade, "Your ship's level is too low.", static ask =>
        {
            Shrink(ask);
            return Upgrade(ask, "Mineral Extractor Lv5");
        }),
        // This one needs a Room Sketch.
        new(ConstructionActions.Upgrade, "Requirements not met.", static ask =>
        {
            var net = Designs.All<RoomDesign>().First(static design => design.RoomName == "Anti-Teleport Net");
            // The extractor takes the root design of the net, which makes the net a fitting next
            // step and leaves only the missing requirement to refuse.
            Room(ask, RoomType.Mineral).RoomDesignId = net.RootRoomDesignId;
            // Finds the room by its new design and not by type, so the lookup doesn't depend on
            // what type the room has after the change.
            return new
            {
                ask.Ship.QVMainRooms.First(room => room.RoomDesignId == net.RootRoomDesignId).RoomId,
                upgradeRoomDesignId = net.RoomDesignId
            };
        }),
        new(ConstructionActions.Upgrade,
            "You have reached the maximum number of concurrent constructions allowed.", static ask =>
            {
                // Keeps the reactors busy and leaves the extractor idle. If the extractor were
                // upgrading too, the request could be refused for that room's own state instead of
                // for the number of constructions.
                foreach (var reactor in ask.Ship.QVMainRooms.Where(static room => room.RoomType == RoomType.Reactor))
                    BeginWork(ask, reactor);
                return Upgrade(ask, "Mineral Extractor Lv5");
            }),
        new(ModuleActions.Remove, "This item isn't in the room.", static ask => Module(ask, "Sandbags")),
        new(ModuleActions.Add, RoomEntity.FitsNoRoom, static ask => Module(ask, "Scrap Alloy")),
        // It is in another room.
        new(ModuleActions.Add, "You have no more of this item.", static ask => Module(ask, "Door Turret")),
        new(ModuleActions.Add, RoomEntity.HoldsNoMore, static ask =>
        {
            // Three entries replace whatever the hangar held, so the Sandbags would be the fourth
            // module.
            Room(ask, RoomType.Carrier).ModuleItemIds =
                [Item(ask, "Sprinkler").ItemId, Item(ask, "Sprinkler").ItemId, Item(ask, "Sprinkler").ItemId];
            return Module(ask, "Sandbags");
        }),
        new(PlacingActions.Swap, "These rooms can't change places.", static ask =>
        {
            // Both rooms are stowed, so neither has a place to give. The next row swaps the same
            // pair where they stand and is refused for lack of space instead.
            var (extractor, hangar) = (Room(ask, RoomType.Mineral), Room(ask, RoomType.Carrier));
            (extractor.RoomStatus, hangar.RoomStatus) = (RoomStatus.Inventory, RoomStatus.Inventory);
            return new { extractor.RoomId, newRoomId = hangar.RoomId };
        }),
        // Two rooms of different sizes, and a place that is taken.
        new(PlacingActions.Swap, RoomSpace.NoPlace, static ask =>
            new { Room(ask, RoomType.Mineral).RoomId, newRoomId = Room(ask, RoomType.Carrier).RoomId }),
        new(PlacingActions.Move, RoomSpace.NoPlace, static ask =>
        {
            // The target is the reactor's own position. With the reactor at row 3, column 5, the
            // launcher is sent to 3, 5 and meets it there.
            var reactor = Room(ask, RoomType.Reactor);
            return new { Room(ask, RoomType.Missile).RoomId, reactor.Row, reactor.Column };
        }),
        new(PlacingActions.Remove, "This room can't be stowed now.", static ask =>
        {
            BeginWork(ask, Room(ask, RoomType.Carrier));
            return new { Room(ask, RoomType.Carrier).RoomId };
        }),
        new(ResourceActions.Refill, "This room can't be filled.",
            static ask => new { Room(ask, RoomType.Carrier).RoomId }),
        new(ResourceActions.SetPriority, "The priority must be between {0} and {1}.",
            static ask => new { Room(ask, RoomType.Carrier).RoomId, priority = 100 }),
        new(ResourceActions.SetPriority, "Requirements not met.", static ask =>
        {
            // The priority of 3 is an ordinary one, unlike the 100 in the row above, so the
            // forgotten research is what gets refused.
            Forget(ask, "Switchboard");
            return new { Room(ask, RoomType.Carrier).RoomId, priority = 3 };
        }),
        new(RuleActions.Copy, "Copied AI is not valid for this room type!", static ask =>
            new { Room(ask, RoomType.Carrier).RoomId, toRoomId = Room(ask, RoomType.Reactor).RoomId }),
        new(RuleActions.Copy, TooManyRules, static ask =>
        {
            // Copying starts one rule above the maximum, since the laser is copied onto itself and
            // brings no rules beyond its own. With a maximum of 5 it holds 6. Using one room for
            // both ends also keeps the room types equal.
            AddRules(ask, ask.Ship.MaximumAICommands + 1);
            return new { Room(ask, RoomType.Laser).RoomId, toRoomId = Room(ask, RoomType.Laser).RoomId };
        }),
        new(RuleActions.Create, TooManyRules, static ask =>
        {
            // Exactly the maximum is enough here, because the request itself asks for one more:
            // with a maximum of 5, the new rule would be the sixth.
            AddRules(ask, ask.Ship.MaximumAICommands);
            return new { Room(ask, RoomType.Laser).RoomId, roomActionIndex = 0, conditionTypeId = 1, actionTypeId = 6 };
        }),
    ];

    /// <summary>
    /// Orders a single piece in the same notation that the room's ManufactureString uses. An item
    /// design with id 210 gives "item:210x1".
    /// </summary>
    private static object BuildAmmunition(Ask ask, string name) => new
    {
        Room(ask, RoomType.Missile).RoomId,
        itemDesignString = $"item:{Designs.All<ItemDesign>().First(item => item.ItemDesignName == name).ItemDesignId}x1"
    };

    /// <summary>The room is being upgraded.</summary>
    private static void BeginWork(Ask ask, QVMainRoom room) =>
        (room.RoomStatus, room.UpgradeRoomDesignId, room.ConstructionStartDate) =
            (RoomStatus.Upgrading, room.RoomDesignId, ask.Now);

    /// <summary>Upgrades the Mineral Extractor.</summary>
    private static object Upgrade(Ask ask, string name) => new
    {
        Room(ask, RoomType.Mineral).RoomId,
        upgradeRoomDesignId = Designs.All<RoomDesign>().First(design => design.RoomName == name).RoomDesignId
    };

    /// <summary>Puts a module into the hangar, or takes it out.</summary>
    private static object Module(Ask ask, string name) =>
        new { Room(ask, RoomType.Carrier).RoomId, Item(ask, name).ItemId };

    /// <summary>
    /// Tops the laser room up to a total and doesn't add that many: with 2 rules present and a
    /// count of 6 it adds 4. A room that already has enough is left as it is, so the total can be
    /// higher than the count.
    /// </summary>
    private static void AddRules(Ask ask, int count)
    {
        var laser = Room(ask, RoomType.Laser);
        while (laser.RoomActions.Count < count)
            laser.RoomActions.Add(new QVRoomAction { RoomId = laser.RoomId, ConditionTypeId = 1, ActionTypeId = 6 });
    }
}
