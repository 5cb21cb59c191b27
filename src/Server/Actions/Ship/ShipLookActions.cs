/*
 * Changes how a ship looks from outside: colours, skin and stickers. Each action hands Change the
 * research it needs and a callback that checks the request's values and sets them on the ship.
 * Change finds the named ship, checks the research, runs the callback and saves, so a refusal
 * inside the callback ends the call before the save.
 */
using Quorvane.Game;

namespace Quorvane.Server;

internal static class ShipLookActions
{
    /// <summary>The farthest place of a sticker: no ship is larger, in its own pixels.</summary>
    private const float MaxStickerOffset = 5000;

    [Action("/ShipService/CustomiseShip3", Right = nameof(AlliancePermissions.canPaint))]
    public static Reply Paint(Ask ask) => Change(ask, ResearchDesignType.Paint, ship =>
    {
        ship.BrightnessValue = Value(ask, "brightnessValue", -0.1f, 0.1f);
        ship.SaturationValue = Value(ask, "saturationValue", -1, 1);
        ship.HueValue = Value(ask, "hueValue", 0, 1);
        ship.SkinOpacityValue = Value(ask, "skinOpacityValue", 0, 1);
    });

    /// <summary>Changes the ship's skin; 0 takes it off.</summary>
    [Action("/ShipService/UpdateShipSkin", Right = nameof(AlliancePermissions.canPaint))]
    public static Reply UpdateSkin(Ask ask) => Change(ask, ResearchDesignType.Paint, ship =>
    {
        var skin = ask.Int("skinItemDesignId");
        // Skipped for 0, which names no item and so can't be owned.
        if (skin != 0) CheckOwned(ask, skin, ItemSubType.ShipSkin, count: 1);
        ship.SkinItemDesignId = skin;
    });

    /// <summary>
    /// Changes the ship's stickers: no more of one than the player owns, and no more in all than the research allows.
    /// </summary>
    [Action("/ShipService/UpdateShipStickers", Right = nameof(AlliancePermissions.canPaint))]
    public static Reply UpdateStickers(Ask ask) => Change(ask, ResearchDesignType.StickerCapacity, ship =>
    {
        var text = ask.Text("stickerString", "");
        var stickers = StickerText.CanRead(text) ? StickerText.Read(text) : throw Unreadable();
        // The larger distance of the two axes decides: a sticker at (-5001, 0) is refused, one at
        // exactly 5000 on either side passes.
        if (stickers.Exists(static sticker =>
                Math.Max(Math.Abs(sticker.xPos), Math.Abs(sticker.yPos)) > MaxStickerOffset))
            throw Unreadable();
        Refusal.If(QVShip.StickerObstacle(stickers.Count));
        // Stickers are grouped by design, so three stickers with two alike need two owned of the
        // one and one of the other.
        foreach (var (design, count) in stickers.CountBy(static sticker => sticker.itemDesignId))
            CheckOwned(ask, design, ItemSubType.Sticker, count);
        ship.UsedStickers = stickers;

        static Refusal Unreadable() => new("These stickers can't be read.");
    });

    private static Reply Change(Ask ask, ResearchDesignType needed, Action<QVMainShip> change)
    {
        var ship = Ships.Named(ask);
        if (ResearchManager.GetHighestCompletedResearchOfType(needed) == null)
            throw new Refusal("Requirements not met.");
        change(ship);
        ask.Save(ship);
        return [];
    }

    private static void CheckOwned(Ask ask, int itemDesignId, ItemSubType kind, int count)
    {
        // An unknown design gives null here, which differs from any kind and is refused like an
        // item of the wrong kind.
        if (Designs.Find<ItemDesign>(itemDesignId)?.ItemSubType != kind
                || ask.Ship.GetItemCountByItemDesignId(itemDesignId) < count)
            throw new Refusal("This isn't yours.");
    }

    private static float Value(Ask ask, string field, float lowest, float highest)
    {
        // Both ends of the range are allowed. Written as a test for being inside, it also refuses
        // NaN, for which both comparisons are false.
        var value = ask.Float(field);
        return value >= lowest && value <= highest ? value : throw new Refusal("This colour is out of range.");
    }
}
