using Quorvane.Game;

namespace Quorvane.Server.Tests;

internal static partial class Guards
{
    private const string OnItsWay =
        "Your crew is still on its way back from the last battle. Seconds left: {0}.";

    private static readonly Guard[] battles =
    [
        new(AcceptActions.Accept, "This opponent is gone.", static ask =>
        {
            var battle = Offered(ask);
            ask.Sortie.OfferedBattleId = 0;
            return new { battle.BattleId };
        }),
        new(AcceptActions.Accept, OnItsWay, static ask =>
        {
            ask.Sortie.LastBattleEnd = ask.Now.AddMinutes(1);
            return new { Offered(ask).BattleId };
        }),
        new(AcceptActions.Accept, "This opponent is gone.", static ask =>
        {
            var opponent = Friend(ask);
            opponent.Ship.ImmunityDate = ask.Now.AddHours(1);
            opponent.Save(opponent.Ship);
            return new { Offered(ask).BattleId };
        }),
        new(AcceptActions.Accept, "This item can't be used in a battle.",
            static ask => new { Offered(ask).BattleId, Item(ask, "Scrap Alloy").ItemDesignId }),
        new(CheckActions.Verify, "This action is unknown.", static ask => new { Offered(ask).BattleId }),
        new(EngagementActions.Fight, "You can no longer attack for the remainder of this Engagement.",
            static ask => FightWar(ask, static (self, _) => self.AttacksUsed = self.MaxAttacks)),
        new(EngagementActions.Fight, "This opponent is gone.",
            static ask => FightWar(ask, static (_, target) => target.LivesUsed = target.MaxLives)),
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
        new(MatchActions.Scan, "This opponent is gone.",
            static ask => Change(ask, static battle => battle.OutcomeType = OutcomeType.AttackerWon)),
        new(MatchActions.Revenge, OnItsWay, static ask =>
        {
            ask.Sortie.LastBattleEnd = ask.Now.AddMinutes(1);
            return new { Lost(ask).BattleId };
        }),
        new(MatchActions.Revenge, "This battle can't be avenged.", static ask =>
        {
            var battle = Lost(ask);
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
        new(LogActions.Get, QVBattle.ReplayObstacle,
            static ask => Change(ask, battle => battle.BattleEndDate = ask.Now)),
        new(LogActions.GetLiveAI, "This opponent is gone.", static ask => new { Offered(ask).BattleId }),
        new(ResultActions.VerifyReplay, "This isn't yours.", static ask => new { Offered(ask).BattleId }),
    ];

    /// <summary>The battle against the friend that the player could begin now.</summary>
    private static QVBattle Offered(Ask ask) => Fights.Find(ask, ask.Sortie.OfferedBattleId);

    /// <summary>The defence against the stranger that the player can avenge.</summary>
    private static QVBattle Lost(Ask ask) => ask.World.All<QVBattle>(ask.PlayerId)[0];

    /// <summary>Changes the battle on offer, and names it.</summary>
    private static object Change(Ask ask, Action<QVBattle> change)
    {
        var battle = Offered(ask);
        change(battle);
        Fights.Keep(ask, battle);
        return new { battle.BattleId };
    }

    /// <summary>Joins the fleet's war, and attacks somebody there.</summary>
    private static object FightWar(Ask ask, Action<EngagementGroupUser, EngagementGroupUser> change)
    {
        var war = ask.World.All<Engagement>(World.Shared)[0];
        Engagements.Join(ask, war, EngagementSide.Attacker);
        var self = war.AttackingEngagementGroup!.EngagementGroupUsers![0];
        var target = war.DefendingEngagementGroup!.EngagementGroupUsers![0];
        change(self, target);
        Engagements.Save(ask, war);
        return new
        {
            war.EngagementId, attackingGroupUserId = self.EngagementGroupUserId,
            defendingGroupUserId = target.EngagementGroupUserId
        };
    }
}
