using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Launches squadrons of crafts.</summary>
public partial class CarrierRoomEntity : WeaponRoomEntity
{
    [LivesWithOwner] public List<CraftEntity> crafts { get; } = [];

    /// <summary>How many it has launched.</summary>
    public int launchIndex { get; set; }

    public override int DeployCount => Later.Answer(crafts.Count);
    public override int MaxDeploy => RoomDesign?.Range ?? 0;

    /// <summary>A squadron has come home, and flies again after a while.</summary>
    public void RelaunchCraft(CraftDesign craftDesign, QVBattleItem? ammoItem) => Later.Answer();
}
