using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>Prices as the client shows them, the stored boost, and the player's fleet.</summary>
internal sealed partial class Ask
{
    /// <summary>
    /// The fleet that the player is in or has applied to: <see cref="Fleets.Joined"/> refuses candidates.
    /// </summary>
    public QVAlliance Fleet => field ??= World.Find<QVAlliance>(World.OfFleet(Player.AllianceId), Player.AllianceId)
        ?? throw new Refusal("You aren't a member of a fleet.");

    private QVPromotionDesign? VipLevel => QVPromotionDesign.VipLevelOf(ShipOrNull, Player);

    /// <summary>
    /// The price of finishing at once, as the client shows it: a call takes time, so a little less is left than the
    /// clock says.
    /// </summary>
    public int SpeedUpPrice(double seconds, Haste haste) =>
        Prices.SpeedUp(Math.Max(0, seconds - Due.Grace), Prices.EndsFree(haste),
            VipLevel?.SpeedUpDiscountPercentage ?? 0, IsStarbase);

    /// <summary>The price in Vorazir of gas, minerals or supplies that are missing, as the client shows it.</summary>
    public int ResourcePrice(int amount) =>
        Prices.VorazirFor(amount, VipLevel?.ResourceConversionDiscountPercentage ?? 0, IsStarbase);

    /// <summary>
    /// Uses stored boost for a piece of work, at most for the seconds that it has left, and returns how much was used.
    /// </summary>
    public int SpendBoost(double secondsLeft)
    {
        var stored = Player.BoostSecondsAt(Now, World.Designs.Settings.BoostGaugeMobile);
        if (stored < QVUser.MinBoost) throw new Refusal("The boost gauge is too low.");
        var used = Math.Clamp((int)Math.Ceiling(secondsLeft), 0, stored);
        Player.BoostAmount = stored - used;
        Player.LastBoostDate = Now;
        Save(Player);
        return used;
    }
}
