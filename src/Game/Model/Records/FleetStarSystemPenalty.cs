/*
 * Describes a penalty on a fleet in one star system and compares its end with the game's clock at
 * every read, so it lapses without anyone updating the record.
 */
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>A fleet's penalty in a star system, for a limited time.</summary>
public class FleetStarSystemPenalty : QVObject
{
    public int FleetStarSystemPenaltyId { get; set; }
    public int AllianceId { get; set; }
    public int? StarSystemId { get; set; }
    public PenaltyType PenaltyType { get; set; }
    public double PenaltyArgument { get; set; }
    /// <summary>
    /// The default lies in the past, so a penalty without an end date counts as expired.
    /// </summary>
    public DateTime PenaltyEndDate { get; set; } = new(2000, 1, 1);

    /// <summary>
    /// Both comparisons are strict: at the exact moment of the end, neither IsExpired nor IsActive
    /// is true, so one can't stand for the negation of the other.
    /// </summary>
    public bool IsExpired => PenaltyEndDate < Clock.Current.Utc;
    public bool IsActive => Clock.Current.Utc < PenaltyEndDate;
}
