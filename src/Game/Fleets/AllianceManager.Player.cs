/*
 * Tells whether the player's fleet is in a division: false without a fleet or with
 * DivisionDesignId 0.
 */
using Quorvane.Engine;

namespace Quorvane.Game;

public sealed partial class AllianceManager : SingletonManager<AllianceManager>
{
    /// <summary>The player's fleet; none without one.</summary>
    public QVAlliance? PlayerQvAlliance => Later.Answer<QVAlliance?>();

    public bool PlayerIsInDivision => PlayerQvAlliance is { DivisionDesignId: not 0 };
}
