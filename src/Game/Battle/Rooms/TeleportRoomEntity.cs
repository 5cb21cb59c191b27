namespace Quorvane.Game;

/// <summary>Sends boarders to the enemy.</summary>
public partial class TeleportRoomEntity : ReloadRoomEntity;
