namespace Quorvane.Game;

/// <summary>Answers boarders who arrive.</summary>
public partial class AntiTeleportRoomEntity : ReloadRoomEntity;
