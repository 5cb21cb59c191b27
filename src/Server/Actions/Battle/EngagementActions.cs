using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>Fleet wars over a star system: each fighter has a number of attacks and lives.</summary>
internal static class EngagementActions
{
    [Action("/BattleService/GetEngagement")]
    public static Reply Get(Ask ask)
    {
        ask.CheckByTime();
        return new Reply { Engagements.SettleAndFind(ask, ask.Int("engagementId")) };
    }

    [Action("/BattleService/JoinEngagement")]
    public static Reply Join(Ask ask)
    {
        ask.CheckByTime();
        var engagement = Engagements.SettleAndFind(ask, ask.Int("engagementId"));
        // A double click asks twice: the player has already joined.
        if (engagement.PlayerEngagementGroupUser == null)
            Engagements.Join(ask, engagement, ask.Enum<EngagementSide>("engagementSide"));
        return new Reply { engagement, ask.Player };
    }

    /// <summary>
    /// Begins a fight. It doesn't need a look at the opponent first: the player has chosen one from the list.
    /// </summary>
    [Action("/BattleService/CreateEngagementBattle")]
    public static Reply Fight(Ask ask)
    {
        MatchActions.Prepare(ask);
        var engagement = Engagements.SettleAndFind(ask, ask.Int("engagementId"));
        if (engagement.EndDate <= ask.Now) throw new Refusal(Engagement.EndObstacle, ErrorCode.Warning);
        if (engagement.PlayerEngagementGroupUser is not { } self
                || self.EngagementGroupUserId != ask.Int("attackingGroupUserId"))
            throw new Refusal("This isn't yours.");
        var target = Engagements.Fighters(engagement)
            .FirstOrDefault(user => user.EngagementGroupUserId == ask.Int("defendingGroupUserId"));
        if (target == null || target.EngagementGroupId == self.EngagementGroupId || target.LivesLeft < 1)
            throw new Refusal("This opponent is gone.", ErrorCode.Warning);
        Refusal.If(self.AttackObstacle);

        self.AttacksUsed++;
        var battle = Engagements.Begin(ask, engagement, self, target);
        var sortie = ask.Sortie;
        sortie.RunningBattleId = battle.BattleId;
        ask.Save(sortie);
        return new Reply { Privacy.ForFighter(battle, ask.PlayerId), ask.Player };
    }

    /// <summary>Whether the player sees the war's battles: both fleets do, and everybody who fights in it.</summary>
    public static bool MayWatch(Ask ask, Engagement engagement) =>
        ask.IsInFleet && engagement.SideOf(ask.Player.AllianceId) != null
        || engagement.PlayerEngagementGroupUser != null;

    [Action("/BattleService/ListEngagementBattlesForEngagement")]
    public static Reply List(Ask ask)
    {
        var engagement = Engagements.SettleAndFind(ask, ask.Int("engagementId"));
        if (!MayWatch(ask, engagement)) throw new Refusal(Engagement.StrangerObstacle);
        return LogActions.Page(ask,
            Engagements.Fighters(engagement).SelectMany(user => ask.World.All<QVBattle>(user.UserId))
                .Where(battle => battle.BattleType == BattleType.Engagement
                        && battle.AllianceWarId == engagement.EngagementId)
                .DistinctBy(static battle => battle.BattleId).Select(battle => Privacy.HideView(battle, ask.PlayerId)));
    }
}
