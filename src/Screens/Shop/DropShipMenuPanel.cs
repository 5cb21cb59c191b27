using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Aboard the dropship: two people looking for work, and the goods of the day.</summary>
public sealed class DropShipMenuPanel : MenuPanel
{
    private static readonly DailyRewardStatus[] Marks =
    [
        DailyRewardStatus.Cargo1, DailyRewardStatus.Cargo2, DailyRewardStatus.Cargo3, DailyRewardStatus.Cargo4
    ];

    /// <summary>The ship's inside, if the server has a picture of it.</summary>
    public Image interior = null!;
    public List<CharacterSaleController> crews = [];
    public SceneObject cargo = null!;
    public Template cargoBox = null!;

    public override void ShowMenu()
    {
        base.ShowMenu();
        interior.ShowIfAny(SettingsManager.Instance.settings.MerchantShipInteriorSprite);
        TutorialTips.ShowTip(TutorialTip.DropShip);
        UpdateOffers();
    }

    public void UpdateOffers()
    {
        foreach (var crew in crews) crew.DetermineStartStats();
        cargo.DestroyChildren();
        var today = SettingsManager.Instance.liveOps;
        foreach (var ((goods, price), mark) in today.CargoItems.Zip(today.CargoPrices).Zip(Marks))
            cargoBox.Make<CargoBox>(cargo).Show(goods, price, mark);
    }

    protected override void OnEnabled() => ResourcePanel.Refreshed.Value.Add(this, ShowPrices);
    protected override void OnDisabled() => ResourcePanel.Refreshed.Value.RemoveFor(this);

    /// <summary>The player's resources have changed: more or fewer offers are affordable.</summary>
    private void ShowPrices()
    {
        foreach (var crew in crews) crew.ShowPrice();
        foreach (var box in cargo.Children) box.Get<CargoBox>()?.ShowPrice();
    }
}
