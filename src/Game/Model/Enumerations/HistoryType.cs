/*
 * Names the series a history record can belong to, with Unknown as zero.
 */
namespace Quorvane.Game;

public enum HistoryType
{
    Unknown, SystemAverageCredits, ItemPrices, UserTrophy, UserVorazir, ItemsInCirculation, AllianceTrophy,
}
