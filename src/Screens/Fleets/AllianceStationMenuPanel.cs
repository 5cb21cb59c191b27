using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Lets the Fleet Admiral build the fleet's starbase.</summary>
public sealed class AllianceStationMenuPanel : MenuPanel
{
    private const int FirstHull = 84;

    public Image starbaseImage = null!;
    public InputField nameTextField = null!;
    public List<Image> costIcon = [];
    public List<Label> costText = [];

    private ShipDesign starbaseShipDesign = null!;

    /// <summary>The starbase at its first size, from afar.</summary>
    public static SpriteDesign? Picture => Designs.Find<ShipDesign>(FirstHull)?.MiniShipSprite;

    public override void ShowMenu()
    {
        base.ShowMenu();
        starbaseShipDesign = Designs.Find<ShipDesign>(FirstHull) ?? new ShipDesign(FirstHull);
        starbaseImage.SetImageSprite(starbaseShipDesign.ExteriorSprite);
        for (var i = 0; i < costIcon.Count; i++)
        {
            costIcon[i].Object.Parent!.Active = i < starbaseShipDesign.UnlockCost.Count;
            if (i >= starbaseShipDesign.UnlockCost.Count) continue;
            costIcon[i].SetImageSprite(starbaseShipDesign.UnlockCost[i].GetSpriteForReward());
            costText[i].Text = starbaseShipDesign.UnlockCost[i].quantity.ToFormattedString(roundUp: true);
        }
    }

    /// <summary>Minerals and gas that are missing can be bought.</summary>
    public void BuyStation()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        if (nameTextField.Text.Trim().Length == 0)
        {
            AlertController.ShowAlert("Starbase".Translate(), "Please input a name for this Starbase.".Translate(),
                isError: true);
            return;
        }
        var ship = ShipManager.Instance.PlayerShip!;
        var minerals = Math.Max(0, Price(CurrencyType.Mineral) - ship.TotalMinerals);
        var gas = Math.Max(0, Price(CurrencyType.Gas) - ship.TotalGas);
        var vorazir = Price(CurrencyType.Vorazir);
        if (UserManager.Vorazir < vorazir) SharedManager.ShowInsufficientVorazirDialogue(vorazir.ToVorazirObject());
        else if (minerals + gas == 0) ConfirmBuyStation(CurrencyType.Mineral, vorazirCost: 0);
        else
        {
            // Only what is missing has a price.
            var extra = new[] { minerals, gas }.Where(static missing => missing > 0)
                .Sum(SharedManager.GetVorazirRequiredToPurchaseResources);
            var amount = (minerals + gas).ToString("N0", LocalizationStringExtension.NumberCulture);
            AlertController.ShowOptionPanel("Not enough resources".Translate(),
                "Acquire {0} {1} using {2} {3}?".Filled(amount, "Resources".Translate(), extra, "Vorazir".Translate()),
                () => ConfirmBuyStation(CurrencyType.Vorazir, vorazir + extra));
        }
    }

    /// <param name="currencyType">Vorazir when missing minerals and gas are bought with it, otherwise minerals.</param>
    /// <param name="vorazirCost">All the Vorazir that is then needed.</param>
    public void ConfirmBuyStation(CurrencyType currencyType, int vorazirCost)
    {
        if (currencyType == CurrencyType.Vorazir && UserManager.Vorazir < vorazirCost)
            SharedManager.ShowInsufficientVorazirDialogue(vorazirCost.ToVorazirObject());
        else
        {
            AlertController.ShowWaitPanel("Please wait...".Translate());
            AllianceManager.Instance.PurchaseAllianceStation(FirstHull, nameTextField.Text.Trim(), currencyType,
                StationPurchased);
        }
    }

    public void StationPurchased(QVServerMessage? error)
    {
        AlertController.HideWaitPanel();
        if (error != null)
        {
            AlertController.ShowRefusal(error);
            return;
        }
        GameController.CurrentUIManager?.UpdateAllResourcePanels();
        AlertController.ShowAlert("Starbase".Translate(),
            "You have successfully purchased a Starbase for your Fleet!".Translate(), closeAction: Visit);
        HandleClose();
    }

    /// <summary>Shows the fleet's own starbase from outside.</summary>
    public static void Visit() =>
        MatchStart.InspectStarbase(AllianceManager.Instance.PlayerQvAlliance?.AllianceShipUserId ?? 0);

    private int Price(CurrencyType currency) =>
        starbaseShipDesign.UnlockCost.Where(part => part.resourceType == currency).Sum(static part => part.quantity);
}
