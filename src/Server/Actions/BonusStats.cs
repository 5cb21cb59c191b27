using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>What a rare piece of gear is better at than others of its kind.</summary>
internal static class BonusStats
{
    private const int Steps = 10;

    /// <summary>The most that a draw gives, in the numbers that crew members show.</summary>
    private static readonly (EnhancementType Stat, double Most)[] All =
    [
        (EnhancementType.Hp, 2), (EnhancementType.Attack, 0.2), (EnhancementType.Repair, 0.2), (EnhancementType.Pilot, 5), (EnhancementType.Weapon, 5),
        (EnhancementType.Science, 5), (EnhancementType.Engine, 5), (EnhancementType.Stamina, 10), (EnhancementType.Ability, 5),
    ];

    /// <summary>Gives an item the bonus that the reward names, else one by chance, never of the stat that the item has anyway.</summary>
    public static QVMainItem Draw(QVMainItem item, ItemDesign design, QVResourceGroup? reward, Random random)
    {
        if (reward?.enhancementString.Length > 0 && Enum.TryParse<EnhancementType>(reward.enhancementString, true, out var named))
        {
            (item.BonusEnhancementType, item.BonusEnhancementValue) = (named, reward.enhancementValue);
            return item;
        }
        var others = Array.FindAll(All, stat => stat.Stat != design.EnhancementType);
        var (drawn, most) = others[random.Next(others.Length)];
        (item.BonusEnhancementType, item.BonusEnhancementValue) = (drawn, Math.Round(most * random.Next(1, Steps + 1) / Steps, 2));
        return item;
    }
}
