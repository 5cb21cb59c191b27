/*
 * Builds the query string that asks for design tables by version. A concrete class only declares
 * int properties; the base class finds them by reflection, so their names and order are the
 * request's format. A caller fills in versions through the properties or by name through the
 * indexer, can check with GetVersionTotal whether anything is left to ask for, and then takes the
 * text from ToQueryString. One request class covers all tables, and two others split the same
 * tables by how often they change.
 */
using System.Collections.Concurrent;
using System.Globalization;
using System.Reflection;
using System.Text;

namespace Quorvane.Game;

public interface IUrl
{
    /// <summary>
    /// The implementation here starts with "?", so the result goes straight after a path that has
    /// no query yet.
    /// </summary>
    string ToQueryString();
}

public class SettingRequestApi : BaseRequestApi
{
    /// <summary>
    /// A string, so it is never taken for a table; ToQueryString writes it by itself, ahead of the
    /// versions.
    /// </summary>
    public string LanguageKey { get; set; } = "en";
}

/// <summary>
/// Asks for design tables: one version a table, named after its list. 0 means that the copy here is current.
/// </summary>
public abstract class DesignVersionsApi : SettingRequestApi, IUrl
{
    /// <summary>
    /// Shared by all request classes and keyed by the concrete type, so reflection normally runs
    /// once for each class. If two threads race, both compute the same array and one is kept.
    /// </summary>
    private static readonly ConcurrentDictionary<Type, PropertyInfo[]> Versions = new();

    /// <summary>The tables with their versions, in the order in which they are asked for.</summary>
    internal IEnumerable<PropertyInfo> Tables => Versions.GetOrAdd(GetType(), static type => type
        .GetProperties(BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly)
        .Where(p => p.PropertyType == typeof(int)).OrderBy(p => p.MetadataToken).ToArray());

    /// <summary>The version that a table is asked for with.</summary>
    public int this[string table]
    {
        // The name must match a property of the concrete class exactly, including case; for an
        // unknown name First throws InvalidOperationException.
        set => Tables.First(t => t.Name == table).SetValue(this, value);
    }

    public string ToQueryString()
    {
        // The language is escaped since it is free text; table names are C# identifiers and go in
        // as they are.
        var query = new StringBuilder("?LanguageKey=").Append(Uri.EscapeDataString(LanguageKey));
        // Tables at 0 are written too. With only the item version set to 7,
        // ListAllDynamicDesignsApi gives
        // "?LanguageKey=en&ListItemDesignVersion=7&ListAllPromotionDesignVersion=0&ListAllTaskDesignVersion=0".
        foreach (var table in Tables) query.Append(CultureInfo.InvariantCulture, $"&{table.Name}={table.GetValue(this)}");
        return query.ToString();
    }

    /// <summary>
    /// Requests with the same language and versions share a key. The access token isn't part of it.
    /// </summary>
    public string ToCacheKey() => ToQueryString();

    /// <summary>Below 1 there is nothing to ask for.</summary>
    public int GetVersionTotal()
    {
        var total = 0;
        // Versions 7, 0 and 2 give 9. A sum beyond the int range wraps instead of throwing, even
        // in a build that checks arithmetic.
        foreach (var table in Tables) total = unchecked(total + (int)table.GetValue(this)!);
        return total;
    }
}

