using Quorvane.Game;
using Quorvane.Kit;

namespace Quorvane.Screens.Tests;

public sealed class DailyRefreshTests : IDisposable
{
    private readonly TestGame game = new();
    private readonly WebStub server;
    private int version = 4;
    private int timesReady;

    public DailyRefreshTests()
    {
        server = new WebStub(call => call.Path switch
        {
            "/SettingService/GetLatestVersion4" =>
                $"<GetLatestSetting><Setting ServerSettingVersion=\"{version}\"/></GetLatestSetting>",
            "/LiveOpsService/GetTodayLiveOps2" => """<GetTodayLiveOps><LiveOps News="Today"/></GetTodayLiveOps>""",
            _ => new WebAnswer("", 404),
        });
        ServerAddress.Current = server.Url;
        game.Clock.SetDate(new DateTime(2026, 3, 2, 23, 0, 0));
        UserManager.Instance.loginUserId = 7;
        SettingsManager.Instance.settings.ServerSettingVersion = 4;
        SettingsManager.Instance.SettingsApplied();
    }

    public void Dispose()
    {
        server.Dispose();
        game.Dispose();
    }

    [Fact]
    public void A_scene_prepares_once_a_day()
    {
        Prepare();
        game.Until(() => timesReady == 1);
        Assert.Equal("Today", SettingsManager.Instance.liveOps.News);
        Assert.Equal(2, server.Calls.Count);
        Prepare();
        Assert.Equal((2, 2), (timesReady, server.Calls.Count));
        game.Clock.SetDate(new DateTime(2026, 3, 3, 0, 0, 1));
        Prepare();
        game.Until(() => timesReady == 3);
        Assert.Equal(4, server.Calls.Count);
    }

    [Fact]
    public void Outdated_tables_stop_the_preparation_of_a_scene()
    {
        version = 5;
        Prepare();
        game.Until(static () => AlertController.IsAnyAlertOpen);
        Assert.Equal(0, timesReady);
    }

    private void Prepare() => SettingsManager.Instance.PrepareScene(() => timesReady++);
}
