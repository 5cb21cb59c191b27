namespace Quorvane.Game;

/// <summary>What came of counting an achievement again.</summary>
public sealed record AchievementSyncAction(int achievementId, QVServerMessage? serverMessage);
