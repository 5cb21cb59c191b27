using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>What happens in the world for some days, for everybody or for this player. Whoever shows one keeps its record: news is copied into it.</summary>
public partial class SituationManager : SingletonManager<SituationManager>
{
    private readonly OrderedDictionary<int, Situation> situations = [];

    /// <summary>A design is new or has changed: its id.</summary>
    [PerSession(From = nameof(NoDesigns))] public static partial Signal<int> SituationDesignUpdatedDelegate { get; }

    /// <summary>Some have begun, changed or gone.</summary>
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

    /// <summary>Events that touch the player now.</summary>
    public List<Situation> GetActiveSituations() => Situations.FindAll(static situation => situation.IsActive);

    public void HoldSituations()
    {
        Received.Take("Situations", ParseSituations);
        Received.TakePushed("Situation", ParseSituation);
    }

    /// <summary>All of them anew.</summary>
    public void DownloadSituations(DownloadDelegate? done = null) =>
        Call("/SituationService/ListSituations", "ListSituations").Token().Post()
        .Root(_ => ClearSituationData()).ReadText("Situations", ParseSituations).Send(done);

    /// <summary>Where one has ended the next may have begun: nobody tells of that.</summary>
    public void AskForNext()
    {
        if (Situations.Exists(static situation => situation.EndDate <= SharedManager.CurrentTime())) DownloadSituations();
    }

    /// <summary>A list from any reply.</summary>
    public void ParseSituations(string xml)
    {
        QVObject.DeserializeList<Situation>(xml).ForEach(Merge);
        situationUpdatedDelegate.Raise();
    }

    /// <summary>Takes one event that has begun or changed.</summary>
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
