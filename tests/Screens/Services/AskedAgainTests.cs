using Quorvane.Engine;
using Quorvane.Game;
using Quorvane.Kit;

namespace Quorvane.Screens.Tests;

/// <summary>The line breaks while a question is on its way, and is back at once.</summary>
public sealed class AskedAgainTests : IDisposable
{
    private readonly TestGame game = new();
    private readonly WebStub server;
    private readonly List<QVServerMessage?> answers = [];

    /// <summary>What the game asks by itself after a lost change doesn't count.</summary>
    private int Asked => server.Calls.Count(static call => call.Path.StartsWith("/Door/", StringComparison.Ordinal));

    public AskedAgainTests()
    {
        var isCut = 1;
        server = new WebStub(_ => new WebAnswer("<Reply />", IsCutOff: Interlocked.Exchange(ref isCut, 0) == 1));
        ServerAddress.Current = server.Url;
        Login.AccessToken = "first";
        SearchUsersMenuPanel.FindFriends(new SceneObject("Canvas").Add<Canvas>().Object);
    }

    public void Dispose()
    {
        server.Dispose();
        game.Dispose();
    }

    [Fact]
    public void An_open_panel_still_gets_its_answer()
    {
        Door.Instance.Ask("/Door/GetAll", answers.Add);
        game.Until(() => answers.Count > 0);
        game.Frames(300);
        Assert.Equal((2, null), (Asked, answers.Single()));
    }

    public static TheoryData<string, Action> Reasons => new()
    {
        { "/Door/Open", static () => { } },
        { "/Door/GetAll", static () => Login.AccessToken = "next" },
        { "/Door/GetAll", MenuPanelController.CloseAllMenuPanels },
        { "/Door/GetAll", static () => AlertController.ShowWaitPanel("Please wait...") },
        { "/Door/GetAll", static () => AlertController.ShowDisconnectPanel() },
    };

    /// <summary>The next player on the device would get the list of the one before.</summary>
    [Theory, MemberData(nameof(Reasons))]
    public void A_call_that_changes_something_or_is_no_longer_of_use_isnt_repeated(string path, Action duringCall)
    {
        Door.Instance.Ask(path, answers.Add);
        game.Until(() => Asked == 1 && AlertController.numberOfServerLoadQueued == 0);
        duringCall();
        game.Until(() => answers.Count > 0);
        game.Frames(300);
        Assert.Equal((1, true), (Asked, answers.Single()?.HasNoAnswer));
    }

    private sealed class Door : SingletonManager<Door>
    {
        public void Ask(string path, Action<QVServerMessage?> done) => Call(path).Token().Send(done);
    }
}
