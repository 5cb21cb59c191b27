using Quorvane.Engine;
using Quorvane.Kit;

namespace Quorvane.Game.Tests;

public sealed class CompletionHandlerTests : IDisposable
{
    private readonly TestGame game = new();
    private readonly SceneObject owner = new("Owner");
    private int calls;

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_handler_calls_back_only_once()
    {
        var handler = new CompletionHandler(owner, () => calls++);
        handler.Invoke();
        handler.Invoke();
        Assert.Equal((1, CompletionHandler.State.Completed), (calls, handler.CurrentState));
    }

    [Fact]
    public void Is_silent_once_its_owner_is_gone()
    {
        var handler = new CompletionHandler(owner, () => calls++);
        owner.Destroy();
        handler.Invoke();
        Assert.Equal((0, CompletionHandler.State.Invalidated), (calls, handler.CurrentState));
    }

    [Fact]
    public void Downloads_report_each_file()
    {
        var handler = new DownloadAssetsCompletionHandler(owner, (_, _, _, _, _, _, _) => calls++);
        for (var i = 0; i < 3; i++) handler.Invoke();
        Assert.Equal(CompletionHandler.State.Waiting, handler.CurrentState);
        handler.Invalidate();
        handler.Invoke();
        Assert.Equal(3, calls);
    }
}
