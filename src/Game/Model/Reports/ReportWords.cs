/*
 * Defines the vocabulary of conditions and scores and maps it to questions about a BattleTally. An
 * instance flattens its words into one ordered list, in which a prefix fixes the side: friendly is
 * the attacker, enemy the defender. ReportExpression passes count(...) terms to Count first, then
 * the text to Replace, which exchanges words for names that the caller supplies. Current and Old
 * share many words but differ in which may stand without a prefix.
 */
namespace Quorvane.Game;

/// <summary>The words that conditions and scores can use about a report.</summary>
internal sealed class ReportWords
{
    /// <summary>
    /// Ask receives the side from the list entry, so one word serves both prefixes.
    /// </summary>
    public sealed record Word(string Name, Func<BattleTally, ReportContext, long> Ask);

    /// <summary>The beginnings of words that ask about one side.</summary>
    private const string Friendly = "friendly", Enemy = "enemy";

    private static readonly Word[] OfBothSides =
    [
        new("cloakcount", (r, c) => r.CloakCount(c)), new("repairedroomhp", (r, c) => r.RepairedRoomHp(c)),
        new("teleportedcrew", (r, c) => r.TeleportedCrew(c, isAndroid: false)),
        new("teleportedandroids", (r, c) => r.TeleportedCrew(c, isAndroid: true)),
        new("crewdeaths", (r, c) => r.CrewDeaths(c, isAndroid: false)),
        new("androiddeaths", (r, c) => r.CrewDeaths(c, isAndroid: true)),
        new("healedcrewhp", (r, c) => r.HealedCrewHp(c, isAndroid: false)),
        new("healedandroidhp", (r, c) => r.HealedCrewHp(c, isAndroid: true)),
        new("crewdamage", (r, c) => r.CrewDamage(c, isAndroid: false)),
        new("androiddamage", (r, c) => r.CrewDamage(c, isAndroid: true)),
        new("modulesdamage", (r, c) => r.ModulesDamage(c)), new("modulesdestroyed", (r, c) => r.ModulesDestroyed(c)),
        new("craftsdestroyed", (r, c) => r.CraftsDestroyed(c)), new("shielddamage", (r, c) => r.ShieldDamage(c)),
        new("hulldamage", (r, c) => r.HullDamage(c)), new("systemdamage", (r, c) => r.SystemDamage(c)),
        new("craftdamage", (r, c) => r.CraftDamage(c)), new("empduration", (r, c) => r.EMPDuration(c)),
        new("shiphpabsolute", (r, c) => r.ShipHPAbsolute(c)), new("shiphppercentage", (r, c) => r.ShipHPPercentage(c)),
        new("missilesused", (r, c) => r.MissilesUsed(c)), new("craftsused", (r, c) => r.CraftsUsed(c)),
        new("androidsused", (r, c) => r.AndroidsUsed(c)),
        new("craftattacks", (r, c) => r.CraftAttacks(c)), new("startingcrews", (r, c) => r.StartingCrews(c)),
        new("missiledodges", (r, c) => r.MissileDodges(c)),
    ];

    /// <summary>
    /// These ignore the side they are given. The command count is the attacking ship's, and asking
    /// for it throws if that report is null.
    /// </summary>
    private static readonly Word[] OfTheBattle =
    [
        new("battleoutcome", (r, _) => (long)r.battleOutcome), new("battletime", (r, _) => r.Seconds),
        new("manualcommandcount", (r, _) => r.attackingShipReport!.manualCommandCount),
    ];

    /// <summary>
    /// OfBothSides and OfTheBattle must stay above this: static fields are initialised in textual
    /// order, and spreading an array that is still null throws. The three deployed words cast to
    /// BattleReport, so they can't be asked of an OldBattleReport.
    /// </summary>
    public static readonly ReportWords Current = new(
    [
        .. OfBothSides, new("missilesdeployed", (r, c) => ((BattleReport)r).MissilesDeployed(c)),
        new("craftsdeployed", (r, c) => ((BattleReport)r).CraftsDeployed(c)),
        new("androidsdeployed", (r, c) => ((BattleReport)r).AndroidsDeployed(c)),
    ], [.. OfTheBattle, new("battleframes", (r, _) => r.lastFrame)], []);

