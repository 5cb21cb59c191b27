using Quorvane.Engine;
using Quorvane.Game;
using Quorvane.Screens;
using Quorvane.Server;

namespace Quorvane.Checks;

/// <summary>
/// The game as players have it, but without a window, and with a server of its own. Both use one clock, which only
/// <see cref="Pass"/> moves.
/// </summary>
internal sealed class RoadGame : IDisposable
{
    private static readonly TimeSpan AnswerTimeout = TimeSpan.FromSeconds(60);

    private readonly string folder = Path.Combine(Path.GetTempPath(), "quorvane-road-" + Guid.NewGuid().ToString("N"));
    private readonly Session session = new();
    private readonly Session.Scope scope;
    private readonly Clock clock = new(byHand: true);
    private readonly GameServer server;
    private readonly FrameLoop loop;
    private string mail = "";

    public RoadGame(ShipDesign first, DateTime start)
    {
        clock.SetDate(start);
        server = GameServer.Start(new ServerOptions
        {
            Data = Path.Combine(folder, "World"), Clock = clock, Seed = 1, Tests = true, Log = Hear,
            Mail = (_, text) => mail = text
        }).GetAwaiter().GetResult();
        scope = session.Use();
        (Clock.Current, DataFolder.Path, ServerAddress.Current) = (clock, Path.Combine(folder, "Player"), server.Url);
        Log.Current.Add(Hear);
        loop = new FrameLoop(new HeadlessWindow(1, 1));
        DesignTables.RegisterAll();
        Call(SettingsManager.Instance.DownloadSettings);
        Call(SettingsManager.Instance.DownloadLiveOps);
        Call(UserManager.Instance.DownloadUserLogin);
        Call(DataUnionManager.Instance.CheckLoadStaticDesigns);
        Call(DataUnionManager.Instance.CheckLoadDynamicDesigns);
        Call(done => ShipManager.Instance.ChooseShip(GenderType.Male, RaceType.White, first.ShipDesignId, done));
        // This player knows the game, and needs no lessons.
        TutorialManager.SkipTutorial();
        LogIn();
    }

    public static QVMainShip Ship => ShipManager.Instance.PlayerShip!;
    public static QVUser User => UserManager.Instance.user;
    public DateTime Now => clock.Utc;

    /// <summary>Managers also change what is seen. Here that is a hull without rooms.</summary>
    public ShipMainEntity Hull => field.OrNull() ?? (field = new SceneObject("Hull").Add<ShipMainEntity>());

    /// <summary>
    /// Errors in the logs of game and server, refusals of what a screen has offered, and things that the two count
    /// differently.
    /// </summary>
    public List<(string What, DateTime At)> Faults { get; } = [];

    /// <summary>What the player is doing.</summary>
    public string CurrentAction { get; set; } = "";

    /// <summary>Lets time pass, up to the next whole second: rooms make something in fractions of one, too.</summary>
    public void Pass(double seconds)
    {
        var begun = clock.Utc.TimeOfDay.TotalSeconds % 1;
        clock.Pass(Math.Ceiling(begun + seconds) - begun);
    }

    /// <summary>Logs in as if the game had been opened again.</summary>
    public void LogIn()
    {
        Call(SettingsManager.Instance.DownloadLiveOps);
        SimpleManager.ClearOldUserData();
        Call(UserManager.Instance.DownloadUserLogin);
        Refresh();
    }

    /// <summary>
    /// Loads everything that the server knows now. The numbers that the game itself has counted must be the same.
    /// </summary>
    public void Look()
    {
        var here = Counted();
        Refresh();
        var there = Counted();
        foreach (var what in here.Keys.Union(there.Keys)
            .Where(what => here.GetValueOrDefault(what) != there.GetValueOrDefault(what)))
            Fault($"the game counts {here.GetValueOrDefault(what)} {what}, the server {there.GetValueOrDefault(what)}");
    }

    /// <summary>Acts aboard the fleet's starbase, where all screens are about its ship.</summary>
    public void Visit(Action act)
    {
        (UserManager.stationLogin, UserManager.OriginalQvUser) = (true, User);
        LogIn();
        act();
        (UserManager.stationLogin, UserManager.OriginalQvUser) = (false, null);
        LogIn();
    }

    private void Refresh()
    {
        Call(done => ShipManager.Instance.DownloadShip(User.Id, done));
        Call(DataUnionManager.Instance.DownloadCombinedData);
        Call(UserManager.Instance.GetCurrentUser);
        Call(static done => MessageManager.Instance.ListSystemMessageFromServer(0, 25, done));
        SimpleManager.NotifyPlayerDataArrived();
    }

    /// <summary>Counts money, crew and the stores, except for ammunition, which is being built all the time.</summary>
    private static Dictionary<string, int> Counted() =>
        new(Ship.QVMainItems.Where(static item => item.ItemDesign is { IsAmmo: false })
            .GroupBy(static item => item.ItemDesign!.ItemDesignName)
            .ToDictionary(static kind => kind.Key, static kind => kind.Sum(static item => item.Quantity)))
        {
            ["Vorazir"] = User.Credits, ["crew"] = Ship.QVMainCharacters.Count
        };

    public bool Call(Action<SimpleManager.DownloadDelegate> call) =>
        Ask(done => call((message, success, _) => done(success ? null : message)));
    public bool Call(Action<QVSDownloadCompletionHandler> call) =>
        Ask(done => call(new(UserManager.Instance.Object, (message, success, _, _) => done(success ? null : message))));
    public bool Call(Action<QVSTypedActionCompletionHandler<QVServerMessage>> call) =>
        Ask(done => call(new(UserManager.Instance.Object, failure => done(failure?.Message))));
    public bool Call(Action<Action<QVServerMessage?>> call) => Ask(done => call(failure => done(failure?.Message)));

    /// <summary>Makes a call that has no callback for its result.</summary>
    public void Send(Action call) => Ask(done =>
    {
        call();
        done(null);
    });

    /// <summary>Lets a manager make a call, and waits for the answer, which is null if all went well.</summary>
    public bool Ask(Action<Action<string?>> call)
    {
        (bool IsThere, string? Fault) answer = default;
        call(fault => answer = (true, fault));
        for (var end = DateTime.UtcNow + AnswerTimeout; !answer.IsThere || SimpleManager.IsAsking; Thread.Yield())
        {
            if (DateTime.UtcNow > end) throw new TimeoutException("The server doesn't answer.");
            loop.Frame();
        }
        if (Engine.World.Current.Find<AlertPanel>() is { IsError: true } alert && alert.IsOpen())
        {
            answer.Fault ??= $"{alert.title.Text}: {alert.message.Text}";
            alert.Object.Active = false;
        }
        if (answer.Fault != null) Fault(answer.Fault);
        return answer.Fault == null;
    }

    public void Fault(string what)
    {
        lock (Faults) Faults.Add(($"{CurrentAction}: {what}", Now));
    }

    /// <summary>The code at the end of the last email.</summary>
    public string MailedCode => mail.TrimEnd('.')[^5..];

    /// <summary>Makes the server take the player for a program: the next login brings a quiz question.</summary>
    public void Suspect()
    {
        using var http = new HttpClient();
        http.GetStringAsync($"{server.Url}/TestService/Quiz?accessToken={Login.AccessToken}").GetAwaiter().GetResult();
    }

    public void Dispose()
    {
        server.DisposeAsync().AsTask().GetAwaiter().GetResult();
        session.Dispose();
        scope.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    private void Hear(LogLine line)
    {
        if (line.Level == LogLevel.Error) Fault(line.Text + line.Cause);
    }
}
