namespace Quorvane.Server.Tests;

internal static partial class Guards
{
    /// <summary>Missions: one where the player is, one with drawn outcomes, a surprise, and several fights.</summary>
    private const int SilentStation = 2, Airlock = 4, Stowaway = 6, LongDebt = 8;
    private const int FirstFight = 81, SecondFight = 82;

    private static readonly Guard[] missions =
    [
        // What is there to explore, and what is for larger ships.
        new(MissionActions.Create, "This mission isn't available.", static _ => new { missionDesignId = GiftHere }),
        new(MissionActions.Create, "This mission isn't available.", static ask =>
        {
            Shrink(ask);
            return new { missionDesignId = LongDebt };
        }),
        new(MissionActions.Create, "You must travel to this star system before you can attempt this mission.",
            static ask =>
            {
                Voyages.Rest(ask, ask.Ship, Near);
                return new { missionDesignId = SilentStation };
            }),
        // A surprise needs its message, even while another mission waits.
        new(MissionActions.Create, "This mission isn't available.", static _ => new { missionDesignId = Stowaway }),
        new(MissionActions.Create, "This mission isn't available.", static ask =>
        {
            Choose(ask, FirstFight);
            return new { missionDesignId = Stowaway };
        }),
        // A step of another mission, of one that was left, after another choice, and once more.
        new(MissionActions.Select, "This choice is no longer available.",
            static ask => Choose(ask, FirstFight, mission: SilentStation)),
        new(MissionActions.Select, "This choice is no longer available.", static ask =>
        {
            var choice = Choose(ask, FirstFight);
            ask.Sortie.MissionBattleId = 0;
            return choice;
        }),
        new(MissionActions.Select, "This choice is no longer available.",
            static ask => Choose(ask, FirstFight, chosen: SecondFight)),
        new(MissionActions.Select, "This choice is no longer available.", static ask =>
        {
            Missions.Complete(ask, Missions.Find(FirstFight)!);
            return Choose(ask, FirstFight);
        }),
        new(MissionActions.Select, "Requirements not met.", static ask => Choose(ask, SecondFight)),
        new(MissionActions.Select, "Requirements not met.", static ask =>
        {
            ask.Ship.ShipDesignId = 2;
            return Choose(ask, step: 23, SilentStation);
        }),
        new(MissionActions.Select, "You have exceeded the daily limit for attempting this mission.", static ask =>
        {
            ask.Player.DailyMissionsAttemptedString = $"{LongDebt},{LongDebt},{LongDebt}";
            return Choose(ask, FirstFight);
        }),
        new(MissionActions.Select, OnItsWay, static ask =>
        {
            ask.Sortie.LastBattleEnd = ask.Now.AddMinutes(1);
            return Choose(ask, FirstFight);
        }),
        // A mission of another kind, a step of another one, and an outcome that wasn't drawn.
        new(MissionActions.SelectInstant, "This choice is no longer available.",
            static _ => new { missionDesignId = LongDebt, missionEventId = FirstFight }),
        new(MissionActions.SelectInstant, "This choice is no longer available.",
            static _ => new { missionDesignId = Airlock, missionEventId = FirstFight }),
        new(MissionActions.SelectInstant, "This choice is no longer available.", static ask =>
        {
            Voyages.Rest(ask, ask.Ship, Missions.Named(Airlock).StarSystemId);
            return new { missionDesignId = Airlock, missionEventId = 45 };
        }),
        new(MissionActions.Test, "This action is unknown.",
            static _ => new { missionDesignId = LongDebt, missionEventId = FirstFight }),
    ];

    /// <summary>Begins a mission and chooses a step.</summary>
    /// <param name="chosen">The step that the player has already come to.</param>
    private static object Choose(Ask ask, int step, int mission = LongDebt, int chosen = 0)
    {
        var battle = Missions.Begin(ask, ask.Sortie);
        (battle.MissionDesignId, battle.MissionEventId) = (mission, chosen);
        Fights.Keep(ask, battle);
        return new { battle.BattleId, missionEventId = step };
    }
}
