using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>
/// Friends and blocked players. Each side of a relation is a record of its own, kept under the other player's id: until
/// a request is answered it is "Invited" for the one who asked and "Approval" for the other. Aboard the starbase, the
/// relations are the playing member's own.
/// </summary>
internal static class FriendActions
{
    public const int MaxRequests = 200;

    private const int MaxFriends = 500, MaxBlocked = 1000, ReportsPerDay = 50, LinesOfReport = 5;

    /// <summary>The most friends on a platform that a game sends.</summary>
    private const int MaxPlatformFriends = 120;

    private const string NoFriend = "You can't be friends with this player.";

    /// <summary>
    /// Blocked players who have deleted their account are left out: they have no name to be known by.
    /// </summary>
    [Action("/UserService/ListFriends")]
    public static Reply ListFriends(Ask ask) => new()
    {
        { "Friends", ask.World.All<QVFriend>(ask.Member.Id)
            .Where(relation => ask.World.User(relation.FriendUserId) != null)
            .Select(relation => AddFace(ask, relation)) },
    };

    [Action("/UserService/AddFriend2", Right = nameof(AlliancePermissions.canView))]
    public static Reply AddFriend(Ask ask)
    {
        var other = Other(ask);
        var (mine, theirs) = (Of(ask, ask.Member.Id, other.Id), Of(ask, other.Id, ask.Member.Id));
        // A starbase has no player who could answer a request.
        if (mine == FriendType.Ignore || theirs == FriendType.Ignore || other.UserType == UserType.UserTypeAlliance)
            throw new Refusal(NoFriend);
        if (mine is FriendType.Friend or FriendType.FacebookFriend) throw new Refusal("You are already friends.");
        CheckFriendLimit(ask, other);
        // Two players who ask each other agree, so the second request
        // accepts the first. Captains of the world accept at once.
        if (mine == FriendType.Approval || ask.World.Captains.Find(other.Id) != null)
            return new Reply { Befriend(ask, other) };
        ask.Limit("AddFriend", perDay: 100);
        // An account costs nothing, so new ones don't push out waiting requests.
        if (!Market.IsTrusted(ask, ask.Member)
                && Relations(ask, other.Id, FriendType.Approval).Count >= MaxRequests)
            throw new Refusal(NoFriend);
        MakeRoom(ask, other.Id, FriendType.Approval, MaxRequests);
        MakeRoom(ask, ask.Member.Id, FriendType.Invited, MaxRequests);
        var request = Set(ask, other.Id, ask.Member.Id, FriendType.Approval);
        Tell(ask, other.Id, ActivityType.Invited, AddFace(ask, request).Serialize());
        return new Reply { AddFace(ask, Set(ask, ask.Member.Id, other.Id, FriendType.Invited)) };
    }

    [Action("/UserService/AcceptFriendRequest", Right = nameof(AlliancePermissions.canView))]
    public static Reply Accept(Ask ask)
    {
        var other = Other(ask);
        Demand(ask, other.Id, FriendType.Approval);
        CheckFriendLimit(ask, other);
        Befriend(ask, other);
        return [];
    }

    [Action("/UserService/DeclineFriendRequest", Right = nameof(AlliancePermissions.canView))]
    public static Reply Decline(Ask ask) => End(ask, ActivityType.FriendRequestDecline, FriendType.Approval);

    [Action("/UserService/CancelFriendRequest", Right = nameof(AlliancePermissions.canView))]
    public static Reply Cancel(Ask ask) => End(ask, ActivityType.FriendRequestCancel, FriendType.Invited);

    [Action("/UserService/RemoveFriend", Right = nameof(AlliancePermissions.canView))]
    public static Reply Remove(Ask ask) =>
        End(ask, ActivityType.Unfriended, FriendType.Friend, FriendType.FacebookFriend);

    /// <summary>Blocks a player, and reports them. Only the reports have a daily limit.</summary>
    [Action("/UserService/ReportUser", Right = nameof(AlliancePermissions.canView))]
    [Action("/UserService/ReportUser2", Right = nameof(AlliancePermissions.canView))]
    public static Reply Report(Ask ask)
    {
        var other = Other(ask);
        if (ask.World.RaiseCount(ask.PlayerId, "ReportUser", ask.Now) <= ReportsPerDay) Complain(ask, other);
        if (Of(ask, other.Id, ask.Member.Id) is { } theirs and not FriendType.Ignore)
        {
            ask.World.Delete<QVFriend>(other.Id, ask.Member.Id);
            Tell(ask, other.Id, theirs is FriendType.Friend or FriendType.FacebookFriend
                ? ActivityType.Unfriended
                : ActivityType.FriendRequestCancel);
        }
        MakeRoom(ask, ask.Member.Id, FriendType.Ignore, MaxBlocked);
        return new Reply { AddFace(ask, Set(ask, ask.Member.Id, other.Id, FriendType.Ignore)) };
    }

