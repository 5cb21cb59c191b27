namespace Quorvane.Game;

/// <summary>
/// What waiting and missing resources cost in premium currency. Client and server calculate it the same way.
/// </summary>
public static class Prices
{
    /// <summary>The seconds before the end from which many things can be finished for free.</summary>
    public const double FreeTime = 300;

    /// <summary>The price of a look into an opponent's ship.</summary>
    public const int Scan = 2;

    /// <summary>Fleets pay this many times what players do, for haste and for resources.</summary>
    public const int StarbaseFactor = 8;

    /// <summary>Long waits and large amounts cost less for each unit. The inverse leads back from a price.</summary>
    private const double Curve = 0.73, InverseCurve = 1.36986301369863;

    /// <summary>Whether the last <see cref="FreeTime"/> of this costs nothing. Game and server ask here.</summary>
    public static bool EndsFree(Haste haste) => haste is Haste.Construction or Haste.ShipUpgrade or Haste.Research
        or Haste.Travel or Haste.Exploration or Haste.Mining;

    /// <summary>The price for what is left of a construction, an upgrade or a research.</summary>
    /// <param name="freeTime">Whether the last <see cref="FreeTime"/> costs nothing.</param>
    public static int SpeedUp(double seconds, bool freeTime, int discountPercentage = 0, bool isAtStarbase = false) =>
        freeTime && seconds <= FreeTime
            ? 0
            : AtLeastOne(Discounted(Base(seconds / 60, isAtStarbase), discountPercentage));

    /// <summary>The price of minerals, gas or supplies. A starbase gets no discount.</summary>
    public static int VorazirFor(int amount, int discountPercentage = 0, bool isAtStarbase = false) =>
        AtLeastOne(Discounted(Base(amount / 100.0, isAtStarbase), isAtStarbase ? 0 : discountPercentage));

    /// <summary>
    /// The amount of a resource for which <see cref="VorazirFor"/> takes this much premium currency.
    /// </summary>
    public static int ResourcesFor(int vorazir, int discountPercentage = 0, bool isAtStarbase = false)
    {
        // Prices of a starbase are whole multiples of its factor.
        var usual = isAtStarbase ? vorazir / StarbaseFactor : vorazir;
        var amount = Math.Floor(Math.Pow(usual, InverseCurve)) * 100;
        return (int)(isAtStarbase ? amount : amount * (100 - discountPercentage) / 100);
    }

    /// <summary>The part of a price that comes back when the work is cancelled.</summary>
    public static int Refund(int price) => price / 2;

    private static int Base(double units, bool isAtStarbase) =>
        ((int)Math.Pow(Math.Max(units, 0), Curve) + 1) * (isAtStarbase ? StarbaseFactor : 1);

    private static int Discounted(int price, int percentage) => (int)(price * (100.0 - percentage) / 100);

    private static int AtLeastOne(int price) => Math.Max(price, 1);
}
