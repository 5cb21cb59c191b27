using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>A room that shoots at rooms of the enemy.</summary>
public partial class WeaponRoomEntity : RoomBattleEntity
{
    /// <summary>Those of the volley that is under way, in the order of its shots.</summary>
    [LivesWithOwner] public List<GameEntity> targetedEntities { get; } = [];
}
