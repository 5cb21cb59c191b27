using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A player in a leaderboard.</summary>
public sealed record RankedCaptain(int Place, QVUser User, bool IsYearly);
