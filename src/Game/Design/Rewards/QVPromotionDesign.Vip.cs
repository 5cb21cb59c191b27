namespace Quorvane.Game;

public partial class QVPromotionDesign
{
    /// <summary>The highest VIP level that a player has reached; null before the first.</summary>
    public static QVPromotionDesign? VipLevelOf(QVShip? ship, QVUser? user) => Designs.All<QVPromotionDesign>()
        .Where(static design => design.PromotionType == PromotionType.VIP)
        .OrderByDescending(static design => design.OrderIndex)
        .FirstOrDefault(design => ExpressionHelper.EvaluateExpression(ship, user, design.RequirementString));
}
