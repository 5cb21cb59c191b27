using Quorvane.Game;

namespace Quorvane.Server;

internal static class RuleActions
{
    /// <summary>Ids of a condition and of actions, from the tables of rules.</summary>
    private const int Always = 1, FullPower = 6, LoadFirst = 19, LoadMostExpensive = 11009, LoadForHull = 11010,
        TargetLasers = 13, TargetLaunchers = 14, TargetAny = 15;

    public static readonly RuleBook<QVMainRoom, QVRoomAction> Book =
        new("room", static ship => ship.QVMainRooms, Rooms.Named, static room => room.RoomActions,
            static (ask, room) =>
                new QVRoomAction { RoomId = room.RoomId, RoomActionId = ask.World.NextId<QVRoomAction>() },
            static rule => rule.RoomActionId, static (rule, place) => rule.RoomActionIndex = place);

    /// <summary>
    /// Gives a new room its first rules and its priority. Without them it gets no power, loads nothing and aims at
    /// nothing while its owner is away.
    /// </summary>
    public static void GiveFirst(Ask ask, QVMainRoom room)
    {
        var design = Rooms.DesignOf(room);
        if (room.Priority == 0) room.Priority = design.FirstPriority;
        room.RoomActions = [.. First(design).Select((action, place) => new QVRoomAction
        {
            RoomId = room.RoomId, RoomActionId = ask.World.NextId<QVRoomAction>(), RoomActionIndex = place,
            ConditionTypeId = Always, ActionTypeId = action
        })];
        Book.Save(ask, room);
    }

    /// <summary>The first rules of a new room.</summary>
    public static List<int> First(RoomDesign design)
    {
        List<int> actions = [FullPower];
        if (design.IsAmmoRoom) actions.Add(LoadRuleOf(design));
        // Hackers aim at kinds of weapons.
        if (design.RoomType == RoomType.Hacker) actions.AddRange([TargetLasers, TargetLaunchers]);
        if (design.HasFlag(RoomFlags.RequireTarget)) actions.Add(TargetAny);
        return actions;
    }

    /// <summary>
    /// Gives rooms of older worlds a priority and today's first rules: so far they have loaded only the first kind.
    /// Rooms that have a priority keep their rules, even the old ones: their player has chosen them.
    /// </summary>
    public static void Renew(Ask ask)
    {
        int[] first = [FullPower, LoadFirst, TargetAny];
        foreach (var room in ask.ShipOrNull?.QVMainRooms ?? [])
        {
            if (room is not { Priority: 0, RoomDesign: { IsBattleRoom: true } design }) continue;
            room.Priority = design.FirstPriority;
            ask.Save(room);
            if (!design.IsAmmoRoom || LoadRuleOf(design) == LoadFirst
                || !room.RoomActions.TrueForAll(static rule => rule.ConditionTypeId == Always)
                || !room.RoomActions.OrderBy(static rule => rule.RoomActionIndex)
                        .Select(static rule => rule.ActionTypeId).SequenceEqual(first))
                continue;
            room.RoomActions.Find(static rule => rule.ActionTypeId == LoadFirst)!.ActionTypeId = LoadRuleOf(design);
            Book.Save(ask, room);
        }
    }

    /// <summary>
    /// The rule by which a new room loads: first what hurts the hull the most. Craft of the second rank only help
    /// others, so there the most expensive comes first, and androids come in one kind only.
    /// </summary>
    private static int LoadRuleOf(RoomDesign design) => design switch
    {
        { RoomType: RoomType.Android } => LoadFirst,
        { RoomType: RoomType.Carrier, ItemRank: > 0 } => LoadMostExpensive,
        _ => LoadForHull,
    };

    [Action("/RoomService/ListAllRoomActionsOfShip")]
    public static Reply List(Ask ask) => Book.List(ask);

    [Action("/RoomService/CreateRoomAction", Right = nameof(AlliancePermissions.canEditAI))]
    public static Reply Create(Ask ask) => Book.Create(ask);

    [Action("/RoomService/EditRoomAction", Right = nameof(AlliancePermissions.canEditAI))]
    public static Reply Edit(Ask ask) => Book.Edit(ask);

    [Action("/RoomService/MoveRoomAction", Right = nameof(AlliancePermissions.canEditAI))]
    public static Reply Move(Ask ask) => Book.Move(ask);

    [Action("/RoomService/DeleteRoomAction", Right = nameof(AlliancePermissions.canEditAI))]
    public static Reply Delete(Ask ask) => Book.Delete(ask);

    [Action("/RoomService/DeleteRoomActions", Right = nameof(AlliancePermissions.canEditAI))]
    public static Reply DeleteAll(Ask ask) => Book.DeleteAll(ask);

    [Action("/RoomService/CopyRoomActions", Right = nameof(AlliancePermissions.canEditAI))]
    public static Reply Copy(Ask ask)
    {
        Refusal.If(RoomRules.CopyObstacle(Rooms.Named(ask, "roomId"), Rooms.Named(ask, "toRoomId")));
        return Book.Copy(ask);
    }
}
