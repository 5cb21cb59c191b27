using System.Buffers;
using System.Collections.Concurrent;
using System.Globalization;
using System.Net;
using System.Net.Sockets;
using System.Net.WebSockets;
using System.Text;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Connections;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Http.Features;
using Microsoft.AspNetCore.Server.Kestrel.Transport.Sockets;
using Microsoft.Data.Sqlite;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.Hosting;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>
/// The game's own server, for players on this machine, and for friends on others if it lets them in. Actions run one at
/// a time, each as one transaction.
/// </summary>
public sealed partial class GameServer : IAsyncDisposable
{
    private const int MaxUrlLength = 32 * 1024;

    /// <summary>
    /// New connections that may wait, as many as systems allow by default. The system drops any beyond that, and a
    /// dropped caller tries again after a second, then after twice as long each time, up to minutes.
    /// </summary>
    private const int MaxBacklog = 4096;

    /// <summary>Bytes of a body. A player may send larger ones only one at a time.</summary>
    private const int MaxParallelBodySize = 256 * 1024;

    private readonly Session session = new();
    private readonly ServerOptions options;
    private readonly World world;
    private readonly AssetFiles assets;
    private readonly CreatorProgram creators;
    private readonly PushChannels push = new();
    private readonly Random random;
    private readonly ConcurrentDictionary<int, bool> longCallers = [];
    private readonly Turns turns;
    private readonly TaskCompletionSource damage = new(TaskCreationOptions.RunContinuationsAsynchronously);
    private readonly FriendsDoor? friends;
    private readonly DoorPassword? ownPassword;
    private OperatorDoor? door;
    private readonly WebApplication web;

    private GameServer(ServerOptions options)
    {
        this.options = options;
        if (options.OwnPassword is { } password) ownPassword = new DoorPassword(password);
        // Building the web server takes about as long as opening the world, so both run side by side. Calls are
        // answered only once both are done.
        var building = new Task<WebApplication>(Build);
        if (options.FriendsPort == null) building.Start();
        random = options.Seed is { } seed ? new Random(seed) : new SecretRandom();
        using (session.Use())
        {
            Log.Current.Add(line => throttle.Pass(line, options.Log));
            DataFolder.Path = options.Data;
            if (options.Clock is { } clock) Clock.Current = clock;
            if (options.Now is { } now) Clock.Current.ServerOffset = now - Clock.Current.DeviceUtc;
            if (options.IsChild) RestrictFolder(options.Data);
            world = new World(options);
            FeatureManager.Check(world.Designs.Settings.RemoteValues);
            FollowVersion();
            creators = new CreatorProgram(world.Designs);
            assets = new AssetFiles(options.Content, DesignTables.Files.All);
            RegisterOwn(static who => who.Researches, static research => research.ResearchDesignId);
            RegisterOwn(static who => who.Achievements, static achievement => achievement.AchievementDesignId);
            RegisterOwn(static who => who.FleetTasks, static task => task.AllianceTaskId);
            foreach (var done in world.All<AllianceTask>(World.Shared))
                if (done is { AllianceId: 0, TaskDesign: { } design })
                    design.RaiseGlobalProgress(done.BeginDate, done.ProgressValue);
            SetFirstReminders();
        }
        turns = new Turns(session);
        world.WhenCopied = () => turns.Add(EndCopy);
        if (options.FriendsPort is { } port)
        {
            // The door reads its password and certificate from the world's folder. Opening the world first makes sure
            // that no other server uses it.
            friends = new FriendsDoor(options.Data, port);
            building.Start();
        }
        web = building.GetAwaiter().GetResult();
    }

    /// <summary>
    /// Fails when the world proves damaged in the middle of play, and there is a good copy to go on with. The next
    /// start says what can be done.
    /// </summary>
    public Task Damage => damage.Task;

    /// <summary>The server's address, without a slash at the end. A game's own server has its password in it.</summary>
    public string Url => ownPassword == null ? web.Urls.First() : $"{web.Urls.First()}/{ownPassword.Text}";

