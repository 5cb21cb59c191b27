/*
 * Supplies the guide's lines, start conditions and tap rules for the steps of both courses, as
 * phases built once and held in static fields. RunTutorial in TutorialManager looks a step up
 * here, asks its canBegin, and plays the phase only if the step's turn has come. The two phases
 * outside the table are swapped in there after these checks, so the step keeps its number and the
 * condition of its table entry. Four factories choose the type and the flags that decide what a
 * tap on the dark does; a with expression then changes single settings on a copy.
 */
namespace Quorvane.Game;

/// <summary>The lessons. Words in capitals shine, so lines need no colours.</summary>
internal static class TutorialPhases
{
    /// <summary>
    /// The order of entries means nothing: RunTutorial accepts only the step numbered one above the
    /// current, so the enum's values set the course. A step without an entry can't begin. A
    /// canBegin is asked at each attempt, even before the step's turn, so it must only read state;
    /// when it is false the attempt ends, and the mark has to ask again. With several lines the
    /// target waits for the last: TapAICondition starts at index -1, shows 0 at once, and taps on
    /// the dark bring 1 and 2, where isCurrentPhaseEnd becomes true and the mark is lit.
    /// </summary>
    public static readonly Dictionary<TutorialStep, TutorialPhase> All = new()
    {
        [TutorialStep.ShowWelcome] = Read("Welcome to Haven, Captain. Your ship floats: a good start."),
        [TutorialStep.TapStore] = Tap("It lacks a weapon, though. Open the SHOP."),
        [TutorialStep.PurchaseWeaponRoom] = Tap("Under WEAPONS, buy the MINING LASER. It costs minerals, not money."),
        [TutorialStep.PlaceMiningRoom] = Tap("DRAG the room onto an empty space on your ship to build it.") with
        {
            staysLight = true,
            hint = "Press, hold, move, let go"
        },
        [TutorialStep.WaitConstruction] = Free(
            "This takes a minute. TAP the room, then FINISH: skipping a short wait is free.") with
        { focusObject = true },
        [TutorialStep.WaitMineral] = new(TutorialType.Wait,
            "This room will produce minerals. WAIT for a mineral to be produced.")
        { focusObject = true },
        [TutorialStep.CollectMineral] = Tap("SELECT the mineral to collect it."),
        [TutorialStep.TapMissionButton] = Tap("Target practice! Open the GALAXY map."),
        [TutorialStep.TapBootCamp] = Tap("SELECT the bootcamp mission.") with
        {
            // No mission begins while the ship is travelling. The star that it reaches calls the lesson again.
            canBegin = static () => ShipManager.Instance.PlayerShip is not { IsTraveling: true }
        },
        [TutorialStep.FirstBattleStart] = Tap("It only looks dangerous. ATTACK!"),
        [TutorialStep.BattleOverView] = Read("You are on the left. That side should win."),
        [TutorialStep.BattleEnergyBarDescription] = Read("Your unused power. Rooms without power do nothing.") with
        {
            focusObject = true
        },
        [TutorialStep.ShowSelfShip] = Tap("This is you: TAP your face."),
        [TutorialStep.ShowEnemyShip] = Tap("And now theirs."),
        [TutorialStep.Aim] = Drag("DRAG the aim icon to the satellite reactor to target it."),
        [TutorialStep.PowerUp] = Drag("DRAG UP on the lazer control to power up weapons."),
        [TutorialStep.WaitForBattleEnd] = Free("Now wait, and look busy.") with { staysLight = true },
        [TutorialStep.BattleEnd] =
            Tap("CONTINUE. The satellite forgives you. It always does.") with { staysLight = true },
        [TutorialStep.SelectUpgradeCharacter] = Tap(
            "Look! You've gained enough experience to level up. SELECT your captain now to do so."),
        [TutorialStep.TapProfileButton] = Tap("Open DETAILS. It knows everything about everybody."),
        [TutorialStep.TapCharacterUpgradeButton] = Tap("Enough experience! The next level is free."),
        [TutorialStep.UpgradeDescription] = Read("Nice! You're now a level 2 star capt'n.") with { focusObject = true },
        [TutorialStep.CrewDescription] =
            Read("Crews are super awesome. They can enhance your ship, repair rooms, and even battle with enemy crew.") with
            {
                focusObject = true
            },
        [TutorialStep.DesUpgradeBedroom] = Read("Three beds fill up fast. Let's add one."),
        [TutorialStep.SelectBedRoom] = Tap("TAP the bedroom to select it."),
        [TutorialStep.TapBedroomProfileButton] = Tap("DETAILS again."),
        [TutorialStep.DescripUpgradeBedroom] = Tap("The next level has four beds."),
        [TutorialStep.TapUpgradeBedRoom] = Tap("TAP the price to upgrade the room."),
        [TutorialStep.WaitBedroomUpgrade] = Free("Wait four minutes, or TAP the room and FINISH it.") with
        {
            focusObject = true
        },
        [TutorialStep.TapStoreForRecruit] = Tap("Beds need people. Back to the SHOP."),
        [TutorialStep.TapCrewButton] = Tap("CREW, please."),
        [TutorialStep.TapRecruit] = Tap("TAP the price to recruit whoever is sitting at the bar."),
        [TutorialStep.AchievementDescription] = Read("Two aboard! There is a reward for that, believe it or not."),
        [TutorialStep.TapTrophyButton] = Tap("Your reward is in the STARLOG. TAP the trophy."),
        [TutorialStep.SelectAchievementLabel] = Tap("Open ACHIEVEMENTS."),
        [TutorialStep.CollectAchievementReward] = Tap("TAP the minerals to collect them."),
        [TutorialStep.CloseAchievementPanel] = Tap("CLOSE this before somebody counts again."),
        [TutorialStep.AssignJobOverview] = Read("Your new crew member has no job yet."),
        [TutorialStep.SelectCharacterForAssigningJob] = Tap("TAP your new crew to select it."),
        [TutorialStep.DragCharacterToLaserRoom] = Drag("DRAG the crew to the mining lazer room."),
        [TutorialStep.PostAssigningCharacter] = Read(
            "By placing the crew in the weapon room it automatically becomes a gunner.") with
        { focusObject = true },
        [TutorialStep.PostAssigningCharacter2] =
            Read("This crew member will now improve weapon reload speed, and repair the room in battle! TAP to continue.") with
            {
                focusObject = true
            },
        [TutorialStep.SecondBattleTapMissionButton] = Read("Enough practice. The next one shoots back."),
        [TutorialStep.TapSecondMission] = Tap("Open the GALAXY map. There, BATTLE finds you an opponent.") with
        {
            // The button leads away from the map once it is open, and a damaged ship isn't sent to fight.
            canBegin = static () =>
                HomeScene.currentMainSceneState != MainSceneState.GalaxyMap && !TutorialManager.NeedsRepair
        },
        [TutorialStep.MidBreak] = Free("RUN AWAY, look at the NEXT ship, or ATTACK: your choice.") with
        {
            focusObject = true
        },
        [TutorialStep.AdvancedBattleIntro] = Read("This one means it. Let's find more power."),
        [TutorialStep.AdvanceBattleReduceEngine] =
            Drag("The engine isn't doing much. You can power it down and free energy by DRAGGING DOWN.") with
            {
                reverseDrag = true
            },
        [TutorialStep.AdvanceBattleIntroEnergyBar] = Read("The power it gave up is waiting here.") with
        {
            focusObject = true
        },
        [TutorialStep.AdvanceBattleIncreaseLaserPower] = Drag(
            "DRAG UP on the lazer control to allocate additional power.") with
        {
            canBegin = static () => !BattleLessons.IsLaserFull
        },
        [TutorialStep.AdvanceBattleMonitor] =
            Tap("TAP their weapon to aim at it. Broken ones rarely shoot back.") with
            {
                staysLight = true,
                tapBlackPass = true,
                breakTutorial = true
            },
        [TutorialStep.UpgradeShipTapShop] = Tap("You can afford a larger ship! To the SHOP.") with
        {
            canBegin = static () => TutorialManager.CanAffordNextShip
        },
        [TutorialStep.TapShopShipCategory] = Tap("Open SHIPS."),
        [TutorialStep.TapShipUpgradeButton] = Tap("UPGRADE. The old one won't mind.") with
        {
            // A player who left the shipyard here may have spent the minerals since.
            canBegin = static () => TutorialManager.CanAffordNextShip
        },
        [TutorialStep.ShipUpgradingExplaination] =
            Free("The yard takes ten minutes. After five you can finish the ship for free.") with
            {
                focusObject = true
            },
        [TutorialStep.ExpShipUpgraded] = Tap("More room for more rooms! Look in the SHOP.") with
        {
            // The player sees the new ship first, and reads its name.
            canBegin = static () => CurrentPlayer.Instance.ShipLevel > 1 && AlertController.IsTopFree
        },
        [TutorialStep.ExpMoreRoom] = Free("Rooms that didn't fit before are waiting here."),
        [TutorialStep.ExpGoodLuck] = Read("You build, fight and spend. That's a career."),
        [TutorialStep.TapOption] = Tap("TAP the gear and REGISTER, so that your ship can find you again.") with
        {
            tapBlackPass = true
        },
        [TutorialStep.EndPhase] = Read(
            "Next: TASKS in the STARLOG. Close the game when you like: your ship will wait."),
        [TutorialStep.StartAITutorial] = Read("You've built a Command Center!",
            "With a command center onboard, you can now automate your ship and crew using AI commands.",
            "AI automation is a powerful strategic tool that can give you a significant combat advantage when used correctly.") with
        {
            focusObject = true
        },
        [TutorialStep.TapAICrew] = Tap("Let's go through an example now. Tap on a crew member to continue.") with
        {
            panToObject = true
        },
        [TutorialStep.TapAIButton] = Tap("Open their AI."),
        [TutorialStep.TapNewCommand] = Tap("Add a NEW COMMAND, Captain."),
        [TutorialStep.TapAICondition] =
            Tap("AI can be assigned to both Rooms and Crews. It is triggered via Conditions which causes a corresponding Action.",
                "Let's add a line of AI for the crew to repair a room when damaged.",
                "First select the \"Friendly Room HP < 100%\" condition."),
        [TutorialStep.ConfirmAICondition] = Tap("CONFIRM."),
        [TutorialStep.TapAIAction] = Tap("Tap the \"Target Condition Room\" action."),
        [TutorialStep.ConfirmAIAction] = Tap("Again."),
        [TutorialStep.ConfirmAICommand] = Tap("And once more."),
        [TutorialStep.CloseAIMenu] = Tap("They think for themselves now. CLOSE this."),
        [TutorialStep.EndAITutorial] = Read("A ship with opinions. Good luck!"),
    };

