/*
 * Edits a room's rules through RoomManager and, in the callbacks given to it, makes the same
 * change to the room's own list. Every change to the list ends in Changed, which brings indexes
 * and arrangement back in line, and a changed order also ends the room's role as a source for
 * pasting. Beyond that it answers questions that depend on the kind of room: which rule decides at
 * a place, which copied rules fit, and how a condition on ammunition is worded.
 */
namespace Quorvane.Game;

/// <summary>The rules of a room.</summary>
public sealed class RoomRules(QVRoom room) : RuleOwner
{
    public QVRoom Room { get; } = room;
    public override AIEntityType Kind => AIEntityType.Room;
    public override int Id => Room.RoomId;
    public override string Name => Room.RoomDesign?.RoomName ?? "";
    public override IReadOnlyList<QVAIAction> Rules => Room.RoomActions;
    /// <summary>
    /// The items are sought on the player's ship by what the room's design manufactures, including
    /// those not available at present. Without a design or a ship the list is empty, not null.
    /// </summary>
    public override List<QVItem> Items => Room.RoomDesign is { } design && ShipManager.Instance.PlayerShip is { } ship
        ? ship.GetItemsByTypeAndRank(design.ManufactureType, design.ItemRank, getAvailableOnly: false)
        : [];

    private static RoomManager Rooms => RoomManager.Instance;

    public override int DecidedBy(int place)
    {
        // Only rules about targets in an anti-craft room take the special path; its other rules
        // follow the usual turns. A rule whose action has no design counts as one of the others.
        // In such a room the place must be within the list.
        var aimsAtCrafts = Room.RoomType == RoomType.AntiCraft
            && Rules[place].ActionTypeDesign?.ActionTypeCategory == ActionTypeCategory.Target;
        return aimsAtCrafts
            ? AntiCraftRoomEntity.Overruling(Rules, place)
            : RuleTurns.DecidedBy(Rules, place, RoomBattleEntity.EndsTurns);
    }

    /// <summary>
    /// With two rules in the room, the new one is requested for place 2. If the list has changed
    /// before the callback runs, Changed still gives it the index of its real place.
    /// </summary>
    public override void Create(int conditionId, int actionId, Action<QVServerMessage?> done) =>
        Rooms.CreateRoomAction(Id, Room.RoomActions.Count, actionId, conditionId, (failure, _) => done(failure), made =>
        {
            Room.RoomActions.Add(made);
            Changed();
        });

    /// <summary>
    /// Replaces the condition and action inside the existing rule. As no rule moves, Changed is
    /// enough and a copied room stays copied.
    /// </summary>
    public override void Edit(QVAIAction rule, int conditionId, int actionId, Action<QVServerMessage?> done) =>
        Rooms.EditRoomAction(((QVRoomAction)rule).RoomActionId, actionId, conditionId, done, () =>
        {
            rule.Change(conditionId, actionId);
            Changed();
        });

    public override void Move(int from, int to, Action<QVServerMessage?> done)
    {
        // Read before the request, so a wrong place throws here and nothing is sent.
        var rule = Room.RoomActions[from];
        Rooms.MoveRoomAction(rule.RoomActionId, to, done, () =>
        {
            Room.RoomActions.Remove(rule);
            // Moving D from 3 to 1 in A, B, C, D gives A, D, B, C. The removal comes first, so the
            // last valid place is one less than the number of rules.
            Room.RoomActions.Insert(to, rule);
            OrderChanged();
        });
    }

    public override void Delete(QVAIAction rule, Action<QVServerMessage?> done) =>
        Rooms.DeleteRoomAction(((QVRoomAction)rule).RoomActionId, done, () =>
        {
            Room.RoomActions.Remove((QVRoomAction)rule);
            OrderChanged();
        });

