using Quorvane.Engine;
using Quorvane.Game;
using Quorvane.Kit;
using Quorvane.Screens;

namespace Quorvane.Server.Tests;

/// <summary>The whole game and the server, while the connection between them comes and goes.</summary>
public sealed class ConnectionTests : IDisposable
{
    private readonly TestServer server = new();
    private readonly TestPlayer friend;
    private readonly TestGame game;
    private readonly List<string> log = [];

    public ConnectionTests()
    {
        friend = server.Player("device-of-a-friend");
        game = new TestGame();
        ServerAddress.Current = server.Url;
        Log.Current.Add(line =>
        {
            lock (log) log.Add(line.Text);
        });
    }

    public void Dispose()
    {
        game.Dispose();
        server.Dispose();
    }

    [Fact]
    public void A_server_crash_is_reported_and_the_game_goes_on_when_the_server_is_back()
    {
        Play();
        var user = UserManager.Instance.user;
        var (id, credits) = (user.Id, user.Credits);

        server.End();
        game.Until(() => AlertController.IsEnforcedAlertOpen(), frame: 0.25);
        var panel = Engine.World.Current.Find<DisconnectionPanel>()!;
        Assert.Equal(("LOG IN AGAIN", "RECONNECT"), (panel.titleText.Text, panel.reconnectText.Text));

        server.Revive();
        panel.ReconnectClicked();
        Assert.False(AlertController.IsAnyAlertOpen);
        game.Until(() => GameController.CurrentScene == GameSceneName.LoadingScene);
        game.Until(() => GameController.CurrentScene == GameSceneName.MainScene);
        Assert.Equal((id, credits), (UserManager.Instance.user.Id, UserManager.Instance.user.Credits));
        AssertNoSecretIsWritten();
    }

    [Fact]
    public void A_short_break_goes_unnoticed_and_no_message_is_lost_or_duplicated()
    {
        Play();
        var messages = new List<QVMessage>();
        MessageManager.newMessageDelegate.Add(this, news => messages.Add(news.Message));
        game.Until(() => Joined() == 1);

        server.Restart();
        game.Until(() => Joined() == 2, frame: 0.005);
        // Long enough for two heartbeats, by whatever way is left.
        Pass(130);
        Assert.False(AlertController.IsAnyAlertOpen);

        Assert.Equal("", friend.Ask("/UserService/AddFriend2", ("friendUserId", UserManager.Instance.user.Id)).Message);
        game.Until(() => messages.Count > 0);
        game.Frames(20);
        Assert.Equal((ActivityType.Invited, friend.Id), (messages.Single().ActivityType, messages.Single().UserId));
    }

    /// <summary>A train in a tunnel: nothing but the next heartbeat needs the line.</summary>
    [Fact]
    public void A_break_between_two_heartbeats_disturbs_nobody()
    {
        Play();
        game.Until(() => Logged("Heartbeat Websocket Connected") == 1);
        var sent = Heartbeat.lastHeartbeatTime;
        game.Until(() => Heartbeat.lastHeartbeatTime > sent && AlertController.numberOfServerLoadQueued == 0,
            frame: 0.25);

        server.End();
        Pass(50);
        Assert.False(AlertController.IsAnyAlertOpen);
        server.Revive();
        Pass(130);
        Assert.False(AlertController.IsAnyAlertOpen);
    }

    /// <summary>
    /// The server closes the former login's channel, over the very connection that the next one uses.
    /// </summary>
    [Fact]
    public void After_a_restart_the_game_gets_its_players_news_again()
    {
        Play();
        game.Until(() => Joined() == 1);
        GameController.ReloadGame();
        game.Until(() => GameController.CurrentScene == GameSceneName.LoadingScene);
        game.Until(() => GameController.CurrentScene == GameSceneName.MainScene && Joined() == 2);
        var messages = new List<QVMessage>();
        MessageManager.newMessageDelegate.Add(this, news => messages.Add(news.Message));
        Assert.Equal("", friend.Ask("/UserService/AddFriend2", ("friendUserId", UserManager.Instance.user.Id)).Message);
        game.Until(() => messages.Count > 0);
        Assert.Equal(ActivityType.Invited, messages.Single().ActivityType);
    }

    /// <summary>The maintenance was announced for a time at which somebody plays.</summary>
    [Fact]
    public void Maintenance_is_announced_to_players_and_lets_them_back_in_when_it_is_over()
    {
        Play();
        Announce("Back at noon.");
        game.Until(static () => AlertController.IsEnforcedAlertOpen(), frame: 0.25);
        var panel = Engine.World.Current.Find<DisconnectionPanel>()!;
        Assert.Equal(("Maintenance", "Back at noon."), (panel.titleText.Text, panel.messageText.Text));

        panel.ReconnectClicked();
        game.Until(static () => GameController.CurrentScene == GameSceneName.LoadingScene
            && Engine.World.Current.Find<AlertPanel>()?.message.Text == "Back at noon.");
        Announce("");
        new Hand(game).Click(Engine.World.Current.FindAll<Label>()
            .Single(static label => label.IsRunning && label.Text == "OK").Object);
        game.Until(static () => GameController.CurrentScene == GameSceneName.MainScene);

        void Announce(string message) => server.As(friend, ask => (ask.World.Designs.Settings.MaintenanceMessage,
            ask.World.Designs.Settings.MaintenanceDate) = (message, ask.Now.AddSeconds(-1)));
    }

