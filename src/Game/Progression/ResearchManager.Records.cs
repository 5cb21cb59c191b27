namespace Quorvane.Game;

/// <summary>The player's own research, found by the design that it carries out.</summary>
public partial class ResearchManager
{
    private readonly Dictionary<int, QVResearch> researches = [];

    /// <summary>Takes the player's research with the other player data, and offers it to all who ask for it.</summary>
    public void HoldResearches()
    {
        Designs.Current.Add(id => researches.GetValueOrDefault(id), () => researches.Values);
        DataUnionManager.HoldPlayerData("Researches", xml =>
        {
            var all = QVObject.DeserializeList<QVResearch>(xml);
            return () =>
            {
                researches.Clear();
                all.ForEach(Take);
            };
        });
    }

    /// <summary>Takes how far one research is.</summary>
    public void ParseResearch(string xml)
    {
        if (QVObject.Deserialize<QVResearch>(xml) is { } research) Take(research);
    }

    private void Take(QVResearch research) => researches[research.ResearchDesignId] = research;
}
