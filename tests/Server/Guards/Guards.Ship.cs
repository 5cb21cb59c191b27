/*
 * Lists refused requests about the ship itself: its upgrades, saved layouts, stickers and skins.
 * Most rows change the ship's design or its pending upgrade and then ask for something that no
 * longer agrees with it. Layout and Wear also save a record before they return the body, so that
 * the request names something the player really has. BeginWork and Shrink serve these rows as they
 * do those about rooms.
 */
using Quorvane.Game;

namespace Quorvane.Server.Tests;

internal static partial class Guards
{
    /// <summary>
    /// In the upgrade rows the starting design matters. Design 4 is refused as a wrong step from
    /// the ship's usual design, but from design 3 the refusal comes from a running upgrade or from
    /// having no trophies.
    /// </summary>
    private static readonly Guard[] ship =
    [
        new(ShipActions.SpeedUpUpgrade, "This isn't yours.", static ask => new { Friend(ask).Ship.ShipId }),
        new(ShipActions.UpgradeShip, "Your ship is already being upgraded.", static ask =>
        {
            (ask.Ship.ShipDesignId, ask.Ship.UpgradeShipDesignId, ask.Ship.UpgradeStartDate) = (3, 4, ask.Now);
            return new { shipDesignId = 4 };
        }),
        new(ShipActions.UpgradeShip, "Your ship can't become this one.", static _ => new { shipDesignId = 4 }),
        new(ShipActions.UpgradeShip, "Requirements not met.", static ask =>
        {
            (ask.Ship.ShipDesignId, ask.Player.Trophy) = (3, 0);
            return new { shipDesignId = 4 };
        }),
        // That would be an upgrade.
        new(ShipActions.TransformShip, "Your ship can't become this one.", static ask =>
        {
            // The ship has to be smaller than design 2 for this to count as an upgrade and not as
            // a change of look.
            Shrink(ask);
            return new { shipDesignId = 2 };
        }),
        new(ShipLayoutActions.SaveLayout, "A name must have {0} to {1} characters.",
            static ask => new { ask.Ship.ShipId, shipLayoutId = 0, shipLayoutName = "" }),
        new(ShipLayoutActions.LoadLayout, "This layout is for another ship.", static ask =>
        {
            // Saved before the ship shrinks, because Layout records the design that the ship has
            // at that moment. In the other order layout and ship would agree, and nothing would be
            // refused for the mismatch.
            var layout = Layout(ask, "<Layout />");
            Shrink(ask);
            return layout;
        }),
        new(ShipLayoutActions.LoadLayout, "Ship is currently under construction.", static ask =>
        {
            (ask.Ship.UpgradeShipDesignId, ask.Ship.UpgradeStartDate) = (5, ask.Now);
            return Layout(ask, "<Layout />");
        }),
        new(ShipLayoutActions.LoadLayout, "This layout doesn't fit your rooms any more.", static ask =>
            Layout(ask, $"<Layout><Room RoomId='{ask.Ship.QVMainRooms[0].RoomId}' Row='99' Column='99' /></Layout>")),
        new(ShipLookActions.UpdateStickers,
            "You can't place anymore Stickers as you have reached the current maximum limit.", static ask => new
            {
                ask.Ship.ShipId, stickerString = string.Join('|', Enumerable.Repeat("80@0-0-1", 100))
            }),
        new(SkinActions.Wear, "Requirements not met.", static ask =>
        {
            var android = Item(ask, "Deck Guard");
            // The item's record stays and only its quantity drops to zero, so the request still
            // carries a valid ItemId. Wear gives the player the skin set, which leaves the missing
            // item as the reason.
            android.Quantity = 0;
            return Wear(ask, SkinType.AndroidSkin, android.ItemId);
        }),
        new(SkinActions.Wear, "This skin doesn't fit.",
            static ask => Wear(ask, SkinType.MissileSkin, Item(ask, "Scrap Alloy").ItemId)),
        new(SkinActions.Wear, "This room can't be upgraded now.", static ask =>
        {
            // The request has to name the room that is being upgraded, so both lines take the
            // carrier.
            BeginWork(ask, Room(ask, RoomType.Carrier));
            return new { skinType = SkinType.RoomSkin, id = Room(ask, RoomType.Carrier).RoomId, skinId = 0 };
        }),
        new(SkinActions.WearAll, "This skin isn't yours.",
            static ask => new { id = Room(ask, RoomType.Missile).RoomId, skinSetId = 1 }),
        new(SkinActions.Purchase, "Requirements not met.", static ask =>
        {
            Shrink(ask);
            return new { Designs.All<SkinSet>().First(static set => set.SkinSetName == "Iron Reef").SkinSetId };
        }),
    ];

    /// <summary>Restores a layout that the player has saved.</summary>
    private static object Layout(Ask ask, string xml)
    {
        var layout = new ShipLayout { ShipDesignId = ask.Ship.ShipDesignId, Xml = xml };
        // The id is read only after saving, since nothing here sets it earlier.
        ask.Save(layout);
        return new { layout.ShipLayoutId };
    }

    /// <summary>Puts the first skin of a type on something. The player owns its set.</summary>
    private static object Wear(Ask ask, SkinType type, int id)
    {
        // Any skin of the type will do, so the first is taken; First throws if there is none.
        var skin = Designs.All<Skin>().First(skin => skin.SkinType == type);
        // Without this record a request could be refused because the set isn't the player's, which
        // would hide the reason a row is about.
        ask.Save(new UserSkin { UserId = ask.PlayerId, SkinSetId = skin.SkinSetId });
        return new { skinType = type, id, skin.SkinId, skin.SkinSetId };
    }
}
