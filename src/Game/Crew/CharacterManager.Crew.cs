using Quorvane.Engine;

namespace Quorvane.Game;

public sealed partial class CharacterManager : SingletonManager<CharacterManager>
{
    public const int MAX_CHARACTER_LEVEL = 40;

    /// <summary>Puts a crew member back on the floor of its room.</summary>
    public void ResetCrewPosition(CharacterEntity crew, ShipEntity shipEntity, bool resetAnimation) => Later.Answer();

    /// <summary>Takes a crew member out of its room; its new figure belongs into the inventory.</summary>
    public SceneObject? StoreCharacter(CharacterEntity figure) => Later.Answer<SceneObject?>();

    /// <summary>Everybody who serves or waits on the player's ship.</summary>
    public List<QVCharacter> GetAllCharacters() => [.. CurrentPlayer.Instance.Ship?.Characters ?? []];

    public void WearItem(int characterId, int itemId, Action<QVServerMessage?>? endAction) => Later.Answer(endAction);
    public void RemoveItem(int characterId, int itemId, Action<QVServerMessage?>? endAction) => Later.Answer(endAction);

    /// <summary>Takes a new crew member on board.</summary>
    public void AddCharacter(QVCharacter character) => Later.Answer();
}
