/*
 * Keeps the home scene's counters, highlights and button visibility in line with what the managers
 * hold. While the part is enabled, the delegates joined in OnEnabled call the refresh methods,
 * which work their numbers out afresh from the managers instead of adding up changes. Message
 * fetches reach the same refresh through the handler that Counted builds. The immunity countdown
 * and the panel of new tasks run on their own timing, and OnDisabled leaves the delegates again.
 */
using System.Globalization;
using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Numbers on the buttons, and notices that come and go.</summary>
public sealed partial class HudNotices : HomePart
{
    /// <summary>With more letters than this, the number on the chat button ends with a plus.</summary>
    private const int MaxLetters = 25;
    /// <summary>
    /// TasksAway is the horizontal offset at which the panel of new tasks is slid out; 0 is its
    /// resting place.
    /// </summary>
    private const float BeatTime = 0.5f, TasksAway = 160;
    /// <summary>
    /// Only rooms of these categories count towards the number on the shop button.
    /// </summary>
    private static readonly CategoryType[] Shelves =
    [
        CategoryType.Weapon, CategoryType.Superweapon, CategoryType.Defence, CategoryType.Support,
        CategoryType.Resources
    ];

    /// <summary>
    /// The running countdown, kept so that a restart can stop it.
    /// </summary>
    private GameTask? _scheduleImmunity;

    /// <summary>
    /// Surprise missions alone don't count as available.
    /// </summary>
    public static bool HasSinglePlayMissionsAvailable() => MissionManager.Instance.GetAllValidMissions()
        .Exists(static mission => mission.MissionType != MissionDesignType.Surprise);

    private static QVMainShip? Ship => ShipManager.Instance.PlayerShip;

    /// <summary>
    /// The three fetches are independent. Each one refreshes the total when it succeeds, so the
    /// number can change in steps.
    /// </summary>
    public void UpdateMessageCounts()
    {
        UpdateInboxMessageAvailable();
        UpdatePrivateMessageAvailable();
        UpdateAnnouncementMessageAvailable();
    }

    public void UpdateInboxMessageAvailable() =>
        MessageManager.Instance.FetchInboxMessages(Object, Counted(nameof(UpdateInboxMessageAvailable)));
    public void UpdatePrivateMessageAvailable() =>
        MessageManager.Instance.FetchPrivateMessages(Object, Counted(nameof(UpdatePrivateMessageAvailable)));
    /// <summary>
    /// Announcements also lead to a new look for a fleet gift, which runs before the number is
    /// refreshed.
    /// </summary>
    public void UpdateAnnouncementMessageAvailable() => MessageManager.Instance.FetchAnnouncementMessages(Object,
        Counted(nameof(UpdateAnnouncementMessageAvailable), () => RefreshGiftMessageUI(enable: true)));

    /// <summary>
    /// The number sums four counts, but the plus depends on the inbox letters alone: 26 letters and
    /// 4 private messages give 30 with a plus, while 3 letters and 40 private messages give 43
    /// without one.
    /// </summary>
    public void RefreshNewAvailableMessageUI()
    {
        var letters = MessageManager.GetInboxMessages();
        Hud.newMessagesIcon.Show(letters + MessageManager.GetFriendRequests() + MessageManager.GetPrivateMessages()
            + MessageManager.GetAnnouncementMessages(), letters > MaxLetters);
    }

    /// <summary>Only messages that the server has pushed are news.</summary>
    public void NewMessageReceived(QVMessage message, bool pusher)
    {
        if (!pusher) return;
        if (message.ActivityType == ActivityType.Gift) RefreshGiftMessageUI(enable: true);
        RefreshNewAvailableMessageUI();
    }

    /// <summary>The chat button announces a gift to the fleet.</summary>
    public bool ShowsGift { get; private set; }

