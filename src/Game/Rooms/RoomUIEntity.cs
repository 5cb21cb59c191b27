namespace Quorvane.Game;

/// <summary>The card of a stored room, or of one to buy.</summary>
public partial class RoomUIEntity : RoomEntity;
