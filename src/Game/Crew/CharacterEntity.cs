namespace Quorvane.Game;

/// <summary>The scene object that shows a crew member.</summary>
public partial class CharacterEntity : GameEntity;
