using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>What is shown as the price of one unit of ammunition: gas or minerals, at a starbase supplies.</summary>
public static class AmmoCost
{
    public static (SpriteDesign? Icon, int Cost) Of(ItemDesign design) =>
        UserManager.stationLogin ? (SpriteDesign.ByKey("Supply_Icon"), design.MineralCost + design.GasCost)
            : design.GasCost > 0 ? (SpriteDesign.ByKey("iconFuel"), design.GasCost)
            : (SpriteDesign.ByKey("iconMineral"), design.MineralCost);
}
