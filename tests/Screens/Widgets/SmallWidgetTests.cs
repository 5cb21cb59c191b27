using System.Numerics;
using Quorvane.Engine;
using Quorvane.Screens;

namespace Quorvane.Tests;

public sealed class SmallWidgetTests : ListFixture
{
    private readonly List<string> calls = [];

    private T Thing<T>(float width = 50, float height = 20) where T : Component, new()
    {
        var thing = new SceneObject(typeof(T).Name, canvas) { Size = new Vector2(width, height) };
        thing.Add<Image>();
        return thing.Add<T>();
    }

    [Fact]
    public void When_a_tab_is_removed_its_neighbour_takes_over()
    {
        var tabs = new TabPanelController
        {
            tabButtons = [.. Enumerable.Range(0, 3).Select(_ => Thing<Button>())],
            tabContent = [.. Enumerable.Range(0, 3).Select(i => new SceneObject($"{i}", canvas))],
        };
        canvas.Add(tabs);
        tabs.ChangeTab(1);
        game.Frame();
        Assert.Equal([false, true, false], tabs.tabContent.Select(static c => c.Active));
        tabs.DisableTab(1);
        Assert.Equal((0, false), (tabs.SelectedTab, tabs.tabButtons[1].Object.Active));
        tabs.DisableTab(0);
        Assert.Equal(1, tabs.SelectedTab);
        tabs.EnableTab(3);
        game.ExpectError("TabOutOfBounds: Tried to enable tab at index 3 when TabCount is 3");
    }

    /// <summary>This is how a list marks what was chosen.</summary>
    [Fact]
    public void A_button_without_tints_leaves_the_colours_of_others_alone()
    {
        var button = Thing<MultiGraphicButton>();
        var rim = new SceneObject("rim", button.Object).Add<Image>();
        button.Clicked.Add(button, () => (rim.Color, button.Interactable) = (Color.Black, false));
        hand.Click(button.Object);
        game.Frames(20);
        Assert.Equal(Color.Black, rim.Color);
    }

    private PageViewScript Pages(int count)
    {
        var view = Area<PageViewScript>(300, 100, vertical: false);
        var grid = view.ContentObject.Add<Tiles>();
        (grid.CellSize, grid.Gap, grid.Constraint) =
            (new Vector2(300, 100), new Vector2(20, 0), GridConstraint.FixedRows);
        for (var i = 0; i < count; i++) new SceneObject("page", view.ContentObject).Add<Image>();
        view.onPageViewChangedDelegate = p => calls.Add($"view {p}");
        view.OnEndDragDelegate = () => calls.Add("end");
        return view;
    }

    /// <summary>The page before a drag, the content's place after it, and the page that this leads to.</summary>
    [Theory]
    [InlineData(0, -110, 1)]
    [InlineData(0, -90, 0)]
    [InlineData(1, -210, 1)]
    [InlineData(1, -190, 0)]
    [InlineData(6, -1920, 6)]
    [InlineData(6, -2010, 6)]
    [InlineData(6, -2030, 7)]
    public void A_third_of_a_page_turns_it(int from, float to, int page)
    {
        var view = Pages(9);
        view.ScrollToPage(from + 1, false, 0);
        view.Handle(PointerKind.BeginDrag, new PointerEvent());
        view.ContentObject.AnchoredPosition = new Vector2(to, 0);
        Assert.Equal(page, view.ComputeCurrentPageIndex());
        view.Handle(PointerKind.EndDrag, new PointerEvent());
        game.Frames(20);
        Assert.Equal(-320 * page, view.ContentObject.AnchoredPosition.X);
    }

    [Fact]
    public void A_page_opens_at_once()
    {
        var view = Pages(4);
        view.ScrollToPage(3, false, 0);
        Assert.Equal(-640, view.ContentObject.AnchoredPosition.X);
        Assert.Equal(["end", "view 2"], calls);
    }

    [Fact]
    public void Trees_can_be_walked_depth_first_and_breadth_first()
    {
        var (root, a, b, c) =
            (new ExampleNode("root"), new ExampleNode("A"), new ExampleNode("B"), new ExampleNode("C"));
        root.AddChild(a);
        root.AddChild(b);
        a.AddChild(c);
        root.TraverseDFS(n => calls.Add(n.Title));
        Assert.Equal(["root", "A", "C", "B"], calls);
        calls.Clear();
        c.depth = 9;
        root.TraverseBFS(n => calls.Add(n.Title + n.depth));
        Assert.Equal(["root0", "A1", "B1", "C2"], calls);
        Assert.Same(a, c.parent);
    }

    [Fact]
    public void Loading_texts_grow_and_start_again()
    {
        var label = Thing<Label>();
        var loading = new LoadingText { loadingText = label, preLoadingText = "Wait" };
        label.Object.Add(loading);
        var shown = new List<string>();
        for (var i = 0; i < 5; i++)
        {
            shown.Add(label.Text);
            game.Frames(2, 0.25);
        }
        Assert.Equal(["Wait", "Wait.", "Wait..", "Wait...", "Wait"], shown);
        loading.SetPrimaryTextAndAnimateText("Ready", []);
        game.Frames(6, 0.25);
        Assert.Equal("Ready", label.Text);

        var dots = new GSAnimateText { TextComp = Thing<Label>() };
        canvas.Add(dots);
        dots.TextComp.Text = "Search";
        dots.StartAnimate();
        game.Frames(6, 0.25);
        Assert.Equal("Search.", dots.TextComp.Text);
    }

