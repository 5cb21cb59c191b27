/*
 * Shows the hulls that ShipyardOffers lists, one at a time, with currentShopShip as the place in
 * shopShips. UpdateShipsSubMenu rebuilds the list: it picks the offers for the current viewMode,
 * or for a blueprint that Open left in linkedShipBlueprint, decides which parts of the panel are
 * visible and draws the hull. Browse only moves the place within the list as it stands.
 * ToggleExtended changes viewMode and rebuilds, passing on the hull that was on show, so that the
 * player lands on a relative of it.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The shipyard: one hull at a time, to look at and to change to.</summary>
public sealed partial class ShipShopMenuPanel : MenuPanel
{
    public ShipStage stage = null!;
    public SceneObject previousButton = null!;
    public SceneObject nextButton = null!;
    public SceneObject defaultPanel = null!;
    public Label unavailableText = null!;
    public SceneObject viewToggle = null!;
    public Label viewToggleText = null!;
    public Label interiorText = null!;

    private List<ShipDesign> shopShips = [];
    private int currentShopShip;
    private ShipyardViewMode viewMode;
    private bool shipInteriorDisplay;

    /// <summary>The plans that brought the player here: only hulls that can be built from them are shown.</summary>
    [PerSession] public static partial ItemDesign? linkedShipBlueprint { get; set; }

    public static void Open(ItemDesign blueprint)
    {
        linkedShipBlueprint = blueprint;
        GameController.CurrentUIManager?.OpenMenuPanel("ShopMenuPanel")?.Get<ShopMenuPanel>()?.OpenShipsSubMenu();
    }

    /// <summary>Why nothing can be built from a ship's plans.</summary>
    public static string? ObstacleTo(ItemDesign blueprint)
    {
        // Default mode filters out no kind of hull, so null means that the shipyard has at least
        // one hull to list for these plans, even if it is a locked one.
        if (ShipyardOffers.From(blueprint, Ship, Player, ShipyardViewMode.Default).Hulls.Count > 0) return null;
        // The lowest level among the blueprint's hulls: 5 for hulls of levels 5 and 7.
        // DefaultIfEmpty makes it 0 when there are none, where Min alone would throw.
        var level = ShipyardOffers.HullsOf(blueprint).Select(static hull => hull.ShipLevel).DefaultIfEmpty().Min();
        return level > Present.ShipLevel
            ? "Available at ship level {0}".Filled(level)
            : "These plans fit smaller ships only.".Translate();
    }

    private static QVMainShip Ship => ShipManager.Instance.PlayerShip!;
    private static QVUser Player => UserManager.Instance.user;
    private static ShipDesign Present => Ship.ShipDesign ?? new ShipDesign();
    /// <summary>
    /// Indexing throws on an empty list, so ToggleExtended tests the count before reading this, and
    /// UpdateShipsSubMenu returns early.
    /// </summary>
    private ShipDesign Shown => shopShips[currentShopShip];

    private static bool CanUseLayouts => FeatureManager.shipLayoutsEnabled && LayoutResearch != null;

    public override void ShowMenu()
    {
        base.ShowMenu();
        UpdateExtendedToggleText();
        UpdateShipsSubMenu();
        TutorialObject.Mark(buyButton.Object, TutorialStep.TapShipUpgradeButton);
        GuideObject.Mark(buyButton.Object, GuideEvent.ShopUpgradeButtonClicked,
            GuideController.Instance.GetCurrentGuideType() == GuideType.BuyShip);
    }

    /// <summary>Rebuilds the list of hulls.</summary>
    /// <param name="previous">The hull that was on show before the kind of list changed: its relative is shown.</param>
    public void UpdateShipsSubMenu(ShipDesign? previous = null)
    {
        var offers = linkedShipBlueprint is { } blueprint
            ? ShipyardOffers.From(blueprint, Ship, Player, viewMode)
            : ShipyardOffers.Of(Ship, Player, viewMode, CanUseLayouts);
        unavailableText.Text = ItemWarning.Of(linkedShipBlueprint) ?? "";
        // A blueprint serves one rebuild. It is cleared once the offers and the warning have been
        // taken from it, so the next rebuild lists the whole shipyard again.
        linkedShipBlueprint = null;
        shopShips = offers.Hulls;
        // In Extended mode the toggle stays even without variants, as it is the way back to the
        // other modes.
        viewToggle.Active = viewMode == ShipyardViewMode.Extended || offers.HasVariants;
        unavailableText.Object.Active = shopShips.Count == 0;
        defaultPanel.Active = shopShips.Count > 0;
        if (shopShips.Count == 0) return;

        if (previous != null && shopShips.FindIndex(hull => IsRelative(hull, previous)) is >= 0 and var index)
            currentShopShip = index;
        // The new list can be shorter than the last one: place 6 in a list of four hulls becomes
        // 3.
        currentShopShip = Math.Min(currentShopShip, shopShips.Count - 1);
        DisplayShopShip();
        stage.Show(Shown, shipInteriorDisplay);
    }

    public void NextShip() => Browse(step: 1);
    public void PreviousShip() => Browse(step: -1);

    /// <summary>Looks into the ship, or at its hull.</summary>
    public void SwitchShipImage()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        shipInteriorDisplay = !shipInteriorDisplay;
        interiorText.Text = (shipInteriorDisplay ? "Exterior" : "Interior").Translate();
        stage.Show(Shown, shipInteriorDisplay);
    }

    public void ToggleExtended()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        // Taken before the mode and the list change, since Shown reads the list that the rebuild
        // replaces.
        var previous = shopShips.Count > 0 ? Shown : null;
        viewMode = Next(viewMode);
        currentShopShip = 0;
        UpdateExtendedToggleText();
        UpdateShipsSubMenu(previous);
    }

    public void PaintShip()
    {
        if (!UserManager.RequirePermission(static may => may.canPaint)) return;
        MenuPanelController.CloseAllMenuPanels();
        MainSceneUIManager.Instance.OrNull()?.OpenShipColorPickerMenu();
    }

    /// <summary>
    /// Relies on the numbers of the enum: 0, 1, 2, then back to 0. Extended has to stay the
    /// highest, or the modes after it would be skipped.
    /// </summary>
    private static ShipyardViewMode Next(ShipyardViewMode mode) =>
        mode == ShipyardViewMode.Extended ? ShipyardViewMode.Default : mode + 1;

    /// <summary>
    /// The label names the mode that a tap leads to, not the current one. The enum member's name is
    /// the key for the translation.
    /// </summary>
    private void UpdateExtendedToggleText() => viewToggleText.Text = Next(viewMode).ToString().Translate();

    /// <summary>
    /// By now viewMode is the new mode. If hull 12 is built on hull 5, changing to Extended while 5
    /// is on show finds 12, and changing to Original while 12 is on show finds 5.
    /// </summary>
    private bool IsRelative(ShipDesign hull, ShipDesign previous)
    {
        var isBuiltOnIt = hull.UnlockFromShipDesignId == previous.ShipDesignId;
        var isItsBase = previous.UnlockFromShipDesignId == hull.ShipDesignId;
        return viewMode switch
        {
            ShipyardViewMode.Original => isItsBase,
            ShipyardViewMode.Extended => isBuiltOnIt,
            _ => isBuiltOnIt || isItsBase,
        };
    }

    private void Browse(int step)
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        // Browsing stops at both ends and doesn't wrap around: with five hulls, a step forward
        // from place 4 stays at 4.
        currentShopShip = Math.Clamp(currentShopShip + step, 0, shopShips.Count - 1);
        DisplayShopShip();
        stage.AnimateSwapShip(Shown, shipInteriorDisplay, toLeft: step > 0);
    }
}
