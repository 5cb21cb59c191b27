using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// Situations in the world that last for a while, for all players or for this one. News is copied into the same
/// records, since displays keep them.
/// </summary>
public partial class SituationManager : SingletonManager<SituationManager>
{
    private readonly OrderedDictionary<int, Situation> situations = [];

    /// <summary>Raised with the id of a design that is new or has changed.</summary>
    [PerSession(From = nameof(NoDesigns))] public static partial Signal<int> SituationDesignUpdatedDelegate { get; }

    /// <summary>Raised when situations have begun, changed or ended, or the player has joined an engagement.</summary>
    [PerSession(From = nameof(NoListeners))] public static partial Signal situationUpdatedDelegate { get; }

    public List<SituationDesign> SituationDesigns => [.. DesignTables.SituationDesigns.All];
    public List<Situation> Situations => [.. situations.Values];

    public static SituationDesign? GetSituationDesignById(int id) => DesignTables.SituationDesigns.Find(id);

    /// <summary>Takes one design that is new or has changed.</summary>
    public static void ParseSituationDesign(string xml)
    {
        var design = QVObject.Deserialize<SituationDesign>(xml);
        DesignTables.SituationDesigns.Update(design);
        SituationDesignUpdatedDelegate.Raise(design.SituationDesignId);
    }

    /// <summary>The situations that affect the player now.</summary>
    public List<Situation> GetActiveSituations() => Situations.FindAll(static situation => situation.IsActive);

    public void TrackSituations()
    {
        Received.Take("Situations", ParseSituations);
        Received.TakePushed("Situation", ParseSituation);
    }

    /// <summary>Fetches all situations again.</summary>
    public void DownloadSituations(DownloadDelegate? done = null) =>
        Call("/SituationService/ListSituations", "ListSituations").Token().Post()
        .Root(_ => ClearSituationData()).ReadText("Situations", ParseSituations).Send(done);

    /// <summary>
    /// Fetches the situations again if one has ended: the next one may have begun, and the server doesn't report it.
    /// </summary>
    public void AskForNext()
    {
        if (Situations.Exists(static situation => situation.EndDate <= SharedManager.CurrentTime()))
            DownloadSituations();
    }

    /// <summary>Takes over a list of situations from any reply.</summary>
    public void ParseSituations(string xml)
    {
        QVObject.DeserializeList<Situation>(xml).ForEach(Merge);
        situationUpdatedDelegate.Raise();
    }

    /// <summary>Takes over one situation that has begun or changed.</summary>
    public void ParseSituation(string xml)
    {
        Merge(QVObject.Deserialize<Situation>(xml));
        situationUpdatedDelegate.Raise();
    }

    public void ClearSituationData() => situations.Clear();

    public override void ClearData() => ClearSituationData();

    private void Merge(Situation situation)
    {
        if (!situations.TryGetValue(situation.SituationId, out var held)) situations[situation.SituationId] = situation;
        else held.MapFrom(situation);
    }

    private static Signal NoListeners() => new();
    private static Signal<int> NoDesigns() => new();
}
