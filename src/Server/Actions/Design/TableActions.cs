using System.Text;
using Quorvane.Game;

namespace Quorvane.Server;

internal static class TableActions
{
    /// <summary>Answers the call of every design table.</summary>
    public static Reply One(Ask ask, DesignTable table) =>
        new Reply(table.Root) { ask.World.Designs.Text(table, ask.Text("languageKey", "en")) }.With("version", ask.World.Designs.Version(table));

    [Action("/DesignService/ListAllDesigns7", Open = true)]
    public static Reply All(Ask ask) => Many(ask, "ListAllDesigns", static _ => true);

    [Action("/DesignService/ListAllStaticDesigns2", Open = true)]
    public static Reply Static(Ask ask) => Many(ask, "ListAllStaticDesigns", static table => !table.IsDynamic);

    [Action("/DesignService/ListAllDynamicDesigns", Open = true)]
    public static Reply Dynamic(Ask ask) => Many(ask, "ListAllDynamicDesigns", static table => table.IsDynamic);

    /// <summary>The tables whose number isn't 0: the player has the others.</summary>
    private static Reply Many(Ask ask, string root, Func<DesignTable, bool> isWanted)
    {
        var language = ask.Text("LanguageKey", "en");
        var text = new StringBuilder("<").Append(root).Append('>');
        foreach (var table in DesignTables.All)
        {
            if (isWanted(table) && ask.Int(table.Query, 0) != 0) text.Append(ask.World.Designs.Text(table, language));
        }
        return new Reply { Whole = GZipHelper.CompressToBase64String(text.Append("</").Append(root).Append('>').ToString()) };
    }
}
