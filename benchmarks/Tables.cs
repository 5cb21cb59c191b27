/*
 * Times how long it takes to load all design tables from files. Run first writes generated tables
 * in a session of their own, outside the timing, and then loads them in several rounds. Records
 * says how many records a table gets and also how many must come back.
 */
using System.Text.RegularExpressions;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Bench;

/// <summary>All design tables of a full-grown game from the files on the device: under 1 s.</summary>
internal sealed partial class Tables : IBench
{
    public string Name => "tables";
    public string Unit => "s";
    public double Limit => 1;

    public double Run()
    {
        var folder = Path.Combine(Path.GetTempPath(), "quorvane-tables-" + Guid.NewGuid().ToString("N"));
        try
        {
            using (var session = new Session())
            using (session.Use())
            {
                DataFolder.Path = folder;
                foreach (var table in DesignTables.All) DataFiles.Write(table.Name, Container(table));
            }
            // Best works in milliseconds; the division turns its result into seconds.
            return Program.Best(7, () =>
            {
                using var session = new Session();
                using var scope = session.Use();
                DataFolder.Path = folder;
                foreach (var table in DesignTables.All)
                {
                    // A load that fails or loses records must not pass as a fast one.
                    if (!table.LoadKept() || table.Count != Records(table.Name))
                        throw new InvalidOperationException($"{table.Name} has {table.Count} records.");
                }
            }) / 1000;
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    private static int Records(string table) => table switch
    {
        "Sprites" => 20000,
        "Files" or "Animations" or "ItemDesigns" => 3000,
        "RoomDesigns" => 1500,
        "CharacterDesigns" or "MissionDesigns" or "ItemDesignActions" or "CharacterDesignActions" => 1000,
        _ => 300,
    };

    /// <summary>A table as a server sends it, with every attribute.</summary>
    private static string Container(DesignTable table)
    {
        // The table's own type has to be generic, with its record type as first argument and a
        // constructor without parameters.
        var record = (QVObject)Activator.CreateInstance(table.GetType().GetGenericArguments()[0])!;
        var text = Texts().Replace(record.Serialize(), "$1=\"Some words about it\"");
        // Each attribute that is exactly 0 becomes the record's number: in record 7 all of them
        // read 7, which gives each record an id of its own. A value of 10 stays as it is.
        return $"<{table.Element} version=\"3\">{string.Concat(Enumerable.Range(1, Records(table.Name)).Select(id => text.Replace("=\"0\"", $"=\"{id}\"", StringComparison.Ordinal)))}</{table.Element}>";
    }

    /// <summary>
    /// Nothing ties the match to the start of a name, so an empty ShipDesignName is filled too.
    /// </summary>
    [GeneratedRegex("(Name|Title|Description)=\"\"")]
    private static partial Regex Texts();
}
