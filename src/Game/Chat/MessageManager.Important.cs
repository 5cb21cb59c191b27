namespace Quorvane.Game;

public sealed partial class MessageManager
{
    /// <summary>Whether there is a mission that has appeared unexpectedly and can be accepted.</summary>
    public bool HasSurpriseMission => importantMessageDict.Values.Any(static message =>
        message.MessageType != MessageType.Tournament && MissionOf(message) != null);

    public bool DoesUserHaveImportantMessage() =>
        importantMessageDict.Values.Any(static message =>
            message.ActivityType is not (ActivityType.RewardCollected or ActivityType.Actioned));

    /// <summary>The mission that a message offers, while it is available.</summary>
    public static MissionDesign? MissionOf(QVMessage message) =>
        message.MessageType == MessageType.Mission && int.TryParse(message.Argument, out var id)
        && MissionManager.GetMissionDesignById(id) is { IsAvailable: true } mission
            ? mission
            : null;

    /// <summary>
    /// Whether a message is still valid. Its mission may be gone, or the month in which the player's fleet takes part
    /// may be over.
    /// </summary>
    public static bool StillCounts(QVMessage message)
    {
        if (message.MessageType == MessageType.Mission) return MissionOf(message) != null;
        return message.ActivityType != ActivityType.AllianceQualified
            || SharedManager.CurrentTime() < TournamentManager.EndOf(message.MessageDate);
    }

    public void Drop(QVMessage message)
    {
        importantMessageDict.Remove(message.MessageId);
        inboxMessageDict.Remove(message.MessageId);
    }
}
