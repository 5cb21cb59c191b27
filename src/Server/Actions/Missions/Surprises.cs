using System.Globalization;
using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>Missions that come by message, without the player asking for them.</summary>
internal static class Surprises
{
    /// <summary>
    /// Offers a mission at login, when nothing else is waiting: beginning it would give up a fight that was chosen.
    /// Lessons aren't interrupted.
    /// </summary>
    public static void Offer(Ask ask)
    {
        // The game first returns to a battle that was cut off. In the
        // meantime, an offer would sit in the inbox, where it can't be taken.
        if (ask.ShipOrNull == null || ask.IsStarbase || Waiting(ask).Count > 0 || Judgement.FindCutOff(ask) != null)
            return;
        if (ask.Player.IsInLessons) return;
        var sortie = ask.Sortie;
        if (Missions.Current(ask, sortie) is { OutcomeType: OutcomeType.Waiting, MissionEventId: not 0 } fight)
        {
            // A surprise has no entry on the map: only a new offer leads back to its battle.
            if (Designs.Find<MissionDesign>(fight.MissionDesignId) is
                {
                    MissionType: MissionDesignType.Surprise,
                    IsAvailable: true
                } left)
                Send(ask, left);
            return;
        }
        var open = Designs.All<MissionDesign>().Where(mission => CanCome(ask, mission, sortie.SurpriseDate)).ToList();
        if (open.Count == 0) return;
        var drawn = ask.Random.Weighted(open, static mission => mission.Weight);
        sortie.SurpriseDate = ask.Now;
        ask.Save(sortie);
        if (ask.Random.Next(100) < drawn.Chance) Send(ask, drawn);
    }

    /// <param name="last">The date of the last draw. A date in the future was noted by a clock that was ahead.</param>
    private static bool CanCome(Ask ask, MissionDesign mission, DateTime last)
    {
        if (mission is not
            { CanBeSurprise: true, IsAvailable: true, IsLocked: false, HasValidAttempts: true, Weight: > 0 })
            return false;
        if (mission.RequiredMissionDesignId != 0
                && !ask.Player.CompletedMissionDesignIds.Contains(mission.RequiredMissionDesignId))
            return false;
        return last > ask.Now || last.AddSeconds(mission.MinDurationSinceLastEvent) <= ask.Now;
    }

    public static int Send(Ask ask, MissionDesign mission)
    {
        var offer = new QVMessage
        {
            // The game reads title and text from the mission that this number names.
            MessageType = MessageType.Mission,
            Argument = mission.MissionDesignId.ToString(CultureInfo.InvariantCulture),
            MessageString = ask.Translated("Mission"),
        };
        ask.Tell(ask.PlayerId, offer);
        return offer.MessageId;
    }

    /// <summary>
    /// Uses the message up. A surprise can't be had without one, but while its battle waits the player may come back.
    /// </summary>
    public static void Take(Ask ask, MissionDesign mission, int messageId, QVBattle? battle)
    {
        if (mission.MissionType != MissionDesignType.Surprise && messageId == 0) return;
        if (Waiting(ask).Find(message => message.MessageId == messageId
            && message.Argument == mission.MissionDesignId.ToString(CultureInfo.InvariantCulture)) is { } offer)
            ask.World.Delete<QVMessage>(ask.PlayerId, offer.MessageId);
        else if (battle is not { OutcomeType: OutcomeType.Waiting }
                || battle.MissionDesignId != mission.MissionDesignId)
            throw new Refusal("This mission isn't available.", ErrorCode.Warning);
    }

    private static List<QVMessage> Waiting(Ask ask) => ask.World.All<QVMessage>(ask.PlayerId).FindAll(static message =>
        message is { MessageType: MessageType.Mission, ActivityType: not ActivityType.Actioned });
}
