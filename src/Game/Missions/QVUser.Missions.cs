namespace Quorvane.Game;

public partial class QVUser
{
    /// <summary>
    /// Notes a step that can be completed only once, with the steps that led to it and its mission. Returns the steps
    /// that were noted.
    /// </summary>
    public List<QVMissionEvent> MarkAllRelatedMissionEventsAsCompleted(QVMissionEvent step,
        Func<int, QVMissionEvent?> find)
    {
        var noted = new List<QVMissionEvent>();
        for (var next = step;
            next is { IsSinglePlay: true } && !noted.Contains(next); next = find(next.ParentMissionEventId))
        {
            if (!CompletedMissionEventIds.Contains(next.MissionEventId))
                CompletedMissionEventIds.Add(next.MissionEventId);
            noted.Add(next);
        }
        if (noted.Count > 0 && step.MissionDesign is { IsSinglePlay: true }
                && !CompletedMissionDesignIds.Contains(step.MissionDesignId))
            CompletedMissionDesignIds.Add(step.MissionDesignId);
        return noted;
    }
}
