using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens.Tests;

/// <summary>Panels show that they are waiting, and claim nothing that they don't know.</summary>
public sealed class WaitingPanelTests : IDisposable
{
    private readonly HomeGame home = new();

    public void Dispose() => home.Dispose();

    private static WaitSign Sign => World.Current.Find<WaitSign>()!;

    [Fact]
    public void A_leaderboard_waits_while_the_connection_is_lost_and_fills_when_it_is_back()
    {
        home.Server.Trouble = static path => IsQuestion(path) ? new Trouble(IsCutOff: true) : null;
        LadderMenuPanel.Open(LadderMenuTab.TopCaptains);
        var panel = World.Current.Find<LadderMenuPanel>()!;
        home.Game.Until(static () => ServerCall.AskedAgain > 0);
        home.Game.Frames(60);
        Assert.Equal((true, false, 1f, Markup.Red),
            (panel.nobody.spinner.ActiveInScene, panel.nobody.words.ActiveInScene, Sign.Get<Image>()!.Alpha,
                Sign.Get<Image>()!.Color));
        home.Server.Trouble = static _ => null;
        home.Game.Until(() => !panel.nobody.Object.Active);
        home.Settle();
        Assert.NotNull(World.Current.Find<TopCaptainsMenuItem>());
        Assert.Equal(0, Sign.Get<Image>()!.Alpha);
    }

    [Fact]
    public void A_list_that_cant_be_loaded_says_why()
    {
        UserManager.Instance.ClearData();
        MessageManager.Instance.ClearAllMessages();
        home.SkipComparison();
        home.Server.Trouble = static path => IsQuestion(path) ? new Trouble(Status: 502) : null;
        foreach (var open in (Action[])
            [
                static () => LadderMenuPanel.Open(LadderMenuTab.TopAlliances),
                static () => LadderMenuPanel.Open(LadderMenuTab.Starlog),
                static () => OpenPanel("AllianceSearchMenuPanel"), static () => OpenPanel("FriendsMenuPanel"),
                static () => OpenPanel("ChatMenuPanel"),
            ])
        {
            open();
            home.Settle();
            var sentence = World.Current.FindAll<EmptyList>().Last(static list => list.Object.ActiveInScene);
            Assert.Equal((false, QVServerMessage.Unknown), (sentence.spinner.ActiveInScene, sentence.text.Text));
            MenuPanelController.CloseAllMenuPanels();
            home.Settle();
        }

        static void OpenPanel(string panel) => GameController.CurrentUIManager!.OpenMenuPanel(panel);
    }

    [Fact]
    public void A_search_for_somebody_to_block_says_nobody_was_found_only_after_the_answer()
    {
        MenuPanelController.Open<ChatMenuPanel>(static chat => chat.SetCurrentTab(ChatMenuTab.Settings));
        var tab = World.Current.Find<SettingChatTab>()!;
        Assert.Equal("You haven't blocked anybody.", tab.nobody.text.Text);
        var answer = new TaskCompletionSource();
        home.Server.Trouble = path => IsQuestion(path) ? new Trouble(Until: answer.Task) : null;
        tab.searchBlockedUserInputField.Text = "Nemo";
        tab.OnSearchBlockedUserInputComplete();
        home.Game.Until(() => home.Server.Held > 0);
        Assert.Equal((true, false), (tab.nobody.spinner.ActiveInScene, tab.nobody.words.ActiveInScene));
        answer.SetResult();
        home.Settle();
        Assert.Equal((true, "Nobody has this name."), (tab.nobody.words.ActiveInScene, tab.nobody.text.Text));
    }

    [Fact]
    public void The_answer_to_an_older_search_is_of_no_use()
    {
        var first = new TaskCompletionSource();
        GameController.CurrentUIManager!.OpenMenuPanel("AllianceSearchMenuPanel");
        home.Settle();
        var panel = World.Current.Find<AllianceSearchMenuPanel>()!;
        home.Server.Trouble = path => IsQuestion(path) ? new Trouble(Until: first.Task) : null;
        Search("Night");
        home.Game.Until(() => home.Server.Held == 1);
        home.Server.Trouble = static _ => null;
        Search("Kettle");
        home.Game.Until(static () => Names().Any());
        first.SetResult();
        home.Settle();
        Assert.Equal(["Leaky Kettle"], Names());

        void Search(string name)
        {
            panel.allianceMenuSearchTextField.Text = name;
            panel.SearchAlliances();
        }

        static IEnumerable<string> Names() => World.Current.FindAll<AllianceMenuSearchResultsSelection>()
            .Where(static row => row.Object.ActiveInScene)
            .Select(static row => row.cellData.modelData.Fleet.AllianceName);
    }

    private static bool IsQuestion(string path) =>
        path.Contains("/List", StringComparison.Ordinal) || path.Contains("/Search", StringComparison.Ordinal);
}
