namespace Quorvane.Game;

/// <summary>Members that the game doesn't use, kept for their names.</summary>
public partial class ShipManager
{
    /// <summary>Ships that a star's defence would build. No table brings any.</summary>
    public static List<ShipBuildDesign> GetShipBuildDesignList() => [.. Designs.All<ShipBuildDesign>()];
    public static ShipBuildDesign? GetShipBuildDesignById(int id) => Designs.Find<ShipBuildDesign>(id);

    public static int GetHighestShipDesignGrids() =>
        (int)Highest(static design => design.TotalType1Grids + design.TotalType2Grids);

    public void InspectShipByShipId(int shipId, bool isAllianceStarbase,
        QVSDownloadObjectCompletionHandler<InspectData>? handler) =>
            Inspect(isAllianceStarbase ? "/ShipService/InspectStarbaseViaShipId" : "/ShipService/InspectShipViaShipId",
                "shipId", shipId, handler);

    /// <summary>Reads the ship of any player.</summary>
    public void DownloadShip(QVSDownloadObjectCompletionHandler<QVShip>? handler, int userId)
    {
        QVMainShip? found = null;
        CallShip(userId).Prepare("Ship", xml =>
        {
            var ship = ParseShip<QVMainShip>(xml);
            return () => found = ship;
        }).Send((message, success, code) => handler?.Invoke(found, message, success, code));
    }
}
