/*
 * Walks a battle and hands its values to a StepSink, which hashes or lists them. The battle's own
 * fields come first, then each list of entities; an entity's fields precede those of the records,
 * items, modules or parts it holds. StateReader picks the fields. Runs are compared value by
 * value, so both must be walked in the same order.
 */
namespace Quorvane.Game;

/// <summary>Everything that a later step of a battle can read, in a fixed order.</summary>
public static class StepState
{
    public static void Read(BattleFrameController frames, StepSink sink)
    {
        Read("Battle", id: 0, frames, sink);
        foreach (var list in (ReadOnlySpan<List<BattleEntityInterface>>)
            [
                frames.shipObjects, frames.roomObjects, frames.characterObjects, frames.liftObjects,
                frames.otherObjects, frames.craftObjects, frames.missileObjects
            ])
        {
            // No Begin precedes this, so StepValues names the count after the object read last.
            sink.Add("count", list.Count);
            foreach (var entity in list) Read((GameEntity)entity, sink);
        }
    }

    private static void Read(GameEntity entity, StepSink sink)
    {
        Read(entity.GetType().Name, entity.Id, entity, sink);
        switch (entity)
        {
            case ShipBattleEntity ship:
                Read("Ship record", ship.QVShip.ShipId, ship.QVShip, sink);
                foreach (var item in ship.QVBattleShip.QVBattleItems) Read("Item", item.ItemId, item, sink);
                break;
            case RoomBattleEntity room:
                if (room.Room is { } record) Read("Room record", record.RoomId, record, sink);
                foreach (var module in room.modules) Read("Module of room " + room.Id, module.Id, module, sink);
                break;
            case CharacterBattleEntity crew:
                Read("Crew record", crew.Id, crew.Character, sink);
                break;
            case CraftEntity craft:
                foreach (var part in craft.craftParts) Read("Part of craft " + craft.Id, part.Id, part, sink);
                break;
        }
    }

    private static void Read(string kind, int id, object thing, StepSink sink)
    {
        sink.Begin(kind, id);
        // The run-time type makes fields of derived classes count too.
        StateReader.Of(thing.GetType()).Read(thing, sink);
    }
}
