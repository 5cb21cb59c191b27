using Quorvane.Engine;
using Quorvane.Game;
using Quorvane.Kit;
using Quorvane.Screens;

namespace Quorvane.Server.Tests;

/// <summary>The heartbeat by calls, against answers that the real server rarely gives.</summary>
public sealed class HeartbeatTests : IDisposable
{
    private const string Path = "/UserService/HeartBeat4";

    private readonly TestGame game = new();
    private readonly WebStub server;
    private WebAnswer offers = "<GetTodayLiveOps />";
    private WebAnswer answer = """<Reply><HeartBeat number="7" success="true" /></Reply>""";

    public HeartbeatTests()
    {
        server = new WebStub(call => call.Path == Path ? answer : offers);
        ServerAddress.Current = server.Url;
        Login.AccessToken = "abcdefgh";
    }

    private List<WebCall> Beats
    {
        get
        {
            lock (server.Calls) return server.Calls.Where(static call => call.Path == Path).ToList();
        }
    }

    public void Dispose()
    {
        server.Dispose();
        game.Dispose();
    }

    [Fact]
    public void A_heartbeat_is_sent_once_a_minute_with_the_number_of_the_last_answer()
    {
        Heartbeat.Instance.InitializeHeartbeat(delay: true);
        Pass(29);
        Assert.Empty(Beats);
        Pass(3);
        answer = "<Reply />";
        Pass(57);
        Heartbeat.Instance.InitializeHeartbeat(delay: false);
        Assert.Single(Beats);
        Pass(63);
        Assert.Equal(3, Beats.Count);
        Assert.StartsWith("clientDateTime=", Beats[0].Body);
        Assert.Equal("""{"Number":7}""", Beats[1].Body);
        Assert.StartsWith("clientDateTime=", Beats[2].Body);
    }

    [Theory]
    [InlineData("", 503), InlineData("<HeartBeat", 200), InlineData("<!DOCTYPE html><p>Welcome aboard!<br>", 200)]
    public void A_lost_heartbeat_is_repeated_three_times_before_the_player_is_told(string text, int status)
    {
        answer = new WebAnswer(text, Status: status);
        Heartbeat.Instance.InitializeHeartbeat(delay: false);
        Pass(14);
        Assert.Equal(3, Beats.Count);
        Assert.False(AlertController.IsAnyAlertOpen);
        Pass(6);
        Assert.True(AlertController.IsEnforcedAlertOpen());
        Pass(200);
        Assert.Equal(4, Beats.Count);
    }

    [Theory]
    [InlineData("""<HeartBeat errorMessage="Back at noon." errorCode="500" />""", "Maintenance", "Back at noon.")]
    [InlineData("""<HeartBeat errorMessage="Please log in again." errorCode="1" />""", "TRY LOG IN AGAIN",
        "Please log in again.")]
    public void A_server_that_ends_the_login_is_quoted(string reply, string title, string message)
    {
        answer = reply;
        Heartbeat.Instance.InitializeHeartbeat(delay: false);
        Pass(4);
        var panel = Engine.World.Current.Find<DisconnectionPanel>()!;
        Assert.Equal((title, message), (panel.titleText.Text, panel.messageText.Text));
    }

    /// <summary>Nothing may cover the sentence that says so.</summary>
    [Fact]
    public void A_player_who_has_deleted_the_account_isnt_told_of_a_lost_login()
    {
        Heartbeat.Instance.InitializeHeartbeat(delay: false);
        Pass(4);
        answer = """<HeartBeat errorMessage="Please log in again." errorCode="1" />""";
        var isDeleted = false;
        UserManager.Instance.ConfirmAccountDeletionCode("12345", failure => isDeleted = failure == null);
        game.Until(() => isDeleted);
        AlertController.ShowAccountDeleted(clearAssets: true);
        // As the home scene does.
        Heartbeat.Instance.InitializeHeartbeat(delay: true);
        Pass(200);
        Assert.False(AlertController.IsDisconnected);
    }

    [Fact]
    public void Everybody_who_asks_while_a_heartbeat_is_on_its_way_gets_an_answer()
    {
        var answers = new List<bool>();
        foreach (var _ in new[] { 1, 2 })
            Heartbeat.Instance.CheckHeartbeat(SharedManager.CurrentTime(),
                (success, _, _, _) => answers.Add(success));
        game.Until(() => answers.Count > 0);
        Assert.Equal([true, true], answers);
        Assert.Single(Beats);
        Heartbeat.Instance.CheckHeartbeat(SharedManager.CurrentTime(), (success, _, _, _) => answers.Add(success));
        Heartbeat.Instance.StopHeartbeatCheck(disconnectHub: true);
        Assert.Equal([true, true, false], answers);
    }

    [Fact]
    public void An_inactive_player_is_asked_to_wake_up()
    {
        Heartbeat.Instance.InitializeHeartbeat(delay: false);
        Pass(44 * 60);
        Assert.False(AlertController.IsAnyAlertOpen);
        new Hand(game).Key(Key.Space);
        Pass(44 * 60);
        Assert.False(AlertController.IsAnyAlertOpen);
        Pass(61);
        Assert.Equal("Wake up captain!", Engine.World.Current.Find<DisconnectionPanel>()!.messageText.Text);
    }

    [Fact]
    public void Todays_offers_are_requested_less_and_less_often_until_they_arrive()
    {
        offers = new WebAnswer("", Status: 503);
        Heartbeat.Instance.InitializeHeartbeat(delay: false);
        Pass(600);
        Assert.InRange(Offers, 6, 9);
        offers = """<GetTodayLiveOps><LiveOps /></GetTodayLiveOps>""";
        Pass(700);
        Assert.True(SettingsManager.Instance.liveOpsDownloaded);
        var asked = Offers;
        Pass(1200);
        Assert.Equal(asked, Offers);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void An_overdue_heartbeat_is_shown_and_repeated_unless_nobody_is_looking(bool hasFocus)
    {
        game.Window.HasFocus = hasFocus;
        _ = Heartbeat.Instance;
        var icon = new SceneObject("Sign").Add<Image>();
        icon.Object.Add<HeartbeatServerLoadIcon>();
        Pass(119);
        Assert.Equal(0, icon.Alpha);
        Pass(8);
        Assert.Equal(hasFocus ? (1, Color.White with { A = 0 }) : (0, new Color(1, 0, 0)), (Beats.Count, icon.Color));
    }

    private int Offers
    {
        get
        {
            lock (server.Calls)
                return server.Calls.Count(static call => call.Path == "/LiveOpsService/GetTodayLiveOps2");
        }
    }

    /// <summary>Each frame lasts a second; the calls in between take no time.</summary>
    private void Pass(int seconds)
    {
        for (var second = 0; second < seconds; second++)
        {
            game.Frame(1);
            game.Until(() => AlertController.numberOfServerLoadQueued == 0, frame: 0);
        }
    }
}
