using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;
using Quorvane.Kit;

namespace Quorvane.Screens.Tests;

public sealed class AlertTests : IDisposable
{
    private readonly TestGame game = new();
    private readonly Hand hand;
    private readonly List<string> calls = [];

    public AlertTests() => hand = new Hand(game);

    public void Dispose() => game.Dispose();

    private static T Panel<T>() where T : Component => World.Current.Find<T>(includeInactive: true)!;

    private Action Note(string what) => () => calls.Add(what);

    [Fact]
    public void A_new_alert_takes_the_old_ones_place()
    {
        AlertController.ShowAlert("First", "", closeAction: Note("first"));
        AlertController.ShowAlert("Second", "", closeAction: Note("second"));
        game.Frame(1);
        hand.Click(Panel<AlertPanel>().button.Object);
        Assert.Equal(["second"], calls);
        Assert.False(AlertController.IsAnyAlertOpen);
    }

    /// <summary>The game would otherwise go on with what the server doesn't have.</summary>
    [Fact]
    public void An_alert_that_leads_to_a_new_login_stays_until_it_is_read()
    {
        AlertController.ShowRefusal(
            new QVServerMessage("Please log in again.") { ErrorCode = ErrorCode.CriticalError });
        AlertController.ShowAlert("Second", "", closeAction: Note("second"));
        AlertController.ShowReloadAlert("Third");
        game.Frame(1);
        Assert.Equal("Please log in again.", Panel<AlertPanel>().message.Text);
        Panel<AlertPanel>().Forget();
        AlertController.ShowAlert("Fourth", "", closeAction: Note("fourth"));
        game.Frame(1);
        hand.Click(Panel<AlertPanel>().button.Object);
        Assert.Equal(["fourth"], calls);
    }

    [Theory]
    [InlineData(true, false), InlineData(false, true)]
    public void A_tap_outside_closes_an_alert_that_allows_it(bool canClickExterior, bool staysOpen)
    {
        AlertController.ShowAlert(new AlertContent { Title = "Title", CanClickOutside = canClickExterior });
        game.Frame(1);
        hand.Click(new Vector2(5, 5));
        Assert.Equal(staysOpen, AlertController.IsAnyAlertOpen);
    }

    [Fact]
    public void A_delayed_button_counts_down_and_waits()
    {
        AlertController.ShowAlert(new AlertContent { Title = "Title", Delay = 3 });
        var panel = Panel<AlertPanel>();
        game.Frame(0.5);
        hand.Click(panel.button.Object);
        Assert.Equal((true, "3"), (panel.IsOpen(), panel.buttonText.Text));
        game.Frames(3, 1);
        Assert.Equal("Ok", panel.buttonText.Text);
        hand.Click(panel.button.Object);
        Assert.False(panel.IsOpen());
    }

    [Fact]
    public void A_choice_runs_its_own_action_first()
    {
        AlertController.ShowOptionPanel("Title", "Text", [new("A"), new("B", Note("own")), new("C")],
            index => calls.Add($"{index}"), Note("cancel"), autoCancel: 15);
        game.Frame(1);
        var panel = Panel<OptionPanel>();
        Assert.Equal([true, true, true, false, false], panel.optionButtons.Select(static b => b.Object.Active));
        hand.Click(panel.optionButtons[1].Object);
        game.Frames(20, 1);
        Assert.Equal(["own", "1"], calls);
    }

    [Fact]
    public void Time_runs_out_only_for_the_question_that_set_it()
    {
        AlertController.ShowOptionPanel("Old", "", [new("A")], cancelAction: Note("old"), autoCancel: 2);
        AlertController.ShowOptionPanel("New", "", Note("yes"), Note("no"));
        game.Frames(12, 0.25);
        Assert.Empty(calls);
        hand.Key(Key.Return);
        Assert.Equal(["yes"], calls);
        AlertController.ShowOptionPanel("Timed", "", [new("A")], cancelAction: Note("late"), autoCancel: 2);
        game.Frames(12, 0.25);
        Assert.Equal(["yes", "late"], calls);
    }

