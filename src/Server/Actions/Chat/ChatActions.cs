using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>Rights to write and read in the chat, and its lines.</summary>
internal static class ChatActions
{
    private const int MaxLineLength = 300, LinesAtOnce = 5, NoticesPerDay = 5;

    /// <summary>
    /// The most lines at once in one public channel, from everybody together: each goes to everybody there. Players who
    /// have said nothing in that time have more room, so that a few who talk at once don't silence everybody else. New
    /// players have as much room to themselves: a crowd of new accounts silences only them.
    /// </summary>
    private const int MaxChannelLines = 30, MaxForFirstLine = 60;
    private static readonly TimeSpan AtOnce = TimeSpan.FromSeconds(10);

    [Action("/MessageService/SendMessage3", Right = nameof(AlliancePermissions.canView))]
    public static Reply Say(Ask ask)
    {
        var channel = ask.Text("ChannelKey");
        if (channel.StartsWith(ChannelNames.OfBattle, StringComparison.Ordinal)) return SayInBattle(ask, channel);
        if (!IsPublic(channel)) throw new Refusal("This channel isn't yours.");
        if (!ask.Member.IsVerifiedAccount) throw new Refusal("Please verify your account first.");
        var line = ReadLine(ask, channel == ChannelNames.Global ? MessageType.Global : MessageType.Public,
            publicChannel: ask.World.OfChannel(channel));
        return Sent(Messages.SayInPublic(ask, channel, line));
    }

    [Action("/MessageService/SendPrivateMessage3", Right = nameof(AlliancePermissions.canView))]
    public static Reply SayToFriend(Ask ask) =>
        Sent(Messages.SayTo(ask, Friend(ask), ReadLine(ask, MessageType.Private)));

    [Action("/MessageService/SendAllianceMessage2", Right = nameof(AlliancePermissions.canView))]
    public static Reply SayToFleet(Ask ask) => TellFleet(ask, ReadLine(ask, MessageType.Alliance));

    /// <summary>Sets the fleet's announcement. An empty one removes the last one.</summary>
    [Action("/MessageService/SendAllianceAnnouncementMessage", Right = nameof(AlliancePermissions.canEditAlliance))]
    public static Reply Announce(Ask ask)
    {
        if (!ask.Member.AlliancePermissions.canEditAlliance) throw new Refusal(AlliancePermissions.PermissionObstacle);
        var line = ReadLine(ask, MessageType.Alliance, ActivityType.AllianceAnnouncement, mayBeEmpty: true);
        var reply = TellFleet(ask, line);
        if (ask.Bool("IsPushNotification") && line.MessageString.Length > 0)
            Notify(ask, Markup.Uncolored(line.MessageString));
        return reply;
    }

    /// <summary>Sends a letter to all members: it also reaches those who don't read the chat.</summary>
    private static void Notify(Ask ask, string words)
    {
        ask.Limit("NotifyFleet", NoticesPerDay);
        foreach (var member in Fleets.Players(ask.World, ask.Fleet.AllianceId)
            .Where(member => member.Id != ask.Member.Id))
            Messages.Letter(ask, member.Id, "News from your fleet: {0}", reward: "", [words]);
    }

    [Action("/MessageService/SendAllianceReplay", Right = nameof(AlliancePermissions.canView))]
    public static Reply ShareWithFleet(Ask ask)
    {
        TellFleet(ask, ReadReplay(ask, MessageType.Alliance));
        return [];
    }

    [Action("/MessageService/ShareReplayFriend", Right = nameof(AlliancePermissions.canView))]
    public static Reply ShareWithFriend(Ask ask)
    {
        Messages.SayTo(ask, Friend(ask), ReadReplay(ask, MessageType.Private));
        return [];
    }

    [Action("/MessageService/ListMessagesForChannelKey")]
    public static Reply Read(Ask ask)
    {
        var channel = ask.Text("channelKey");
        if (channel == ChannelNames.Player(ask.PlayerId)) return ReadPrivate(ask);
        var isOwnFleet = ask.IsInFleet && channel == ChannelNames.Fleet(ask.Player.AllianceId);
        if (!isOwnFleet && !IsPublic(channel)) throw new Refusal("This channel isn't yours.");
        return Listed(Messages.Lines(ask,
            isOwnFleet ? World.OfFleet(ask.Player.AllianceId) : ask.World.OfChannel(channel)));
    }

    [Action("/MessageService/ListPrivateMessages")]
    public static Reply ReadPrivate(Ask ask) =>
        Listed(Messages.Tidy(ask).Where(static message => message.MessageType == MessageType.Private));

    [Action("/MessageService/UpdateUnreadMessages", Right = nameof(AlliancePermissions.canView))]
    public static Reply MarkRead(Ask ask)
    {
        if (ask.World.Find<QVFriend>(ask.PlayerId, ask.Int("toUserId")) is { UnreadMessages: > 0 } friend)
        {
            friend.UnreadMessages = 0;
            ask.Save(friend);
        }
        return [];
    }

    public static Reply Listed(IEnumerable<QVMessage> messages) => new() { { "Messages", messages } };

