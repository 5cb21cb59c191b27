namespace Quorvane.Game;

/// <summary>Slows down boarders.</summary>
public partial class DebufferRoomEntity : RoomBattleEntity;
