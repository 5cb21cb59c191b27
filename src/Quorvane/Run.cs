using System.Diagnostics;
using System.Globalization;
using System.Numerics;
using System.Reflection.Metadata;
using Quorvane.Engine;
using Quorvane.Game;
using Quorvane.Screens;

namespace Quorvane;

/// <summary>
/// Runs frames until the player closes the window, or until the wanted scene is open or the wanted picture taken.
/// </summary>
internal sealed class Run(Options options, FrameLoop loop)
{
    private const double TimeoutSeconds = 30;

    /// <summary>
    /// Seconds for the last changes to reach the server. Each takes a round trip, and on a bad line, as on a train, a
    /// second attempt.
    /// </summary>
    private const double ShutdownTimeout = 10;
    private const int FramesToSettle = 30;

    public int ToEnd()
    {
        var errors = 0;
        Log.Current.Add(line =>
        {
            if (line.Level == LogLevel.Error) errors++;
        });
        OutsideServices.Links.Start = options.Link;
        // "--until MainScene" skips the intro and its questions.
        IntroSceneController.IsSkipped = options.Until == "MainScene";
        if (options.Template != null) OpenAlone(options.Template);
        else Scenes.Current.Load("LoadingScene");

        using var changes = MetadataUpdater.IsSupported ? RereadTemplates() : null;
        using var links = options.StaysOpen ? new LinkPipe() : null;
        // A picture waits until nothing moves any more.
        var wanted = options.Picture == null ? 1 : FramesToSettle;
        var settled = 0;
        while (!loop.Window.WantsToClose && !GameController.WantsToQuit)
        {
            loop.Frame();
            links?.Open();
            if (options.StaysOpen) continue;
            if (options.Until == null || Scenes.Current.ActiveName == options.Until) settled++;
            if (settled >= wanted)
            {
                ReportSuccess();
                // A run that logged errors is no proof that all is well.
                return errors == 0 ? 0 : 1;
            }
            if (Clock.Current.Steady > TimeoutSeconds)
            {
                ReportFailure();
                return 1;
            }
        }
        if (options.KeepsWindow) PCConfiguration.Keep();
        if (ServerAddress.Start is { IsFaulted: true }) return 1;
        // The last orders and changes still have to reach the server.
        BattleController.CurrentBattleFrameController?.SendLastCommands();
        if (SimpleManager.IsChanging) AlertController.ShowWaitPanel("Please wait...".Translate());
        var end = Clock.Current.Steady + ShutdownTimeout;
        while (SimpleManager.IsChanging && Clock.Current.Steady < end) loop.Frame();
        return 0;
    }

    private void ReportSuccess()
    {
        if (options.Picture != null) loop.Window.SavePicture(options.Picture);
        else Console.WriteLine(string.Create(CultureInfo.InvariantCulture,
            $"{options.Until} opened after {(DateTime.Now - Process.GetCurrentProcess().StartTime).TotalSeconds:0.00} s."));
    }

    private void ReportFailure()
    {
        // The picture shows what stands in the way.
        if (options.Picture != null) loop.Window.SavePicture(options.Picture);
        Console.Error.WriteLine($"{options.Until} didn't open within {TimeoutSeconds} seconds; {Scenes.Current.ActiveName} is open{(options.Picture == null ? "" : ", as the picture shows")}.");
    }

    /// <summary>
    /// Reads templates again when their files change, so that a change made while the game runs is seen
    /// in what opens next.
    /// </summary>
    private static FileSystemWatcher RereadTemplates()
    {
        var (folder, main) = (AppFiles.Folder("templates"), MainThread.Current);
        var files = new FileSystemWatcher(folder, "*.xml") { IncludeSubdirectories = true, EnableRaisingEvents = true };
        // Some editors rewrite a file, others replace it with a new one.
        files.Changed += Reread;
        files.Renamed += Reread;
        return files;

        void Reread(object sender, FileSystemEventArgs change) =>
            main.Post(() => Templates.Current = new Templates(folder));
    }

    private static void OpenAlone(string path)
    {
        var canvas = new SceneObject("Canvas").Add<Canvas>();
        canvas.ScaleFactor = Canvas.ScaleFor(Screen.Current.Size);
        var thing = Templates.Current.Get(path).Make(canvas.Object);
        // A page without a size of its own fills the window, anything else is centred in it.
        if (thing.Size == Vector2.Zero || thing.Get<GalleryPage>() != null) thing.Fill();
        else thing.AnchoredPosition = Vector2.Zero;
    }
}
