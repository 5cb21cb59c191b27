using System.Security.Cryptography;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>A reward code that players redeem.</summary>
public class RedemptionCode : QVObject
{
    public const string CodeChars = "ABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789";
    public const int CodeLength = 18;

    public int RedemptionCodeId { get; set; }
    public string RedemptionCodeString { get; set; } = "";
    public DateTime ExpiryDate { get; set; } = Clock.Current.DeviceUtc;
    public RedemptionCodeType RedemptionCodeType { get; set; }
    public bool CanRedeem { get; set; } = true;
    public string RewardString { get; set; } = "";
    public string Batch { get; set; } = "";
    public DateTime StartDate { get; set; } = new(2000, 1, 1);

    /// <summary>Makes a code at random, so that the next one can't be guessed.</summary>
    public static string GenerateCode() => RandomNumberGenerator.GetString(CodeChars, CodeLength);
}
