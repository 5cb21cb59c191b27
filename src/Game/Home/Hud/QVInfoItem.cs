namespace Quorvane.Game;

/// <summary>One entry of the news.</summary>
public partial class QVInfoItem : QVObject
{
    public int InfoItemId { get; set; }
    public string Title { get; set; } = "";
    public string Description { get; set; } = "";

    /// <summary>The address where the player can read more.</summary>
    public string Link { get; set; } = "";

    public int SpriteId { get; set; }
    public int ShipLevelRequirement { get; set; }

    [NotXml] public SpriteDesign? Sprite => Designs.Find<SpriteDesign>(SpriteId);
}
