/*
 * Looks for things in the world that lead nowhere: hulls without a way on, items and research
 * without a use, skins that can't be seen, votes that may come to nothing. Each method marked as
 * an aim yields a line of text per finding, and nothing if all is well. Their facts come from the
 * static design tables, from Career, which tells what a player can reach from a first ship, and
 * from Named, which collects item numbers out of the world's XML files. Asks and the LevelFor
 * methods, here and in PriceAims, turn requirements into answers that several aims share.
 */
using System.Globalization;
using System.Text.RegularExpressions;
using System.Xml.Linq;
using Quorvane.Engine;
using Quorvane.Game;
using Quorvane.Server;

namespace Quorvane.Checks;

/// <summary>Everything that the world shows and sells can be used, by every player who sees it.</summary>
internal static partial class PromiseAims
{
    /// <summary>The number of an item that is an honour, and isn't sold.</summary>
    private const int Medal = 563;

    /// <summary>
    /// In percent. A situation with a chance of exactly 50 passes, one of 49 is reported by
    /// Happening.
    /// </summary>
    private const int MinChance = 50;

    /// <summary>Research that the code itself asks for: scans, price lists, merging.</summary>
    private static readonly HashSet<int> AskedFor = [9, 154, 212];

    /// <summary>
    /// Finds references such as item:563 inside attribute values and captures the number, which
    /// Named parses. The word boundary keeps longer words that merely end in item from matching.
    /// </summary>
    [GeneratedRegex(@"\bitem:(\d+)")]
    private static partial Regex Item { get; }

    /// <summary>
    /// Selects attributes by name, for things that hand out items. The pattern isn't anchored, so
    /// any name that contains one of these words counts, but upper and lower case must agree. A new
    /// attribute that gives items under another name would be missed by Visible until it is added
    /// here.
    /// </summary>
    [GeneratedRegex("Reward|Argument|Content|Items")]
    private static partial Regex Gives { get; }

    /// <summary>
    /// The counterpart for attributes that ask for items. Useful treats an item named in one of
    /// them as needed, even if it has no effect of its own.
    /// </summary>
    [GeneratedRegex("Cost|Price|Ingredients|Requirement")]
    private static partial Regex Takes { get; }

    /// <summary>
    /// Matches whole words in lower case only: a requirement with the word gas is found, one with
    /// gasket isn't.
    /// </summary>
    [GeneratedRegex(@"\b(vorazir|mineral|gas)\b")]
    private static partial Regex Balance { get; }

    /// <summary>
    /// Some hulls can be ordered only from certain others: a player who has bought a different one needs a way on, too.
    /// </summary>
    [Aim("Every hull leads to a larger one, or back to one that does, free of charge")]
    public static IEnumerable<string> Growing(BattleSession world)
    {
        // Searches the hulls breadth first from each first ship. The dictionary has two tasks: its
        // keys are the hulls already seen, which ends the search even where hulls lead back to
        // each other, and its values are the hulls owned on the way there. If hull 1 leads to 2
        // and 3, and both lead to 4, then 4 is stored once, with the way 1, 2, 4, because 2 left
        // the queue first.
        foreach (var first in Fleet.FirstShips)
        {
            _ = new Career(world, first);   // completes all research
            var ways = new Dictionary<int, List<int>> { [first.ShipDesignId] = [first.ShipDesignId] };
            var open = new Queue<ShipDesign>([first]);
            while (open.TryDequeue(out var hull))
            {
                // This player has unlocked just the hulls on the stored way, so the answers of
                // CanBecome and HullOffer are those for somebody who bought nothing else.
                var owner = new QVUser { UnlockedShipDesignIds = ways[hull.ShipDesignId] };
                var next = From(hull, owner);
                foreach (var other in next.Where(other => ways.TryAdd(other.ShipDesignId,
                        [.. ways[hull.ShipDesignId], other.ShipDesignId])))
                    open.Enqueue(other);
                // Reports a hull only if three things hold: some player hull is one level larger,
                // none of those can be ordered from here, and no hull that the player already owns
                // and can return to offers one. So the largest level is never reported, and a dead
                // end of level 5 passes if an owned hull within reach leads to level 6.
                if (DesignTables.ShipDesigns.All.Any(larger => larger.ShipType == ShipType.Player && IsLarger(larger))
                    && !next.Exists(IsLarger) && !next.Exists(back => HullOffer.For(owner, hull, back).IsOwned
                            && From(back, owner).Exists(IsLarger)))
                    yield return $"{first.ShipDesignName}: {hull.ShipDesignName}";

                // Larger means exactly one level above the hull just taken from the queue, also
                // when the hulls offered by an older one are tested. From level 5, level 6 counts
                // and level 7 doesn't.
                bool IsLarger(ShipDesign other) => other.ShipLevel == hull.ShipLevel + 1;
            }

            // Returns a finished list rather than a lazy query, because the caller goes through
            // the result several times while it adds to the dictionary.
            List<ShipDesign> From(ShipDesign hull, QVUser owner)
            {
                // The race stays that of the first ship, whatever hull is worn now, so the whole
                // search follows a single people.
                var ship = new QVMainShip { ShipDesignId = hull.ShipDesignId, OriginalRaceId = first.RaceId };
                return [.. DesignTables.ShipDesigns.All.Where(other => ship.CanBecome(other, owner))];
            }
        }
    }

