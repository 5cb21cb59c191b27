using Quorvane.Engine;

namespace Quorvane.Game;

public sealed partial class CharacterManager : SingletonManager<CharacterManager>
{
    /// <summary>Takes a new crew member on board.</summary>
    public void AddCharacter(QVCharacter character) => Later.Answer();
}
