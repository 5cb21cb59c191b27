/*
 * Holds a ship's shield sprites as ids, resolved at each read, and the angle of its engine trail.
 */
namespace Quorvane.Game;

/// <summary>A ship's own shield and engine trail.</summary>
public partial class ShipDesignMetadata : QVJsonObject
{
    public int CustomShieldActiveSpriteId { get; set; }
    public int CustomShieldHitSpriteId { get; set; }
    /// <summary>
    /// A plain number; no trail sprite is named here beside it.
    /// </summary>
    public float CustomEngineTrailAngle { get; set; }

    public SpriteDesign? CustomShieldActiveSprite => Designs.Find<SpriteDesign>(CustomShieldActiveSpriteId);
    public SpriteDesign? CustomShieldHitSprite => Designs.Find<SpriteDesign>(CustomShieldHitSpriteId);
}