    /// <summary>
    /// Compares two sets of names: what any player hull requires, and what is required by the hulls
    /// that a career from each first ship reaches. A name that is only in the first set is a key
    /// that opens nothing for that people.
    /// </summary>
    [Aim("Plans and research unlock a hull for each people")]
    public static IEnumerable<string> Opening(BattleSession world)
    {
        // Collected once for all peoples. Several hulls may ask for the same item or research, and
        // the set keeps its name once, so that it is reported no more than once per first ship.
        var keys = DesignTables.ShipDesigns.All.Where(static design => design.ShipType == ShipType.Player)
            .SelectMany(KeysOf).ToHashSet();
        foreach (var first in Fleet.FirstShips)
        {
            // Every number in Ships must be found in the table, since the result is used without a
            // test for null.
            var open = new Career(world, first)
                .Ships.SelectMany(static id => KeysOf(DesignTables.ShipDesigns.Find(id)!)).ToHashSet();
            foreach (var key in keys.Where(key => !open.Contains(key))) yield return $"{first.ShipDesignName}: {key}";
        }
    }

    /// <summary>
    /// An item passes if it is the medal, if something in the world asks for it, or if HasUse finds
    /// an effect. The rest are reported by name.
    /// </summary>
    [Aim("Every item is of use")]
    public static IEnumerable<string> Useful(BattleSession world)
    {
        // Read once into a set, since Named loads all the XML files each time it is enumerated and
        // the filter below asks for every item.
        var asked = Named(Takes).ToHashSet();
        var crew = new Career(world, Fleet.FirstShips.First())
            .Crew.Select(static id => DesignTables.CharacterDesigns.Find(id)!).ToList();
        return DesignTables.ItemDesigns.All.Where(design => design.ItemDesignId != Medal
            && !asked.Contains(design.ItemDesignId) && !HasUse(design)).Select(static design => design.ItemDesignName);

        // Anything that isn't equipment passes at once, and so does equipment with one of the
        // three flags; only the rest is judged by its subtype. Some subtypes also need their
        // target: a situation must have its design, a skin must point to a set that can be seen,
        // and SpecialCRISPR needs a crew member of special rarity who isn't a captain. A subtype
        // not listed here passes only with an entry in ItemEffects or CrewEffects, so a new one
        // has to be registered there or added here.
        bool HasUse(ItemDesign design) => design.ItemType != ItemType.Equipment || design.IsGear || design.IsDestroyed
            || design.IsBattleItem || design.ItemSubType switch
            {
                ItemSubType.Module or ItemSubType.Sticker or ItemSubType.ShipSkin or ItemSubType.Rename => true,
                ItemSubType.SpecialCRISPR =>
                    crew.Exists(static member => member is { Rarity: Rarity.Special, IsCaptain: false }),
                ItemSubType.Situation => design.SituationDesign != null,
                ItemSubType.Skin => Designs.Find<SkinSet>(design.ModuleArgument) is { } set && IsSeen(set),
                _ => ItemEffects.All.ContainsKey(design.ItemSubType) || CrewEffects.All.ContainsKey(design.ItemSubType),
            };
    }

