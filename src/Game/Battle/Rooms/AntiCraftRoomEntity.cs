using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Shoots at crafts.</summary>
public partial class AntiCraftRoomEntity : WeaponRoomEntity
{
    [LivesWithOwner] public CraftInterface? targetCraft { get; set; }
}
