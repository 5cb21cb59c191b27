namespace Quorvane.Game;

/// <summary>Hurts boarders in it.</summary>
public partial class TrapRoomEntity : ReloadRoomEntity;
