using Quorvane;
using Quorvane.Engine;
using Quorvane.Game;
using Quorvane.Server;
using Quorvane.Window;

// The game starts itself once more as its server.
if (args is ["--child", ..])
    return AppDomain.CurrentDomain.ExecuteAssemblyByName(typeof(GameServer).Assembly.GetName(), args);

// What a server sends could make the game allocate without end. Then that fails, not the whole machine.
const long maxMemory = 4L * 1024 * 1024 * 1024;
AppContext.SetData("GCHeapHardLimit", (ulong)Math.Min(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes, maxMemory));
GC.RefreshMemoryLimit();

ParentConsole.Join();
if (ServerOptions.Answer(args, Options.Known) is { } answer)
{
    Console.WriteLine(answer);
    return 0;
}
LogFile? log = null;
var folder = "";
try
{
    var options = Options.Read(args);
    using var session = new Session();
    using var scope = session.Use();
    if (options.Data != null) DataFolder.Path = options.Data;
    folder = DataFolder.Path;
    log = new LogFile(Path.Combine(folder, "game.log"));
    Log.Current.Add(log.Write);
    Log.Info(BuildInfo.Whole);
    // A player who started the game by its icon sees no console, so the crash goes into the log.
    log.KeepCrash("The game crashed.");
    // A game that is already running takes the link, and this one ends.
    if (options is { Link.Length: > 0, IsByHand: false, Look: null } && LinkPipe.Send(options.Link)) return 0;
    if (options is { IsByHand: true, Server: null }) options.Now ??= Hand.LeftAt();
    if (options is { Server: null, FriendsPort: null, IsByHand: false, Look: null } && ServerAddress.Usual is { } usual)
        options.Server = Options.Address(usual);
    using var server =
        options.Server == null && options.Template == null && options.Look == null ? new ServerProcess(options) : null;
    ServerAddress.Join(options.Server ?? server?.Url ?? "");
    // Preferences are made here, on the main thread: the next lines use them from another one.
    _ = Preferences.Current;
    var kept = server == null ? Task.CompletedTask : Task.Run(() =>
    {
        using var use = session.Use();
        DesignTables.LoadKept();
    });
    // Opening a window takes time, which the thread above uses. A window whose size was kept already fits: made smaller
    // here, it would come back maximised.
    using var window = new RaylibWindow("Quorvane", options.Width, options.Height,
        fitsScreen: options.Picture == null && !options.KeepsWindow);
    Log.Info($"Graphics driver: {RaylibWindow.Driver}.");
    if (options.Look != null) return Look.InspectAll(options, window);
    using var sound = RaylibSound.Open();
    SoundPlayer.Current.Device = sound;
    var loop = new FrameLoop(window);
    window.SetIcon(Sprites.Current.Find("icon.ship.large")!);
    if (options.KeepsWindow) PCConfiguration.ApplyGraphicSettings();
    kept.GetAwaiter().GetResult();
    if (options.IsByHand)
    {
        // The game itself says what keeps it from starting.
        if (ServerAddress.Start is { } start) Task.WaitAny(start);
        return new Hand(options, window).Play(Console.In);
    }
    using var speech = new DeviceSpeech();
    if (options.StaysOpen)
    {
        OutsideServices.Speech = speech;
        OutsideServices.Videos = static picture => picture.Object.Add<FilmPlayer>();
    }
    return new Run(options, loop).ToEnd();
}
catch (Exception e) when (e is ArgumentException or NoWindowException or IOException or DllNotFoundException)
{
    var isIncomplete = e is DllNotFoundException || !Directory.Exists(AppFiles.Folder("content"));
    var message = isIncomplete
        ? $"Files that belong beside the program are missing. If it is still in a zip file, unpack that first.\n{e.Message}"
        : e.Message;
    Console.Error.WriteLine(message);
    log?.Keep(new LogLine(LogLevel.Error, "The game stopped.", e));
    ParentConsole.ShowError(message, folder);
    return 1;
}
finally
{
    log?.Dispose();
}
