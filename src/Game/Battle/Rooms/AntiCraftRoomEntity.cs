namespace Quorvane.Game;

/// <summary>Shoots at crafts.</summary>
public partial class AntiCraftRoomEntity : WeaponRoomEntity;