    /// <summary>
    /// Says a line to everybody watching a battle. In a live one it is stored, in case the other player reports it. One
    /// game may reach the end first, while the other's player is still talking.
    /// </summary>
    private static Reply SayInBattle(Ask ask, string channel)
    {
        if (!int.TryParse(channel[ChannelNames.OfBattle.Length..], NumberStyles.None, CultureInfo.InvariantCulture,
                out var id))
            throw new Refusal("This channel isn't yours.");
        var battle = Fights.Find(ask, id);
        var isOver = battle.OutcomeType is not (OutcomeType.Waiting or OutcomeType.Playing)
            && battle.BattleEndDate + Fights.ReportTimeout < ask.Now;
        var isOwn = battle.AttackingUserId == ask.PlayerId || battle.DefendingUserId == ask.PlayerId;
        if (isOver || !isOwn) throw new Refusal("This channel isn't yours.");
        var line = ReadLine(ask, MessageType.Battle);
        ask.Push(ChannelNames.Battle(id), line);
        if (battle.IsLive)
            Messages.KeepForReport(ask,
                battle.AttackingUserId == ask.PlayerId ? battle.DefendingUserId : battle.AttackingUserId, line);
        return Sent(line);
    }

    private static Reply Sent(QVMessage line) => new("SendMessage") { line };

    /// <summary>Reads the line that the player says, and counts it: nobody may say too many at once.</summary>
    private static QVMessage ReadLine(Ask ask, MessageType type, ActivityType activity = ActivityType.None,
        bool mayBeEmpty = false, int? publicChannel = null)
    {
        // Games read "%0a" as the end of a line.
        var text = ask.Text("Message").Replace("%0a", " ", StringComparison.Ordinal).ReplaceLineEndings(" ").Trim();
        if (ask.Member.UserHasStatus(UserStatus.ManuallyBannedFromChat)) throw new Refusal("You may no longer chat.");
        if (text.Length == 0 && !mayBeEmpty || text.Length > MaxLineLength)
            throw new Refusal("A message must have 1 to {0} characters.") { Filling = [MaxLineLength] };
        var isFirst = ask.Limit("Say", LinesAtOnce, AtOnce) == 1;
        if (publicChannel != null)
            ask.Limit(Market.IsTrusted(ask, ask.Member) ? "Say" : "SayNew", isFirst ? MaxForFirstLine : MaxChannelLines,
                AtOnce, publicChannel);
        // Only members may write in colours.
        var line = Messages.Line(ask, ask.Player, type,
            ask.Member.IsVIP ? Markup.PlainButColored(text) : Markup.Plain(text), activity);
        // Blocked or banned players must not be read by way of the starbase.
        if (ask.IsStarbase) line.SpeakerId = ask.Member.Id;
        return line;
    }

    /// <summary>
    /// Reports the end of a friendly fight in the two friends' chat, as said by the attacker: the game's log doesn't
    /// show such a fight.
    /// </summary>
    [AfterBattle]
    private static void TellFriend(Ask ask, QVBattle battle, Verdict verdict)
    {
        var (attacker, defender) = (battle.AttackingUserId, battle.DefendingUserId);
        if (battle.BattleType != BattleType.Friendly || !FriendActions.AreFriends(ask, attacker, defender)
                || ask.World.User(attacker) is not { } speaker || ask.World.User(defender) is not { } other)
            return;
        var line = Messages.Line(ask, speaker, MessageType.Private, text: "", ActivityType.Replay,
            Number(battle.BattleId));
        line.SetResult(battle.OutcomeType, Markup.Plain(Messages.NameOf(ask, other)));
        Messages.SayTo(ask.Of(attacker), defender, line);
    }

    private static QVMessage ReadReplay(Ask ask, MessageType type)
    {
        var battle = Fights.Find(ask, ask.Int("battleId"));
        if (battle.AttackingUserId != ask.PlayerId && battle.DefendingUserId != ask.PlayerId)
            throw new Refusal("This isn't yours.");
        var line = ReadLine(ask, type, ActivityType.Replay, mayBeEmpty: true);
        line.ActivityArgument = Number(battle.BattleId);
        if (line.MessageString.Length == 0)
            line.MessageString = string.Join(" - ", new[] { battle.AttackingQvUser, battle.DefendingQvUser }.Select(
                fighter => Markup.Plain(Messages.NameOf(ask, fighter ?? new QVUser()))));
        return line;
    }

    /// <summary>The friend whom a line is for. A blocked player can't be written to.</summary>
    private static int Friend(Ask ask)
    {
        var other = ask.Int("ToUserId");
        return FriendActions.AreFriends(ask, ask.PlayerId, other)
            ? other
            : throw new Refusal("You aren't friends with this player.");
    }

    private static Reply TellFleet(Ask ask, QVMessage line)
    {
        if (!ask.IsInFleet || ask.Int("AllianceId") != ask.Player.AllianceId)
            throw new Refusal("You aren't a member of a fleet.");
        Fleets.Tell(ask, ask.Fleet, line);
        return Sent(line);
    }

    private static bool IsPublic(string channel)
    {
        if (channel == ChannelNames.Global) return true;
        if (!channel.StartsWith(ChannelNames.OfLanguage, StringComparison.Ordinal)) return false;
        var key = channel[ChannelNames.OfLanguage.Length..];
        return LocalizationManager.GetSupportedServerLanguage(key) == key;
    }

    private static string Number(int id) => id.ToString(CultureInfo.InvariantCulture);
}
