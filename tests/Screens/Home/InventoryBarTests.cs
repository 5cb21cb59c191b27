using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;
using Quorvane.Kit;

namespace Quorvane.Screens.Tests;

public sealed class InventoryBarTests : IDisposable
{
    private readonly HomeGame game =
        new(static () => SampleShip.Fill(SampleShip.Osprey, aboard: 6, stored: 12, stacks: 70));
    private readonly InventoryBar bar;

    public InventoryBarTests() => bar = game.Hud.inventory;

    public void Dispose() => game.Dispose();

    [Fact]
    public void One_tab_is_open_at_a_time()
    {
        for (var tab = 0; tab < 3; tab++)
        {
            Click(bar.inventoryButtonsFrame.buttons[tab].Object);
            Assert.Equal((tab == 0, tab == 1, tab == 2),
                (bar.inventoryCharacterOpened, bar.inventoryRoomOpened, bar.inventoryEquipmentOpened));
            Assert.Equal(tab == 2, FullInventoryController.instance!.openInventoryButton.ActiveInScene);
        }
        Click(bar.inventoryButtonsFrame.buttons[2].Object);
        Assert.False(bar.IsOpen);
        Assert.False(bar.inventoryFrame.Object.Active);
    }

    [Fact]
    public void The_item_tab_grows_into_a_grid_of_the_same_items()
    {
        Click(bar.inventoryButtonsFrame.buttons[2].Object);
        var shelf = Shown();
        var grid = FullInventoryController.instance!;
        Click(grid.openInventoryButton);
        Assert.Equal(shelf.Take(9), grid.inventoryGridScrollController.ActiveCells.Take(9)
            .Cast<InventoryGridCellController>().Select(static cell => ((QVMainItem)cell.equipmentItem.item!).ItemId));

        Click(grid.openInventoryButton);
        Assert.Equal((false, true), (grid.IsOn, bar.items.inventoryEquipmentList.ActiveInScene));

        Click(grid.openInventoryButton);
        var cell = (InventoryGridCellController)grid.inventoryGridScrollController.ActiveCells.ElementAt(3);
        Click(cell.Object);
        Assert.Same(cell.equipmentItem.item, ItemInfoMenuPanel.selectedItem);
    }

    [Fact]
    public void After_the_item_grid_the_room_tab_shows_only_rooms()
    {
        Click(bar.inventoryButtonsFrame.buttons[2].Object);
        Click(FullInventoryController.instance!.openInventoryButton);
        Assert.True(FullInventoryController.instance.IsOn);
        Click(bar.inventoryButtonsFrame.buttons[1].Object);
        Assert.Equal((true, false),
            (bar.rooms.inventoryRoomList.ActiveInScene, bar.items.inventoryEquipmentList.ActiveInScene));
    }

    /// <summary>Players who sell or recycle a dozen things open it only once.</summary>
    [Theory]
    [InlineData(false), InlineData(true)]
    public void After_an_items_panel_the_tab_is_back_as_it_was(bool isGrown)
    {
        var grid = FullInventoryController.instance!;
        Click(bar.inventoryButtonsFrame.buttons[2].Object);
        if (isGrown) Click(grid.openInventoryButton);
        var shelf = isGrown
            ? grid.inventoryGridScrollController.scrollRect
            : bar.items.inventoryEquipmentList.GetAbove<ScrollArea>()!;
        shelf.Offset = shelf.Range / 2;
        game.Game.Frames(5);
        var (offset, cell) = (shelf.Offset, isGrown
            ? grid.inventoryGridScrollController.ActiveCells.First(static cell =>
                Hand.Middle(cell.Object).Y is > 100 and < 250).Object
            : Cells().First(static cell => Hand.Middle(cell.Object).X > 300).Object);
        Assert.NotEqual(default, offset);
        Click(cell);
        Assert.Equal((true, false), (MenuPanelController.IsMenuPanelOpen, bar.IsOpen));
        MenuPanelController.GoBack();
        game.Game.Frames(80);
        Assert.Equal((true, isGrown, offset), (bar.inventoryEquipmentOpened, grid.IsOn, shelf.Offset));

        // If something else was opened, it stays closed.
        Click(cell);
        MenuPanelController.GoBack();
        game.Hud.selectedObject = game.Room(RoomType.Bridge).Object;
        game.Game.Frames(80);
        Assert.False(bar.IsOpen);
    }

