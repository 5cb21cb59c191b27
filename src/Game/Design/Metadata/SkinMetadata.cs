/*
 * Collects what a skin overrides: sprites and animations by id, tints, a trail angle and a flag
 * for the idle animation, along with who made it and when. Sprites and animations are looked up in
 * the design tables at each read, while colours and the date pass through their own JSON
 * converters.
 */
using System.Text.Json.Serialization;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Changes that a skin makes besides its picture, and its creator.</summary>
public partial class SkinMetadata : QVJsonObject
{
    public int LiftOverrideSpriteId { get; set; }
    public int CustomShieldActiveSpriteId { get; set; }
    public int CustomShieldHitSpriteId { get; set; }
    public int CustomEngineTrailSpriteId { get; set; }
    public float CustomEngineTrailAngle { get; set; }
    public int VolleyAnimationId { get; set; }
    public int VolleyLaunchAnimationId { get; set; }
    public bool UseDefaultIdleAnimation { get; set; }

    /// <summary>The player who made the set; 0 for the game's own.</summary>
    public int CreatorUserId { get; set; }
    public string? CreatorUserName { get; set; }

    /// <summary>The player-made set from which this one was made.</summary>
    public int OriginalUGCSkinSetId { get; set; }
    /// <summary>
    /// Each tint stays white unless set. ColorJson wants at least three parts, as in "255,128,0",
    /// and throws on fewer.
    /// </summary>
    [JsonConverter(typeof(ColorJson))] public Color LaunchTintColor { get; set; } = Color.White;
    [JsonConverter(typeof(ColorJson))] public Color FlightTintColor { get; set; } = Color.White;
    [JsonConverter(typeof(ColorJson))] public Color HitTintColor { get; set; } = Color.White;
    /// <summary>
    /// DateJson also gives OriginDate for a text that it can't read, so a missing and an unreadable
    /// date look the same.
    /// </summary>
    [JsonConverter(typeof(DateJson))] public DateTime CreationDate { get; set; } = XmlValues.OriginDate;

    public SpriteDesign? LiftOverrideSprite => Designs.Find<SpriteDesign>(LiftOverrideSpriteId);
    public SpriteDesign? CustomShieldActiveSprite => Designs.Find<SpriteDesign>(CustomShieldActiveSpriteId);
    public SpriteDesign? CustomShieldHitSprite => Designs.Find<SpriteDesign>(CustomShieldHitSpriteId);
    public SpriteDesign? CustomEngineTrailSprite => Designs.Find<SpriteDesign>(CustomEngineTrailSpriteId);
    public QVAnimation? VolleyAnimation => Designs.Find<QVAnimation>(VolleyAnimationId);
    public QVAnimation? VolleyLaunchAnimation => Designs.Find<QVAnimation>(VolleyLaunchAnimationId);
}
