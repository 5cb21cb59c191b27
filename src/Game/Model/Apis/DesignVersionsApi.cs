using System.Collections.Concurrent;
using System.Globalization;
using System.Reflection;
using System.Text;

namespace Quorvane.Game;

/// <summary>
/// The request for design tables: one version for each table, named after its list. 0 means that the
/// copy here is current.
/// </summary>
public abstract class DesignVersionsApi : SettingRequestApi, IUrl
{
    private static readonly ConcurrentDictionary<Type, PropertyInfo[]> Versions = new();

    /// <summary>The tables with their versions, in the order in which they are fetched.</summary>
    internal IEnumerable<PropertyInfo> Tables => Versions.GetOrAdd(GetType(), static type => type
        .GetProperties(BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly)
        .Where(p => p.PropertyType == typeof(int)).OrderBy(p => p.MetadataToken).ToArray());

    /// <summary>The version of a table in the request.</summary>
    public int this[string table]
    {
        set => Tables.First(t => t.Name == table).SetValue(this, value);
    }

    public string ToQueryString()
    {
        var query = new StringBuilder("?LanguageKey=").Append(Uri.EscapeDataString(LanguageKey));
        foreach (var table in Tables)
            query.Append(CultureInfo.InvariantCulture, $"&{table.Name}={table.GetValue(this)}");
        return query.ToString();
    }

    public string ToCacheKey() => ToQueryString();

    /// <summary>The sum of all versions. Below 1 there is nothing to fetch.</summary>
    public int GetVersionTotal()
    {
        var total = 0;
        foreach (var table in Tables) total = unchecked(total + (int)table.GetValue(this)!);
        return total;
    }
}
