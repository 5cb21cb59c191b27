using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens.Tests;

/// <summary>The player's important news, one after the other.</summary>
public sealed class TournamentRewardTests : IDisposable
{
    private readonly HomeGame game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void Each_message_is_shown_once_and_the_last_one_leads_home()
    {
        Tell(4, ActivityType.AllianceQualified, """{"divisionDesignId":2}""", daysAgo: 32);
        Tell(1, ActivityType.AllianceQualified, """{"divisionDesignId":2}""");
        Tell(2, ActivityType.Reward, """{"divisionDesignId":"1","rank":"5"}""", "vorazir:200|gas:0|item:70x3");
        MessageManager.Instance.AddNewMessage(
            new QVMessage { MessageId = 3, MessageType = MessageType.Mission, Argument = "987654" }, isPusher: false);
        var scene = Open();
        Assert.Equal(("Continue", false), (scene.actionText.Text, scene.rankText.Object.Active));
        game.Hand.Click(scene.returnButton.Object);
        Assert.Equal(("Collect", "#5"), (scene.actionText.Text, scene.rankText.Text));
        game.Game.Until(() => scene.rewards.Children.Count == 2, 5, 1 / 64.0);
        game.Hand.Click(scene.returnButton.Object);
        game.Game.Until(static () => Scenes.Current.ActiveName == HomeScene.Name, 30, 1 / 64.0);
        Assert.Empty(MessageManager.Instance.importantMessageDict);
        Assert.Empty(MessageManager.Instance.inboxMessageDict);
    }

    /// <summary>The player presses "Reload" just as the scene is being left.</summary>
    [Fact]
    public void A_restart_waits_until_the_scene_has_been_left()
    {
        Tell(1, ActivityType.AllianceQualified, """{"divisionDesignId":2}""");
        Open().CollectRewardsPressed();
        SharedManager.ForceRestart();
        game.Game.Until(static () => Scenes.Current.ActiveName == "LoadingScene", 30, 1 / 64.0);
    }

    [Fact]
    public void Unreadable_messages_are_dropped_and_the_rest_stay()
    {
        Tell(1, ActivityType.AllianceQualified, """{"divisionDesignId":2}""");
        Tell(2, ActivityType.Reward, "{broken");
        // With the new login the server tells again what the player hasn't seen yet.
        var rest = MessageManager.Instance.importantMessageDict[1].Serialize();
        game.Server.Trouble = path => path.Contains("/ListAllUserDataFirst", StringComparison.Ordinal)
            ? new Trouble(text => text.Replace("<Messages />", $"<Messages>{rest}</Messages>",
                StringComparison.Ordinal))
            : null;
        GameController.CurrentSceneController!.LoadNextScene("TournamentRewardScene");
        game.Game.Until(static () => AlertController.IsAnyAlertOpen, 30, 1 / 64.0);
        game.Click(World.Current.Find<AlertPanel>()!.button.Object);
        game.Game.Until(static () => Scenes.Current.ActiveName == HomeScene.Name, 60, 1 / 64.0);
        Assert.Equal([1], MessageManager.Instance.importantMessageDict.Keys);
    }

    [Theory]
    [InlineData(DivisionType.Fleet, 0, 11, false)]
    [InlineData(DivisionType.Fleet, 2, 12, false)]
    [InlineData(DivisionType.Fleet, 4, 14, true)]
    [InlineData(DivisionType.Fleet, 9, 14, true)]
    [InlineData(DivisionType.Individual, 9, 14, false)]
    public void The_last_banner_serves_all_lower_ranks(DivisionType type, int rank, int banner, bool showsNumber)
    {
        var notice =
            new TournamentNotice(new DivisionDesign { DivisionType = type, BannerSpriteIds = "11,12,13,14" }, rank, []);
        Assert.Equal((banner, showsNumber), (notice.BannerSpriteId, notice.ShowsNumber));
    }

    private TournamentRewardSceneController Open()
    {
        GameController.CurrentSceneController!.LoadNextScene("TournamentRewardScene");
        game.Game.Until(static () =>
            TournamentRewardSceneController.Instance.OrNull() is { returnButton.IsRunning: true }, 30, 1 / 64.0);
        return TournamentRewardSceneController.Instance!;
    }

    private static void Tell(int id, ActivityType activity, string argument, string rewards = "", int daysAgo = 0) =>
        MessageManager.Instance.AddNewMessage(new QVMessage
        {
            MessageId = id, MessageType = MessageType.Tournament, ActivityType = activity, Argument = argument,
            ActivityArgument = rewards, MessageString = "News",
            MessageDate = SharedManager.CurrentTime().AddDays(-daysAgo),
        }, isPusher: false);
}
