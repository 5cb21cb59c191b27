using Quorvane.Game;

namespace Quorvane.Server;

internal static class TableActions
{
    /// <summary>Answers the call of every design table.</summary>
    public static Reply One(Ask ask, DesignTable table) =>
        new Reply(table.Root) { ask.World.Designs.Text(table, ask.Text("languageKey", "en")) }.With("version",
            ask.World.Designs.Version(table));

    [Action("/DesignService/ListAllDesigns7", Open = true)]
    public static Reply All(Ask ask) => Many(ask, "ListAllDesigns", static _ => true);

    [Action("/DesignService/ListAllStaticDesigns2", Open = true)]
    public static Reply Static(Ask ask) => Many(ask, "ListAllStaticDesigns", static table => !table.IsDynamic);

    [Action("/DesignService/ListAllDynamicDesigns", Open = true)]
    public static Reply Dynamic(Ask ask) => Many(ask, "ListAllDynamicDesigns", static table => table.IsDynamic);

    /// <summary>
    /// Sends the tables whose number isn't 0: the player has the others. They are packed while others have their turns;
    /// the first call in a language also translates them.
    /// </summary>
    private static Reply Many(Ask ask, string root, Func<DesignTable, bool> isWanted)
    {
        var (designs, language) = (ask.World.Designs, ask.Text("LanguageKey", "en"));
        var wanted = DesignTables.All.Where(table => isWanted(table) && ask.Int(table.Query, 0) != 0).ToList();
        return new Reply
        {
            Whole = ask.Beforehand(root, () => GZipHelper.CompressToBase64String(
                $"<{root}>{string.Concat(wanted.Select(table => designs.Text(table, language)))}</{root}>"),
                    Desk.Tables)
        };
    }
}
