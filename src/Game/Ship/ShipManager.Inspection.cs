/*
 * Fetches another player's ship and user from the server and hands both over as one InspectData.
 * The public methods only choose path, fields and price; the generic Inspect adds the reading of
 * the reply and sends the call. The results stay in that InspectData, so PlayerShip is not
 * replaced.
 */
namespace Quorvane.Game;

/// <summary>Looking at other players' ships.</summary>
public partial class ShipManager
{
    /// <summary>The research that lets the player scan opponents.</summary>
    public const int ScanResearch = 9;

    public void InspectShipByUserId(int userId, bool isAllianceStarbase,
        QVSDownloadObjectCompletionHandler<InspectData>? handler) =>
            Inspect(isAllianceStarbase ? "/ShipService/InspectStarbase" : "/ShipService/InspectShip2", "userId", userId,
                handler);

    /// <summary>A paid look at the opponent before a battle.</summary>
    public void ScanShip<T>(int inspectedUserId, int battleId, bool isTournament,
        QVSDownloadObjectCompletionHandler<InspectData>? handler) where T : QVShip =>
            Inspect<T>(Call("/ShipService/ScanShip4").With("battleId", battleId)
                .Field("inspectedUserId", inspectedUserId).Field("isTournament", isTournament)
                .Token().Timeout(seconds: 30).Costs(Prices.Scan.ToVorazirObject()), handler);

    /// <summary>
    /// Both paths share the action name InspectShip, and a starbase is read as a QVMainShip too.
    /// </summary>
    private void Inspect(string path, string field, int id, QVSDownloadObjectCompletionHandler<InspectData>? handler) =>
        Inspect<QVMainShip>(Call(path, "InspectShip").With(field, id).Token(), handler);

    /// <summary>
    /// User and ship arrive through separate readers, so data is filled piece by piece and either
    /// part can still be null when Send's callback runs.
    /// </summary>
    private static void Inspect<T>(ServerCall call, QVSDownloadObjectCompletionHandler<InspectData>? handler)
        where T : QVShip
    {
        var data = new InspectData();
        call.Read<QVUser>("User", user => data.user = user)
            .Prepare("Ship", xml =>
            {
                // Parsed before the returned action exists, so a ship that fails to parse leaves
                // data without ship and shipXML.
                var ship = ParseShip<T>(xml);
                return () =>
                {
                    data.ship = ship;
                    data.shipXML = xml;
                };
            })
            .ReadText("UserFleetCollections", UserManager.Instance.ParseUserFleetCollections)
            .Send((message, success, code) =>
            {
                // The ship shows the fleet in which its owner is now.
                if (data is { user: { } owner, ship: { } ship })
                {
                    ship.AllianceId = owner.AllianceId;
                    ship.AllianceName = owner.AllianceName;
                    ship.AllianceSpriteId = owner.AllianceSpriteId;
                }
                // Runs after the alliance has been copied, so the handler sees the finished ship.
                // On failure it gets null, even if parts had been read.
                handler?.Invoke(success ? data : null, message, success, code);
            });
    }
}
