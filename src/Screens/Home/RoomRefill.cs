using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Refills a room's charges, repairs the hull and broken modules.</summary>
public sealed class RoomRefill : HomePart
{
    /// <summary>In points, now. Also shows whether and how long the hull is under repair.</summary>
    public double ShipCurrentHP => ShipManager.Instance.PlayerShip is { } ship ? Later.Answer(ship.MaxHp / 100) : 0;

    public void RefillRoomChargesClicked() => Later.Answer();
    public void RushRefillRoomChargesClicked() => Later.Answer();
    public void RepairShipClicked() => Later.Answer();
    public void RepairModule() => Later.Answer();
}
