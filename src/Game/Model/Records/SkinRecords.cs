/*
 * Describes skins, the sets they belong to and the sets that players own. A skin points to its set
 * by SkinSetId, and takes flags and requirements from it in addition to its own. Requirements,
 * costs and typed metadata are stored as strings and parsed through Meaning fields when read.
 * Single metadata values take another path: SkinSet parses the JSON afresh for each access and
 * writes the whole text back after a change.
 */
using System.Text.Json;
using System.Text.Json.Nodes;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Another look for one thing: a room, the ship, an item, a missile, a craft, a crew member.</summary>
public class Skin : QVObject
{
    /// <summary>
    /// Bits of Flags, shared by skins and sets, so they can be combined: 3 means both. A new flag
    /// has to be a free power of two.
    /// </summary>
    internal const int HidesWhenLocked = 1, CantBeBought = 2;

    /// <summary>
    /// The Meaning fields are value types that are called without being assigned first. Making them
    /// readonly would let the calls work on copies.
    /// </summary>
    private Meaning<SkinMetadata> metadata;
    private Meaning<List<QVRequirementSet>> requirements;

    public int SkinId { get; set; }
    public int UserId { get; set; }

    /// <summary>The design that the skin dresses.</summary>
    public int ReferenceId { get; set; }
    public int RootId { get; set; }
    public SkinType SkinType { get; set; }
    public int SpriteId { get; set; }
    public int? RaceId { get; set; }

    /// <summary>A number of <see cref="Game.SpriteType"/>.</summary>
    public int SpriteType { get; set; }
    /// <summary>
    /// Null means that no animation is given; the Animation property passes that null on to the
    /// lookup.
    /// </summary>
    public int? AnimationId { get; set; }
    public MissionDesignStatus ApprovalFlags { get; set; }
    public string? SkinName { get; set; }
    public string? SkinDescription { get; set; }
    public string? RequirementString { get; set; }
    public int Flags { get; set; }
    public string? Metadata { get; set; }
    public DateTime DateUpdated { get; set; } = new(2000, 1, 1);
    public int? OriginalSpriteId { get; set; }
    public int SkinSetId { get; set; }
    public int? OriginalAnimationId { get; set; }

    public SpriteDesign? Sprite => Designs.Find<SpriteDesign>(SpriteId);
    public QVAnimation? Animation => Designs.Find<QVAnimation>(AnimationId);
    public SkinMetadata? SkinDesignMetadata => metadata.Of(Metadata, QVJsonObject.Create<SkinMetadata>);
    public SkinSet? SkinSet => Designs.Find<SkinSet>(SkinSetId);
    public List<QVRequirementSet> RequirementSets => requirements.Of(RequirementString, QVRequirementSet.ParseRequirementSets)!;

    /// <summary>Its own first, then those of its set.</summary>
    public List<QVRequirementSet> CombinedRequirementSets => [.. RequirementSets, .. SkinSet?.RequirementSets ?? []];

    /// <summary>
    /// The type is checked because ReferenceId can point to different kinds of design, and the same
    /// number may exist in several tables.
    /// </summary>
    public RoomDesign? RoomDesign => SkinType == SkinType.RoomSkin ? Designs.Find<RoomDesign>(ReferenceId) : null;
    /// <summary>
    /// SkinType isn't checked here or in MissileDesign, so callers have to check it before they
    /// rely on the result.
    /// </summary>
    public CraftDesign? CraftDesign => Designs.Find<CraftDesign>(ReferenceId);
    public MissileDesign? MissileDesign => Designs.Find<MissileDesign>(ReferenceId);

    /// <summary>How the dressed room can be bought at the ship's level.</summary>
    public QVRoomDesignPurchase? RoomDesignPurchase => RoomDesign is { } room ? Designs.Find<QVRoomDesignPurchase>(room.RootRoomDesignId) : null;

    /// <summary>
    /// True if the skin or its set carries the flag; CanBePurchased likewise needs both to be
    /// without its flag.
    /// </summary>
    public bool HideIfRequirementNotMet => Has(HidesWhenLocked);
    public bool CanBePurchased => !Has(CantBeBought);