    [Fact]
    public void A_typed_text_is_returned_once_and_the_field_is_emptied()
    {
        AlertController.ShowOptionPanel("Name", "", (string text) => calls.Add(text), inputFieldText: "Star");
        game.Frame(1);
        hand.Click(Panel<OptionPanel>().okButton.Object);
        Assert.Equal(["Star"], calls);
        Assert.Equal("", Panel<OptionPanel>().InputText);
    }

    [Fact]
    public void The_escape_menu_closes_by_its_key_or_a_tap_outside()
    {
        foreach (var resume in (Action[])[() => hand.Key(Key.Escape), () => hand.Click(new Vector2(5, 5))])
        {
            AlertController.ShowEscapeMenu();
            game.Frame(1);
            Assert.True(AlertController.IsAnyAlertOpen);
            resume();
            Assert.False(AlertController.IsAnyAlertOpen);
        }
    }

    [Fact]
    public void The_background_stays_dark_until_everything_in_front_of_it_is_closed()
    {
        AlertController.ShowEscapeMenu();
        AlertController.ShowAlert("In front", "");
        AlertController.HideAlert();
        Assert.True(IsDark());
        AlertController.HideEscapeMenu();
        Assert.False(IsDark());

        // What was asked before another device took over is answered late.
        AlertController.ShowWaitPanel("Wait");
        AlertController.ShowAlert("Oops", "No answer");
        AlertController.ShowDisconnectPanel();
        AlertController.HideWaitPanel();
        Assert.False(Panel<AlertPanel>().IsOpen());
        Assert.True(IsDark());
        // What is refused now doesn't cover the reason.
        AlertController.ShowAlert("Oops", "Please log in again");
        Assert.False(AlertController.IsOptionalAlertOpen());
        AlertController.HideDisconnectPanel();
        Assert.False(IsDark());

        // An intact hull needs no repairs: the panel closes by itself.
        AlertController.ShowShipRepairsPanel();
        game.Frame(1);
        Assert.False(IsDark());

        static bool IsDark() => Panel<AlertCanvas>().greyScreen.Get<Image>()!.CatchesPointer;
    }

    [Fact]
    public void A_window_behind_another_is_darkened_and_gets_no_taps()
    {
        AlertController.ShowFeatureLockedPanel("Locked", "", "Close", null);
        AlertController.ShowOptionPanel("Question", "", Note("yes"));
        AlertController.ShowWaitPanel("Wait");
        AlertController.ShowAlert("Title", "Text");
        game.Frame(1);
        var dark = World.Current.Find<AlertCanvas>()!.greyScreen;
        var (locked, question, alert) =
            (Panel<FeatureLockedPanel>().Object, Panel<OptionPanel>().Object, Panel<AlertPanel>().Object);
        // It isn't the one in front that closes.
        AlertController.HideWaitPanel();
        AssertDarkBetween(question, alert);
        AlertController.HideAlert();
        AssertDarkBetween(locked, question);
        AlertController.HideOptionPanel();
        Assert.True(dark.SiblingIndex < locked.SiblingIndex);

        void AssertDarkBetween(SceneObject behind, SceneObject front) =>
            Assert.InRange(dark.SiblingIndex, behind.SiblingIndex + 1, front.SiblingIndex - 1);
    }

    /// <summary>What lies behind it stays open.</summary>
    [Fact]
    public void Escape_closes_what_is_in_front()
    {
        foreach (var show in (Action[])
        [
            () => AlertController.ShowRewardsAlert("Rewards", "", []),
            () => AlertController.ShowFeatureLockedPanel("Locked", "", "OK", null, isCodeVerification: false,
                verificationCompleteAction: _ => calls.Add("closed"))
        ])
        {
            show();
            game.Frame(1);
            Assert.False(AlertController.IsInputAvailable);
            hand.Key(Key.Escape);
            game.Frame(1);
            Assert.True(AlertController.IsInputAvailable);
        }
        Assert.Equal(["closed"], calls);
    }

