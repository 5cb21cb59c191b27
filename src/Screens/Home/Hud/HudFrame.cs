using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Starts the home scene's display, keeps it up to date, and dims it behind menus.</summary>
public sealed partial class HudFrame : HomePart
{
    private const float FadeTime = 0.5f, ResourceSeconds = 2;

    /// <summary>The height of what is shown below the status bars.</summary>
    private const float Notices = 22;
    private const int FramesForStatus = 60;
    private const float CountersAtHome = -53, CountersOnMap = -97;

    /// <summary>Frames since the status was last shown.</summary>
    private int _scheduleUpdateStatusDelay;

    /// <summary>The whole display is set up.</summary>
    public bool uiReady { get; private set; }

    /// <summary>Times are shown below the status bars.</summary>
    public bool HasNotices { get; private set; }

    private static QVMainShip? Ship => ShipManager.Instance.PlayerShip;

    /// <summary>Called when ship and background are there.</summary>
    public void InitializeUI()
    {
        Hud.DressButtons();
        Hud.notices.CheckStationLogin();
        Hud.notices.CheckRearm();
        uiReady = true;
    }

    public void CheckUIReady() => Run(ShowWhenReady());

    /// <summary>The player may begin: a link from outside is followed, or the news is shown.</summary>
    public void InitComplete()
    {
        uiReady = true;
        var links = DeepLinkManager.Instance;
        if (links.checkDeepLink && Ship?.ShipDesign?.ShipLevel >= Constant.MinShipLevelForSeason)
        {
            links.checkDeepLink = false;
            Hud.CheckDeepLink();
        }
        else Hud.login.ShowAnnouncementsMenuPanel();
    }

    /// <summary>Called once a frame.</summary>
    public void UpdateEx()
    {
        _scheduleUpdateStatusDelay++;
        if (_scheduleUpdateStatusDelay < FramesForStatus) return;
        _scheduleUpdateStatusDelay = 0;
        UpdateStatus();
    }

    public void UpdateStatusPanel()
    {
        if (Ship is not { } ship) return;
        Hud.energyPanel.InitBar(StatusBarPanel.BarType.Energy, ship.MaxPower);
        Hud.hpPanel.InitBar(StatusBarPanel.BarType.Hull, (int)(ship.MaxHp / 100));
        var shield = (int)ship.MaxShield;
        Hud.shieldPanel.Object.Active = shield >= 1;
        if (shield >= 1) Hud.shieldPanel.InitBar(StatusBarPanel.BarType.Shield, (int)Math.Ceiling(shield / 100.0));
        UpdateStatus();
    }

    public void UpdateStatus()
    {
        var hull = Hud.ShipCurrentHP;
        Hud.hpPanel.UpdateBar((int)Math.Ceiling(hull),
            Math.Max(0, Math.Round(hull, 1)).ToString(LocalizationStringExtension.NumberCulture), dividerValue: 0);
        var isDamaged = RoomRefill.RepairTimeLeft > 0;
        Hud.hpRepairIcon.Object.Active = isDamaged;
        if (isDamaged) Hud.shipRepairTimerText.Text = SharedManager.ConvertTimeToString(RoomRefill.RepairTimeLeft);
        double? untilShip = Ship is { UpgradeShipDesign: not null } ship
            ? ship.UpgradeSecondsLeft(UserManager.Instance.user, SharedManager.CurrentTime())
            : null;
        if (untilShip <= 0) EndUpgradeOnMap();
        // From afar the ship's own timer is seen below its closed hull.
        var newShip = Home.playerShipEntity is { IsClosed: false } ? untilShip ?? 0 : 0;
        Hud.shipUpgradePanel.Active = newShip > 0;
        if (newShip > 0) Hud.shipUpgradeText.Text = SharedManager.ConvertTimeToString((int)Math.Ceiling(newShip));
        HasNotices = isDamaged || newShip > 0 || Hud.immunityPanel.Active;
        if (Home.view.Object.ActiveInScene) Home.view.GiveWay(HasNotices ? Notices : 0);
    }

