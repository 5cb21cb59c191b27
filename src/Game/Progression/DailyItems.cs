namespace Quorvane.Game;

/// <summary>
/// Reads the items of the day, written as "145x3|7x1". Unknown ones and parts with a fault are left out.
/// </summary>
public static class DailyItems
{
    /// <summary>Members get a card for each whole day since the last one, up to a limit.</summary>
    public const int ScratchCard = 131, MaxScratchCards = 30;

    public static IEnumerable<(ItemDesign Design, int Quantity)> Of(LiveOps today) => Read(today.DailyItemRewards);

    public static IEnumerable<(ItemDesign Design, int Quantity)> Read(string text)
    {
        foreach (var entry in text.Split('|', StringSplitOptions.RemoveEmptyEntries))
        {
            var parts = entry.Split('x');
            if (!XmlValues.Read(parts[0], out int id) || Designs.Find<ItemDesign>(id) is not { } design) continue;
            yield return (design, parts.Length > 1 && XmlValues.Read(parts[1], out int quantity) ? quantity : 1);
        }
    }
}
