/*
 * Describes a set of skins with its price, requirements, flags and metadata. The strings are the
 * stored form; lists and typed metadata are parsed from them through Meaning fields. Single
 * metadata values are read from a fresh parse of the JSON, and AddMetadata stores the changed
 * object as text again, so later reads see it.
 */
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Quorvane.Game;

/// <summary>Skins that are sold and unlocked together.</summary>
public class SkinSet : QVObject
{
    /// <summary>
    /// These have to stay writable fields, because calls on a readonly value type would act on a
    /// copy.
    /// </summary>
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
    public List<QVRequirementSet> RequirementSets =>
        requirements.Of(RequirementString, QVRequirementSet.ParseRequirementSets)!;
    /// <summary>
    /// The bits are defined in Skin, whose own check also consults the flags of its set.
    /// </summary>
    public bool HidesWhenLocked => (Flags & Skin.HidesWhenLocked) != 0;
    public bool CanBePurchased => (Flags & Skin.CantBeBought) == 0;

    [NotXml]
    public List<QVResourceGroup> Cost
    {
        get => cost.Of(CostString, RewardText.Read)!;
        // Changes only the parsed list; CostString keeps its text.
        set => cost.Set(value);
    }

    /// <summary>Whether a player has made the set.</summary>
    public bool IsUGCSkinSet() => GetMetadata("IsUGC") == "True";

    /// <summary>
    /// Null for a set that no player made, even if its metadata names a creator.
    /// </summary>
    public int? GetUGCCreatedByUserId() => IsUGCSkinSet() ? GetMetadata("CreatorUserId").ToNullableInt() : null;

    public string? GetMetadata(string key) => ReadMetadata()?[key] is JsonValue value ? value.ToString() : null;

    /// <summary>Adds metadata. False, with nothing changed, if the set has none.</summary>
    public bool AddMetadata(string key, string value)
    {
        if (ReadMetadata() is not { } values) return false;
        // Adds the key or overwrites its value; the other keys stay.
        values[key] = value;
        Metadata = values.ToJsonString(Json.Wire);
        return true;
    }

    /// <summary>Takes nothing over: sets come only with their table.</summary>
    public virtual void MapFrom(SkinSet skinSet) { }

    private JsonObject? ReadMetadata()
    {
        if (string.IsNullOrEmpty(Metadata)) return null;
        try
        {
            // Anything but a JSON object gives null, which callers treat like missing metadata.
            return JsonNode.Parse(Metadata) as JsonObject;
        }
        catch (JsonException)
        {
            return null;
        }
    }
}
