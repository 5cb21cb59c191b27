using Quorvane.Game;

namespace Quorvane.Server.Tests;

internal static partial class Guards
{
    private const string UnusableHere = "This can't be used here.", TooMany = "You can't use that many at once.", NoMore =
        "You have no more of this item.";

    private static readonly Guard[] items =
    [
        new(CombineActions.Combine, "This can't be made.",
            static _ => new { itemDesignId = 61, quantity = -1, itemIds = "" }),
        new(CombineActions.Combine, Unmet, static ask =>
        {
            ask.Ship.ShipDesignId = 1;
            return new { itemDesignId = 10012, quantity = 1, itemIds = "" };
        }),
        new(CombineActions.Combine, "Choose as many as it takes.",
            static ask => new { itemDesignId = 61, quantity = 1, itemIds = $"{ask.Item(60).ItemId}" }),
        new(CombineActions.Repair, "This can't be repaired.",
            static ask => new { Given(ask, 58).ItemId, quantity = -1, roomId = 0 }),
        new(DisposalActions.Gift, "This can't be given away.",
            static ask => new { ask.Item(70).ItemId, toUserId = Friend(ask).PlayerId }),
        new(ItemActions.Rename, UnusableHere,
            static ask => new { ask.Item(60).ItemId, Crew(ask)[0].CharacterId, newName = "Tilly" }),
        new(ItemActions.Wish, "This can't be wished for.",
            static ask => new { ask.Item(70).ItemId, wishlistString = "", userWishlistId = 0 }),
        new(UseActions.Activate, UnusableHere,
            static ask => new { Given(ask, 398).ItemId, quantity = 1, targetId = ask.Item(60).ItemId }),
        new(UseActions.Activate, "This store is full.", static ask => new { Given(ask, 381).ItemId, quantity = 1 }),
        new(UseActions.Activate, "This room is already finished.",
            static ask => new { Given(ask, 75).ItemId, quantity = 1, targetId = Room(ask, RoomType.Reactor).RoomId }),
        new(UseActions.Activate, "You are not currently researching anything!",
            static ask => new { Given(ask, 394).ItemId, quantity = 1 }),
        new(UseActions.Activate, "You have reached today's limit.", static ask =>
        {
            ask.Player.SituationOccurrencesString =
                string.Join('|', Designs.All<SituationDesign>().Select(static design => $"situation:{design.SituationDesignId}x9"));
            return new { ask.Item(391).ItemId, quantity = 1 };
        }),
        new(UseActions.Activate, FullShip, static ask =>
        {
            FillShip(ask);
            return new { ask.Item(400).ItemId, quantity = 1 };
        }),
        new(UseActions.Activate, NoMore, static ask => new { Given(ask, 10002).ItemId, quantity = -1 }),
        new(UseActions.Consume, UnusableHere, static ask =>
        {
            Guest(ask).HpImprovement = 1;
            return new { Given(ask, 379).ItemId, quantity = 1, Crew(ask)[0].CharacterId };
        }),
        new(UseActions.Consume, TooMany, static ask =>
        {
            Crew(ask)[0].HpImprovement = 1;
            return new { Given(ask, 379).ItemId, quantity = 2, Crew(ask)[0].CharacterId };
        }),
    ];

    /// <summary>Some of an item.</summary>
    private static QVItem Given(Ask ask, int itemDesignId) =>
        ask.Give(new QVResourceGroup(CurrencyType.Item, 3, itemDesignId))[0];
}
