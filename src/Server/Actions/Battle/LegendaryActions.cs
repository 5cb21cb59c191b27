/*
 * Runs the legendary league's daily round on two values of the player. Fight counts each battle in
 * DailyPVPAttacks, and the one that reaches the limit adds to RewardsCollectableAmount, which
 * Collect pays out. OptOut sets the counter straight to the limit, so Fight refuses and no reward
 * is added.
 */
using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>The legendary league: a fixed number of battles a day, without a look at the opponent first.</summary>
internal static class LegendaryActions
{
    private const int DailyReward = 25;

    [Action("/BattleService/CreateAndAcceptBattle4")]
    [Action("/BattleService/CreateAndAcceptBattle3")]
    public static Reply Fight(Ask ask)
    {
        ask.CheckByTime();
        CheckLeague(ask);
        Judgement.FinishCutOff(ask);
        if (ask.Player.DailyPVPAttacks >= ask.World.Designs.Settings.LegendaryBattleCount)
            throw new Refusal("You have reached today's limit.", ErrorCode.Warning);
        // Read only after FinishCutOff, which may have saved a new RunningBattleId and
        // LastBattleEnd.
        var sortie = ask.Sortie;
        var battle = Fights.Make(ask, Opponents.Find(ask), BattleType.PVP);
        battle.LeagueType = LeagueType.Legendary;
        AcceptActions.Begin(ask, battle, sortie);
        // Counted after Begin, so a refusal thrown there uses up no attempt. With a limit of 10,
        // the step from 9 to 10 meets the test below.
        ask.Player.DailyPVPAttacks++;
        // The day's reward is for the last of the day's battles.
        if (ask.Player.DailyPVPAttacks == ask.World.Designs.Settings.LegendaryBattleCount)
            ask.Player.RewardsCollectableAmount += DailyReward;
        ask.Save(ask.Player);
        return new Reply("CreateBattle") { battle, ask.Player };
    }

    /// <summary>
    /// Doesn't check the league, so a player who has left it can still collect.
    /// </summary>
    [Action("/UserService/CollectDailyLegendaryRewards")]
    public static Reply Collect(Ask ask)
    {
        if (ask.Player.RewardsCollectableAmount < 1) throw new Refusal("There is nothing to collect.");
        var reward = ask.Player.RewardsCollectableAmount;
        // The amount was copied first, because Give needs it after this reset.
        ask.Player.RewardsCollectableAmount = 0;
        ask.Save(ask.Player);
        ask.Give(new QVResourceGroup(CurrencyType.Vorazir, reward));
        return new Reply { ask.Player };
    }

    /// <summary>Skips the day's battles; possible only before the first of them.</summary>
    [Action("/UserService/OptOutLegendaryLeague")]
    public static Reply OptOut(Ask ask)
    {
        CheckLeague(ask);
        Refusal.If(ask.Player.OptOutObstacle);
        ask.Player.DailyPVPAttacks = ask.World.Designs.Settings.LegendaryBattleCount;
        ask.Save(ask.Player);
        return new Reply { ask.Player };
    }

    private static void CheckLeague(Ask ask)
    {
        if (ask.Player.LeagueType != LeagueType.Legendary
                || !ask.World.Designs.Settings.IsFlagEnabled(SettingFlags.LegendaryLeague))
            throw new Refusal("You aren't in the Legend League.");
    }
}
