using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Fires missiles that it holds.</summary>
public partial class MissileRoomEntity : WeaponRoomEntity
{
    /// <summary>On their way; beams are none.</summary>
    [LivesWithOwner] public List<MissileEntity> deployedMissiles { get; } = [];
}
