namespace Quorvane.Game;

/// <summary>A pet in a battle.</summary>
public sealed class PetBattleEntity : PetEntity;
