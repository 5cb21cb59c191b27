using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>The wins and losses of each side.</summary>
internal static class Stakes
{
    private const int LossDivisor = 5;
    private const double MinShare = 0.04;
    private static readonly int[] XpByLevel = [60, 90, 150, 240, 360];

    public static void Set(Ask ask, QVBattle battle, (QVUser User, QVMainShip Ship) attacker,
        (QVUser User, QVMainShip Ship) defender)
    {
        // One trophy more to win, and one less to lose, for each 20 that the defender is ahead.
        var ahead = defender.User.Trophy - attacker.User.Trophy;
        battle.WinTrophyResult = Math.Clamp(15 + ahead / 20, 4, 30);
        battle.LoseTrophyResult = Math.Clamp(10 - ahead / 20, 2, 20);
        var (minerals, gas) = Loot(ask, attacker.Ship, defender);
        battle.AttackerWinRewardsString = Text(minerals, gas, XpWithBonus(attacker, Xp(defender.Ship)));
        battle.AttackerBaseWinRewardsString = battle.AttackerWinRewardsString;
        battle.AttackerLoseRewardsString = Text(minerals / LossDivisor, gas / LossDivisor);
        battle.DefenderLoseRewardsString = battle.AttackerLoseRewardsString;
        battle.DefenderWinRewardsString =
            Text(minerals / LossDivisor, gas / LossDivisor, Xp(attacker.Ship));
    }

    /// <summary>Sets the reward to experience for the crew alone.</summary>
    public static void SetExperience(Ask ask, QVBattle battle, QVMainShip defender)
    {
        battle.AttackerWinRewardsString =
            Text(minerals: 0, gas: 0, XpWithBonus((ask.Player, ask.Ship), Xp(defender)));
        battle.AttackerBaseWinRewardsString = battle.AttackerWinRewardsString;
    }

    /// <summary>The crew learns more from a victory if the player has reached a VIP level.</summary>
    public static int XpWithBonus((QVUser User, QVMainShip Ship) winner, int xp) =>
        (int)Math.Min(int.MaxValue,
            (long)xp * (100 + (QVPromotionDesign.VipLevelOf(winner.Ship, winner.User)?.XPBonusPercentage ?? 0)) / 100);

    /// <summary>
    /// A share of what the smaller of the two ships can store; players pay from what is in their stores. Anything above
    /// their capacity can't be won: with the Vorazir of new accounts anybody could buy it, and win it.
    /// </summary>
    private static (int Minerals, int Gas) Loot(Ask ask, QVMainShip attacker, (QVUser User, QVMainShip Ship) defender)
    {
        if (new[] { attacker.ShipDesign, defender.Ship.ShipDesign }.MinBy(static design => design?.ShipLevel ?? 0)
                is not { } smaller)
            return (0, 0);
        if (ask.World.Captains.Find(defender.User.Id) is { } captain)
            return (smaller.MineralCapacity * World.Number(captain, "MineralLoot") / 100,
                smaller.GasCapacity * World.Number(captain, "GasLoot") / 100);
        // Ships above the last level that has a percentage lose as much as those on it.
        var percent = Enum.TryParse<RewardPercentage>($"Level{defender.Ship.ShipDesign?.ShipLevel}", out var known)
            ? (int)known
            : (int)RewardPercentage.Level13;
        var (minerals, gas) = (Math.Min(defender.Ship.TotalMinerals, defender.Ship.MineralCapacity),
            Math.Min(defender.Ship.TotalGas, defender.Ship.GasCapacity));
        return (Math.Max((int)(smaller.MineralCapacity * MinShare), minerals * percent / 100),
            Math.Max((int)(smaller.GasCapacity * MinShare), gas * percent / 100));
    }

    private static int Xp(QVMainShip loser) =>
        XpByLevel[Math.Clamp(loser.ShipDesign?.ShipLevel ?? 1, 1, XpByLevel.Length) - 1];

    public static string Text(int minerals, int gas, int xp = 0) =>
        string.Join('|', new[] { (Word: "mineral", Quantity: minerals), (Word: "gas", Quantity: gas),
            (Word: "xp", Quantity: xp) }.Where(static part => part.Quantity > 0)
            .Select(static part => $"{part.Word}:{part.Quantity}"));
}
