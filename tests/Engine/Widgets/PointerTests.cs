using System.Numerics;
using Quorvane.Engine;
using Quorvane.Kit;

namespace Quorvane.Tests;

public sealed class PointerTests : IDisposable
{
    private readonly TestGame game = new(400, 300);
    private readonly Hand hand;
    private readonly SceneObject canvas = new("canvas");
    private readonly List<string> calls = [];

    public PointerTests()
    {
        hand = new Hand(game);
        canvas.Add<Canvas>();
    }

    public void Dispose() => game.Dispose();

    private SceneObject Block(string name, SceneObject parent, float x, float y, float size, params PointerKind[] kinds)
    {
        var thing = new SceneObject(name, parent) { AnchoredPosition = new(x, y), SizeDelta = new(size, size) };
        thing.Add<Image>();
        var events = thing.Add<PointerEvents>();
        foreach (var kind in kinds) events.On(kind).Add(thing, _ => calls.Add($"{name} {kind}"));
        return thing;
    }

    private string Taken()
    {
        var text = string.Join(", ", calls);
        calls.Clear();
        return text;
    }

    [Fact]
    public void A_drag_ends_even_for_an_object_that_was_hidden_on_the_way()
    {
        var card = Block("card", canvas, 0, 0, 50, PointerKind.BeginDrag, PointerKind.Drag, PointerKind.EndDrag);
        hand.Press(Hand.Middle(card));
        hand.MoveTo(Hand.Middle(card) + new Vector2(0, 20));
        card.Active = false;
        hand.MoveTo(Hand.Middle(card) + new Vector2(0, 40));
        hand.Release();
        Assert.Equal("card BeginDrag, card Drag, card EndDrag", Taken());
    }

    [Fact]
    public void An_object_keeps_from_its_ancestors_only_the_events_that_it_handles()
    {
        var list = Block("list", canvas, 0, 0, 200, PointerKind.BeginDrag, PointerKind.Drag, PointerKind.EndDrag,
            PointerKind.Click, PointerKind.Scroll);
        var cell = Block("cell", list, 0, 0, 50, PointerKind.Down, PointerKind.Up, PointerKind.Click);

        hand.Click(cell);
        Assert.Equal("cell Down, cell Up, cell Click", Taken());
        hand.Drag(new(200, 150), new(200, 190), 2);
        Assert.Equal("cell Down, list BeginDrag, list Drag, list Drag, cell Up, list EndDrag", Taken());
        hand.Scroll(Hand.Middle(cell), 1);
        Assert.Equal("list Scroll", Taken());
    }

    [Fact]
    public void A_release_goes_to_the_pressed_object_and_a_click_needs_both_on_one_object()
    {
        Block("a", canvas, -50, 0, 40, PointerKind.Down, PointerKind.Up, PointerKind.Click, PointerKind.Enter,
            PointerKind.Exit);
        Block("b", canvas, 50, 0, 40, PointerKind.Up, PointerKind.Click);
        hand.Press(new(150, 150));
        hand.MoveTo(new(250, 150));
        hand.Release();
        Assert.Equal("a Enter, a Down, a Exit, a Up", Taken());
    }

    [Fact]
    public void A_click_hits_what_the_player_sees_in_front()
    {
        var back = Block("back", canvas, 0, 0, 100, PointerKind.Click);
        var front = Block("front", canvas, 0, 0, 50, PointerKind.Click);
        hand.Click(back);
        Assert.Equal("front Click", Taken());
        front.Add<OpacityGroup>().CatchesPointer = false;
        game.Frames(2, 0.5);
        hand.Click(back);
        Assert.Equal("back Click", Taken());
        back.Get<Image>()!.Alpha = 0;
        hand.Click(back);
        Assert.Equal("back Click", Taken());
        back.Add<Mask>();
        Block("outside", back, 80, 0, 40, PointerKind.Click);
        hand.Click(new Vector2(280, 150));
        Assert.Equal("", Taken());
    }