    [Fact]
    public void One_key_press_acts_once()
    {
        Assert.True(AlertController.IsInputAvailable);
        AlertController.ShowAlert("Title", "Text");
        game.Frame(1);
        hand.Key(Key.Escape);
        Assert.False(AlertController.IsAnyAlertOpen || AlertController.IsInputAvailable);
        game.Frame(0.6);
        Assert.True(AlertController.IsInputAvailable);

        AlertController.ShowOptionPanel("Question", "", yes => calls.Add($"{yes}"));
        AlertController.ShowAlert("In front", "", closeAction: Note("alert"));
        hand.Key(Key.Escape);
        Assert.Equal(["alert"], calls);
    }

    /// <summary>The next question uses the same panel, with the same buttons and keys.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_second_of_two_quick_answers_doesnt_answer_the_next_question(bool byKey)
    {
        void Ask(int number) => AlertController.ShowOptionPanel($"{number}", "", yes =>
        {
            calls.Add($"{number} {yes}");
            Ask(number + 1);
        });
        void Answer()
        {
            if (byKey) hand.Key(Key.Return);
            else hand.Click(Panel<OptionPanel>().okButton.Object);
        }
        Ask(1);
        game.Frames(2, 1);
        for (var i = 0; i < 3; i++) Answer();
        Assert.Equal(["1 True"], calls);
        game.Frames(2, 0.5);
        Answer();
        Assert.Equal(["1 True", "2 True"], calls);
    }

    [Fact]
    public void Return_answers_even_while_the_button_counts_down()
    {
        AlertController.ShowOptionPanel("Sure?", "", yes => calls.Add($"{yes}"), countdownTime: 3);
        game.Frames(2, 1);
        hand.Key(Key.Return);
        Assert.Equal(["True"], calls);
        game.Frame(1);
        Assert.True(AlertController.IsInputAvailable);
    }

    [Fact]
    public void The_players_own_key_closes_what_escape_closes()
    {
        QVSKeyBindings.Instance.SaveAction("Quit/Cancel", [Key.Q], null);
        AlertController.ShowOptionPanel("Question", "", yes => calls.Add($"{yes}"));
        game.Frame(1);
        hand.Key(Key.Q);
        Assert.Equal(["False"], calls);
        // But it is a letter while something is typed.
        AlertController.ShowOptionPanel("Name", "", (string name) => calls.Add(name));
        game.Frames(2, 1);
        hand.Key(Key.Q);
        hand.Type("q");
        hand.Key(Key.Return);
        Assert.Equal(["False", "q"], calls);
    }

    [Fact]
    public void Escape_skips_an_alert_that_blocks_it()
    {
        AlertController.ShowAlert(new AlertContent { Title = "Title", BlocksShortcuts = true, Closed = Note("alert") });
        AlertController.ShowOptionPanel("Question", "", yes => calls.Add($"{yes}"));
        AlertController.CloseOptionalAlert();
        Assert.Equal(["False"], calls);
        Assert.True(Panel<AlertPanel>().IsOpen());
    }

    [Fact]
    public void Notifications_come_one_after_another()
    {
        void Note(int progress) =>
            AlertController.ShowNotification(new TaskProgress(new QVTask { ProgressValue = progress }, 0));
        Note(1);
        Note(2);
        int Shown() => World.Current.FindAll<TaskProgressNotification>().Count;
        game.Frames(30, 0.1);
        Assert.Equal(1, Shown());
        // Just before its time is over: it must not leave a second time and take the next one along.
        World.Current.Find<TaskProgressNotification>()!.DismissNotification();
        game.Frames(10, 0.1);
        Assert.Equal(1, Shown());
        game.Frames(29, 0.1);
        // The second one is on its way out.
        Note(3);
        Assert.Equal(1, Shown());
        game.Frames(10, 0.1);
        Assert.Equal(1, Shown());
        game.Frames(50, 0.1);
        Assert.Equal(0, Shown());
        Assert.Empty(World.Current.FindAll<TaskProgressNotification>(includeInactive: true));
    }

    /// <summary>A player who buys a dozen things takes them in the inbox before the last one is announced.</summary>
    [Fact]
    public void Letters_whose_goods_have_already_been_taken_arent_announced()
    {
        var letters = new[] { 1, 2, 3 }.Select(static id => new QVMessage
        {
            MessageId = id, MessageType = MessageType.System, ActivityType = ActivityType.Reward,
            ActivityArgument = "vorazir:5"
        }).ToList();
        letters.ForEach(AlertController.ShowNotification);
        letters[1].ActivityType = ActivityType.RewardCollected;
        game.Frames(50, 0.1);
        Assert.Single(World.Current.FindAll<InboxNotification>());
        game.Frames(50, 0.1);
        Assert.Empty(World.Current.FindAll<InboxNotification>(includeInactive: true));
    }

