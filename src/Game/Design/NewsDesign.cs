/*
 * Holds one news entry as plain values: its texts, ids and dates. Texts start empty and dates at
 * XmlValues.OriginDate, so an entry lacking them still has non-null values.
 */
namespace Quorvane.Game;

public partial class NewsDesign : QVObject
{
    public int NewsDesignId { get; set; }
    public string Title { get; set; } = "";
    public string Description { get; set; } = "";
    [OrNoDate] public DateTime UpdateDate { get; set; } = XmlValues.OriginDate;
    public int UserId { get; set; }
    public int SpriteId { get; set; }
    public string Link { get; set; } = "";
    [OrNoDate] public DateTime FromDate { get; set; } = XmlValues.OriginDate;
    [OrNoDate] public DateTime ExpiryDate { get; set; } = XmlValues.OriginDate;
}
