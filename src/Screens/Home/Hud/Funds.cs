using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>What the player can spend, in the header of a panel where something is bought.</summary>
public sealed class Funds : Component
{
    public ResourceAmount minerals = null!, gas = null!, vorazir = null!;

    protected override void OnCreated() => ResourcePanel.Refreshed.Value.Add(this, Show);
    protected override void OnStart() => Show();
    protected override void OnDestroyed() => ResourcePanel.Refreshed.Value.RemoveFor(this);

    /// <summary>A starbase pays with supplies.</summary>
    private void Show()
    {
        if (ShipManager.Instance.PlayerShip is not { } ship) return;
        var atStation = UserManager.stationLogin;
        minerals.Object.Active = !atStation;
        minerals.Show(SpriteDesign.ByKey("iconMineral"), ship.TotalMinerals, ship.MineralCapacity);
        if (atStation) gas.Show(SpriteDesign.ByKey("Supply_Icon"), UserManager.Supplies, ship.SupplyCapacity);
        else gas.Show(SpriteDesign.ByKey("iconFuel"), ship.TotalGas, ship.GasCapacity);
        vorazir.Show(SpriteDesign.ByKey(atStation ? "iconCash2" : "iconCash"), UserManager.Vorazir);
    }
}
