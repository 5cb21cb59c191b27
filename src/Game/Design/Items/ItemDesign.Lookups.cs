/*
 * Turns the raw ids and strings of an item design into objects that other code can use. Ids go
 * through Designs.Find at each read and can give null. Strings with costs, contents, requirements
 * or metadata go through a Meaning field together with the parser for their format, and a few
 * members then combine these results with the state of the current player.
 */
namespace Quorvane.Game;

public partial class ItemDesign
{
    /// <summary>
    /// Each parsed string has a Meaning of its own, which is handed the string's present value and
    /// its parser at every read.
    /// </summary>
    private Meaning<List<QVResourceGroup>> ingredients, playerManufactureCost, starbaseManufactureCost, content;
    private Meaning<List<QVRequirementSet>> requirements;
    private Meaning<ItemDesignMetadata> metadata;

    public ItemDesign? ParentDesign => Designs.Find<ItemDesign>(ParentItemDesignId);
    public ItemDesign? RootItemItemDesign => Designs.Find<ItemDesign>(RootItemDesignId);
    public MissileDesign? MissileDesign => Designs.Find<MissileDesign>(MissileDesignId);
    public CraftDesign? CraftDesign => Designs.Find<CraftDesign>(CraftDesignId);
    public RoomDesign? RoomDesign => Designs.Find<RoomDesign>(RoomDesignId);
    public CharacterDesign? CharacterDesign => Designs.Find<CharacterDesign>(CharacterDesignId);
    public TrainingDesign? TrainingDesign => Designs.Find<TrainingDesign>(TrainingDesignId);
    public SituationDesign? SituationDesign => Designs.Find<SituationDesign>(SituationDesignId);
    public SpriteDesign? ImageSprite => Designs.Find<SpriteDesign>(ImageSpriteId);

    /// <summary>The item's picture on a crew member; without one, the item's own picture.</summary>
    public SpriteDesign? WornSprite => CharacterPart?.StandardSprite ?? ImageSprite;
    public SpriteDesign? LogoSprite => Designs.Find<SpriteDesign>(LogoSpriteId);
    public SpriteDesign? BorderSprite => Designs.Find<SpriteDesign>(BorderSpriteId);
    public SpriteDesign? SkinParticleSprite => Designs.Find<SpriteDesign>(ParticleSpriteId);
    public QVAnimation? Animation => Designs.Find<QVAnimation>(AnimationId);
    public QVAnimation? ActiveAnimation => Designs.Find<QVAnimation>(ActiveAnimationId);
    public QVResearch? RequiredQvResearch => Designs.Find<QVResearch>(RequiredResearchDesignId);

    /// <summary>The ingredients from which the item is made.</summary>
    public List<QVResourceGroup> Ingredients => ingredients.Of(IngredientsString, RewardText.Read)!;
    public List<QVResourceGroup> PlayerManufactureCost =>
        playerManufactureCost.Of(PlayerManufactureCostString, RewardText.Read)!;
    public List<QVResourceGroup> StarbaseManufactureCost =>
        starbaseManufactureCost.Of(StarbaseManufactureCostString, RewardText.Read)!;

    /// <summary>The content of a box.</summary>
    public List<QVResourceGroup> Content => content.Of(ContentString, RewardText.Read)!;
    public List<QVRequirementSet> RequirementSets =>
        requirements.Of(RequirementString, QVRequirementSet.ParseRequirementSets)!;
    /// <summary>
    /// Passes the raw string to the current player instead of using RequirementSets. The answer
    /// depends on that player, so it can change while the design stays the same.
    /// </summary>
    public bool RequirementsMet => CurrentPlayer.Instance.Meets(RequirementString);
    /// <summary>
    /// Unlike the lists above, this can be null, so callers have to check it.
    /// </summary>
    public ItemDesignMetadata? Metadata => metadata.Of(MetadataString, QVJsonObject.Create<ItemDesignMetadata>);

    /// <summary>
    /// The current player's whereabouts choose the list, so the same item can have another price at
    /// a starbase. Just the first entry of the list is returned, and null if the list is empty.
    /// </summary>
    public QVResourceGroup? ManufactureCost =>
        (CurrentPlayer.Instance.IsAtStarbase ? StarbaseManufactureCost : PlayerManufactureCost).FirstOrDefault();
}