    /// <summary>Tries each research on the smallest ship that can begin it, or on the next.</summary>
    [Aim("Research is useful to everybody who can begin it")]
    public static IEnumerable<string> Serving(BattleSession world) =>
        from research in DesignTables.ResearchDesigns.All
        where research.AvailabilityMask != (int)AvailabilityUserType.AllianceUser
            && !AskedFor.Contains(research.ResearchDesignId)
        let level = LevelFor(research)
        let needed = research.ResearchDesignType switch
        {
            // Finds the ship level from which the research pays off. Storage research counts from
            // the first equipment store, normal research from the earliest thing that OpenedBy
            // finds, or int.MaxValue if nothing requires it; other types get 0 and pass. One level
            // of delay is allowed: research begun at level 3 may become useful at 4, but is
            // reported if that is 5. The level where it begins includes all earlier research, so a
            // lab for level 2 after research for level 4 gives 4.
            ResearchDesignType.StorageModifier or ResearchDesignType.StorageIncrease =>
                DesignTables.RoomDesigns.All.Where(static room => room is
                {
                    RoomType: RoomType.Storage,
                    ManufactureType: ItemType.Equipment
                }).Min(PriceAims.LevelFor),
            ResearchDesignType.Normal => OpenedBy(research.ResearchDesignId).DefaultIfEmpty(int.MaxValue).Min(),
            _ => 0,
        }
        where needed > level + 1
        select $"{research.ResearchName}: from ship level {level}, useful from {needed}";

    /// <summary>
    /// Joins two findings: names of sets without a visible skin, unless the lowest bit of their
    /// flags is set, and names of skin items that are given more than once.
    /// </summary>
    [Aim("Skins on sale can be seen, and what unlocks them is given only once")]
    public static IEnumerable<string> Visible(BattleSession world)
    {
        // Depends on Named returning repeats: an item mentioned in two rewards counts 2 and is
        // reported. Items that no reward mentions are missing from the dictionary and count as 0
        // below.
        var given = Named(Gives).CountBy(static id => id).ToDictionary();
        return DesignTables.SkinSets.All.Where(static set => (set.Flags & 1) == 0 && !IsSeen(set))
            .Select(static set => set.SkinSetName ?? "")
            .Concat(DesignTables.ItemDesigns.All.Where(design => design.ItemSubType == ItemSubType.Skin
                && given.GetValueOrDefault(design.ItemDesignId) > 1).Select(static design => design.ItemDesignName));
    }

    /// <summary>
    /// Gathers situations from items and from the votes in missions. A vote names its situation
    /// after the last colon of its string, or by the whole string if there is none, and int.Parse
    /// throws if that isn't a number. Items without a situation drop out at OfType, and Distinct
    /// keeps one that several sources share from being listed twice.
    /// </summary>
    [Aim("What was bought or voted for happens")]
    public static IEnumerable<string> Happening(BattleSession world) =>
        DesignTables.ItemDesigns.All.Select(static design => design.SituationDesign)
            .Concat(DesignTables.MissionDesigns.All.SelectMany(static mission => mission.MissionEvents)
                .Where(static step => step.MissionEventType == MissionEventType.Votes)
                .Select(static step => Designs.Find<SituationDesign>(int.Parse(step.EventXmlString.Split(':')[^1],
                    CultureInfo.InvariantCulture))))
            .OfType<SituationDesign>().Distinct().Where(static design => design.Chance < MinChance)
            .Select(static design => $"{design.SituationName}: {design.Chance} %");

    /// <summary>
    /// Finds requirements that ask for a balance: such things can be
    /// put on and built only by players who are rich at that moment.
    /// </summary>
    [Aim("Nothing that was bought requires a balance to be used")]
    public static IEnumerable<string> Kept(BattleSession world) =>
        DesignTables.SkinDesigns.All.Select(static design => (Name: design.SkinName, design.RequirementString)).Concat(
            DesignTables.SkinSets.All.Select(static design => (Name: design.SkinSetName, design.RequirementString)))
            .Concat(DesignTables.ShipDesigns.All.Select(static design =>
                (Name: (string?)design.ShipDesignName, RequirementString: (string?)design.RequirementString)))
            .Concat(DesignTables.RoomDesigns.All.Select(static design =>
                (Name: (string?)design.RoomName, RequirementString: (string?)design.RequirementString)))
            .Where(static entry => Balance.IsMatch(entry.RequirementString ?? ""))
            .Select(static entry => $"{entry.Name}: {entry.RequirementString}");

