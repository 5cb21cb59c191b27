using Quorvane.Engine;
using Quorvane.Game;
using Quorvane.Kit;

namespace Quorvane.Server.Tests;

/// <summary>The world's tables in a session without a window, and captains to fight each other.</summary>
public abstract class BattleFixture : IDisposable
{
    protected static readonly string World = Path.Combine(AppFiles.Folder("content"), "world");
    protected static readonly DateTime Noon = new(2026, 3, 5, 12, 0, 0, DateTimeKind.Utc);

    internal readonly Captains captains = new(World);

    protected TestGame Game { get; } =
        new() { IsWaiting = static () => SimpleManager.IsAsking || ThreadHelper.UnderWay > 0 };

    protected BattleFixture() => _ = new WorldDesigns(World);

    public void Dispose()
    {
        Game.Dispose();
        GC.SuppressFinalize(this);
    }
}
