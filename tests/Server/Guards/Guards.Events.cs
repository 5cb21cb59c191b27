using Quorvane.Game;

namespace Quorvane.Server.Tests;

internal static partial class Guards
{
    /// <summary>Live fights, which the player has joined, and two war games, one of which is over.</summary>
    private const int LiveFights = 22001, WarGame = 22005, EndedWarGame = 1;

    private static readonly Guard[] events =
    [
        new(ChallengeActions.Join, "This challenge isn't open.", static _ => new { challengeDesignId = WarGame }),
        new(ChallengeActions.Join, "You have already joined this challenge.",
            static _ => new { challengeDesignId = LiveFights }),
        new(ChallengeActions.Create, "Requirements not met.", static ask =>
        {
            Shrink(ask);
            return new { challengeDesignId = WarGame };
        }),
        new(ChallengeActions.Create, OnItsWay, static ask =>
        {
            ask.Sortie.LastBattleEnd = ask.Now.AddMinutes(1);
            return new { challengeDesignId = WarGame };
        }),
        new(ChallengeActions.Create, "Join the challenge first.", static ask =>
        {
            ask.Player.ChallengeDesignId = 0;
            return new { challengeDesignId = LiveFights };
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
        // A battle of another kind, one that isn't on offer any more, and one too soon after the last.
        new(ChallengeActions.Load, "This opponent is gone.", static ask => Load(ask, challenge: 0)),
        new(ChallengeActions.Load, "This opponent is gone.", static ask =>
        {
            var call = Load(ask, LiveFights);
            ask.Sortie.OfferedBattleId = 0;
            return call;
        }),
        new(ChallengeActions.Load, OnItsWay, static ask =>
        {
            ask.Sortie.LastBattleEnd = ask.Now.AddMinutes(1);
            return Load(ask, LiveFights);
        }),
        new(AcceptActions.Accept, "This challenge isn't open.", static ask => Change(ask, battle =>
            (battle.ChallengeDesignId, battle.DefendingUserId) =
                (EndedWarGame, Ladders.ChooseOpponent(ask, Designs.Find<ChallengeDesign>(EndedWarGame)!)))),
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

    /// <summary>The battle on offer is of this challenge, and loaded.</summary>
    private static object Load(Ask ask, int challenge)
    {
        Change(ask, battle => battle.ChallengeDesignId = challenge);
        return new { Offered(ask).BattleId, loadingPercentage = 100 };
    }
}
