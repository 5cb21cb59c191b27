namespace Quorvane.Game;

/// <summary>Launches squadrons of crafts.</summary>
public partial class CarrierRoomEntity : WeaponRoomEntity;
