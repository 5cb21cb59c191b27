using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens.Tests;

public sealed class PassingShipsTests
{
    [Fact]
    public void Captains_who_write_in_public_fly_past_with_their_message_until_the_player_mutes_them()
    {
        using var game = new HomeGame();
        var others = World.Current.Find<PassingShips>()!.Object;
        Say(99, MessageType.Alliance);
        Say(UserManager.Instance.user.Id, MessageType.Public);
        Assert.DoesNotContain(others.GetAll<BackgroundShip>(), static ship => ship.chatText.Text.Length > 0);

        Say(99, MessageType.Public);
        Assert.Equal("Pell: Hello there", Speaking().chatText.Text);
        game.Game.Frames(60 * 90);
        Assert.DoesNotContain(others.GetAll<BackgroundShip>(), static ship => ship.chatText.Text.Length > 0);

        // The chat opens.
        Say(99, MessageType.Public, isNew: false);
        Assert.DoesNotContain(others.GetAll<BackgroundShip>(), static ship => ship.chatText.Text.Length > 0);

        Say(98, MessageType.Public);
        var frame = Speaking().chatTextFrame;
        game.Game.Frame();
        Assert.True(frame.Active);
        UserManager.Instance.userFriends.Add(new QVFriend { FriendUserId = 98, FriendType = FriendType.Ignore });
        UserManager.blockedFriendsUpdatedDelegate.Raise();
        Assert.False(frame.Active);
        game.Game.Frames(60 * 90);

        UserManager.Instance.user.UserStatus |= UserStatus.MutePublicChat;
        Say(99, MessageType.Public);
        Assert.DoesNotContain(others.GetAll<BackgroundShip>(), static ship => ship.chatText.Text.Length > 0);

        // Another ship may come by at any time.
        BackgroundShip Speaking() =>
            others.GetAll<BackgroundShip>().Single(static ship => ship.chatText.Text.Length > 0);

        void Say(int userId, MessageType type, bool isNew = true)
        {
            // If enough others are flying already, nobody comes to speak.
            foreach (var other in others.Children.ToArray()) other.Destroy();
            game.Game.Frame();
            MessageManager.newMessageDelegate.Raise((new QVMessage
            {
                UserId = userId, UserName = "Pell", ShipDesignId = 1, MessageType = type, MessageString = "Hello\nthere"
            }, isNew));
        }
    }
}
