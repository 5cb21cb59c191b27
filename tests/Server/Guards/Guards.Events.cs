using Quorvane.Game;

namespace Quorvane.Server.Tests;

internal static partial class Guards
{
    private const string ClosedChallenge = "This challenge isn't open.";

    /// <summary>Challenges by their type: live fights, and war games of which one is over.</summary>
    private const int LiveChallenge = 22001, WarGame = 22005, EndedWarGame = 1;

    private static readonly Guard[] events =
    [
        new(ChallengeActions.Join, ClosedChallenge, static _ => new { challengeDesignId = WarGame }),
        new(ChallengeActions.Join, "You have already joined this challenge.",
            static _ => new { challengeDesignId = LiveChallenge }),
        new(ChallengeActions.Create, OnItsWay, static ask =>
        {
            ask.Sortie.LastBattleEnd = ask.Now.AddMinutes(1);
            return new { challengeDesignId = WarGame };
        }),
        new(ChallengeActions.Create, "Join the challenge first.", static ask =>
        {
            ask.Player.ChallengeDesignId = 0;
            return new { challengeDesignId = LiveChallenge };
        }),
        new(ChallengeActions.Create,
            "Your ship is in a critical state! Please repair your ship first before going into battle.", static ask =>
            {
                ask.Ship.Hp = 0;
                return new { challengeDesignId = WarGame };
            }),
        new(ChallengeActions.Create, "You don't have enough Vorazir.", static ask =>
        {
            var design = Designs.Find<ChallengeDesign>(WarGame)!;
            var entry = Ladders.EntryOf(ask, design);
            (entry.NumberOfAttempts, ask.Player.Credits) = (design.Lives, 0);
            Ladders.Keep(ask, design, entry);
            return new { challengeDesignId = WarGame };
        }),
        new(ChallengeActions.Load, Gone, static ask => new { Offered(ask).BattleId, loadingPercentage = 100 }),
        new(ChallengeActions.Load, Gone, static ask =>
        {
            var battle = Offered(ask);
            (battle.ChallengeDesignId, ask.Sortie.OfferedBattleId) = (LiveChallenge, 0);
            Fights.Keep(ask, battle);
            return new { battle.BattleId, loadingPercentage = 100 };
        }),
        new(ChallengeActions.Load, OnItsWay, static ask =>
        {
            var battle = Offered(ask);
            (battle.ChallengeDesignId, ask.Sortie.LastBattleEnd) = (LiveChallenge, ask.Now.AddMinutes(1));
            Fights.Keep(ask, battle);
            return new { battle.BattleId, loadingPercentage = 100 };
        }),
        new(AcceptActions.Accept, ClosedChallenge, static ask =>
        {
            var battle = Offered(ask);
            battle.ChallengeDesignId = EndedWarGame;
            battle.DefendingUserId = Ladders.ChooseOpponent(ask, Designs.Find<ChallengeDesign>(EndedWarGame)!);
            Fights.Keep(ask, battle);
            return new { battle.BattleId };
        }),
        new(StarBattles.Create, "Your fleet isn't in a division.", static ask =>
        {
            ask.Fleet.DivisionDesignId = 0;
            return new { };
        }),
        new(StarBattles.Create, "Your fleet isn't in a division.", static ask =>
        {
            ask.Player.AllianceMembership = AllianceMembership.Candidate;
            return new { };
        }),
    ];
}
