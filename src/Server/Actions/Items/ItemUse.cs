using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>One use of an item, already taken off its stack.</summary>
internal sealed record ItemUse(Ask Ask, QVMainItem Item, ItemDesign Design, int Count, int TargetId)
{
    public Reply Reply { get; } = [];

    /// <summary>The goods that the player is told about.</summary>
    public List<QVResourceGroup> Given { get; } = [];

    /// <summary>Points, percent, seconds or an id, by the kind of item.</summary>
    public double Value => Design.EnhancementValue;

    /// <summary>Gives a reward and reports it.</summary>
    public void Give(QVResourceGroup reward)
    {
        Given.Add(reward);
        Rewards.Give(Ask, reward, Reply);
    }
}
