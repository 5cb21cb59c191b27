/*
 * Forms the part of the home screen's interface that other code calls to open menus, show notices,
 * work the inventory bar and refresh the counters. Most members pass the call to a helper: menus,
 * roomMenus, notices, login, inventory or resources. The refresh methods near the end do more, as
 * they combine several helpers and differ in how much they update. Selection and inventory state
 * is shared with ItemHandling, which reads and changes it through these members.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Menus, notices, the inventory bar and the counters.</summary>
public sealed partial class MainSceneUIManager
{
    /// <summary>
    /// Panels are found by name, so the text passed here must match the panel's name exactly.
    /// </summary>
    public void OpenPanel(string name) => menus.OpenPanel(name);
    public SceneObject? OpenMenuPanel(string name, Action<SceneObject?>? action = null) =>
        menus.OpenMenuPanel(name, action);
    public void BattleButtonClicked() => menus.BattleButtonClicked();
    public void BattleLogButtonClicked() => menus.OpenPanel("BattleLogMenuPanel");
    public void ShopButtonClicked() => menus.ShopButtonClicked();
    public void MissionButtonClicked() => menus.MissionButtonClicked();
    public void GalaxyButtonClicked() => menus.GalaxyButtonClicked();
    public void TrophyButtonClicked() => menus.TrophyButtonClicked();
    public void OpenLadder(LadderMenuTab tab) => menus.OpenLadder(tab);
    public void TasksButtonClicked() => menus.TasksButtonClicked();
    /// <summary>
    /// Taking the name from the type makes it follow if the class is renamed, so the panel's own
    /// name would have to change with it.
    /// </summary>
    public void OpenDebugMenuPanel() => menus.OpenPanel(nameof(DebugMenuPanel));
    public void OnClickWikiManual() => menus.OnClickWikiManual();
    public void ChatButtonClicked() => menus.ChatButtonClicked();
    public void MessageLineClicked() => menus.MessageLineClicked();
    public void ShowOptionsMenu() => menus.ShowOptionsMenu();
    public void OpenLeagueMenu() => menus.OpenLeagueMenu();
    public void ShowResearchMenu() => menus.ShowResearchMenu();
    public void ShowAIMenu() => menus.ShowAIMenu();
    public void ShowAllianceMenu() => menus.ShowAllianceMenu();
    public void ShowAllianceCouncilMenu() => menus.ShowAllianceCouncilMenu();
    public void OpenAllianceRequestMenu() => menus.OpenAllianceRequestMenu();
    public void ShowDonationMenu() => menus.ShowDonationMenu();
    /// <summary>
    /// Unlike its neighbours, it doesn't open the menu itself but hands the opening method to
    /// GalaxyTransitionController.AtTheShip, which decides when it runs.
    /// </summary>
    public void OpenShipColorPickerMenu() => GalaxyTransitionController.AtTheShip(menus.OpenShipColorPickerMenu);
    public void OpenBankMenu(float delay = 0) => menus.OpenBankMenu(delay);
    public void HeadquartersButtonClicked() => menus.HeadquartersButtonClicked();
    public void OpenHeadquarters() => menus.OpenHeadquarters();
    public void VisitStarbaseClicked() => menus.VisitStarbaseClicked();
    public void RaidAlliance(QVAlliance fleet) => menus.RaidAlliance(fleet);

    public void RebuildAmmoClicked() => roomMenus.RebuildAmmoClicked();
    /// <summary>
    /// ItemHandling.ActionsFor hands this method and ShowBlenderMenu to its buttons as actions, so
    /// a new parameter on either would break that use.
    /// </summary>
    public void ShowAmmoCraftingMenu() => roomMenus.ShowAmmoCraftingMenu();
    public void ShowBlenderMenu() => roomMenus.ShowBlenderMenu();
    public void ShowRepairMenu() => roomMenus.ShowRepairMenu();
    public void CancelResearchClicked() => roomMenus.CancelResearchClicked();
    public void ShowGiftingUsersMenuForItem(ItemOptionsMenuPanel optionsMenuPanel, QVItem item) =>
        roomMenus.ShowGiftingUsersMenuForItem(optionsMenuPanel, item);
    public void CrewDownloaded(QVMainCharacter character, QVItem? crewDrawItem) =>
        roomMenus.CrewDownloaded(character, crewDrawItem);

    public void ShowImmunityInfoPopup() => notices.ShowImmunityInfoPopup();
    public void CheckDeepLink() => login.CheckDeepLink();
    public void ShowSeasonInfoPanel() => login.ShowSeasonInfoPanel();

    public void UpdateInboxMessageAvailable() => notices.UpdateInboxMessageAvailable();
    public void UpdatePrivateMessageAvailable() => notices.UpdatePrivateMessageAvailable();
    public void UpdateAnnouncementMessageAvailable() => notices.UpdateAnnouncementMessageAvailable();
    public void UpdateCompletedAchievements() => notices.UpdateCompletedAchievements();
    public void UpdateShopAvailablePurchases() => notices.UpdateShopAvailablePurchases();
    /// <summary>
    /// Returns the answer from notices. CheckResearches makes the same call and drops the answer,
    /// so each UpdateUI runs this check too.
    /// </summary>
    public bool CheckRearm() => notices.CheckRearm();

    /// <summary>Research brings the button that rebuilds all ammunition.</summary>
    public void CheckResearches() => notices.CheckRearm();
    public void CheckStationLogin() => notices.CheckStationLogin();
    public void StartScheduleImmunityTimer() => notices.StartScheduleImmunityTimer();
    public void CheckActiveBattlePass() => notices.CheckActiveBattlePass();
    public void UpdateHeadquartersCounterText() => notices.UpdateHeadquartersCounterText();
    public void CreateUINotificationForCombineItemSuccessfully(ItemDesign itemDesign, SceneObject upgradeItemIcon) =>
        notices.CreateUINotificationForCombineItemSuccessfully(itemDesign, upgradeItemIcon);
    public void CreateUINotificationForPurchasingSuccessfully(int packageIndex, bool isSale, SceneObject container,
            SceneObject voraZirFloatTo, SceneObject rewardFloatTo) =>
            notices.CreateUINotificationForPurchasingSuccessfully(packageIndex, isSale, container, voraZirFloatTo,
                rewardFloatTo);

    public SceneObject inventoryRoomList => inventory.rooms.inventoryRoomList;
    public SceneObject inventoryCharacterList => inventory.crew.inventoryCharacterList;
    public SceneObject inventoryEquipmentList => inventory.items.inventoryEquipmentList;
    /// <summary>
    /// Keyed by ItemId. ItemHandling adds an entry when it makes a cell and removes it when the
    /// item's quantity reaches zero, except for cells of the full-screen inventory.
    /// </summary>
    public Dictionary<int, EquipmentInventoryItem> dictEquipmentInventory => inventory.items.dictEquipmentInventory;
    public Dictionary<int, CharacterEntity> dictCharacterInventory => inventory.crew.dictCharacterInventory;
    /// <summary>
    /// MainSceneController offers this dictionary too, by way of this property.
    /// </summary>
    public Dictionary<string, RoomUIEntity> dictRoomInventory => inventory.rooms.dictRoomInventory;
    /// <summary>
    /// The three update flags are kept in HomeScene, so they can be read and set without an
    /// instance of this class.
    /// </summary>
    public static bool itemInventoryUpdated
    {
        get => HomeScene.itemInventoryUpdated;
        set => HomeScene.itemInventoryUpdated = value;
    }
    public static bool roomInventoryUpdated
    {
        get => HomeScene.roomInventoryUpdated;
        set => HomeScene.roomInventoryUpdated = value;
    }
    public static bool characterInventoryUpdated
    {
        get => HomeScene.characterInventoryUpdated;
        set => HomeScene.characterInventoryUpdated = value;
    }
    /// <summary>
    /// Called without arguments, it asks for no refresh of items, crew or rooms and passes true
    /// only for the full-screen inventory. Name the flags at the call, since they are easily mixed
    /// up.
    /// </summary>
    public void UpdateInventories(bool refreshItems = false, bool refreshCrews = false, bool refreshRooms = false,
        bool fullScreenInven = true) =>
        inventory.UpdateInventories(refreshItems, refreshCrews, refreshRooms, fullScreenInven);
    public void ShowCharacterInventory() => inventory.ShowCharacterInventory();
    public void ShowRoomInventory() => inventory.ShowRoomInventory();
    public void ShowEquipmentInventory() => inventory.ShowEquipmentInventory();
    public void HideInventory() => inventory.HideInventory();
    public void HideInventoryCompletely(bool hide) => inventory.HideInventoryCompletely(hide);
    public void HideInventoryWhileOpening(bool hide) => inventory.HideInventoryWhileOpening(hide);
    /// <summary>
    /// The two overloads go different ways. Given an item, the call goes to the inventory's item
    /// part; given a cell, it goes to ItemHandling, which updates the count, or destroys the cell
    /// if none is left and it isn't in the full-screen inventory.
    /// </summary>
    public void RefreshEquipmentInInventory(QVMainItem item) => inventory.items.RefreshEquipmentInInventory(item);
    public void RefreshEquipmentInInventory(EquipmentInventoryItem cell) =>
        Home.items.RefreshEquipmentInInventory(cell);
    public void UpdateOrRefreshFullInventory(List<EquipmentInventoryItem>? sortedItems = null) =>
        inventory.items.UpdateOrRefreshFullInventory(sortedItems);

    /// <summary>
    /// Opening the submenu also drops the current selection and whatever is attached to the mouse,
    /// as opening an item's options does in ItemHandling.
    /// </summary>
    public void ShowResourceSubMenu(int type)
    {
        resourcePanel.ShowResourceSubMenu(type);
        Deselect(selectedObject);
        ClearMouseAttachments();
    }

    public void ResourceSubMenuButtonClicked() => resources.ResourceSubMenuButtonClicked();
    public void ResourceSubMenuCollectButtonClicked() => resources.ResourceSubMenuCollectButtonClicked();
    /// <summary>
    /// The end action may be null, and MainSceneController.CollectAllResources passes it so.
    /// </summary>
    public void CollectAllResources(Action? endAction, bool animate, bool serverCall) =>
        resources.CollectAllResources(endAction, animate, serverCall);
    public void DeactivateAllMenus() => resources.DeactivateAllMenus();

    /// <summary>
    /// Refreshes resources, achievements, the rearm check and the power text, but neither the
    /// status panel nor the inventory. Use UpdateAllResourcePanels if those have changed.
    /// </summary>
    public void UpdateUI()
    {
        ResourcePanel.UpdateAllResourcePanels();
        resourcePanel.UpdateResourceSubMenu();
        notices.UpdateCompletedAchievements();
        CheckResearches();
        UpdatePowerText();
    }

    /// <summary>
    /// The widest refresh: the true passed here becomes the refresh flag for items, crew and rooms
    /// alike.
    /// </summary>
    public void UpdateAllResourcePanels() => UpdateAllResourcePanels(refreshInventory: true);

    /// <summary>Refreshes the bars, the counters, the power score and, if requested, the inventory.</summary>
    public void UpdateAllResourcePanels(bool refreshInventory)
    {
        // Four arguments select the overload below, so this doesn't call itself. With
        // refreshInventory false, the three part flags are false but the inventory is still
        // called, with fullScreenInv true.
        UpdateAllResourcePanels(refreshInventory, refreshInventory, refreshInventory, fullScreenInv: true);
        UpdatePowerText();
    }

    /// <summary>Does the same without the power score, and with a choice for each part of the inventory.</summary>
    public void UpdateAllResourcePanels(bool refreshItemInventory, bool refreshCrewInventory, bool refreshRoomInventory,
        bool fullScreenInv)
    {
        // Callers that use this overload directly have to call UpdatePowerText themselves if power
        // may have changed.
        UpdateStatusPanel();
        ResourcePanel.UpdateAllResourcePanels();
        resourcePanel.UpdateResourceSubMenu();
        UpdateInventories(refreshItemInventory, refreshCrewInventory, refreshRoomInventory, fullScreenInv);
    }

    /// <summary>
    /// The narrowest refresh: submenu, status panel, inventory and power text stay as they are.
    /// </summary>
    public void UpdateResourcePanel() => ResourcePanel.UpdateAllResourcePanels();
}
