namespace Quorvane.Game;

/// <summary>Items, and all calls about them.</summary>
public partial class ItemManager : SingletonManager<ItemManager>
{
    public static List<ItemDesign> GetItemDesignsList() => [.. DesignTables.ItemDesigns.All];

    public static ItemDesign? GetItemDesignByID(int id) => DesignTables.ItemDesigns.Find(id);
    public static ItemDesign? GetItemDesignByResearchDesignId(int id) =>
        DesignTables.ItemDesigns.All.FirstOrDefault(d => d.RequiredResearchDesignId == id);

    /// <summary>The rules that an item teaches, in the order in which they are tried.</summary>
    public static List<ItemDesignAction> GetItemDesignActionsByItemDesignId(int id) =>
        [.. DesignTables.ItemDesignActions.All.Where(a => a.ItemDesignId == id)
            .OrderBy(static a => a.ItemDesignActionIndex)];
}
