namespace Quorvane.Game;

/// <summary>How much mineral or gas a player may put on the market, by ship level.</summary>
public static class MarketHelper
{
    // Some levels have the same cap, so they are told apart by their names.
    private static readonly int[] Caps = [.. Enum.GetNames<SaleGasMineralCap>().Select(n => (int)Enum.Parse<SaleGasMineralCap>(n)).Order()];

    /// <summary>What the market keeps of a price, in percent.</summary>
    public static int TaxOf(QVUser seller) => seller.IsVIP ? 15 : 20;

    /// <summary>Beyond the last level it is the highest of all.</summary>
    public static int CapOf(int shipLevel) => Caps[Math.Clamp(shipLevel - 1, 0, Caps.Length - 1)];

    /// <summary>The ship level from which on anything can be asked.</summary>
    public static int FirstLevel => Array.FindIndex(Caps, static cap => cap > 0) + 1;

    public static bool PassMineralGasListingCheck(int shipLevel, int saleValue) =>
        shipLevel > Caps.Length || Caps[Math.Max(0, shipLevel - 1)] >= saleValue;
}
