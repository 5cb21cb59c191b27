/*
 * Plain values without logic; Rarity starts at Rarity.None, the others at their types' defaults.
 */
namespace Quorvane.Game;

public class ItemDesignData
{
    public CurrencyType Type { get; set; }
    public Rarity Rarity { get; set; } = Rarity.None;
    public ItemSubType ItemSubType { get; set; }
    public int CollectionDesignId { get; set; }
    public int Quantity { get; set; }
}
