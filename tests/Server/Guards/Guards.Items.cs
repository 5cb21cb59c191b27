/*
 * Lists item requests that are to be refused, each as a row of action, message and a static
 * function from an Ask to the request's body. The function first changes the player, ship or crew
 * through that Ask when the refusal depends on state, and then returns an anonymous object whose
 * property names are the request's fields. Combine and Use build the two bodies that recur, while
 * rarer ones are written out in their rows.
 */
using Quorvane.Game;

namespace Quorvane.Server.Tests;

internal static partial class Guards
{
    /// <summary>
    /// Nothing is looked up while the array is built, because the lookups sit inside the functions.
    /// They are static and capture nothing, so a row can reach the game's state only through the
    /// Ask it is given.
    /// </summary>
    private static readonly Guard[] items =
    [
        new(CombineActions.Combine, "This can't be made.", static ask => Combine(ask, "Circuit", quantity: -1)),
        new(CombineActions.Combine, "Requirements not met.", static ask =>
        {
            Shrink(ask);
            return Combine(ask, "Patient Slime");
        }),
        new(CombineActions.Combine, "This isn't part of the recipe.",
            static ask => Combine(ask, "Circuit", of: "Supply Crate")),
        new(CombineActions.Combine, "Choose as many as the recipe needs.",
            static ask => Combine(ask, "Circuit", of: "Scrap Alloy")),
        new(CombineActions.Repair, "This can't be repaired.",
            static ask => new { Item(ask, "Torn Sandbags").ItemId, quantity = -1, roomId = 0 }),
        new(DisposalActions.Gift, "This can't be given away.",
            static ask => new { Item(ask, "Supply Crate").ItemId, toUserId = Friend(ask).PlayerId }),
        new(ItemActions.Rename, "This can't be used here.",
            static ask => new { Item(ask, "Scrap Alloy").ItemId, Crew(ask)[0].CharacterId, newName = "Tilly" }),
        new(ItemActions.Wish, "This can't be wished for.",
            static ask => new { Item(ask, "Supply Crate").ItemId, wishlistString = "", userWishlistId = 0 }),
        new(UseActions.Activate, "This can't be used here.",
            static ask => Use(ask, "Reforge Kit", on: Item(ask, "Scrap Alloy").ItemId)),
        new(UseActions.Activate, "This store is full.", static ask => Use(ask, "Ore Voucher")),
        new(UseActions.Activate, "This room is already finished.",
            static ask => Use(ask, "Foreman's Whistle", on: Room(ask, RoomType.Reactor).RoomId)),
        new(UseActions.Activate, "You are not currently researching anything!", static ask => Use(ask, "Night Shift")),
        new(UseActions.Activate, "You have reached today's limit.", static ask =>
        {
            // Puts every situation at its daily limit, so the row needn't know which one the item
            // starts. A design with id 12 and limit 3 becomes "situation:12x3", and the entries
            // are joined by '|'.
            ask.Player.SituationOccurrencesString = string.Join('|', Designs.All<SituationDesign>()
                .Select(static design => $"situation:{design.SituationDesignId}x{design.DailyOccurrenceLimit}"));
            return Use(ask, "Bottled Tailwind");
        }),
        new(UseActions.Activate, "Please fire some crew before recruiting new ones.", static ask =>
        {
            FillShip(ask);
            return Use(ask, "Hiring Voucher");
        }),
        new(UseActions.Activate, "You have no more of this item.",
            static ask => Use(ask, "Small Parcel", quantity: -1)),
        new(UseActions.Consume, "This can't be used here.", static ask =>
        {
            Guest(ask).HpImprovement = 1;
            return Use(ask, "Clean Slate");
        }),
        new(UseActions.Consume, "You can't use that many at once.", static ask =>
        {
            // Use names this same crew member, so there is an improvement to undo and the quantity
            // of 2 is what remains to refuse.
            Crew(ask)[0].HpImprovement = 1;
            return Use(ask, "Clean Slate", quantity: 2);
        }),
    ];

    /// <summary>
    /// Finds the recipe through an item's design and names at most one ingredient. Without "of" the
    /// itemIds are empty; with an ingredient whose ItemId is 7 they are "7", which is too few for a
    /// recipe that needs more.
    /// </summary>
    private static object Combine(Ask ask, string name, int quantity = 1, string? of = null) => new
    {
        Item(ask, name).ItemDesignId, quantity, itemIds = of == null ? "" : $"{Item(ask, of).ItemId}"
    };

    /// <summary>Uses an item on something, or gives it to a crew member.</summary>
    private static object Use(Ask ask, string name, int quantity = 1, int on = 0) =>
        new { Item(ask, name).ItemId, quantity, targetId = on, Crew(ask)[0].CharacterId };
}
