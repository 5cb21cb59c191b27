using System.Globalization;
using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>Missions in which all players choose together what happens tomorrow.</summary>
internal static class Votes
{
    /// <summary>Casts the player's one vote; a new one takes the place of the old.</summary>
    public static void Cast(Ask ask, QVMissionEvent step)
    {
        var vote = ask.World.All<Vote>(ask.PlayerId).Find(vote => vote.MissionDesignId == step.MissionDesignId)
            ?? new Vote { UserId = ask.PlayerId, MissionDesignId = step.MissionDesignId };
        vote.MissionEventId = step.MissionEventId;
        vote.VoteDate = ask.Now;
        vote.EndDate = ask.Now.Date.AddDays(1);
        ask.Save(vote);
    }

    /// <summary>How the vote stands, and the player's own choice.</summary>
    public static Reply AddTo(Ask ask, MissionDesign mission, Reply reply)
    {
        if (!mission.IsVotingMission) return reply;
        var votes = Of(ask.World, mission);
        reply.Add(Options(mission).Select(step => new VoteResult(step.MissionEventId, votes.Count(vote =>
            vote.MissionEventId == step.MissionEventId))
        { MissionEvent = Missions.Copy(ask, step) }));
        reply.Add(votes.Find(vote => vote.UserId == ask.PlayerId));
        return reply;
    }

    /// <summary>Counts the votes at midnight: the leading option begins for all players, for one day.</summary>
    [Reminder("Vote", Days = 1)]
    internal static DateTime Count(Ask ask, DateTime due)
    {
        foreach (var mission in Designs.All<MissionDesign>().Where(static mission => mission.IsVotingMission))
        {
            var votes = Of(ask.World, mission);
            var winner = Options(mission)
                .Where(step => votes.Exists(vote => vote.MissionEventId == step.MissionEventId))
                .MaxBy(step => votes.Count(vote => vote.MissionEventId == step.MissionEventId));
            var chosen = winner == null ? null : SituationOf(winner);
            Situations.BeginForAll(ask, chosen ?? WithoutVotes(due.Date), due.Date, due.Date.AddDays(1));
            foreach (var vote in votes) ask.World.Delete<Vote>(vote.UserId, vote.VoteId);
        }
        return due.Date.AddDays(1);
    }

    /// <summary>
    /// The day's event if nobody has voted: the world's events take turns, one a day; 0 if it has none.
    /// </summary>
    private static int WithoutVotes(DateTime day)
    {
        var all = Designs.All<SituationDesign>().Where(design => design.SituationType == SituationType.Environmental
            && design.FromDate <= day && design.EndDate > day).ToList();
        return all.Count == 0 ? 0 : all[(int)(day - all[0].FromDate).TotalDays % all.Count].SituationDesignId;
    }

    private static IEnumerable<QVMissionEvent> Options(MissionDesign mission) =>
        mission.MissionEvents.Where(static step => step.MissionEventType == MissionEventType.Votes);
    private static List<Vote> Of(World world, MissionDesign mission) =>
        world.Where<Vote>(nameof(Vote.MissionDesignId), mission.MissionDesignId);
    private static int? SituationOf(QVMissionEvent step) =>
        int.TryParse(step.EventXmlString.Split(':')[^1], NumberStyles.Integer, CultureInfo.InvariantCulture, out var id)
            ? id
            : null;
}
