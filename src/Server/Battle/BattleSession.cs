using Quorvane.Engine;

namespace Quorvane.Server;

/// <summary>
/// The calling thread's own session with the world's tables, in which battles run one after another without a window.
/// </summary>
internal sealed class BattleSession : IDisposable
{
    public static readonly DateTime Date = new(2026, 3, 5, 12, 0, 0, DateTimeKind.Utc);

    private readonly string folder = Directory.CreateTempSubdirectory("quorvane-battles-").FullName;
    private readonly Session session = new();
    private readonly Session.Scope scope;

    public BattleSession(string content)
    {
        scope = session.Use();
        RestartClock();
        DataFolder.Path = folder;
        var world = Path.Combine(content, "world");
        Designs = new WorldDesigns(world);
        Captains = new Captains(world);
    }

    public WorldDesigns Designs { get; }
    public Captains Captains { get; }

    /// <summary>
    /// Begins a new clock. The longer one has run, the more its seconds are rounded: what a player does would fall into
    /// a different step than if the same battle were fought first.
    /// </summary>
    public static void RestartClock()
    {
        Clock.Current = new Clock(byHand: true);
        Clock.Current.SetDate(Date);
    }

    public void Dispose()
    {
        session.Dispose();
        scope.Dispose();
        // A server runs for months, and the system may have cleaned up its temporary files since.
        if (Directory.Exists(folder)) Directory.Delete(folder, recursive: true);
    }
}
