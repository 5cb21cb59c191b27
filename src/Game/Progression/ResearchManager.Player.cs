/*
 * Keeps the player's research in one dictionary, which lookups registered at creation read live
 * and loaded data refills.
 */
namespace Quorvane.Game;

/// <summary>What the player has researched.</summary>
public partial class ResearchManager
{
    /// <summary>By the design that they carry out.</summary>
    private readonly Dictionary<int, QVResearch> researches = [];

    protected override void OnCreated()
    {
        Designs.Current.Add(id => researches.GetValueOrDefault(id), () => researches.Values);
        DataUnionManager.HoldPlayerData("Researches", xml =>
        {
            var all = QVObject.DeserializeList<QVResearch>(xml);
            // Parsing comes before this step, so a text that fails to parse leaves the held
            // records.
            return () =>
            {
                researches.Clear();
                // If two records share a design, the later one stays.
                all.ForEach(research => researches[research.ResearchDesignId] = research);
            };
        });
    }
}
