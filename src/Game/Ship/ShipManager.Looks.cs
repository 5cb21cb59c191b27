namespace Quorvane.Game;

/// <summary>Paint, skin and stickers of the hull.</summary>
public partial class ShipManager
{
    public void UpdateShipPaint(int shipId, float brightness, float saturation, float hue, float skinOpacity, Action<QVServerMessage?>? end) =>
        Look("/ShipService/CustomiseShip3", shipId).Field("brightnessValue", brightness).Field("saturationValue", saturation).Field("hueValue", hue)
            .Field("skinOpacityValue", skinOpacity).Field("accessToken", Login.AccessToken).Root(_ =>
            {
                // Else the next view of the ship shows the old paint, and the next change sends it back.
                if (PlayerShip is not { } ship || ship.ShipId != shipId) return;
                (ship.BrightnessValue, ship.SaturationValue, ship.HueValue, ship.SkinOpacityValue) = (brightness, saturation, hue, skinOpacity);
            }).Send(end);

    /// <param name="skinItemDesignId">0 takes it off.</param>
    public void UpdateShipSkin(int shipId, int skinItemDesignId, Action<QVServerMessage?>? end) =>
        Look("/ShipService/UpdateShipSkin", shipId).Field("skinItemDesignId", skinItemDesignId).Field("accessToken", Login.AccessToken).Send(end);

    public void UpdateShipStickers(int shipId, string stickerString, Action<QVServerMessage?>? end) =>
        Look("/ShipService/UpdateShipStickers", shipId).Field("stickerString", stickerString).Field("accessToken", Login.AccessToken).Send(end);

    private ServerCall Look(string path, int shipId) => Call(path).Field("shipId", shipId);
}
