/*
 * Carries the player's rank and the player totals as plain data, under the XML name
 * "FindUserRanking".
 */
namespace Quorvane.Game;

/// <summary>The player's place among all players.</summary>
[XmlName("FindUserRanking")]
public sealed class QVUserRanking : QVObject
{
    public int Ranking { get; set; }
    public int TotalUsers { get; set; }
    public int TotalActiveUsers { get; set; }
    public DateTime LastCachedTime { get; set; }
}
