using Quorvane.Game;

namespace Quorvane.Server;

internal sealed partial class Ask
{
    private QVUser? player;

    /// <summary>The player's id; 0 before a login.</summary>
    public int PlayerId { get; private set; }

    /// <summary>The player who calls. Changes stay once they are saved.</summary>
    public QVUser Player =>
        player ??= BeginDay(World.User(PlayerId) ?? throw new Refusal("Please log in again.", ErrorCode.CriticalError));

    /// <summary>All players who have logged in on any device that this player has used.</summary>
    public HashSet<int> Household => field ??= World.Household(PlayerId);

    /// <summary>Finds out who calls. Refuses a call without a valid login.</summary>
    public void Identify()
    {
        PlayerId = World.Holder(Keys.Token, Secret.Hash(fields["accessToken"] ?? ""));
        if (PlayerId == 0) throw new Refusal("Please log in again.", ErrorCode.CriticalError);
    }

    /// <summary>
    /// Whose time the call takes; 0 for a stranger. A login is known by its device, and needn't queue behind everybody
    /// else's.
    /// </summary>
    public int Taker =>
        PlayerId != 0 ? PlayerId : World.Holder(Keys.Device, Secret.Hash(fields["deviceKey"] ?? ""));

    /// <summary>Goes on as this player.</summary>
    public void ActAs(QVUser user)
    {
        player = BeginDay(user);
        PlayerId = user.Id;
    }

    /// <summary>The player is gone: nothing more is counted or saved for them.</summary>
    public void Forget()
    {
        PlayerId = 0;
        player = null;
    }

    /// <summary>Saves a record that belongs to the calling player.</summary>
    public void Save(QVObject record) => World.Save(PlayerId, record);

    /// <summary>A record of the calling player; another player's, or none, is refused.</summary>
    public T Own<T>(int id) where T : QVObject => World.Find<T>(PlayerId, id) ?? throw new Refusal("This isn't yours.");

    /// <summary>Resets the daily counters when a new day has begun.</summary>
    private QVUser BeginDay(QVUser user)
    {
        // A clock that was ahead has left dates in the future. Nothing would be due until they are reached.
        if (user.LastVipClaimDate > Now) user.LastVipClaimDate = Now;
        if (user.LastBoostDate > Now) user.LastBoostDate = Now;
        // A join date in the future would keep the member out of everything that the fleet shares.
        if (user.AllianceJoinDate > Now) user.AllianceJoinDate = Now;
        if (user.BlockAuthAttemptsUntilDate > Now + Quizzes.Locked) user.BlockAuthAttemptsUntilDate = Now;
        if (user.EngagementCooldownEndDate > Now + Engagements.MaxPause(World.Designs.Settings))
            user.EngagementCooldownEndDate = Now;
        if (user.UserSeason is { } season && season.PurchaseVIPDate > Now) season.PurchaseVIPDate = Now.AddMinutes(-1);
        if (user.UpdateDate.Date == Now.Date) return user;
        user.ServerFreeVorazirReceivedToday = 0;
        user.ServerDailyRewardStatus = 0;
        user.ServerDailyChallengeWinStreak = 0;
        user.ServerTaskRerollCount = 0;
        user.ServerDrawsUsedToday = 0;
        user.DailyMissionsAttemptedString = "";
        user.DailyPVPAttacks = 0;
        user.TotalBattleSearches = 0;
        // Stars belong to a month.
        if (TournamentManager.EndOf(user.UpdateDate) <= Now) user.AllianceScore = 0;
        if (!TournamentManager.HasBonusPool) user.TournamentBonusScore = 0;
        user.AllianceScoreAtStartOfDay = user.AllianceScore;
        // A purchase that was noted for a day still to come would keep the player from all offers until then.
        if (user.UpdateDate > Now) user.LastCatalogPurchaseDate = XmlValues.OriginDate;
        // Promotions were marked as used for the old day.
        user.ActivatedPromotions = user.ActivatedPromotions.FindAll(user.UserHasActivatedPromotion);
        user.SituationOccurrencesString = "";
        user.UpdateDate = Now;
        return user;
    }
}
