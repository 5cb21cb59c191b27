/*
 * Fights many simulated battles and names the crew perks and special abilities that never showed
 * in them. BroughtOut gives each perk its own series against the world's captains and stops at the
 * first use. Seen fights made-up ships against each other and gathers what either crew used. Both
 * run their battles in parallel, each with the session it's handed, and read the results after all
 * battles are over.
 */
using System.Xml.Linq;
using Quorvane.Game;
using Quorvane.Server;

namespace Quorvane.Checks;

/// <summary>The crew's abilities take effect in battles, and aren't only listed in a table.</summary>
internal static class AbilityAims
{
    /// <summary>
    /// Battles for each collection, between made-up ships with some of everything; one of them has only the
    /// collection's members aboard, who meet everything that others can do.
    /// </summary>
    private const int Battles = 120, Sandbags = 50, StrongFrom = 195, Rounds = 3;

    /// <summary>
    /// Triggers that are rare: half of the enemy's crew gets the ability that causes them, and there are more battles.
    /// </summary>
    private static readonly Dictionary<CollectionTriggerType, SpecialAbilityType> Rare = new()
    {
        [CollectionTriggerType.Poison] = SpecialAbilityType.PoisonCrew,
        [CollectionTriggerType.TakeFireDamage] = SpecialAbilityType.SetFire,
        [CollectionTriggerType.Stun] = SpecialAbilityType.Freeze,
        [CollectionTriggerType.Kill] = SpecialAbilityType.Teleport,
        [CollectionTriggerType.Repair] = SpecialAbilityType.DamageToRoom,
        [CollectionTriggerType.Constant] = SpecialAbilityType.Teleport,
        [CollectionTriggerType.HealingReceived] = SpecialAbilityType.DamageToSameRoomCharacters,
    };

    /// <summary>Fights only against the world's captains: apart from them, players meet only each other.</summary>
    [Aim("Every perk comes into play against some captain of the world", TakesLong = true)]
    public static IEnumerable<string> BroughtOut(BattleSession world)
    {
        // Foes are kept by name because each battle looks them up again among its own session's
        // captains.
        var (perks, foes) = (DesignTables.CollectionDesigns.All,
            world.Captains.All.Where(static captain => (int)captain.Attribute("Trophy")! >= StrongFrom)
                .Select(Duel.NameOf).Reverse().ToList());
        // One slot for each perk, written by that perk's battles alone, so no lock is needed.
        var used = new bool[perks.Count];
        ParallelBattles.Run(used.Length, (session, at) =>
        {
            TrialShip.GivePower();
            var people = DesignTables.CharacterDesigns.All.Where(design =>
                design.CollectionDesignId == perks[at].CollectionDesignId).ToList();
            // The remainder leads through the foes in turn, Rounds times at most. With 40 foes,
            // that's 120 battles: seed 1 meets foe 1, and seed 40 meets foe 0. Without foes, no
            // battle takes place and every perk is reported.
            for (var seed = 1; seed <= Rounds * foes.Count && !used[at]; seed++)
            {
                // Stepped by hand rather than run to its end, so that the battle can stop at the
                // first use.
                var run = new BattleRun(session.Captains.Fight(TrialShip.Crewed(session.Captains, people),
                    session.Captains.Find(foes[seed % foes.Count]), seed, BattleSession.Date));
                while (run.Step() && !used[at]) used[at] = run.Frames.attackingShipEntity.Crew.Exists(HasUsed);
                run.Close();
            }
        });
        return perks.Where((_, at) => !used[at])
            .Select(static design => $"{design.CollectionName}: {design.EnhancementType} at {design.TriggerType}");
    }

    /// <summary>
    /// A use shows in the count of those remaining: with a BaseMaxUse of 3, a member with 2 left
    /// has used the perk. Members without a collection, or whose bonus has no chance to activate,
    /// don't count.
    /// </summary>
    private static bool HasUsed(CharacterBattleEntity member) =>
        member.Character is
        {
            CharacterDesign.CollectionDesign: { } collection,
            collectionBonus: { activationChance: > 0 } bonus
        }
        && bonus.usesRemaining < collection.BaseMaxUse;

