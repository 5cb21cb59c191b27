namespace Quorvane.Game;

/// <summary>What the inventory shows.</summary>
public enum InventoryFilterType { Character = 0, Item = 1, Room = 2 }
