using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>What one unit of ammunition costs: gas or minerals, at a starbase supplies.</summary>
public static class AmmoCost
{
    public static (SpriteDesign? Icon, int Cost) Of(ItemDesign design) => UserManager.stationLogin ? (SpriteDesign.ByKey("Supply_Icon"), design.MineralCost + design.GasCost)
        : design.GasCost > 0 ? (SpriteDesign.ByKey("iconFuel"), design.GasCost) : (SpriteDesign.ByKey("iconMineral"), design.MineralCost);

    public static QVResourceGroup PriceOf(ItemDesign design, int quantity) => UserManager.stationLogin ? ((design.MineralCost + design.GasCost) * quantity).ToSuppliesObject()
        : design.GasCost > 0 ? (design.GasCost * quantity).ToGasObject() : (design.MineralCost * quantity).ToMineralObject();
}
