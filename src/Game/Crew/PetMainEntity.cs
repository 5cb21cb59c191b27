namespace Quorvane.Game;

/// <summary>A pet in the home scene.</summary>
public sealed class PetMainEntity : PetEntity;
