using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Aboard the drop ship: two who look for work, and the goods of the day.</summary>
public sealed class DropShipMenuPanel : MenuPanel
{
    private static readonly DailyRewardStatus[] Marks = [DailyRewardStatus.Cargo1, DailyRewardStatus.Cargo2, DailyRewardStatus.Cargo3, DailyRewardStatus.Cargo4];

    public List<CharacterSaleController> crews = [];
    public SceneObject cargo = null!;
    public Template cargoBox = null!;

    public override void ShowMenu()
    {
        base.ShowMenu();
        TutorialManager.ShowTip(TutorialTip.DropShip);
        UpdateOffers();
    }

    public void UpdateOffers()
    {
        foreach (var crew in crews) crew.DetermineStartStats();
        cargo.DestroyChildren();
        var today = SettingsManager.Instance.liveOps;
        foreach (var ((goods, price), mark) in today.CargoItems.Zip(today.CargoPrices).Zip(Marks)) cargoBox.Make<CargoBox>(cargo).Show(goods, price, mark);
    }

    /// <summary>Something was bought: the rest may be too dear now.</summary>
    public static void UpdatePrices()
    {
        if (MenuPanelController.GetOpenMenuPanelOfType<DropShipMenuPanel>() is not { } panel) return;
        foreach (var crew in panel.crews) crew.ShowPrice();
        foreach (var box in panel.cargo.Children) box.Get<CargoBox>()?.ShowPrice();
    }
}
