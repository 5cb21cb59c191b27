/*
 * Sends the player's item actions to the server and carries the replies over to the local ship,
 * crew, rooms and wishes. A method builds a ServerCall with its parameters, attaches readers for
 * the named parts of the reply where it needs them, and ends with Send, which reports to the
 * caller. The readers collect into local variables, which the closing callback then passes on.
 * Changing and Delete hold the steps that several calls share.
 */
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>All actions of the player with items. The callback gets no message if the action has succeeded.</summary>
public partial class ItemManager
{
    /// <summary>
    /// Looked up again at each use, so a reply changes the ship that is current when it arrives,
    /// not the one from the time of the request. Without a ship, the updates to it are skipped,
    /// while the callbacks still run.
    /// </summary>
    private static QVMainShip? Ship => ShipManager.Instance.PlayerShip;

    /// <summary>
    /// Uses an item. When the server has agreed, the item is removed here, too, and premium currency from it is added.
    /// </summary>
    /// <param name="targetId">The room, crew member or item on which it is used; 0 for none.</param>
    /// <param name="endDrawAction">Called with a crew member that the item has brought, and after every
    /// failure.</param>
    public void UseItem(int itemId, int quantity, int targetId,
        Action<List<QVResourceGroup>?, QVServerMessage?>? endAction,
        Action<QVServerMessage?, List<QVCharacterAction>>? endCharacterAction = null,
        Action<QVServerMessage?, List<QVRoomAction>>? endRoomAction = null,
        Action<QVServerMessage?, QVMainCharacter?>? endDrawAction = null)
    {
        // Collects the parts of the reply, because the callbacks are called only in Send, after
        // the separate readers have filled it.
        var brought = new QVActivateItem();
        QVMainCharacter? drawn = null;
        Changing(Call("/ItemService/ActivateItem4").With("itemId", itemId).With("quantity", quantity)
            .With("targetId", targetId))
            .Root(value =>
            {
                // A reply without a result counts as an empty text, so that the parsing of rewards
                // here and in Send never gets null.
                brought.result = value("result") ?? "";
                // The reply's records bring all other goods.
                var used = Ship?.GetItemByItemId(itemId);
                // If the stack isn't known here, nothing is deducted. The test below then compares
                // null with Scratchy, which is unequal, so the currency is still added.
                used?.Quantity -= quantity;
                // The prize of a scratch card comes by letter.
                if (used?.ItemDesign?.ItemSubType != ItemSubType.Scratchy)
                    UserManager.Vorazir += SharedManager.ParseRewardStrings(brought.result)
                        .Where(static reward => reward.resourceType == CurrencyType.Vorazir)
                        .Sum(static reward => reward.quantity);
            })
            .ReadList<QVRoomAction>("RoomActions", rules =>
            {
                brought.RoomActions = rules;
                // The target's number doesn't say what it belongs to. The part of the reply
                // decides: with RoomActions it is looked up as a room, with CharacterActions as a
                // crew member. If none is found, the rules only go to the callback.
                if (Ship?.GetRoomByRoomId(targetId) is { } room) new RoomRules(room).Replace(rules);
            })
            .ReadList<QVCharacterAction>("CharacterActions", rules =>
            {
                brought.CharacterActions = rules;
                if (CharacterManager.Instance.GetCharacterByID(targetId) is { } member)
                    new CrewRules(member).Replace(rules);
            })
            .Read<QVMainCharacter>("Character", member =>
            {
                // The manager and the ship are both told of the new crew member, since each is
                // asked for crew separately.
                CharacterManager.Instance.AddCharacter(member);
                Ship?.AddCharacterToShip(member);
                // Kept for the end, where it decides whether endDrawAction is called after a
                // success.
                drawn = member;
            })
            .Read<QVMainRoom>("Room", static room =>
            {
                Ship?.AddRoom(room);
                RoomManager.RemindOfConstruction(room);
            })
            .Read<QVShip>("Ship", static news => Ship?.MapHullFrom(news))
            .Read<QVMainItem>("Item", static item => Ship?.AddItemToShip(item))
            .Read<QVResearch>("Research", ResearchManager.Instance.TakeNews)
            .ReadText("Situation", SituationManager.Instance.ParseSituation)
            .Read<QVUser>("User", UserManager.Instance.TakeNewest)
            .ReadText("UserWishlist", static xml => ParseUserWishlist(xml))
            .Send(failure =>
            {
                // The rewards are parsed once more in full here, since the reader above took only
                // the premium currency from them. After a failure the list is null, so callers
                // must look at the message first.
                endAction?.Invoke(failure == null ? [.. SharedManager.ParseRewardStrings(brought.result)] : null,
                    failure);
                endCharacterAction?.Invoke(failure, brought.CharacterActions);
                endRoomAction?.Invoke(failure, brought.RoomActions);
                // There are three cases: a failure calls it with the message, a success with a new
                // crew member calls it with that member, and a success without one doesn't call it
                // at all.
                if (failure != null || drawn != null) endDrawAction?.Invoke(failure, drawn);
            });
    }

