/*
 * Activate runs the effects of ItemEffects, and Consume those of CrewEffects on one crew member.
 * Both check the request first, then take the items with Items.UseUp, which also counts them for
 * tasks, and only then run the effect. Activate returns the reply that the effect has filled,
 * while Consume saves the member and returns it.
 */
using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>
/// Using items up. The game takes the used ones off their stack by itself, and adds premium currency from the result;
/// everything else that changes is in the reply.
/// </summary>
internal static class UseActions
{
    [Action("/ItemService/ActivateItem4", Right = nameof(AlliancePermissions.canView))]
    public static Reply Activate(Ask ask)
    {
        ask.CheckByTime();
        var (item, count) = (Items.Named(ask), ask.Int("quantity"));
        var design = item.ItemDesign!;
        if (!ItemEffects.All.TryGetValue(design.ItemSubType, out var effect))
            throw new Refusal("This can't be used here.", ErrorCode.Warning);
        // A count of 1 passes for every design. Zero or a negative count can pass here if the
        // design allows many, but UseUp refuses it.
        if (count != 1 && (!design.CanOpenMany || count > ItemDesign.MaxOpened))
            throw new Refusal("You can't use that many at once.", ErrorCode.Warning);
        // Comes before the effect, so that goods landing on the same stack are added to the
        // lowered quantity.
        Items.UseUp(ask, item, count);
        var use = new ItemUse(ask, item, design, count, ask.Int("targetId", 0));
        effect(use);
        // Lists the goods noted in Given, separated by bars; the text is empty if the effect noted
        // none.
        return use.Reply.With("result",
            string.Join('|', use.Given.Select(static reward => reward.ConvertCurrencyTypeToStringFormat())));
    }

    [Action("/ItemService/ConsumeItem2")]
    public static Reply Consume(Ask ask)
    {
        var item = Items.Named(ask);
        var count = ask.Int("quantity");
        var id = ask.Int("characterId");
        ask.Check(ask.Time, item.ItemId, count, id, Configuration.ChecksumKey);
        var member = ask.Ship.QVMainCharacters.FirstOrDefault(member => member.CharacterId == id);
        // A member who isn't found is null and fails the first test. The effect is looked up last,
        // and all of this happens before anything is spent.
        if (member is not { IsOwnedByPlayer: true } || !member.CanConsumeItem(item)
            || !CrewEffects.All.TryGetValue(item.ItemDesign!.ItemSubType, out var effect))
            throw new Refusal("This can't be used here.");
        if (count != 1 && !item.ItemDesign.IsXPBook) throw new Refusal("You can't use that many at once.");
        Items.UseUp(ask, item, count);
        effect(ask, member, item.ItemDesign, count);
        // The effects change the member only in memory, so this save has to follow them.
        ask.Save(member);
        return new Reply { member };
    }
}
