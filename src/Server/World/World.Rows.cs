using System.Globalization;
using System.Xml.Linq;

namespace Quorvane.Server;

/// <summary>Records as the texts in which they are kept.</summary>
internal sealed partial class World
{
    /// <summary>
    /// Records as they are kept, for actions that hand them on or change a value of any kind of record. What isn't
    /// written has its initial value.
    /// </summary>
    public List<string> Texts(int owner, string kind) =>
        store.All<string>("select text from records where owner = $0 and kind = $1 order by id", owner, kind);

    /// <summary>Keeps a record under its element's name. One without an id gets the next.</summary>
    public void Save(int owner, XElement row)
    {
        var kind = row.Name.LocalName;
        if (row.Attribute(kind + "Id") == null) row.SetAttributeValue(kind + "Id", NextId(kind));
        Keep(owner, kind, Number(row, kind + "Id"), row.ToString(SaveOptions.DisableFormatting));
    }

    /// <summary>The number in an attribute; 0 if there is none.</summary>
    public static int Number(XElement row, string name) =>
        int.TryParse(row.Attribute(name)?.Value, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number)
            ? number
            : 0;
}
