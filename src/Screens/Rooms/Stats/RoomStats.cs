/*
 * Turns a room design into lines of text and bars. Two tables of StatKind hold the numeric values,
 * and Sheet and Upgrade walk them in order, putting the manufactured item between them and the
 * enhancement and grids at the end. A StatKind returns null for a value that the design lacks, and
 * that line is left out. Both methods are lazy, so designs are looked up only when the lines are
 * enumerated.
 */
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>What a room can do, line by line: in the shop, in an upgrade, in its profile and in short.</summary>
public static class RoomStats
{
    /// <summary>
    /// Turns a ManufactureRate, which is counted per second, into a rate per hour.
    /// </summary>
    private const double Hour = 3600;

    /// <summary>
    /// The order here is the order on screen. Titles and formats get the design because the same
    /// field means different things by room type; an upgrade whose two titles differ is shown
    /// without a comparison.
    /// </summary>
    private static readonly StatKind<RoomDesign>[] BeforeType =
    [
        new(static _ => "Min Lvl".Translate(), static d => d.MinShipLevel),
        new(static d => (d.RoomType == RoomType.Wall ? "Armor" : "Defense").Translate(),
            static d => d.DefaultDefenceBonus),
        new(static _ => "Unit Price".Translate(), static d => d.RefillCost.FirstOrDefault()?.quantity ?? 0),
        new(static d => d.GetCapacityTitleText(), static d => UsesCapacity(d) ? d.Capacity : 0, Capacity),
        new(static d => d.GetRangeTitleText(), static d => d.Range, Range),
        new(static d => d.GetMinRangeTitleText(), static d => d.MinRange) { LowerIsBetter = true },
        new(static d => d.GetManCapacityTitleText(), ManCapacity, static (d, n) => d.RoomType switch
        {
            RoomType.Engine => Numbers.Percent(n, "0.##"),
            RoomType.Shield => Numbers.Hundredths(n, "0.#"),
            _ => Numbers.Plain(n),
        }),
        new(static d => d.GetManRateTitleText(), static d => d.ManufactureRate, WriteRate)
        {
            Difference = static (d, n) => Numbers.Write(d.RoomType == RoomType.Recycling ? n : n * Hour, "0.#"),
        },
    ];

    /// <summary>
    /// These follow the manufactured item. A room that starts to require power changes its title
    /// from "Max HP" to "Max Power", so such an upgrade shows only the new value.
    /// </summary>
    private static readonly StatKind<RoomDesign>[] AfterType =
    [
        new(static _ => "Power Output".Translate(), static d => d.ServerMaxPowerGenerated),
        new(static d => (d.HasFlag(RoomFlags.RequirePower) ? "Max Power" : "Max HP").Translate(),
            static d => d.ServerMaxSystemPower),
        Time("Reload Time", static d => d.ReloadTime),
        Time("Cooldown Time", static d => d.CooldownTime),
        Time("Charge Time", static d => d.ActivationDelay),
    ];

    /// <summary>The profile of an existing room: what it is, then all values against the end of its chain.</summary>
    public static IEnumerable<Stat> Profile(RoomDesign design) =>
        Build(design).Prepend(new Stat("Type".Translate(), design.RoomTypeName));

    /// <summary>
    /// Finds the best design from the root of the tree, whereas Build starts from the design
    /// itself, so the bars of the two can differ.
    /// </summary>
    public static IEnumerable<Stat> Short(RoomDesign design) =>
        Sheet(design, RoomManager.GetMaxLevelRoomDesign(design.RootRoomDesignId));
    public static IEnumerable<Stat> Build(RoomDesign design) =>
        Sheet(design, RoomManager.GetMaxLevelRoomDesignRecursively(design));

    /// <summary>
    /// Bars are measured against the best design that can follow the next one, or the current one
    /// if a value gets worse. Going from 10 to 15 with a best of 20 gives a bar of 0.5, a change
    /// bar of 0.75 and "+5". A value that neither design has gets no line.
    /// </summary>
    public static IEnumerable<Stat> Upgrade(RoomDesign now, RoomDesign next)
    {
        var bestNow = RoomManager.GetMaxLevelRoomDesignRecursively(now);
        var bestNext = RoomManager.GetMaxLevelRoomDesignRecursively(next);
        foreach (var kind in BeforeType)
            if (kind.OfUpgrade(now, next, bestNow, bestNext) is { } stat) yield return stat;
        // The next design decides whether there is a line. Leaving Vorazir for another item is
        // marked as a gain; other changes are marked as plain changes.
        if (next.ManufactureType != ItemType.None)
            yield return Stat.Word("Man. Type".Translate(), now.GetManufactureTypeText(), next.GetManufactureTypeText(),
                isGain: now.ManufactureType == ItemType.Vorazir && next.ManufactureType != ItemType.Vorazir);
        foreach (var kind in AfterType) if (kind.OfUpgrade(now, next, bestNow, bestNext) is { } stat) yield return stat;
        if (next.EnhancementType != EnhancementType.None)
            yield return Stat.Word(now.GetEnhancementTypeTitleText(), now.EnhancementType.ToShortString(),
                next.EnhancementType.ToShortString(), isGain: now.EnhancementType == EnhancementType.None);
        yield return Grids(now);
    }

