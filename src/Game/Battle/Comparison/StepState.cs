namespace Quorvane.Game;

/// <summary>Everything that a later step of a battle can read, in a fixed order.</summary>
public static class StepState
{
    public static void Tell(BattleFrameController frames, StepSink sink)
    {
        Tell("Battle", id: 0, frames, sink);
        foreach (var list in (ReadOnlySpan<List<BattleEntityInterface>>)
            [
                frames.shipObjects, frames.roomObjects, frames.characterObjects, frames.liftObjects,
                frames.otherObjects, frames.craftObjects, frames.missileObjects
            ])
        {
            sink.Add("count", list.Count);
            foreach (var entity in list) Tell((GameEntity)entity, sink);
        }
    }

    private static void Tell(GameEntity entity, StepSink sink)
    {
        Tell(entity.GetType().Name, entity.Id, entity, sink);
        switch (entity)
        {
            case ShipBattleEntity ship:
                Tell("Ship record", ship.QVShip.ShipId, ship.QVShip, sink);
                foreach (var item in ship.QVBattleShip.QVBattleItems) Tell("Item", item.ItemId, item, sink);
                break;
            case RoomBattleEntity room:
                if (room.Room is { } record) Tell("Room record", record.RoomId, record, sink);
                foreach (var module in room.modules) Tell("Module of room " + room.Id, module.Id, module, sink);
                break;
            case CharacterBattleEntity crew:
                Tell("Crew record", crew.Id, crew.Character, sink);
                break;
            case CraftEntity craft:
                foreach (var part in craft.craftParts) Tell("Part of craft " + craft.Id, part.Id, part, sink);
                break;
        }
    }

    private static void Tell(string kind, int id, object thing, StepSink sink)
    {
        sink.Begin(kind, id);
        StateReader.Of(thing.GetType()).Read(thing, sink);
    }
}
