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
        today.LimitedCatalogType = SaleType.Item;
        today.LimitedCatalogArgument = SampleItems.GoldCrate;
        today.LimitedCatalogQuantity = 4;
        today.LimitedCatalogCurrencyType = CurrencyType.Vorazir;
        today.LimitedCatalogCurrencyAmount = 45;
        today.LimitedCatalogExpiryDate = SharedManager.CurrentTime().AddHours(9.2);
        MenuPanelController.Open<ShopMenuPanel>();
    }
}

/// <summary>Crew on offer that is sold out until the next full hour.</summary>
public sealed class ShopSoldOut : HomeOfACaptain
{
    public override int Frames => 220;

    protected override void Play()
    {
        var today = SettingsManager.Instance.liveOps;
        today.LimitedCatalogType = SaleType.Character;
        today.LimitedCatalogArgument = BankVorazirOnSale.Herbalist;
        today.LimitedCatalogExpiryDate = SharedManager.CurrentTime().AddHours(9.2);
        MenuPanelController.Open<ShopMenuPanel>();
        // The server sends its own stock first, which would replace this one.
        Motion.After(World.Current.Find<ShopMenuPanel>()!, 1, () =>
        {
            today.LimitedCatalogQuantity = 0;
            World.Current.Find<ShopMenuPanel>()!.UpdateSalePanel();
        });
    }
}

/// <summary>The captain's log on a weekend on which a crew member comes with a pack.</summary>
public sealed class LogOnSale : HomeScenario
{
    protected override void Prepare()
    {
        SampleShip.Fill(SampleShip.Largest, aboard: 6, stored: 6, stacks: 6);
        BankVorazirOnSale.Begin();
    }

    protected override void Play() => OpenLog();
}

/// <summary>The shop's crew for builders of missions.</summary>
public sealed class CrewEditorShown : HomeOfACaptain
{
    protected override void Play()
    {
        UserManager.Instance.user.UserType = UserType.Mission;
        MenuPanelController.Open<CrewDrawShopMenuPanel>(name: "ShopCrewMenuPanel");
    }
}

public sealed class SkinsByCaptains : HomeOfACaptain
{
    public override int Frames => 220;
    protected override void Play() => MenuPanelController.Open<UGCShopMenuPanel>(name: "ShopUGCMenuPanel");
}

public sealed class SkinByACaptain : HomeOfACaptain
{
    private const int BrassBridge = 25001;

    protected override void Play() => MenuPanelController.Open<UGCSelectionMenuPanel>(static panel =>
        panel.Fill(UserManager.GetSkinDesigns().Find(static skin => skin.SkinSetId == BrassBridge)!));
}

/// <summary>A reward that trains.</summary>
public sealed class TrainingRewardConfirmed : HomeOfACaptain
{
    protected override void Play() =>
        MenuPanelController.Open<RewardItemPurchaseMenuPanel>(static panel => panel.Fill(new RewardDesign
        {
            ArgumentString =
                $"item:{DesignTables.ItemDesigns.All.First(static item => item.TrainingDesign != null).ItemDesignId}x1",
            PriceString = "points:40",
        }, static () => { }));
}

public sealed class RewardConfirmed : HomeOfACaptain
{
    protected override void Play() => MenuPanelController.Open<RewardItemPurchaseMenuPanel>(static panel =>
        panel.Fill(DesignTables.RewardDesigns.All.First(static design => design.Goods.Count > 0
            && design.StorePrice > 0), static () => { }));
}

/// <summary>A crew member as a reward: the panel has one more button.</summary>
public sealed class CrewRewardConfirmed : HomeOfACaptain
{
    protected override void Play() => MenuPanelController.Open<RewardItemPurchaseMenuPanel>(static panel =>
        panel.Fill(DesignTables.RewardDesigns.All.First(static design => design.StorePrice > 0
            && design.Goods.Exists(static goods => goods.resourceType == CurrencyType.Character)), static () => { }));
}

/// <summary>Aboard the ship that waits beside the player's.</summary>
public sealed class DropShipVisited : HomeOfACaptain
{
    protected override void Play() => Home.guests.OpenDropShip();
}
