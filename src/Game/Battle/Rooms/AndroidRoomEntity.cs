namespace Quorvane.Game;

/// <summary>Makes androids.</summary>
public partial class AndroidRoomEntity : ReloadRoomEntity;
