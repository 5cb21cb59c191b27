namespace Quorvane.Game;

/// <summary>Hides the ship.</summary>
public partial class CloakingRoomEntity : ReloadRoomEntity;
