using Quorvane.Game;

namespace Quorvane.Server.Tests;

internal static partial class Guards
{
    private const string QueueFull = "This queue is too long.";

    private static readonly Guard[] rooms =
    [
        new(AmmunitionActions.Build, "This room has built something else in the meantime.", static ask =>
        {
            var room = Room(ask, RoomType.Missile);
            (room.ManufactureString, room.ManufactureStartDate) = ("item:210x5", ask.Now.AddSeconds(-20));
            return new
            {
                room.RoomId, itemDesignString = "item:210x5", manufactureStartDate = $"{ask.Now.AddSeconds(-100):s}"
            };
        }),
        new(AmmunitionActions.Build, Unmet,
            static ask => new { Room(ask, RoomType.Missile).RoomId, itemDesignString = "item:12012x1" }),
        new(AmmunitionActions.Build, "There is no space left for more.",
            static ask => new { Room(ask, RoomType.Missile).RoomId, itemDesignString = "item:210x1" }),
        new(ConstructionActions.Upgrade, "This room can't be upgraded now.", static ask =>
        {
            Build(Room(ask, RoomType.Mineral), ask);
            return new { Room(ask, RoomType.Mineral).RoomId, upgradeRoomDesignId = 409 };
        }),
        new(ConstructionActions.Upgrade, "Your ship's level is too low.", static ask =>
        {
            ask.Ship.ShipDesignId = 1;
            return new { Room(ask, RoomType.Mineral).RoomId, upgradeRoomDesignId = 409 };
        }),
        // An Anti-Teleport Net needs a Room Sketch.
        new(ConstructionActions.Upgrade, Unmet, static ask =>
        {
            var room = Room(ask, RoomType.Mineral);
            room.RoomDesignId = 30;
            return new { room.RoomId, upgradeRoomDesignId = 31 };
        }),
        new(ConstructionActions.Upgrade,
            "You have reached the maximum number of concurrent constructions allowed.", static ask =>
            {
                foreach (var room in ask.Ship.QVMainRooms.Where(static room => room.RoomType == RoomType.Reactor))
                    Build(room, ask);
                return new { Room(ask, RoomType.Mineral).RoomId, upgradeRoomDesignId = 409 };
            }),
        new(ModuleActions.Remove, "This item isn't in the room.",
            static ask => new { Room(ask, RoomType.Carrier).RoomId, ask.Item(50).ItemId }),
        new(ModuleActions.Add, RoomEntity.FitsNoRoom,
            static ask => new { Room(ask, RoomType.Carrier).RoomId, ask.Item(60).ItemId }),
        new(ModuleActions.Add, NoMore,
            static ask => new { Room(ask, RoomType.Carrier).RoomId, ask.Item(52).ItemId }),
        new(ModuleActions.Add, RoomEntity.HoldsNoMore,
            static ask => new { Room(ask, RoomType.Reactor).RoomId, ask.Item(50).ItemId }),
        new(PlacingActions.Swap, "These rooms can't change places.", static ask =>
        {
            var (a, b) = (Room(ask, RoomType.Mineral), Room(ask, RoomType.Carrier));
            (a.RoomStatus, b.RoomStatus) = (RoomStatus.Inventory, RoomStatus.Inventory);
            return new { a.RoomId, newRoomId = b.RoomId };
        }),
        new(PlacingActions.Swap, RoomSpace.NoPlace, static ask =>
            new { Room(ask, RoomType.Mineral).RoomId, newRoomId = Room(ask, RoomType.Carrier).RoomId }),
        new(PlacingActions.Move, RoomSpace.NoPlace, static ask =>
        {
            var (room, other) = (Room(ask, RoomType.Missile), Room(ask, RoomType.Reactor));
            return new { room.RoomId, other.Row, other.Column };
        }),
        new(PlacingActions.Remove, "This room can't be stowed now.", static ask =>
        {
            Build(Room(ask, RoomType.Carrier), ask);
            return new { Room(ask, RoomType.Carrier).RoomId };
        }),
        new(ResourceActions.Refill, "This room can't be filled.", static ask => new { Room(ask, RoomType.Carrier).RoomId }),
        new(ResourceActions.SetPriority, "The priority must be between {0} and {1}.",
            static ask => new { Room(ask, RoomType.Carrier).RoomId, priority = 100 }),
        new(ResourceActions.SetPriority, Unmet, static ask =>
        {
            Forget(ask, 14);
            return new { Room(ask, RoomType.Carrier).RoomId, priority = 3 };
        }),
        new(RuleActions.Copy, "Copied AI is not valid for this room type!", static ask =>
            new { Room(ask, RoomType.Carrier).RoomId, toRoomId = Room(ask, RoomType.Reactor).RoomId }),
        new(RuleActions.Create,
            "You have reached the maximum amount of AI commands allowed. You may upgrade your Command room to increase this limit.",
            static ask =>
            {
                var room = Room(ask, RoomType.Laser);
                while (room.RoomActions.Count < ask.Ship.MaximumAICommands)
                    room.RoomActions.Add(new QVRoomAction { RoomId = room.RoomId, ConditionTypeId = 1, ActionTypeId = 6 });
                return new { room.RoomId, roomActionIndex = 0, conditionTypeId = 1, actionTypeId = 6 };
            }),
    ];

    /// <summary>The room is being upgraded.</summary>
    private static void Build(QVMainRoom room, Ask ask) =>
        (room.RoomStatus, room.UpgradeRoomDesignId, room.ConstructionStartDate) =
            (RoomStatus.Upgrading, room.RoomDesignId, ask.Now);
}
