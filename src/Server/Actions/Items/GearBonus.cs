using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>Each piece of very rare gear is good at something of its own.</summary>
internal static class GearBonus
{
    private const int Steps = 4;

    /// <summary>
    /// The most for a hero's piece. Half of it is certain; rarer gear gives half as much again for each step.
    /// </summary>
    private static readonly (EnhancementType Type, double Max)[] Stats =
    [
        (EnhancementType.Hp, 2), (EnhancementType.Attack, 0.2), (EnhancementType.Repair, 0.2),
        (EnhancementType.Pilot, 3), (EnhancementType.Weapon, 3),
        (EnhancementType.Science, 3), (EnhancementType.Engine, 3), (EnhancementType.Stamina, 5),
        (EnhancementType.Ability, 5),
    ];

    public static void Draw(Random random, QVItem item, Rarity rarity)
    {
        var (type, max) = Stats[random.Next(Stats.Length)];
        var share = (Steps + random.Next(Steps + 1)) / (2.0 * Steps);
        item.BonusEnhancementType = type;
        item.BonusEnhancementValue = Math.Round(max * share * (1 + (rarity - Rarity.Hero) / 2.0), 2);
    }
}