    private static void Complain(Ask ask, QVUser other)
    {
        var messageId = ask.Int("messageId", 0);
        var said = Said(ask, other, messageId);
        // Operators read complaints in the log, which starts over now and then; the record stays.
        ask.World.Save(ask.Member.Id,
            new Complaint { UserId = other.Id, MessageId = messageId, Text = said, Date = ask.Now });
        Log.Warning($"{Messages.NameOf(ask, ask.Member)} ({ask.Member.Id}) reports {Messages.NameOf(ask, other)} ({other.Id}): {said}");
    }

    [Action("/UserService/UnignoreUser", Right = nameof(AlliancePermissions.canView))]
    public static Reply Unignore(Ask ask)
    {
        // A deleted account stays in the game's list until the next login, so its user may be missing here.
        var other = ask.Int("friendUserId");
        Demand(ask, other, FriendType.Ignore);
        ask.World.Delete<QVFriend>(ask.Member.Id, other);
        return [];
    }

    /// <summary>
    /// Keeps the number of a platform's friends, so that they aren't sent again. No platform is connected here, so none
    /// of them could be found.
    /// </summary>
    [Action("/UserService/AddGamecenterFriends")]
    public static Reply AddGamecenterFriends(Ask ask)
    {
        ask.Player.GameCenterFriendCount =
            Math.Min(ask.Text("gamecenterFriendIds").Split(',', StringSplitOptions.RemoveEmptyEntries).Length,
                MaxPlatformFriends);
        ask.Save(ask.Player);
        return new Reply { ask.Player };
    }

    public static bool HasBlocked(Ask ask, int player, int other) => Of(ask, player, other) == FriendType.Ignore;

    /// <summary>Whether one of the two has blocked the other: then nothing brings them together.</summary>
    public static bool HasEitherBlocked(Ask ask, int one, int other) =>
        HasBlocked(ask, one, other) || HasBlocked(ask, other, one);

    public static bool AreFriends(Ask ask, int one, int other) =>
        IsFriend(ask, one, other) && IsFriend(ask, other, one);

    private static bool IsFriend(Ask ask, int owner, int other) =>
        Of(ask, owner, other) is FriendType.Friend or FriendType.FacebookFriend;

    /// <summary>Withdraws all requests that are still unanswered.</summary>
    public static void CancelAll(Ask ask)
    {
        foreach (var request in Relations(ask, ask.Member.Id, FriendType.Invited))
            End(ask, request.FriendUserId, ActivityType.FriendRequestCancel);
    }

    /// <summary>Ends the relation between two players, provided it is one of these.</summary>
    private static Reply End(Ask ask, ActivityType activity, params FriendType[] from)
    {
        var other = Other(ask);
        Demand(ask, other.Id, from);
        End(ask, other.Id, activity);
        return [];
    }

    private static void End(Ask ask, int other, ActivityType activity)
    {
        Separate(ask, ask.Member.Id, other);
        Tell(ask, other, activity);
    }

    /// <summary>Forgets what two players are to each other. Only a block by the other one stays.</summary>
    private static void Separate(Ask ask, int player, int other)
    {
        ask.World.Delete<QVFriend>(player, other);
        if (!HasBlocked(ask, other, player)) ask.World.Delete<QVFriend>(other, player);
    }

    private static QVFriend Befriend(Ask ask, QVUser other)
    {
        Set(ask, other.Id, ask.Member.Id, FriendType.Friend);
        var mine = Set(ask, ask.Member.Id, other.Id, FriendType.Friend);
        var line = Messages.Line(ask, ask.Member, MessageType.Private, "We are friends now.",
            ActivityType.FriendRequestAccept);
        line.ToUserId = other.Id;
        // A player who asked and went offline reads the news at the next login. Captains read nothing.
        if (ask.World.Captains.Find(other.Id) == null) Messages.SayTo(ask.Of(ask.Member.Id), other.Id, line);
        return AddFace(ask, mine);
    }

    /// <summary>
    /// Refuses friends beyond the limit, since each start of a game reads them all. The world's captains have no limit:
    /// they start no game.
    /// </summary>
    private static void CheckFriendLimit(Ask ask, QVUser other)
    {
        if (Array.Exists([ask.Member.Id, other.Id], side => ask.World.Captains.Find(side) == null
                && Relations(ask, side, FriendType.Friend, FriendType.FacebookFriend).Count >= MaxFriends))
            throw new Refusal(NoFriend);
    }

