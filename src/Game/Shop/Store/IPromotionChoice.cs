namespace Quorvane.Game;

/// <summary>Lets the player say which offer a payment was for.</summary>
public interface IPromotionChoice
{
    void UpdatePromotionSelections(StoreProduct purchase, List<QVPromotionDesign> designs,
        Action<StoreProduct, QVPromotionDesign> chosen);
}
