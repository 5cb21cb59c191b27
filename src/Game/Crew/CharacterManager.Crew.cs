using Quorvane.Engine;

namespace Quorvane.Game;

public sealed partial class CharacterManager : SingletonManager<CharacterManager>
{
    public const int MAX_CHARACTER_LEVEL = 40;

    /// <summary>Takes a new crew member on board.</summary>
    public void AddCharacter(QVCharacter character) => Later.Answer();
}