    [Fact]
    public void A_click_hits_widgets_before_the_world_and_nearer_things_first()
    {
        new SceneObject("eye") { LocalPosition = new(0, 0, -100) }.Add<Camera>();
        foreach (var (name, depth) in new[] { ("near", -1f), ("far", 0f) })
        {
            var room = new SceneObject(name)
            {
                LocalPosition = new(100, 0, depth), SizeDelta = new(20, 20), LocalScale = new(-1, 1, 1)
            };
            room.Add<BoxCollider>();
            room.Add<PointerEvents>().On(PointerKind.Click).Add(room, _ => calls.Add(name));
        }
        hand.Click(new Vector2(300, 150));
        Assert.Equal("near", Taken());
        World.Current.Find<BoxCollider>()!.Enabled = false;
        game.Frames(2, 0.5);
        hand.Click(new Vector2(300, 150));
        Assert.Equal("far", Taken());
        Block("widget", canvas, 100, 0, 10, PointerKind.Click);
        game.Frames(2, 0.5);
        hand.Click(new Vector2(300, 150));
        Assert.Equal("widget Click", Taken());
    }

    /// <summary>A double click on a price must not also press what flies past behind the shop.</summary>
    [Fact]
    public void A_quick_second_tap_doesnt_reach_the_world_behind_a_closed_panel()
    {
        new SceneObject("eye") { LocalPosition = new(0, 0, -100) }.Add<Camera>();
        var room = new SceneObject("room") { LocalPosition = new(100, 0, 0), SizeDelta = new(20, 20) };
        room.Add<BoxCollider>();
        room.Add<PointerEvents>().On(PointerKind.Click).Add(room, _ => calls.Add("room"));
        var panel = Block("panel", canvas, 100, 0, 10, PointerKind.Click);
        panel.Get<PointerEvents>()!.On(PointerKind.Click).Add(panel, _ => panel.Active = false);
        for (var tap = 0; tap < 2; tap++) hand.Click(new Vector2(300, 150));
        Assert.Equal("panel Click", Taken());
        game.Frames(2, 0.5);
        for (var tap = 0; tap < 2; tap++) hand.Click(new Vector2(300, 150));
        Assert.Equal("room, room", Taken());
    }

    private SceneObject Figure(string name, float x, float depth = 0)
    {
        if (World.Current.Find<Camera>() == null)
            new SceneObject("eye") { LocalPosition = new(0, 0, -100) }.Add<Camera>();
        var thing = new SceneObject(name) { LocalPosition = new(x, 0, depth), SizeDelta = new(20, 20) };
        thing.Add<BoxCollider>();
        thing.Add<PointerEvents>().On(PointerKind.Click).Add(thing, _ => calls.Add(name));
        return thing;
    }

    /// <summary>Nobody lets go in the instant of the press.</summary>
    [Theory]
    [InlineData("stays", "walker")]
    [InlineData("slips", "walker")]
    [InlineData("leaves", "")]
    [InlineData("meets a panel", "")]
    [InlineData("meets nobody", "")]
    public void A_press_counts_for_a_figure_that_walks_on_under_it(string pointer, string clicked)
    {
        Figure("room", 0, depth: 1);
        var walker = Figure("walker", 0);
        hand.Press(new(200, 150));
        walker.LocalPosition = new(30, 0, 0);
        if (pointer == "slips") hand.MoveTo(new(197, 153));
        else if (pointer == "leaves") hand.MoveTo(new(192, 150));
        else if (pointer == "meets a panel") Block("panel", canvas, 0, 0, 40, PointerKind.Click);
        else if (pointer == "meets nobody") walker.Active = false;
        game.Frame();
        hand.Release();
        Assert.Equal(clicked, Taken());
    }

