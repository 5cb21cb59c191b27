namespace Quorvane.Game;

/// <summary>Brings back who has fallen.</summary>
public partial class ReviverRoomEntity : ReloadRoomEntity;
