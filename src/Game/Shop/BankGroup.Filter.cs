using System.Globalization;
using System.Text.Json.Serialization;
using System.Text.RegularExpressions;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// Which offers a tab shows: a condition on their values, such as "promotiontype == offer and userhasactivated == 0".
/// </summary>
public partial class BankGroup
{
    private List<QVPromotionDesign>? filtered;
    private (string? Query, string Offers, string Player, DateTime Day) filteredFor;

    /// <summary>
    /// Offers that are within their dates and pass the filter; evaluated again each day, after a purchase, and for
    /// another player.
    /// </summary>
    [JsonIgnore]
    public List<QVPromotionDesign> FilteredPromotions
    {
        get
        {
            var all = PromotionManager.GetPromotionDesignList();
            var user = UserManager.Instance.user;
            var present = (FilterQueryString,
                string.Join(',', all.Select(static offer => $"{offer.PromotionDesignId}-{offer.OrderIndex}")),
                $"{user.Id} {user.UserStatus} {string.Join(',', user.ActivatedPromotions)}",
                SharedManager.CurrentTime().Date);
            if (filtered != null && filteredFor == present) return filtered;
            filteredFor = present;
            filtered = ResolveFilteredPromotions(all, ExpandWords(NormalizeExpression(FilterQueryString)));
            return filtered;
        }
    }

    /// <summary>
    /// The group's offers that the player can have now. The filter may have been evaluated hours ago, so the dates are
    /// compared again.
    /// </summary>
    [JsonIgnore]
    public List<QVPromotionDesign> AvailableFilteredPromotions => ShipManager.Instance.PlayerShip is not { } ship ? []
        : FilteredPromotions.FindAll(offer => Availability.IsWithin(offer.FromDate, offer.ToDate)
            && offer.IsAvailable(UserManager.Instance.user, ship));

    public void InvalidateCache() => filtered = null;

    /// <summary>Fills all tabs at the start, and gives them their names.</summary>
    public static void PreFilterBankGroups()
    {
        foreach (var group in SettingsManager.Instance.settings.BankGroups)
        {
            try
            {
                _ = group.FilteredPromotions;
                group.SetGroupNameForLanguage(LocalizationManager.CurrentServerLanguage);
            }
            catch (Exception e)
            {
                Log.Warning("Bank group pre-filtering failed: " + e.Message);
            }
        }
    }

    /// <summary>Texts become numbers, and brackets that are still open at the end are closed.</summary>
    internal static string NormalizeExpression(string? expression)
    {
        if (string.IsNullOrWhiteSpace(expression)) return "";
        var text = QuotedValuePattern().Replace(expression,
            static match => GetStringToken(match.Groups[1].Success ? match.Groups[1].Value : match.Groups[2].Value)
                .ToString(CultureInfo.InvariantCulture)).ToLowerInvariant();
        return text + new string(')',
            Math.Max(0, text.Count(static letter => letter == '(') - text.Count(static letter => letter == ')')));
    }

    /// <summary>
    /// Replaces words that the parser doesn't know: the day, and "or(x, y)". Offers for developers are shown to nobody.
    /// </summary>
    private static string ExpandWords(string expression)
    {
        if (expression.Contains("isdebug", StringComparison.Ordinal)) return "false";
        var today = Clock.Current.Utc;
        var text = expression.Replace("dayofweek", $"{(int)today.DayOfWeek}", StringComparison.Ordinal)
            .Replace("dayofmonth", $"{today.Day}", StringComparison.Ordinal);
        string before;
        do
        {
            before = text;
            text = AnyOfPattern().Replace(before,
                static any => $"({any.Groups["all"].Value.Replace(",", "||", StringComparison.Ordinal)})");
        }
        while (text != before);
        return text;
    }

    /// <summary>The parser knows numbers only, so each text gets one, whatever its case; good for comparing.</summary>
    private static int GetStringToken(string text) =>
        text.Length == 0 ? 0 : 1 + (StringComparer.OrdinalIgnoreCase.GetHashCode(text) & 0xFFFFFF);

    private static List<QVPromotionDesign> ResolveFilteredPromotions(List<QVPromotionDesign> offers,
        string expression) =>
            offers.FindAll(offer => Availability.IsWithin(offer.FromDate, offer.ToDate)
                && (expression.Length == 0 || TryEvaluateExpression(offer, expression)));

    /// <summary>A condition that can't be read hides the offer.</summary>
    private static bool TryEvaluateExpression(QVPromotionDesign offer, string expression)
    {
        try
        {
            var condition = new Parser().Parse(expression);
            foreach (var type in Enum.GetValues<PromotionType>())
                condition[type.ToString().ToLowerInvariant()].Set((int)type);
            foreach (var (name, value) in BuildParameters(offer)) condition[name].Set(value);
            return condition.GetResult();
        }
        catch (Exception e) when (e is ParseException or FormatException or InvalidOperationException
            or ArgumentException or OverflowException)
        {
            return false;
        }
    }

    private static IEnumerable<(string Name, int Value)> BuildParameters(QVPromotionDesign offer)
    {
        var user = UserManager.Instance.user;
        yield return ("promotiondesignid", offer.PromotionDesignId);
        yield return ("promotiontype", (int)offer.PromotionType);
        yield return ("orderindex", offer.OrderIndex);
        yield return ("packidmask", PurchaseMaskHelper.ConvertProductIdToInt(offer.PackId));
        yield return ("singlepurchase", Has(PromotionDesignFlag.SinglePurchase));
        yield return ("singlepurchaseperday", Has(PromotionDesignFlag.SinglePurchasePerDay));
        yield return ("packid", GetStringToken(offer.PackId));
        yield return ("userhasactivated", user.UserHasActivatedPromotion(offer.PromotionDesignId) ? 1 : 0);
        yield return ("userhaswelcomebackstatus", user.UserHasStatus(UserStatus.ShowWelcomeBackPack) ? 1 : 0);

        int Has(PromotionDesignFlag flag) => (offer.Flags & (int)flag) != 0 ? 1 : 0;
    }

    /// <summary>
    /// Matches an "or" that may hold brackets, but no other "or": so the innermost one is found first.
    /// </summary>
    [GeneratedRegex(@"\bor\((?<all>(?:(?!\bor\()[^()]|(?<open>\()|(?<-open>\)))*(?(open)(?!)))\)")]
    private static partial Regex AnyOfPattern();

    [GeneratedRegex("""\"([^\"]*)\"|'([^']*)'""")] private static partial Regex QuotedValuePattern();
}
