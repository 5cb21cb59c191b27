using System.Xml.Linq;
using Quorvane.Screens;
using Quorvane.Server;

namespace Quorvane.Checks;

/// <summary>The loot that a search shows is worth a thought.</summary>
internal static class LootAims
{
    private const int MaxTrophies = 2000;

    /// <summary>A player meets the five nearest captains in turn. Among them at least the two nearest differ.</summary>
    [Aim("The two nearest opponents promise different loot")]
    public static IEnumerable<string> Differ(BattleSession world)
    {
        var captains = world.Captains.All.ToList();
        return Enumerable.Range(0, MaxTrophies).Select(trophies =>
            captains.OrderBy(captain => Math.Abs((int)captain.Attribute("Trophy")! - trophies)).Take(2).ToArray())
            .Where(static near => Word(near[0], "MineralLoot") == Word(near[1], "MineralLoot")
                && Word(near[0], "GasLoot") == Word(near[1], "GasLoot"))
            .Select(static near => string.Join(" and ",
                near.Select(static captain => (string)captain.Attribute("Name")!).Order())).Distinct();
    }

    private static PotentialResourceReward Word(XElement captain, string loot) =>
        OpponentLoot.GetReward(World.Number(captain, loot) / 100f);
}
