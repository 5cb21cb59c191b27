namespace Quorvane.Game;

/// <summary>A crew member in a panel or a list.</summary>
public partial class CharacterUIEntity : CharacterEntity
{
}
