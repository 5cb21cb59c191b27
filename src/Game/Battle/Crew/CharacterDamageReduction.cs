namespace Quorvane.Game;

/// <summary>A reduction of the next hit, in points and as a part of it.</summary>
public readonly record struct CharacterDamageReduction(int direct, double modifier);
