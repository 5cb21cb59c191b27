/*
 * Fights many battles between wild ships and notes which collection bonuses and special abilities
 * the crews on both sides used. What no battle has shown by the end is reported, one line for
 * each. The two sets are filled by all battles and read only after the runs.
 */
using Quorvane.Game;
using Quorvane.Server;

namespace Quorvane.Checks;

/// <summary>What crew can do happens in battles, and doesn't only stand in a table.</summary>
internal static class HabitAims
{
    /// <summary>Between ships that were made up of everything: each crew member serves in dozens of them.</summary>
    private const int Battles = 2500;

    [Aim("Crew does in battle what its records promise", TakesLong = true)]
    public static IEnumerable<string> Seen(BattleSession world)
    {
        var (passive, special) = (new HashSet<int>(), new HashSet<SpecialAbilityType>());
        SideBySide.Run(Battles, (session, seed) =>
        {
            var run = new BattleRun(session.Captains.FightWild(seed + 1, BattleSession.Date));
            run.ToEnd();
            // This one lock guards both sets, since a HashSet can't take writes from several
            // threads at once.
            lock (passive)
            {
                foreach (var member in run.Frames.attackingShipEntity.Crew.Concat(run.Frames.defendingShipEntity.Crew))
                {
                    if (member.Character.CharacterDesign is not { } design) continue;
                    // A bonus has been used when fewer uses remain than its collection's
                    // BaseMaxUse: of 3, 2 left counts and 3 left doesn't. Bonuses without a chance
                    // to activate are passed over.
                    if (design.CollectionDesign is { } collection && member.Character.collectionBonus is { activationChance: > 0 } bonus && bonus.usesRemaining < collection.BaseMaxUse) passive.Add(collection.CollectionDesignId);
                    if (member.SpecialUsed) special.Add(design.SpecialAbilityType);
                }
            }
            run.Close();
        });
        // Collections are matched by id, but abilities by type: one character who used an ability
        // is enough for every design that has it.
        return DesignTables.CollectionDesigns.All.Where(design => !passive.Contains(design.CollectionDesignId)).Select(static design => $"{design.GetPassiveAbilityName()}: {design.EnhancementType} at {design.TriggerType}")
            .Concat(DesignTables.CharacterDesigns.All.Select(static design => design.SpecialAbilityType).Distinct().Where(type => type != SpecialAbilityType.None && !special.Contains(type)).Select(static type => type.ToString()));
    }
}
