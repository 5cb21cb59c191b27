namespace Quorvane.Game;

/// <summary>The player's ship, and all calls about ships.</summary>
public partial class ShipManager : SingletonManager<ShipManager>
{
    /// <summary>None before the player has one.</summary>
    public QVMainShip? PlayerShip { get; private set; }

    public void ResetPlayerShip(QVMainShip? ship) => PlayerShip = ship;

    /// <summary>The player's own ship with all that lies in it.</summary>
    public void DownloadShip(int userId, DownloadDelegate? done = null) =>
        Call("/ShipService/GetShipByUserId").With("userId", userId).Token().With("clientDateTime", SharedManager.CurrentTime())
            .Read<QVMainShip>("Ship", ResetPlayerShip).Send(done);

    /// <summary>A new player's first ship.</summary>
    public void ChooseShip(GenderType gender, RaceType race, int shipDesignId, DownloadDelegate? done = null) =>
        Call("/ShipService/ChooseShip2").Field("genderType", (int)gender).Field("raceType", (int)race).Field("shipDesignId", shipDesignId).Field("accessToken", Login.AccessToken)
            .Read<QVMainShip>("Ship", ResetPlayerShip).Send(done);
}
