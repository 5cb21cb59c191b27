using Quorvane.Engine;
using Quorvane.Game;
using Quorvane.Kit;

namespace Quorvane.Tests;

public sealed class ServerCallTests : IDisposable
{
    private readonly TestGame game = new();
    private readonly List<(string Message, bool Success, ErrorCode Code)> answers = [];
    private readonly List<string> taken = [];
    private WebAnswer answer = "<Greet />";

    /// <summary>What the next call gets in its place.</summary>
    private WebAnswer? once;

    /// <summary>When shut, every answer waits except those to questions.</summary>
    private readonly ManualResetEventSlim gate = new(true);

    /// <summary>When shut, the answers to questions wait.</summary>
    private readonly ManualResetEventSlim questionGate = new(true);

    /// <summary>Counts the questions whose answers are chosen.</summary>
    private int asked;

    private readonly WebStub server;

    public ServerCallTests()
    {
        server = new WebStub(call =>
        {
            if (call.Path.Contains("/Get", StringComparison.Ordinal))
            {
                var reply = answer;
                Interlocked.Increment(ref asked);
                questionGate.Wait();
                return reply;
            }
            gate.Wait();
            // By its name: a busy machine may give up before it has asked.
            if (call.Query.Contains("name=slow", StringComparison.Ordinal))
                return new WebAnswer("<Greet />", After: TimeSpan.FromMinutes(1));
            return Interlocked.Exchange(ref once, null) ?? answer;
        });
        ServerAddress.Current = server.Url;
        Login.AccessToken = "secret token";
    }

    public void Dispose()
    {
        gate.Set();
        questionGate.Set();
        server.Dispose();
        game.Dispose();
    }

    [Fact]
    public void A_call_sends_its_fields_in_order_and_applies_the_reply()
    {
        answer = """<Greet count="2"><Users><User Id="7" Name="A"/><User Id="8" Name="B"/></Users></Greet>""";
        Greeter.Instance.Greet("you & me", this);
        game.Until(() => answers.Count > 0);

        Assert.Equal(("", true, ErrorCode.NoError), answers.Single());
        Assert.Equal(["root 2", "7", "8"], taken);
        var call = server.Calls.Single();
        // A token in an address would end up in logs.
        Assert.Equal(("?name=you%20%26%20me&big=true", "accessToken=secret+token"),
            (call.Query.Replace("True", "true", StringComparison.Ordinal), call.Body));
    }

    public static TheoryData<string, string, ErrorCode> Refusals => new()
    {
        { """<Greet errorMessage="No." errorCode="403"><User Id="7"/></Greet>""", "No.", (ErrorCode)403 },
        { """<Greet><User Id="7"/><Inner errorMessage="Late."/></Greet>""", "Late.", ErrorCode.NoError },
        { """<Greet><User Id="7"/>""", QVServerMessage.BrokenReply, ErrorCode.NoError },
        { "<html>", QVServerMessage.BrokenReply, ErrorCode.NoError },
        { "", QVServerMessage.BrokenContent, ErrorCode.NoError },
    };

    [Theory, MemberData(nameof(Refusals))]
    public void A_refused_or_broken_reply_changes_nothing(string reply, string message, ErrorCode code)
    {
        answer = reply;
        Greeter.Instance.Greet("x", this);
        game.Until(() => answers.Count > 0);
        Assert.Equal((message, false, code), answers.Single());
        Assert.Empty(taken);
    }

    [Fact]
    public void Lost_connections_end_in_one_failure()
    {
        Greeter.Instance.Greet("slow", this, timeout: 1);
        game.Until(() => answers.Count == 1);
        Assert.Equal("(Greeter:Greet) " + QVServerMessage.TimedOut, answers[0].Message);

        // Last but one: the next call may still meet the broken connection.
        answer = new WebAnswer("<Greet>", IsCutOff: true);
        Greeter.Instance.Greet("cut off", this);
        game.Until(() => answers.Count == 2);

        answer = new WebAnswer("Gone", 500);
        Greeter.Instance.Greet("failing", this);
        game.Until(() => answers.Count == 3);
        Assert.All(answers, static t => Assert.False(t.Success));
        // After a lost one the balances are asked for.
        game.Until(static () => AlertController.numberOfServerLoadQueued == 0);
    }