    /// <summary>
    /// The first tap has moved the view, or the figures walk. A key pressed in between is a new decision.
    /// </summary>
    [Theory]
    [InlineData(0, false, "star")]
    [InlineData(0.5, false, "star, space")]
    [InlineData(0, true, "star, space")]
    public void A_quick_second_tap_doesnt_reach_a_figure_that_the_first_didnt_hit(double pause, bool hasKey,
        string clicked)
    {
        var star = Figure("star", 0);
        Figure("space", 0, depth: 1);
        hand.Click(new Vector2(200, 150));
        star.LocalPosition = new(50, 0, 0);
        game.Frames(2, pause);
        if (hasKey) hand.Key(Key.Alpha2);
        hand.Click(new Vector2(200, 150));
        Assert.Equal(clicked, Taken());
    }

    /// <summary>A figure drawn to one side is hit where it is seen.</summary>
    [Theory]
    [InlineData(191, "left")]
    [InlineData(206, "right")]
    [InlineData(213, "right")]
    public void Of_two_overlapping_figures_the_one_nearer_to_the_pointer_is_clicked(float x, string clicked)
    {
        Figure("left", 0);
        Figure("right", 0).DrawOffset.Place = new(5, 0);
        Figure("room", 0, depth: 1).SizeDelta = new(100, 100);
        hand.Click(new Vector2(x, 150));
        Assert.Equal(clicked, Taken());
    }

    /// <summary>Where everything is drawn larger, a hand slips by more pixels.</summary>
    [Theory]
    [InlineData(400, 300, 5, 7)]
    [InlineData(1280, 720, 7, 9)]
    [InlineData(3840, 2160, 19, 21)]
    public void A_slip_of_the_hand_isnt_a_drag(int width, int height, int slip, int drag)
    {
        (game.Window.Width, game.Window.Height) = (width, height);
        var card = Block("card", canvas, 0, 0, 100, PointerKind.Click, PointerKind.BeginDrag);
        game.Frame();
        foreach (var way in (int[])[slip, drag])
        {
            hand.Press(Hand.Middle(card));
            hand.MoveTo(Hand.Middle(card) + new Vector2(way, 0));
            hand.Release();
        }
        Assert.Equal("card Click, card BeginDrag", Taken());
    }

    [Fact]
    public void A_click_counts_even_if_the_pointer_moves_on_during_a_slow_frame()
    {
        var card = Block("card", canvas, 0, 0, 100, PointerKind.Click, PointerKind.BeginDrag);
        Figure("room", 90);
        foreach (var thing in (Vector2[])[Hand.Middle(card), new(290, 150)])
        {
            hand.Press(thing);
            hand.ReleaseAndMoveTo(thing + new Vector2(70, 60));
        }
        Assert.Equal("card Click, room", Taken());
    }

    /// <summary>A player who undoes a wrong choice doesn't wait longer than need be.</summary>
    [Theory]
    [InlineData(0.35, "True True")]
    [InlineData(0.42, "False False")]
    public void Two_taps_count_as_a_double_click_only_in_quick_succession(double pause, string isQuickAndDouble)
    {
        var (card, clicks) = (Block("card", canvas, 0, 0, 100, PointerKind.Click), "");
        card.Get<PointerEvents>()!.On(PointerKind.Click).Add(card, tap => clicks = $"{tap.IsQuick} {tap.IsDouble}");
        hand.Click(card);
        game.Frame();
        game.Frame(pause);
        hand.Click(card);
        Assert.Equal(isQuickAndDouble, clicks);
    }

    [Fact]
    public void A_handler_that_throws_stops_nothing()
    {
        var block = Block("a", canvas, 0, 0, 40, PointerKind.Down, PointerKind.Click);
        block.Get<PointerEvents>()!.On(PointerKind.Down)
            .Add(block, _ => throw new InvalidOperationException("bad handler"));
        hand.Click(block);
        game.ExpectError("bad handler");
        Assert.Equal("a Down, a Click", Taken());
    }