    /// <summary>
    /// The line with which friends on other computers start the game; null if it doesn't let them in.
    /// </summary>
    public string? Invitation => friends?.Invitation;

    public static async Task<GameServer> Start(ServerOptions options)
    {
        Directory.CreateDirectory(options.Data);
        var server = Open(options);
        try
        {
            await server.web.StartAsync();
            server.Note($"The world in {options.Data} is served at {server.web.Urls.First()}.");
            if (server.friends != null) server.Note($"Friends get in through port {options.FriendsPort}.");
            if (server.DateNote() is { } note) server.Note(note);
            if (!options.IsPlayersOwn) server.OpenDoor();
            // Checking the tables takes long, and the server needn't wait for it.
            _ = Task.Run(server.LogTableMistakes);
            return server;
        }
        // Only the message says which of the two ports it is.
        catch (IOException e) when (e.InnerException is AddressInUseException
            && e.Message.Contains($"0.0.0.0:{options.FriendsPort}:", StringComparison.Ordinal))
        {
            await server.DisposeAsync();
            throw new IOException($"Port {options.FriendsPort} is taken, perhaps by another game that lets friends in. \"--friends {options.FriendsPort + 1}\" uses another one.", e);
        }
        catch (SocketException e)
        {
            await server.DisposeAsync();
            // The error doesn't name the port. One below 1024 is the likeliest.
            var port = options.FriendsPort is < 1024 and var friendsPort ? friendsPort : options.Port;
            throw new IOException($"Port {port} can't be opened: {e.Message}.{(port is > 0 and < 1024 ? " Those below 1024 are for root." : "")}", e);
        }
        catch
        {
            await server.DisposeAsync();
            throw;
        }
    }

    /// <summary>
    /// Players' letters are in it, and the home folder around it may be open to all users of the machine. Not every
    /// disk has permissions.
    /// </summary>
    private static void RestrictFolder(string folder)
    {
        if (OperatingSystem.IsWindows()) return;
        try
        {
            File.SetUnixFileMode(folder, UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"Other users of this machine may be able to read the world: {e.Message}");
        }
    }

    /// <summary>Lets code find one of the calling player's records by a number, such as the id of its design.</summary>
    private static void RegisterOwn<T>(Func<Asker, List<T>> own, Func<T, int> idOf) where T : class
    {
        Designs.Current.Add(id => All().Find(record => idOf(record) == id), All);

        List<T> All() => CurrentPlayer.Instance is Asker who ? own(who) : [];
    }

    /// <summary>
    /// Reports a date that was set, or is far from the last day of play: a wrong one shifts everything that ends by
    /// itself.
    /// </summary>
    private string? DateNote()
    {
        const int far = 3;
        using var scope = session.Use();
        var now = Clock.Current.Utc;
        var away = (now.Date - world.LastDay())?.Days ?? 0;
        if (options.Now == null && Math.Abs(away) < far) return null;
        var note = string.Create(CultureInfo.InvariantCulture, $"The date is {now:yyyy-MM-dd}");
        if (options.Now != null) note += ", set by --now";
        if (away != 0)
            note += string.Create(CultureInfo.InvariantCulture,
                $", {Math.Abs(away)} {(Math.Abs(away) == 1 ? "day" : "days")} {(away > 0 ? "after" : "before")} the last day on which anybody played");
        return note + ".";
    }

    private void Note(string line)
    {
        using (session.Use()) Log.Info(line);
    }

    private void LogTableMistakes()
    {
        using var scope = session.Use();
        foreach (var mistake in world.Designs.Mistyped) Log.Warning(mistake);
    }

