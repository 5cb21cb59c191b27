using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Short hints, each given once to an account when its subject comes up.</summary>
public static partial class TutorialTips
{
    public const string RemovedRooms =
        "TIP: Removed rooms are placed into the inventory. You can access these by tapping the room icon on the bottom left.";

    private static readonly Dictionary<TutorialTip, string> Tips = new()
    {
        [TutorialTip.Wall] = "Nice! By adding Armor blocks to your ship - any room adjacent to them will have their defence value increased!",
        [TutorialTip.Gas] = "Your ship will soon be able to extract Gas. Gas is a valuable resource used for research and advanced engineering.",
        [TutorialTip.Shield] =
            "Great! You've built a shield system! Your ship can now effectively defend against light energy weapons.",
        [TutorialTip.Missile] = "The missile room can manufacture and launch small to medium projectiles. Very effective against energy shields.",
        [TutorialTip.Research] =
            "You've built a science lab! You can now research new technologies and study any artifacts you discover.",
        [TutorialTip.Command] = "The command room is the nerve center of your ship. With it you can program offline AI commands for your rooms and characters!",
        [TutorialTip.AI] = "In the AI Panel you can compile battle AI logic for your rooms and crew. Commands are run in a topdown format.",
        [TutorialTip.Teleport] =
            "You've built a teleporter! You can now board enemy ships by dragging crew to enemy rooms or setting AI commands.",
        [TutorialTip.Condition] =
            "TIP: AI is created using Conditions and Actions. The action only runs when condition is satisfied. This is like the 'if' command in C.",
        [TutorialTip.Action] = "TIP: Use AI Actions to determine what to target, how much power to use, etc. Action only runs when condition is satisfied.",
        [TutorialTip.WelcomeGalaxyMap] =
            "Welcome to the galaxy map. You can try some missions at your current system or tap on a different system to travel there.",
        [TutorialTip.FirstTravel] = "This is a nearby system. You can tap travel to travel here.",
        [TutorialTip.FirstExploration] =
            "You have arrived at a new system! Our scanners will automatically explore for points of interest.",
        [TutorialTip.FirstTravelStarting] =
            "Your ship is travelling on a hyperspace pathway to another star system. Tap the PvP button to engage in PVP battles while travelling.",
        [TutorialTip.SystemInfrastructure] =
            "This is the Infrastructure details of this Star System. Here you can collect rewards from the various Infrastructure available in this star system. They can be invested or upgraded from the Starbase.",
        [TutorialTip.SystemDefenses] =
            "To assist with defending the Star System against enemy attacks, ships can be constructed or assigned to the system garrison, which will automatically participate in any Engagements initiated on this system.",
        [TutorialTip.JoinEngagement] =
            "Engagements are a special form of large scale battles between multiple ships from two opposing forces. Work with your allies to defeat the opponents to collect the spoils! Tap the info button for more information.",
        [TutorialTip.FleetWar] =
            "By controlling the Starbase, you can initiate an Invasion or Raid event for your Fleet on any unclaimed or enemy-controlled Star System.",
        [TutorialTip.ChatChannels] =
            "Public chat is localized to your selected language by default. You can switch to the Global channel to chat internationally if you wish.",
        [TutorialTip.RemoveRoom] = RemovedRooms,
        [TutorialTip.RemoveCrew] =
            "TIP: Unneeded crew are placed in inventory. You can access these crew again by tapping the crew button on bottom left.",
        [TutorialTip.DonateTroop] =
            "TIP: You can send troops to a fleet for 24h by dragging crew to the alliance room.",
        [TutorialTip.Tournament] =
            "Hi again Captain! You can now participate in Monthly Tournaments. Tap Tournament info to see prizes.",
        [TutorialTip.FleetCouncil] =
            "Do you currently feel lost? Do you find yourself in need of further guidance and assistance? Try joining an existing Fleet! Build a Fleet Council to gain access to a large and supportive community.",
        [TutorialTip.Account] =
            "TIP: If you ever want to restart the game, simply REGISTER your account and then tap New Account.",
        [TutorialTip.DropShip] = "TIP: Look! It's a Dropship! They deliver different goods to your Starship daily!",
        [TutorialTip.PaintShop] = "TIP: You can paint your ship in the Shipyard!",
        [TutorialTip.RepairReactor] =
            "TIP: One of your rooms has taken damage. You can drag a crew to the damaged room to repair it.",
        [TutorialTip.LoseImmunity] =
            "TIP: Your ship is currently protected by immunity. By engaging another captain in battle you will lose this protection.",
        [TutorialTip.RewardItem] =
            "You can purchase unique rewards from a special store by spending purchase and tournament Divo points. Tap this button to enter the Divo Store.",
        [TutorialTip.Gym] = "You've built a Gym! Crews residing in the gym can be trained using the train action.",
        [TutorialTip.HullDamage] =
            "TIP: You have destroyed a room! Any further damage to the same room will result in damage to the enemy Hull!",
        [TutorialTip.CrewOrder] =
            "You can give move orders to your crew by tapping it and then tapping the room you want the crew to move to.",
        [TutorialTip.SpecialAbility] =
            "You have a crew with a special ability available for use! Select the crew and then tap the special ability button to activate it.",
        [TutorialTip.DragCrewToTeleport] =
            "You can't board enemy ships with your crews yet. Please build a Teleport room first!",
        [TutorialTip.ManualCommand] =
            "Using a manual command will override and stop all existing AI commands running for this entity.",
        [TutorialTip.PowerAI] = "AI Commands with Actions that work with ship power will always run first before any other type of AI command, EXCEPT actions that work with weapon ammo.",
        [TutorialTip.AbilityAI] =
            "AI Commands with Actions that work with crew special abilities will always run last after any other type of AI command.",
        [TutorialTip.ItemAI] = "AI Commands with Actions that work with weapon ammo will always run first before any other type of AI command.",
        [TutorialTip.FactionWeapon] =
            "You've built a faction weapon! These weapons are unique to your chosen faction and cannot be built by other factions.",
        [TutorialTip.Starbase] =
            "The Starbase is a ship that is collaboratively controlled and managed by your Fleet. You will require specific fleet ranks to gain permission to perform certain actions.",
    };

