using System.Runtime.CompilerServices;

namespace Quorvane.Game;

/// <summary>The next ship, and how it is finished sooner.</summary>
public partial class ShipManager
{
    /// <summary>Changes the hull to one of another level.</summary>
    public void UpgradeShip(int shipDesignId, Action<QVServerMessage?>? end) =>
        Rebuild(Change("/ShipService/UpgradeShip", "shipDesignId", shipDesignId), shipDesignId, end);

    /// <summary>Changes the hull to another one of the same level.</summary>
    public void TransformShip(int shipDesignId, Action<QVServerMessage?>? end) =>
        Rebuild(Change("/ShipService/TransformShip", "shipDesignId", shipDesignId), shipDesignId, end);

    /// <summary>Finishes an upgrade for premium currency. The game then restarts.</summary>
    public void RushShipUpgrade(int shipId, Action<QVServerMessage?>? end) =>
        Change("/ShipService/SpeedUpShipUpgradeUsingCredits2", "shipId", shipId).Send(end);

    /// <summary>
    /// Spends the boost gauge. The flag says that the ship is finished, or that nothing is certain: the game has to
    /// restart.
    /// </summary>
    public void RushShipBoostGaugeUpgrade(QVShip ship, Action<QVServerMessage?, bool>? end)
    {
        var restartGame = true;
        Change("/ShipService/SpeedUpShipConstructionUsingBoostGauge", "shipId", ship.ShipId).LostInShort()
            .Read<QVUser>("User", UserManager.Instance.TakeBoost)
            .Read<QVMainShip>("Ship", newest =>
            {
                ship.UpgradeStartDate = newest.UpgradeStartDate;
                restartGame = ship.UpgradeSecondsLeft(UserManager.Instance.user, SharedManager.CurrentTime()) <= 0;
            })
            .Send(failure => end?.Invoke(failure, failure != null || restartGame));
    }

    private void Rebuild(ServerCall call, int shipDesignId, Action<QVServerMessage?>? end) =>
        call.Costs(Designs.Find<ShipDesign>(shipDesignId) is { } next
                ? HullOffer.For(UserManager.Instance.user, PlayerShip?.ShipDesign, next).Cost
                : null)
            .Then(() =>
            {
                if (PlayerShip is not { } ship) return;
                ship.UpgradeShipDesignId = shipDesignId;
                ship.UpgradeStartDate = SharedManager.CurrentTime();
            }).Send(end);

    private ServerCall Change(string path, string field, int id, [CallerMemberName] string action = "") =>
        Call(path, action).Field(field, id).Token();
}