    /// <summary>
    /// Follows a new version of the battles. When games must be newer than before, those that stayed open log in again,
    /// where they are told so, and earlier battles leave the log: replayed now, they would go differently.
    /// </summary>
    private void FollowVersion()
    {
        var settings = world.Designs.Settings;
        if (world.KeyOf(World.Shared, Keys.Version) != settings.MinimumVersion)
        {
            world.ReleaseAll(Keys.Token);
            world.ReleaseAll(World.Shared, Keys.Version);
            world.Hold(World.Shared, Keys.Version, settings.MinimumVersion);
            world.ReleaseAll(World.Shared, Keys.Since);
            // Battles before an update can't be replayed. A new world has none, and may be played on an earlier day.
            if (world.LastDay() != null)
            {
                world.Hold(World.Shared, Keys.Since, Clock.Current.Utc.ToString("s", CultureInfo.InvariantCulture));
                // The check of old battles begins with the next one: it would read all others in vain.
                world.Save(World.Shared, new CheckedBattle { CheckedBattleId = world.NextId<QVBattle>() });
            }
        }
        // A date in the future, left by a clock that was ahead, would hide all battles from the log.
        if (DateTime.TryParse(world.KeyOf(World.Shared, Keys.Since), CultureInfo.InvariantCulture, out var since)
            && since > settings.ReplayAvailableDate && since < Clock.Current.Utc.AddDays(1))
            settings.ReplayAvailableDate = since;
    }

    /// <summary>
    /// What is still done in a damaged world is lost with it, so the server ends if there is a good copy to go on with.
    /// A damaged index is rebuilt: no start notices such damage, and the same call would end the server each time.
    /// </summary>
    private void StopIfDamaged(Exception e)
    {
        if (e is not SqliteException failure || !Store.IsDamage(failure)) return;
        if (Store.IsIndexDamage(failure) && world.TryReindex()) return;
        world.KeepCompanion();
        if (Store.DamageBehind(failure, WorldCopies.WorldIn(options.Data)) is { } found) damage.TrySetException(found);
    }

    private void EndCopy()
    {
        try
        {
            world.EndCopy();
        }
        catch (Exception e)
        {
            Log.Warning($"The world in {options.Data} couldn't be copied: {e.Message}");
            StopIfDamaged(e);
        }
    }

    private static GameServer Open(ServerOptions options)
    {
        try
        {
            return new GameServer(options);
        }
        catch (SqliteException e)
        {
            throw Store.Obstacle(WorldCopies.WorldIn(options.Data), e);
        }
    }

    public async ValueTask DisposeAsync()
    {
        push.Close();
        Note("The server is stopping.");
        door?.Dispose();
        await web.DisposeAsync();
        friends?.Dispose();
        turns.Dispose();
        using (session.Use()) world.Dispose();
        session.Dispose();
    }

    private WebApplication Build()
    {
        // The usual builder reads settings files, and would watch every folder below the current one.
        var builder = WebApplication.CreateEmptyBuilder(new WebApplicationOptions());
        builder.WebHost.UseKestrelCore().ConfigureKestrel(kestrel =>
        {
            kestrel.Listen(IPAddress.Loopback, options.Port, door => ownPassword?.Guard(door));
            friends?.Open(kestrel);
            kestrel.Limits.MaxRequestBodySize = Fields.MaxFormSize;
            kestrel.Limits.MaxRequestLineSize = MaxUrlLength;
            kestrel.AddServerHeader = false;
        });
        builder.WebHost.UseSockets(sockets =>
        {
            sockets.Backlog = MaxBacklog;
            if (ownPassword == null) return;
            sockets.CreateBoundListenSocket = place => place is IPEndPoint { Port: var port } && port == options.Port
                ? FreePort.Beside(port)
                : SocketTransportOptions.CreateDefaultBoundListenSocket(place);
        });
        builder.Services.AddSingleton<IHostLifetime, Guest>();
        var app = builder.Build();
        if (friends != null) app.Use(friends.Admit);
        if (ownPassword != null) app.Use(AdmitOwn);
        app.UseWebSockets();
        app.Run(Serve);
        return app;
    }

    /// <summary>
    /// Takes the game's own password off the path of its call. Friends, who come by https, have another.
    /// </summary>
    private Task AdmitOwn(HttpContext call, RequestDelegate next) =>
        call.Request.IsHttps || ownPassword!.Admits(call) ? next(call) : Task.CompletedTask;

