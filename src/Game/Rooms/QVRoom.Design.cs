namespace Quorvane.Game;

/// <summary>What follows from a room's design.</summary>
public partial class QVRoom
{
    private const int Hundredths = 100;

    private RoomDesign? roomDesign, upgradeToRoomDesign;
    private MissileDesign? missileDesign;
    private Skin? currentSkin, previousSkin;

    public RoomDesign? RoomDesign => roomDesign ??= Designs.Find<RoomDesign>(RoomDesignId);
    public RoomType RoomType => RoomDesign?.RoomType ?? default;
    public CategoryType CategoryType => RoomDesign?.CategoryType ?? default;
    public string RoomName => RoomDesign?.RoomName ?? "";
    public int Level => RoomDesign?.Level ?? 0;

    /// <summary>What the construction ends in.</summary>
    [NotXml]
    public RoomDesign? UpgradeToRoomDesign
    {
        get => upgradeToRoomDesign ??= status == RoomStatus.Building
            ? RoomDesign
            : Designs.Find<RoomDesign>(UpgradeRoomDesignId);
        set => upgradeToRoomDesign = value;
    }

    [NotXml]
    public virtual MissileDesign? MissileDesign
    {
        get => missileDesign ??= RoomDesign?.MissileDesign;
        set => missileDesign = value;
    }

    public Skin? CurrentSkin
    {
        get
        {
            if (currentSkin?.SkinId != CurrentSkinId) currentSkin = Designs.Find<Skin>(CurrentSkinId);
            return currentSkin;
        }
    }

    /// <summary>In hundredths. A reactor has none while it is being built.</summary>
    public double MaxHp =>
        RoomDesign is not { } design || design.RoomType == RoomType.Reactor && RoomStatus == RoomStatus.Building
            ? 0 : design.MaxSystemPower + design.MaxPowerGenerated;

    /// <summary>In hundredths. A room that burns fuel gives only as much as it holds.</summary>
    public int MaxPowerGeneratable
    {
        get
        {
            if (RoomDesign is not { } design) return 0;
            var burnsFuel = design.RefillCost.Count > 0;
            return burnsFuel ? Math.Min(CapacityUsed * Hundredths, design.MaxPowerGenerated) : design.MaxPowerGenerated;
        }
    }

    public int TotalDefenceBonus => defenceEnhance + tempDefence + (RoomDesign?.DefaultDefenceBonus ?? 0);

    public DateTime ConstructionEnd => ConstructionStartDate.AddSeconds(UpgradeToRoomDesign?.ConstructionTime ?? 0);

    public double ConstructionTimeElapsed =>
        (SharedManager.CurrentTime(checkBattleTime: true) - ConstructionStartDate).TotalSeconds;

    /// <summary>In seconds. Mission ships are always finished.</summary>
    public double ConstructionTimeRemaining =>
        UpgradeToRoomDesign is not { } target || CurrentPlayer.Instance.User?.UserType == UserType.Mission
            ? 0 : Math.Max(0, (float)target.ConstructionTime - (float)ConstructionTimeElapsed);

    /// <summary>Takes seconds off its construction, at most all that are left.</summary>
    public void Hurry(double seconds = double.MaxValue) => ConstructionStartDate =
        ConstructionStartDate.AddSeconds(-Math.Min(seconds, Math.Ceiling(ConstructionTimeRemaining)));

    public virtual decimal ComputedReloadTime => RoomDesign?.ReloadTime ?? 0;

    /// <summary>Charged once it reaches <see cref="ComputedReloadTime"/>.</summary>
    public decimal TotalProgress => Math.Max(0, Progress + RushedProgress * ComputedReloadTime);
}
