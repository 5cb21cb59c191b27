using Quorvane.Game;

namespace Quorvane.Server.Tests;

internal static partial class Guards
{
    private const string ChoiceGone = "This choice is no longer available.";

    /// <summary>A mission of four fights, each of which opens the next.</summary>
    private const int LongDebt = 8, FirstFight = 81, SecondFight = 82;

    private static readonly Guard[] missions =
    [
        new(MissionActions.Create, NotAvailable, static _ => new { missionDesignId = 18002 }),
        new(MissionActions.Create, NotAvailable, static ask =>
        {
            ask.Ship.ShipDesignId = 1;
            return new { missionDesignId = LongDebt };
        }),
        new(MissionActions.Create, "You must travel to this star system before you can attempt this mission.",
            static ask =>
            {
                Voyages.Rest(ask, ask.Ship, 3);
                return new { missionDesignId = 2 };
            }),
        // A surprise needs its message.
        new(MissionActions.Create, NotAvailable, static _ => new { missionDesignId = 6 }),
        new(MissionActions.Select, ChoiceGone, static ask => Choose(ask, 11)),
        new(MissionActions.Select, ChoiceGone, static ask =>
        {
            var choice = Choose(ask, FirstFight);
            ask.Sortie.MissionBattleId = 0;
            return choice;
        }),
        new(MissionActions.Select, Unmet, static ask => Choose(ask, SecondFight)),
        // The second fight takes the place of the first.
        new(MissionActions.Select, ChoiceGone, static ask =>
        {
            Missions.Complete(ask, Missions.Find(FirstFight)!);
            return Choose(ask, FirstFight);
        }),
        new(MissionActions.Select, "You have exceeded the daily limit for attempting this mission.", static ask =>
        {
            ask.Player.DailyMissionsAttemptedString = "8,8,8";
            return Choose(ask, FirstFight);
        }),
        new(MissionActions.Select, OnItsWay, static ask =>
        {
            ask.Sortie.LastBattleEnd = ask.Now.AddMinutes(1);
            return Choose(ask, FirstFight);
        }),
        new(MissionActions.SelectInstant, ChoiceGone,
            static _ => new { missionDesignId = LongDebt, missionEventId = FirstFight }),
        new(MissionActions.SelectInstant, ChoiceGone,
            static _ => new { missionDesignId = 4, missionEventId = FirstFight }),
        new(MissionActions.Test, "This action is unknown.",
            static _ => new { missionDesignId = LongDebt, missionEventId = FirstFight }),
    ];

    /// <summary>Begins the mission, and chooses a step.</summary>
    private static object Choose(Ask ask, int step)
    {
        var battle = Missions.Begin(ask, ask.Sortie);
        battle.MissionDesignId = LongDebt;
        Fights.Keep(ask, battle);
        return new { battle.BattleId, missionEventId = step };
    }
}