    /// <summary>The victory's ribbon hangs where they come in. An earlier notification may still be leaving.</summary>
    [Theory]
    [InlineData(6, 0)]
    [InlineData(3.6, 1)]
    public void Notifications_wait_until_a_victory_is_closed(double seconds, int left)
    {
        var victory = Templates.Current.Get("Widgets/VictoryPanel").Make<VictoryPanel>();
        for (var i = 0; i < 3; i++)
        {
            AlertController.ShowNotification(new TaskProgress(new QVTask { ProgressValue = i }, 0));
            if (i == 0) victory.ShowVictory([], []);
        }
        game.Frames((int)(seconds * 10), 0.1);
        Assert.Equal(left, World.Current.FindAll<TaskProgressNotification>().Count);
        victory.Object.Destroy();
        game.Frames(10, 0.1);
        Assert.Single(World.Current.FindAll<TaskProgressNotification>());
        game.Frames(100, 0.1);
        Assert.Empty(World.Current.FindAll<TaskProgressNotification>(includeInactive: true));
    }

    /// <summary>One is pushed down while it still slides in.</summary>
    [Fact]
    public void Stacked_notifications_all_leave()
    {
        AlertController.notificationsCanStack = true;
        for (var pair = 0; pair < 2; pair++)
        {
            for (var i = 0; i < 2; i++)
                AlertController.ShowNotification(new TaskProgress(new QVTask { ProgressValue = i }, 0));
            game.Frames(10, 0.1);
        }
        var places = World.Current.FindAll<TaskProgressNotification>()
            .Select(static shown => shown.Object.AnchoredPosition.Y).Order().ToList();
        Assert.Equal(places.Distinct(), places);
        game.Frames(150, 0.1);
        Assert.Empty(World.Current.FindAll<TaskProgressNotification>(includeInactive: true));
    }

    [Fact]
    public void The_window_is_covered_for_a_change_of_scene()
    {
        Assert.Equal(0, AlertController.GetTransitionProgress());
        AlertController.ToggleTransitionScreen(true, "Loading");
        game.Frames(10, 0.1);
        Assert.Equal(1, AlertController.GetTransitionProgress());
        AlertController.TriggerQuickTransitionScreen(false, Note("uncovered"));
        game.Frames(10, 0.1);
        Assert.Equal((0f, "uncovered"), (AlertController.GetTransitionProgress(), calls.Single()));
    }

    [Fact]
    public void One_press_of_Return_answers_only_one_question()
    {
        AlertController.ShowOptionPanel("Name", "Which?", (string name) =>
        {
            calls.Add(name);
            AlertController.ShowOptionPanel("Sure?", "Really?", yes => calls.Add($"{yes}"));
        }, inputFieldPlaceholderText: "Name");
        game.Frame(1);
        hand.Type("Juno");
        hand.Key(Key.Return);
        Assert.Equal(["Juno"], calls);
        Assert.True(Panel<OptionPanel>().IsOpen());

        // The field that had the focus is hidden now: the keyboard is the question's.
        game.Frame(1);
        hand.Key(Key.Escape);
        Assert.Equal(["Juno", "False"], calls);
    }

    [Fact]
    public void An_error_takes_the_keys_from_the_field_behind_it()
    {
        var canvas = new SceneObject("Canvas").Add<Canvas>();
        var field = Templates.Current.Get("Widgets/InputField").Make<InputField>(canvas.Object);
        field.Submitted.Add(field, _ => calls.Add("sent again"));
        game.Frame();
        field.Focus();
        AlertController.ShowAlert("Error", "No such captain.", isError: true);
        game.Frame(1);
        hand.Key(Key.Return);
        hand.Key(Key.Escape);
        Assert.Empty(calls);
        Assert.False(AlertController.IsAnyAlertOpen);
    }
}