    private static readonly Dictionary<RoomType, TutorialTip> RoomTips = new()
    {
        [RoomType.Wall] = TutorialTip.Wall, [RoomType.Gas] = TutorialTip.Gas, [RoomType.Shield] = TutorialTip.Shield,
        [RoomType.Missile] = TutorialTip.Missile, [RoomType.Research] = TutorialTip.Research,
        [RoomType.Command] = TutorialTip.Command, [RoomType.Teleport] = TutorialTip.Teleport,
        [RoomType.Training] = TutorialTip.Gym,
    };

    /// <summary>Seconds between two tips on rooms: several may have been finished overnight.</summary>
    private const double RoomTipInterval = 60;

    /// <summary>
    /// Seconds without anything to do before the guide speaks, and before a tap can be meant for her.
    /// </summary>
    private const double Rest = 1, TipSettling = 2;

    /// <summary>Rooms that were seen under construction and aren't explained yet.</summary>
    [PerSession(From = nameof(KeptRooms))] private static partial HashSet<int> newRooms { get; }

    /// <summary>When the guide last gave a tip herself. Those at the edge of the window don't count.</summary>
    [PerSession(Start = double.MinValue)] public static partial double LastTipTime { get; private set; }

    /// <summary>The time until which there is something new to see at home.</summary>
    [PerSession] private static partial double noTipsUntil { get; set; }

    /// <summary>
    /// What the player was looking at when a tip came up that is waiting for free hands; null without such a tip.
    /// </summary>
    [PerSession] private static partial View? awaited { get; set; }

