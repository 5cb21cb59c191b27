namespace Quorvane.Game;

/// <summary>Takes part in an adventure.</summary>
public interface AdventureEntityInterface : BattleEntityInterface
{
    /// <summary>One frame towards its next turn. True when that has come.</summary>
    bool AdventureCheck();
}
