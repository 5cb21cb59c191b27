namespace Quorvane.Game;

/// <summary>Lines of upgrades. All designs of a line have the same root.</summary>
public partial class ItemManager
{
    public static ItemDesign? GetTopLevelItemDesign(int rootItemDesignId) =>
        LineOf(rootItemDesignId).MaxBy(static design => design.Level);

    /// <summary>The best item of a line that the player's research allows.</summary>
    public static ItemDesign? GetHighestResearchedItemDesign(int rootItemDesignId) =>
        LineOf(rootItemDesignId)
            .Where(static design => design.RequiredQvResearch?.ResearchState == ResearchState.Completed)
            .MaxBy(static design => design.Level);

    public static double GetHighestMissileSystemDamageByRootItemDesignId(int root) =>
        Highest(root, static design => design.MissileDesign?.SystemDamage);
    public static double GetHighestMissileCharacterDamageByRootItemDesignId(int root) =>
        Highest(root, static design => design.MissileDesign?.CharacterDamage);
    public static double GetHighestCraftSystemDamageByRootItemDesignId(int root) =>
        Highest(root, static design => design.CraftDesign?.MissileDesign?.SystemDamage);
    public static double GetHighestCraftCharacterDamageByRootItemDesignId(int root) =>
        Highest(root, static design => design.CraftDesign?.MissileDesign?.CharacterDamage);

    /// <summary>Whether the player has fewer items of a whole line than the limit.</summary>
    public static bool CanPurchaseItem(int itemDesignId, int maxQuantity) =>
        GetItemDesignByID(itemDesignId) is not { } design
            || (CurrentPlayer.Instance.Ship?.GetItemCountByRootItemDesignId(design.RootItemDesignId) ?? 0)
                < maxQuantity;

    private static IEnumerable<ItemDesign> LineOf(int root) =>
        DesignTables.ItemDesigns.All.Where(design => design.RootItemDesignId == root);

    private static double Highest(int root, Func<ItemDesign, double?> value) =>
        LineOf(root).Select(value).Append(0).Max() ?? 0;
}
