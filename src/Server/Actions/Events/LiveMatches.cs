using System.Globalization;
using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>
/// Players who search in the same live challenge at the same time meet: one battle for both, in which neither gives
/// orders. If no player comes, a captain stands in. Each wait has an end, in case the other player is gone.
/// </summary>
internal static class LiveMatches
{
    /// <summary>The percentage of a battle that has been fully loaded.</summary>
    public const int Full = 100;

    private const int LevelsApart = 1;

    /// <summary>Among this many connected players there is always an opponent.</summary>
    private const int Crowd = 50;

    /// <summary>
    /// The longest waits. The last two count from the match on: for a player who isn't there, and for one
    /// who takes too long.
    /// </summary>
    private static readonly TimeSpan SearchTimeout = TimeSpan.FromSeconds(12), AbsentTimeout = TimeSpan.FromSeconds(10),
        SlowTimeout = TimeSpan.FromSeconds(45);

    /// <summary>
    /// Begins a battle with a player who is already searching, if there is one. A player who has been matched gets the
    /// same battle again.
    /// </summary>
    public static QVBattle? TryMatch(Ask ask, ChallengeDesign design)
    {
        var searches = ask.World.All<LiveSearch>(World.Shared)
            .FindAll(search => search.ChallengeDesignId == design.ChallengeDesignId && IsOpen(ask, search));
        if (searches.Find(search => search.LiveSearchId == ask.PlayerId && search.IsMatched) is { } own)
            return Fights.Find(ask, own.BattleId);
        var found = searches.Where(search => !search.IsMatched && ask.Connected.Contains(search.LiveSearchId)
            && CanMeet(ask, design, search.LiveSearchId))
            .MinBy(search => Math.Abs(ask.World.User(search.LiveSearchId)!.Trophy - ask.Player.Trophy));
        if (found == null) return null;
        // The attacker wins when both ships burst in the same step. So chance decides who attacks.
        var battle = ask.Random.Next(2) == 0
            ? Fights.Make(ask, found.LiveSearchId, BattleType.Friendly)
            : Fights.Make(ask.Of(found.LiveSearchId), ask.PlayerId, BattleType.Friendly);
        battle.ChallengeDesignId = design.ChallengeDesignId;
        Fights.Keep(ask, battle);
        foreach (var player in new[] { ask.PlayerId, found.LiveSearchId })
        {
            var (side, sortie) = (ask.Of(player), ask.Of(player).Sortie);
            MatchActions.Withdraw(side, sortie);
            sortie.OfferedBattleId = battle.BattleId;
            side.Save(sortie);
            ask.World.Save(World.Shared, new LiveSearch
            {
                LiveSearchId = player, ChallengeDesignId = design.ChallengeDesignId, BattleId = battle.BattleId,
                IsMatched = true
            });
        }
        Announce(ask, found.LiveSearchId, battle.BattleId);
        ask.World.Remind(ask.Now + AbsentTimeout, "LiveBattle", battle.BattleId);
        return battle;
    }

    /// <summary>
    /// Holds a captain back while another player could come. A player who is alone isn't kept waiting.
    /// </summary>
    public static bool TryHoldBack(Ask ask, ChallengeDesign design, QVBattle battle)
    {
        var players = ask.Connected;
        var isWorthWaiting = players.Contains(ask.PlayerId) && HasLifeToLose(ask.Player, design)
            && (players.Count >= Crowd || players.Any(other => CanMeet(ask, design, other)));
        if (!isWorthWaiting)
        {
            ask.World.Delete<LiveSearch>(World.Shared, ask.PlayerId);
            return false;
        }
        ask.World.Save(World.Shared, new LiveSearch
        {
            LiveSearchId = ask.PlayerId, ChallengeDesignId = design.ChallengeDesignId, BattleId = battle.BattleId
        });
        ask.World.Remind(ask.Now + SearchTimeout, "LiveSearch", ask.PlayerId);
        return true;
    }

    /// <summary>The player turns to something else, and what happens in the battle doesn't count for them.</summary>
    public static void Leave(Ask ask) => ask.World.Delete<LiveSearch>(World.Shared, ask.PlayerId);

    /// <summary>
    /// Whether another player still waits for a live battle to begin. Call it after <see cref="Leave"/>: until then the
    /// player counts, too.
    /// </summary>
    public static bool HasOthers(Ask ask, int battle) => SidesOf(ask, battle).Count > 0;

    /// <summary>
    /// Ends the search of a player who logs in again, and so is no longer looking at it. One that has found an opponent
    /// goes on.
    /// </summary>
    public static void EndSearch(Ask ask, int player)
    {
        if (ask.World.Find<LiveSearch>(World.Shared, player) is { IsMatched: false })
            ask.World.Delete<LiveSearch>(World.Shared, player);
    }

    /// <summary>Notes how much of the battle one side has loaded.</summary>
    public static void Load(Ask ask, QVBattle battle, int percentage)
    {
        if (battle.OutcomeType == OutcomeType.Waiting)
        {
            var own = SidesOf(ask, battle.BattleId).Find(side => side.LiveSearchId == ask.PlayerId)
                ?? throw new Refusal("This opponent is gone.", ErrorCode.Warning);
            own.Loaded = Math.Max(own.Loaded, percentage);
            ask.World.Save(World.Shared, own);
        }
        GoOn(ask, battle);
    }

