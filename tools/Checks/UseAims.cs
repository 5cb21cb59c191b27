/*
 * Compares the records in the design tables with each other and with the C# sources of the game.
 * Used lets Gather walk through the records by reflection and note which enumeration values occur,
 * then searches the text from Sources for names of the form Kind.Name and reports those that no
 * record holds. Better sets a room design beside the one it is upgraded from, by the figures from
 * Uses. Both give one string for each finding, so an empty result means that the check has passed.
 */
using System.Collections;
using System.Text.RegularExpressions;
using Quorvane.Engine;
using Quorvane.Game;
using Quorvane.Server;

namespace Quorvane.Checks;

/// <summary>Kinds that the code knows occur in the world, or no player ever sees them.</summary>
internal static partial class UseAims
{
    /// <summary>
    /// Kinds that the game names in lists and texts, but that do nothing by themselves; markers that no generator
    /// makes, and kinds that this world doesn't use.
    /// </summary>
    private static readonly HashSet<string> Idle =
    [
        "AchievementType.Rank", "AnimationEffectType.Trail", "CollectionTriggerType.AttackAny",
        "ConditionTypeCategory.EnemyCharacter",
        "ConditionTypeCategory.YourCharacter", "ConditionTypeParameter.Disable", "CraftAttackType.Cloak",
        "EnhancementType.StaminaRegenSkill", "FileDownloadCategory.BattleScene",
        "FileDownloadCategory.ScratchyScene", "GuideType.StartGuide", "GuideType.UpgradeCharacter", "MarkerType.Casino",
        "MarkerType.CombatObjective", "MarkerType.Engagement",
        "MarkerType.MissionObjective", "MissileType.Teleport", "MissionDesignType.Hybrid",
        "ObjectiveType.CollectFloatingVorazir", "ObjectiveType.DestroyShipOfRace", "ObjectiveType.EjectItems",
        "ObjectiveType.RevengeBattleCount", "PromotionType.WebPromotion", "RequirementConditionType.Set",
        "RequirementConditionType.Unknown", "RequirementConditionType.Vorazir", "ShipType.Both",
        "SkinType.ItemSkin", "TaskCategory.BattlePassDailyTemplate", "TaskCategory.BattlePassSeasonTemplate",
    ];

    /// <summary>Currencies that can be given away. The others are those that requirements ask for.</summary>
    private static readonly CurrencyType[] Rewards =
    [
        CurrencyType.Gas, CurrencyType.Mineral, CurrencyType.Vorazir, CurrencyType.Item, CurrencyType.Character,
        CurrencyType.Room
    ];

    /// <summary>Texts that are lists of goods.</summary>
    private static readonly List<string> Goods = ["Reward", "Price", "Cost", "Content", "Ingredients"];

    /// <summary>
    /// Finds any two capitalized words joined by a dot, so File.ReadAllText matches as well as
    /// MarkerType.Casino. Used sorts them out: the first word must name a gathered enumeration and
    /// the second one of its members.
    /// </summary>
    [GeneratedRegex(@"\b([A-Z]\w+)\.([A-Z]\w+)\b")]
    private static partial Regex Member { get; }

    [Aim("Every kind that the code knows is used in some record")]
    public static IEnumerable<string> Used(BattleSession world)
    {
        // The key is the enumeration and the set holds its values that occur in records. An
        // enumeration that no record holds has no key, so its members are not reported.
        var used = new Dictionary<Type, HashSet<object>>();
        // The property All is found by its name, so a table that lacks a public one, or whose All
        // can't be enumerated, makes the check throw.
        foreach (var table in DesignTables.All)
            Gather((IEnumerable)table.GetType().GetProperty("All")!.GetValue(table)!, used);
        // ToList must run the query here, since the next step removes the set that it reads. At
        // least one record must hold a currency, or the lookup throws.
        var unseen = Rewards.Where(kind => !used[typeof(CurrencyType)].Contains(kind))
            .Select(static kind => $"A reward: {kind}").ToList();
        // Currencies have now been judged by Rewards. If they stayed, one that the code names but
        // no record uses would be reported even if it is not a reward.
        used.Remove(typeof(CurrencyType));
        // Source text has only the short name of a type, so two gathered enumerations of the same
        // name would make ToDictionary throw.
        var kinds = used.Keys.ToDictionary(static kind => kind.Name);
        // MarkerType.Casino, for example, is found in the text and parsed to a value; if no record
        // has that value, only its entry in Idle keeps it from being reported. Entries there must
        // therefore be spelled exactly as Kind.Name. Distinct comes early so that a name used in
        // many places is parsed and reported once.
        return Sources().SelectMany(static file => Member.Matches(File.ReadAllText(file)))
            .Select(static match => (Kind: match.Groups[1].Value, Name: match.Groups[2].Value)).Distinct()
            .Where(known => kinds.TryGetValue(known.Kind, out var kind)
                && Enum.TryParse(kind, known.Name, out var value) && !used[kind].Contains(value))
            .Select(static known => $"{known.Kind}.{known.Name}")
            .Where(static name => !name.EndsWith(".None", StringComparison.Ordinal) && !Idle.Contains(name)).Order()
            .Concat(unseen);
    }

