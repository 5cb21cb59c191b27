using Quorvane.Game;

namespace Quorvane.Server.Tests;

internal static partial class Guards
{
    private const string CantBecome = "Your ship can't become this one.", NotYourSkin = "This skin isn't yours.";

    private static readonly Guard[] ship =
    [
        new(ShipActions.SpeedUpUpgrade, "This isn't yours.", static ask => new { Friend(ask).Ship.ShipId }),
        new(ShipActions.UpgradeShip, Unmet, static ask =>
        {
            (ask.Ship.ShipDesignId, ask.Player.Trophy) = (3, 0);
            return new { shipDesignId = 4 };
        }),
        new(ShipActions.TransformShip, CantBecome, static ask =>
        {
            ask.Ship.ShipDesignId = 1;
            return new { shipDesignId = 2 };
        }),
        new(ShipLayoutActions.LoadLayout, "This layout is for another ship.", static ask =>
            Layout(ask, static layout => layout.ShipDesignId = 1)),
        new(ShipLayoutActions.LoadLayout, "Ship is currently under construction.", static ask =>
        {
            (ask.Ship.UpgradeShipDesignId, ask.Ship.UpgradeStartDate) = (5, ask.Now);
            return Layout(ask);
        }),
        new(ShipLayoutActions.LoadLayout, "This layout doesn't fit your rooms any more.", static ask =>
            Layout(ask, layout => layout.Xml =
                $"<Layout><Room RoomId='{Room(ask, RoomType.Carrier).RoomId}' Row='99' Column='99' /></Layout>")),
        new(ShipLookActions.UpdateStickers,
            "You can't place anymore Stickers as you have reached the current maximum limit.", static ask => new
            {
                ask.Ship.ShipId, stickerString = string.Join('|', Enumerable.Repeat("80@0-0-1", 100))
            }),
        new(SkinActions.Wear, Unmet, static ask =>
        {
            ask.Save(new UserSkin { UserId = ask.PlayerId, SkinSetId = 1 });
            ask.Item(30).Quantity = 0;
            return new { skinType = SkinType.AndroidSkin, id = ask.Item(30).ItemId, skinId = 12003, skinSetId = 1 };
        }),
        new(SkinActions.Wear, "This skin doesn't fit.", static ask =>
        {
            ask.Save(new UserSkin { UserId = ask.PlayerId, SkinSetId = 1 });
            return new { skinType = SkinType.MissileSkin, id = ask.Item(60).ItemId, skinId = 12001, skinSetId = 1 };
        }),
        new(SkinActions.Wear, "This room can't be upgraded now.", static ask =>
        {
            Build(Room(ask, RoomType.Carrier), ask);
            return new
            {
                skinType = SkinType.RoomSkin, id = Room(ask, RoomType.Carrier).RoomId, skinId = 0, skinSetId = 0
            };
        }),
        new(SkinActions.WearAll, NotYourSkin, static ask => new { id = Room(ask, RoomType.Missile).RoomId, skinSetId = 1 }),
        new(SkinActions.Purchase, Unmet, static ask =>
        {
            ask.Ship.ShipDesignId = 1;
            return new { skinSetId = 2 };
        }),
    ];

    /// <summary>Restores a layout that the player has saved.</summary>
    private static object Layout(Ask ask, Action<ShipLayout>? change = null)
    {
        var layout = new ShipLayout { ShipDesignId = ask.Ship.ShipDesignId, Xml = "<Layout />" };
        change?.Invoke(layout);
        ask.Save(layout);
        return new { layout.ShipLayoutId };
    }
}