    /// <param name="itemIds">The pieces to spend, such as "12,15"; empty leaves the choice to the server.</param>
    public void CombineItem(string itemIds, int itemDesignId, int quantity,
        Action<QVServerMessage?, List<QVItem>>? endAction)
    {
        var items = new List<QVItem>();
        Changing(Call("/ItemService/CombineItem4").With("itemIds", itemIds).With("itemDesignId", itemDesignId)
            .With("quantity", quantity))
            .Read<QVMainItem>("Item", item =>
            {
                // The list takes the stack that the ship returns, not the record just read, so the
                // caller works with the ship's own object. If the ship returns none, the item is
                // left out.
                if (Ship?.AddItemToShip(item) is not { } held) return;
                items.Add(held);
                // A stack that comes back with a quantity of 0 is used up, and is handed to
                // TakeOff. It was added to the list before, so the callback still sees it.
                if (held.Quantity < 1) Ship.TakeOff(held);
            })
            .Send(failure =>
            {
                endAction?.Invoke(failure, items);
                AnalyticsHelper.LogEvent("combine_item", ("crafted_item_design_id", itemDesignId),
                    ("items_used", string.Join(',', items.Select(static item => item.ItemDesignId))));
            });
    }

    /// <summary>
    /// Uses an item on a crew member. The reply has the member's new values. The caller shows them, and copies them
    /// into the known record.
    /// </summary>
    public void ConsumeItem(int itemId, int characterId, int quantity,
        Action<QVServerMessage?, QVCharacter?>? endAction)
    {
        // Stays null if the reply has no Character, so endAction can get null for both of its
        // values.
        QVCharacter? changed = null;
        Call("/ItemService/ConsumeItem2").With("itemId", itemId).With("quantity", quantity)
            .With("characterId", characterId)
            .Checked(ServerCall.Time, itemId, quantity, characterId, Configuration.ChecksumKey).Token().Post()
            .Read<QVMainCharacter>("Character", member =>
            {
                changed = member;
                // The deduction hangs on the Character part of the reply: without it, the local
                // stack keeps its quantity.
                if (Ship?.GetItemByItemId(itemId) is { } used) used.Quantity -= quantity;
            })
            .ReadText("UserWishlist", static xml => ParseUserWishlist(xml))
            .Unheard(endAction, () => CharacterManager.Instance.TakeTraining(changed))
            .Send(failure => endAction?.Invoke(failure, changed));
    }

    /// <param name="remainingQuantity">The quantity that is left in the stack.</param>
    public void DeleteItem(int itemId, int remainingQuantity, Action<QVServerMessage?, List<QVItem>>? endAction) =>
        Delete(Call("/ItemService/DeleteItem3").With("itemId", itemId).With("remainingQuantity", remainingQuantity),
            endAction);

    /// <param name="targetItemDesignString">The room's new target stock.</param>
    public void DeleteAmmo(int itemId, int remainingQuantity, int roomId, string targetItemDesignString,
        Action<QVServerMessage?, List<QVItem>>? endAction) =>
            Delete(Call("/ItemService/DeleteAmmo").With("itemId", itemId).With("remainingQuantity", remainingQuantity)
                .With("roomId", roomId).With("targetItemDesignString", targetItemDesignString), endAction);

    /// <summary>
    /// Gives away a single unit. The quantity in the request and the deduction from the local stack
    /// are both fixed at 1, and have to be changed together.
    /// </summary>
    public void GiftItem(int itemId, int userId, Action<QVServerMessage?>? endAction) =>
        Call("/ItemService/GiftItem").With("itemId", itemId).With("toUserId", userId).With("quantity", 1)
            .CheckedByLogin().Token().Post().Then(() => Ship?.GetItemByItemId(itemId)?.Quantity -= 1).Send(endAction);