    [Aim("Crew does in battle what its records promise", TakesLong = true)]
    public static IEnumerable<string> Seen(BattleSession world)
    {
        var (passive, special) = (new HashSet<int>(), new HashSet<SpecialAbilityType>());
        // A collection with a rare trigger is listed five times, so it gets 600 battles instead of
        // 120. The seed's remainder picks the entry, and Foe and Crewed must use the same
        // remainder to fit together.
        var collections = DesignTables.CollectionDesigns.All.SelectMany(static design => Enumerable.Repeat(design,
            Rare.ContainsKey(design.TriggerType) ? 5 : 1)).ToList();
        ParallelBattles.Run(Battles * collections.Count, (session, seed) =>
        {
            var members = DesignTables.CharacterDesigns.All.Where(design =>
                design.CollectionDesignId == collections[seed % collections.Count].CollectionDesignId).ToList();
            var run = new BattleRun(session.Captains.Fight(Crewed(), Foe(), seed, BattleSession.Date));
            run.ToEnd();
            // Battles end on several threads; this one lock guards both sets.
            lock (passive)
            {
                foreach (var member in run.Frames.attackingShipEntity.Crew.Concat(run.Frames.defendingShipEntity.Crew))
                {
                    // What a member of the foe's crew does counts as well, under that member's own
                    // collection and ability.
                    if (member.Character.CharacterDesign is not { } design) continue;
                    if (HasUsed(member)) passive.Add(design.CollectionDesignId);
                    if (member.SpecialUsed) special.Add(design.SpecialAbilityType);
                }
            }
            run.Close();

            XElement Foe()
            {
                // Odd numbers for the foe and even ones for the own ship, so that no two ships
                // come from the same one: seed 7 takes 15 and 14.
                var captain = session.Captains.Wild(seed * 2 + 1).Next("Omega", 2);
                if (!Rare.TryGetValue(collections[seed % collections.Count].TriggerType, out var ability))
                    return captain;
                // At least one design must have the ability, or the remainder below divides by
                // zero.
                var able =
                    DesignTables.CharacterDesigns.All.Where(design => design.SpecialAbilityType == ability).ToList();
                // Every other member, starting with the first: of five, those at 0, 2 and 4
                // change. The others keep their designs, so the foe still does other things too.
                foreach (var (at, member) in captain.Descendants("Character").Index()
                        .Where(static entry => entry.Index % 2 == 0))
                    member.SetAttributeValue("CharacterDesignId", able[at % able.Count].CharacterDesignId);
                return captain;
            }

            XElement Crewed()
            {
                // The collection's members fill all places in turn: three designs on five places
                // give 0, 1, 2, 0, 1. A collection without members would throw here.
                var captain = session.Captains.Wild(seed * 2).Next("Alpha", 1);
                foreach (var (at, member) in captain.Descendants("Character").Index())
                    member.SetAttributeValue("CharacterDesignId", members[at % members.Count].CharacterDesignId);
                // Sandbags are the only modules that boarders wear down. Without them, there would be nothing to
                // repair.
                foreach (var module in captain.Elements("Item").Where(static item => DesignTables.ItemDesigns.Find(
                        World.Number(item, "ItemDesignId"))?.ItemSubType == ItemSubType.Module))
                    module.SetAttributeValue("ItemDesignId", Sandbags);
                return captain;
            }
        });
        // Perks are reported by collection, abilities by type. Types come from the character
        // designs, so one that no design has isn't asked for.
        return DesignTables.CollectionDesigns.All.Where(design => !passive.Contains(design.CollectionDesignId)).Select(
            static design => $"{design.GetPassiveAbilityName()}: {design.EnhancementType} at {design.TriggerType}")
            .Concat(DesignTables.CharacterDesigns.All.Select(static design => design.SpecialAbilityType).Distinct()
                .Where(type => type != SpecialAbilityType.None && !special.Contains(type))
                .Select(static type => type.ToString()));
    }
}
