namespace Quorvane.Game;

/// <summary>A reduction of one hit: hundredths of a point that are taken off, and a part of it from 0 to 1.</summary>
public readonly record struct CharacterDamageReduction(int direct, double modifier);
