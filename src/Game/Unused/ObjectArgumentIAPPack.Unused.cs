/*
 * Numbers its packs by position, from None at 0 to Sale6 at 13.
 */
namespace Quorvane.Game;

public enum ObjectArgumentIAPPack
{
    None, MonthlyMembership, Vorazir500, Vorazir1200, Vorazir2500, Vorazir6500, Vorazir14000, SeasonPass, Sale1, Sale2,
    Sale3, Sale4, Sale5, Sale6,
}