    /// <summary>The chat button shines while a gift to the fleet is waiting.</summary>
    public void RefreshGiftMessageUI(bool enable)
    {
        // Passing false puts the highlight out although the gift may still be there, and a later
        // call with true brings it back. HudMenus.OpenChat does this as the chat opens, and works
        // out whether to lead to the gift beforehand, because ShowsGift is false afterwards.
        var waits = MessageManager.HasFleetGiftMessage(out var gift) && enable;
        ShowsGift = waits;
        // The line gets the gift marked as pushed, even if a fetch or a list brought it.
        if (waits) Hud.messageLine.NewMessageReceived(gift, isPusher: true);
        Hud.fleetGiftEffect.Active = waits;
        Hud.messageButton.Get<Image>().SetImageSprite(
            SpriteDesign.ByKey(waits ? "ButtonMessageHighlight" : "buttonMessage"), nativeSize: false,
            ImageKind.Sliced);
        Hud.messageIcon.SetImageSprite(Sprites.Current.Find(waits ? "icon.gift" : "icon.chat"));
    }

    /// <summary>
    /// The trophy's number includes the attacks that also have their own icon: 2 achievements, 3
    /// unseen attacks and 4 tasks show 9 there and 3 on the attacks.
    /// </summary>
    public void UpdateCompletedAchievements()
    {
        // Comes before the return because the pulses have a starbase case too, while the numbers
        // below keep their last value there.
        CheckAchievementRewardsNotification();
        if (UserManager.stationLogin) return;
        var attacks = BattleManager.Instance.GetUnseenStarlogBattles().Count;
        Hud.unseenBattlesIcon.Show(attacks);
        Hud.availableAchievementsIcon.Show(AchievementManager.GetNumberOfCollectableAchievements() + attacks
            + TaskManager.GetAllObjectiveTasks().Count);
    }

    /// <summary>
    /// The trophy pulses while a reward is waiting behind it, Vorazir while something is on offer, and aboard a
    /// starbase the supplies that it lives on.
    /// </summary>
    public void CheckAchievementRewardsNotification()
    {
        // Each icon is told either way, so that a pulse also stops once its reason is gone.
        Beat(Hud.trophyIcon, !UserManager.stationLogin && AchievementManager.GetNumberOfCollectableAchievements() > 0);
        Beat(Hud.resourcePanel.vorazirPanel.icon, !UserManager.stationLogin && HasOffer);
        Beat(Hud.resourcePanel.supplyPanel.icon, UserManager.stationLogin);
    }

    /// <summary>
    /// A sale or a daily promotion is enough by itself. A special promotion counts only if its
    /// flags contain the ShowSplash bit.
    /// </summary>
    private static bool HasOffer
    {
        get
        {
            var offers = PromotionManager.Instance;
            if (Configuration.ShouldShowVorazirSale() || offers.GetValidDailySalePromotion() != null) return true;
            return offers.GetValidSpecialPromotion() is { } special
                && (special.Flags & (int)PromotionDesignFlag.ShowSplash) != 0;
        }
    }

    /// <summary>Shows how many rooms could be built now, even in the open shop.</summary>
    public void UpdateShopAvailablePurchases()
    {
        // Adds up the shelves, so 2, 0, 1, 3 and 0 rooms show 6. Without a ship the number is 0.
        Hud.shopAvailablePurchasesIcon.Show(
            Ship is { } ship ? Shelves.Sum(shelf => RoomManager.GetNumberOfRoomsAvailableToPurchase(shelf, ship)) : 0);
        MenuPanelController.GetOpenMenuPanelOfType<ShopMenuPanel>()?.UpdateShopAvailablePurchases();
    }

    /// <summary>Shows how many tasks have come since the player last looked.</summary>
    public void CheckNewTasksAmount()
    {
        // With nothing stored the origin date is used, and a text that can't be read gives the
        // earliest possible date, so a bad setting makes tasks count as new instead of throwing.
        var seen = DateTime.TryParse(Preferences.Current.GetString(PlayerPreferences.TasksSeen,
                    XmlValues.OriginDate.ToString("s", CultureInfo.InvariantCulture)),
                CultureInfo.InvariantCulture, out var date)
            ? date
            : default;
        // Tasks here must have a design. One that became available exactly at the stored time is
        // not new.
        var count = TaskManager.GetAllObjectiveTasks().Count(task => task.TaskDesign!.AvailableFrom > seen);
        Hud.newTasksAmountText.Text = "New tasks: {0}".Filled(count);
        if (count < 1) return;
        // The slide starts from the current offset, so the panel has to be put outside first.
        Hud.newTasksPanel.DrawOffset.Place = new Vector2(TasksAway, 0);
        SlideTasks(isIn: true);
        // If the ladder was opened in the meantime, the panel is already inactive and this slide
        // simply ends that way again.
        Motion.After(this, seconds: 10, () => SlideTasks(isIn: false));
    }

