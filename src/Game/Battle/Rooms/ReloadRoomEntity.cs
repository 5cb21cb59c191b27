namespace Quorvane.Game;

/// <summary>A room that charges up and then acts.</summary>
public partial class ReloadRoomEntity : RoomBattleEntity;
