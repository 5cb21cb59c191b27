/*
 * Lists, collects and checks achievements. List and Collect first have
 * AchievementProgressions.Recount bring progress up to date. Records reach the player through
 * ask.ToReport, from which AchievementProgressions.AddTo fills the answer, so List and Check can
 * return an empty reply.
 */
using Quorvane.Game;

namespace Quorvane.Server;

internal static class AchievementActions
{
    [Action("/AchievementService/ListAchievementsOfAUser")]
    public static Reply List(Ask ask)
    {
        // Without a ship nothing is recounted, and the records are listed as they stand.
        if (ask.ShipOrNull != null) AchievementProgressions.Recount(ask);
        ask.ToReport.UnionWith(ask.Achievements);
        return [];
    }

    /// <summary>Collects an achievement's reward. The next step opens by itself.</summary>
    [Action("/AchievementService/CollectAchievement")]
    public static Reply Collect(Ask ask)
    {
        ask.DoWhatIsDue();
        // A saved record may lag behind what the player has, so it is counted again before
        // IsCollectable decides.
        AchievementProgressions.Recount(ask);
        var key = ask.Text("achievementKey");
        if (ask.Achievements.Find(record => record.AchievementDesign?.AchievementKey == key)
                is not { IsCollectable: true, AchievementDesign: { } design } record)
            throw new Refusal("You haven't earned this yet.");
        // From here on Recount passes over this record, so its progress stays as it is.
        record.Collected = true;
        AchievementProgressions.Keep(ask, record);
        var reply = new Reply();
        foreach (var reward in design.RewardStringParsed) Rewards.Give(ask, reward, reply);
        reply.Add(ask.Player);
        return reply;
    }

    /// <summary>
    /// Reports an achievement's progress. The request doesn't give it: what the player has is counted again for the
    /// reply.
    /// </summary>
    [Action("/AchievementService/CheckAchievement")]
    public static Reply Check(Ask ask)
    {
        ask.Check(ask.LoginToken, ask.Int("achievementId"), ask.Time, Configuration.AchievementSyncKey);
        ask.DoWhatIsDue();
        if (ask.Achievements.Find(record => record.AchievementId == ask.Int("achievementId")) is not { } record)
            throw new Refusal("This isn't yours.");
        ask.ToReport.Add(record);
        return [];
    }
}