    [Fact]
    public void After_a_change_of_server_the_game_gets_news_from_the_new_one()
    {
        using var other = new TestServer();
        var friendThere = other.Player("device-of-another-friend");
        using var here = game.Session.Use();
        Play();
        game.Until(() => Joined() == 1);
        ServerAddress.Current = other.Url;
        Configuration.ChangeServer("Dev");
        GameController.ChangePlayer(clearAssets: true);
        game.Until(() => GameController.CurrentScene == GameSceneName.LoadingScene);
        game.Until(() => GameController.CurrentScene == GameSceneName.MainScene && Joined() == 2);
        var messages = new List<QVMessage>();
        MessageManager.newMessageDelegate.Add(this, news => messages.Add(news.Message));
        Assert.Equal("",
            friendThere.Ask("/UserService/AddFriend2", ("friendUserId", UserManager.Instance.user.Id)).Message);
        game.Until(() => messages.Count > 0);
        Assert.Equal(ActivityType.Invited, messages.Single().ActivityType);
    }

    [Fact]
    public void A_connection_gets_only_its_own_players_news_on_the_channels_it_has_joined()
    {
        LogIn();
        var (push, user, heard) = (PusherManager.Instance, UserManager.Instance.user, 0);
        push.eventReceivedDelegate.Add(this, _ => heard++);
        push.SetupPusher();
        push.SetupPusher();
        game.Until(() => Joined() == 1);
        string[] channels = ["private-user-" + user.Id, "public-en", "public-global", "system"];
        Assert.Equal(channels, push.Channels.Order(StringComparer.Ordinal));
        // Each return home sets it up, and nothing is missed in the meantime.
        game.Until(() => push.HasJoinedAll);
        push.SetupPusher();
        Assert.True(push.HasJoinedAll);

        // Not a member: the server refuses, and the next set-up may ask again.
        user.AllianceId = 3;
        push.SubscribeToChannel(PusherManager.PusherChannelType.Alliance, "message");
        game.Until(() => push.ChannelCount == channels.Length);
        user.AllianceId = 0;

        push.UnsubscribeFromChannel(PusherManager.PusherChannelType.User);
        push.SubscribeToChannel(PusherManager.PusherChannelType.Market, "message");
        game.Until(() => Logged("Pusher: Subscribed market") == 1);
        Assert.Equal("", friend.Ask("/UserService/AddFriend2", ("friendUserId", user.Id)).Message);
        push.SetupPusher();
        game.Until(() => Joined() == 2);
        Assert.Equal(0, heard);

        user.Id = friend.Id;
        push.SetupPusher();
        Assert.DoesNotContain(channels[0], push.Channels);
    }

    [Theory]
    [InlineData(true, "Heartbeat Websocket Connected")]
    [InlineData(false, "InitializeHeartbeatConnection")]
    public void The_server_accepts_heartbeats_by_websocket_and_by_call(bool overSocket, string started)
    {
        Beat(overSocket, started);
        for (var beat = 0; beat < 3; beat++)
        {
            ErrorCode? answer = null;
            Heartbeat.Instance.CheckHeartbeat(SharedManager.CurrentTime(),
                (success, _, _, code) => answer = success ? code : ErrorCode.Warning);
            game.Until(() => answer != null);
            Assert.Equal(ErrorCode.NoError, answer);
        }
    }

    [Theory]
    [InlineData(true, "Heartbeat Websocket Connected", "Please log in again.", "")]
    [InlineData(false, "InitializeHeartbeatConnection", "TRY LOG IN AGAIN", "Please log in again.")]
    public void A_login_that_the_server_ends_is_reported_by_websocket_and_by_call(bool overSocket, string started,
        string title, string message)
    {
        Beat(overSocket, started);
        Login.AccessToken = Guid.NewGuid().ToString();
        Heartbeat.Instance.CheckHeartbeat(SharedManager.CurrentTime(), static (_, _, _, _) => { });
        game.Until(() => AlertController.IsEnforcedAlertOpen());
        var panel = Engine.World.Current.Find<DisconnectionPanel>()!;
        Assert.Equal((title, message), (panel.titleText.Text, panel.messageText.Text));
    }

    /// <summary>The game would otherwise throw the other device out in the middle of play.</summary>
    [Fact]
    public void A_login_taken_over_by_another_device_stays_there_until_the_player_wants_it_back()
    {
        Play();
        game.Until(() => Logged("Heartbeat Websocket Connected") == 1);
        SettingsManager.ServerMessageReceived(new QVMessage
        {
            ActivityType = ActivityType.DeviceLogin, ActivityArgument = "another", MessageString = "Somebody else"
        }, isPusher: true);
        Pass(130);
        game.Window.IsMinimized = true;
        game.Frame();
        game.Frame(181);
        game.Window.IsMinimized = false;
        game.Frames(60);
        Assert.Equal(("Somebody else", GameSceneName.MainScene, 1),
            (Engine.World.Current.Find<DisconnectionPanel>()!.messageText.Text, GameController.CurrentScene,
                Logged("Heartbeat Websocket Connected")));
    }

