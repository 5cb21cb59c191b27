using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Orders the next ship, and finishes it early.</summary>
public sealed class ShipPurchase : HomePart
{
    public void PurchaseShip(ShipDesign shipDesign, QVResourceGroup[] cost) => Later.Answer();
    public void RushShipUpgradeClicked() => Later.Answer();

    /// <summary>The time is up.</summary>
    public void ShipUpgradeComplete() => Later.Answer();
}
