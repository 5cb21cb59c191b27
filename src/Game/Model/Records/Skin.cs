namespace Quorvane.Game;

/// <summary>Another look for a room, a ship, an item, a missile, a craft or a crew member.</summary>
public class Skin : QVObject
{
    internal const int HidesWhenLocked = 1, CantBeBought = 2;

    private Meaning<SkinMetadata> metadata;
    private Meaning<List<QVRequirementSet>> requirements;

    public int SkinId { get; set; }
    public int UserId { get; set; }

    /// <summary>The id of the design that the skin dresses.</summary>
    public int ReferenceId { get; set; }

    /// <summary>Not used.</summary>
    public int RootId { get; set; }
    public SkinType SkinType { get; set; }
    public int SpriteId { get; set; }
    public int? RaceId { get; set; }

    /// <summary>The number of a <see cref="Game.SpriteType"/>.</summary>
    public int SpriteType { get; set; }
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
    public List<QVRequirementSet> RequirementSets =>
        requirements.Of(RequirementString, QVRequirementSet.ParseRequirementSets)!;

    /// <summary>The skin's own conditions, then its set's.</summary>
    public List<QVRequirementSet> CombinedRequirementSets => [.. RequirementSets, .. SkinSet?.RequirementSets ?? []];

    public RoomDesign? RoomDesign => SkinType == SkinType.RoomSkin ? Designs.Find<RoomDesign>(ReferenceId) : null;
    /// <summary>Only for skins of craft. For others it may find a craft that has the same id by chance.</summary>
    public CraftDesign? CraftDesign => Designs.Find<CraftDesign>(ReferenceId);
    /// <summary>Only for skins of missiles, for the same reason.</summary>
    public MissileDesign? MissileDesign => Designs.Find<MissileDesign>(ReferenceId);

    /// <summary>The purchase of the dressed room at the ship's level; null if there is none.</summary>
    public QVRoomDesignPurchase? RoomDesignPurchase => RoomDesign is { } room && CurrentPlayer.Instance.Ship is { } ship
        ? RoomManager.GetValidRoomDesignPurchaseByRootRoomDesignIdForShipLevel(room.RootRoomDesignId, ship,
            ignoreRequirements: true)
        : null;

    public bool HideIfRequirementNotMet => Has(HidesWhenLocked);
    public bool CanBePurchased => !Has(CantBeBought);

    /// <summary>Takes nothing over: skins come only with their table.</summary>
    public virtual void MapFrom(Skin skin) { }

    private bool Has(int flag) => (Flags & flag) != 0 || SkinSet is { } set && (set.Flags & flag) != 0;
}