    /// <summary>What the guide said last is a tip, not part of a lesson.</summary>
    [PerSession] public static partial bool isTutorialTip { get; internal set; }

    /// <summary>The player wants none.</summary>
    [PerSession] public static partial bool tipsSkipped { get; internal set; }

    /// <summary>The guide is giving a tip.</summary>
    public static bool showingTip => isTutorialTip && TutorialBlocker.blockersAreUp;

    /// <summary>
    /// Whether a tip can't be given now: it has already been given, or something else is being explained.
    /// </summary>
    public static bool CheckTutorialTip(TutorialTip tip) =>
        IsOver(tip) || GuideTip.IsShown || showingTip || IsTeaching || awaited != null && awaited == View.Now;

    /// <summary>The player won't see it any more.</summary>
    internal static bool IsOver(TutorialTip tip) => tipsSkipped || HasSkippedTips || IsGiven(tip)
        || tip == TutorialTip.Account && UserManager.Instance.user.HasUserRegisterAccount;

    /// <summary>
    /// The guide gives it as soon as the player's hands are free. If a clock is running, it appears at the edge at
    /// once.
    /// </summary>
    /// <param name="about">Once it is gone, there is nothing left to say.</param>
    public static void ShowTip(TutorialTip tip, SceneObject? about = null) => RunTutorialTip(tip, about, isLit: false);

    /// <param name="isLit">The object is lit and can be pressed.</param>
    public static void RunTutorialTip(TutorialTip tip, SceneObject? obj, bool isLit = true)
    {
        if (!Tips.TryGetValue(tip, out var text) || CheckTutorialTip(tip)) return;
        var view = View.Now;
        if (view is { Scene: not null, Edge: null })
        {
            awaited = view;
            TutorialManager.SetupTutorialCanvas().Run(ShowWhenIdle(tip, text, obj, isLit, view));
        }
        else if (view.Edge != null && !MenuPanelController.IsMenuPanelOpen && GuideTip.Show(text.Translate()))
            MarkGiven(Bit(tip));
    }

    /// <summary>Gives a tip once the player is idle, and never if another view is open by then.</summary>
    private static IEnumerator<Wait> ShowWhenIdle(TutorialTip tip, string text, SceneObject? obj, bool isLit, View view)
    {
        var timeLeft = Rest;
        while (timeLeft > 0 && view == View.Now)
        {
            yield return Wait.Frame;
            timeLeft = AreHandsFree ? timeLeft - Clock.Current.Delta : Rest;
        }
        if (awaited == view) awaited = null;
        var isAboutNothing = obj != null && !(obj.IsAlive() && obj.ActiveInScene);
        if (view != View.Now || IsOver(tip) || isAboutNothing) yield break;
        MarkGiven(Bit(tip));
        LastTipTime = Clock.Current.Steady;
        isTutorialTip = true;
        TutorialManager.SetupTutorialCanvas().RevealObject(text, isLit ? obj : null, yields: isLit);
        TutorialManager.Settle(TipSettling);
    }

    private static bool IsTeaching => TutorialManager.ScreenLock
        || TutorialManager.tutorialing && TutorialManager.currentStep < TutorialStep.MidBreak;

    /// <summary>
    /// The player isn't holding, typing, buying or waiting for anything, and there is nothing new to see.
    /// </summary>
    private static bool AreHandsFree => AlertController.IsInputAvailable && AlertController.GetTransitionProgress() <= 0
        && !SharedManager.IsChangingScene && !IsTeaching && !SimpleManager.IsAsking
        && !Input.Current.AnythingHeld && !HasUnsentText && !HomeScene.mouseAttached
        && (IHomeScene.Current?.gameReady ?? true) && Clock.Current.Steady >= noTipsUntil;

    /// <summary>An empty field, as in the chat, doesn't count: it is only waiting for the player.</summary>
    private static bool HasUnsentText =>
        PointerRouter.Current.Selected.OrNull()?.Get<InputField>() is { Text.Length: > 0 };