    [Fact]
    public void Cells_follow_the_chosen_order_and_filter()
    {
        Click(bar.inventoryButtonsFrame.buttons[2].Object);
        var rising = Shown();
        bar.items.ToggleItemSortOrder();
        Assert.Equal(Enumerable.Reverse(rising), Shown());

        var choices = bar.inventoryFilterPanel.dropdownListContainer;
        bar.ShowFilterPanel(InventoryFilterType.Item);
        game.Game.Frames(20);
        var place = choices.AnchoredPosition;
        bar.inventoryFilterPanel.cellClickedDelegate!((int)ItemFilter.WEP);
        Assert.NotEmpty(Shown());
        Assert.All(Cells(),
            static cell => Assert.Equal(ItemSubType.EquipmentWeapon, cell.item!.ItemDesign!.ItemSubType));

        // All choices are in their frame again.
        game.Game.Frames(20);
        bar.ShowFilterPanel(InventoryFilterType.Item);
        game.Game.Frames(20);
        Assert.Equal((true, place), (choices.ActiveInScene, choices.AnchoredPosition));
    }

    [Fact]
    public void A_tabs_sort_button_makes_a_click_sound_and_opens_the_choices()
    {
        var heard = ((SilentSound)SoundPlayer.Current.Device).Played;
        foreach (var (tab, page) in ((InventoryPage[])[bar.crew, bar.rooms, bar.items]).Index())
        {
            Click(bar.inventoryButtonsFrame.buttons[tab].Object);
            heard.Clear();
            Click(page.FilterButton.Object);
            Assert.Equal(["Click.ogg"], heard);
            Assert.True(bar.inventoryFilterPanel.dropdownListContainer.ActiveInScene);
        }
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(2)]
    public void A_drag_sideways_scrolls_and_one_upwards_picks_up_the_card(int tab)
    {
        Click(bar.inventoryButtonsFrame.buttons[tab].Object);
        var shelf = new[]
        {
            bar.crew.inventoryCharacterList, bar.rooms.inventoryRoomList, bar.items.inventoryEquipmentList
        }[tab].GetAbove<ScrollArea>()!;
        shelf.ContentObject.Width = 2000;
        var card = Hand.Middle(shelf.ContentObject.Children[2]);
        game.Hand.Press(card);
        for (var i = 1; i < 8; i++) game.Hand.MoveTo(card - new Vector2(i * 12, 0));
        Assert.True(shelf.Offset.X > 10, $"{shelf.Offset} {HomeScene.mouseAttached}");
        Assert.False(HomeScene.mouseAttached || HomeScene.mouseDragging);
        game.Hand.Release();
        game.Game.Frames(100);
        var scrolled = shelf.Offset.X;
        game.Hand.Scroll(card, -1);
        Assert.True(shelf.Offset.X > scrolled);
        game.Hand.Scroll(card, 1);

        card = Hand.Middle(shelf.ContentObject.Children.ToArray().First(static child => Hand.Middle(child).X > 450));
        game.Hand.Press(card);
        for (var i = 1; i < 10; i++) game.Hand.MoveTo(card + new Vector2(0, i * 20));
        Assert.True(HomeScene.mouseAttached || HomeScene.mouseDragging);
    }

    private void Click(SceneObject thing)
    {
        game.Hand.Click(thing);
        game.Game.Frames(30);
    }

    private IEnumerable<EquipmentInventoryItem> Cells() => bar.items.inventoryEquipmentList.Children.ToArray()
        .Where(static cell => cell.Active).Select(static cell => cell.Get<EquipmentInventoryItem>()!);
    private List<int> Shown() => Cells().Select(static cell => ((QVMainItem)cell.item!).ItemId).ToList();
}