    [Fact]
    public void Letters_shrink_before_the_text_is_cut()
    {
        var sign = new SceneObject("sign") { Size = new Vector2(100, 20) };
        sign.Add<Image>();
        var label = new SceneObject("text", sign).Add<Label>();
        label.Size = 40;
        label.Text = "Hangar seven";
        var fit = label.Object.Add<QVSTextMeshFit>();
        fit.minFontSize = 4;
        fit.RefreshTextSize();
        Assert.InRange(label.Size, 4, 39);
        Assert.Equal("Hangar seven", label.Text);
        fit.minFontSize = 30;
        fit.RefreshTextSize();
        Assert.Equal(30, label.Size);
        Assert.EndsWith("...", label.Text);
        Assert.InRange(fit.width, 1, 90);
        label.Text = "Hi";
        game.Frame();
        Assert.Equal((40f, "Hi"), (label.Size, label.Text));
    }

    [Fact]
    public void A_drop_down_menu_opens_closes_and_chooses()
    {
        var area = Area<ScrollArea>(100, 100);
        area.ContentObject.Add<Column>();
        var menu = new DropdownMenu
        {
            dropdownListContainer = area.ContentObject, numberOfCellsDelegate = static () => 3,
            titleAtIndexDelegate = static i => $"choice {i}", cellClickedDelegate = i => calls.Add($"{i}"),
            dropdownCellTemplate = TemplateOf("<Image component=\"DropdownMenuCell\" with=\"Button\" click=\"CellClicked\" width=\"80\" height=\"20\"><Label field=\"buttonText\" /></Image>"),
        };
        area.Object.Add(menu);
        game.Frame();
        Assert.False(area.Object.Active);
        menu.OpenPanel(new Vector3(200, 150, 0), default, 0, 0);
        game.Frame();
        menu.OpenPanel(default, default, 0, 0);
        game.Frames(10);
        Assert.Equal(1, area.Get<OpacityGroup>()!.Alpha);
        hand.Click(area.ContentObject.Children[1]);
        Assert.Equal(["1"], calls);
        menu.OpenPanel(default, default, 0, 0);
        game.Frames(10);
        Assert.False(area.Object.Active);
    }

    [Fact]
    public void A_button_tints_everything_in_it_except_tagged_objects()
    {
        var button = Thing<MultiGraphicButton>();
        button.PressedColor = new Color(0.5f, 0.5f, 0.5f);
        var (icon, kept) =
            (new SceneObject("icon", button.Object).Add<Image>(), new SceneObject("kept", button.Object).Add<Image>());
        (icon.Color, kept.Object.Tag) = (new Color(1, 0, 0), MultiGraphicButton.IgnoreTag);
        icon.CatchesPointer = kept.CatchesPointer = false;
        game.Frame();
        hand.Press(Kit.Hand.Middle(button.Object));
        game.Frames(20);
        Assert.Equal((new Color(0.5f, 0, 0), Color.White), (icon.Color, kept.Color));
        hand.Release();
        game.Frames(20);
        Assert.Equal(new Color(1, 0, 0), icon.Color);
        button.Object.Tag = MultiGraphicButton.IgnoreEventTag;
        hand.Press(Kit.Hand.Middle(button.Object));
        game.Frames(20);
        Assert.Equal((Color.White, new Color(1, 0, 0)), (button.Get<Image>()!.Color, icon.Color));
    }

    [Theory]
    [InlineData(0, 0, -50, 0)]
    [InlineData(0, 0, 50, 1)]
    [InlineData(0, 50, 0, 0.5f)]
    [InlineData(90, -50, 0, 0)]
    [InlineData(90, 50, 0, 1)]
    public void A_gradient_runs_along_its_angle(float angle, float x, float y, float share)
    {
        var effect =
            new UIGradientBasic { m_angle = angle, m_color1 = new Color(1, 0.5f, 0), m_color2 = new Color(0, 0.5f, 1) };
        Vertex[] corner = [new() { X = x, Y = y, Color = Color32.White }];
        effect.ModifyMesh(corner, new Rect(-50, -50, 100, 100));
        Assert.Equal(new Color(share, 0.5f, 1 - share).To32(), corner[0].Color);
    }

    [Theory]
    [InlineData(12, 0, "12/~", false)]
    [InlineData(20, 20, "20/20", true)]
    [InlineData(19, 20, "19/20", false)]
    public void The_length_of_a_text_is_counted(int length, int limit, string text, bool isFull)
    {
        var counter =
            new TextLengthIndicator { inputField = new InputField { Limit = limit }, lengthLabelText = Thing<Label>() };
        counter.inputField.Text = new string('a', length);
        canvas.Add(counter);
        game.Frame();
        Assert.Equal((text, isFull),
            (counter.lengthLabelText.Text, counter.lengthLabelText.Color == counter.limitColor));
    }

    [Fact]
    public void Small_windows_hide_what_has_no_room()
    {
        var check = Thing<ScreenSpaceChecker>();
        (check.checkWidth, check.minScreenWidth) = (true, 400);
        check.CheckScreen();
        Assert.False(check.Object.Active);
        (game.Window.Width, game.Window.Height) = (401, 300);
        game.Frame();
        Assert.True(check.Object.Active);
    }

    [Fact]
    public void The_platform_decides_what_is_shown()
    {
        var state = Thing<PlatformState>();
        Assert.False(state.Object.Active);
        state.SetStateForPlatform(PlatformState.Current, true);
        state.ApplyChanges();
        Assert.True(state.Object.Active);
        state.SetStateForPlatform(PlatformState.Current, false);
        state.SetDefaultState(true);
        Assert.False(state.GetStateForCurrentPlatform());
    }
}
