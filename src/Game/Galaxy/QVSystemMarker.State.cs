namespace Quorvane.Game;

/// <summary>The rewards and offers of a marker, and the player's progress with it.</summary>
public partial class QVSystemMarker
{
    /// <summary>The picture for ships without one of their own.</summary>
    private const int ShipSprite = 18117;

    private Meaning<List<QVResourceGroup>> rewards, costs;
    private Meaning<List<QVRequirementSet>> requirements;
    private Meaning<MarkerMetadata> metadata;

    /// <summary>Whether the marker is for all players. Each one has a <see cref="UserMarker"/> for it.</summary>
    public bool IsGlobalMarker => Has(MarkerFlag.Global);
    public bool ShowOnMission => Has(MarkerFlag.DisplayOnMission);
    public bool ShowOnSystemInfo => Has(MarkerFlag.DisplayOnSystemInfo);
    public bool IsGalaxyShipMarker => MarkerType is MarkerType.NPCShip or MarkerType.MerchantShip;

    public StarSystemMarkerGenerator? StarSystemMarkerGenerator =>
        Designs.Find<StarSystemMarkerGenerator>(StarSystemMarkerGeneratorId);
    public MissionDesign? MissionDesign => Designs.Find<MissionDesign>(MissionDesignId);
    public SpriteDesign? IconSprite =>
        Designs.Find<SpriteDesign>(SpriteId) ?? (IsGalaxyShipMarker ? Designs.Find<SpriteDesign>(ShipSprite) : null);
    public MarkerMetadata Metadata =>
        metadata.Of(MetadataString, QVJsonObject.Create<MarkerMetadata>) ?? new MarkerMetadata();
    public List<QVRequirementSet> RequirementSets =>
        requirements.Of(RequirementString, QVRequirementSet.ParseRequirementSets)!;

    /// <summary>The rewards, without those whose quantity is 0.</summary>
    public List<QVResourceGroup> Rewards =>
        rewards.Of(RewardString, static text => SharedManager.ParseRewardStrings(text).ToList())!;
    public List<QVResourceGroup> Costs =>
        costs.Of(CostString, static text => SharedManager.ParseRewardStrings(text, includeZero: true).ToList())!;

    /// <summary>The player's own progress.</summary>
    public UserMarker? UserMarker
    {
        get
        {
            foreach (var known in Designs.All<UserMarker>())
            {
                if (known.StarSystemMarkerId == StarSystemMarkerId && known.UserId == CurrentPlayer.Instance.Id)
                    return known;
            }
            return null;
        }
    }

    public bool IsCollected => IsGlobalMarker && UserMarker is { } own ? own.IsCollected : IsCollectedLocal;
    /// <summary>
    /// Whether the player has a share in beating the ship, or the marker is a trader. For ore and all others, it says
    /// nothing.
    /// </summary>
    public bool IsCollectable => MarkerType == MarkerType.MerchantShip || UserMarker?.MarkerProgressValue > 0;
    public int PurchaseFlags => IsGlobalMarker && UserMarker is { } own ? own.PurchaseFlags : ServerPurchaseFlags;

    /// <param name="index">A mask with one bit for each offer.</param>
    public bool IsMerchantSaleIndexPurchased(int index) => (index & PurchaseFlags) > 0;

    /// <summary>Whether the player sees the marker. Aboard a starbase only fleet wars are shown.</summary>
    public bool IsVisibleToPlayer => !CurrentPlayer.Instance.IsAtStarbase || MarkerType == MarkerType.Engagement;

    public bool IsWaitingForTravelCooldown => TravelStartDate > SharedManager.CurrentTime();

    /// <summary>The seconds until the marker is completed; below 0 afterwards.</summary>
    public double CompletionTimeRemaining => (CompletionDate - SharedManager.CurrentTime()).TotalSeconds;
    public double ExpiryTimeRemaining => (ExpiryDate - SharedManager.CurrentTime()).TotalSeconds;

    /// <summary>A date that was never set is far before that year.</summary>
    public bool HasCompletionDate => CompletionDate.Year >= 2002;
    public bool IsCompleted => HasCompletionDate && CompletionTimeRemaining <= 0;
    public bool IsExpired => MarkerType != MarkerType.None && SharedManager.CurrentTime() > ExpiryDate;

    /// <summary>
    /// Whether the marker is still shown. One for all players stays after its end while the player can collect from it.
    /// </summary>
    public bool IsStillThere => !IsCollected && IsVisibleToPlayer && (!IsExpired || HasLeftovers);

    private bool HasLeftovers => IsGlobalMarker && UserMarker != null && IsCompleted && IsCollectable;

    /// <summary>Whether the marker is at this star, or flies there.</summary>
    public bool BelongsTo(int starSystemId) =>
        starSystemId == DestinationStarSystemId || starSystemId == NextStarSystemId
            || (IsWaitingForTravelCooldown && starSystemId == OriginStarSystemId);

    private bool Has(MarkerFlag flag) => (MarkerFlags & (int)flag) != 0;
}
