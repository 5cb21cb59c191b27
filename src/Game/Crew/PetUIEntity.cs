namespace Quorvane.Game;

/// <summary>A pet in a menu, where it stands still.</summary>
public sealed class PetUIEntity : PetEntity;
