using Quorvane.Engine;
using Quorvane.Game;
using Quorvane.Kit;

namespace Quorvane.Server.Tests;

/// <summary>The game's own managers, logged in as they are at each start, without a scene to show anything.</summary>
internal sealed class BareGame : IDisposable
{
    private readonly TestGame game;

    /// <param name="before">A game on the same device, whose design tables this one takes over.</param>
    public BareGame(TestServer server, string deviceKey, DateTime now, BareGame? before = null)
    {
        game = new TestGame(before: before?.game);
        game.Clock.SetDate(now);
        Preferences.Current.SetString("LastServerLanguage", "en");
        ServerAddress.Current = server.Url;
        DesignTables.RegisterAll();
        // Whatever waits for the player's data must be there before it comes.
        _ = ItemManager.Instance;
        UserManager.Instance.deviceKey = deviceKey;
        Step(SettingsManager.Instance.DownloadSettings);
        Step(SettingsManager.Instance.DownloadLiveOps);
        Step(UserManager.Instance.DownloadUserLogin);
        if (before == null)
        {
            Step(DataUnionManager.Instance.CheckLoadStaticDesigns);
            Step(DataUnionManager.Instance.CheckLoadDynamicDesigns);
        }
        else foreach (var table in DesignTables.All) table.LoadKept();
        SettingsManager.Instance.SettingsApplied();
        Step(done => ShipManager.Instance.DownloadShip(UserManager.Instance.loginUserId, done));
        Step(DataUnionManager.Instance.DownloadCombinedData);
        SimpleManager.NotifyPlayerDataArrived();
        // What panels ask for when they are opened.
        UserManager.Instance.GetFriends();
        ShipManager.Instance.DownloadShipLayouts(null);
        MessageManager.Instance.FetchInboxMessages(MessageManager.Instance.Object, null);
        MessageManager.Instance.FetchAnnouncementMessages(MessageManager.Instance.Object, null);
        game.Until(static () => !SimpleManager.IsAsking);
        if (before == null) return;
        // The server knows one login of a player at a time. Here both go on with the newest one, and with one clock.
        var (token, date) = (Login.AccessToken, Clock.Current.Utc);
        using var turn = before.game.Session.Use();
        Login.AccessToken = token;
        Clock.Current.ServerOffset = date - Clock.Current.DeviceUtc;
    }

    public KnownRecords Know()
    {
        using var turn = game.Session.Use();
        return new KnownRecords();
    }

    /// <summary>Does something, waits for its end, and returns what the server says.</summary>
    public string Do(Action<Action<QVServerMessage?>> act)
    {
        using var turn = game.Session.Use();
        var words = "";
        try
        {
            act(failure => words = failure?.Message ?? "");
        }
        catch (Exception e)
        {
            return e.ToString();
        }
        game.Until(static () => !SimpleManager.IsAsking);
        game.Frames(3);
        return words;
    }

    public void Close() => game.Close();
    public void Dispose() => game.Dispose();

    private void Step(Action<SimpleManager.DownloadDelegate> call)
    {
        bool? isDone = null;
        var words = "";
        call((message, success, _) => (isDone, words) = (success, message));
        game.Until(() => isDone != null);
        Assert.True(isDone, words);
    }
}
