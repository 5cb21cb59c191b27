/*
 * Shows what it costs to refill the ship's rooms, by kind and in total, and starts the refill.
 * UpdateCosts works out a RearmPlan from the player's ship and hands each RearmObjectPanel its
 * tally and price. Rearm checks permission and funds, offers to buy what is missing, and ends in
 * ConfirmRearm, which locks the buttons and gives the order to RoomManager. The delegate hooked up
 * in OnEnabled then leads to RearmComplete, which shows the new costs or closes the panel.
 */
using System.Collections.Immutable;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Refills in one step what the rooms have spent, by kind or all at once.</summary>
public sealed class RearmMenuPanel : MenuPanel
{
    /// <summary>
    /// The order has to match rearmTypePanels, since UpdateCosts pairs the two by index; a sixth
    /// panel would run past the end.
    /// </summary>
    private static readonly ImmutableArray<AmmoCategory> Kinds =
    [
        AmmoCategory.Charge, AmmoCategory.Ammo, AmmoCategory.Android, AmmoCategory.Module, AmmoCategory.Craft
    ];

    /// <summary>One for each kind.</summary>
    public List<RearmObjectPanel> rearmTypePanels = [];
    public SceneObject rearmAllCosts = null!;
    public Button rearmAllButton = null!;
    public SceneObject rearmAllFullText = null!;
    public Template costButton = null!;

    public override void ShowMenu()
    {
        base.ShowMenu();
        UpdateCosts();
    }

    public void UpdateCosts()
    {
        if (ShipManager.Instance.PlayerShip is not { } ship) return;
        var plan = new RearmPlan(ship);
        // A kind that lacks nothing has no price, so FirstOrDefault gives null, and its panel
        // shows "FULL".
        for (var i = 0; i < rearmTypePanels.Count; i++)
            rearmTypePanels[i].Show(plan.Tallies[Kinds[i]], plan.Price(Kinds[i]).FirstOrDefault());

        // The old cost buttons go first, or each update would add another set.
        rearmAllCosts.DestroyChildren();
        foreach (var cost in plan.Price(AmmoCategory.None))
            costButton.Make<CostButtonUI>(rearmAllCosts).ShowPrice(cost);
        rearmAllButton.Interactable = plan.HasCost;
        rearmAllFullText.Active = !plan.HasCost;
    }

    /// <summary><see cref="AmmoCategory.None"/> rearms everything.</summary>
    public void Rearm(AmmoCategory ammoCategory)
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        if (ShipManager.Instance.PlayerShip is not { } ship
                || !UserManager.RequirePermission(static may => may.canBuyAmmo))
            return;
        // Worked out afresh, so it follows the ship's present state and not the figures on
        // display.
        var price = new RearmPlan(ship).Price(ammoCategory).ToList();
        var missing = price.FindAll(static part => PaymentHelper.CurrencyLackAmount(part) > 0);
        // The pattern fits only when Supply is the single currency missing. If another is short as
        // well, BuyResources handles them together.
        if (missing.Count == 0) ConfirmRearm(ammoCategory);
        else if (missing is [{ resourceType: CurrencyType.Supply } supplies]) BuySupplies(supplies, ammoCategory);
        else CostCheck.BuyResources(Object, missing, () => ConfirmRearm(ammoCategory));
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        RoomManager.Instance.rearmCompleteDelegate += RearmComplete;
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        // Disabling can come after the manager has gone, so its existence is checked first. While
        // it lives, the handler has to come off, or a closed panel would still be called.
        if (RoomManager.HasInstance) RoomManager.Instance.rearmCompleteDelegate -= RearmComplete;
    }

    /// <summary>A starbase buys the whole price, and what it has stays for the next time.</summary>
    private void BuySupplies(QVResourceGroup supplies, AmmoCategory ammoCategory)
    {
        // The amount is the full price, not the gap: with 300 in stock and a price of 500, 500 are
        // bought, and 300 remain after the refill. Rearming waits for the answer, and an error
        // ends it.
        var price = SharedManager.GetVorazirRequiredToPurchaseResources(supplies).ToVorazirObject();
        AlertController.ShowMissingResourceOptionPanel("Not enough resources".Translate(), supplies, price, () =>
            SharedManager.ConvertVorazirToSupplies(supplies.quantity, price, new(Object, bought =>
            {
                if (bought?.error is { } error) AlertController.ShowReloadAlert(error.Message);
                else ConfirmRearm(ammoCategory);
            })));
    }

    private void ConfirmRearm(AmmoCategory ammoCategory)
    {
        SoundManager.Instance.PlaySound("Arm.ogg");
        // Prevents a second order while the first is under way; UpdateCosts sets the buttons again
        // when RearmComplete runs.
        rearmTypePanels.ForEach(static panel => panel.rearmTypeRearmButton.Interactable = false);
        rearmAllButton.Interactable = false;
        RoomManager.Instance.RebuildAmmo(ammoCategory, endAction: null);
    }

    private void RearmComplete(List<QVMainRoom> rooms, List<QVMainItem> items)
    {
        UpdateCosts();
        // Comparing with true also closes the panel when there is no ship, as null is not true.
        if (ShipManager.Instance.PlayerShip?.IsRearmAvailable() != true) CloseMenu();
    }
}

/// <summary>One kind of ammunition.</summary>
public sealed class RearmObjectPanel : Component
{
    private static readonly Color Full = new(0.5f, 0.5f, 0.5f);

    public Label rearmTypeText = null!;
    public Bar rearmTypeBar = null!;
    public CostButton rearmTypeRearmButton = null!;

    /// <param name="price">Null when nothing is missing.</param>
    public void Show(RearmObject tally, QVResourceGroup? price)
    {
        // Stays usable when the player can't afford the price, because Rearm then offers to buy
        // the rest.
        rearmTypeRearmButton.Interactable = price != null;
        rearmTypeText.Color = price == null ? Full : Color.White;
        // A maximum below 1 shows a full bar instead of dividing by zero. The cast keeps the
        // fraction: 3 of 12 gives 0.25, where whole numbers would give 0.
        rearmTypeBar.Value = price == null || tally.maximumAvailableItems < 1
            ? 1
            : (float)tally.currentAvailableItems / tally.maximumAvailableItems;
        if (price == null) rearmTypeRearmButton.ShowText("FULL".Translate());
        else rearmTypeRearmButton.ShowCost(price, PaymentHelper.CurrencyLackAmount(price) == 0);
    }
}
