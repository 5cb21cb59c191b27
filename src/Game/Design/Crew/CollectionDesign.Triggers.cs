/*
 * Builds the sentence that says what sets off a collection's ability, which
 * GetPassiveAbilityDescription puts on the line below the effect, ahead of the use limit and the
 * cooldown. TriggerSentence looks the design's trigger up in one table for counted events and then
 * in another for events of a certain size, and words the remaining triggers itself. The comparison
 * and its argument choose the variant and the number in it. The tables are static, frozen and
 * shared by all designs, while the trigger, comparison and argument come from the design at each
 * call. Nothing here decides whether the ability acts; that comparison is made in ValidateTrigger.
 */
using System.Collections.Frozen;
using Comparison = Quorvane.Game.CollectionTriggerArgumentComparison;
using Trigger = Quorvane.Game.CollectionTriggerType;

namespace Quorvane.Game;

public partial class CollectionDesign
{
    /// <summary>Triggers whose texts name the count even if it is 1 or less.</summary>
    private static readonly Trigger[] AlwaysCounted =
        [Trigger.Kill, Trigger.Repair, Trigger.Idle, Trigger.CrewAction];

    /// <summary>Texts for triggers that count events.</summary>
    private static readonly FrozenDictionary<Trigger, (string Plain, string Counted)> Counts =
        new Dictionary<Trigger, (string, string)>
        {
            // The pairs are matched by position: first the text without a number, then the one
            // whose {0} takes the count. Both are strings, so the compiler won't notice a swap. A
            // key written twice would silently keep its later texts, because the indexer
            // overwrites instead of throwing.
            [Trigger.Kill] = ("Triggers on successful crew kill.", "Triggers on every {0} successful crew kills."),
            [Trigger.AttackCrew] = ("Triggers after every attack against another crew.",
                "Triggers after every {0} attacks against another crew."),
            [Trigger.AttackRoom] = ("Triggers after every attack on a room.",
                "Triggers after every {0} attacks on a room."),
            [Trigger.AttackAny] = ("Triggers after every attack action.", "Triggers after every {0} attack actions."),
            [Trigger.Walk] = ("Triggers once every movement step.", "Triggers after every {0} movement steps."),
            [Trigger.AllyDeath] = ("Triggers on death of friendly crew in the current room.",
                "Triggers after every {0} friendly crew deaths in this crew's presence."),
            [Trigger.EnemyDeath] = ("Triggers on death of enemy crew in the current room.",
                "Triggers after every {0} enemy crew deaths in this crew's presence."),
            [Trigger.EnemyEncounter] = ("Triggers when encountering a new enemy crew.",
                "Triggers after encountering every {0} enemy crews."),
            [Trigger.Repair] = ("Triggers on any repair action.", "Triggers on every {0} repair action."),
            [Trigger.ChangeRoom] = ("Triggers when entering a new room.", "Triggers after entering every {0} rooms."),
            [Trigger.Teleport] = ("Triggers after teleporting.", "Triggers after every {0} teleports."),
            [Trigger.RoomDestruction] = ("Triggers when current room is destroyed.",
                "Triggers after every {0} rooms are destroyed while this crew is inside."),
            [Trigger.Idle] = ("Triggers once every second of being idle.",
                "Triggers once every {0} seconds of being idle."),
            [Trigger.FriendlyAbilityUsed] = ("Triggers when a friendly crew activates an ability in the same room.",
                "Triggers after every {0} ability activations from friendly crews in the presence of this crew."),
            [Trigger.EnemyAbilityUsed] = ("Triggers when a enemy crew activates an ability in the same room.",
                "Triggers after every {0} ability activations from enemy crews in the presence of this crew."),
            [Trigger.ModuleTrigger] = ("Triggers when the crew causes a module in the current room to trigger.",
                "Triggers after every {0} module activations triggered by this crew."),
            [Trigger.CrewAction] = ("Triggers on any attack or repair action.",
                "Triggers on every {0} attack or repair action."),
        }.ToFrozenDictionary();

    /// <summary>Texts for triggers that need an event of some size.</summary>
    private static readonly FrozenDictionary<Trigger, (string Plain, string More, string Less, string OrMore,
        string OrLess)> Amounts = new Dictionary<Trigger, (string, string, string, string, string)>
        {
            // The order is Plain, More, Less, OrMore, OrLess, and it has to stay the same in each
            // entry, since the five strings differ by position alone. Plain goes through Translate
            // without a number, so it must not contain {0}; the other four need it for the size.
            [Trigger.DamageTaken] = ("Triggers when receiving damage.",
                "Triggers when receiving more than {0} damage.", "Triggers when receiving less than {0} damage.",
                "Triggers when receiving {0} or more damage.", "Triggers when receiving {0} or less damage."),
            [Trigger.Stun] = ("Triggers when stunned.",
                "Triggers when stunned for more than {0} seconds.", "Triggers when stunned for less than {0} seconds.",
                "Triggers when stunned for {0} or more seconds.", "Triggers when stunned for {0} or less seconds."),
            [Trigger.HealingReceived] = ("Triggers when receiving healing.",
                "Triggers when healed for more than {0} damage.", "Triggers when healed for less than {0} damage.",
                "Triggers when healed for {0} or more damage.", "Triggers when healed for {0} or less damage."),
            [Trigger.TakeFireDamage] = ("Triggers when receiving fire damage.",
                "Triggers when receiving more than {0} fire damage.",
                "Triggers when receiving less than {0} fire damage.",
                "Triggers when receiving {0} or more fire damage.", "Triggers when receiving {0} or less fire damage."),
            [Trigger.TakeCrewDamage] = ("Triggers when receiving crew damage.",
                "Triggers when receiving more than {0} crew damage.",
                "Triggers when receiving less than {0} crew damage.",
                "Triggers when receiving {0} or more crew damage.", "Triggers when receiving {0} or less crew damage."),
            [Trigger.TakeDamageFromRoom] = ("Triggers when receiving damage from a weapon room attack.",
                "Triggers when receiving more than {0} damage from a weapon room attack.",
                "Triggers when receiving less than {0} damage from a weapon room attack.",
                "Triggers when receiving {0} or more damage from a weapon room attack.",
                "Triggers when receiving {0} or less damage from a weapon room attack."),
        }.ToFrozenDictionary();

