namespace Quorvane.Game;

/// <summary>The highest price in minerals or gas that a seller can ask on the market, by ship level.</summary>
public static class MarketHelper
{
    // Some levels have the same cap, so they are told apart by their names.
    private static readonly int[] Caps = [.. Enum.GetNames<SaleGasMineralCap>()
        .Select(n => (int)Enum.Parse<SaleGasMineralCap>(n)).Order()];

    /// <summary>The market's share of a price, in percent.</summary>
    public static int TaxOf(QVUser seller) => seller.IsVIP ? 15 : 20;

    /// <summary>The highest price for a ship level. Beyond the last level it is the highest of all.</summary>
    public static int CapOf(int shipLevel) => Caps[Math.Clamp(shipLevel - 1, 0, Caps.Length - 1)];

    /// <summary>The first ship level that can ask for minerals or gas.</summary>
    public static int FirstLevel => Array.FindIndex(Caps, static cap => cap > 0) + 1;

    /// <summary>Beyond the last level any price passes, whereas <see cref="CapOf"/> still has a cap there.</summary>
    public static bool PassMineralGasListingCheck(int shipLevel, int saleValue) =>
        shipLevel > Caps.Length || Caps[Math.Max(0, shipLevel - 1)] >= saleValue;
}
