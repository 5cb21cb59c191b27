using Quorvane.Engine;

namespace Quorvane.Game;

public partial class NewsDesign : QVObject
{
    public int NewsDesignId { get; set; }
    public string Title { get; set; } = "";
    public string Description { get; set; } = "";

    /// <summary>Not used.</summary>
    [OrNoDate] public DateTime UpdateDate { get; set; } = XmlValues.OriginDate;

    /// <summary>Not used.</summary>
    public int UserId { get; set; }
    public int SpriteId { get; set; }
    public string Link { get; set; } = "";
    [OrNoDate] public DateTime FromDate { get; set; } = XmlValues.OriginDate;

    /// <summary>The date on which the news expires. Without one, it never does.</summary>
    [OrNoDate] public DateTime ExpiryDate { get => field == default ? Clock.Current.Utc.AddMonths(1) : field; set; }

    public SpriteDesign? Sprite => Designs.Find<SpriteDesign>(SpriteId);
}
