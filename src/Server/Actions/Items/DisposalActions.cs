/*
 * Takes items off the player's stacks without using them for their effect: thrown away, recycled
 * into stardust or sent to another player by letter. Delete and DeleteAmmo share Discard, which
 * works out how many pieces go and reports what changed. The pieces are taken by Items.Spend,
 * which refuses more than the available quantity and saves the stack.
 */
using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>Throwing away, recycling and giving away.</summary>
internal static class DisposalActions
{
    private const int GiftsPerDay = 10;

    [Action("/ItemService/DeleteItem3")]
    public static Reply Delete(Ask ask) => new Reply().Add(Discard(ask));

    /// <summary>Throws ammunition away, and takes care that its room doesn't rebuild it.</summary>
    [Action("/ItemService/DeleteAmmo", Right = nameof(AlliancePermissions.canDiscardAmmo))]
    public static Reply DeleteAmmo(Ask ask)
    {
        // The room and the kind of item are checked before Discard, so a refusal here leaves the
        // stack as it was.
        var room = Rooms.Named(ask);
        if (!Items.Named(ask).ItemDesign!.IsAmmo) throw new Refusal("This can't be used here.");
        var items = Discard(ask);
        AmmunitionActions.SetTarget(ask);
        return new Reply { room }.Add(items);
    }

    [Action("/ItemService/GiftItem")]
    public static Reply Gift(Ask ask)
    {
        ask.CheckByLogin();
        var (item, receiver) = (Items.Named(ask), ask.Int("toUserId"));
        if (!item.ItemDesign!.HasFlag(ItemDesignFlagType.Giftable) || receiver == ask.PlayerId)
            throw new Refusal("This can't be given away.");
        // A player who has blocked the giver can't be found by them.
        if (ask.World.All<QVShip>(receiver).Count == 0 || FriendActions.HasBlocked(ask, receiver, ask.PlayerId))
            throw new Refusal("This player can't be found.");
        // A captain of the world never opens letters: the gift would be lost.
        if (ask.World.Captains.Find(receiver) != null) throw new Refusal("This captain doesn't accept gifts.");
        if (!Market.IsTrusted(ask, ask.Player))
            throw new Refusal(
                "Only captains who have at least {0} trophies and have played for {1} days can send gifts.")
            { Filling = [ask.World.Designs.Settings.MinTrophiesForVorazirTrading, Market.DaysUntilTrust] };
        // Comes after the refusals above, so a gift that they turn down never reaches the daily
        // limit.
        ask.Limit("GiftItem", GiftsPerDay);
        // Spend throws if no piece is available, and then no letter is written. Packed reads only
        // the design and the bonus, so the lowered quantity doesn't matter to it.
        Items.Spend(ask, item, count: 1);
        Messages.Letter(ask, receiver, "A gift from {0}.",
            Items.Packed(item, count: 1).ConvertCurrencyTypeToStringFormat(), [Messages.NameOf(ask, ask.Player)]);
        return [];
    }

    private static List<QVItem> Discard(Ask ask)
    {
        // The request names what should stay, not what should go: with 10 held and 3 remaining, 7
        // are taken. Keeping the whole stack or more is refused, so the count is at least 1.
        var (item, remaining) = (Items.Named(ask), ask.Int("remainingQuantity"));
        if (remaining < 0 || remaining >= item.Quantity) throw new Refusal("You have no more of this item.");
        var count = item.Quantity - remaining;
        Items.Spend(ask, item, count);
        ask.Count(ObjectiveType.EjectItems, count);
        var design = item.ItemDesign!;
        if (!design.BecomesStardust || Designs.Find<ItemDesign>(ItemDesign.Stardust) is not { } dust) return [item];
        ask.Count(ObjectiveType.RecycleItemCount, count);
        // Seven pieces with a StardustValue of 5 bring 35 dust. The reply holds the reduced stack
        // as well as the dust's stack, because both have changed.
        return [item, .. ask.Receive(dust, checked(count * design.StardustValue))];
    }
}
