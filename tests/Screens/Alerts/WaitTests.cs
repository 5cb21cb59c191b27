using Quorvane.Engine;
using Quorvane.Game;
using Quorvane.Kit;

namespace Quorvane.Screens.Tests;

/// <summary>While the player is waiting for an answer, something else closes the panel that asked for it.</summary>
public sealed class WaitTests : IDisposable
{
    private readonly TestGame game = new();
    private readonly ManualResetEventSlim gate = new();
    private readonly WebStub server;

    public WaitTests()
    {
        server = new WebStub(call =>
        {
            if (call.Path.EndsWith("/Wait", StringComparison.Ordinal)) gate.Wait();
            return "<Reply />";
        });
        ServerAddress.Current = server.Url;
    }

    public void Dispose()
    {
        gate.Set();
        server.Dispose();
        game.Dispose();
    }

    public static TheoryData<Action<Asker>> Ways =>
    [
        static asker => Door.Instance.Ask("/Wait", asker.Answered),
        static asker => Door.Instance.AskAndNote(asker.Answered),
        static asker =>
            Door.Instance.AskFor(new QVSTypedActionCompletionHandler<QVServerMessage>(asker.Object, asker.Answered)),
    ];

    [Theory, MemberData(nameof(Ways))]
    public void Nobody_waits_for_a_panel_that_is_gone(Action<Asker> ask)
    {
        var asker = Asker.Make();
        AlertController.ShowWaitPanel("Please wait...");
        ask(asker);
        asker.Object.Destroy();
        // Somebody else's call ends first, and doesn't wait for this one.
        Door.Instance.Ask("/Beside", null);
        game.Until(() => server.Calls.Count == 2);
        game.Frames(20);
        Assert.True(AlertController.IsAnyAlertOpen);
        gate.Set();
        game.Until(static () => !AlertController.IsAnyAlertOpen);
    }

    [Fact]
    public void A_panel_that_is_still_open_goes_on_waiting()
    {
        var (asker, other) = (Asker.Make(), Asker.Make());
        AlertController.ShowWaitPanel("Please wait...");
        Door.Instance.Ask("/Beside", asker.Answered);
        Door.Instance.Ask("/Wait", other.Answered);
        asker.Object.Destroy();
        game.Until(() => server.Calls.Count == 2);
        game.Until(static () => AlertController.numberOfServerLoadQueued == 1);
        Assert.True(AlertController.IsAnyAlertOpen);
        gate.Set();
        game.Until(static () => !AlertController.IsAnyAlertOpen);
        Assert.Equal(1, other.Answers);
    }

    [Fact]
    public void If_nothing_else_ends_a_wait_its_call_does_and_the_log_names_the_call()
    {
        AlertController.ShowWaitPanel("Please wait...");
        Door.Instance.Ask("/Beside", static _ => { });
        game.Until(static () => !AlertController.IsAnyAlertOpen);
        game.ExpectError("Door:Ask");
    }

    [Fact]
    public void A_wait_for_something_else_isnt_ended_by_an_unrelated_call()
    {
        AlertController.ShowWaitPanel("Press a key");
        game.Frame();
        var isAnswered = false;
        Door.Instance.Ask("/Beside", _ => isAnswered = true);
        game.Until(() => isAnswered);
        game.Frame();
        Assert.True(AlertController.IsAnyAlertOpen);
    }

    /// <summary>Most answers come at once: a window that lights up for a frame would only startle.</summary>
    [Fact]
    public void The_wait_panel_appears_only_if_the_answer_takes_a_while()
    {
        AlertController.ShowWaitPanel("Please wait...");
        var (panel, dark) =
            (World.Current.Find<WaitPanel>()!, World.Current.Find<AlertCanvas>()!.greyScreen.Get<Image>()!);
        game.Frames(10);
        Assert.Equal((true, true, 0f, 0f),
            (AlertController.IsAnyAlertOpen, dark.CatchesPointer, panel.Get<OpacityGroup>()!.Alpha, dark.Alpha));
        AlertController.HideWaitPanel();
        game.Frames(30);
        Assert.Equal(0, dark.Alpha);
        AlertController.ShowWaitPanel("Please wait...");
        game.Frames(10);
        Assert.Equal(0, panel.Get<OpacityGroup>()!.Alpha);
        game.Frames(30);
        Assert.Equal(1, panel.Get<OpacityGroup>()!.Alpha);
        Assert.True(dark.Alpha > 0.5f);
    }

    public sealed class Asker : Component
    {
        public int Answers { get; private set; }

        public static Asker Make() => new SceneObject("Panel").Add<Asker>();

        public void Answered(QVServerMessage? failure)
        {
            Answers++;
            AlertController.HideWaitPanel();
        }
    }

    private sealed class Door : SingletonManager<Door>
    {
        private int answers;

        public void Ask(string path, Action<QVServerMessage?>? done) => Call(path).Send(done);

        /// <summary>The manager itself listens, too.</summary>
        public void AskAndNote(Action<QVServerMessage?> done) => Call("/Wait").Send(failure =>
        {
            answers++;
            done(failure);
        });

        public void AskFor(QVSTypedActionCompletionHandler<QVServerMessage> done) => Call("/Wait").Send((_, _, _) =>
        {
            answers++;
            done.Invoke(null);
        });
    }
}
