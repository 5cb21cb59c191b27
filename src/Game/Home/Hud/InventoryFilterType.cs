namespace Quorvane.Game;

/// <summary>The kinds of entries in the inventory.</summary>
public enum InventoryFilterType { Character = 0, Item = 1, Room = 2 }
