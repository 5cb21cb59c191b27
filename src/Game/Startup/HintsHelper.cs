/*
 * Hands out waiting-screen sentences from a shuffled queue that lasts for the session. GetNextHint
 * takes the front sentence and, when none is left, first refills the queue with a newly shuffled
 * copy of the whole list. The queue holds the English sentences, which serve as translation keys;
 * translation and the support address are applied only as a hint is handed out. A change of
 * language therefore shows from the next hint on, without a refill.
 */
namespace Quorvane.Game;

/// <summary>Sentences for players who are waiting. Each is shown once before any is repeated.</summary>
public static partial class HintsHelper
{
    /// <summary>
    /// Has no setter: GetNextHint fills and drains the same queue for the whole session. What is
    /// left in it is the rest of the current round, so clearing it elsewhere would start a new
    /// round early and repeat hints already seen.
    /// </summary>
    [Engine.PerSession(From = nameof(NoHints))] private static partial Queue<string> availableHints { get; }

    /// <summary>In the player's language.</summary>
    public static string GetNextHint()
    {
        // Refilling only at zero is what keeps a round free of repeats. The rule holds within a
        // round, not across two: with hints A, B and C, one round may run B, C, A and the next A,
        // C, B, which shows A twice in succession.
        if (availableHints.Count == 0)
        {
            // Built anew for each round, so the entry that depends on the web site follows the
            // setting as it is at the refill, not as it was at the start of the session.
            var hints = All();
            // Shuffles in place, which is harmless because All returns a new array on each call.
            // If the list were ever kept in a shared field, this would reorder it for all its
            // readers.
            Random.Shared.Shuffle(hints);
            foreach (var hint in hints) availableHints.Enqueue(hint);
        }
        // Dequeue would throw on an empty queue, but the refill above leaves at least the fixed
        // sentences in it. The order of the next two calls matters: the translation is looked up
        // by the sentence with its {0} still in place, and only the result receives the address.
        // Filled in first, the address would become part of the key and the lookup would miss.
        // Replace leaves sentences without {0} as they are, and unlike string.Format it doesn't
        // stumble over other braces in a translation.
        return availableHints.Dequeue().Translate().Replace("{0}", SettingsManager.Instance.settings.SupportEmail);
    }