    /// <summary>
    /// Deliberately empty in effect: calling it leaves this skin unchanged unless a subclass
    /// overrides it.
    /// </summary>
    public virtual void MapFrom(Skin skin) { }

    /// <summary>
    /// The skin's own bits come first, and the set is looked up only if they lack the flag. With
    /// Flags 1 and a set with Flags 2, both flags hold. A missing set adds nothing.
    /// </summary>
    private bool Has(int flag) => (Flags & flag) != 0 || SkinSet is { } set && (set.Flags & flag) != 0;
}

/// <summary>Skins that are sold and unlocked together.</summary>
public class SkinSet : QVObject
{
    private Meaning<List<QVResourceGroup>> cost;
    private Meaning<SkinMetadata> metadata;
    private Meaning<List<QVRequirementSet>> requirements;

    public int SkinSetId { get; set; }
    public string? SkinSetName { get; set; }
    public string? SkinSetDescription { get; set; }
    public string? RequirementString { get; set; }
    public int Flags { get; set; }
    public string? Metadata { get; set; }
    public string? CostString { get; set; }
    public MissionDesignStatus ApprovalFlags { get; set; }
    public DateTime DateUpdated { get; set; } = new(2000, 1, 1);
    public int? SpriteId { get; set; }
    public int PurchaseCount { get; set; }

    public SpriteDesign? Sprite => Designs.Find<SpriteDesign>(SpriteId);
    public SkinMetadata? SkinSetMetadata => metadata.Of(Metadata, QVJsonObject.Create<SkinMetadata>);
    public List<QVRequirementSet> RequirementSets => requirements.Of(RequirementString, QVRequirementSet.ParseRequirementSets)!;
    /// <summary>
    /// Looks at the set's flags alone; flags of single skins in it have no influence.
    /// </summary>
    public bool CanBePurchased => (Flags & Skin.CantBeBought) == 0;

    [NotXml]
    public List<QVResourceGroup> Cost
    {
        get => cost.Of(CostString, RewardText.Read)!;
        // Hands over the list without rewriting CostString, so the string doesn't reflect a cost
        // set this way.
        set => cost.Set(value);
    }

    /// <summary>Made by a player.</summary>
    public bool IsUGCSkinSet() => GetMetadata("IsUGC") == "True";

    /// <summary>
    /// The creator counts only if IsUGC is the text "True", with exactly this case; otherwise
    /// CreatorUserId isn't even read.
    /// </summary>
    public int? GetUGCCreatedByUserId() => IsUGCSkinSet() ? GetMetadata("CreatorUserId").ToNullableInt() : null;

    /// <summary>
    /// Null if there is no readable metadata, the key is missing, or its value is an object or
    /// array. Numbers come back as their JSON text.
    /// </summary>
    public string? GetMetadata(string key) => ReadMetadata()?[key] is JsonValue value ? value.ToString() : null;

    /// <summary>False, and nothing changed, when the set has no metadata.</summary>
    public bool AddMetadata(string key, string value)
    {
        if (ReadMetadata() is not { } values) return false;
        // Replaces the value if the key exists already.
        values[key] = value;
        // ReadMetadata returns a fresh object, so the change would be lost without writing it back
        // to the string.
        Metadata = values.ToJsonString(Json.Wire);
        return true;
    }

    public virtual void MapFrom(SkinSet skinSet) { }

    private JsonObject? ReadMetadata()
    {
        if (string.IsNullOrEmpty(Metadata)) return null;
        try
        {
            // Valid JSON that isn't an object, such as a list, becomes null through the cast
            // instead of an exception.
            return JsonNode.Parse(Metadata) as JsonObject;
        }
        catch (JsonException)
        {
            // Broken JSON counts as no metadata, so GetMetadata gives null and AddMetadata gives
            // false.
            return null;
        }
    }
}

/// <summary>A skin set that a player owns.</summary>
public class UserSkin : QVObject
{
    public int UserSkinId { get; set; }
    public int UserId { get; set; }
    public int SkinSetId { get; set; }
    public DateTime DateUpdated { get; set; } = Clock.Current.DeviceUtc;
}
