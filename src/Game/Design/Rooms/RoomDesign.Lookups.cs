/*
 * Turns the ids and texts stored in a room design into other designs, costs, requirements and
 * sprites when a property is read. Ids are looked up in Designs, while most texts go to a Meaning
 * field together with the method that reads them.
 */
namespace Quorvane.Game;

public partial class RoomDesign
{
    private Meaning<List<QVResourceGroup>> refillCost, playerCost, starbaseCost;
    private Meaning<List<QVRequirementSet>> requirements;
    private Meaning<RoomDesignMetadata> metadata;

    public MissileDesign? MissileDesign => Designs.Find<MissileDesign>(MissileDesignId);
    public CraftDesign? CraftDesign => Designs.Find<CraftDesign>(CraftDesignId);
    public SpriteDesign? ConstructionSprite => Designs.Find<SpriteDesign>(ConstructionSpriteId);
    public SpriteDesign? InteriorSprite => Designs.Find<SpriteDesign>(ImageSpriteId);
    public SpriteDesign? LogoSprite => Designs.Find<SpriteDesign>(LogoSpriteId);
    public RoomDesign? UpgradeFromRoomDesign => Designs.Find<RoomDesign>(UpgradeFromRoomDesignId);
    /// <summary>
    /// Scans all room designs for those one step up. If designs 11 and 12 both upgrade from 10,
    /// room 10 gets both; a last level gets an empty list.
    /// </summary>
    public List<RoomDesign> UpgradedRoomDesigns =>
        Designs.All<RoomDesign>().Where(d => d.UpgradeFromRoomDesignId == RoomDesignId).ToList();

    /// <summary>
    /// HasCharges counts these entries: an empty list means no charges unless ManufactureType is
    /// Capacity.
    /// </summary>
    public List<QVResourceGroup> RefillCost => refillCost.Of(RefillCostString, RewardText.Read)!;

    /// <summary>The price on a player's own ship. Starbases have another one.</summary>
    public List<QVResourceGroup> PlayerCost => playerCost.Of(PriceString, RewardText.Read)!;
    /// <summary>
    /// Doesn't fall back to PlayerCost when its text is empty, so the caller has to pick the right
    /// list.
    /// </summary>
    public List<QVResourceGroup> StarbaseCost => starbaseCost.Of(StarbasePriceString, RewardText.Read)!;
    public List<QVRequirementSet> RequirementSets =>
        requirements.Of(RequirementString, QVRequirementSet.ParseRequirementSets)!;
    /// <summary>
    /// Hands over the raw text, not the parsed RequirementSets, and asks about the current player.
    /// </summary>
    public bool RequirementsMet => CurrentPlayer.Instance.Meets(RequirementString);
    public RoomDesignMetadata? Metadata => metadata.Of(MetadataString, QVJsonObject.Create<RoomDesignMetadata>);

    /// <summary>The pictures of the destroyed exterior. Those for a certain race come first.</summary>
    public List<RoomDesignSprite> ExteriorDestructionSprites => SpritesOf(RoomSpriteType.ExteriorDestroyed);
    public List<RoomDesignSprite> InteriorDestructionSprites => SpritesOf(RoomSpriteType.InteriorDestroyed);

    /// <summary>
    /// Descending RaceId puts 0, which stands for all races, at the end: 0, 3, 1 becomes 3, 1, 0.
    /// Sprites of skins are included, since SkinKey isn't checked.
    /// </summary>
    private List<RoomDesignSprite> SpritesOf(RoomSpriteType type) => Designs.All<RoomDesignSprite>()
        .Where(s => s.RoomDesignId == RoomDesignId && s.RoomSpriteType == type).OrderByDescending(static s => s.RaceId)
        .ToList();
}
