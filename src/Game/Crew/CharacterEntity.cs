namespace Quorvane.Game;

/// <summary>A crew member on a ship.</summary>
public partial class CharacterEntity : GameEntity
{
    public QVCharacter Character { get; set; } = null!;
}
