using Quorvane.Engine;
using Quorvane.Game;
using Quorvane.Kit;

namespace Quorvane.Tests;

/// <summary>What a call costs is shown as paid exactly while it may have been.</summary>
public sealed class PriceTests : IDisposable
{
    private readonly TestGame game = new();
    private readonly List<QVServerMessage?> answers = [];
    private WebAnswer answer = "<Buy />";
    private readonly WebStub server;

    public PriceTests()
    {
        server = new WebStub(call => call.Path.EndsWith("/Buy", StringComparison.Ordinal)
            ? answer
            : "<GetCurrentResources errorMessage=\"No.\" />");
        ServerAddress.Current = server.Url;
        Login.AccessToken = "token";
        UserManager.Instance.user.Credits = 100;
    }

    public void Dispose()
    {
        server.Dispose();
        game.Dispose();
    }

    public static TheoryData<string, bool, int> Answers => new()
    {
        { "<Buy />", false, 70 },
        { """<Buy errorMessage="No." />""", false, 100 },
        // The balance in the refusal is newer than the refund.
        { """<Buy errorMessage="No."><User Credits="12" /></Buy>""", false, 12 },
        { "<Buy>", false, 70 },
        { "<Buy", true, 70 },
    };

    [Theory, MemberData(nameof(Answers))]
    public void The_price_is_refunded_only_after_a_refusal(string reply, bool isCutOff, int left)
    {
        answer = new WebAnswer(reply, IsCutOff: isCutOff);
        Shop.Instance.Buy(30, answers.Add);
        Assert.Equal(70, UserManager.Vorazir);
        game.Until(() => answers.Count == 1);
        Assert.Equal(left, UserManager.Vorazir);
        // When in doubt the game asks.
        if (answers[0] != null)
            game.Until(() =>
                server.Calls.Any(static call => call.Path.EndsWith("/GetCurrentResources", StringComparison.Ordinal)));
    }

    [Fact]
    public void The_price_is_refunded_even_if_the_panel_was_closed()
    {
        answer = new WebAnswer("""<Buy errorMessage="No." />""", After: TimeSpan.FromMilliseconds(50));
        var panel = new SceneObject("Panel");
        Shop.Instance.Buy(30, new QVSTypedActionCompletionHandler<QVServerMessage>(panel, answers.Add).Invoke);
        panel.Destroy();
        game.Until(static () => !SimpleManager.IsAsking);
        Assert.Equal((100, 0), (UserManager.Vorazir, answers.Count));
    }

    [Fact]
    public void A_duplicate_call_that_is_dropped_costs_nothing()
    {
        answer = new WebAnswer("<Buy />", After: TimeSpan.FromMilliseconds(50));
        Shop.Instance.BuyOnce(30, answers.Add);
        Shop.Instance.BuyOnce(30, answers.Add);
        Assert.Equal(70, UserManager.Vorazir);
        game.Until(() => answers.Count == 1);
        Shop.Instance.BuyOnce(30, answers.Add);
        Assert.Equal(40, UserManager.Vorazir);
    }

    /// <summary>The first answer knows nothing of the second price.</summary>
    [Fact]
    public void An_earlier_answer_doesnt_undo_a_later_payment()
    {
        answer = """<Buy><User Credits="70" /></Buy>""";
        for (var i = 0; i < 2; i++) Shop.Instance.Rush(answers.Add);
        var left = UserManager.Vorazir;
        game.Until(() => answers.Count == 1);
        Assert.Equal(left, UserManager.Vorazir);
        game.Until(() => answers.Count == 2);
        Assert.Equal(70, UserManager.Vorazir);
    }

    private sealed class Shop : SingletonManager<Shop>
    {
        public void Buy(int price, Action<QVServerMessage?> done) =>
            Call("/ShopService/Buy").Token().Costs(price.ToVorazirObject())
                .Refused<QVUser>("User", static user => UserManager.Instance.user.Credits = user.Credits).Send(done);

        public void Rush(Action<QVServerMessage?> done) =>
            Call("/ShopService/Buy").Token().Rushes(secondsLeft: 7200, Haste.Training).Send(done);

        public void BuyOnce(int price, Action<QVServerMessage?> done) =>
            Call("/ShopService/Buy").Token().Once().Costs(price.ToVorazirObject()).Send(done);
    }
}
