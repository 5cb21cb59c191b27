namespace Quorvane.Game;

/// <summary>What a marker offers, and how the player stands to it.</summary>
public partial class QVSystemMarker
{
    /// <summary>Ships without a picture of their own.</summary>
    private const int ShipSprite = 18117;

    private Meaning<List<QVResourceGroup>> rewards, costs;
    private Meaning<List<QVRequirementSet>> requirements;
    private Meaning<MarkerMetadata> metadata;

    /// <summary>One for all players: each has a <see cref="UserMarker"/> for it.</summary>
    public bool IsGlobalMarker => Has(MarkerFlag.Global);
    public bool ShowOnMission => Has(MarkerFlag.DisplayOnMission);
    public bool ShowOnSystemInfo => Has(MarkerFlag.DisplayOnSystemInfo);
    public bool IsGalaxyShipMarker => MarkerType is MarkerType.NPCShip or MarkerType.MerchantShip;

    public StarSystemMarkerGenerator? StarSystemMarkerGenerator => Designs.Find<StarSystemMarkerGenerator>(StarSystemMarkerGeneratorId);
    public MissionDesign? MissionDesign => Designs.Find<MissionDesign>(MissionDesignId);
    public SpriteDesign? IconSprite => Designs.Find<SpriteDesign>(SpriteId) ?? (IsGalaxyShipMarker ? Designs.Find<SpriteDesign>(ShipSprite) : null);
    public MarkerMetadata Metadata => metadata.Of(MetadataString, QVJsonObject.Create<MarkerMetadata>) ?? new MarkerMetadata();
    public List<QVRequirementSet> RequirementSets => requirements.Of(RequirementString, QVRequirementSet.ParseRequirementSets)!;

    /// <summary>Without those of which there are none.</summary>
    public List<QVResourceGroup> Rewards => rewards.Of(RewardString, static text => SharedManager.ParseRewardStrings(text, false, '|').ToList())!;
    public List<QVResourceGroup> Costs => costs.Of(CostString, static text => SharedManager.ParseRewardStrings(text, true, '|').ToList())!;

    /// <summary>The player's own progress.</summary>
    public UserMarker? UserMarker
    {
        get
        {
            foreach (var known in Designs.All<UserMarker>())
            {
                if (known.StarSystemMarkerId == StarSystemMarkerId && known.UserId == CurrentPlayer.Instance.Id) return known;
            }
            return null;
        }
    }

    public bool IsCollected => IsGlobalMarker && UserMarker is { } own ? own.IsCollected : IsCollectedLocal;
    public bool IsCollectable => MarkerType == MarkerType.MerchantShip || UserMarker?.MarkerProgressValue > 0;
    public int PurchaseFlags => IsGlobalMarker && UserMarker is { } own ? own.PurchaseFlags : ServerPurchaseFlags;

    /// <param name="index">A mask of offers.</param>
    public bool IsMerchantSaleIndexPurchased(int index) => (index & PurchaseFlags) > 0;

    /// <summary>Who comes with a starbase is there for the fleet wars.</summary>
    public bool IsVisibleToPlayer => !CurrentPlayer.Instance.IsAtStarbase || MarkerType == MarkerType.Engagement;

    public bool IsWaitingForTravelCooldown => TravelStartDate > SharedManager.CurrentTime();

    /// <summary>Seconds, below 0 afterwards.</summary>
    public double CompletionTimeRemaining => (CompletionDate - SharedManager.CurrentTime()).TotalSeconds;
    public double ExpiryTimeRemaining => (ExpiryDate - SharedManager.CurrentTime()).TotalSeconds;
    public bool IsCompleted => CompletionDate.Year >= 2002 && CompletionTimeRemaining <= 0;
    public bool IsExpired => MarkerType != MarkerType.None && SharedManager.CurrentTime() > ExpiryDate;

    /// <summary>What was earned at one of all players can be collected after its end.</summary>
    public bool IsStillThere => !IsCollected && IsVisibleToPlayer && (!IsExpired || (IsGlobalMarker && UserMarker != null && IsCompleted && IsCollectable));

    /// <summary>It is at this star, or comes there.</summary>
    public bool BelongsTo(int starSystemId) => starSystemId == DestinationStarSystemId || starSystemId == NextStarSystemId
        || (IsWaitingForTravelCooldown && starSystemId == OriginStarSystemId);

    private bool Has(MarkerFlag flag) => (MarkerFlags & (int)flag) != 0;
}
