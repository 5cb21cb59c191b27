namespace Quorvane.Game;

/// <summary>Lets the ship evade missiles.</summary>
public partial class EngineRoomEntity : ReloadRoomEntity;
