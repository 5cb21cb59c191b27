using System.Globalization;
using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>Messages between players and from the server, and the places where they are kept.</summary>
internal static class Messages
{
    private const int LinesPerChannel = 100, MaxPerPlayer = 500, MonthsToKeepLetters = 4;

    /// <summary>
    /// The most messages of a player who can still trade: all chat lines and letters, and very many with goods.
    /// </summary>
    private const int MaxPerTrader = 3000;

    /// <summary>The most goods in one letter: more don't fit beside its text.</summary>
    private const int GoodsPerLetter = 6;

    /// <summary>
    /// A message with goods, which wait in the player's inbox until they are collected, or without any. The text is an
    /// English sentence that the receiver reads in their own language, with its placeholders filled.
    /// </summary>
    /// <param name="saleId">The sale that brought the goods, for letters from the market.</param>
    /// <param name="about">The player whose request is waiting for an answer: the letter is found by this id.</param>
    public static QVMessage Letter(Ask ask, int player, string text, string reward, object[]? filling = null,
        int saleId = 0, int about = 0)
    {
        var letter = new QVMessage
        {
            MessageType = MessageType.System,
            ActivityType = reward.Length > 0 ? ActivityType.Reward : ActivityType.None, ActivityArgument = reward,
            SaleId = saleId, UserId = about,
            MessageString = filling == null ? TranslatedFor(ask, player, text) : FilledFor(ask, player, text, filling),
        };
        ask.Tell(player, letter);
        TidyNowAndThen(ask.Of(player));
        return letter;
    }

    /// <summary>Deletes a letter, even in an open game.</summary>
    public static void TakeBack(Ask ask, int player, QVMessage letter)
    {
        ask.World.Delete<QVMessage>(player, letter.MessageId);
        letter.ActivityType = ActivityType.Actioned;
        ask.Push(player, letter);
    }

    /// <summary>
    /// Refuses to trade for a player who leaves all goods in the inbox. Two could sell each other the same thing again
    /// and again: each time a letter stays for months, and each look into the inbox reads them all.
    /// </summary>
    public static void CheckSpace(Ask ask)
    {
        if (ask.World.Count<QVMessage>(ask.PlayerId) >= MaxPerTrader) throw new Refusal("Your storage is full.");
    }

    /// <summary>Sends the goods that the player had earned but not taken. Equal ones are put together.</summary>
    /// <param name="of">Where it was earned.</param>
    public static void SendRest(Ask ask, string of, IEnumerable<QVResourceGroup> goods)
    {
        var rest = goods.GroupBy(static good => (good.resourceType, good.resourceId))
            .Select(static same => same.Count() == 1
                ? same.First().rewardString
                : InboxActions.WithQuantity(same.First(), same.Sum(static good => good.quantity)));
        foreach (var some in rest.Chunk(GoodsPerLetter))
            Letter(ask, ask.PlayerId, "Your uncollected rewards: {0}", string.Join('|', some),
                [TranslatedFor(ask, ask.PlayerId, of)]);
    }

    /// <summary>A text of the world in the language of its reader, such as a name that fills a letter.</summary>
    public static string TranslatedFor(Ask ask, int player, string text) =>
        ask.World.Designs.Translated(text, ask.World.User(player)?.LanguageKey ?? "");

    /// <summary>The same for a text with placeholders.</summary>
    public static string FilledFor(Ask ask, int player, string text, params object[] filling) =>
        string.Format(CultureInfo.InvariantCulture, TranslatedFor(ask, player, text), filling);

    /// <summary>A player's words, with everything that is shown beside them.</summary>
    public static QVMessage Line(Ask ask, QVUser speaker, MessageType type, string text,
        ActivityType activity = ActivityType.None, string argument = "") => new()
        {
            MessageType = type, ActivityType = activity, ActivityArgument = argument, MessageString = text,
            MessageDate = ask.Now,
            UserId = speaker.Id, UserName = NameOf(ask, speaker), UserSpriteId = speaker.Face?.SpriteId ?? 0,
            RibbonSpriteId = speaker.RibbonSpriteId, Trophy = speaker.ShownTrophy,
            AllianceId = speaker.AllianceId, AllianceName = speaker.AllianceName,
            AllianceSpriteId = speaker.AllianceSpriteId,
            ShipDesignId = ask.World.All<QVShip>(speaker.Id).FirstOrDefault()?.ShipDesignId ?? 0,
            UserType = speaker.UserType is UserType.Administrator or UserType.UserTypeCommunityManager
                ? speaker.UserType
                : UserType.Unverified,
        };

    /// <summary>The player's name. A player who hasn't chosen one yet is called a captain.</summary>
    public static string NameOf(Ask ask, QVUser user) =>
        user.Name.Length > 0 ? user.Name : ask.World.Designs.Translated("Captain", user.LanguageKey);

    /// <summary>Says a line in a channel that all players can join.</summary>
    public static QVMessage SayInPublic(Ask ask, string channel, QVMessage line)
    {
        var owner = ask.World.OfChannel(channel);
        ask.World.Save(owner, line);
        ask.World.KeepLatestLines(owner, LinesPerChannel);
        ask.Push(channel, line);
        return line;
    }

    /// <summary>Says a line to a friend. Both sides have the words, under one id.</summary>
    public static QVMessage SayTo(Ask ask, int other, QVMessage line)
    {
        ask.Tell(other, line);
        ask.Save(line);
        ask.Push(ask.PlayerId, line);
        if (ask.World.Find<QVFriend>(other, ask.PlayerId) is { } relation)
        {
            relation.UnreadMessages++;
            relation.LastInteractionDate = ask.Now;
            ask.World.Save(other, relation);
        }
        if (ask.World.Find<QVFriend>(ask.PlayerId, other) is { } own)
        {
            own.LastInteractionDate = ask.Now;
            ask.Save(own);
        }
        foreach (var side in new[] { ask, ask.Of(other) }) TidyNowAndThen(side);
        return line;
    }