    /// <summary>
    /// Logs what fails outside an action, such as a file that can't be read: the web server itself has no log. Broken
    /// connections and the server's own end aren't failures.
    /// </summary>
    private async Task Serve(HttpContext call)
    {
        var path = call.Request.Path.Value ?? "";
        try
        {
            await Serve(call, path);
        }
        catch (Exception e) when (!call.RequestAborted.IsCancellationRequested && !push.End.IsCancellationRequested
            && e is not (OperationCanceledException or WebSocketException or BadHttpRequestException
                or ConnectionResetException))
        {
            using (session.Use()) Log.Error($"{Shown(path)} failed: {e.Message}", e);
            throw;
        }
    }

    private async Task Serve(HttpContext call, string path)
    {
        using (session.Use())
            call.Response.Headers.Date =
                Clock.Current.Utc.ToString("R", System.Globalization.CultureInfo.InvariantCulture);
        if (AssetFiles.Has(path)) await assets.Send(call, path[AssetFiles.Folder.Length..]);
        else if (path.StartsWith(CreatorProgram.Folder, StringComparison.Ordinal))
            await creators.Send(call, path[CreatorProgram.Folder.Length..]);
        else if (call.WebSockets.IsWebSocketRequest) await ServeSocket(call, path);
        else if (door?.Matches(path) == true) await door.Serve(call, Do);
        else if (call.Request.ContentLength is null or > Fields.MaxFormSize
                && ActionList.Find(path)?.MaxRequestSize is { } longest)
            await AnswerLong(call, path, longest);
        else await Send(call, await Answer(path, await Fields.Read(call.Request), call.RequestAborted));
    }

    /// <summary>
    /// Answers a call whose body is long, or may be: some proxies don't pass on its length. Only players who are logged
    /// in may send so much, and the largest bodies only one at a time. A usual report may come again while the first
    /// still hangs on a broken line.
    /// </summary>
    private async Task AnswerLong(HttpContext call, string path, int longest)
    {
        var token = call.Request.Query["accessToken"].ToString();
        var player = await turns.Do(() => world.Holder(Keys.Token, Secret.Hash(token)));
        var maySendAll = player != 0 && call.Request.ContentLength is null or > MaxParallelBodySize
            && longCallers.TryAdd(player, true);
        try
        {
            // Others keep the usual limit, and their call fails as one that can't be read.
            if (player != 0)
                call.Features.GetRequiredFeature<IHttpMaxRequestBodySizeFeature>().MaxRequestBodySize =
                    maySendAll ? longest : MaxParallelBodySize;
            await Send(call, await Answer(path, await Fields.Read(call.Request), call.RequestAborted));
        }
        finally
        {
            if (maySendAll) longCallers.TryRemove(player, out _);
        }
    }

    /// <summary>
    /// Sends all bytes in one write: from its length the web server works out how long a slow line may take.
    /// </summary>
    private static async Task Send(HttpContext call, string text)
    {
        var bytes = ArrayPool<byte>.Shared.Rent(Encoding.UTF8.GetByteCount(text));
        try
        {
            var length = Encoding.UTF8.GetBytes(text, bytes);
            call.Response.ContentType = TypeOf(text);
            call.Response.ContentLength = length;
            await call.Response.Body.WriteAsync(bytes.AsMemory(0, length));
        }
        finally
        {
            ArrayPool<byte>.Shared.Return(bytes);
        }
    }

    private static string TypeOf(string text)
    {
        if (text.StartsWith('{')) return "application/json";
        return text.StartsWith("<!doctype", StringComparison.Ordinal) ? "text/html" : "text/xml; charset=utf-8";
    }

    /// <summary>
    /// Leaves the end of the process to the program around the server: a game with the server inside it would stay open
    /// when asked to close.
    /// </summary>
    private sealed class Guest : IHostLifetime
    {
        public Task WaitForStartAsync(CancellationToken cancellationToken) => Task.CompletedTask;

        public Task StopAsync(CancellationToken cancellationToken) => Task.CompletedTask;
    }
}
