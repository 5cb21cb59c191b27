using Quorvane.Game;

namespace Quorvane.Server;

internal sealed partial class Ask
{
    /// <summary>The player acts for the whole fleet, whose credits pay.</summary>
    public bool IsStarbase => Player.AllianceId != 0 && World.Holder(Keys.Fleet, Player.AllianceId.ToString(System.Globalization.CultureInfo.InvariantCulture)) == PlayerId;

    private QVPromotionDesign? VipLevel => QVPromotionDesign.VipLevelOf(Ships.Of(this, PlayerId), Player);

    /// <summary>What the player pays to finish at once, as the client shows it.</summary>
    public int SpeedUpPrice(double seconds, bool freeTime) => Prices.SpeedUp(seconds, freeTime, VipLevel?.SpeedUpDiscountPercentage ?? 0, IsStarbase);

    /// <summary>The same for missing gas, minerals or supplies.</summary>
    public int ResourcePrice(int amount) => Prices.Resources(amount, VipLevel?.ResourceConversionDiscountPercentage ?? 0, IsStarbase);
}