    /// <summary>Stores a line that was said in a battle, only for a report: no chat shows it.</summary>
    public static void KeepForReport(Ask ask, int listener, QVMessage line)
    {
        // The account may be deleted by now.
        if (ask.World.User(listener) == null) return;
        ask.World.Save(listener, line);
        TidyNowAndThen(ask.Of(listener));
    }

    /// <summary>
    /// All lines that are kept, the newest first, without the words of players who are gone by now, or have been
    /// silenced.
    /// </summary>
    public static IEnumerable<QVMessage> Lines(Ask ask, int owner)
    {
        var lines = ask.World.All<QVMessage>(owner);
        var silenced = lines.Where(IsSaid).Select(SpeakerOf).Distinct()
            .Where(speaker => ask.World.User(speaker) is not { } user || user.UserType == UserType.Banned
                || user.UserHasStatus(UserStatus.ManuallyBannedFromChat))
            .ToHashSet();
        lines.RemoveAll(line => IsSaid(line) && silenced.Contains(SpeakerOf(line)));
        lines.Reverse();
        return lines;
    }

    /// <summary>
    /// What a player says to others: their own words, a shared replay, or that they are friends now, but not gifts or
    /// the fleet's news.
    /// </summary>
    private static bool IsSaid(QVMessage line) => line.UserId != 0
        && line.ActivityType is ActivityType.None or ActivityType.Replay or ActivityType.FriendRequestAccept;

    private static int SpeakerOf(QVMessage line) => line.SpeakerId != 0 ? line.SpeakerId : line.UserId;

    /// <summary>
    /// Deletes everything that a player has said, including aboard a starbase, wherever others read it.
    /// </summary>
    public static void ForgetSaid(Ask ask, int speaker)
    {
        foreach (var line in ask.World.Where<QVMessage>(nameof(QVMessage.UserId), speaker)
            .Concat(ask.World.Where<QVMessage>(nameof(QVMessage.SpeakerId), speaker)).Where(IsSaid))
            ask.World.Delete<QVMessage>(line.MessageId);
    }

    /// <summary>
    /// Puts a new name above everything that a player has said, and into the fleet's news about them.
    /// </summary>
    public static void Rename(Ask speaker, string name)
    {
        var before = speaker.Player.Name;
        foreach (var (owner, line) in speaker.World.Owned<QVMessage>(nameof(QVMessage.UserId), speaker.PlayerId))
        {
            line.UserName = name;
            // The fleet's news about a player is from and to that player, and their name is the first in it.
            if (line.ToUserId == line.UserId && line.Names.First() == before)
                line.Names = [name, .. line.Names.Skip(1)];
            speaker.World.Save(owner, line);
        }
    }

    /// <summary>
    /// Old messages are cleared when they are read. A player who never reads would keep them all, so every so often a
    /// new one clears them, too.
    /// </summary>
    private static void TidyNowAndThen(Ask ask)
    {
        if (ask.World.RaiseCount(ask.PlayerId, "Lines", span: 0) % MaxPerPlayer == 0) Tidy(ask);
    }

    /// <summary>
    /// Deletes messages to the player that are too old or too many, and those that earlier versions only marked as
    /// dismissed. Letters with goods are deleted only when they are too old.
    /// </summary>
    /// <returns>The messages that are left.</returns>
    public static List<QVMessage> Tidy(Ask ask)
    {
        var all = ask.World.All<QVMessage>(ask.PlayerId);
        var conversations = all.Where(static message => message.MessageType == MessageType.Private);
        var letters = all.Where(static message => message is { MessageType: MessageType.System, IsReward: false });
        // They have room of their own: strangers must not push out the chats with friends.
        var fromBattles = all.Where(static message => message.MessageType == MessageType.Battle);
        // A message older than the player was sent while the clock was slow.
        var begun = ask.World.User(ask.PlayerId)?.CreationDate;
        var gone = all.Where(message => message.ActivityType == ActivityType.Actioned
                || message.MessageType != MessageType.Private
                && message.MessageDate < ask.Now.AddMonths(-MonthsToKeepLetters) && message.MessageDate >= begun)
            .Concat(Surplus(conversations, line => line.UserId == ask.PlayerId ? line.ToUserId : line.UserId))
            .Concat(Surplus(letters, static letter => letter.MessageString))
            .Concat(Surplus(fromBattles, static line => line.UserId)).ToHashSet();
        foreach (var message in gone) ask.World.Delete<QVMessage>(ask.PlayerId, message.MessageId);
        return all.FindAll(message => !gone.Contains(message));
    }

    /// <summary>
    /// The messages that there is no room for: the longest chat gives way first, and the letter that came most often.
    /// So nobody pushes out what others have said.
    /// </summary>
    private static IEnumerable<QVMessage> Surplus<T>(IEnumerable<QVMessage> messages, Func<QVMessage, T> kindOf) =>
        messages.GroupBy(kindOf).SelectMany(static kind => kind.Reverse().Select(static (message, place) =>
                (Message: message, Place: place)))
            .OrderBy(static one => one.Place).ThenByDescending(static one => one.Message.MessageId)
            .Select(static one => one.Message).Skip(MaxPerPlayer);

    /// <summary>Whether a stored message is shown to the player before all else.</summary>
    public static bool IsImportant(string text) =>
        QVObject.Deserialize<QVMessage>(text) is
        {
            MessageType: MessageType.Tournament or MessageType.Mission,
            ActivityType: not ActivityType.Actioned
        };
}
