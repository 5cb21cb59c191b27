using Quorvane.Game;

namespace Quorvane.Server.Tests;

internal static partial class Guards
{
    private static readonly Guard[] chat =
    [
        new(ChatActions.Say, "This channel isn't yours.", static ask =>
        {
            var battle = Offered(ask);
            battle.AttackingUserId = Stranger(ask).PlayerId;
            Fights.Keep(ask, battle);
            return new { channelKey = ChannelNames.Battle(battle.BattleId), message = "Hello" };
        }),
        new(ChatActions.Say, "This channel isn't yours.", static ask => new
        {
            channelKey = ChannelNames.Battle(ask.World.All<QVBattle>(ask.PlayerId)[0].BattleId), message = "Hello"
        }),
        new(ChatActions.SayToFleet, "A message must have 1 to {0} characters.",
            static ask => new { message = "", ask.Player.AllianceId }),
        new(ChatActions.ShareWithFleet, "This isn't yours.", static ask =>
        {
            var battle = Offered(ask);
            battle.AttackingUserId = Stranger(ask).PlayerId;
            Fights.Keep(ask, battle);
            return new { battle.BattleId };
        }),
        new(ChatActions.Announce, "You have reached today's limit.", static ask =>
        {
            Exhaust(ask, "NotifyFleet");
            return new { message = "Hello", ask.Player.AllianceId, isPushNotification = true };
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
            var line = Messages.Line(ask, Friend(ask).Player, MessageType.Alliance, "", ActivityType.Gift, "gas:9");
            Fleets.Tell(ask, ask.Fleet, line);
            return new { line.MessageId };
        }),
    ];
}
