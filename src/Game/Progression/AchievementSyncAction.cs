namespace Quorvane.Game;

/// <summary>The result of counting an achievement again.</summary>
public sealed record AchievementSyncAction(int achievementId, QVServerMessage? serverMessage);