    /// <summary>What the player looks at.</summary>
    /// <param name="Edge">If a clock is running: the place for a tip that covers nothing.</param>
    private sealed record View(object? Scene, object? Panel, object? Cover, TipPlace? Edge)
    {
        public static View Now => new(GameController.CurrentSceneController, MenuPanelController.GetVisibleMenuPanel(),
            QVSInputManager.Cover, GameController.CurrentSceneController?.TipPlace);
    }

    public static void AskToSkipTips()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        AlertController.ShowOptionPanel("Skip All Tips".Translate(), "Are you sure?".Translate(), static () =>
        {
            SkipTips();
            GuideTip.Dismiss();
            if (showingTip) TutorialManager.HideTutorialElements();
        });
    }

    /// <summary>The player wants no more of them.</summary>
    public static void SkipTips()
    {
        tipsSkipped = true;
        // The starbase is logged in instead of the player, whose status can't be changed then.
        if (UserManager.stationLogin) MarkAllTipsGiven();
        else UserManager.Instance.SetUserStatusState(UserStatus.SkippedTips, isOn: true);
    }

    /// <summary>Marks all tips as given.</summary>
    public static void MarkAllTipsGiven() => MarkGiven(long.MaxValue);

    /// <summary>Says what a new room is good for. True if that was said before, or there is nothing to say.</summary>
    public static bool ExplainRoom(RoomDesign built)
    {
        if (TipOn(built) is not { } tip || IsGiven(tip)) return true;
        ShowTip(tip);
        return false;
    }

    private static TutorialTip? TipOn(RoomDesign room)
    {
        if (room.CategoryType == CategoryType.Superweapon) return TutorialTip.FactionWeapon;
        return RoomTips.TryGetValue(room.RoomType, out var tip) ? tip : null;
    }

    /// <summary>
    /// Called for each room at home, once a second: explains new rooms one by one. A room may have been finished while
    /// the player was elsewhere, and several at once.
    /// </summary>
    internal static void FollowRoom(QVRoom room)
    {
        if (room is { IsNew: true, Locked: false })
        {
            if (newRooms.Add(room.RoomId)) KeepRooms();
            return;
        }
        if (!newRooms.Contains(room.RoomId) || Clock.Current.Steady - LastTipTime < RoomTipInterval
                || MenuPanelController.IsMenuPanelOpen || room.RoomDesign is not { } built)
            return;
        var isOver = ExplainRoom(built);
        if (!isOver) return;
        newRooms.Remove(room.RoomId);
        KeepRooms();
    }

    private static void KeepRooms() => Preferences.Current.SetString(RoomsKey, string.Join(',', newRooms));

    /// <summary>Something new is celebrated, such as a room or a league: no tip darkens it.</summary>
    public static void DelayTips(double seconds) => noTipsUntil = Math.Max(noTipsUntil, Clock.Current.Steady + seconds);

    /// <summary>The person who is playing, even aboard the starbase: each member hears each tip once.</summary>
    private static QVUser Listener => UserManager.OriginalQvUser ?? UserManager.Instance.user;
    internal static bool HasSkippedTips => Listener.UserHasStatus(UserStatus.SkippedTips);
    private static bool IsGiven(TutorialTip tip) => (Listener.TipStatus & Bit(tip)) != 0;

    private static void MarkGiven(long tips)
    {
        Listener.TipStatus |= tips;
        UserManager.Instance.UpdateTutorialTipStatus(Listener.TipStatus);
    }

    /// <summary>Rooms may be finished while the game is closed.</summary>
    private static HashSet<int> KeptRooms()
    {
        XmlValues.Read(Preferences.Current.GetString(RoomsKey), out List<int> kept);
        return [.. kept];
    }

    private static string RoomsKey => Configuration.Server + "NewRooms";

    private static long Bit(TutorialTip tip) => 1L << (int)tip;
}
