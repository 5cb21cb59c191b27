/*
 * Holds the records for store products, logins from other platforms and redemption codes, and a
 * separate check of email addresses. The records derive from QVObject, so their public property
 * names are also their XML names, and renaming one changes the stored form. They refer to each
 * other by plain ids or keys, which nothing here verifies.
 */
using System.Globalization;
using System.Security.Cryptography;
using System.Text.RegularExpressions;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>A store platform's product behind a key of the catalogue.</summary>
public class ProductDesign : QVObject
{
    public int ProductDesignId { get; set; }
    public string ProductKey { get; set; } = "";
    public PlatformType PlatformType { get; set; }
    public string PlatformProductId { get; set; } = "";
}

/// <summary>
/// Shares the text of ProductKey with ProductDesign, which adds the platform's own product id.
/// </summary>
public class ProductKeyDesign : QVObject
{
    public int ProductKeyDesignId { get; set; }
    public string ProductKey { get; set; } = "";
    public int Price { get; set; }
}

public class RefreshTokenResult : QVObject
{
    /// <summary>
    /// These names follow the fields of an OAuth token response, hence the lower case and
    /// underscores.
    /// </summary>
    public string? access_token { get; set; }
    public string? token_type { get; set; }

    /// <summary>Seconds.</summary>
    public double expires_in { get; set; }
}

public class AuthorizationCodeResult : RefreshTokenResult
{
    public string? refresh_token { get; set; }
}

/// <summary>A player's login through an account elsewhere. Its tokens stay on the server.</summary>
public class UserLogin : QVObject
{
    public int UserLoginId { get; set; }
    public int UserId { get; set; }
    public string PlatformUserId { get; set; } = "";
    public string PlatformUsername { get; set; } = "";
    public PlatformType PlatformType { get; set; }
    public string PlatformToken { get; set; } = "";
    public string PlatformRefreshToken { get; set; } = "";
    /// <summary>
    /// Lies in the past, so a login whose expiry was never set counts as expired when compared with
    /// the present.
    /// </summary>
    public DateTime PlatformTokenExpiryDate { get; set; } = new(2000, 1, 1);
}

/// <summary>A reward code that players redeem.</summary>
public class RedemptionCode : QVObject
{
    /// <summary>
    /// With 36 characters and 18 places there are about 10^28 possible codes.
    /// </summary>
    public const string CodeChars = "ABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789";
    public const int CodeLength = 18;

    public int RedemptionCodeId { get; set; }
    public string RedemptionCodeString { get; set; } = "";
    /// <summary>
    /// Starts as the moment of creation, so whoever makes a code must set a later date to give it
    /// any duration.
    /// </summary>
    public DateTime ExpiryDate { get; set; } = Clock.Current.DeviceUtc;
    public RedemptionCodeType RedemptionCodeType { get; set; }
    public bool CanRedeem { get; set; } = true;
    public string RewardString { get; set; } = "";
    public string Batch { get; set; } = "";
    public DateTime StartDate { get; set; } = new(2000, 1, 1);

    /// <summary>Nobody can guess the next one.</summary>
    public static string GenerateCode() => RandomNumberGenerator.GetString(CodeChars, CodeLength);
}

/// <summary>
/// Ties a player to a code by their ids. It has its own type and batch, which can be read without
/// finding the code.
/// </summary>
public class UserRedemptionCode : QVObject
{
    public int UserRedemptionCodeId { get; set; }
    public int UserId { get; set; }
    public int RedemptionCodeId { get; set; }
    public DateTime RedemptionDate { get; set; } = new(2000, 1, 1);
    public int RedemptionCount { get; set; }
    public RedemptionCodeType RedemptionCodeType { get; set; }
    public string Batch { get; set; } = "";
}

public static partial class SesEmailHelper
{
    /// <summary>
    /// Only judges the text: the converted domain is used for the match and isn't handed back.
    /// </summary>
    public static bool IsValidEmail(string? email)
    {
        if (string.IsNullOrWhiteSpace(email)) return false;
        // GetAscii throws an ArgumentException for a domain it can't convert, and both patterns
        // have a time limit. Either failure counts as an invalid address.
        try
        {
            // Domains with letters of other scripts count by their plain form.
            email = Domain().Replace(email, match => match.Groups[1].Value + new IdnMapping().GetAscii(match.Groups[2].Value));
            return Address().IsMatch(email);
        }
        catch (Exception e) when (e is RegexMatchTimeoutException or ArgumentException)
        {
            return false;
        }
    }

    /// <summary>
    /// Group 2 is all that follows the first @, so "bücher" there becomes "xn--bcher-kva". Without
    /// an @ nothing is replaced, and Address rejects the text.
    /// </summary>
    [GeneratedRegex("(@)(.+)$", RegexOptions.None, 200)]
    private static partial Regex Domain();

    /// <summary>
    /// Demands exactly one @, no spaces, and a dot inside the domain with text on both sides.
    /// </summary>
    [GeneratedRegex(@"^[^@\s]+@[^@\s]+\.[^@\s]+$", RegexOptions.IgnoreCase, 250)]
    private static partial Regex Address();
}