    /// <summary>
    /// Each sentence is also the key of its translation, so correcting even a comma here makes
    /// players see the English text until the translations carry the new key. The web site's entry
    /// adds one sentence or none, and its key contains the address itself. Only {0} is filled in
    /// later, so a new sentence can't use other placeholders without a change to GetNextHint.
    /// </summary>
    private static string[] All() =>
    [
        "You can fire unwanted crew by dragging them into space",
        "Starships were meant to fly",
        "Donate crew to your Fleet by dragging them to the council",
        "Placing vorazir in galaxies...",
        "Bug 9999 : Engineer 0",
        "Don't forget to tell your mum how awesome Quorvane is...",
        "If you didn't turn on push notifications, you're missing out...",
        .. SharedManager.HasWebSite
            ? [Addresses.Of("WebSite") + " - tell your friends to go there"]
            : Array.Empty<string>(),
        "The shield system can effectively counter most energy weapons",
        "Assigning power to ship engines allows your ship to dodge projectiles",
        "Send away teams using the teleport system",
        "Extra rooms and crew can be held in inventory",
        "You earn vorazir when someone views the interior of your ship",
        "Turbofan lifts carry your crew to different ship levels",
        "Quorvane is in continuous full time development! Yippee!",
        "Hidden factions and ships can be unlocked",
        "Crews get tired from training. Try to rotate crews & workouts",
        "Quorvane is community driven and development is ongoing",
        "Please PM us with storyline suggestions, translation, or volunteering",
        "Lv.40 crews of the same rarity can be merged into a higher rarity crew",
        "Avoid rushing to higher ship levels without also upgrading your rooms and crews",
        "You can sell surplus items or buy needed items at the global Market",
        "Unlock new technologies by researching them at the Laboratory",
        "You can manage your rooms' and crews' behavior in battle by editing their AI",
        "Are you encountering any problems? Please contact support by sending an email to {0}",
        "Many of these loading screen hints were contributed by the player community",
        "Crew abilities may have different targeting parameters. Poison Gas for example only affects crews!",
        "Adding friends is a great way to improve your ships - get better together!",
        "Don't forget to deploy your Mining Drones",
        "Please do not throw your trash into the reactors unless you want mighty explosions",
        "Reliable defense against boarders requires dedicated combat crew",
        "You can use more advanced AI by copying them off borrowed Crews from more advanced fleet members",
        "Certain purchases may result in extra rewards for your fleet",
        "Missiles missing often due to high enemy evasion? Utilize more missiles with higher Tracking to reduce evasion",
        "Getting enough sleep is a top priority for your crew. Invest in bedrooms!",
        "Quickly kill injured enemies by teleporting boarder crews to their Med Bay. Try it before the Geneva Convention is updated!",
        "Explosive mines do not discriminate between friendly or enemy crew",
        "Many test crews were lost to bring us these loading screen hints",
        "Lasers are countered by shields - the more lasers you run, the easier it will be to break through",
        "Turns out, dead crew don't do much. Make sure they have some HP!",
        "Craft may have different weapon types, so make sure you account for enemy defenses when sending them out!",
        "Kamikaze craft can only be stopped if they're shot down before they land, but watch out for tractor beams!",
        "Battles are won by dealing hull damage to the enemy ship. Dealing system damage to destroyed rooms also deal hull damage!",
        "The community has tons of helpful resources. Don't be afraid to ask around!",
        "Crew Prestige combinations are deterministic and change periodically! Look them up to get what you want!",
        "Bringing crews with high movement speed to ground battles may give you a significant advantage",
        "Repairing your modules is much cheaper than buying new ones",
        "Only one type of Superweapon room may be present in your ship, but it's possible to place several of the same type",
        "Use crews that have good synergy with your strategy. WPN crews don't do much on a missile-focused ship!",
        "It's often better to train your crew to be excellent at what they do best than mediocre at everything",
        "Sprinkler modules reduce the time the room burns after being set on fire",
        "Join the community chat! You may find great advice and even special gift codes there",
        "Joining a fleet allows you to share crews with other members, and gain access to additional resources at the Starbase",
        "You can often estimate the strength of a potential enemy ship by looking at the exterior components",
        "You can scan a potential opponent's ship to see their rooms and crews before engaging them in battle",
        "Smaller rooms with low power demands are fragile - make sure to armor them well!",
        "Crew Max HP is rounded to the nearest whole number in battle",
        "Modules can be added to a room to provide certain bonuses, such as extra HP or fire resistance",
        "Each faction has unique elements to it that no other faction has. Find out what it is before you commit to one!",
        "Got a mining drone? You can use it on certain star systems to acquire crafting materials",
        "You only need your Command Room to edit AI. Your crew will know what to do even if it's not on your ship.",
        "Space is expanding... Just like this game!",
        "Take everything in moderation, even Quorvane!",
        "Bring your friends to the Galaxy, but dont forget to go outside with them too!",
        "Extra bedrooms can sometimes be bought for vorazir in the Store, but they appear rarely, so get them when you can!",
        "Don't get your crew locked in one room! Make paths to every functional one!",
        "Crew Training Points are limited, so spend them wisely",
        "Crew waiting for lifts are still vulnerable to room damage and enemy turrets!",
        "Don't put all of your important rooms in one place! AOE attacks can shatter your ship!",
        "Armor only affects rooms that it is connected to horizontally or vertically",
        "You get one free instant ship repair every day. Don’t let it go to waste!",
        "You can use immunity shields to prevent your ship from being attacked while you are away",
        "Immunity shields only prevents certain PvP attacks, not everything",
        "You can get Divo points by making purchases in the shop or by participating in monthly tournaments",
        "Instead of firing crews, you can blend unwanted crews for DNA that can be exchanged for items",
        "You can learn and refine your strategy by engaging your friends in practice friendly battles",
        "This loading screen hint was sponsored by Oskwell",
        "Don't keep uncollected rewards in your Inbox for too long as they may get deleted after some time!",
        "You can exploit an enemy weakpoint by directing your weapons to focus fire on it",
        "AI Management is core part of QVS. Mastering them is what separates the winners from everyone else",
        "Space can't have bugs. If you find them, please seek professional help",
        "You will be able to gain access to extended versions of all hulls once you reach ship level 10",
    ];

    /// <summary>
    /// Named by the attribute on availableHints as the source of its first value. Starting empty
    /// puts off building the list until the first hint is asked for.
    /// </summary>
    private static Queue<string> NoHints() => new();
}
