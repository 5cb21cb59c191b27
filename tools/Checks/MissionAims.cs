/*
 * Checks missions in two ways. Playable reads the mission tables and follows the links between
 * steps, without a fight. Winnable plays each adventure step many times through Play, with a crew
 * from Newcomer or from a captain's ship, and compares the averages with the limits below. Both
 * return a line for each fault, so an empty result means that the aim is met.
 */
using System.Globalization;
using System.Xml.Linq;
using Quorvane.Game;
using Quorvane.Server;

namespace Quorvane.Checks;

/// <summary>Every mission that a player can begin leads somewhere.</summary>
internal static class MissionAims
{
    /// <summary>
    /// MinWon is a share from 0 to 1, and the seconds are an average over all runs. The limits
    /// themselves still pass: 12 wins in 20 runs give 0.6, which is enough, while 11 give 0.55.
    /// </summary>
    public const double MinWon = 0.6, MinSeconds = 40, MaxSeconds = 135;
    /// <summary>
    /// FirstAbilityLevel is the level from which CanEnd looks at an enemy's special ability.
    /// </summary>
    private const int Runs = 20, FirstAbilityLevel = 10;
    private const int Cadet = 10, CaptainLevel = 3, RecruitLevel = 2;

    /// <summary>
    /// Takes in the adventures of exploration missions too, which Playable leaves out.
    /// </summary>
    public static IEnumerable<QVMissionEvent> Adventures =>
        DesignTables.MissionDesigns.All.SelectMany(static mission => mission.MissionEvents)
            .Where(static step => step.MissionEventType == MissionEventType.Adventure);

    [Aim("Every step of a mission can be reached, and leads on or to an end")]
    public static IEnumerable<string> Playable(BattleSession world) =>
        DesignTables.MissionDesigns.All.Where(static mission => mission.MissionType != MissionDesignType.Exploration)
            .SelectMany(mission => Faults(world, mission).Select(fault => $"{mission.MissionTitle}: {fault}"));

    /// <summary>
    /// Each step is played with isBasic on and off, and must keep within the limits both times.
    /// </summary>
    [Aim("Three of the crew win an adventure, and need a minute or two")]
    public static IEnumerable<string> Winnable(BattleSession world) =>
        from step in Adventures
        from isBasic in (bool[])[true, false]
        let played = Play(world, step, isBasic, Runs)
        where played.Won < MinWon || played.Seconds is < MinSeconds or > MaxSeconds
        select $"{step.MissionEventId} {step.Title}: {played.Won:0%} won in {played.Seconds:0} s";

    /// <summary>Plays a step with three crew members that a player who has just reached it could have.</summary>
    public static (double Won, double Seconds) Play(BattleSession world, QVMissionEvent step, bool isBasic, int runs)
    {
        // One newcomer record serves all runs. The number of runs must be above zero: otherwise
        // both averages are NaN, which no limit catches.
        var (won, seconds, newcomer) = (0, 0.0, Newcomer(world));
        for (var i = 0; i < runs; i++)
        {
            // The run's number seeds both the battle and the adventure's Random, so a second call
            // goes through the same seeds. The requirement is searched as plain text, so the
            // condition must be written exactly like this, without spaces.
            var battle = world.Captains.Fight(step.RequirementString.Contains("shiplevel>=4", StringComparison.Ordinal)
                ? world.Captains.Find("Neeva")
                : newcomer, world.Captains.Find("Pim"), i, BattleSession.Date);
            // Each run replaces the current battle before the adventure is set up, and the last
            // one stays in place after Play returns.
            BattleManager.Instance.currentBattle = battle;
            // The highest levels go first, so a larger crew sends its strongest members.
            using var run = new AdventureRun(battle.AttackingQVShip!.QVBattleCharacters.OrderByDescending(
                    static member => member.Level).Take(AdventureBattle.MaxCrew),
                step.EventXmlString, new Random(i), isBasic);
            // Any outcome but a win counts against the crew, yet its time still goes into the
            // average.
            if (run.ToEnd() == OutcomeType.AttackerWon) won++;
            seconds += run.Seconds;
        }
        return (won / (double)runs, seconds / runs);
    }