    /// <summary>
    /// Empties the existing list instead of assigning a new one, so a view that holds the list sees
    /// it empty.
    /// </summary>
    public override void DeleteAll(Action<QVServerMessage?> done) => Rooms.DeleteAllRoomActions(Id, done, () =>
    {
        Room.RoomActions.Clear();
        OrderChanged();
    });

    /// <summary>
    /// Compares the type and not the design, so rules can pass between different designs of one
    /// type. Null means no obstacle. It doesn't notice when both are the same room.
    /// </summary>
    public static string? CopyObstacle(QVRoom from, QVRoom to) =>
        from.RoomType == to.RoomType ? null : "Copied AI is not valid for this room type!";

    /// <summary>
    /// A copied book is judged by its flag alone, without regard to the room's type. The check for
    /// the same room has to precede CopyObstacle, which would let it through, since a room matches
    /// its own type.
    /// </summary>
    public override string? PasteProblem => AIManager.Instance switch
    {
        { CopiedItem: { } book } =>
            book.ItemDesign?.HasFlag(ItemDesignFlagType.UseOnRoom) == true ? null : "Copied AI is not valid for rooms!",
        { CopiedQVRoom: { } copied } =>
            copied.RoomId == Id ? "Copied AI is the same as target!" : CopyObstacle(copied, Room),
        _ => "Copied AI is not valid for rooms!",
    };

    public override void Copy() => AIManager.Instance.CopyRoomActions(Room);

    /// <summary>
    /// Relies on a copied room being there, so PasteProblem must have been null with no book
    /// copied.
    /// </summary>
    protected override void PasteCopied(Action<QVServerMessage?> done) =>
        Rooms.PasteRoomActions(AIManager.Instance.CopiedQVRoom!.RoomId, Id, (failure, _) => done(failure), Replace);

    /// <summary>
    /// The item's target is the room's id, and the callback for rooms is the one used. It passes on
    /// the failure and doesn't change the rules itself.
    /// </summary>
    protected override void Read(QVItem book, Action<QVServerMessage?> done) =>
        ItemManager.Instance.UseItem(book.ItemId, quantity: 1, targetId: Id, endAction: null,
            endRoomAction: (failure, _) => done(failure));

    public override string GetConditionTypeName(ConditionTypeDesign condition)
    {
        // Just conditions on ammunition depend on the room. A room without a design can't say what
        // it holds, so it gets the general name too.
        if (condition.ConditionTypeParameter != ConditionTypeParameter.Ammo || Room.RoomDesign is not { } design)
            return base.GetConditionTypeName(condition);
        // A room without charges holds items, so the argument selects the one to name.
        if (!design.HasCharges) return WithItem(condition.ConditionTypeName, condition.ConditionParameterArgument);
        // With charges there is no item to name, so for argument 0 the translated word for
        // ammunition takes the place of {0}.
        return condition.ConditionParameterArgument == 0
            ? condition.ConditionTypeName.Replace("{0}", "Ammo".Translate(), StringComparison.Ordinal)
            : condition.ConditionTypeName;
    }

    /// <summary>Replaces all rules, for example with a book's.</summary>
    internal void Replace(List<QVRoomAction> rules)
    {
        // Replacing goes straight to Changed, so if this room is the copied one, it stays so, and
        // a later paste takes the new rules.
        Room.RoomActions = rules;
        Changed();
    }

    /// <summary>Renumbers the rules. Anybody who has copied this room must do so again.</summary>
    private void OrderChanged()
    {
        // The id decides, since new player data can bring another object for the same room.
        if (AIManager.Instance.CopiedQVRoom?.RoomId == Id) AIManager.Instance.CopiedQVRoom = null;
        Changed();
    }

    private void Changed()
    {
        // Keeps the rule that an index equals the place in the list, from 0. Any new method that
        // alters the list must end here as well.
        for (var i = 0; i < Room.RoomActions.Count; i++) Room.RoomActions[i].RoomActionIndex = i;
        Room.ArrangeActions();
    }
}
