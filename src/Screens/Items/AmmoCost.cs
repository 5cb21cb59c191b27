using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>What is shown as the price of one unit of ammunition: gas or minerals, at a starbase supplies.</summary>
public static class AmmoCost
{
    public static (SpriteDesign? Icon, int Cost) Of(ItemDesign design)
    {
        if (UserManager.stationLogin) return (SpriteDesign.ByKey("Supply_Icon"), design.MineralCost + design.GasCost);
        return design.GasCost > 0
            ? (SpriteDesign.ByKey("iconFuel"), design.GasCost)
            : (SpriteDesign.ByKey("iconMineral"), design.MineralCost);
    }
}
