namespace Quorvane.Game;

/// <summary>
/// The orders of crew in the inventory. Each key decides only among members that are equal in all keys before it.
/// </summary>
public static class CrewOrder
{
    public static double Stat(QVCharacter crew, SortType sort) => sort switch
    {
        SortType.HP => crew.currentStats.HP,
        SortType.ATK => crew.currentStats.ATK,
        SortType.RPR => crew.currentStats.RPR,
        SortType.ABL => crew.currentStats.ABL,
        SortType.STA => crew.currentStats.STA,
        SortType.PLT => crew.currentStats.PLT,
        SortType.SCI => crew.currentStats.SCI,
        SortType.ENG => crew.currentStats.ENG,
        SortType.WPN => crew.currentStats.WPN,
        SortType.RST => crew.currentStats.RST,
        _ => 0,
    };

    /// <param name="newFirst">New crew members lead until the player has looked at them, except among the best
    /// engineers.</param>
    public static List<T> Sort<T>(List<T> cells, Func<T, QVCharacter> crew, SortType sort, bool descending,
        bool newFirst = false)
    {
        if (cells.Count < 2 || !Enum.IsDefined(sort)) return cells;
        // A list by engineering is for finding the best, so new crew doesn't come first there.
        if (sort == SortType.ENG && descending) newFirst = false;
        var order = cells.OrderBy(cell => newFirst && !crew(cell).IsNewThisSession);
        order = sort switch
        {
            SortType.ORD => By(order, static c => c.BareName),
            SortType.ID => By(order, static c => c.CharacterId),
            SortType.LVL => By(By(order, static c => c.Level), Rarity),
            SortType.RAR => By(By(order, Rarity), static c => c.Level),
            SortType.SET =>
                By(By(By(order, static c => c.CharacterDesign?.CollectionDesignId ?? 0), Rarity), static c => c.Level),
            _ => By(By(By(order, c => Stat(c, sort)), Rarity), static c => c.Level),
        };
        return [.. order.ThenBy(cell => crew(cell).BareName, StringComparer.CurrentCulture)
            .ThenBy(cell => crew(cell).CharacterId)];

        IOrderedEnumerable<T> By<TKey>(IOrderedEnumerable<T> before, Func<QVCharacter, TKey> key) =>
            descending ? before.ThenByDescending(cell => key(crew(cell))) : before.ThenBy(cell => key(crew(cell)));

        static int Rarity(QVCharacter c) => (int?)c.CharacterDesign?.Rarity ?? 0;
    }
}
