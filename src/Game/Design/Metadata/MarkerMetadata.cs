using System.Text.Json.Serialization;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>The panel of a merchant on the galaxy map.</summary>
public partial class MarkerMetadata : QVJsonObject
{
    public int BackgroundSpriteId { get; set; }
    public int TitleImageSpriteId { get; set; }
    public int NPCSpriteId { get; set; }

    /// <summary>Whether the title has two colours, not one.</summary>
    public bool UseGradientColor { get; set; }
    [JsonConverter(typeof(ColorJson))] public Color TitleTextColor { get; set; } = Color.White;
    [JsonConverter(typeof(ColorJson))] public Color TitleTextGradientEndColor { get; set; }

    public SpriteDesign? BackgroundSprite => Designs.Find<SpriteDesign>(BackgroundSpriteId);
    public SpriteDesign? TitleImageSprite => Designs.Find<SpriteDesign>(TitleImageSpriteId);
    public SpriteDesign? NPCSprite => Designs.Find<SpriteDesign>(NPCSpriteId);
}