    [Fact]
    public void A_guarded_call_runs_once_at_a_time_and_others_are_tried_again()
    {
        answer = new WebAnswer("<Greet />", After: TimeSpan.FromMilliseconds(100));
        Greeter.Instance.GreetOnce(this);
        Greeter.Instance.GreetOnce(this);
        game.Until(() => answers.Count == 1);
        Assert.Single(server.Calls);

        once = new WebAnswer("<Greet>", IsCutOff: true);
        answer = GZipHelper.CompressToBase64String("""<Greet><User Id="9"/></Greet>""");
        Greeter.Instance.GreetAgain(this);
        game.Until(() => answers.Count == 2);
        Assert.Equal(["9"], taken);
        Assert.Equal(3, server.Calls.Count);
    }

    [Fact]
    public void A_shared_call_is_made_and_paid_once_and_every_caller_gets_the_answer()
    {
        answer = """<Greet><User Id="7"/></Greet>""";
        UserManager.Vorazir = 100;
        gate.Reset();
        Greeter.Instance.Buy("a", this);
        game.Frame(3);
        Greeter.Instance.Buy("a", this);
        Greeter.Instance.Buy("b", this);
        Assert.Equal(90, UserManager.Vorazir);
        gate.Set();
        game.Until(() => answers.Count == 3);
        Assert.Equal((3, 2), (answers.Count(static each => each.Success), server.Calls.Count));
        // What is asked afterwards is another purchase.
        Greeter.Instance.Buy("a", this);
        game.Until(() => answers.Count == 4);
        Assert.Equal((85, 3), (UserManager.Vorazir, taken.Count));
    }

    /// <summary>The token shows who is asking. It also keeps the player's changes in order.</summary>
    [Fact]
    public void A_call_with_a_token_written_by_hand_waits_for_the_one_before()
    {
        gate.Reset();
        for (var i = 0; i < 2; i++) Greeter.Instance.GreetByHand(this);
        game.Until(() => server.Calls.Count == 1);
        game.Frames(20);
        Assert.Single(server.Calls);
        gate.Set();
        game.Until(() => answers.Count == 2);
        Assert.All(server.Calls, static call => Assert.Equal("accessToken=secret+token", call.Body));
    }

    [Fact]
    public void A_question_doesnt_let_one_change_overtake_another()
    {
        gate.Reset();
        Greeter.Instance.Ask(this);
        for (var i = 0; i < 2; i++) Greeter.Instance.GreetByHand(this);
        game.Until(() => server.Calls.Count == 2 && AlertController.numberOfServerLoadQueued == 1);
        game.Frames(20);
        Assert.Equal(2, server.Calls.Count);
        gate.Set();
        game.Until(() => answers.Count == 3);
    }

    [Fact]
    public void Nobody_is_called_back_after_the_manager_is_gone()
    {
        answer = """<Greet><User Id="7"/></Greet>""";
        gate.Reset();
        Greeter.Instance.Greet("x", this);
        game.Until(() => server.Calls.Count == 1);
        Greeter.Instance.Object.Destroy();
        gate.Set();
        for (var i = 0; i < 100; i++)
        {
            game.Frame();
            Thread.Sleep(1);
        }
        Assert.Empty(answers);
        Assert.Equal(0, AlertController.numberOfServerLoadQueued);
    }

    [Fact]
    public void A_panel_that_was_closed_is_not_called_back_but_records_change()
    {
        answer = """<Greet><User Id="7"/></Greet>""";
        gate.Reset();
        var panel = new SceneObject("Panel").Add<Asker>();
        panel.AskInAllWays(taken.Add);
        game.Until(() => server.Calls.Count == 4);
        panel.Object.Destroy();
        gate.Set();
        game.Until(() => taken.Count(static t => t == "1") == 4);
        game.Frames(3);
        Assert.Equal(0, panel.Answers);

        var patient = new SceneObject("Panel").Add<Asker>();
        patient.AskInAllWays(taken.Add);
        game.Until(() => patient.Answers == 4);
    }

    [Fact]
    public void A_step_that_throws_ends_the_call_as_a_failure_and_the_others_still_happen()
    {
        answer = """<Greet><User Id="0"/><User Id="7"/></Greet>""";
        QVServerMessage? failure = null;
        Greeter.Instance.Divide(taken.Add, message => failure = message);
        game.Until(() => failure != null);
        game.ExpectError("/Greet");
        Assert.Equal(["1"], taken);
        Assert.True(failure!.HasNoAnswer);
    }

