using System.Text.Json.Serialization;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>The look of an item where it is more than an icon: a weapon in a hand, a module, a ship's wrap.</summary>
public partial class ItemDesignMetadata : QVJsonObject
{
    /// <summary>The attack of a crew member that wields the item; by default the crew member's own.</summary>
    public CharacterAttackType CharacterAttackType { get; set; }
    public int BackgroundSpriteId { get; set; }
    public int DestroyedSpriteId { get; set; }
    public int IdleAnimationId { get; set; }

    /// <summary>
    /// Whether a crate that gives one of several things is opened in a panel, not in a scene of its own.
    /// </summary>
    public bool ShowPopupOnly { get; set; }
    public bool StickerShine { get; set; }

    /// <summary>Makes the module hang from the ceiling, or a sprinkler stand on the floor.</summary>
    public bool ReverseModulePosition { get; set; }

    /// <summary>Not used.</summary>
    public bool IsTransparency { get; set; }

    /// <summary>The particles, pictures and colours of a ship's wrap.</summary>
    public int MetaSkinType { get; set; }
    public int MetaSpriteId { get; set; }
    [JsonConverter(typeof(ColorJson))] public Color MetaColor { get; set; }
    public int MetaLiquidFloatingCount { get; set; }
    public int MetaLiquidFloatingSpriteId { get; set; }
    [JsonConverter(typeof(ColorJson))] public Color MetaLiquidFloatingColor { get; set; }
    public int MetaLiquidFallingSpriteId { get; set; }
    public int MetaLiquidFallingCount { get; set; }
    [JsonConverter(typeof(ColorJson))] public Color MetaLiquidFallingColor { get; set; }

    public SpriteDesign? BackgroundSprite => Designs.Find<SpriteDesign>(BackgroundSpriteId);
    public SpriteDesign? DestroyedSprite => Designs.Find<SpriteDesign>(DestroyedSpriteId);
    public QVAnimation? IdleAnimation => Designs.Find<QVAnimation>(IdleAnimationId);
}
