using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>What the buttons of the home scene open.</summary>
public sealed partial class HudMenus : HomePart
{
    private bool galaxyButtonDisabled;

    public void OpenPanel(string name)
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        OpenMenuPanel(name);
    }

    /// <summary>Opens a panel, and ends the selection.</summary>
    public SceneObject? OpenMenuPanel(string name, Action<SceneObject?>? action = null)
    {
        var panel = MenuPanelController.OpenMenuPanel(name, Home.GetMenuPanel());
        ClearSelection();
        action?.Invoke(panel);
        return panel;
    }

    /// <summary>Opens the chat at the gift that the button shows, or otherwise at what its number counts.</summary>
    public void ChatButtonClicked() =>
        OpenChat(Hud.notices.ShowsGift || Hud.messageLine.ShowsGift, static chat => chat.ShowUnread());

    /// <summary>Opens the chat where the message was written.</summary>
    public void MessageLineClicked() => OpenChat(Hud.messageLine.ShowsGift, static _ => false);

    /// <param name="showPlace">
    /// Returns whether it found a place to show; otherwise the chat opens where the newest message was written.
    /// </param>
    private void OpenChat(bool leadsToGift, Func<ChatMenuPanel, bool> showPlace)
    {
        Hud.notices.RefreshGiftMessageUI(enable: false);
        OpenPanel("ChatMenuPanel");
        if (MenuPanelController.GetOpenMenuPanelOfType<ChatMenuPanel>() is not { } chat) return;
        if (leadsToGift) chat.ShowTab((int)ChatMenuTab.Alliance, playSound: false);
        else if (!showPlace(chat) && Hud.messageLine.ShownMessage is { } news) chat.ShowTalkOf(news);
    }

    /// <summary>Servers can ask for a shop with tabs. The game has no template for it so far.</summary>
    public void ShopButtonClicked() =>
        OpenPanel(FeatureHelper.ShouldEnableFeature(FeatureHelper.FeatureFlag.FeatureFlagShopTopbar)
                && MenuPanelController.Exists("ShopTabbedMenuPanel")
            ? "ShopTabbedMenuPanel"
            : "ShopMenuPanel");
    public void TrophyButtonClicked() => OpenLadder(LadderMenuTab.Starlog);
    public void TasksButtonClicked() => OpenLadder(LadderMenuTab.Tasks);

    /// <summary>
    /// Leads from the fleet's starbase back to the player's own ship. Elsewhere it opens the missions, but there the
    /// button is hidden.
    /// </summary>
    public void MissionButtonClicked()
    {
        if (!UserManager.stationLogin)
        {
            OpenPanel("MissionsMenuPanel");
            return;
        }
        UserManager.stationLogin = false;
        UserManager.OriginalQvUser = null;
        Home.GoToScene(nameof(GameSceneName.LoadingScene));
    }

    /// <summary>
    /// Looks for an opponent with about as many trophies as the player. Legends first see how their day stands.
    /// </summary>
    public void BattleButtonClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        if (PvPButtonPanel.IsLegendary)
            OpenMenuPanel("LegendaryPvPMenuPanel",
                static panel => panel.OrNull()?.Get<LegendaryPvPMenuPanel>()?.pvpAction = MatchStart.Search);
        else ShipReadiness.AskArmed(() => MatchStart.Afford(Object, MatchStart.Search));
    }

    /// <summary>Works again once the player is back.</summary>
    public void EnableGalaxyButton() => galaxyButtonDisabled = false;

    public void GalaxyButtonClicked()
    {
        if (galaxyButtonDisabled) return;
        Hud.HideInventory();
        galaxyButtonDisabled = true;
        SoundManager.Instance.PlaySound("Click.ogg");
        ShowGalaxyScene();
    }

    public void ShowGalaxyScene()
    {
        Hud.frame.SetUIState(isUsable: false);
        GalaxyTransitionController.Instance!.ToggleTransition();
    }

    public void ShowOptionsMenu() => OpenPanel("OptionsMenuPanel");

    public void ShowDonationMenu() => OpenMenuPanel("DonationMenuPanel");
    public void ShowResearchMenu() => Hud.roomMenus.ShowResearchMenu();
    public void ShowAIMenu() => Home.selection.Open("AIMenuPanel");

    public void ShowAllianceMenu() => AllianceMenuPanel.Open(UserManager.Instance.user.AllianceId);

    public void ShowAllianceCouncilMenu() => Home.selection.Open("AllianceCouncilMenuPanel");

    public void OpenAllianceRequestMenu()
    {
        if (!UserManager.stationLogin) Home.selection.Open("AllianceRequestMenuPanel");
        else AlertController.ShowAlert("Crew".Translate(),
            "You can deploy donated crews from your Inventory.".Translate(), closeAction: Hud.ShowCharacterInventory);
    }

    public void OpenShipColorPickerMenu() => OpenMenuPanel("ShipColorPickerPanel");
    public void OpenLeagueMenu() => OpenPanel("LeagueMenuPanel");
    public void OnClickWikiManual() => SharedManager.OpenWebSite("/Wiki");

    /// <param name="delay">Unused: the bank opens at once.</param>
    public void OpenBankMenu(float delay)
    {
        ClearSelection();
        Hud.DeactivateAllMenus();
        Hud.selectionBlocker.Active = false;
        OpenMenuPanel("BankMenuPanel");
    }

    /// <summary>Opens the shop where crew is hired.</summary>
    public static void Recruit() =>
        Hud.OpenMenuPanel("ShopMenuPanel", static shop => shop?.Get<ShopMenuPanel>()?.OpenCrewsSubMenu());

    /// <summary>Opens the chat's market.</summary>
    public static void Trade() =>
        MenuPanelController.Open<ChatMenuPanel>(static chat => chat.SetCurrentTab(ChatMenuTab.Market));

    /// <summary>Opens the season, but not before its button was introduced.</summary>
    public void HeadquartersButtonClicked()
    {
        if (BPFirstTimeController.HasActive()) OpenHeadquarters();
    }

    /// <summary>Opens the season's pass, once its pictures are there.</summary>
    public void OpenHeadquarters()
    {
        var button = Hud.headquartersButton.Get<Button>()!;
        button.Interactable = false;
        BPPanelController.Open(() => button.Interactable = true);
    }

    /// <summary>Attacks another fleet's starbase, once a day.</summary>
    public void RaidAlliance(QVAlliance fleet) => ShipReadiness.AskArmed(() => MatchStart.StartRaidBattle(fleet));

    /// <summary>Looks at the player's fleet's starbase from outside.</summary>
    public void VisitStarbaseClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        AlertController.ShowOptionPanel("Visit Starbase".Translate(),
            "Do you want to visit your Fleet's Starbase?".Translate(), AllianceStationMenuPanel.Visit);
    }

    /// <summary>Players who have opened the ladder know of the new tasks, so the notice goes.</summary>
    public void OpenLadder(LadderMenuTab tab)
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        LadderMenuPanel.Open(tab);
        Hud.newTasksPanel.Active = false;
    }

    private static void ClearSelection()
    {
        Hud.Deselect(Hud.selectedObject);
        Hud.ClearMouseAttachments();
    }
}