    [Fact]
    public void The_caller_hears_of_a_refusal_even_if_an_earlier_step_throws()
    {
        answer = """<Greet errorMessage="No." />""";
        var failures = new List<QVServerMessage?>();
        Greeter.Instance.Guests(this).Failed(static _ => throw new InvalidOperationException("A step."))
            .Send(failures.Add);
        game.Until(() => failures.Count > 0);
        game.ExpectError("/Greet");
        Assert.Equal("No.", failures.Single()?.Message);
    }

    [Fact]
    public void A_missing_answer_is_told_apart_from_a_refusal()
    {
        var failures = new List<QVServerMessage?>();
        foreach (var reply in new WebAnswer[]
        {
            """<Greet errorMessage="No." />""", new("<Greet>", IsCutOff: true), new("Gone", 500), "<Greet>"
        })
        {
            answer = reply;
            var before = failures.Count;
            Greeter.Instance.Divide(taken.Add, failures.Add);
            game.Until(() => failures.Count > before);
        }
        Assert.Equal([false, true, true, true], failures.Select(static failure => failure!.HasNoAnswer));
    }

    private sealed class Asker : Component
    {
        public int Answers { get; private set; }

        /// <summary>With a method, with a lambda that captures more, and through a manager.</summary>
        public void AskInAllWays(Action<string> take)
        {
            var step = 1;
            Greeter.Instance.Divide(take, Count);
            Greeter.Instance.Divide(take, _ => Answers += step);
            Greeter.Instance.DivideAndMore(take, Count);
            Greeter.Instance.DivideOnce(take, Count);
        }

        private void Count(QVServerMessage? failure) => Answers++;
    }

    /// <summary>
    /// A player in a reply is for the call that asked, even when somebody is listening for pushed ones.
    /// </summary>
    [Fact]
    public void News_reaches_its_owner_from_every_reply_and_when_pushed()
    {
        Received.Take("Tasks", xml => taken.Add(xml));
        Received.Take("Markers", static _ => throw new FormatException("Unreadable"));
        Received.TakePushed("User", xml => taken.Add("pushed " + xml));
        answer = """<Greet><Tasks><Task TaskId="1"/></Tasks><Markers/><Tasks/><User Id="7"><Tasks/></User></Greet>""";
        Greeter.Instance.Greet("x", this);
        game.Until(() => answers.Count > 0);
        Assert.Equal(("", true, ErrorCode.NoError), answers.Single());
        game.ExpectError("Unreadable");
        Assert.Equal(["""<Tasks><Task TaskId="1" /></Tasks>""", "<Tasks />", "7"],
            taken.Where(static t => !t.StartsWith("root", StringComparison.Ordinal)));

        taken.Clear();
        SettingsManager.ParseMessageXML("""<Updates><Markers/><User Id="8"/><Tasks/><Ship/></Updates>""");
        game.ExpectError("Unreadable");
        Assert.Equal(["""pushed <User Id="8" />""", "<Tasks />"], taken);
    }

    /// <summary>The server sends news only once.</summary>
    [Fact]
    public void News_in_an_outdated_answer_is_used_and_the_question_is_asked_again()
    {
        Received.Take("Tasks", taken.Add);
        Received.Take("User", static _ => Assert.Fail("The call reads it itself."));
        answer = """<Get><User Id="7"/><Tasks/></Get>""";
        questionGate.Reset();
        Greeter.Instance.Ask(this);
        game.Until(() => asked == 1);
        answer = """<Get><User Id="8"/></Get>""";
        once = "<Greet />";
        Greeter.Instance.GreetByHand(this);
        game.Until(() => answers.Count == 1);
        questionGate.Set();
        game.Until(() => answers.Count == 2);
        Assert.Equal(["<Tasks />", "8"], taken);
        Assert.Equal(3, server.Calls.Count);
    }

