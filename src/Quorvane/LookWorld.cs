/*
 * Runs a game server in a temporary folder and opens scenarios against it, each in its own
 * session. Inspect creates a stepped game, has Enter log a player in, opens the scenario on a new
 * canvas, lets its frames pass and gathers mistakes from the log, the layout, the picture and the
 * open panels. The server and isFetched outlast a scenario: the first Enter downloads tables and
 * pictures, and later ones load the kept tables.
 */
using Quorvane.Engine;
using Quorvane.Game;
using Quorvane.Screens;
using Quorvane.Server;

namespace Quorvane;

/// <summary>
/// The world that scenarios open in: its tables and pictures, fetched once, and for each scenario a new player who has
/// just got the first ship. Nothing that a scenario does to its player affects the next.
/// </summary>
internal sealed class LookWorld : IDisposable
{
    /// <summary>
    /// The server and each stepped game start at this fixed moment, so that a scenario doesn't
    /// depend on the day it is run.
    /// </summary>
    public static readonly DateTime Noon = new(2026, 3, 5, 12, 0, 0, DateTimeKind.Utc);

    /// <summary>
    /// The random part keeps processes that inspect at the same time out of each other's player
    /// files and server data.
    /// </summary>
    private readonly string folder = Path.Combine(Path.GetTempPath(), "quorvane-look-" + Guid.NewGuid().ToString("N"));
    private readonly GameServer server;
    private readonly string language;
    private bool isFetched;

    public LookWorld(string language = "en")
    {
        this.language = LocalizationManager.FindServerLanguageKey(language);
        server = GameServer.Start(new ServerOptions
        {
            Data = Path.Combine(folder, "World"), Now = Noon, Seed = 1, Tests = true
        }).GetAwaiter().GetResult();
    }

    /// <summary>
    /// A new scenario is found by its type alone, but needs a public constructor without
    /// parameters. The ordinal order is the same in each process, which sharing the scenarios out
    /// by index relies on. Each enumeration creates new instances.
    /// </summary>
    public static IEnumerable<Scenario> Scenarios =>
        typeof(Scenario).Assembly.GetTypes()
            .Where(static type => type.IsSubclassOf(typeof(Scenario)) && !type.IsAbstract)
            .Select(static type => (Scenario)Activator.CreateInstance(type)!)
            .OrderBy(static scenario => scenario.Name, StringComparer.Ordinal);

    /// <summary>Opens a scenario in a session of its own, and finds what is wrong with it.</summary>
    /// <param name="look">Sees the game once the scenario has settled.</param>
    public List<string> Inspect(Scenario scenario, int width, int height, Action<SteppedGame>? look = null)
    {
        using var session = new Session();
        using var scope = session.Use();
        var mistakes = new List<string>();
        // Listens before Enter, so that a failed login also counts as a mistake of this scenario.
        Log.Current.Add(line =>
        {
            if (line.Level == LogLevel.Error) mistakes.Add(line.Text);
        });
        var game = new SteppedGame(width, height, Noon);
        Enter(game);
        var canvas = new SceneObject("Canvas").Add<Canvas>();
        canvas.ScaleFactor = Canvas.ScaleFor(Screen.Current.Size);
        try
        {
            scenario.Open(canvas.Object);
        }
        catch (Exception e)
        {
            // A scenario that fails must not keep the others from being looked at.
            Log.Error($"{e.Message}\n{e.StackTrace}");
        }
        for (var i = 0; i < scenario.Frames; i++) game.Frame();
        mistakes.AddRange(LayoutInspector.Inspect());
        // A picture whose corners are all fully transparent counts as empty, even if something was
        // drawn.
        if (!game.Picture.Vertices.ToArray().Any(static corner => corner.Color.A > 0))
            mistakes.Add("There is nothing to see.");
        if (!scenario.ShowsFailure)
            mistakes.AddRange(World.Current.FindAll<AlertPanel>()
                .Where(static alert => alert.IsRunning && alert.IsError)
                .Select(static alert => $"An alert covers it: {alert.message.Text}"));
        if (!scenario.ShowsWait)
            mistakes.AddRange(World.Current.FindAll<WaitPanel>().Where(static wait => wait.IsOpen())
                .Select(static wait => $"The wait never ends: {wait.messageText.Text}"));
        // Has to run before the method returns, because the session ends there.
        look?.Invoke(game);
        return mistakes;
    }

    /// <summary>Logs a new player in; what goes wrong is an error in the log.</summary>
    public void Enter(SteppedGame game)
    {
        DataFolder.Path = Path.Combine(folder, "Player");
        // Choices and keys of the last scenario's player go; tables and pictures stay.
        if (Directory.Exists(DataFolder.Path))
        {
            // Lists only files directly in the folder, so whatever lies in subfolders is left
            // alone.
            foreach (var file in Directory.EnumerateFiles(DataFolder.Path)) File.Delete(file);
        }
        Preferences.Current.SetString("LastServerLanguage", language);
        ServerAddress.Current = server.Url;
        DesignTables.RegisterAll();

        Step(SettingsManager.Instance.DownloadSettings);
        Step(SettingsManager.Instance.DownloadLiveOps);
        Step(UserManager.Instance.DownloadUserLogin);
        Step(LocalizationManager.Instance.Prepare);
        if (isFetched)
        {
            foreach (var table in DesignTables.All) table.LoadKept();
        }
        else
        {
            Step(DataUnionManager.Instance.CheckLoadStaticDesigns);
            Step(DataUnionManager.Instance.CheckLoadDynamicDesigns);
            FetchPictures(game);
            isFetched = true;
        }
        SettingsManager.Instance.SettingsApplied();
        Step(done => ShipManager.Instance.ChooseShip(GenderType.Male, RaceType.White, shipDesignId: 1, done));
        Step(DataUnionManager.Instance.DownloadCombinedData);
        TutorialTips.MarkAllTipsGiven();

        // Turns a call with a callback into one that waits: frames pass until the callback sets
        // isDone. A refusal or a missing answer is only logged, so the later steps still run.
        void Step(Action<SimpleManager.DownloadDelegate> call)
        {
            var isDone = false;
            call((message, success, _) =>
            {
                isDone = true;
                if (!success) Log.Error($"The scenario's player can't get in: {message}");
            });
            if (!game.Until(() => isDone)) Log.Error("The scenarios' server doesn't answer.");
        }
    }

    public void Dispose()
    {
        server.DisposeAsync().AsTask().GetAwaiter().GetResult();
        // The server's data lies in this folder, so the server has to stop first.
        Directory.Delete(folder, recursive: true);
    }

    private static void FetchPictures(SteppedGame game)
    {
        // Holds the ids still awaited, and the wait ends when it is empty. As a set, it counts an
        // id once even if several files share it or 100 is reported twice.
        var missing = DesignTables.Files.All.Select(static file => file.Id).ToHashSet();
        AssetFileManager.Instance.downloadAssets(new Stack<QVFile>(DesignTables.Files.All),
            new DownloadAssetsCompletionHandler(AssetFileManager.Instance.Object, (_, progress, id, _, _, _, _) =>
            {
                if (progress == 100) missing.Remove(id);
            }), downloadSeed: 0, threadLimit: 8);
        if (!game.Until(() => missing.Count == 0)) Log.Error($"Pictures that didn't arrive: {missing.Count}.");
    }
}