    /// <summary>
    /// The request carries the name as it was typed, and only the local copy is trimmed: " Rex " is
    /// sent with its spaces, but shown as "Rex".
    /// </summary>
    public void UseRenameItem(int itemId, int characterId, string newName, Action<QVServerMessage?>? endAction) =>
        Call("/ItemService/ActivateRenameItem").With("itemId", itemId).With("characterId", characterId)
            .With("newName", newName).Token().Post().Then(() =>
            {
                // The server keeps colours in names for members only.
                if (CharacterManager.Instance.GetCharacterByID(characterId) is { } member)
                    member.CharacterName =
                        UserManager.Instance.user.IsVIP ? newName.Trim() : Markup.Uncolored(newName).Trim();
                // One unit is spent for each rename, even if the crew member isn't known here.
                if (Ship?.GetItemByItemId(itemId) is { } used) used.Quantity--;
            }).Send(endAction);

    /// <summary>Repairs spent modules.</summary>
    public void RepairItem(int roomId, int itemId, int quantity, Action<QVServerMessage?>? endAction)
    {
        // Rooms and items are gathered first and handed to TakeRefilled together, since they come
        // in separate parts of the reply.
        var rooms = new List<QVMainRoom>();
        var items = new List<QVItem>();
        // The cost is that of one unit times the quantity: at 50 for one, 3 units cost 150. It is
        // set on a new group, so that the group from the design keeps its own quantity. If the
        // stack, its design or the cost is missing, Costs gets null.
        Call("/ItemService/RepairBrokenModules").With("roomId", roomId).With("itemid", itemId)
            .With("quantity", quantity)
            .Checked(ServerCall.Time, roomId, itemId, quantity, Configuration.ChecksumKey).Token().Post()
            .Costs(Ship?.GetItemByItemId(itemId)?.ItemDesign?.ManufactureCost is { } cost
                ? new QVResourceGroup(cost) { quantity = cost.quantity * quantity }
                : null)
            .ReadList<QVMainRoom>("Rooms", rooms.AddRange).Read<QVMainItem>("Item", items.Add)
            .Then(() => RoomManager.Instance.TakeRefilled(rooms, items)).Send(endAction);
    }

    /// <summary>
    /// Names no item and changes nothing locally. A caller that shows marks for new items has to
    /// update them itself.
    /// </summary>
    public void MarkItemsNotNew(Action<QVServerMessage?>? endAction) =>
        Call("/ItemService/MarkItemsNotNew").Checked(ServerCall.Time, ServerCall.LoginToken, Configuration.ChecksumKey)
            .Token().Post().Send(endAction);

    /// <summary>Asks for one stack of each line of ammunition, with the best design that research has opened.</summary>
    public void FixUnsynchronizedItems(Action<QVServerMessage?, List<QVMainItem>>? endAction)
    {
        // These stacks only go to the callback. None is put into the ship here.
        var items = new List<QVMainItem>();
        // Reports know this call by its misspelled name.
        Call("/ItemService/FixUnsynchronizedItems", "FixUnsychronizedItems").Token().Post()
            .Read<QVMainItem>("Item", items.Add).Send(failure => endAction?.Invoke(failure, items));
    }

    /// <summary>
    /// The shared middle of UseItem and CombineItem. They add their parameters before it, and
    /// attach their readers to the call that it returns.
    /// </summary>
    private static ServerCall Changing(ServerCall call) =>
        call.Checked(ServerCall.Time, Configuration.ChecksumKey).Token().Post();

    /// <summary>
    /// The shared end of DeleteItem and DeleteAmmo, which differ only in address and parameters.
    /// The callback gets the stacks as the reply describes them.
    /// </summary>
    private static void Delete(ServerCall call, Action<QVServerMessage?, List<QVItem>>? endAction)
    {
        var items = new List<QVItem>();
        call.Token().Post()
            .Read<QVMainRoom>("Room", static room =>
            {
                // Only the target stock is copied, so everything else in the known room stays as
                // it is.
                if (Ship?.GetRoomByRoomId(room.RoomId) is QVMainRoom held)
                    held.TargetManufactureString = room.TargetManufactureString;
            })
            .Read<QVMainItem>("Item", items.Add)
            .Unheard(endAction, () => items.ForEach(static item => Ship?.AddItemToShip(item)))
            .Send(failure => endAction?.Invoke(failure, items));
    }
}
