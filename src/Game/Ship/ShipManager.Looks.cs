using System.Runtime.CompilerServices;

namespace Quorvane.Game;

/// <summary>
/// Paint, skin and stickers of the hull. The record takes them over with the answer, even if the panel is gone by then.
/// </summary>
public partial class ShipManager
{
    public void UpdateShipPaint(int shipId, float brightness, float saturation, float hue, float skinOpacity,
        Action<QVServerMessage?>? end) =>
            Look("/ShipService/CustomiseShip3", shipId, call => call.Field("brightnessValue", brightness)
                .Field("saturationValue", saturation).Field("hueValue", hue).Field("skinOpacityValue", skinOpacity),
                ship => (ship.BrightnessValue, ship.SaturationValue, ship.HueValue,
                    ship.SkinOpacityValue) = (brightness, saturation, hue, skinOpacity), end);

    /// <param name="skinItemDesignId">0 takes it off.</param>
    public void UpdateShipSkin(int shipId, int skinItemDesignId, Action<QVServerMessage?>? end) =>
        Look("/ShipService/UpdateShipSkin", shipId, call => call.Field("skinItemDesignId", skinItemDesignId),
            ship => ship.SkinItemDesignId = skinItemDesignId, end);

    public void UpdateShipStickers(int shipId, string stickerString, Action<QVServerMessage?>? end) =>
        Look("/ShipService/UpdateShipStickers", shipId, call => call.Field("stickerString", stickerString),
            ship => ship.StickerString = stickerString, end);

    private void Look(string path, int shipId, Func<ServerCall, ServerCall> values, Action<QVMainShip> take,
        Action<QVServerMessage?>? end, [CallerMemberName] string action = "") =>
            values(Call(path, action).Field("shipId", shipId)).Token().Root(_ =>
            {
                if (PlayerShip is { } ship && ship.ShipId == shipId) take(ship);
            }).Send(end);
}
