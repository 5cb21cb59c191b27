namespace Quorvane.Game;

/// <summary>What a figure can do with its turn.</summary>
public enum AdventureCommandTypes { Attack, Defend, Ability, Item, Wait, Escape }
