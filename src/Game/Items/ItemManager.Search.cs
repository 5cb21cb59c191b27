namespace Quorvane.Game;

public partial class ItemManager
{
    /// <summary>
    /// Searches tradable items on another thread, the closest matches first. The search's number comes back with the
    /// result, so that the caller can drop the result of an older one.
    /// </summary>
    public static void SearchForItemDesignByName(string query, int max, int searchId,
        Action<List<ItemDesign>, int> results)
    {
        var designs = GetItemDesignsList();
        SharedManager.RunActionAsync("ItemDesignNameSearch", () =>
        {
            var found = Closest(designs, query, max);
            SharedManager.SendTaskToMainThread(() => results(found, searchId), overridePrefs: true);
        }, overridePrefs: true);
    }

    private static List<ItemDesign> Closest(List<ItemDesign> designs, string query, int max) =>
    [
        .. designs.Where(static design => design.IsTradable)
            .Select(design => (design, Name: MatchingName(design, query))).Where(static match => match.Name != null)
            .OrderBy(static match => match.Name!.Length).Take(max).Select(static match => match.design),
    ];

    private static string? MatchingName(ItemDesign design, string query)
    {
        if (design.ItemDesignName.Holds(query)) return design.ItemDesignName;
        return design.ItemDesignNameEN.Holds(query) ? design.ItemDesignNameEN : null;
    }
}
