using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>The conditions of missions, and the ways through them.</summary>
internal static class MissionRules
{
    public static void Check(Ask ask, MissionDesign mission)
    {
        var completed = ask.Player.CompletedMissionDesignIds;
        if (ask.IsStarbase || mission.MissionType == MissionDesignType.Exploration || !mission.IsAvailable
                || mission.IsLocked)
            throw Closed;
        if (mission.RequiredMissionDesignId != 0 && !completed.Contains(mission.RequiredMissionDesignId)) throw Closed;
        if (mission.IsSinglePlay && completed.Contains(mission.MissionDesignId)) throw Closed;
        Refusal.If(mission.AttemptsObstacle);
        if (mission.IsGalaxyExclusive) Refusal.If(mission.ArrivalObstacle(ask.Ship));
        Quizzes.CheckAnswered(ask);
    }

    /// <summary>The first step that the player may see.</summary>
    public static QVMissionEvent? Opening(MissionDesign mission) => mission.GetChildMissionEvents().FirstOrDefault();

    /// <summary>
    /// Checks that each step was on offer after the one before and, where steps are drawn, is the one that was drawn. A
    /// story must have come to its end: otherwise reading its beginning again and again would complete any number of
    /// missions.
    /// </summary>
    /// <param name="draw">Gets what is offered, and how often the mission has drawn before.</param>
    public static void CheckWay(Ask ask, MissionDesign mission, List<QVMissionEvent> way,
        Func<List<QVMissionEvent>, int, QVMissionEvent?> draw)
    {
        if (way[0].ParentMissionEventId != 0) throw Gone;
        ask.Meet(way[0].RequirementString);
        var drawn = 0;
        // A story opens with its first step; an instant mission draws one.
        var isStory = mission.MissionType != MissionDesignType.Instant;
        if (!isStory) CheckOffered(mission.GetChildMissionEvents(), way[0], isDrawn: true);
        else if (way[0] != Opening(mission)) throw Gone;
        foreach (var (before, step) in way.Zip(way.Skip(1)))
        {
            ask.Meet(step.RequirementString);
            var offered = After(before);
            CheckOffered(offered, step, MissionDraw.IsDrawn(offered));
        }
        var next = After(way[^1]);
        var open = MissionDraw.Open(next, ask.Player);
        if (isStory && open.Count > 0 && (!MissionDraw.IsDrawn(next) || draw(open, drawn) != null)) throw Gone;

        List<QVMissionEvent> After(QVMissionEvent before) => mission.MissionEvents.FindAll(next =>
            next.ParentMissionEventId == before.MissionEventId
                && (next.ShowIfRequirementNotMet || CurrentPlayer.Instance.Meets(next.RequirementString)));

        void CheckOffered(List<QVMissionEvent> offered, QVMissionEvent step, bool isDrawn)
        {
            var open = MissionDraw.Open(offered, ask.Player);
            if (!open.Contains(step)) throw Gone;
            if (!isDrawn) return;
            if (draw(open, drawn) != step) throw Gone;
            drawn++;
        }
    }

    private static Refusal Closed => new("This mission isn't available.", ErrorCode.Warning);
    private static Refusal Gone => new("This choice is no longer available.", ErrorCode.Warning);
}
