namespace Quorvane.Game;

/// <summary>Shortens the enemy's cloak.</summary>
public partial class RadarRoomEntity : ReloadRoomEntity;
