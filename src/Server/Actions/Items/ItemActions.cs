/*
 * Lists the player's items and handles the small changes to them: clearing the new mark, renewing
 * ammunition stacks, renaming crew and setting wishes. Items named in a request are found through
 * Items.Named, which refuses those that aren't on the ship. Rename uses its item up, while Wish
 * only stores a choice that Crates.Open reads later through Wishes.Of.
 */
using Quorvane.Game;

namespace Quorvane.Server;

internal static class ItemActions
{
    [Action("/ItemService/ListItemsOfAShip")]
    public static Reply List(Ask ask)
    {
        // Must run before the items are read below, so that the list shows the renewed stacks.
        Ammunition.RenewStacks(ask);
        return new Reply { { "UserWishlists", ask.World.All<UserWishlist>(ask.PlayerId) } }.Add(ask.Ship.QVMainItems);
    }

    [Action("/ItemService/MarkItemsNotNew", Right = nameof(AlliancePermissions.canView))]
    public static Reply MarkSeen(Ask ask)
    {
        ask.Check(ask.Time, ask.LoginToken, Configuration.ChecksumKey);
        foreach (var item in ask.Ship.QVMainItems.Where(static item => item.IsNew))
        {
            // Items that have already been seen are filtered out, so a repeated call saves
            // nothing.
            item.IsNew = false;
            ask.Save(item);
        }
        return [];
    }

    /// <summary>Fixes the ammunition's stacks: one for each line, of the best design that is researched.</summary>
    [Action("/ItemService/FixUnsynchronizedItems", Right = nameof(AlliancePermissions.canView))]
    public static Reply Fix(Ask ask) => new Reply().Add(Ammunition.RenewStacks(ask));

    [Action("/ItemService/ActivateRenameItem")]
    public static Reply Rename(Ask ask)
    {
        var item = Items.Named(ask);
        // An unknown id gives null, which fails the pattern below and is refused just like a
        // member who isn't available.
        var member = ask.Ship.QVMainCharacters.FirstOrDefault(member => member.CharacterId == ask.Int("characterId"));
        if (item.ItemDesign!.ItemSubType != ItemSubType.Rename
                || member is not { IsOwnedByPlayer: true, IsAvailable: true })
            throw new Refusal("This can't be used here.");
        member.CharacterName = PlayerNames.ReadColored(ask, "newName");
        ask.Save(member);
        Items.UseUp(ask, item, count: 1);
        return [];
    }

    /// <summary>Wishes for one of the rewards that the item can bring, or for none.</summary>
    [Action("/UserService/SetWishlist")]
    public static Reply Wish(Ask ask)
    {
        var (item, wish) = (Items.Named(ask), ask.Text("wishlistString"));
        ask.Check(ask.Time, ask.Int("userWishlistId"), item.ItemId, wish, ask.LoginToken, Configuration.ChecksumKey);
        // An empty wish skips the search and clears the choice. Any other text must equal the
        // rewardString of one of the item's contents exactly.
        if (!item.ItemDesign!.CanWishlist
                || wish.Length > 0 && !item.ItemDesign.Content.Exists(reward => reward.rewardString == wish))
            throw new Refusal("This can't be wished for.");
        // Gives a new entry if the player has none for this item. UseCount isn't touched, so
        // changing the wish keeps the draws counted so far.
        var kept = Wishes.Of(ask, item);
        kept.WishlistString = wish;
        ask.Save(kept);
        return new Reply { kept };
    }
}
