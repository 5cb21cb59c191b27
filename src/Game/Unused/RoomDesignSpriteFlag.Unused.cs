/*
 * Flags that combine with a bitwise or, which needs a separate bit for each.
 */
namespace Quorvane.Game;

[Flags]
public enum RoomDesignSpriteFlag
{
    None = 0, HideIfRequirementNotMet = 1, DisablePurchase = 2,
    [DisplayName("IgnoreFromCN")] IgnoreFromCrossServer = 4,
}
