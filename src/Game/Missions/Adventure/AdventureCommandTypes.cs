namespace Quorvane.Game;

/// <summary>The actions that a figure can take in its turn.</summary>
public enum AdventureCommandTypes { Attack, Defend, Ability, Item, Wait, Escape }