    /// <summary>
    /// Finds room levels that improve nothing. Power is their price; a new missile or craft is an improvement in
    /// itself, and a laboratory unlocks research.
    /// </summary>
    [Aim("Each level of a room improves something")]
    public static IEnumerable<string> Better(BattleSession world) =>
        from design in DesignTables.RoomDesigns.All
        let before = DesignTables.RoomDesigns.Find(design.UpgradeFromRoomDesignId)
        where before != null && Uses(design).Zip(Uses(before)).All(static pair => pair.First <= pair.Second)
            && (design.MissileDesignId, design.CraftDesignId) == (before.MissileDesignId, before.CraftDesignId)
            && !(design.RoomType == RoomType.Research
                && DesignTables.ResearchDesigns.All.Any(research => research.RequiredLabLevel == design.Level))
        select design.RoomName;

    /// <summary>
    /// More must be better in each figure, so the reload time is negated: from 10 down to 8 becomes
    /// a rise from -10 to -8. Better compares by position and reports a level only if no figure
    /// rises, so one that grows is enough to pass.
    /// </summary>
    private static double[] Uses(RoomDesign design) =>
        [
            design.Capacity, design.Range, -design.ReloadTime, design.ServerMaxPowerGenerated,
            design.ManufactureCapacity, design.ManufactureRate, design.DefaultDefenceBonus, design.ItemRank
        ];

    /// <summary>
    /// Backslashes are replaced first, or the test for /obj/ would miss build output on Windows.
    /// Kinds named only in a path with "Scenario" in it don't count as known to the code.
    /// </summary>
    private static IEnumerable<string> Sources() => new[] { "Game", "Screens", "Server" }
        .SelectMany(static project => Directory.EnumerateFiles(Path.Combine(AppFiles.Folder("src"), project), "*.cs",
                SearchOption.AllDirectories))
            .Select(static file => file.Replace('\\', '/'))
        .Where(static file => !file.Contains("/obj/", StringComparison.Ordinal)
            && !file.Contains("Scenario", StringComparison.Ordinal));

    /// <summary>Gathers every value of an enumeration in the records, and in those within them.</summary>
    private static void Gather(IEnumerable records, Dictionary<Type, HashSet<object>> used)
    {
        // Nothing remembers which records have been visited, so lists within records must not lead
        // back to a record that contains them, or the descent would not end.
        foreach (var record in records)
        {
            // Properties without a setter are passed over, and so are indexers, which can't be
            // read without an argument.
            foreach (var property in record.GetType().GetProperties().Where(static property =>
                property is { CanWrite: true, CanRead: true } && property.GetIndexParameters().Length == 0))
            {
                var type = property.PropertyType;
                if (property.GetValue(record) is string { Length: > 0 } text)
                {
                    // KindsIn chooses by the property's name: RequirementString gives the types of
                    // requirements, CostString the currencies of its goods, and a text such as
                    // RoomName nothing.
                    foreach (var kind in KindsIn(property.Name, text)) Note(kind);
                }
                // Texts end here too, since a string is neither an enumeration nor a list of
                // records. A list that is null is skipped.
                if (!type.IsEnum && !type.IsAssignableTo(typeof(IEnumerable<QVObject>))
                        || property.GetValue(record) is not { } value)
                    continue;
                // The inner call fills the same dictionary, so a value deep inside a record counts
                // as much as one at the top.
                if (value is IEnumerable<QVObject> inner) Gather(inner, used);
                else Note(value);
            }
        }

        void Note(object value)
        {
            // Boxed enumeration values are equal if type and value are, so the set keeps each one
            // once.
            if (used.TryGetValue(value.GetType(), out var values)) values.Add(value);
            else used[value.GetType()] = [value];
        }
    }

    /// <summary>Requirements and lists of goods are written as text.</summary>
    private static IEnumerable<object> KindsIn(string property, string text) =>
        property.EndsWith("RequirementString", StringComparison.Ordinal)
                ? QVRequirementSet.ParseRequirementSets(text).SelectMany(static set => set.requirements)
                    .OfType<QVRequirement>().Select(static asked => (object)asked.type)
        : property.EndsWith("String", StringComparison.Ordinal)
                && Goods.Exists(word => property.Contains(word, StringComparison.Ordinal))
            ? SharedManager.ParseRewardStrings(text).Select(static goods => (object)goods.resourceType)
        : [];
}
