using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens.Tests;

/// <summary>The AI menu under a player's hand, with a server that has the last word.</summary>
public sealed class RulesAtHomeTests : IDisposable
{
    private readonly HomeGame game = new();

    public void Dispose() => game.Dispose();

    private static AIMenuPanel Menu => World.Current.Find<AIMenuPanel>()!;
    private static List<AIMenuSelection> Rows =>
        World.Current.FindAll<AIMenuSelection>().OrderBy(static row => row.Object.SiblingIndex).ToList();

    [Fact]
    public void Old_rules_stay_even_if_new_ones_cant_be_written_and_a_refused_move_changes_nothing()
    {
        var room = game.Room(RoomType.Engine);
        Open(room);
        Assert.Equal("1. Always", Rows.Single().conditionText.Text);

        // The server knows nothing of the other two.
        room.Room!.RoomActions.AddRange([
            new() { RoomActionId = 901, ConditionTypeId = 5, ActionTypeId = 6, RoomActionIndex = 1 },
            new() { RoomActionId = 902, ConditionTypeId = 88888, ActionTypeId = 6, RoomActionIndex = 2 }
        ]);
        Menu.InitializeAIMenu();
        game.Settle();
        game.Drag(Kit.Hand.Middle(Rows[2].moveButton), Kit.Hand.Middle(Rows[0].Object));
        game.Click("OK");
        Assert.Equal([1, 5, 88888], room.Room.RoomActions.Select(static rule => rule.ConditionTypeId));
        Assert.Equal(["1. ", "2. ", "3. "], Rows.Select(static row => row.conditionText.Text[..3]));
        Assert.StartsWith("1. Always", Rows[0].conditionText.Text, StringComparison.Ordinal);

        game.Click(Kit.Hand.Middle(Rows[0].deleteButton.Object));
        game.Click("OK");
        Assert.Equal(3, room.Room.RoomActions.Count);
        game.Click("New Command");
        game.Click("Without a Command Center you can change these commands, but not write new ones.");
        game.Click("OK");

        room.Room.RoomActions.Clear();
        Menu.InitializeAIMenu();
        Assert.Equal("Build a Command Center.", Menu.warningMessageText.Text);
    }

    [Fact]
    public void A_rule_is_written_in_three_steps()
    {
        game.Give("room:82x1");
        game.Click("Rooms");
        game.Drag(new(382, 75), new(775, 210));
        var room = game.Room(RoomType.Engine);
        Open(room);
        game.Click("New Command");
        var editor = World.Current.Find<AiEditMenuPanel>()!;
        Assert.False(editor.confirmButton.Interactable);
        // What was chosen can't be confirmed out of sight.
        game.Click("Your Ship HP");
        game.Click("Hull below half");
        Assert.True(editor.confirmButton.Interactable);
        game.Click("Your Ship Shield");
        Assert.False(editor.confirmButton.Interactable);
        editor.selectionsPanel.Offset = default;
        game.Settle();
        game.Click("Always");
        Confirm();
        Assert.Equal(CurrentAIEditStep.Action, editor.currentStep);
        Assert.False(editor.readyTab.Interactable);
        game.Click("No power");
        Confirm();
        Confirm();
        Assert.Equal(["Full power", "No power"], Rows.Select(static row => row.actionText.Text));
        Assert.Equal(3, room.Room!.RoomActions[1].ActionTypeId);
        game.Click(Kit.Hand.Middle(Rows[0].deleteButton.Object));
        Assert.Equal("No power", Rows.Single().actionText.Text);

        // The latest copy is pasted, and not the book that was copied before.
        AIManager.Instance.CopyAIBookItem(new QVItem { ItemDesignId = 76 });
        game.Click("Copy AI");
        Assert.Equal("Copied AI is the same as target!", RuleOwner.Of(room)!.PasteProblem);

        void Confirm() => game.Click(Kit.Hand.Middle(editor.confirmButton.Object));
    }