    /// <summary>
    /// The root is needed only by the kinds that compare with it, which are the times. The grids
    /// have no condition, so there is at least one line.
    /// </summary>
    private static IEnumerable<Stat> Sheet(RoomDesign design, RoomDesign? best)
    {
        var root = RoomManager.GetRoomDesignById(design.RootRoomDesignId);
        foreach (var kind in BeforeType) if (kind.Of(design, best, root) is { } stat) yield return stat;
        if (design.ManufactureType != ItemType.None)
            yield return new Stat("Man. Type".Translate(), design.GetManufactureTypeText());
        foreach (var kind in AfterType) if (kind.Of(design, best, root) is { } stat) yield return stat;
        if (design.EnhancementType != EnhancementType.None)
            yield return new Stat(design.GetEnhancementTypeTitleText(), design.EnhancementType.ToShortString());
        yield return Grids(design);
    }

    /// <summary>
    /// A shorter time fills more of the bar: 200 steps against a best of 100 give 0.5. If the first
    /// design of the tree needs only 80, that becomes the measure and the bar is 0.4.
    /// </summary>
    private static StatKind<RoomDesign> Time(string title, Func<RoomDesign, double> steps) =>
        new(_ => title.Translate(), steps, static (_, n) => Numbers.Seconds(n))
        {
            LowerIsBetter = true, ComparesWithRoot = true, Difference = static (_, n) => Numbers.BareSeconds(n),
        };

    /// <summary>What a room mainly does, such as "Escape 30".</summary>
    public static (string Title, string Value) Purpose(RoomDesign design) =>
        (design.GetCapacityTitleText(), Capacity(design, design.Capacity));

    /// <summary>
    /// For these rooms the capacity counts as 0, which makes its StatKind leave out the line.
    /// </summary>
    private static bool UsesCapacity(RoomDesign d) => d.RoomType != RoomType.Hacker
        && d is not { RoomType: RoomType.AntiTeleport, RoomVariantType: (int)AntiTeleportRoomVariant.Block };

    /// <summary>An engine regains a share of its evasion: the better engine regains more with the same share.</summary>
    private static double ManCapacity(RoomDesign d) =>
        d.RoomType == RoomType.Engine ? d.Capacity * d.ManufactureCapacity / 10000.0 : d.ManufactureCapacity;

    /// <summary>
    /// Writes the difference of an upgrade too, since the capacity kind sets no Difference. A
    /// Lift's 250 becomes 2.5, while an Engine's 30 becomes 30%.
    /// </summary>
    private static string Capacity(RoomDesign d, double n) => d.RoomType switch
    {
        RoomType.Engine or RoomType.Booster or RoomType.Debuffer or RoomType.Reviver or RoomType.Mineral
            or RoomType.Gas => Numbers.Percent(n),
        RoomType.Stealth or RoomType.Radar => Numbers.Seconds(n),
        RoomType.AntiTeleport when d.RoomVariantType == (int)AntiTeleportRoomVariant.Capture => Numbers.Seconds(n),
        RoomType.Lift or RoomType.Medical => Numbers.Hundredths(n),
        _ => Numbers.Plain(n),
    };

    private static string Range(RoomDesign d, double n) => d.RoomType switch
    {
        RoomType.Shield => Numbers.Hundredths(n, "0.#"),
        RoomType.Mineral or RoomType.Gas => Numbers.Percent(n),
        _ => Numbers.Plain(n),
    };

    /// <summary>
    /// A printer below 0.1 an hour is written per day, as one decimal would hide its rate: 0.00002
    /// a second is 0.072 an hour and shows as 1.7 a day.
    /// </summary>
    private static string WriteRate(RoomDesign d, double rate) => d.RoomType switch
    {
        RoomType.Recycling => Numbers.Plain(rate),
        RoomType.Printer when rate * Hour < 0.1 =>
            $"{Numbers.Write(rate * Hour * 24, "0.#")}/{"daysSymbol".Translate()}",
        RoomType.Printer => $"{Numbers.Write(rate * Hour, "0.#")}/{"hr".Translate()}",
        _ => PerHour(rate * Hour),
    };

    /// <summary>Rates are stored with few decimals: one slightly above a whole number counts as that number.</summary>
    private static string PerHour(double units) =>
        $"{Math.Max(1, Math.Ceiling(Math.Round(units, 1)))}/{"hr".Translate()}";

    private static Stat Grids(RoomDesign design) =>
        new("Supported Grids".Translate(), design.GetSupportedGridTypeText());
}
