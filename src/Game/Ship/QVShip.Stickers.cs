namespace Quorvane.Game;

public partial class QVShip
{
    /// <summary>In the order in which they were put on.</summary>
    [NotXml] public List<QVSticker> UsedStickers { get; set; } = [];

    /// <summary>How many a ship may wear.</summary>
    public static int StickerLimit => Math.Max(0,
        ResearchManager.GetHighestCompletedResearchOfType(ResearchDesignType.StickerCapacity)?.ResearchDesign?.Argument
        ?? 0);

    public static string? StickerObstacle(int stickers) => stickers <= StickerLimit
        ? null
        : "You can't place anymore Stickers as you have reached the current maximum limit.";

    /// <summary>The skin on the hull, or a sticker on it that is still owned.</summary>
    public bool CheckStickerIsUsed(int itemDesignId) =>
        itemDesignId == SkinItemDesignId || GetTotalNumberOfStickersOfTypeUsed(itemDesignId) > 0;

    public int GetTotalNumberOfStickersOfTypeUsed(int itemDesignId) =>
        HasItem(itemDesignId) ? UsedStickers.Count(sticker => sticker.itemDesignId == itemDesignId) : 0;

    /// <summary>Takes off what the player has sold or lost since, the newest first, and tells the server.</summary>
    public void CheckStickersQuantityUsage()
    {
        if (!IsPlayerShip || UsedStickers.Count == 0) return;
        var keptByDesign = new Dictionary<int, int>();
        var surplus = new List<QVSticker>();
        foreach (var sticker in UsedStickers)
        {
            // If there is no record of the item, it stays on the list but isn't shown.
            if (GetItemByItemDesignId(sticker.itemDesignId) is not { } item) continue;
            var kept = keptByDesign.GetValueOrDefault(sticker.itemDesignId);
            if (kept >= item.Quantity) surplus.Add(sticker);
            else keptByDesign[sticker.itemDesignId] = kept + 1;
        }
        if (surplus.Count == 0) return;
        UsedStickers.RemoveAll(surplus.Contains);
        ShipManager.Instance.UpdateShipStickers(ShipId, StickerText.Write(StickersToShow()), end: null);
    }

    /// <summary>
    /// The stickers to draw: on the player's own ship only those that are still owned. Of other ships the game doesn't
    /// know all items, so all stickers are drawn.
    /// </summary>
    public IEnumerable<QVSticker> StickersToShow() =>
        IsPlayerShip ? UsedStickers.Where(sticker => HasItem(sticker.itemDesignId)) : UsedStickers;
}