    /// <summary>
    /// The first match wins: a trigger listed in both tables would get its text from Counts. A
    /// trigger that neither the tables nor the last switch knows gives an empty string, so a new
    /// trigger type stays without a sentence until it is added to one of them.
    /// </summary>
    private string TriggerSentence()
    {
        // This has to come before the lookups, so that a resurrection gets no trigger sentence
        // whatever trigger type its design carries.
        if (EnhancementType == EnhancementType.ResurrectSkill) return "";
        // Higher with argument 2 gives a count of 3, so AttackRoom reads "every 3 attacks on a
        // room". A count of 1 gives Walk its plain text, but Kill still names the number because
        // it is in AlwaysCounted. Where EventCount is null, as with Lower or NotEqual, even those
        // triggers fall back to the plain text.
        if (Counts.TryGetValue(TriggerType, out var counted))
            return EventCount is { } count && (count >= 2 || AlwaysCounted.Contains(TriggerType))
                ? counted.Counted.Filled(count)
                : counted.Plain.Translate();
        // From here on the argument is no longer a number of events but a size or a time.
        if (Amounts.TryGetValue(TriggerType, out var amount))
        {
            // A stun is measured in battle steps and becomes text in seconds, while damage and
            // healing are in hundredths: 250 becomes 2.5. Hundredths is a double, so the division
            // keeps the fraction. The variable is an object because one case yields a string and
            // the other a double.
            object size = TriggerType == Trigger.Stun ? Seconds(TriggerArgument) : TriggerArgument / Hundredths;
            // Equal and NotEqual have no wording of their own here and end in the plain text,
            // which leaves the size out.
            return TriggerArgumentComparison switch
            {
                Comparison.Higher => amount.More.Filled(size),
                Comparison.Lower => amount.Less.Filled(size),
                Comparison.HigherOrEqual => amount.OrMore.Filled(size),
                Comparison.LowerOrEqual => amount.OrLess.Filled(size),
                _ => amount.Plain.Translate(),
            };
        }
        // The Start case with Higher must stay above the general one, which would otherwise catch
        // it, as EventCount has a value for Higher too. With 40 steps a second, Higher and 79
        // gives "after 2 seconds", and Equal and 80 gives "at 2 seconds". A count below 2 or none
        // at all gives the text about the origin room.
        return TriggerType switch
        {
            Trigger.Constant => "Triggers once every {0} seconds.".Filled(Seconds(EventCount ?? 1)),
            Trigger.Start when TriggerArgumentComparison == Comparison.Higher =>
                "Triggers at the start of battle after {0} seconds.".Filled(Seconds(TriggerArgument + 1)),
            Trigger.Start => EventCount is >= 2 and var frame
                ? "Triggers at the start of battle at {0} seconds.".Filled(Seconds(frame))
                : "Triggers at the start of battle in the origin room.".Translate(),
            Trigger.Death => FatalDamage().Filled(TriggerArgument / Hundredths),
            Trigger.AbilityUsed => "Triggers on special ability activation.".Translate(),
            _ => "",
        };
    }

    /// <summary>The number of events that set off the ability; null if the design names none.</summary>
    private int? EventCount => TriggerArgumentComparison switch
    {
        Comparison.Higher => TriggerArgument + 1,
        Comparison.Equal or Comparison.HigherOrEqual => TriggerArgument,
        _ => null,
    };

    /// <summary>
    /// Returns the text with {0} still in it; TriggerSentence fills in the argument divided by 100,
    /// so HigherOrEqual with 150 reads "1.5 or more fatal damage". Arguments below the limits in
    /// the when clauses, and comparisons such as NotEqual, fall through to the general text, which
    /// has no place for a number.
    /// </summary>
    private string FatalDamage() => TriggerArgumentComparison switch
    {
        Comparison.Higher => "Triggers on taking more than {0} fatal damage.",
        Comparison.Lower when TriggerArgument >= 2 => "Triggers on taking less than {0} fatal damage.",
        Comparison.Equal => "Triggers on taking {0} fatal damage.",
        Comparison.HigherOrEqual when TriggerArgument >= 1 => "Triggers on taking {0} or more fatal damage.",
        Comparison.LowerOrEqual when TriggerArgument >= 1 => "Triggers on taking {0} or less fatal damage.",
        _ => "Triggers on taking fatal damage.",
    };

    /// <summary>Seconds as text, with a space before them.</summary>
    private static string Seconds(int frames) =>
        string.Format(LocalizationStringExtension.NumberCulture, "{0: 0.##}", frames / FramesPerSecond);
}
