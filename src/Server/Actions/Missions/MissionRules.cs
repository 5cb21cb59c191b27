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
        if (mission.RequiredMissionDesignId != 0 && !completed.Contains(mission.RequiredMissionDesignId)
                || mission.IsSinglePlay && completed.Contains(mission.MissionDesignId))
            throw Closed;
        Refusal.If(mission.AttemptsObstacle);
        if (mission.IsGalaxyExclusive) Refusal.If(mission.ArrivalObstacle(ask.Ship));
        Quizzes.Refuse(ask);
    }

    /// <summary>The first step that the player may see.</summary>
    public static QVMissionEvent? Opening(MissionDesign mission) => mission.GetChildMissionEvents().FirstOrDefault();

    /// <summary>
    /// Checks that each step was on offer after the one before, and where steps are drawn that it is the drawn one.
    /// </summary>
    /// <param name="draw">Gets what is offered, and how often the mission has drawn before.</param>
    public static void CheckWay(Ask ask, MissionDesign mission, List<QVMissionEvent> way,
        Func<List<QVMissionEvent>, int, QVMissionEvent?> draw)
    {
        if (way[0].ParentMissionEventId != 0) throw Gone;
        var drawn = 0;
        for (var i = 0; i < way.Count; i++)
        {
            var step = way[i];
            ask.Meet(step.RequirementString);
            // A story opens with its first step; an instant mission draws one.
            if (i == 0 && mission.MissionType != MissionDesignType.Instant)
            {
                if (step != Opening(mission)) throw Gone;
                continue;
            }
            var offered = i == 0
                ? mission.GetChildMissionEvents()
                : mission.MissionEvents.FindAll(next => next.ParentMissionEventId == way[i - 1].MissionEventId
                    && (next.ShowIfRequirementNotMet || CurrentPlayer.Instance.Meets(next.RequirementString)));
            var open = MissionDraw.Open(offered, ask.Player);
            if (!open.Contains(step) || (i == 0 || MissionDraw.IsDrawn(offered)) && draw(open, drawn++) != step)
                throw Gone;
        }
    }

    private static Refusal Closed => new("This mission isn't available.", ErrorCode.Warning);
    private static Refusal Gone => new("This choice isn't there any more.", ErrorCode.Warning);
}