    /// <summary>
    /// Makes room for one more relation of a type: the oldest goes, but relations to new players go first. So a crowd
    /// of new accounts pushes nobody out, even with the help of an older one.
    /// </summary>
    private static void MakeRoom(Ask ask, int player, FriendType type, int max)
    {
        var all = Relations(ask, player, type);
        if (all.Count < max) return;
        foreach (var old in all
            .OrderByDescending(old => ask.World.User(old.FriendUserId) is { } user && Market.IsTrusted(ask, user))
            .ThenByDescending(static old => old.DateUpdated).Skip(max - 1))
            Separate(ask, player, old.FriendUserId);
    }

    private static List<QVFriend> Relations(Ask ask, int player, params FriendType[] types) =>
        ask.World.All<QVFriend>(player).FindAll(relation => types.Contains(relation.FriendType));

    private static QVUser Other(Ask ask)
    {
        var id = ask.Int("friendUserId");
        if (id == ask.Member.Id) throw new Refusal("This is you.");
        return ask.World.User(id) ?? throw new Refusal("User not found.");
    }

    private static FriendType? Of(Ask ask, int owner, int other) => ask.World.Find<QVFriend>(owner, other)?.FriendType;

    private static void Demand(Ask ask, int other, params FriendType[] types)
    {
        if (Of(ask, ask.Member.Id, other) is not { } type || !types.Contains(type))
            throw new Refusal("This is no longer possible.");
    }

    private static QVFriend Set(Ask ask, int owner, int other, FriendType type)
    {
        var relation = new QVFriend
        {
            Id = other, FriendUserId = other, FriendType = type, DateUpdated = ask.Now, LastInteractionDate = ask.Now
        };
        ask.World.Save(owner, relation);
        return relation;
    }

    /// <summary>Adds to a relation what the game shows of the other player.</summary>
    private static QVFriend AddFace(Ask ask, QVFriend relation)
    {
        var user = ask.World.User(relation.FriendUserId);
        relation.Name = user?.Name ?? "";
        relation.FriendTrophy = user?.Trophy ?? 0;
        relation.UserSpriteId = user?.Face?.SpriteId ?? 0;
        return relation;
    }

    /// <summary>
    /// Tells an open game about a relation. Unlike the news of <see cref="Ask.Tell"/>, it isn't stored.
    /// </summary>
    internal static void Tell(Ask ask, int userId, ActivityType activity, string argument = "")
    {
        var line = Messages.Line(ask, ask.Member, MessageType.Private, text: "", activity, argument);
        line.ToUserId = userId;
        ask.Push(userId, line);
    }

    /// <summary>
    /// What a player is reported for: a line, wherever it was read. A report that comes with blocking a friend names no
    /// line: then it is what the player last said to the member.
    /// </summary>
    private static string Said(Ask ask, QVUser other, int messageId)
    {
        var lines = messageId == 0
            ? LastTold(ask, other)
            : Read(ask, messageId).Where(said => said.UserId == other.Id).Take(1);
        var words = string.Join(" / ", lines.Select(static line => line.SpeakerId == 0
            ? line.MessageString
            : $"{line.MessageString} (player {line.SpeakerId} aboard)"));
        return words.Length > 0 ? words : "without a message";
    }

    /// <summary>
    /// The other player's last lines in the private chat, and those in live battles: the newest alone may be harmless.
    /// The results of fights are in that chat, too, and don't count.
    /// </summary>
    private static IEnumerable<QVMessage> LastTold(Ask ask, QVUser other)
    {
        var lines = ask.World.All<QVMessage>(ask.Member.Id)
            .FindAll(line => line.UserId == other.Id && line.ActivityType == ActivityType.None);
        return new[] { MessageType.Private, MessageType.Battle }
            .SelectMany(type => lines.Where(line => line.MessageType == type).TakeLast(LinesOfReport));
    }

    /// <summary>The lines with this id in all chats that the member reads.</summary>
    private static List<QVMessage> Read(Ask ask, int messageId)
    {
        var language = LocalizationManager.GetSupportedServerLanguage(ask.Member.LanguageKey);
        int[] owners =
        [
            ask.Member.Id, World.OfFleet(ask.Member.AllianceId), ask.World.OfChannel(ChannelNames.Global),
            ask.World.OfChannel(ChannelNames.OfLanguage + language)
        ];
        return [.. owners.Select(owner => ask.World.Find<QVMessage>(owner, messageId)).OfType<QVMessage>()];
    }

    /// <summary>A player's report about another, for the staff.</summary>
    internal sealed class Complaint : QVObject
    {
        public int ComplaintId { get; set; }
        public int UserId { get; set; }
        public int MessageId { get; set; }

        /// <summary>The reported line, which the chat forgets.</summary>
        public string Text { get; set; } = "";
        public DateTime Date { get; set; }
    }
}
