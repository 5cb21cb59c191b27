/*
 * Keeps a mission's pictures as sprite ids and looks them up at each read; callers must be ready
 * for null.
 */
namespace Quorvane.Game;

/// <summary>The pictures of a mission.</summary>
public partial class MissionDesignMetadata : QVJsonObject
{
    public int SurpriseBackgroundSpriteId { get; set; }
    public int PlanetSpriteId { get; set; }

    public SpriteDesign? SurpriseBackgroundSprite => Designs.Find<SpriteDesign>(SurpriseBackgroundSpriteId);
    public SpriteDesign? PlanetSprite => Designs.Find<SpriteDesign>(PlanetSpriteId);
}