    /// <summary>
    /// The words for the earlier report. Each may also stand alone, and then asks about the defending side.
    /// </summary>
    public static readonly ReportWords Old =
        new([.. OfBothSides, .. OfTheBattle], [], [.. OfBothSides, .. OfTheBattle]);

    /// <summary>
    /// Text is what Replace looks for. The word crewdeaths yields friendlycrewdeaths for the
    /// attacking ship, enemycrewdeaths for the defending one and, in Old only, plain crewdeaths
    /// with None.
    /// </summary>
    private readonly (string Text, Word Word, ReportContext Context)[] all;

    private ReportWords(Word[] ofSides, Word[] ofBattle, Word[] alone) => all =
    [
        .. ofSides.Select(w => (Friendly + w.Name, w, ReportContext.AttackingShip)),
        .. ofSides.Select(w => (Enemy + w.Name, w, ReportContext.DefendingShip)),
        // These come last, or "crewdeaths" would be replaced inside "friendlycrewdeaths".
        .. ofBattle.Concat(alone).Select(w => (w.Name, w, ReportContext.None)),
    ];

    /// <summary>Replaces every word in a text, which must be in lower case.</summary>
    public string Replace(string text, Func<Func<BattleTally, long>, string> write)
    {
        foreach (var (word, ask, context) in all)
        {
            // The check matters because write adds a question to the list in ReportExpression;
            // without it, words that don't occur would take numbers too. Repeated uses of a word
            // share one question.
            if (text.Contains(word, StringComparison.Ordinal))
                text = text.Replace(word, write(r => ask.Ask(r, context)), StringComparison.Ordinal);
        }
        return text;
    }

    /// <summary>A trial run for the test mode: a word that can't be answered fails here.</summary>
    public void AskAll(BattleTally report)
    {
        // The answers are dropped. An exception ends the run at the first word that fails.
        foreach (var (_, word, context) in all) word.Ask(report, context);
    }

    /// <summary>Reads a term such as count(friendlyroomsoftype:6), without "count" and parentheses.</summary>
    public static Func<BattleTally, long> Count(string term)
    {
        // From friendlyroomsoftype:6 come the name roomsoftype, the id "6" and the attacking side.
        // Without a colon the id is null and is passed on as such; anything after a second colon
        // is ignored.
        var parts = term.Split(':');
        var (name, id) = (parts[0].Trim(), parts.Length > 1 ? parts[1].Trim() : null);
        var context = ReportContext.None;
        if (name.StartsWith(Friendly, StringComparison.Ordinal))
        {
            context = ReportContext.AttackingShip;
            name = name.Replace(Friendly, "", StringComparison.Ordinal);
        }
        else if (name.StartsWith(Enemy, StringComparison.Ordinal))
        {
            context = ReportContext.DefendingShip;
            name = name.Replace(Enemy, "", StringComparison.Ordinal);
        }
        // Names match in lower case only, which ReportExpression ensures by lowering the text
        // first. An unknown name counts as 0 instead of throwing. The winitems and loseitems terms
        // take no side, so a prefix on them changes nothing.
        return name switch
        {
            "roomsoftype" => r => r.RoomsOfType(id, context),
            "destroyedroomsoftype" => r => r.DestroyedRoomsOfType(id, context),
            "roomsofcategory" => r => r.RoomsOfCategory(id, context),
            "destroyedroomsofcategory" => r => r.DestroyedRoomsOfCategory(id, context),
            "roomactivationsoftype" => r => r.RoomActivationsOfType(id, context),
            "activecrewcollection" => r => r.ActiveCrewCollection(id, context),
            "crewactivationsoftype" => r => r.CrewActivationsOfAbilityType(id, context, isAndroid: false),
            "androidactivationsoftype" => r => r.CrewActivationsOfAbilityType(id, context, isAndroid: true),
            "winitems" => r => r.GetItemsWonOfItemDesign(id),
            "loseitems" => r => r.GetItemsLostOfItemDesign(id),
            _ => _ => 0,
        };
    }
}
