namespace Quorvane.Game;

/// <summary>The player's own research. Records are found by their research designs.</summary>
public partial class ResearchManager
{
    private readonly Dictionary<int, QVResearch> researches = [];

    /// <summary>Registers for the player's research, and lets other records find it.</summary>
    public void TrackResearches()
    {
        Designs.Current.Add(id => researches.GetValueOrDefault(id), () => researches.Values);
        DataUnionManager.RegisterPlayerData("Researches", xml =>
        {
            var all = QVObject.DeserializeList<QVResearch>(xml);
            return () => TakeAll(all);
        });
        Received.TakePushed("Research", ParseResearch);
    }

    /// <summary>Replaces all research with that in a text.</summary>
    public void ParseResearches(string xml) => TakeAll(QVObject.DeserializeList<QVResearch>(xml));

    /// <summary>Takes over the progress of one research record.</summary>
    public void ParseResearch(string xml)
    {
        if (QVObject.Deserialize<QVResearch>(xml) is { } research) TakeNews(research);
    }

    public void RemoveResearch(int researchId)
    {
        if (researches.Values.FirstOrDefault(research => research.ResearchId == researchId) is { } held)
            researches.Remove(held.ResearchDesignId);
    }

    public override void ClearData() => researches.Clear();

    private void TakeAll(List<QVResearch> all)
    {
        ClearData();
        all.ForEach(research => AddObjectToResearchDict(research));
    }

    /// <summary>Takes over new values, in the same record, since displays keep it.</summary>
    private QVResearch AddObjectToResearchDict(QVResearch research)
    {
        if (!researches.TryGetValue(research.ResearchDesignId, out var held))
        {
            researches[research.ResearchDesignId] = research;
            return research;
        }
        held.MapFrom(research);
        return held;
    }
}
