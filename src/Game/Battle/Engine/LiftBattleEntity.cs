namespace Quorvane.Game;

/// <summary>A lift car: it serves one crew member at a time.</summary>
public partial class LiftBattleEntity : RoomBattleEntity;
