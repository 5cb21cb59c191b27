using Quorvane.Engine;
using Quorvane.Game;
using Quorvane.Server;

namespace Quorvane.Checks;

/// <summary>The game as a player has it, without a window, and a server of its own. Both go by one clock, which only <see cref="Pass"/> moves.</summary>
internal sealed class RoadGame : IDisposable
{
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(60);

    private readonly string folder = Path.Combine(Path.GetTempPath(), "quorvane-road-" + Guid.NewGuid().ToString("N"));
    private readonly Session session = new();
    private readonly Session.Scope scope;
    private readonly Clock clock = new(byHand: true);
    private readonly GameServer server;
    private readonly FrameLoop loop;

    public RoadGame(ShipDesign first, DateTime start)
    {
        clock.SetDate(start);
        server = GameServer.Start(new ServerOptions { Data = Path.Combine(folder, "World"), Clock = clock, Seed = 1, Tests = true, Log = Hear }).GetAwaiter().GetResult();
        scope = session.Use();
        (Clock.Current, DataFolder.Path, ServerAddress.Current) = (clock, Path.Combine(folder, "Player"), server.Url);
        Log.Current.Add(Hear);
        loop = new FrameLoop(new SilentWindow(1, 1));
        DesignTables.OfferAll();
        Call(SettingsManager.Instance.DownloadSettings);
        Call(SettingsManager.Instance.DownloadLiveOps);
        Call(UserManager.Instance.DownloadUserLogin);
        Call(DataUnionManager.Instance.CheckLoadStaticDesigns);
        Call(DataUnionManager.Instance.CheckLoadDynamicDesigns);
        Call(done => ShipManager.Instance.ChooseShip(GenderType.Male, RaceType.White, first.ShipDesignId, done));
        LogIn();
    }

    public static QVMainShip Ship => ShipManager.Instance.PlayerShip!;
    public static QVUser User => UserManager.Instance.user;
    public DateTime Now => clock.Utc;

    /// <summary>Managers also change what is seen. Here that is a hull without rooms.</summary>
    public ShipMainEntity Hull => field.OrNone() ?? (field = new SceneObject("Hull").Add<ShipMainEntity>());

    /// <summary>What game or server logged as errors, and what the server refused although a screen offered it.</summary>
    public List<string> Faults { get; } = [];

    public void Pass(double seconds) => clock.Pass(Math.Ceiling(seconds));

    /// <summary>The game is opened again.</summary>
    public void LogIn()
    {
        Call(SettingsManager.Instance.DownloadLiveOps);
        Call(UserManager.Instance.DownloadUserLogin);
        Look();
    }

    /// <summary>All that the server knows now.</summary>
    public void Look()
    {
        Call(done => ShipManager.Instance.DownloadShip(User.Id, done));
        Call(DataUnionManager.Instance.DownloadCombinedData);
        Call(UserManager.Instance.GetCurrentUser);
        Call(static done => MessageManager.Instance.ListSystemMessageFromServer(0, 25, done));
        SimpleManager.TellPlayerDataArrived();
    }

    public void Call(Action<SimpleManager.DownloadDelegate> call) => Ask(done => call((message, success, _) => done(success ? null : message)));
    public void Call(Action<QVSDownloadCompletionHandler> call) => Ask(done => call(new(UserManager.Instance.Object, (message, success, _, _) => done(success ? null : message))));
    public void Call(Action<QVSTypedActionCompletionHandler<QVServerMessage>> call) => Ask(done => call(new(UserManager.Instance.Object, failure => done(failure?.Message))));
    public void Call(Action<Action<QVServerMessage?>> call) => Ask(done => call(failure => done(failure?.Message)));

    /// <summary>For calls that tell nobody how they went.</summary>
    public void Send(Action call) => Ask(done =>
    {
        call();
        done(null);
    });

    /// <summary>Lets a manager call, and waits for its answer: none when all went well.</summary>
    public void Ask(Action<Action<string?>> call)
    {
        (bool IsThere, string? Fault) answer = default;
        call(fault => answer = (true, fault));
        for (var end = DateTime.UtcNow + Patience; !answer.IsThere || SimpleManager.IsAsking; Thread.Yield())
        {
            if (DateTime.UtcNow > end) throw new TimeoutException("The server doesn't answer.");
            loop.Frame();
        }
        if (answer.Fault != null) Faults.Add($"{Now:MM-dd HH:mm} {answer.Fault}");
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
        if (line.Level != LogLevel.Error) return;
        lock (Faults) Faults.Add(line.Text + line.Cause);
    }
}