    /// <summary>The first captain and the first two recruits, after some battles.</summary>
    private static XElement Newcomer(BattleSession world)
    {
        var ship = new XElement(Fleet.Starts(world).First());
        // Single throws unless the first ship has exactly one character, so this must come before
        // the recruits are added.
        var captain = ship.Descendants("Character").Single();
        captain.SetAttributeValue("Level", CaptainLevel);
        // The recruits go in beside the captain, inside the same parent element.
        for (var i = 0; i < 2; i++)
            captain.AddAfterSelf(new XElement("Character", new XAttribute("CharacterDesignId", Cadet),
                new XAttribute("CharacterName", "Recruit"), new XAttribute("Level", RecruitLevel)));
        return ship;
    }

    private static IEnumerable<string> Faults(BattleSession world, MissionDesign mission)
    {
        var steps = mission.MissionEvents;
        // An id of 0 means that no mission is required.
        if (mission.RequiredMissionDesignId != 0
                && MissionManager.GetMissionDesignById(mission.RequiredMissionDesignId) == null)
            yield return "the mission that it requires is unknown";
        // An unknown star gives null, and a comparison with null is false, so the negation reports
        // it along with stars that open too late: level 3 for a mission from level 2.
        if (mission.StarSystemId != 0
                && !(Designs.Find<StarSystemDesign>(mission.StarSystemId)?.ShipLevel <= mission.MinShipLevel))
            yield return "its star is unknown, or opens later";
        // A mission needs a first step without a parent and without any requirement.
        if (!steps.Exists(static step => step.ParentMissionEventId == 0 && step.RequirementString.Length == 0))
            yield return "nothing opens it";
        foreach (var step in steps)
        {
            if (step.ParentMissionEventId != 0
                    && !steps.Exists(before => before.MissionEventId == step.ParentMissionEventId))
                yield return $"{step.MissionEventId} follows nothing";
            var next = steps.FindAll(after => after.ParentMissionEventId == step.MissionEventId);
            // When the next step is drawn, a single one with a weight of at least 1 is enough.
            if (MissionDraw.IsDrawn(next) && next.TrueForAll(static after => after.PercentWeight < 1))
                yield return $"after {step.MissionEventId} nothing is drawn";
            // A vote can be changed, and sent twice: a price would be paid each time.
            if (step is { MissionEventType: MissionEventType.Votes, Price: not null })
                yield return $"{step.MissionEventId} has a price for a vote";
            if (step.MissionEventType == MissionEventType.Battle
                && DesignTables.ShipDesigns.Find(World.Number(world.Captains.Find(step.EventXmlString),
                    "ShipDesignId"))!.ShipLevel > mission.MinShipLevel)
                yield return $"{step.MissionEventId} sends players against a larger ship";
            // Only a step with nothing after it must end by itself. In an adventure one enemy can
            // spoil that: "7:10" fails if design 7 is unknown or heals, while "7:9" is below
            // FirstAbilityLevel and passes without a look at its design.
            if (next.Count == 0 && !CanEnd(world, step))
                yield return $"{step.MissionEventId} has nobody to fight, or nothing to vote for";
        }
    }

    /// <summary>Whether a step comes to an end. Enemies who heal and charge could fight for ever.</summary>
    private static bool CanEnd(BattleSession world, QVMissionEvent step) => step.MissionEventType switch
    {
        MissionEventType.Battle => world.Captains.Names.Contains(step.EventXmlString),
        MissionEventType.Adventure =>
            !step.EventXmlString.Split(',')[0].Split('|').Select(static enemy => enemy.Split(':'))
                .Any(static enemy => int.Parse(enemy[^1], CultureInfo.InvariantCulture) >= FirstAbilityLevel
                    && Designs.Find<CharacterDesign>(int.Parse(enemy[0],
                            CultureInfo.InvariantCulture))?.SpecialAbilityType
                        is null or SpecialAbilityType.HealSelfHp or SpecialAbilityType.HealSameRoomCharacters),
        MissionEventType.Votes => step.EventXmlString.Split(':') is ["situation", var id]
            && Designs.Find<SituationDesign>(int.Parse(id, CultureInfo.InvariantCulture)) != null,
        _ => true,
    };
}
