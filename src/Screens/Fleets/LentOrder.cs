using System.Globalization;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The order of lent crew: the player's own first, then by a value.</summary>
internal static class LentOrder
{
    public static IEnumerable<QVMainCharacter> SortCharactersList(IEnumerable<QVMainCharacter> crew, SortType sort)
    {
        if (sort == SortType.ID) return crew;
        var order = crew.OrderByDescending(static member => member.IsOwnedByPlayer);
        return sort switch
        {
            SortType.SET => order.ThenBy(static member => member.CharacterDesign?.CollectionDesignId),
            SortType.RAR => order.ThenByDescending(static member => member.CharacterDesign?.Rarity),
            SortType.LVL => order.ThenByDescending(static member => member.Level),
            _ => order.ThenByDescending(member => CrewOrder.Stat(member, sort)),
        };
    }

    /// <summary>The stat by which the crew is sorted, or the level where it is sorted by something else.</summary>
    public static string ValueOf(QVCharacter member, SortType sort) => sort >= SortType.HP
        ? CrewOrder.Stat(member, sort).ToString("0.##", LocalizationStringExtension.NumberCulture)
        : string.Create(CultureInfo.InvariantCulture, $"{"Lv.".Translate()}{member.Level}");
}
