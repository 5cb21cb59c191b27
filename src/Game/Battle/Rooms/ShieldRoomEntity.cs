namespace Quorvane.Game;

/// <summary>Restores the shield.</summary>
public partial class ShieldRoomEntity : ReloadRoomEntity;
