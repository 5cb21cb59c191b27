namespace Quorvane.Game;

/// <summary>Heals the crew in it.</summary>
public partial class MedicalRoomEntity : ReloadRoomEntity;
