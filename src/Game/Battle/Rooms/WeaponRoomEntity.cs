namespace Quorvane.Game;

/// <summary>A room that shoots at rooms of the enemy.</summary>
public partial class WeaponRoomEntity : RoomBattleEntity;
