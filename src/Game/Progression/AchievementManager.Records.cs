using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>The player's own achievements. The server counts them, and any reply may have news of them.</summary>
public sealed partial class AchievementManager
{
    private readonly Dictionary<int, QVAchievement> achievements = [];

    /// <summary>Raised after every list that arrives.</summary>
    [NotCopied] public Signal OnAchievementUpdate { get; } = new();

    public void TrackAchievements()
    {
        Designs.Current.Add(designId => achievements.Values.FirstOrDefault(record =>
            record.AchievementDesignId == designId), () => achievements.Values);
        DataUnionManager.RegisterPlayerData("Achievements", xml => () =>
        {
            achievements.Clear();
            ParseAchievements(xml);
        });
        Received.Take("Achievements", ParseAchievements);
    }

    public override void ClearData() => achievements.Clear();

    /// <summary>Takes over the player's achievements from a reply.</summary>
    public void ParseAchievements(string xml)
    {
        QVObject.DeserializeList<QVAchievement>(xml).ForEach(Take);
        OnAchievementUpdate.Raise();
    }

    public void DownloadAchievements(QVSDownloadCompletionHandler? done) =>
        Call("/AchievementService/ListAchievementsOfAUser").LostUnnamed().Token()
            .With("clientDateTime", SharedManager.CurrentTime()).Kept("Achievements").Send(done);

    /// <summary>Collects a reward. It comes aboard, and the next step of the achievement opens.</summary>
    public void CollectAchievements(string achievementKey, Action<QVServerMessage?>? done) =>
        new RewardHelper.Gains().Read(Call("/AchievementService/CollectAchievement").Shared()
                .With("achievementKey", achievementKey)
                .Lost(static (error, _) => $"AchievementManager:CollectAchievements {error}").Post().Token())
            .Read<QVUser>("User", UserManager.Instance.TakeNewest).Send(done);

    /// <summary>Asks the server to count an achievement again.</summary>
    public void SyncAchievementProgress(int achievementId,
        QVSTypedActionCompletionHandler<AchievementSyncAction> done) =>
            Call("/AchievementService/CheckAchievement", "SyncAchievement").With("achievementId", achievementId)
                .Checked(ServerCall.LoginToken, achievementId, ServerCall.Time, Configuration.AchievementSyncKey)
                .Token().Post()
                .Send(failure => done.Invoke(new AchievementSyncAction(achievementId, failure)));

    /// <summary>Asks the server to count again each achievement that only the game sees as reached.</summary>
    public void CheckSync(Func<QVSTypedActionCompletionHandler<AchievementSyncAction>> done)
    {
        foreach (var record in SortAchievementsByOrderIndex(
            GetAvailableAchievements().Where(static record => !record.Collected && CheckSyncForAchievement(record)),
            sortByCompletion: true))
            SyncAchievementProgress(record.AchievementId, done());
    }

    public static bool CheckSyncForAchievement(QVAchievement record) =>
        record is { IsReached: false, AchievementDesign: { } design } && AchievementProgress.Of(design) >= design.Goal;

    /// <summary>
    /// Takes over a record. An achievement that was collected stays so, even if an older reply says otherwise.
    /// </summary>
    private void Take(QVAchievement record)
    {
        if (achievements.TryGetValue(record.AchievementId, out var held) && held.Collected && !record.Collected)
            Log.Warning("Attempted parsing of Unsynced Achievement detected");
        else achievements[record.AchievementId] = record;
    }
}
