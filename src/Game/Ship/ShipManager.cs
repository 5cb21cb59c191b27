using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>The player's ship, and all calls about ships.</summary>
public partial class ShipManager : SingletonManager<ShipManager>
{
    /// <summary>Null before the player has one.</summary>
    public QVMainShip? PlayerShip { get; private set; }

    /// <summary>A place for a second ship. The game itself never has one.</summary>
    public QVShip? TestPlayerShip { get; set; }

    public void ResetPlayerShip(QVMainShip? ship) => PlayerShip = ship;

    /// <summary>Rooms and crew have new records, which their scene objects have to take.</summary>
    [NotCopied] public Signal Renewed { get; } = new();

    /// <summary>Takes over what a battle has left of the ship.</summary>
    public void TakeNewest(QVMainShip newest)
    {
        if (PlayerShip is not { } ship) return;
        ship.AddDataFromShip(newest);
        ship.InitializeShip();
        Renewed.Raise();
    }

    public override void ClearData()
    {
        PlayerShip = null;
        shipLayouts.Clear();
        shipLayoutsDownloaded = false;
    }

    public override void PlayerDataArrived()
    {
        if (PlayerShip is not { } ship) return;
        var user = UserManager.Instance.user;
        ship.AllianceId = user.AllianceId;
        ship.AllianceName = user.AllianceName;
        ship.AllianceSpriteId = user.AllianceSpriteId;
        ship.InitializeShip();
    }

    /// <summary>
    /// Fetches the player's own ship with everything in it, and replaces the present one. Another player's id would
    /// make that ship the player's: the other overload only reads it.
    /// </summary>
    public void DownloadShip(int userId, DownloadDelegate? done = null) =>
        CallShip(userId).Prepare("Ship", static xml =>
        {
            var ship = ParseShip<QVMainShip>(xml);
            return () => Instance.ResetPlayerShip(ship);
        }).Send(done);

    /// <summary>A new player's first ship.</summary>
    public void ChooseShip(GenderType gender, RaceType race, int shipDesignId, DownloadDelegate? done = null) =>
        Call("/ShipService/ChooseShip2").Field("genderType", (int)gender).Field("raceType", (int)race)
            .Field("shipDesignId", shipDesignId).Token()
            .Read<QVUser>("User", UserManager.Instance.TakeNewest)
            .Read<QVMainShip>("Ship", ship =>
            {
                ship.ReadMask();
                ResetPlayerShip(ship);
            }).Send(done);

    /// <summary>Reads a ship with its cells.</summary>
    public static T ParseShip<T>(string xml) where T : QVShip
    {
        var ship = QVObject.Deserialize<T>(xml);
        ship.ReadMask();
        return ship;
    }

    private ServerCall CallShip(int userId) => Call("/ShipService/GetShipByUserId", "GetShipByUserId")
        .With("userId", userId).Token().With("clientDateTime", SharedManager.CurrentTime());
}
