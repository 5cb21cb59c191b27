namespace Quorvane.Game;

/// <summary>One hull at one level.</summary>
public partial class ShipDesign
{
    /// <summary>The factor for hull points, which are counted in hundredths everywhere but on the server.</summary>
    private const int Hundredths = 100;

    private Meaning<List<QVResourceGroup>> unlockCost, upgradeCost;
    private Meaning<List<QVRequirementSet>> requirements;
    private Meaning<ShipDesignMetadata> metadata;

    public ShipDesign() { }

    /// <summary>Makes a stand-in for a design that isn't in the tables.</summary>
    public ShipDesign(int shipDesignId)
    {
        ShipDesignId = shipDesignId;
        ShipDesignName = Unknown.Name("Ship");
        ShipDescription = Unknown.Description("Ship");
        MiniShipSpriteId = Unknown.SpriteId;
    }

    public double Hp => ServerHp * Hundredths;
    public int TotalType1Grids => Mask.Count(static cell => cell == '1');
    public int TotalType2Grids => Mask.Count(static cell => cell == '2');

    public SpriteDesign? InteriorSprite => Designs.Find<SpriteDesign>(InteriorSpriteId);
    public SpriteDesign? ExteriorSprite => Designs.Find<SpriteDesign>(ExteriorSpriteId);
    public SpriteDesign? LogoSprite => Designs.Find<SpriteDesign>(LogoSpriteId);
    public SpriteDesign? RoomFrameSprite => Designs.Find<SpriteDesign>(RoomFrameSpriteId);
    public SpriteDesign? LiftSprite => Designs.Find<SpriteDesign>(LiftSpriteId);
    public SpriteDesign? DoorFrameLeftSprite => Designs.Find<SpriteDesign>(DoorFrameLeftSpriteId);
    public SpriteDesign? DoorFrameRightSprite => Designs.Find<SpriteDesign>(DoorFrameRightSpriteId);
    public SpriteDesign? MiniShipSprite => Designs.Find<SpriteDesign>(MiniShipSpriteId);
    public SpriteDesign? ThrustParticleSprite => Designs.Find<SpriteDesign>(ThrustParticleSpriteId);

    /// <summary>The picture of the hit point bar over rooms.</summary>
    public SpriteDesign? HpBarSprite => SpriteDesign.ByKey("roomHpBar");
    public SpriteDesign? TempHpBarSprite => SpriteDesign.ByKey("roomHpBarGrey");

    public ShipDesign? UnlockFromShipDesign => Designs.Find<ShipDesign>(UnlockFromShipDesignId);

    /// <summary>The hull that the player must own first.</summary>
    public ShipDesign? RequiredShipDesign => Designs.Find<ShipDesign>(RequiredShipDesignId);

    public List<QVResourceGroup> UnlockCost => unlockCost.Of(UnlockCostString, RewardText.Read)!;
    public List<QVResourceGroup> UpgradeCost => upgradeCost.Of(UpgradeCostString, RewardText.Read)!;
    public List<QVRequirementSet> RequirementSets =>
        requirements.Of(RequirementString, QVRequirementSet.ParseRequirementSets)!;

    /// <summary>More data about the hull; null if it has none.</summary>
    public ShipDesignMetadata? Metadata => metadata.Of(MetadataString,
        static text => string.IsNullOrEmpty(text) ? null : QVJsonObject.Create<ShipDesignMetadata>(text));
}
