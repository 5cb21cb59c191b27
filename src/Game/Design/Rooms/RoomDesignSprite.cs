namespace Quorvane.Game;

/// <summary>A picture or an animation that a room shows in one of its states.</summary>
public partial class RoomDesignSprite : QVObject
{
    private Meaning<RoomDesignSpriteMetadata> metadata;
    private Meaning<List<QVRequirementSet>> requirements;

    [XmlName("Metadata")] public string MetadataString { get; set; } = "";
    public int RoomDesignSpriteId { get; set; }
    public int RoomDesignId { get; set; }
    public int SpriteId { get; set; }

    /// <summary>The race whose ships the sprite is for; 0 for all.</summary>
    public int RaceId { get; set; }
    public RoomSpriteType RoomSpriteType { get; set; }
    public int AnimationId { get; set; }

    /// <summary>Not used.</summary>
    public RoomEffectType RoomEffectType { get; set; }

    /// <summary>Not used.</summary>
    public double RoomEffectParameter { get; set; }

    /// <summary>0 for the room's own pictures, anything else for a skin's.</summary>
    public int SkinKey { get; set; }
    public string RequirementString { get; set; } = "";

    /// <summary>Not used.</summary>
    public int Flags { get; set; }

    public RoomDesignSpriteMetadata? Metadata => metadata.Of(MetadataString,
        static text => string.IsNullOrEmpty(text) ? null : QVJsonObject.Create<RoomDesignSpriteMetadata>(text));
    public SpriteDesign? Sprite => Designs.Find<SpriteDesign>(SpriteId);
    public List<QVRequirementSet> RequirementSets =>
        requirements.Of(RequirementString, QVRequirementSet.ParseRequirementSets)!;
}
