using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>Each player may attack one starbase a day. The beaten fleet loses nothing, and has its peace for a while.</summary>
internal static class Raids
{
    private const int Loot = 200;

    private static readonly TimeSpan Peace = TimeSpan.FromHours(8);

    /// <summary>What a victory brings belongs to the raider's own starbase, if there is one.</summary>
    public static void Stake(Ask ask, QVBattle battle)
    {
        if (battle.BattleType != BattleType.Raid || Starbases.IdOf(ask, ask.Player.AllianceId) == 0) return;
        battle.AttackerWinRewardsString = battle.AttackerBaseWinRewardsString = $"{battle.AttackerWinRewardsString}|supply:{Loot}".TrimStart('|');
    }

    public static void Begin(Ask ask, QVBattle battle)
    {
        if (battle.BattleType != BattleType.Raid) return;
        ask.Player.ServerDailyRewardStatus |= (int)DailyRewardStatus.StarbaseRaid;
        ask.Save(ask.Player);
        ask.Count(ObjectiveType.RaidStarbase);
    }

    [AfterBattle]
    private static void Share(Ask ask, QVBattle battle, Verdict verdict)
    {
        if (battle is not { BattleType: BattleType.Raid, OutcomeType: OutcomeType.AttackerWon }) return;
        if (ask.World.User(battle.DefendingUserId) is { } beaten && Fleets.Find(ask.World, beaten.AllianceId) is { } fleet)
        {
            fleet.ImmunityDate = ask.Now + Peace;
            Fleets.Keep(ask, fleet);
        }
        var loot = battle.AttackerWinSupplyResult;
        if (loot == 0 || ask.Player.AllianceId == 0 || Starbases.Of(ask, ask.Player.AllianceId) is not { } own) return;
        Starbases.Supply(ask, own, loot);
        StarbaseActions.Contribute(ask, loot);
    }
}
