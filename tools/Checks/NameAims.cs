/*
 * Checks the names in the design tables and yields a line of text for each breach, or nothing when
 * the rules hold. Both checks read the same stream of table and name pairs from Named, which joins
 * the tables through Of. They take no data from their world argument, only from the static
 * DesignTables.
 */
using Quorvane.Game;
using Quorvane.Server;

namespace Quorvane.Checks;

/// <summary>Names tell things apart, and fit where they are shown.</summary>
internal static class NameAims
{
    /// <summary>
    /// A name of exactly 24 letters still passes; one of 25 is reported.
    /// </summary>
    private const int MaxLength = 24;

    [Aim("Names are short")]
    public static IEnumerable<string> Short(BattleSession world) =>
        Named().Where(static named => named.Name.Length > MaxLength)
            .Select(static named => $"{named.Table}: {named.Name} has {named.Name.Length} letters");

    /// <summary>
    /// Groups by table and name together, so a room and an item may both be called Laser, but two
    /// rooms may not.
    /// </summary>
    [Aim("No two things share a name")]
    public static IEnumerable<string> Unique(BattleSession world) =>
        Named().GroupBy(static named => named).Where(static same => same.Count() > 1 && same.Key.Name.Length > 0)
            .Select(static same => $"{same.Key.Table}: {same.Count()} times {same.Key.Name}");

    /// <summary>
    /// Captains get an empty name here, which keeps them out of both checks: it is too short for
    /// the first, and the second skips it.
    /// </summary>
    private static IEnumerable<(string Table, string Name)> Named() =>
        Of(DesignTables.ShipDesigns, static design => design.ShipDesignName)
            .Concat(Of(DesignTables.RoomDesigns, static design => design.RoomName))
            .Concat(Of(DesignTables.CharacterDesigns,
                static design => design.IsCaptain ? "" : design.CharacterDesignName))
            .Concat(Of(DesignTables.ItemDesigns, static design => design.ItemDesignName))
            .Concat(Of(DesignTables.ResearchDesigns, static design => design.ResearchName))
            .Concat(Of(DesignTables.TrainingDesigns, static design => design.TrainingName))
            .Concat(Of(DesignTables.MissileDesigns, static design => design.MissileDesignName))
            .Concat(Of(DesignTables.CraftDesigns, static design => design.CraftName))
            .Concat(Of(DesignTables.CollectionDesigns, static design => design.CollectionName))
            .Concat(Of(DesignTables.DrawDesigns, static design => design.DrawName))
            .Concat(Of(DesignTables.ConditionTypes, static design => design.ConditionTypeName))
            .Concat(Of(DesignTables.ActionTypes, static design => design.ActionTypeName));

    private static IEnumerable<(string, string)> Of<T>(DesignTable<T> table, Func<T, string> name)
        where T : QVObject => table.All.Select(design => (table.Name, name(design)));
}
