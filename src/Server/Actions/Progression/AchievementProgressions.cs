using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>
/// Achievements count what the player has: they are counted again after each call that has looked at the ship.
/// </summary>
internal static class AchievementProgressions
{
    public static void Recount(Ask ask)
    {
        if (ask.IsStarbase) return;
        foreach (var design in AchievementManager.GetLowestAchievementDesigns())
        {
            var record = AchievementManager.GetAchievementWithAchievementDesignId(design.AchievementDesignId);
            if (record?.Collected == true) continue;
            var now = AchievementProgress.Of(design);
            if (record != null && now <= record.ProgressValue) continue;
            if (record == null)
            {
                record = new QVAchievement
                {
                    AchievementDesignId = design.AchievementDesignId, UserId = ask.PlayerId
                };
                ask.Achievements.Add(record);
            }
            record.ProgressValue = now;
            Keep(ask, record);
        }
    }

    public static void Keep(Ask ask, QVAchievement record)
    {
        ask.Save(record);
        ask.ToReport.Add(record);
    }

    /// <summary>Adds to any answer what this call has advanced or was asked for.</summary>
    public static Reply AddTo(Ask ask, Reply reply)
    {
        if (reply.Whole != null || ask.PlayerId == 0) return reply;
        if (ask.HasSeenShip) Recount(ask);
        Add<AllianceTask>("AllianceTasks");   // fleet tasks come first: they show which of the player's tasks are done
        Add<QVTask>("Tasks");
        Add<QVAchievement>("Achievements");
        Add<UserSeason>("Seasons");
        return reply;

        void Add<T>(string element) where T : QVObject
        {
            var changed = ask.ToReport.OfType<T>().ToList();
            if (changed.Count > 0) reply.Add(element, changed);
        }
    }
}
