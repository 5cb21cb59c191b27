namespace Quorvane.Game;

/// <summary>Turns the aim of an enemy room to itself.</summary>
public partial class HackerRoomEntity : WeaponRoomEntity;
