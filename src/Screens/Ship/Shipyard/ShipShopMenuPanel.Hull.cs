/*
 * Fills the shipyard's page for the hull on show. DisplayShopShip reads the shown and the present
 * hull once and hands the same pair to the stats, the price and the requirements, so the parts
 * agree with each other. HullOffer supplies the cost, the time and the wording of the button,
 * while Obstacle decides whether the button can be pressed. The listed requirements don't block
 * it: they are displayed here and evaluated when the player confirms the purchase.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>What the shipyard says about a hull.</summary>
public sealed partial class ShipShopMenuPanel
{
    public Label nameText = null!;
    public Label descriptionText = null!;
    public List<AttributeMenuItem> stats = [];
    public Label requirementsTitle = null!;
    public Label obstacleText = null!;
    public SceneObject requirementsArea = null!;
    public RequirementsPanel requirements = null!;
    public SceneObject purchaseCostPanel = null!;
    public SceneObject costs = null!;
    public Label buildTimeText = null!;
    public Button buyButton = null!;
    public Label buyText = null!;
    public SceneObject layoutButtons = null!;
    public Button loadLayoutButton = null!;
    public Template costButton = null!;

    public void DisplayShopShip()
    {
        var (hull, present) = (Shown, Present);
        nameText.Text = "Lv.{0} {1}".Filled(hull.ShipLevel, hull.ShipDesignName);
        descriptionText.Text = hull.ShipDescription;
        nextButton.Active = currentShopShip < shopShips.Count - 1;
        previousButton.Active = currentShopShip > 0;
        ShowStats(hull, present);
        ShowPrice(hull, present);
        ShowRequirements(hull, present);
        // Layouts are looked up by the design of the present ship, so the buttons make sense just
        // on that ship's own page.
        layoutButtons.Active = CanUseLayouts && hull == present;
        loadLayoutButton.Interactable = Layouts.Count > 0;
    }

    private void ShowPrice(ShipDesign hull, ShipDesign present)
    {
        // The cost buttons are made anew on each display; without this those of the hull shown
        // before would remain.
        costs.DestroyChildren();
        purchaseCostPanel.Active = hull != present;
        var offer = HullOffer.For(Player, present, hull);
        buyText.Text = Way(hull, present, offer).Capitals();
        buildTimeText.Text = SharedManager.ConvertTimeToString(offer.Seconds);
        foreach (var cost in offer.Cost) costButton.Make<CostButtonUI>(costs).ShowPrice(cost);
    }

    /// <summary>How the player gets the hull.</summary>
    private static string Way(ShipDesign hull, ShipDesign present, HullOffer offer)
    {
        // Comes before the check for ownership, so that the present hull reads "Current" and not
        // "Switch".
        if (hull == present) return "Current".Translate();
        if (offer.IsOwned) return "Switch".Translate();
        return (offer.IsUpgrade ? "Upgrade" : "Purchase").Translate();
    }

    private void ShowStats(ShipDesign hull, ShipDesign present)
    {
        // The highest HP is given in hundredths.
        var rows = new List<Stat>
        {
            Compare("HP", static design => design.ServerHp, ShipManager.GetHighestShipDesignHp() / 100)
        };
        if (UserManager.stationLogin)
            rows.Add(Compare("Supplies", static design => design.MineralCapacity,
                ShipManager.GetHighestShipDesignMineralCapacity()));
        else
        {
            rows.Add(Compare("Minerals", static design => design.MineralCapacity,
                ShipManager.GetHighestShipDesignMineralCapacity()));
            rows.Add(Compare("Gas", static design => design.GasCapacity,
                ShipManager.GetHighestShipDesignGasCapacity()));
        }
        rows.Add(Compare("Room Cells", static design => design.TotalType1Grids,
            ShipManager.GetHighestShipDesignType1Grids()));
        // The row appears if either hull has such cells, so a loss down to zero is still visible.
        if (hull.TotalType2Grids + present.TotalType2Grids > 0)
            rows.Add(Compare("Mine Cells", static design => design.TotalType2Grids,
                ShipManager.GetHighestShipDesignType2Grids()));
        rows.Add(Compare("Attacks", static design => design.Attacks, ShipManager.GetHighestShipDesignAttacks()));
        rows.Add(Compare("Lives", static design => design.Lives, ShipManager.GetHighestShipDesignLives()));
        // The row objects are fixed and reused: 5 to 7 are filled, depending on the login and the
        // mine cells, and the rest are hidden. A new stat needs another entry in the list, or the
        // last row isn't shown.
        for (var i = 0; i < stats.Count; i++)
        {
            stats[i].Object.Active = i < rows.Count;
            if (i < rows.Count) stats[i].Show(rows[i]);
        }

        Stat Compare(string title, Func<ShipDesign, double> value, double highest)
        {
            // The plain bar reaches the lesser value and the change reaches the greater, with a
            // flag for gain or loss. With a highest of 10, going from 4 to 6 gives 0.4 and 0.6 as
            // a gain; from 6 to 4 gives the same shares as a loss.
            var (next, now) = (Math.Floor(value(hull)), Math.Floor(value(present)));
            return new Stat(title.Translate(), next.ToString("N0", LocalizationStringExtension.NumberCulture),
                Share(Math.Min(next, now)), new StatChange(next >= now, "", Share(Math.Max(next, now))));

            // A highest value of zero gives an empty bar instead of a division by zero.
            float Share(double part) => highest > 0 ? (float)(part / highest) : 0;
        }
    }

    private void ShowRequirements(ShipDesign hull, ShipDesign present)
    {
        var (reason, isFinal) = Obstacle(hull, present);
        buyButton.Interactable = hull != present && !isFinal;
        obstacleText.Object.Active = reason != null;
        obstacleText.Text = reason ?? "";
        var hasRequirements = !string.IsNullOrWhiteSpace(hull.RequirementString);
        // This parent is needed for either kind of text, the obstacle or the listed requirements,
        // whereas the area below is for the list alone.
        requirementsTitle.Object.Parent!.Active = hasRequirements || reason != null;
        requirementsArea.Active = hasRequirements;
        requirements.InitializeRequirementsDisplay(hull.RequirementSets);
    }

    /// <summary>What keeps the player from this hull, and whether asking for it is pointless.</summary>
    private static (string? Reason, bool IsFinal) Obstacle(ShipDesign hull, ShipDesign present)
    {
        // The order of the checks matters: construction blocks owned hulls too, while an owned
        // hull skips the checks of research, level and race.
        if (Ship.UpgradeShipDesignId != 0) return Final("Ship is currently under construction.".Translate());
        if (HullOffer.For(Player, present, hull).IsOwned) return (Reason: null, IsFinal: false);
        if (!QVResearch.IsCompleted(hull.RequiredResearchDesignId))
            return Final(Needs("{0} Research".Filled(
                ResearchManager.GetResearchDesignById(hull.RequiredResearchDesignId)?.ResearchName)));

        var hasRequired = Player.HasUnlockedShipDesign(hull.RequiredShipDesignId);
        // A hull of the same level, or one that builds directly on the present ship, needs no
        // further unlocking. From level 3, another hull of level 3 is a neighbor; one of level 5
        // that requires a different ship has to pass isUnlocked, and one of level 2 that does so
        // is refused.
        var isNeighbor = hull.ShipLevel == present.ShipLevel || hull.RequiredShipDesignId == present.ShipDesignId;
        var isUnlocked = present.ShipLevel < hull.ShipLevel && hasRequired
            && Player.HasUnlockedShipDesign(hull.UnlockFromShipDesignId);
        if ((isNeighbor || isUnlocked) && Ship.SuitsRace(hull)) return (Reason: null, IsFinal: false);
        // If the required ship is already unlocked, naming it would mislead, since the race, the
        // level or the other unlock is what fails.
        return Final(hasRequired
            ? "Special requirements not met to unlock this ship.".Translate()
            : Needs(hull.RequiredShipDesign?.ShipDesignName));

        static (string? Reason, bool IsFinal) Final(string reason) => (reason, IsFinal: true);
        static string Needs(string? what) =>
            "{0} required to unlock this ship.".Filled($"<color=yellow>{what}</color>");
    }
}