    /// <summary>Slides the panel of new tasks in from the window's edge, or back.</summary>
    private void SlideTasks(bool isIn)
    {
        // The panel must be active before it slides in and may be switched off only after it has
        // slid out, or the movement would not be seen. The offset goes from 160 to 0 or back,
        // rounded to whole steps.
        var (panel, drawn) = (Hud.newTasksPanel, Hud.newTasksPanel.DrawOffset);
        if (isIn) panel.Active = true;
        Tweens.Current.Animate(this, "tasks", () => drawn.Place.X, x => drawn.Place = new Vector2(MathF.Round(x), 0),
            isIn ? 0 : TasksAway, length: 0.2).With(isIn ? Ease.QuadOut : Ease.QuadIn).Then(() =>
        {
            if (!isIn) panel.Active = false;
        });
    }

    /// <summary>
    /// Shows the button that rebuilds all ammunition when there is something to rebuild, and returns whether there is.
    /// </summary>
    public bool CheckRearm()
    {
        var research = ResearchManager.GetHighestCompletedResearchOfType(ResearchDesignType.CollectAll);
        // Missing research, a missing design or a missing ship all compare as false and hide the
        // button. An argument of exactly 1 is not enough.
        var isUseful = research?.ResearchDesign?.Argument > 1 && Ship?.IsRearmAvailable() == true;
        Hud.rebuildAmmoButton.Active = isUseful;
        return isUseful;
    }

    /// <summary>
    /// Aboard the starbase one button leads back, and the map is for members who may move the starbase.
    /// </summary>
    public void CheckStationLogin()
    {
        Hud.missionButton.Active = UserManager.stationLogin;
        Hud.adminPanel.Active = UserManager.Instance.user.HasSpecialDebugAccess && FeatureManager.showDebugFeatures;
        // A starbase attacks nobody.
        Hud.eventsPreview.Active = !UserManager.stationLogin;
        Hud.battleButton.Object.Active = !UserManager.stationLogin;
        // Aboard the starbase the permission is read from OriginalQvUser, which HudMenus clears on
        // the way back. If it is null, the map stays hidden.
        Hud.galaxyButton.Active = UserManager.stationLogin
            ? UserManager.OriginalQvUser?.AlliancePermissions.canMoveStarbase == true
            : Configuration.GalaxyMapIsEnabled;
    }

    /// <summary>
    /// Stops an earlier countdown first. Otherwise two would write the same text, and the older one
    /// could hide the panel while the newer still runs.
    /// </summary>
    public void StartScheduleImmunityTimer()
    {
        _scheduleImmunity?.Stop();
        _scheduleImmunity = Run(ScheduleImmunityTimer());
    }

    public void ShowImmunityInfoPopup() => AlertController.ShowAlert("Immunity".Translate(),
        "You are currently under Immunity and you can't be attacked through PvP battles. This does not prevent Revenge attacks.".Translate());

    /// <summary>The season is for players with some experience, and not for starbases.</summary>
    public void CheckActiveBattlePass()
    {
        Hud.headquartersButton.Object.Active = BPHeadquartersButton.LeadsAnywhere;
        if (Hud.headquartersButton.Object.Active) Hud.headquartersButton.Get<BPFirstTimeController>()!.Begin();
    }

    public void UpdateHeadquartersCounterText() => Hud.headquartersButton.UpdateCollectibleCounter();

