/*
 * The shop's front page, from which the menus for rooms, crew and ships are opened. ShowMenu draws
 * the offer from what is already known, asks for newer data, counts the rooms still available and
 * places guide and tutorial marks. Menus opened from here go through Open, which creates, prepares
 * and shows a panel. When the player comes back from one, MenuReturnedCallback counts the rooms
 * again.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Everything that can be bought for the ship.</summary>
public sealed partial class ShopMenuPanel : MenuPanel
{
    /// <summary>
    /// The ship level from which ShowMenu points out the council to a player who has no such room.
    /// </summary>
    private const int MinLevelForCouncils = 5;

    public SceneObject crewMenuButton = null!;
    public SceneObject shipsMenuButton = null!;

    /// <summary>How many more rooms there could be: weapons, defence, support, resources.</summary>
    public List<Label> availablePurchases = [];

    public override void ShowMenu()
    {
        base.ShowMenu();
        crewMenuButton.Active = !UserManager.stationLogin;
        // Hides the ships only if the feature is on, a tutorial is running and its step is not
        // past AdvanceBattleMonitor. The comparison relies on the steps being declared in the
        // order in which they are played.
        var isTooEarly = FeatureManager.hideTutorialShipUpgrade && TutorialManager.tutorialing
            && TutorialManager.currentStep <= TutorialStep.AdvanceBattleMonitor;
        shipsMenuButton.Active = !isTooEarly;
        // Drawing the known offer first spares the player an empty place while RefreshOffers waits
        // for the server.
        UpdateSalePanel();
        RefreshOffers();
        UpdateShopAvailablePurchases();
        MarkGuide();
        if (!UserManager.stationLogin
                && ShipManager.Instance.PlayerShip is { ShipDesign.ShipLevel: >= MinLevelForCouncils } ship
                && !ship.HasRoomOfType(RoomType.Council))
            TutorialTips.ShowTip(TutorialTip.FleetCouncil);
        if (ResearchManager.GetHighestCompletedResearchOfType(ResearchDesignType.Paint) != null)
            TutorialTips.ShowTip(TutorialTip.PaintShop);
        // What follows is only for the shop's lesson; anything added below this return won't run
        // for other players.
        if (!TutorialManager.tutorialing
                || TutorialManager.currentStep is not (TutorialStep.ExpShipUpgraded or TutorialStep.ExpMoreRoom))
            return;
        // The shop's lesson begins again each time the shop is opened, until the player has read it.
        TutorialManager.CurrentStep = TutorialStep.ExpShipUpgraded;
        TutorialObject.Mark(Object, TutorialStep.ExpMoreRoom);
    }

    public override void CloseMenu()
    {
        base.CloseMenu();
        GuideController.Instance.EndGuide();
        // Closing the shop in this step moves the tutorial along, as no other menu call would tell
        // it that the shop is gone.
        if (TutorialManager.currentStep == TutorialStep.ExpMoreRoom) TutorialManager.BroadcastDoTutorial();
    }

    /// <summary>Something was built or bought: counts what is left of each category.</summary>
    public override void MenuReturnedCallback() => UpdateShopAvailablePurchases();

    public void UpdateShopAvailablePurchases()
    {
        // Without a ship there is nothing to count against, so the labels keep what they show.
        if (ShipManager.Instance.PlayerShip is not { } ship) return;
        for (var i = 0; i < availablePurchases.Count; i++)
        {
            // The position in the list is the category's number, so the labels must stand in the
            // order of CategoryType.
            var category = (CategoryType)i;
            var count = RoomManager.GetNumberOfRoomsAvailableToPurchase(category, ship);
            // Superweapons have no label of their own: 2 weapons and 1 superweapon appear as "3"
            // under weapons.
            if (category == CategoryType.Weapon)
                count += RoomManager.GetNumberOfRoomsAvailableToPurchase(CategoryType.Superweapon, ship);
            availablePurchases[i].Text = $"{count}";
            // Hides the label's parent, not just the number, when nothing is left in the category.
            availablePurchases[i].Object.Parent!.Active = count > 0;
        }
    }

    /// <param name="beginsWithLaser">For a first weapon: unlike others, a laser needs no ammunition.</param>
    public void OpenRoomSubMenu(CategoryType category, bool beginsWithLaser = false)
    {
        // Open has already run ShowMenu when it returns, so the list is filled afterwards. Without
        // a panel there is nothing to fill.
        if (Open("ShopRoomsMenuPanel")?.Get<RoomShopMenuPanel>() is not { } shop) return;
        // Developers get their own list, for which beginsWithLaser plays no part.
        if (Configuration.DeveloperMode) shop.UpdateDeveloperRoomsList(category);
        else shop.UpdateRoomsList(category, beginsWithLaser);
    }

    public void OpenCrewsSubMenu() => Open("ShopCrewMenuPanel");

    /// <summary>The shipyard shows saved layouts, so they are fetched first. It opens even if that fails.</summary>
    public void OpenShipsSubMenu()
    {
        // With the layouts at hand, the panel opens at once and the wait panel never appears.
        if (ShipManager.shipLayoutsDownloaded)
        {
            Open("ShopShipMenuPanel");
            return;
        }
        AlertController.ShowWaitPanel("Please wait...".Translate());
        ShipManager.Instance.DownloadShipLayouts(_ =>
        {
            // Done before the check for life, or a shop closed during the download would leave the
            // wait panel standing.
            AlertController.HideWaitPanel();
            if (this.IsAlive()) Open("ShopShipMenuPanel");
        });
    }

    public void PaintShip()
    {
        // Nothing opens, and the shop stays, if the player lacks the permission to paint.
        if (!UserManager.RequirePermission(static may => may.canPaint)) return;
        MainSceneUIManager.Instance.OrNull()?.OpenShipColorPickerMenu();
        CloseMenu();
    }

    private void MarkGuide()
    {
        if (!GuideController.Instance.GetCurrentGuideAchievementDesign(out var goal)) return;
        // Both buttons are marked whatever the goal is, with the condition passed along; only the
        // mark for rooms needs a search.
        GuideObject.Mark(shipsMenuButton, GuideEvent.ShopShipCategoryClicked, goal.GuideType == GuideType.BuyShip);
        GuideObject.Mark(crewMenuButton, GuideEvent.ShopCrewCategoryClicked, goal.GuideType == GuideType.BuyCharacter);
        if (goal.GuideType != GuideType.BuyRoom || Designs.Find<RoomDesign>(goal.GuideArgument) is not { } room) return;
        // Positions stand for categories here, too: the label at position 2 is tested as
        // (CategoryType)2. The first match is taken, and the mark goes on the button above it, not
        // on the label.
        if (availablePurchases.Where((_, category) => room.CheckPurchaseCategory((CategoryType)category))
                .FirstOrDefault() is { } count)
            GuideObject.Mark(count.Object.GetAbove<Button>()?.Object, GuideEvent.ShopRoomCategoryClicked);
    }

    private static SceneObject? Open(string panel)
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        var made = MenuPanelController.CreateMenuPanel(panel, GameController.CurrentSceneController?.GetMenuPanel());
        // Null tells the caller that no menu was opened, so OpenRoomSubMenu can stop.
        if (made?.Get<MenuPanel>() is not { } menu) return null;
        menu.ToggleBackButton(shouldShow: true);
        // Set before ShowMenu, so that the submenu appears at once instead of sliding in over the
        // shop.
        menu.animationMode = AnimationMode.Instant;
        made.Active = true;
        menu.ShowMenu();
        return made;
    }
}
