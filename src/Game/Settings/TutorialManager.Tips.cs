/*
 * Decides whether a hint may come up, shows it through GuideTip and records it as told. TellOfRoom
 * picks the hint for a new room and hands it to ShowTip, which finds the text, asks
 * CheckTutorialTip whether something stands in the way, and sets the hint's bit in the user's
 * TipStatus once it is on screen. That mask holds one bit per TutorialTip value and is what both
 * methods share. UserManager needs a user before a hint is asked for.
 */
namespace Quorvane.Game;

/// <summary>Short hints, each told once to an account when its subject comes up.</summary>
public static partial class TutorialManager
{
    /// <summary>
    /// A hint without an entry here is not shown and its bit stays clear, so a new TutorialTip
    /// value needs a text too. The English text is what Translate receives, at the moment of
    /// showing.
    /// </summary>
    private static readonly Dictionary<TutorialTip, string> Tips = new()
    {
        [TutorialTip.Wall] = "Nice! By adding Armor blocks to your ship - any room adjacent to them will have their defence value increased!",
        [TutorialTip.Gas] = "Your ship will soon be able to extract Gas. Gas is a valuable resource used for research and advanced engineering.",
        [TutorialTip.Shield] = "Great! You've built a shield system! Your ship can now effectively defend against light energy weapons.",
        [TutorialTip.Missile] = "The missile room can manufacture and launch small to medium projectiles. Very effective against energy shields.",
        [TutorialTip.Research] = "You've built a science lab! You can now research new technologies and study any artifacts you discover.",
        [TutorialTip.Command] = "The command room is the nerve center of your ship. With it you can program offline AI commands for your rooms and characters!",
        [TutorialTip.AI] = "In the AI Panel you can compile battle AI logic for your rooms and crew. Commands are run in a topdown format.",
        [TutorialTip.Teleport] = "You've built a teleporter! You can now board enemy ships by dragging crew to enemy rooms or setting AI commands.",
        [TutorialTip.Condition] = "TIP: AI is created using Conditions and Actions. The action only runs when condition is satisfied. This is like the 'if' command in C.",
        [TutorialTip.Action] = "TIP: Use AI Actions to determine what to target, how much power to use, etc. Action only runs when condition is satisfied.",
        [TutorialTip.DropShip] = "TIP: Look! It's a Dropship! They deliver different goods to your Starship daily!",
        [TutorialTip.PaintShop] = "TIP: You can paint your ship in the Shipyard!",
        [TutorialTip.RepairReactor] = "TIP: One of your rooms has taken damage. You can drag a crew to the damaged room to repair it.",
        [TutorialTip.Gym] = "You've built a Gym! Crews residing in the gym can be trained using the train action.",
        [TutorialTip.HullDamage] = "TIP: You have destroyed a room! Any further damage to the same room will result in damage to the enemy Hull!",
        [TutorialTip.CrewOrder] = "You can give move orders to your crew by tapping it and then tapping the room you want the crew to move to.",
        [TutorialTip.SpecialAbility] = "You have a crew with a special ability available for use! Select the crew and then tap the special ability button to activate it.",
        [TutorialTip.DragCrewToTeleport] = "You can't board enemy ships with your crews yet. Please build a Teleport room first!",
        [TutorialTip.ManualCommand] = "Using a manual command will override and stop all existing AI commands running for this entity.",
        [TutorialTip.PowerAI] = "AI Commands with Actions that work with ship power will always run first before any other type of AI command, EXCEPT actions that work with weapon ammo.",
        [TutorialTip.AbilityAI] = "AI Commands with Actions that work with crew special abilities will always run last after any other type of AI command.",
        [TutorialTip.ItemAI] = "AI Commands with Actions that work with weapon ammo will always run first before any other type of AI command.",
        [TutorialTip.FactionWeapon] = "You've built a faction weapon! These weapons are unique to your chosen faction and cannot be built by other factions.",
        [TutorialTip.Starbase] = "The Starbase is a ship that is collaboratively controlled and managed by your Fleet. You will require specific fleet ranks to gain permission to perform certain actions.",
    };

    /// <summary>
    /// Covers rooms whose type alone decides the hint; a type without an entry brings up nothing.
    /// Training leads to Gym, so the two enums can't be matched by name.
    /// </summary>
    private static readonly Dictionary<RoomType, TutorialTip> RoomTips = new()
    {
        [RoomType.Wall] = TutorialTip.Wall, [RoomType.Gas] = TutorialTip.Gas, [RoomType.Shield] = TutorialTip.Shield, [RoomType.Missile] = TutorialTip.Missile, [RoomType.Research] = TutorialTip.Research,
        [RoomType.Command] = TutorialTip.Command, [RoomType.Teleport] = TutorialTip.Teleport, [RoomType.Training] = TutorialTip.Gym,
    };

    /// <summary>It was told already, or something else is being explained.</summary>
    public static bool CheckTutorialTip(TutorialTip tip) => UserManager.Instance.user is var user
        && (user.UserHasStatus(UserStatus.SkippedTips) || GuideTip.IsShown || tutorialing && currentStep < TutorialStep.MidBreak || ScreenLock || (user.TipStatus & Bit(tip)) != 0);

    /// <summary>
    /// A refused hint isn't queued. It can still come up at a later call, as long as its bit is
    /// clear.
    /// </summary>
    public static void ShowTip(TutorialTip tip)
    {
        // GuideTip.Show has to come last: it is the step with a visible effect, and when it
        // returns false the hint doesn't count as told.
        if (!Tips.TryGetValue(tip, out var text) || CheckTutorialTip(tip) || !GuideTip.Show(text.Translate())) return;
        // Or-ing keeps the earlier hints: with Wall and Shield told the mask is 1 + 4 = 5, and
        // Research, bit 5, makes it 37. CheckTutorialTip sees the new bit from here on.
        UserManager.Instance.user.TipStatus |= Bit(tip);
        // Passes on the whole mask, not just the new bit, so it must follow the line above.
        UserManager.Instance.UpdateTutorialTipStatus(UserManager.Instance.user.TipStatus);
    }

    /// <summary>What a new room is good for.</summary>
    public static void TellOfRoom(RoomDesign built)
    {
        // The category goes first: a superweapon never falls back to the hint of its room type,
        // even if FactionWeapon was told before.
        if (built.CategoryType == CategoryType.Superweapon) ShowTip(TutorialTip.FactionWeapon);
        else if (RoomTips.TryGetValue(built.RoomType, out var tip)) ShowTip(tip);
    }

    /// <summary>
    /// The 1 must be a long. An int shift uses only the low five bits of the count, so PowerAI, 32,
    /// would give 1, which is Wall's bit. Values have to stay within 0 to 63, since a long wraps at
    /// 64.
    /// </summary>
    private static long Bit(TutorialTip tip) => 1L << (int)tip;
}
