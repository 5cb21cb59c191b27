namespace Quorvane.Game;

/// <summary>A room in battle, with what it has loaded.</summary>
public partial class QVBattleRoom : QVRoom
{
    private CraftDesign? _craftDesign;
    private MissileDesign? _missileDesign;
    private QVBattleItem? _ammoItem;
    private Skin? _ammoSkin;
    private RoomReport? _roomReport;
    private decimal? reloadTime;

    public RoomReport? RoomReport =>
        _roomReport ??= BattleManager.Instance.currentBattleReport?.GetRoomReport(ShipId, RoomId);

    /// <summary>The loaded ammunition, craft or android; null if the room is empty.</summary>
    [NotXml]
    public QVBattleItem? AmmoItem
    {
        get => _ammoItem;
        set
        {
            _ammoItem = value;
            reloadTime = null;
        }
    }

    /// <summary>The room's status when the battle began: construction stands still during a battle.</summary>
    public override RoomStatus RoomStatus { get; set; }

    [NotXml]
    public override MissileDesign? MissileDesign
    {
        get => _missileDesign ??= _ammoItem?.ItemDesign is { MissileDesignId: not 0 and var id }
            ? Designs.Find<MissileDesign>(id)
            : RoomDesign?.MissileDesign;
        set => _missileDesign = value;
    }

    [NotXml]
    public CraftDesign? CraftDesign
    {
        get => _craftDesign ??= _ammoItem?.ItemDesign is { CraftDesignId: not 0 and var id }
            ? Designs.Find<CraftDesign>(id)
            : RoomDesign?.CraftDesign;
        set => _craftDesign = value;
    }

    public Skin? MissileSkin =>
        AmmoSkin(static design => (design.MissileDesign?.SpriteId ?? 0, design.MissileDesignId));
    public Skin? CraftSkin => AmmoSkin(static design => (design.CraftDesign?.SpriteId ?? 0, design.CraftDesignId));

    /// <summary>The reload time in frames. Some ammunition is quicker to load.</summary>
    public override decimal ComputedReloadTime => reloadTime ??= ComputeReloadTime();

    private decimal ComputeReloadTime()
    {
        if (RoomDesign is not { } design) return 0;
        return _ammoItem?.ItemDesign is { ReloadModifier: not 0 and var modifier }
            ? design.ReloadTime * (100m / modifier)
            : design.ReloadTime;
    }

    /// <summary>
    /// The skin of the loaded item. An empty room keeps the skin of its last item; if there was none, it uses the one
    /// that goes with its own skin.
    /// </summary>
    private Skin? AmmoSkin(Func<RoomDesign, (int Sprite, int Design)> fired)
    {
        if (_ammoItem is { } item)
        {
            if (_ammoSkin?.SkinId != item.SkinId) _ammoSkin = Designs.Find<Skin>(item.SkinId);
            return _ammoSkin;
        }
        if (_ammoSkin != null || CurrentSkin is not { } worn
                || Designs.Find<RoomDesign>(worn.ReferenceId) is not { } design)
            return _ammoSkin;
        var (spriteId, firedId) = fired(design);
        if (firedId != 0)
            _ammoSkin = UserManager.GetSkinBySkinSetIdAndSpriteId(SpriteType.None, worn.SkinSetId, spriteId, firedId,
                raceId: 0);
        return _ammoSkin;
    }
}
