/*
 * Pairs a product key with a price; the key starts as empty text, not null.
 */
namespace Quorvane.Game;

public class ProductKeyDesign : QVObject
{
    public int ProductKeyDesignId { get; set; }
    public string ProductKey { get; set; } = "";
    public int Price { get; set; }
}