    [Reminder("LiveSearch", IsAwaited = true)]
    private static void SendCaptain(Ask ask, int player)
    {
        if (ask.World.Find<LiveSearch>(World.Shared, player) is not { } search || search.IsMatched) return;
        ask.World.Delete<LiveSearch>(World.Shared, player);
        if (IsOpen(ask, search)) Announce(ask, player, search.BattleId);
    }

    [Reminder("LiveBattle", IsAwaited = true)]
    private static void EndLoading(Ask ask, int id)
    {
        if (ask.World.Find<QVBattle>(World.Shared, id) is not { OutcomeType: OutcomeType.Waiting } battle) return;
        GoOn(ask, battle);
        if (battle.OutcomeType == OutcomeType.Waiting)
            ask.World.Remind(battle.BattleDate + SlowTimeout, "LiveBattle", id);
    }

    /// <summary>
    /// Counts a win for one side and a loss for the other. But if a player had left before the battle began, the one
    /// who stayed can only win. A draw counts for neither.
    /// </summary>
    [AfterBattle]
    private static void Count(Ask ask, QVBattle battle, Verdict verdict)
    {
        if (!battle.IsLive || battle.OutcomeType is not (OutcomeType.AttackerWon or OutcomeType.DefenderWon)) return;
        var winner = battle.OutcomeType == OutcomeType.AttackerWon ? battle.AttackingUserId : battle.DefendingUserId;
        var sides = Players(battle).Select(ask.Of)
            .Where(side => side.Sortie.RunningBattleId == battle.BattleId).ToList();
        foreach (var side in sides.Where(side => sides.Count > 1 || side.PlayerId == winner))
            Challenges.Count(side, battle, hasWon: side.PlayerId == winner);
    }

    /// <summary>
    /// Begins the battle as soon as both games are ready, and tells both how far they are. They hold the ships as they
    /// were sent, so the battle keeps them.
    /// </summary>
    private static void GoOn(Ask ask, QVBattle battle)
    {
        var sides = battle.OutcomeType == OutcomeType.Waiting ? SidesOf(ask, battle.BattleId) : [];
        var loaded = Players(battle).Select(player =>
            sides.Find(side => side.LiveSearchId == player) is { } side && IsAwaited(ask, battle, side)
                ? side.Loaded
                : Full).ToList();
        if (battle.OutcomeType == OutcomeType.Waiting && loaded.TrueForAll(static part => part == Full))
        {
            battle.OutcomeType = OutcomeType.Playing;
            Fights.Keep(ask, battle);
            foreach (var search in sides)
            {
                ask.World.Delete<LiveSearch>(World.Shared, search.LiveSearchId);
                if (!IsOpen(ask, search)) continue;
                var side = ask.Of(search.LiveSearchId);
                var sortie = side.Sortie;
                // The offer has become a battle and can't be withdrawn. A player who fights elsewhere by
                // now has left it.
                sortie.OfferedBattleId = 0;
                if (Judgement.FindCutOff(side) == null) sortie.RunningBattleId = battle.BattleId;
                side.Save(sortie);
            }
        }
        TellProgress(ask, battle, loaded[0], loaded[1]);
    }

    /// <summary>Tells both games how far the sides are, the attacking one first.</summary>
    public static void TellProgress(Ask ask, QVBattle battle, int attacker, int defender) =>
        ask.Push(ChannelOf(battle), new QVMessage
        {
            MessageType = MessageType.System, ActivityType = ActivityType.BattleLoadProgress,
            ActivityArgument = string.Create(CultureInfo.InvariantCulture, $"1:{attacker}|2:{defender}"),
        });

    private static void Announce(Ask ask, int player, int battle) => ask.Push(player, new QVMessage
    {
        MessageType = MessageType.System, ActivityType = ActivityType.BattleMatched,
        ActivityArgument = battle.ToString(CultureInfo.InvariantCulture),
    });

    private static bool IsAwaited(Ask ask, QVBattle battle, LiveSearch side) =>
        ask.Now < battle.BattleDate + (ask.Hears(side.LiveSearchId, ChannelOf(battle)) ? SlowTimeout : AbsentTimeout);

    /// <summary>Whether a search still holds: the player hasn't begun anything else.</summary>
    private static bool IsOpen(Ask ask, LiveSearch search) =>
        ask.Of(search.LiveSearchId).Sortie.OfferedBattleId == search.BattleId;

    /// <summary>
    /// Whether these two may meet. Captains are mostly weaker than their opponents, other players aren't: a player's
    /// last life isn't lost to another one.
    /// </summary>
    private static bool CanMeet(Ask ask, ChallengeDesign design, int other) =>
        other != ask.PlayerId && ask.World.User(other) is { } user
            && user.ChallengeDesignId == design.ChallengeDesignId && !design.IsOverFor(user)
            && HasLifeToLose(user, design) && HasLifeToLose(ask.Player, design)
            && Math.Abs(Ships.HighestLevel(user) - Ships.HighestLevel(ask.Player)) <= LevelsApart
            && !FriendActions.HasEitherBlocked(ask, ask.PlayerId, other);

    private static bool HasLifeToLose(QVUser player, ChallengeDesign design) =>
        player.ChallengeLosses < design.Lives - 1;
    private static int[] Players(QVBattle battle) => [battle.AttackingUserId, battle.DefendingUserId];
    private static List<LiveSearch> SidesOf(Ask ask, int battle) =>
        ask.World.All<LiveSearch>(World.Shared).FindAll(side => side.BattleId == battle);
    private static string ChannelOf(QVBattle battle) => ChannelNames.Battle(battle.BattleId);
}
