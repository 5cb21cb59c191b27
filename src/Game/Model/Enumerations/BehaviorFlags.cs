/*
 * Switches that combine as bits: 1 and 2 together give 3.
 */
namespace Quorvane.Game;

[Flags]
public enum BehaviorFlags
{
    None = 0, AllowMultiplePurchasesForSlot = 1, DoNotRefreshItems = 2, DoNotAllowVorazirConversion = 4,
}
