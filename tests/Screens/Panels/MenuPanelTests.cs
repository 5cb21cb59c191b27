/*
 * Opens sample panels on a bare stage and checks how they stack, take focus, close and clean up.
 * Open goes through MenuPanelController, whose hierarchy decides which panel is focused and which
 * is the root, and the hand then clicks or presses keys as a player would. Closing has two stages:
 * isShown turns false at once, while the object lives on until its motion ends, so tests run some
 * frames before they ask whether it is gone.
 */
using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;
using Quorvane.Kit;

namespace Quorvane.Screens.Tests;

public sealed class MenuPanelTests : IDisposable
{
    private readonly TestGame game = new();
    private readonly StageScene scene = StageScene.Make();
    private readonly Hand hand;

    /// <summary>
    /// A field initialiser can't refer to another instance field, so the hand is made here, once
    /// the game exists.
    /// </summary>
    public MenuPanelTests() => hand = new Hand(game);

    public void Dispose() => game.Dispose();

    /// <summary>
    /// Duplicates are allowed by default because the tests stack several panels of this one
    /// template.
    /// </summary>
    private SamplePanel Open(bool allowDuplicate = true) =>
        MenuPanelController.OpenMenuPanel("SamplePanel", scene.Object, allowDuplicate)!.Get<SamplePanel>()!;

    [Theory]
    [InlineData("escape"), InlineData("button"), InlineData("outside")]
    public void The_upper_of_two_panels_closes_and_leaves_nothing_behind(string way)
    {
        game.Frame(1);
        // Inactive components count too, so that something merely hidden and left behind is found
        // at the end.
        var before = World.Current.FindAll<Component>(includeInactive: true).Count;
        var lower = Open();
        var inLower = World.Current.FindAll<Component>(includeInactive: true).Count;
        game.Frame(1);
        var upper = Open();
        Assert.Equal((false, true), (lower.isFocused, upper.isFocused));
        game.Frame(1);
        // Opening the panels has left events and sounds. Both lists are emptied so that what
        // follows belongs to the closing alone.
        scene.Events.Clear();
        var sounds = ((SilentSound)SoundPlayer.Current.Device).Played;
        sounds.Clear();

        if (way == "escape") hand.Key(Key.Escape);
        else if (way == "button") hand.Click(upper.closeButton!);
        else hand.Click(new Vector2(20, 20));

        Assert.Single(sounds);
        // Focus returns to the lower panel at once, without waiting for the upper one to be gone.
        Assert.Equal((true, false), (lower.isFocused, upper.isShown));
        Assert.Equal([(true, UIMenuEvent.Closed, lower)], scene.Events);
        Assert.True(upper.IsAlive() && upper.Get<OpacityGroup>()!.Alpha > 0, "It leaves in motion.");
        game.Frames(3, 0.2);
        Assert.False(upper.IsAlive());
        Assert.True(lower.isShown);
        lower.CloseMenu();
        game.Frames(3, 0.2);
        // Shows that a panel does add components; otherwise the equal counts below would prove
        // nothing.
        Assert.True(inLower > before);
        Assert.Equal(before, World.Current.FindAll<Component>(includeInactive: true)
            .Count(static c => c is not SoundSource and not SoundManager));
    }

    /// <summary>
    /// Half a second after opening, a click outside is still ignored. A second later the same click
    /// closes the panel.
    /// </summary>
    [Fact]
    public void The_second_half_of_a_double_click_does_not_close_what_the_first_has_opened()
    {
        var panel = Open();
        game.Frame(0.5);
        hand.Click(new Vector2(20, 20));
        Assert.True(panel.isShown);
        game.Frame(1);
        hand.Click(new Vector2(20, 20));
        Assert.False(panel.isShown);
    }

    /// <summary>Covering a price takes the longest way back to whoever asked.</summary>
    [Theory]
    [InlineData(true), InlineData(false)]
    public void A_question_closes_with_the_panel_that_asked(bool isPrice)
    {
        var (lower, upper) = (Open(), Open());
        // The asker sits on the title inside the upper panel, so the question has to be traced
        // from there to the panel around it.
        var asker = upper.titleText.Object.Add<Asker>();
        if (isPrice) asker.AskPrice();
        else asker.Ask();
        // With the lower panel out of the hierarchy, the question can only be closed along with
        // the upper one.
        lower.RemovedFromHierarchy();
        game.Frame(1);
        Assert.True(AlertController.IsAnyAlertOpen);
        upper.CloseMenu();
        game.Frame();
        Assert.False(AlertController.IsAnyAlertOpen);
    }

    private sealed class Asker : Component
    {
        private readonly List<bool> answers = [];

        /// <summary>
        /// No panel or object is passed. The callback is the only argument that leads back to this
        /// component, since the lambda captures it.
        /// </summary>
        public void Ask() => AlertController.ShowOptionPanel("Leave", "Are you sure?", () => answers.Add(true));

        public void AskPrice()
        {
            UserManager.Vorazir = 1000;
            CostCheck.Cover(Object, [new(CurrencyType.Gas, 10, 0), new(CurrencyType.Mineral, 10, 0)],
                () => answers.Add(true));
        }
    }

