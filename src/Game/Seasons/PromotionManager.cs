namespace Quorvane.Game;

public sealed partial class PromotionManager : SingletonManager<PromotionManager>
{
    public static QVPromotionDesign? GetPromotionDesignByID(int id) => DesignTables.PromotionDesigns.Find(id);
    public static List<QVPromotionDesign> GetPromotionDesignList() => [.. DesignTables.PromotionDesigns.All];

    /// <summary>The highest level of a loyal customer that the player has reached.</summary>
    public QVPromotionDesign? GetCurrentVipLevel() => QVPromotionDesign.VipLevelOf(ShipManager.Instance.PlayerShip, UserManager.Instance.user);
}
