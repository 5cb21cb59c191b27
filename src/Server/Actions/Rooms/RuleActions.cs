using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>The rules by which rooms act on their own; they are kept with their room.</summary>
internal static class RuleActions
{
    private const int Always = 1, FullPower = 6;

    /// <summary>The first rule of a new room: without any it stays dark while its owner is away.</summary>
    public static void GivePower(Ask ask, QVMainRoom room)
    {
        room.RoomActions = [new QVRoomAction { RoomId = room.RoomId, RoomActionId = ask.World.NextId<QVRoomAction>(), ConditionTypeId = Always, ActionTypeId = FullPower }];
        Save(ask, room);
    }

    [Action("/RoomService/ListAllRoomActionsOfShip")]
    public static Reply List(Ask ask)
    {
        Ships.Named(ask);
        var reply = new Reply();
        foreach (var rule in ask.Ship.QVMainRooms.SelectMany(static room => room.RoomActions)) reply.Add(rule);
        return reply;
    }

    [Action("/RoomService/CreateRoomAction")]
    public static Reply Create(Ask ask)
    {
        var room = Rooms.Named(ask);
        CheckCount(ask, room.RoomActions.Count + 1);
        var rule = new QVRoomAction { RoomId = room.RoomId, RoomActionId = ask.World.NextId<QVRoomAction>() };
        Fill(ask, rule);
        room.RoomActions.Insert(Math.Clamp(ask.Int("roomActionIndex"), 0, room.RoomActions.Count), rule);
        Save(ask, room);
        return new Reply { rule };
    }

    [Action("/RoomService/EditRoomAction")]
    public static Reply Edit(Ask ask)
    {
        var (room, rule) = Named(ask);
        Fill(ask, rule);
        Save(ask, room);
        return [];
    }

    [Action("/RoomService/MoveRoomAction")]
    public static Reply Move(Ask ask)
    {
        var (room, rule) = Named(ask);
        room.RoomActions.Remove(rule);
        room.RoomActions.Insert(Math.Clamp(ask.Int("newIndex"), 0, room.RoomActions.Count), rule);
        Save(ask, room);
        return [];
    }

    [Action("/RoomService/DeleteRoomAction")]
    public static Reply Delete(Ask ask)
    {
        var (room, rule) = Named(ask);
        room.RoomActions.Remove(rule);
        Save(ask, room);
        return [];
    }

    [Action("/RoomService/DeleteRoomActions")]
    public static Reply DeleteAll(Ask ask)
    {
        var room = Rooms.Named(ask);
        room.RoomActions = [];
        Save(ask, room);
        return [];
    }

    [Action("/RoomService/CopyRoomActions")]
    public static Reply Copy(Ask ask)
    {
        var (from, to) = (Rooms.Named(ask), Rooms.Named(ask, "toRoomId"));
        CheckCount(ask, from.RoomActions.Count);
        to.RoomActions = from.RoomActions.ConvertAll(rule => new QVRoomAction
        {
            RoomId = to.RoomId, RoomActionId = ask.World.NextId<QVRoomAction>(), ActionTypeId = rule.ActionTypeId, ConditionTypeId = rule.ConditionTypeId,
        });
        Save(ask, to);
        var reply = new Reply();
        to.RoomActions.ForEach(reply.Add);
        return reply;
    }

    private static (QVMainRoom Room, QVRoomAction Rule) Named(Ask ask)
    {
        var id = ask.Int("roomActionId");
        foreach (var room in ask.Ship.QVMainRooms)
        {
            if (room.RoomActions.Find(rule => rule.RoomActionId == id) is { } rule) return (room, rule);
        }
        throw new Refusal("This isn't yours.");
    }

    private static void Fill(Ask ask, QVRoomAction rule)
    {
        (rule.ActionTypeId, rule.ConditionTypeId) = (ask.Int("actionTypeId"), ask.Int("conditionTypeId"));
        if (AIManager.GetActionTypeByID(rule.ActionTypeId) == null || AIManager.GetConditionTypeByID(rule.ConditionTypeId) == null) throw new Refusal("This rule is unknown.");
    }

    private static void CheckCount(Ask ask, int count)
    {
        if (count > ask.Ship.MaximumAICommands) throw new Refusal("You have reached the limit of AI commands.");
    }

    private static void Save(Ask ask, QVMainRoom room)
    {
        for (var i = 0; i < room.RoomActions.Count; i++) room.RoomActions[i].RoomActionIndex = i;
        ask.Save(room);
    }
}