    /// <summary>
    /// At home the timer below the hull ends the upgrade, but it sleeps while the map is open. A search for an opponent
    /// isn't interrupted, since the game restarts with the new ship.
    /// </summary>
    private static void EndUpgradeOnMap()
    {
        if (HomeScene.currentMainSceneState == MainSceneState.GalaxyMap
                && GalaxySceneView.Instance.OrNull()?.matches.IsUnderWay != true && !SharedManager.IsChangingScene)
            Home.ships.ShipUpgradeComplete();
    }

    public void UpdateInfoPanel()
    {
        var user = UserManager.Instance.user;
        Hud.UpdatePlayerInfo();
        Hud.UpdatePowerText();
        Hud.leagueIcon.SetImageSprite(user.QvLeague?.LogoSprite);
        Hud.leagueText.Text = user.QvLeague?.LeagueName ?? "";
        Hud.trophyText.Text = user.Trophy.ToString(CultureInfo.InvariantCulture);
        Hud.battleButton.UpdateDisplay();
        Hud.allianceButton.Active = user.AllianceId != 0;
        if (user.AllianceId != 0)
        {
            Hud.allianceIcon.ShowBadge(user.AllianceSprite);
            PusherManager.Instance.SubscribeToChannel(PusherManager.PusherChannelType.Alliance, "message");
        }
        else PusherManager.Instance.UnsubscribeFromChannel(PusherManager.PusherChannelType.Alliance);
    }

    /// <summary>Puts the shade behind the top panel, or takes it away and sets the scene free.</summary>
    public void UIMenuVisible(bool isVisible, UIMenuEvent menuEvent, MenuPanel? panel)
    {
        Hud.greyScreen.Follow(isVisible, menuEvent, panel);
        Hud.HideInventoryCompletely(isVisible && MenuPanelController.ShouldHideInventory);
        if (!isVisible) AllowMainSceneUpdate();
        else if (Hud.resourcePanel.IsSubMenuOpen) Hud.resourcePanel.CloseResourceSubMenu();
    }

    /// <summary>The scene is free again after a menu or a drag.</summary>
    public void AllowMainSceneUpdate()
    {
        HomeScene.mouseDragging = false;
        Home.ignorePanning = true;
        MenuPanelController.AllowMenuPanelOpening = true;
        Hud.resourcePanel.DeactivateInvisibleScreen();
        Hud.selectionBlocker.Active = false;
        MainSceneUIManager.selectedRoom.OrNull()?.CheckNotifications();
    }

    public void HandleEscapeButtonPress()
    {
        foreach (var part in World.Current.FindAll<HomePart>())
        {
            if (part.PutBack()) return;
        }
        if (Hud.resourcePanel.IsSubMenuOpen) Hud.resourcePanel.ResourceSubMenuCloseButtonClicked();
        else if (Hud.selectedObject.IsAlive()) Hud.Deselect(Hud.selectedObject);
        else if (Hud.inventory.IsOpen) Hud.HideInventory();
        else AlertController.ShowQuitDialog();
    }

    /// <summary>Hides everything but menus while the ship is being painted.</summary>
    public void SetNonMenuPanelUIState(bool show)
    {
        Hud.resourcePanel.SetFrameUIState(show);
        Hud.SetInventoryEnable(show);
        foreach (var part in (SceneObject[])
            [
                Hud.statsPanel, Hud.timeChips, Hud.playerInfoPanel.Object, Hud.inventory.inventoryPanel
            ])
            Show(part, show, FadeTime);
        ShowButtons(show, FadeTime);
    }

    /// <summary>
    /// Shows or hides the buttons that lead elsewhere. They are hidden while the player places a room or paints the
    /// ship.
    /// </summary>
    public static void ShowButtons(bool show, double time = 0.15)
    {
        foreach (var part in (SceneObject[])[Hud.topRightUIFrame, Hud.bottomRightFrame, .. Hud.offers])
            Show(part, show, time);
    }