    /// <summary>
    /// The check for an overdue heartbeat notices even a short look, and would restart quietly. A device that soon
    /// falls asleep may not have opened the heartbeat's connection yet.
    /// </summary>
    [Theory]
    [InlineData(1)]
    [InlineData(5)]
    [InlineData(60)]
    public void After_the_device_has_slept_the_game_logs_in_again(int awake)
    {
        Play();
        Pass(awake);
        game.Frame(9 * 3600);
        game.Until(() => GameController.CurrentScene == GameSceneName.LoadingScene);
        Assert.Equal(1, Logged("Force Restarting..."));
    }

    [Fact]
    public void Only_a_minimised_window_counts_as_a_pause_and_after_a_long_one_the_game_restarts()
    {
        Play();
        game.Until(() => Logged("Heartbeat Websocket Connected") == 1);
        game.Window.HasFocus = false;
        game.Frames(3);
        Assert.Equal((0, true), (Logged("InitializeHeartbeat") - 1, Heartbeat.lostFocus));

        game.Window.IsMinimized = true;
        game.Frame(60);
        game.Window.IsMinimized = false;
        game.Until(() => Logged("Heartbeat Websocket Connected") == 2);
        Assert.Equal(GameSceneName.MainScene, GameController.CurrentScene);

        game.Window.IsMinimized = true;
        game.Frame();
        game.Frame(181);
        game.Window.IsMinimized = false;
        game.Until(() => GameController.CurrentScene == GameSceneName.LoadingScene);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(2)]
    [InlineData(10)]
    public void A_purchase_during_a_server_crash_is_paid_for_once_or_not_at_all(int milliseconds)
    {
        friend.Ask("/ShipService/ChooseShip2", ("genderType", 1), ("raceType", 2), ("shipDesignId", 1));
        for (var day = 0; day < 2; day++)
        {
            friend.Ask("/UserService/CollectDailyReward2", ("dailyRewardStatus", DailyRewardStatus.Box),
                ("argument", 250));
            server.Pass(TimeSpan.FromDays(1));
        }
        Assert.Equal("2000", Minerals());

        var killer = new Thread(() =>
        {
            Thread.Sleep(milliseconds);
            server.End();
        });
        killer.Start();
        var first = Upgrade();
        killer.Join();
        server.Revive();

        var wasPaid = Minerals() == "0";
        if (first.Length == 0) Assert.True(wasPaid);
        // The player presses again.
        Assert.Equal(wasPaid, Upgrade().Length > 0);
        Assert.Equal("0", Minerals());
    }

    private void AssertNoSecretIsWritten()
    {
        var texts = Directory.EnumerateFiles(Path.Combine(DataFolder.Path, "Data"), "*", SearchOption.AllDirectories)
            .Select(File.ReadAllText).Append(server.Log).Append(string.Join('\n', log)).ToArray();
        Assert.True(texts.Length > 3);
        foreach (var secret in new[] { Login.AccessToken, UserManager.Instance.deviceKey })
            Assert.DoesNotContain(texts, text => text.Contains(secret, StringComparison.Ordinal));
    }

    private string Upgrade() => friend.Ask("/ShipService/UpgradeShip", ("shipDesignId", 2)).Message;
    private string? Minerals() => friend.Ask("/ShipService/GetCurrentResources", ("userId", friend.Id))["Minerals"];

    /// <summary>Each frame lasts a second; the calls in between take no time.</summary>
    private void Pass(int seconds)
    {
        for (var second = 0; second < seconds; second++)
        {
            game.Frame(1);
            game.Until(() => AlertController.numberOfServerLoadQueued == 0, frame: 0);
        }
    }

    private int Joined() => Logged("Pusher: Subscribed private-user-");

    private int Logged(string start)
    {
        lock (log) return log.Count(line => line.StartsWith(start, StringComparison.Ordinal));
    }

    private void Play()
    {
        IntroSceneController.IsSkipped = true;
        Scenes.Current.Load("LoadingScene");
        game.Until(() => GameController.CurrentScene == GameSceneName.MainScene);
    }

    private void Beat(bool overSocket, string started)
    {
        LogIn();
        if (!overSocket) SettingsManager.Instance.settings.Flags &= ~(long)SettingFlags.UseHeartbeatWebsocket;
        Heartbeat.Instance.InitializeHeartbeat(delay: true);
        game.Until(() => Logged(started) == 1);
    }

    private void LogIn()
    {
        var left = 2;
        SettingsManager.Instance.DownloadSettings((_, success, _) => left -= success ? 1 : 0);
        UserManager.Instance.DownloadUserLogin((_, success, _) => left -= success ? 1 : 0);
        game.Until(() => left == 0);
    }
}
