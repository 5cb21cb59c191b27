namespace Quorvane.Game;

/// <summary>Gives power.</summary>
public partial class ReactorRoomEntity : RoomBattleEntity;
