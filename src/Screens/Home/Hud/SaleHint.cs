using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The bonus that comes with a purchase today, in one line.</summary>
internal static class SaleHint
{
    /// <summary>Null while purchases aren't advertised.</summary>
    /// <param name="shown">What the line says now: a gift to a fleet is no news to those without one.</param>
    public static string? Text(string shown)
    {
        if (!Configuration.ShouldShowVorazirSale()) return null;
        var user = UserManager.Instance.user;
        if (Configuration.HasFirstPurchaseBonus(user, SharedManager.CurrentTime()))
            return $"{"48 Hour Sale:".Translate()} {"10% Free Vorazir on first purchase!".Translate()}";
        var today = SettingsManager.Instance.liveOps;
        return today.SaleType switch
        {
            SaleType.None => "",
            SaleType.Character => Free(Designs.Find<CharacterDesign>(today.SaleArgument)?.CharacterDesignName),
            SaleType.Room => Free(Designs.Find<RoomDesign>(today.SaleArgument)?.RoomName),
            SaleType.Item => Free(Designs.Find<ItemDesign>(today.SaleArgument)?.ItemDesignName),
            SaleType.Bonus when today.SaleArgument < 1 => Free($"{today.SaleQuantity} {"Vorazir".Translate()}"),
            SaleType.FleetGift => VorazirPack.IsFor(user, today) ? FleetGift(today.GoodsWith()) : shown,
            _ => $"{"On Sale:".Translate()} {"{0}% Free {1} on purchase".Filled(today.SaleArgument, 1.ToVorazirObject().GetRewardName())}",
        };
    }

    private static string Free(string? what) => $"{"On Sale:".Translate()} {"Free {0} on purchase".Filled(what)}";

    private static string FleetGift(QVResourceGroup? gift) =>
        $"{"On Sale:".Translate()} " + "{0} to your Fleet on purchase of any valid pack!".Filled(
            $"<color=yellow>{"Free {0}".Filled(gift?.GetRewardName())}</color>");
}