/// <summary>All tables.</summary>
public sealed class ListAllDesignsApi : DesignVersionsApi
{
    /// <summary>
    /// Renaming a property here changes the query and the name that the indexer accepts; moving it
    /// changes its place in the query.
    /// </summary>
    public int ListFileVersion { get; set; }
    public int ListSpriteVersion { get; set; }
    public int ListBackgroundVersion { get; set; }
    public int ListAllShipDesignVersion { get; set; }
    public int ListRoomDesignVersion { get; set; }
    public int ListAllCharacterDesignVersion { get; set; }
    public int ListAllCharacterDesignActionVersion { get; set; }
    public int ListItemDesignVersion { get; set; }
    public int ListCraftDesignVersion { get; set; }
    public int ListMissileDesignVersion { get; set; }
    public int ListStarSystemVersion { get; set; }
    public int ListStarSystemLinkVersion { get; set; }
    public int ListAllNewsDesignVersion { get; set; }
    public int ListLeagueVersion { get; set; }
    public int ListAchievementDesignVersion { get; set; }
    public int ListRoomDesignPurchaseVersion { get; set; }
    public int ListRoomDesignSpriteVersion { get; set; }
    public int ListAllMissionDesignVersion { get; set; }
    public int ListAnimationVersion { get; set; }
    public int ListAllResearchDesignVersion { get; set; }
    public int ListAllTrainingDesignVersion { get; set; }
    public int ListAllChallengeDesignVersion { get; set; }
    public int ListAllRewardDesignVersion { get; set; }
    public int ListAllDivisionDesignVersion { get; set; }
    public int ListAllCollectionDesignVersion { get; set; }
    public int ListAllDrawDesignVersion { get; set; }
    public int ListAllPromotionDesignVersion { get; set; }
    public int ListAllSituationDesignVersion { get; set; }
    public int ListAllTaskDesignVersion { get; set; }
    public int ListActionTypeVersion { get; set; }
    public int ListConditionTypeVersion { get; set; }
    public int ListItemDesignActionVersion { get; set; }
    public int ListSeasonDesignVersion { get; set; }
    public int ListAssetVersion { get; set; }
    public int ListMarkerGeneratorDesignVersion { get; set; }
    public int ListSkinVersion { get; set; }
    public int ListSkinSetVersion { get; set; }
    public int ListAllInfrastructureDesignVersion { get; set; }
    public int ListAllStarSystemInfrastructureDesignVersion { get; set; }
}

/// <summary>The tables that change seldom.</summary>
public sealed class ListAllStaticDesignsApi : DesignVersionsApi
{
    /// <summary>
    /// Holds the tables of ListAllDesignsApi except items, promotions and tasks, which
    /// ListAllDynamicDesignsApi has.
    /// </summary>
    public int ListFileVersion { get; set; }
    public int ListSpriteVersion { get; set; }
    public int ListBackgroundVersion { get; set; }
    public int ListAllShipDesignVersion { get; set; }
    public int ListRoomDesignVersion { get; set; }
    public int ListAllCharacterDesignVersion { get; set; }
    public int ListAllCharacterDesignActionVersion { get; set; }
    public int ListCraftDesignVersion { get; set; }
    public int ListMissileDesignVersion { get; set; }
    public int ListStarSystemVersion { get; set; }
    public int ListStarSystemLinkVersion { get; set; }
    public int ListAllNewsDesignVersion { get; set; }
    public int ListLeagueVersion { get; set; }
    public int ListAchievementDesignVersion { get; set; }
    public int ListRoomDesignPurchaseVersion { get; set; }
    public int ListRoomDesignSpriteVersion { get; set; }
    public int ListAllMissionDesignVersion { get; set; }
    public int ListAnimationVersion { get; set; }
    public int ListAllResearchDesignVersion { get; set; }
    public int ListAllTrainingDesignVersion { get; set; }
    public int ListAllChallengeDesignVersion { get; set; }
    public int ListAllRewardDesignVersion { get; set; }
    public int ListAllDivisionDesignVersion { get; set; }
    public int ListAllCollectionDesignVersion { get; set; }
    public int ListAllDrawDesignVersion { get; set; }
    public int ListAllSituationDesignVersion { get; set; }
    public int ListActionTypeVersion { get; set; }
    public int ListConditionTypeVersion { get; set; }
    public int ListItemDesignActionVersion { get; set; }
    public int ListSeasonDesignVersion { get; set; }
    public int ListAssetVersion { get; set; }
    public int ListMarkerGeneratorDesignVersion { get; set; }
    public int ListSkinVersion { get; set; }
    public int ListSkinSetVersion { get; set; }
    /// <summary>
    /// This name and the next lack the "All" that they have in ListAllDesignsApi, so a name passed
    /// to the indexer must suit the request class.
    /// </summary>
    public int ListInfrastructureDesignVersion { get; set; }
    public int ListStarSystemInfrastructureDesignVersion { get; set; }
}

/// <summary>The tables that change often.</summary>
public sealed class ListAllDynamicDesignsApi : DesignVersionsApi
{
    /// <summary>
    /// Only the items themselves are here; the version of their actions,
    /// ListItemDesignActionVersion, goes with the static tables.
    /// </summary>
    public int ListItemDesignVersion { get; set; }
    public int ListAllPromotionDesignVersion { get; set; }
    public int ListAllTaskDesignVersion { get; set; }
}