    /// <summary>
    /// Over the galaxy map, the display keeps only its corners. What is hidden keeps running, so its tasks needn't be
    /// restarted.
    /// </summary>
    public void ShowForMap(bool isMap)
    {
        // Repairs and constructions belong to the ship, which the map hides.
        foreach (var part in Hud.shipParts.Append(Hud.timeChips))
        {
            var group = part.GetOrAdd<OpacityGroup>();
            group.Alpha = isMap ? 0 : 1;
            group.Interactable = !isMap;
            group.CatchesPointer = !isMap;
        }
        var counters = Hud.resourcePanel.Object;
        counters.AnchoredPosition = counters.AnchoredPosition with { Y = isMap ? CountersOnMap : CountersAtHome };
        counters.Active = true;
        Hud.resourcePanel.CloseResourceSubMenu();
        Hud.resourcePanel.DeactivateInvisibleScreen();
    }

    public void ShowCounters(bool isShown) => Hud.resourcePanel.Object.Active = isShown;

    public void SetUIState(bool isUsable) => Hud.uiLayer.GetOrAdd<OpacityGroup>().Interactable = isUsable;

    public void CheckUILayerEnable()
    {
        if (TutorialManager.TutorialUIUnlocked) SetUIState(isUsable: true);
    }

    public void UpdateTopRightLeaguePlayerInfoRankChanged(QVLeague league, bool isUp) =>
        Hud.leaguePlayerInfo.UpdateUI(league, isUp);

    protected override void OnCreated()
    {
        HomeScene.mouseDragging = false;
        HomeScene.mouseAttached = false;
        HomeScene.animatingResources = 0;
        UserManager.Instance.Refreshed.Add(this, () =>
        {
            if (uiReady) UpdateInfoPanel();
        });
    }

    private static void Show(SceneObject part, bool show, double time)
    {
        var group = part.GetOrAdd<OpacityGroup>();
        group.Interactable = show;
        group.CatchesPointer = show;
        group.FadeTo(show ? 1 : 0, time);
    }

    private IEnumerator<Wait> ShowWhenReady()
    {
        yield return Wait.Until(() => uiReady);
        DisplayUI();
        yield return Wait.Until(static () => TutorialManager.TutorialUIUnlocked);
        SetUIState(isUsable: true);
        if (HomeScene.returnToGalaxyView)
        {
            HomeScene.returnToGalaxyView = false;
            if (Configuration.GalaxyMapIsEnabled)
            {
                if (!TutorialManager.tutorialing) Hud.menus.ShowGalaxyScene();
                yield return Wait.Seconds(FadeTime);
            }
            AlertController.ToggleTransitionScreen(show: false);
        }
        if (HomeScene.seeksWeapon)
        {
            HomeScene.seeksWeapon = false;
            ShipReadiness.OpenShop();
        }
        HomeScene.GoBack();
        Hud.notices.CheckActiveBattlePass();
        while (true)
        {
            yield return Wait.Seconds(ResourceSeconds);
            if (HomeScene.animatingResources < 1) ResourcePanel.UpdateAllResourcePanels();
        }
    }

    private void DisplayUI()
    {
        UpdateInfoPanel();
        Hud.notices.UpdateCompletedAchievements();
        Hud.UpdateAllResourcePanels(refreshItemInventory: true, refreshCrewInventory: !UserManager.stationLogin,
            refreshRoomInventory: true, fullScreenInv: true);
        Hud.notices.UpdateMessageCounts();
        if (Ship?.ImmunityTimeRemaining > 0) Hud.StartScheduleImmunityTimer();
        Hud.notices.CheckNewTasksAmount();
        Hud.notices.Run(Hud.notices.GuideCoRoutine());
        var layer = Hud.uiLayer.GetOrAdd<OpacityGroup>();
        layer.Alpha = 0;
        layer.FadeTo(1, FadeTime);
    }
}
