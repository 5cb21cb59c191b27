namespace Quorvane.Game;

/// <summary>Taken off the next hit: points and a part.</summary>
public readonly record struct CharacterDamageReduction(int direct, double modifier);
