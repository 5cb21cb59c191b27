using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>
/// The merchant who calls each day: two crew members who are looking for work, and four of the boxes that the world's
/// news names.
/// </summary>
public static class DropShip
{
    private const int Boxes = 4;

    /// <summary>The news of a day, with what the dropship brings.</summary>
    public static LiveOps Load(LiveOps news, DateTime now)
    {
        var today = QVObject.Deserialize<LiveOps>(news.Serialize());
        var day = (int)(now - DateTime.UnixEpoch).TotalDays;
        if (today.CommonCrewId == 0) today.CommonCrewId = Of(day, IsCommon);
        if (today.HeroCrewId == 0) today.HeroCrewId = Of(day, IsRare);
        today.CargoItemsString = Some(news.CargoItemsString, day);
        today.CargoPricesString = Some(news.CargoPricesString, day);
        return today;
    }

    /// <summary>All crew members who come on some day.</summary>
    public static IEnumerable<CharacterDesign> Crew => Able(IsCommon).Concat(Able(IsRare));

    private static bool IsCommon(Rarity rarity) => rarity < Rarity.Epic;
    private static bool IsRare(Rarity rarity) => rarity is Rarity.Epic or Rarity.Hero or Rarity.Special;

    private static IEnumerable<CharacterDesign> Able(Func<Rarity, bool> isWanted) =>
        Designs.All<CharacterDesign>().Where(design =>
            (design.Flags & (int)CharacterDesignFlagType.AvailableInDropship) != 0 && isWanted(design.Rarity));

    private static int Of(int day, Func<Rarity, bool> isWanted)
    {
        var able = Able(isWanted).ToList();
        return able.Count == 0 ? 0 : able[day % able.Count].CharacterDesignId;
    }

    private static string Some(string all, int day)
    {
        var goods = all.Split('|');
        return goods.Length <= Boxes
            ? all
            : string.Join('|', Enumerable.Range(0, Boxes).Select(box => goods[(day * Boxes + box) % goods.Length]));
    }
}