    [Fact]
    public void A_panel_cant_be_open_twice()
    {
        var first = Open();
        // Without the argument duplicates are refused, and the caller gets null instead of the
        // open panel.
        Assert.Null(MenuPanelController.OpenMenuPanel("SamplePanel", scene.Object));
        // Code that creates a panel itself goes on to fill it, and so must get one.
        var made = MenuPanelController.CreateMenuPanel("SamplePanel", scene.Object)!.Get<SamplePanel>()!;
        // A created panel takes the focus before it is shown.
        Assert.Equal((true, false), (made.isFocused, made.isShown));
        // This switch, unlike the rule about duplicates, stops CreateMenuPanel as well.
        MenuPanelController.AllowMenuPanelOpening = false;
        Assert.Null(MenuPanelController.CreateMenuPanel("SamplePanel", scene.Object));
        Assert.Equal(2, UIHierarchyController.NumberOfElementsInHierarchy());
        // The first panel is destroyed without being closed. The hierarchy must drop it all the
        // same and make the other one the root.
        first.Object.Destroy();
        Assert.Same(made, MenuPanelController.GetRootMenuPanel());
    }

    [Fact]
    public void The_close_button_of_a_panel_with_a_way_back_closes_all()
    {
        var (root, middle, top) = (Open(), Open(), Open());
        // The root closes without motion, so both panels can be checked right after the click,
        // with no frame between.
        root.animationMode = MenuPanel.AnimationMode.Instant;
        middle.ToggleBackButton(true);
        top.ToggleBackButton(true);
        game.Frame(1);
        // The back button leaves only the top panel, while the close button below takes the root
        // along.
        hand.Click(top.backButton!);
        Assert.Equal((true, true, false), (root.isShown, middle.isShown, top.isShown));
        game.Frame(1);
        hand.Click(middle.closeButton!);
        Assert.Equal((false, false), (root.IsAlive(), middle.IsAlive()));
        Assert.False(MenuPanelController.IsMenuPanelOpen);
    }

    [Fact]
    public void A_late_reply_to_a_closed_panel_does_nothing()
    {
        var panel = Open();
        // The handler is tied to the panel's object. Once that is gone, a reply must not run the
        // callback, which would fail the test, but mark the handler as invalidated.
        var handler =
            new QVSDownloadCompletionHandler(panel.Object, (_, _, _, _) => Assert.Fail("The panel is closed."));
        panel.CloseMenu();
        game.Frames(3, 0.3);
        handler.Invoke(null);
        Assert.Equal(CompletionHandler.State.Invalidated, handler.CurrentState);
    }

    [Fact]
    public void One_tab_is_shown_at_a_time()
    {
        var panel = Open();
        var states = new List<(bool, int)>();
        panel.tabStateChangedDelegate = (shown, index) => states.Add((shown, index));
        game.Frame(1);
        hand.Click(panel.tabButtons[1]);
        // All tabs are hidden in order before the chosen one is shown, so two are never visible
        // together: 0 off, 1 off, 1 on.
        Assert.Equal([(false, 0), (false, 1), (true, 1)], states);
        Assert.Equal((false, true), (panel.tabPanels[0].Active, panel.tabPanels[1].Active));
        // An index past the last tab is reported and leaves no tab selected, which -1 stands for.
        panel.ShowTab(2);
        game.ExpectError("TabIndex is greater");
        Assert.Equal(-1, panel.currentTab);
    }

    [Fact]
    public void Checks_that_scenes_make_in_every_frame_allocate_nothing()
    {
        Open();
        Open();
        static int Ask() =>
            (MenuPanelController.IsMenuPanelOpen ? 1 : 0) + (MenuPanelController.IsCameraPlayerInputAllowed ? 1 : 0)
                + (MenuPanelController.ShouldHideInventory ? 1 : 0) + (AlertController.IsInputAvailable ? 1 : 0);
        // The first call pays for what is set up only once, so that the measured one shows the
        // cost of every later frame.
        Ask();
        Assert.Equal(0, Memory.AllocatedBy(() => Ask()));
    }

    [Fact]
    public void A_closing_panel_lets_taps_through()
    {
        var (lower, upper) = (Open(), Open());
        game.Frame(1);
        upper.CloseMenu();
        // After 0.01 seconds the upper panel is still fading above the tab, but it must no longer
        // catch the click.
        game.Frame(0.01);
        hand.Click(lower.tabButtons[1]);
        Assert.Equal(1, lower.currentTab);
    }

    [Fact]
    public void An_instant_panel_counts_as_open_and_stays_where_its_template_puts_it()
    {
        // Created rather than opened, so that the mode and the position are set before ShowMenu.
        // Open would have shown it already.
        var panel = MenuPanelController.CreateMenuPanel("SamplePanel", scene.Object)!.Get<SamplePanel>()!;
        panel.animationMode = MenuPanel.AnimationMode.Instant;
        panel.Object.AnchoredPosition = new Vector2(30, 20);
        panel.ShowMenu();
        game.Frames(3);
        Assert.True(panel.HasOpened);
        Assert.Equal(new Vector2(30, 20), panel.Object.AnchoredPosition);
    }
}
