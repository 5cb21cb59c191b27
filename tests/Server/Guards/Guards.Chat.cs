using Quorvane.Game;

namespace Quorvane.Server.Tests;

internal static partial class Guards
{
    private static readonly Guard[] chat =
    [
        // In the battle of two others, and in one that is over.
        new(ChatActions.Say, "This channel isn't yours.", static ask =>
        {
            Change(ask, battle => battle.AttackingUserId = Stranger(ask).PlayerId);
            return new { channelKey = ChannelNames.Battle(Offered(ask).BattleId), message = "Hello" };
        }),
        new(ChatActions.Say, "This channel isn't yours.",
            static ask => new { channelKey = ChannelNames.Battle(Lost(ask).BattleId), message = "Hello" }),
        new(ChatActions.SayToFleet, "A message must have 1 to {0} characters.",
            static ask => new { ask.Player.AllianceId, message = "" }),
        new(ChatActions.ShareWithFleet, "This isn't yours.",
            static ask => Change(ask, battle => battle.AttackingUserId = Stranger(ask).PlayerId)),
        new(ChatActions.Announce, "You have reached today's limit.", static ask =>
        {
            Exhaust(ask, "NotifyFleet");
            return new { ask.Player.AllianceId, message = "Hello", isPushNotification = true };
        }),
        new(InboxActions.Collect, "This is no longer possible.", static ask =>
        {
            var letter = Messages.Letter(ask, ask.PlayerId, "For you.", "vorazir:5");
            letter.ActivityType = ActivityType.Actioned;
            ask.Save(letter);
            return new { letter.MessageId };
        }),
        new(InboxActions.CollectGift, "Your storage is full.", static ask =>
        {
            var gift = Messages.Line(ask, Friend(ask).Player, MessageType.Alliance, "", ActivityType.Gift, "gas:9");
            Fleets.Tell(ask, ask.Fleet, gift);
            return new { gift.MessageId };
        }),
    ];
}
