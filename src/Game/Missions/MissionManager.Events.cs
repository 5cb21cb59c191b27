namespace Quorvane.Game;

/// <summary>The steps of the mission that is being played, and those that the player has completed.</summary>
public partial class MissionManager
{
    private const string NamePlaceholder = "[username]";

    /// <summary>The steps as the server last sent them.</summary>
    private readonly List<QVMissionEvent> missionEventsList = [];

    public Dictionary<int, QVMissionEvent> completedMissionEventDict { get; } = [];

    public void TrackMissions() => DataUnionManager.RegisterPlayerData("MissionEvent", xml =>
    {
        var completed = QVObject.Deserialize<QVMissionEvent>(xml);
        return () => ParseCompletedMissionEvent(completed);
    });

    public void DownloadCompletedMissionEvents(DownloadDelegate? done = null) =>
        // The space is part of the name that players read when the connection breaks.
        Call("/MissionService/ListCompletedMissionEvents", " ListCompletedMissionEvents")
            .Checked(ServerCall.Time, ServerCall.LoginToken, Configuration.ChecksumKey).Token()
            .ReadList<QVMissionEvent>("MissionEvents", all =>
            {
                completedMissionEventDict.Clear();
                all.ForEach(ParseCompletedMissionEvent);
            }).Send(done);

    public QVMissionEvent? GetMissionEventById(int id) => missionEventsList.Find(known => known.MissionEventId == id);
    public void ClearMissionEvents() => missionEventsList.Clear();
    public void ParseCompletedMissionEvent(QVMissionEvent completed) =>
        completedMissionEventDict[completed.MissionEventId] = completed;

    /// <summary>The choices after a step; 0 stands for the start of the mission.</summary>
    public List<QVMissionEvent> GetChildMissionEvents(int parentEventId) =>
        missionEventsList.Where(step => step.ParentMissionEventId == parentEventId)
            .Where(static step => step.ShowIfRequirementNotMet || CurrentPlayer.Instance.Meets(step.RequirementString))
            .DistinctBy(static step => step.MissionEventId).ToList();

    /// <summary>Notes a completed step of the running mission, if it can be completed only once.</summary>
    public void CompleteMissionEvent(QVMissionEvent missionEvent) =>
        CurrentPlayer.Instance.User?.MarkAllRelatedMissionEventsAsCompleted(missionEvent, GetMissionEventById)
            .ForEach(ParseCompletedMissionEvent);

    /// <summary>Puts the player's name into a text as it is, whatever characters it has.</summary>
    public static string ParseUsernameInStoryTexts(string text, string userName) =>
        text.Replace(NamePlaceholder, userName, StringComparison.OrdinalIgnoreCase);

    /// <summary>Splits "[12]Hello" into the speaker's number "12" and the words "Hello".</summary>
    public static List<string> SeparateSpecialCaseFromStoryText(string text)
    {
        var pieces = text.Split(']', 2);
        pieces[0] = pieces[0].Replace("[", "", StringComparison.Ordinal);
        return [.. pieces];
    }

    /// <summary>
    /// Splits "Moth: Overdue." into "Moth" and "Overdue.", with the colon of any language. A line without a speaker's
    /// name stays whole.
    /// </summary>
    public static string[] SeparateSpeaker(string line) => line.Split([": ", "："], 2, StringSplitOptions.TrimEntries);

    public override void ClearData()
    {
        missionEventsList.Clear();
        completedMissionEventDict.Clear();
    }
}