    /// <summary>Four are seen at a time.</summary>
    [Fact]
    public void Rules_in_pages_are_moved_to_where_they_are_dropped()
    {
        game.Give("room:82x1");
        game.Click("Rooms");
        game.Drag(new(382, 75), new(775, 210));
        FeatureManager.enableScrollViewAI = false;
        var room = game.Room(RoomType.Engine);
        Open(room);
        for (var i = 0; i < 2; i++)
        {
            Menu.Owner.Create(1, 3, static _ => { });
            game.Settle();
        }
        Menu.InitializeAIMenu();
        game.Settle();
        var rules = room.Room!.RoomActions;
        var ids = rules.ConvertAll(static rule => rule.RoomActionId);
        game.Drag(Kit.Hand.Middle(Rows[0].moveButton), Kit.Hand.Middle(Rows[2].moveButton));
        Assert.Equal([ids[1], ids[2], ids[0]], room.Room.RoomActions.Select(static rule => rule.RoomActionId));

        room.Room.RoomActions.AddRange([
            new() { RoomActionId = 901, ConditionTypeId = 1, ActionTypeId = 6 },
            new() { RoomActionId = 902, ConditionTypeId = 1, ActionTypeId = 6 }
        ]);
        Menu.InitializeAIMenu();
        Assert.Equal("1234", Seen());
        game.Click(Menu.pages.aiMenuSelectionScrollDownButton.Object);
        Assert.Equal("2345", Seen());
        Assert.Equal((true, false), (Menu.pages.aiMenuSelectionScrollUpButton.Object.Active,
            Menu.pages.aiMenuSelectionScrollDownButton.Object.Active));

        // Held beyond the end of the list, a rule scrolls it on, and comes back.
        game.Hand.Press(Kit.Hand.Middle(Rows[^1].moveButton));
        HoldAt(Menu.pages.aiMenuSelectionScrollUpButton);
        Assert.Equal((false, true), (Menu.pages.aiMenuSelectionScrollUpButton.Object.Active,
            Menu.pages.aiMenuSelectionScrollDownButton.Object.Active));
        HoldAt(Menu.pages.aiMenuSelectionScrollDownButton);
        Assert.Equal((true, false), (Menu.pages.aiMenuSelectionScrollUpButton.Object.Active,
            Menu.pages.aiMenuSelectionScrollDownButton.Object.Active));
        game.Hand.Release();
        game.Settle();
        Assert.Equal("2345", Seen());

        void HoldAt(Button edge)
        {
            for (var i = 0; i < 2; i++) game.Hand.MoveTo(Kit.Hand.Middle(edge.Object) with { X = game.Hand.At.X });
            game.Game.Frames(60);
        }

        static string Seen() =>
            string.Concat(Rows.Where(static row => row.Object.Active).Select(static row => row.conditionText.Text[0]));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]      // the answer is lost: the menu must not show rules that no battle follows
    public void A_book_is_used_up_once_its_rules_have_been_applied(bool isLost)
    {
        game.Give("room:82x1|item:76x3");
        game.Click("Rooms");
        game.Drag(new(382, 75), new(775, 210));
        Open(game.Room(RoomType.Engine));
        game.Click("Books");
        game.Click("Tactics for Beginners");
        if (isLost)
            game.Server.Trouble = static path =>
                path.Contains("/ActivateItem", StringComparison.Ordinal) ? new Trouble(IsCutOff: true) : null;
        game.Click("Apply");
        if (isLost)
        {
            game.Server.Trouble = static _ => null;
            game.Click("OK");
            game.Game.Until(static () => Scenes.Current.ActiveName == "MainScene"
                && MainSceneController.Instance.OrNull() is { gameReady: true });
            game.Game.Frames(100);
            Open(game.Room(RoomType.Engine));
        }
        Assert.Equal(["Full power", "Target reactor"], Rows.Select(static row => row.actionText.Text));
        Assert.Equal(2, ShipManager.Instance.PlayerShip!.GetAllItemsBySubType(ItemSubType.AIBook).Single().Quantity);
    }

    [Fact]
    public void A_change_that_the_server_confirms_is_recorded_even_if_the_menu_is_gone()
    {
        var room = game.Room(RoomType.Engine);
        Open(room);
        var rules = RuleOwner.Of(room)!;
        Menu.Ask(done => rules.Delete(rules.Rules[0], done), static () => { });
        Menu.Object.Destroy();
        game.Until(() => rules.Rules.Count == 0);
        game.Settle();
        Assert.True(AlertController.IsInputAvailable);
    }

    private void Open(RoomEntity room)
    {
        game.Hud.selectedObject = room.Object;
        game.Hud.ShowAIMenu();
        game.Settle();
    }
}
