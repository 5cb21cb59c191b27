namespace Quorvane.Game;

/// <summary>Fires missiles that it holds.</summary>
public partial class MissileRoomEntity : WeaponRoomEntity;
