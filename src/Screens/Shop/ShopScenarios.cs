using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The shop of a captain whose ship is large enough for the offer of the day.</summary>
public sealed class ShopOfTheDay : HomeOfACaptain
{
    public override int Frames => 220;

    protected override void Play()
    {
        var today = SettingsManager.Instance.liveOps;
        (today.LimitedCatalogType, today.LimitedCatalogArgument, today.LimitedCatalogQuantity) = (SaleType.Item, 71, 4);
        (today.LimitedCatalogCurrencyType, today.LimitedCatalogCurrencyAmount, today.LimitedCatalogExpiryDate) = (CurrencyType.Vorazir, 45, SharedManager.CurrentTime().AddHours(9.2));
        MenuPanelController.Open<ShopMenuPanel>();
    }
}

public sealed class SkinsByCaptains : HomeOfACaptain
{
    public override int Frames => 220;
    protected override void Play() => MenuPanelController.Open<UGCShopMenuPanel>(name: "ShopUGCMenuPanel");
}

public sealed class SkinByACaptain : HomeOfACaptain
{
    protected override void Play() => MenuPanelController.Open<UGCSelectionMenuPanel>(static panel => panel.Fill(UserManager.GetSkinDesigns().Find(static skin => skin.SkinSetId == 25001)!));
}

public sealed class RewardConfirmed : HomeOfACaptain
{
    protected override void Play() => MenuPanelController.Open<RewardItemPurchaseMenuPanel>(static panel => panel.Fill(DesignTables.RewardDesigns.All.First(static design => design.Goods.Count > 0 && design.StorePrice > 0), static () => { }));
}
