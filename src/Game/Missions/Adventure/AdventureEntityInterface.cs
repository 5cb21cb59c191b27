namespace Quorvane.Game;

/// <summary>A participant of an adventure.</summary>
public interface AdventureEntityInterface : BattleEntityInterface
{
    /// <summary>Counts one frame towards the next turn. True if the turn begins.</summary>
    bool AdventureCheck();
}
