/*
 * Holds the sprites for lift, shield and engine trail as ids, resolved through the design tables
 * at each read.
 */
namespace Quorvane.Game;

/// <summary>Effects on a ship that a room's cosmetic sprites bring.</summary>
public partial class RoomDesignSpriteMetadata : QVJsonObject
{
    /// <summary>
    /// SkinMetadata declares the same five values, and ShipDesignMetadata the shield ids and the
    /// angle, so a changed meaning may concern them too.
    /// </summary>
    public int LiftOverrideSpriteId { get; set; }
    public int CustomShieldActiveSpriteId { get; set; }
    public int CustomShieldHitSpriteId { get; set; }
    public int CustomEngineTrailSpriteId { get; set; }
    public float CustomEngineTrailAngle { get; set; }

    public SpriteDesign? LiftOverrideSprite => Designs.Find<SpriteDesign>(LiftOverrideSpriteId);
    public SpriteDesign? CustomShieldActiveSprite => Designs.Find<SpriteDesign>(CustomShieldActiveSpriteId);
    public SpriteDesign? CustomShieldHitSprite => Designs.Find<SpriteDesign>(CustomShieldHitSpriteId);
    public SpriteDesign? CustomEngineTrailSprite => Designs.Find<SpriteDesign>(CustomEngineTrailSpriteId);
}
