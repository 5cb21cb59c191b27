namespace Quorvane.Game;

/// <summary>Paint, skin and stickers of the hull.</summary>
public partial class ShipManager
{
    public void UpdateShipStickers(int shipId, string stickerString, DownloadDelegate? done = null) =>
        Call("/ShipService/UpdateShipStickers").Field("shipId", shipId).Field("stickerString", stickerString).Field("accessToken", Login.AccessToken).Send(done);
}
