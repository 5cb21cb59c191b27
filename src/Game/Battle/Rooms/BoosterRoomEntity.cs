namespace Quorvane.Game;

/// <summary>Lets the rooms around it reload faster.</summary>
public partial class BoosterRoomEntity : RoomBattleEntity;