    /// <summary>The first ship level that can begin it, including everything that it builds on.</summary>
    private static int LevelFor(ResearchDesign research) =>
        Math.Max(PriceAims.LevelFor(RoomType.Research, research.RequiredLabLevel),
            Designs.Find<ResearchDesign>(research.RequiredResearchDesignId) is { } before ? LevelFor(before) : 1);

    /// <summary>Ships have no skins, only colours.</summary>
    private static bool IsSeen(SkinSet set) => UserManager.GetAllSkinsBySkinSetId(set.SkinSetId)
        .Exists(static skin => skin.SkinType != SkinType.ShipSkin && !string.IsNullOrEmpty(skin.SkinName));

    /// <summary>The items and the research that a hull requires.</summary>
    private static IEnumerable<string> KeysOf(ShipDesign hull) =>
        hull.UnlockCost.Where(static part => part.resourceType == CurrencyType.Item)
            .Select(static part => Designs.Find<ItemDesign>(part.resourceId)!.ItemDesignName)
            .Concat(DesignTables.ResearchDesigns.All.Where(research => Asks(hull.RequirementSets,
                hull.RequiredResearchDesignId,
                research.ResearchDesignId)).Select(static research => research.ResearchName));

    /// <summary>
    /// A design can ask for research in two ways, by its own field or by a requirement in one of
    /// its sets, and either is enough. It doesn't matter which set holds the requirement. KeysOf
    /// uses this to name what a hull needs, OpenedBy to find the hulls that a research leads to.
    /// </summary>
    private static bool Asks(List<QVRequirementSet> requirements, int required, int research) =>
        required == research || requirements.SelectMany(static set => set.requirements).OfType<QVRequirement>()
            .Any(asked => asked.type == RequirementConditionType.Research && asked.ArgumentId == research);

    /// <summary>The ship levels from which something requires the research.</summary>
    private static IEnumerable<int> OpenedBy(int research) =>
        DesignTables.ShipDesigns.All.Where(design => Asks(design.RequirementSets, design.RequiredResearchDesignId,
                research))
            .Select(static design => design.ShipLevel)
            .Concat(DesignTables.ItemDesigns.All.Where(design => design.RequiredResearchDesignId == research)
                .SelectMany(static design =>
                    DesignTables.RoomDesigns.All.Where(room => room.ManufactureType == design.ItemType
                        && room.Level >= design.MinRoomLevel).Select(PriceAims.LevelFor)))
            .Concat(DesignTables.TrainingDesigns.All.Where(design => design.RequiredResearchDesignId == research)
                .Select(static design => PriceAims.LevelFor(RoomType.Training, design.RequiredRoomLevel)))
            .Concat(DesignTables.DrawDesigns.All.Where(design => design.RequiredResearchDesignId == research)
                .Select(static _ => 1))
            .Concat(DesignTables.ActionTypes.All.Where(design => design.RequiredResearchDesignId == research)
                .Select(static _ => 1))
            .Concat(DesignTables.ConditionTypes.All.Where(design => design.RequiredResearchDesignId == research)
                .Select(static _ => 1));

    /// <summary>The items that matching attributes of the world name, each as often as it is named.</summary>
    private static IEnumerable<int> Named(Regex attribute) =>
        Directory.EnumerateFiles(Path.Combine(AppFiles.Folder("content"), "world", "tables"), "*.xml")
            .Append(Path.Combine(AppFiles.Folder("content"), "world", "liveops.xml"))
            .SelectMany(static file => XDocument.Load(file).Descendants().Attributes())
            .Where(entry => attribute.IsMatch(entry.Name.LocalName))
            .SelectMany(static entry => Item.Matches(entry.Value))
            .Select(static match => int.Parse(match.Groups[1].Value, CultureInfo.InvariantCulture));
}