    /// <summary>Half a second between two taps makes them two decisions.</summary>
    [Fact]
    public void A_quick_second_tap_doesnt_press_what_the_first_has_opened()
    {
        var opener = Block("opener", canvas, 0, 0, 60, PointerKind.Click);
        SceneObject? question = null;
        opener.Get<PointerEvents>()!.On(PointerKind.Click)
            .Add(opener, _ => question ??= Block("yes", canvas, 0, 0, 60, PointerKind.Click));
        for (var tap = 0; tap < 3; tap++)
        {
            hand.Click(Hand.Middle(opener) + new Vector2(tap * 3, 0));
            game.Frame(0.1);
        }
        Assert.Equal("opener Click", Taken());
        // It has been there for a while, though the finger never rests.
        game.Frame(0.1);
        hand.Click(opener);
        Assert.Equal("yes Click", Taken());

        question!.Destroy();
        hand.Click(opener);
        Assert.Equal("", Taken());
        game.Frames(2, 0.5);
        hand.Click(opener);
        Assert.Equal("opener Click", Taken());
    }

    [Theory]
    [InlineData(false, "opener Click, yes Click")]
    [InlineData(true, "opener Click")]
    public void The_second_half_of_a_slow_double_click_spends_nothing(bool pays, string pressed)
    {
        var opener = Block("opener", canvas, 0, 0, 60, PointerKind.Click);
        opener.Get<PointerEvents>()!.On(PointerKind.Click)
            .Add(opener, _ => Block("yes", canvas, 0, 0, 60, PointerKind.Click).Add<Button>().Pays = pays);
        hand.Click(opener);
        game.Frame();
        game.Frame(0.43);
        hand.Click(opener);
        Assert.Equal(pressed, Taken());
    }

    [Fact]
    public void A_quick_second_tap_doesnt_press_a_panel_that_was_slow_to_open()
    {
        var opener = Block("opener", canvas, 0, 0, 60, PointerKind.Click);
        opener.Get<PointerEvents>()!.On(PointerKind.Click).Add(opener, _ =>
        {
            game.Clock.Pass(1);
            Block("yes", canvas, 0, 0, 60, PointerKind.Click);
        });
        hand.Click(opener);
        hand.Click(opener);
        Assert.Equal("opener Click", Taken());
    }

    /// <summary>Opening a scene takes such a frame: a press during it is read only once the scene is there.</summary>
    [Fact]
    public void A_second_tap_during_a_long_frame_doesnt_press_what_that_frame_has_opened()
    {
        var opener = Block("opener", canvas, 0, 0, 60, PointerKind.Click);
        hand.Click(opener);
        game.Frame();
        Block("next", canvas, 0, 0, 60, PointerKind.Click);
        game.Clock.Pass(1);
        hand.Click(opener);
        Assert.Equal("opener Click", Taken());
        game.Frames(2, 0.5);
        hand.Click(opener);
        Assert.Equal("next Click", Taken());
    }

    [Theory]
    [InlineData("Equip", "Remove", 1)]
    [InlineData("FREE", "500", 1)]
    [InlineData("Build 1 for 500", "Build 2 for 1,000", 2)]
    [InlineData("Common", "Rare", 2, true)]
    [InlineData("Items", "Items", 1, false, true)]
    public void A_quick_second_tap_doesnt_press_a_button_that_does_something_else_now(string before, string after,
        int presses, bool saysState = false, bool isSwitch = false)
    {
        var button = new SceneObject("button", canvas) { SizeDelta = new(60, 30) };
        button.Add<Image>();
        (button.Add<Button>().SaysState, button.Get<Button>()!.IsSwitch) = (saysState, isSwitch);
        var label = new SceneObject("label", button).Add<Label>();
        label.Text = before;
        var pressed = 0;
        button.Get<Button>()!.Clicked.Add(button, () => (pressed, label.Text) = (pressed + 1, after));
        hand.Click(button);
        hand.Click(button);
        Assert.Equal(presses, pressed);
    }

    [Fact]
    public void A_double_click_ticks_a_box()
    {
        var box = new SceneObject("box", canvas) { SizeDelta = new(20, 20) };
        box.Add<Image>();
        box.Add<Toggle>();
        for (var tap = 0; tap < 2; tap++) hand.Click(box);
        Assert.True(box.Get<Toggle>()!.IsOn);
        game.Frames(2, 0.5);
        hand.Click(box);
        Assert.False(box.Get<Toggle>()!.IsOn);
    }

