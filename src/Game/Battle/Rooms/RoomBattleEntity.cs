namespace Quorvane.Game;

/// <summary>A room in a battle.</summary>
public partial class RoomBattleEntity : RoomEntity;