    /// <summary>
    /// Most handlers are registered under this object, which lets RemoveFor drop even the lambdas.
    /// The rearm delegate has no such owner and needs a named method for its removal. A
    /// subscription added here needs its counterpart in OnDisabled.
    /// </summary>
    protected override void OnEnabled()
    {
        MessageManager.newMessageDelegate.Add(this, news => NewMessageReceived(news.Message, news.IsPusher));
        FriendsChatTab.friendChatTabUpdate.Add(this, RefreshNewAvailableMessageUI);
        // Messages that were missed while the connection was down come as lists, not one by one.
        MessageManager.newFriendDelegate.Add(this, _ => RefreshNewAvailableMessageUI());
        MessageManager.messagesUpdatedDelegate.Add(this, type =>
        {
            // Only alliance messages can change the gift, but the number is refreshed for every
            // type.
            if (type == MessageType.Alliance) RefreshGiftMessageUI(enable: true);
            RefreshNewAvailableMessageUI();
        });
        RoomManager.Instance.rearmCompleteDelegate += RearmComplete;
        AchievementManager.Instance.OnAchievementUpdate.Add(this, UpdateCompletedAchievements);
        BattleManager.Instance.PvPBattlesUpdateDel.Add(this, UpdateCompletedAchievements);
        TaskManager.Instance.taskUpdatedDelegate.Add(this, _ =>
        {
            UpdateCompletedAchievements();
            Hud.battleButton.UpdateDisplay();
        });
    }

    protected override void OnDisabled()
    {
        MessageManager.newMessageDelegate.RemoveFor(this);
        FriendsChatTab.friendChatTabUpdate.RemoveFor(this);
        MessageManager.newFriendDelegate.RemoveFor(this);
        MessageManager.messagesUpdatedDelegate.RemoveFor(this);
        // Instance is read only if the manager still exists when this part is disabled.
        if (AchievementManager.HasInstance) AchievementManager.Instance.OnAchievementUpdate.RemoveFor(this);
        if (BattleManager.HasInstance) BattleManager.Instance.PvPBattlesUpdateDel.RemoveFor(this);
        if (TaskManager.HasInstance) TaskManager.Instance.taskUpdatedDelegate.RemoveFor(this);
        if (RoomManager.HasInstance) RoomManager.Instance.rearmCompleteDelegate -= RearmComplete;
    }

    /// <summary>
    /// The animator is added the first time an icon pulses; stopping doesn't add one to an icon
    /// that never did.
    /// </summary>
    private static void Beat(Image icon, bool beats)
    {
        if (beats) icon.Object.GetOrAdd<PunchAnimator>().StartAnimation(BeatTime);
        else icon.Get<PunchAnimator>()?.StopAnimation();
    }

    /// <summary>
    /// Refreshes what shows ammunition: the item cells, the notices on the player's rooms, the
    /// rebuild button and the resources. The button is checked again because there may be nothing
    /// left to rebuild.
    /// </summary>
    private void RearmComplete(List<QVMainRoom> rooms, List<QVMainItem> items)
    {
        items.ForEach(Hud.RefreshEquipmentInInventory);
        foreach (var entity in IHomeScene.Current?.playerShipEntity.OrNull()?.roomEntities ?? [])
            entity.CheckNotifications();
        CheckRearm();
        ResourcePanel.UpdateAllResourcePanels();
    }

    private IEnumerator<Wait> ScheduleImmunityTimer()
    {
        Hud.immunityPanel.Active = true;
        // The remaining time is read anew each second and not counted down here, so a change in
        // the ship's immunity shows at the next step. No ship or no time left ends the loop.
        while (Ship?.ImmunityTimeRemaining is > 0 and var left)
        {
            Hud.immunityText.Text = SharedManager.ConvertTimeToString((int)left, TimeFormat.NoSuffix);
            yield return Wait.Seconds(1);
        }
        // Without immunity this is reached at once, and the panel switched on above goes after a
        // single frame.
        yield return Wait.Frame;
        Hud.immunityPanel.Active = false;
    }

    /// <summary>
    /// Builds the handler for a fetch. A failure is only logged under the given name and leaves the
    /// number as it was; after a success the extra step runs first and the number follows.
    /// </summary>
    private QVSDownloadCompletionHandler Counted(string name, Action? then = null) =>
        new(Object, (message, success, _, _) =>
        {
            if (!success)
            {
                Log.Info($"{name}: {message}");
                return;
            }
            then?.Invoke();
            RefreshNewAvailableMessageUI();
        });
}
