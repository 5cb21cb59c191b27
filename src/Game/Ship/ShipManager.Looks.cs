/*
 * Sends changes of the hull's looks to the server and, in the call's Then step, writes the same
 * values into the player's ship. That step finds the ship anew through Own, because PlayerShip can
 * be replaced or cleared while the request is under way.
 */
namespace Quorvane.Game;

/// <summary>
/// Paint, skin and stickers of the hull. The record takes them over with the answer, even if the panel is gone by then.
/// </summary>
public partial class ShipManager
{
    public void UpdateShipPaint(int shipId, float brightness, float saturation, float hue, float skinOpacity,
        Action<QVServerMessage?>? end) =>
            Call("/ShipService/CustomiseShip3").Field("shipId", shipId).Field("brightnessValue", brightness)
                .Field("saturationValue", saturation).Field("hueValue", hue).Field("skinOpacityValue", skinOpacity)
                .Token()
                .Then(() =>
                {
                    // If the player's ship is no longer the one that was painted, the values are
                    // dropped here.
                    if (Own(shipId) is not { } ship) return;
                    ship.BrightnessValue = brightness;
                    ship.SaturationValue = saturation;
                    ship.HueValue = hue;
                    ship.SkinOpacityValue = skinOpacity;
                })
                .Send(end);

    /// <param name="skinItemDesignId">0 takes it off.</param>
    public void UpdateShipSkin(int shipId, int skinItemDesignId, Action<QVServerMessage?>? end) =>
        Call("/ShipService/UpdateShipSkin").Field("shipId", shipId).Field("skinItemDesignId", skinItemDesignId).Token()
            .Then(() => Own(shipId)?.SkinItemDesignId = skinItemDesignId).Send(end);

    public void UpdateShipStickers(int shipId, string stickerString, Action<QVServerMessage?>? end) =>
        Call("/ShipService/UpdateShipStickers").Field("shipId", shipId).Field("stickerString", stickerString).Token()
            .Then(() => Own(shipId)?.StickerString = stickerString).Send(end);

    /// <summary>
    /// Null for a foreign id, and also without a ship, since a missing ShipId equals no number.
    /// </summary>
    private QVMainShip? Own(int shipId) => PlayerShip?.ShipId == shipId ? PlayerShip : null;
}
