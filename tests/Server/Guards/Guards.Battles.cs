using Quorvane.Game;

namespace Quorvane.Server.Tests;

internal static partial class Guards
{
    private const string Gone = "This opponent is gone.", OnItsWay =
        "Your crew is still on its way back from the last battle. Seconds left: {0}.";

    private static readonly Guard[] battles =
    [
        new(AcceptActions.Accept, Gone, static ask =>
        {
            var battleId = ask.Sortie.OfferedBattleId;
            ask.Sortie.OfferedBattleId = 0;
            return new { battleId };
        }),
        new(AcceptActions.Accept, OnItsWay, static ask =>
        {
            ask.Sortie.LastBattleEnd = ask.Now.AddMinutes(1);
            return new { battleId = ask.Sortie.OfferedBattleId };
        }),
        new(AcceptActions.Accept, Gone, static ask =>
        {
            var opponent = Friend(ask);
            opponent.Ship.ImmunityDate = ask.Now.AddHours(1);
            opponent.Save(opponent.Ship);
            return new { battleId = ask.Sortie.OfferedBattleId };
        }),
        new(AcceptActions.Accept, "This item can't be used in a battle.",
            static ask => new { battleId = ask.Sortie.OfferedBattleId, itemDesignId = 60 }),
        new(CheckActions.Verify, "This action is unknown.", static ask => new { battleId = Offered(ask).BattleId }),
        new(EngagementActions.Fight, "You can no longer attack for the remainder of this Engagement.", static ask =>
            War(ask, static (self, _) => self.AttacksUsed = self.MaxAttacks)),
        new(EngagementActions.Fight, Gone, static ask =>
            War(ask, static (_, target) => target.LivesUsed = target.MaxLives)),
        new(MatchActions.CreateFriendly, "You can't attack your own ship.",
            static ask => new { friendUserId = ask.PlayerId }),
        new(MatchActions.CreateFriendly, "Somebody has a question for you first. It will be here in a minute.",
            static ask =>
            {
                Quizzes.AskNew(ask);
                return new { friendUserId = Friend(ask).PlayerId };
            }),
        new(MatchActions.CreateTest, "This action is unknown.",
            static ask => new { defendingShipId = Stranger(ask).Ship.ShipId }),
        new(MatchActions.Scan, Gone, static ask =>
        {
            var battle = Offered(ask);
            battle.OutcomeType = OutcomeType.AttackerWon;
            Fights.Keep(ask, battle);
            return new { battle.BattleId };
        }),
        new(MatchActions.Revenge, OnItsWay, static ask =>
        {
            ask.Sortie.LastBattleEnd = ask.Now.AddMinutes(1);
            return new { ask.World.All<QVBattle>(ask.PlayerId)[0].BattleId };
        }),
        new(MatchActions.Revenge, "This battle can't be avenged.", static ask =>
        {
            var battle = ask.World.All<QVBattle>(ask.PlayerId)[0];
            (battle.AttackingUserId, battle.DefendingUserId) = (ask.PlayerId, battle.AttackingUserId);
            ask.Save(battle);
            return new { battle.BattleId };
        }),
        new(LegendaryActions.Fight, "You have reached today's limit.", static ask =>
        {
            ask.Player.DailyPVPAttacks = ask.World.Designs.Settings.LegendaryBattleCount;
            return new { };
        }),
        new(LegendaryActions.OptOut, "You aren't in the Legend League.", static ask =>
        {
            ask.Player.LeagueType = LeagueType.Standard;
            return new { };
        }),
        new(LegendaryActions.OptOut,
            "You cannot opt-out if you have already completed any Legend League PvP battles for the day.", static ask =>
            {
                ask.Player.DailyPVPAttacks = 1;
                return new { };
            }),
        new(LogActions.Get, QVBattle.ReplayObstacle, static ask =>
        {
            var battle = Offered(ask);
            battle.BattleEndDate = ask.Now;
            Fights.Keep(ask, battle);
            return new { battle.BattleId };
        }),
        new(LogActions.GetLiveAI, Gone, static ask => new { Offered(ask).BattleId }),
        new(ResultActions.VerifyReplay, "This isn't yours.", static ask => new { Offered(ask).BattleId }),
    ];

    /// <summary>The battle against the friend that the player could begin now.</summary>
    private static QVBattle Offered(Ask ask) => Fights.Find(ask, ask.Sortie.OfferedBattleId);

    /// <summary>Joins the fleet's war, and chooses an opponent there.</summary>
    private static object War(Ask ask, Action<EngagementGroupUser, EngagementGroupUser> change)
    {
        var war = ask.World.All<Engagement>(World.Shared)[0];
        Engagements.Join(ask, war, EngagementSide.Attacker);
        var (self, target) = (war.AttackingEngagementGroup!.EngagementGroupUsers![0],
            war.DefendingEngagementGroup!.EngagementGroupUsers![0]);
        change(self, target);
        Engagements.Save(ask, war);
        return new
        {
            war.EngagementId, attackingGroupUserId = self.EngagementGroupUserId,
            defendingGroupUserId = target.EngagementGroupUserId
        };
    }
}