    [Fact]
    public void A_saved_reply_is_available_without_the_server()
    {
        var list = Greeter.Instance;
        Assert.False(list.Guests(this).Load());
        foreach (var reply in new[]
        {
            """<Greet><User Id="7" Email="a@b.example"/></Greet>""",
            """<Greet errorMessage="No."><User Id="8"/></Greet>""", "<Greet>"
        })
        {
            answer = reply;
            var before = answers.Count;
            list.Guests(this).Send((message, success, code) => answers.Add((message, success, code)));
            game.Until(() => answers.Count > before);
        }
        Assert.DoesNotContain("a@b.example", DataFiles.Read("Guests"));
        taken.Clear();
        Assert.True(list.Guests(this).Load());
        Assert.Equal(["7"], taken);

        DataFiles.Write("Guests", "<Greet>");
        Assert.False(list.Guests(this).Load());
        Assert.False(DataFiles.Has("Guests"));
    }

    [Theory]
    [InlineData("/A?accessToken=abc&x=1", "/A?accessToken=***&x=1")]
    [InlineData("""<User Email="me@home" Id="4" refreshToken='t"t'/>""",
        """<User Email="***" Id="4" refreshToken='***'/>""")]
    [InlineData("""{"Password":"a\"b","Number":3}""", """{"Password":"***","Number":3}""")]
    [InlineData("No token here, code 5", "No token here, code 5")]
    [InlineData("https://192.168.1.5:4747/7C01D5A90BE3F264/assets/a.png", "https://192.168.1.5:4747/***/assets/a.png")]
    [InlineData("ws://127.0.0.1:4747/7C01D5A90BE3F264/app/key", "ws://127.0.0.1:4747/***/app/key")]
    public void Credentials_are_hidden(string text, string hidden) => Assert.Equal(hidden, Secrets.Mask(text));

    private sealed class Greeter : SingletonManager<Greeter>
    {
        public void Greet(string name, ServerCallTests test, int timeout = 60) =>
            Call("/GreetService/Greet").With("name", name).With("big", true).Token().Timeout(timeout)
                .Root(value => { if (value("count") is { } count) test.taken.Add("root " + count); })
                .Read<QVUser>("User", user => test.taken.Add($"{user.Id}"))
                .Send((message, success, code) => test.answers.Add((message, success, code)));

        public void GreetByHand(ServerCallTests test) =>
            Call("/GreetService/Greet").Field("accessToken", Login.AccessToken)
                .Send((message, success, code) => test.answers.Add((message, success, code)));

        public void Ask(ServerCallTests test) => Call("/GreetService/GetGreeting").Token()
            .Read<QVUser>("User", user => test.taken.Add($"{user.Id}"))
            .Send((message, success, code) => test.answers.Add((message, success, code)));

        public ServerCall Guests(ServerCallTests test) =>
            Call("/GreetService/Greet").Read<QVUser>("User", user => test.taken.Add($"{user.Id}")).Kept("Guests");

        public void GreetOnce(ServerCallTests test) => Call("/GreetService/Greet").Once()
            .Send((message, success, code) => test.answers.Add((message, success, code)));

        public void Buy(string name, ServerCallTests test) =>
            Call("/GreetService/Greet").Shared().With("name", name).CheckedByLogin().Costs(5.ToVorazirObject())
                .Read<QVUser>("User", user => test.taken.Add($"{user.Id}"))
                .Send((message, success, code) => test.answers.Add((message, success, code)));

        public void Divide(Action<string> take, Action<QVServerMessage?> done) =>
            Call("/GreetService/Greet").Read<QVUser>("User", user => take($"{7 / user.Id}")).Send(done);

        public void DivideAndMore(Action<string> take, Action<QVServerMessage?> done)
        {
            // The callback references itself, as in any call that is repeated.
            Action<QVServerMessage?> end = null!;
            end = failure =>
            {
                if (failure != null) end(null);
                else done(failure);
            };
            Divide(take, end);
        }

        /// <summary>The callback that passes on the answer references the manager.</summary>
        public void DivideOnce(Action<string> take, Action<QVServerMessage?> done) =>
            Call("/GreetService/Greet").Read<QVUser>("User", user => take($"{7 / user.Id}")).Send(failure =>
            {
                if (this.IsAlive()) done(failure);
            });

        public void GreetAgain(ServerCallTests test) => Call("/GreetService/Greet").Retry(1).Packed()
            .Read<QVUser>("User", user => test.taken.Add($"{user.Id}"))
            .Send((message, success, code) => test.answers.Add((message, success, code)));
    }
}