    /// <summary>Replaces the step that leads to the next fight if the ship is badly damaged.</summary>
    public static readonly TutorialPhase RepairFirst =
        Free("Your ship is in a critical state! Please repair your ship first before going into battle.") with
        {
            focusObject = true
        };

    /// <summary>Replaces the step that leads to the options once they are open. Nobody has to register.</summary>
    public static readonly TutorialPhase Register =
        Free("REGISTER, so that your ship can find you again.") with { focusObject = true };

    /// <summary>
    /// Sets no flags, so unless an entry adds tapBlackPass, a tap on the dark after the last line
    /// moves nothing on: RevealTutorialObject finds no further line and returns. A single line
    /// makes isCurrentPhaseEnd true as soon as it is shown, and because isUnread stays false, the
    /// mark of the following step can begin it without StepComplete, for instance when a panel
    /// opened by the tap shows that mark. Give at least one line. With none, 0 &gt;= 0 ends
    /// RevealTutorialObject at once, nothing is shown, and isCurrentPhaseEnd stays false until
    /// something such as StepComplete sets it.
    /// </summary>
    private static TutorialPhase Tap(params string[] lines) => new(TutorialType.Tap, lines);
    /// <summary>
    /// Differs from Tap in what ShowLine makes of the mark. With the last line the hand leads from
    /// the mark's object to its reference, which is lit as well unless the mark names something
    /// else in about. Without a living reference the drag runs over the object itself, as for a
    /// control that is pulled up or down, and reverseDrag is passed on to reverse it. For a drag
    /// between two things the mark must therefore have its reference set, for example through
    /// dragTo in TutorialObject.Mark. If the mark itself is gone, only the words appear.
    /// </summary>
    private static TutorialPhase Drag(params string[] lines) => new(TutorialType.Drag, lines);
    /// <summary>
    /// Wait with tapBlackPass and without breakTutorial makes IsOnlyRead true, so RunTutorial sets
    /// isUnread and the next step is refused while the blockers are up, even if its mark asks. A
    /// tap on the dark after the last line clears isUnread and has the marks ask again; if no step
    /// has begun by the next frame, the overlay hides, or leaves after EndPhase or the last step.
    /// The text stands alone unless an entry sets focusObject, which lights the mark without the
    /// hand. Free adds breakTutorial, so there isUnread stays false and the tap sends the overlay
    /// away.
    /// </summary>
    private static TutorialPhase Read(params string[] lines) => new(TutorialType.Wait, lines) { tapBlackPass = true };

    /// <summary>Read, and then do what it says in your own way.</summary>
    private static TutorialPhase Free(params string[] lines) =>
        new(TutorialType.Wait, lines) { tapBlackPass = true, breakTutorial = true };
}