    /// <summary>A search does so: its field opens with the first click.</summary>
    [Fact]
    public void A_double_click_leaves_the_focus_where_its_first_click_put_it()
    {
        var (opener, field) = (Block("opener", canvas, 0, 0, 40, PointerKind.Click),
            Block("field", canvas, 100, 0, 40, PointerKind.Select));
        opener.Get<PointerEvents>()!.On(PointerKind.Click).Add(opener, _ => PointerRouter.Current.Selected = field);
        for (var tap = 0; tap < 2; tap++) hand.Click(opener);
        Assert.Equal(field, PointerRouter.Current.Selected);
        game.Frames(2, 0.5);
        hand.Press(Hand.Middle(opener));
        Assert.Null(PointerRouter.Current.Selected);
    }

    private sealed class Filled : Component, IHasSubject
    {
        public object? Subject { get; set; }
    }

    /// <summary>Rows are rebuilt after each press, as in many lists.</summary>
    [Theory]
    [InlineData(false, "missile missile")]
    [InlineData(true, "missile")]
    public void A_quick_second_tap_is_for_the_same_row_only(bool movesUp, string pressed)
    {
        var list = new SceneObject("list", canvas) { SizeDelta = new(100, 100) };
        var rows = new List<string> { "missile", "rocket" };
        void Fill()
        {
            list.DestroyChildren();
            for (var i = 0; i < rows.Count; i++)
            {
                var (name, row) = (rows[i],
                    new SceneObject($"row {i}", list) { AnchoredPosition = new(0, -30 * i), SizeDelta = new(80, 28) });
                row.Add<Image>();
                row.Add<Filled>().Subject = name;
                row.Add<Button>().Clicked.Add(row, () =>
                {
                    calls.Add(name);
                    if (movesUp) rows.Remove(name);
                    Fill();
                });
            }
        }
        Fill();
        for (var tap = 0; tap < 2; tap++) hand.Click(new Vector2(200, 150));
        Assert.Equal(pressed, string.Join(' ', calls));
    }

    /// <summary>The list changes while a finger is on the first row, close to the second.</summary>
    [Theory]
    [InlineData("missile", "missile Click")]
    [InlineData("rocket", "")]
    public void A_row_that_slides_under_a_held_finger_is_not_tapped(string then, string pressed)
    {
        var rows = new List<Filled>();
        foreach (var name in (string[])["missile", "rocket"])
        {
            var row = Block(name, canvas, 0, -40 * rows.Count, 40, PointerKind.Click);
            rows.Add(row.Add<Filled>());
            rows[^1].Subject = name;
        }
        hand.Press(Vector2.Lerp(Hand.Middle(rows[0].Object), Hand.Middle(rows[1].Object), 0.45f));
        rows[0].Subject = then;
        hand.Release();
        Assert.Equal(pressed, Taken());
    }

    /// <summary>
    /// Each frame says how often the button was pressed since the last one, and whether it is held: "p" if the window
    /// doesn't know it yet.
    /// </summary>
    [Theory]
    [InlineData("0- 1h 0h 0-", ".OO.")]
    [InlineData("1- 0- 0-", "O..")]
    [InlineData("2- 0- 0- 0-", "O.O.")]
    [InlineData("1h 1h 0h 0-", "O.O.")]
    [InlineData("0h 1h 0- 1- 0-", "OO.O.")]
    [InlineData("0h 1- 0-", "O..")]
    [InlineData("1p 0p 0p 0h 0- 0-", "OOOO..")]
    [InlineData("1p 0- 0- 2p 0p 0-", "O..O.O")]
    public void A_click_shorter_than_a_frame_still_counts(string frames, string seen)
    {
        var button = new LatchedButton();
        Assert.Equal(seen, string.Concat(frames.Split(' ')
            .Select(frame => button.Next(frame[0] - '0', frame[1] == 'h', frame[1] == 'p') ? 'O' : '.')));
    }
}
