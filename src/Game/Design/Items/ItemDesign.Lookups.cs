namespace Quorvane.Game;

public partial class ItemDesign
{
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

    /// <summary>What is seen of it on a crew member; without a picture of its own the one of the item.</summary>
    public SpriteDesign? WornSprite => CharacterPart?.StandardSprite ?? ImageSprite;
    public SpriteDesign? LogoSprite => Designs.Find<SpriteDesign>(LogoSpriteId);
    public SpriteDesign? BorderSprite => Designs.Find<SpriteDesign>(BorderSpriteId);
    public SpriteDesign? SkinParticleSprite => Designs.Find<SpriteDesign>(ParticleSpriteId);
    public QVAnimation? Animation => Designs.Find<QVAnimation>(AnimationId);
    public QVAnimation? ActiveAnimation => Designs.Find<QVAnimation>(ActiveAnimationId);
    public QVResearch? RequiredQvResearch => Designs.Find<QVResearch>(RequiredResearchDesignId);

    /// <summary>What one is made of.</summary>
    public List<QVResourceGroup> Ingredients => ingredients.Of(IngredientsString, RewardText.Read)!;
    public List<QVResourceGroup> PlayerManufactureCost => playerManufactureCost.Of(PlayerManufactureCostString, RewardText.Read)!;
    public List<QVResourceGroup> StarbaseManufactureCost => starbaseManufactureCost.Of(StarbaseManufactureCostString, RewardText.Read)!;

    /// <summary>What a box holds.</summary>
    public List<QVResourceGroup> Content => content.Of(ContentString, RewardText.Read)!;
    public List<QVRequirementSet> RequirementSets => requirements.Of(RequirementString, QVRequirementSet.ParseRequirementSets)!;
    public bool RequirementsMet => CurrentPlayer.Instance.Meets(RequirementString);
    public ItemDesignMetadata? Metadata => metadata.Of(MetadataString, QVJsonObject.Create<ItemDesignMetadata>);

    public QVResourceGroup? ManufactureCost => (CurrentPlayer.Instance.IsAtStarbase ? StarbaseManufactureCost : PlayerManufactureCost).FirstOrDefault();
}
