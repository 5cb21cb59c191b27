/*
 * Challenge options as bits: real-time and single-play give 1 + 4 = 5.
 */
namespace Quorvane.Game;

[Flags]
public enum ChallengeFlags
{
    None = 0, IsRealTime = 1, IsFirstFree = 2, IsSinglePlay = 4, IsManualCommandEnabled = 8, ScoreAscendingOrder = 16,
    ScoreDescendingOrder = 32,
}
