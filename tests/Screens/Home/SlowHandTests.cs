using Quorvane.Engine;
using Quorvane.Game;
using Quorvane.Kit;

namespace Quorvane.Screens.Tests;

/// <summary>Nobody drags in the blink of an eye: the inventory makes way in the meantime.</summary>
public sealed class SlowHandTests : IDisposable
{
    private readonly HomeGame game = new();

    public void Dispose() => game.Dispose();


    [Fact]
    public void Crew_and_rooms_are_stored_by_dropping_them_on_the_tabs()
    {
        game.Give("character:12|item:40x2");
        // They make way for what is selected and come back for a drag.
        var tabs = Hand.Middle(game.Hud.inventory.inventoryButtonsFrame.Object);
        var captain = game.Home.playerShipEntity!.characterEntities[0];
        game.Click(game.Seen(captain.Object));
        game.Drag(game.Seen(captain.Object), tabs);
        Assert.Equal(0, captain.Character.RoomId);

        var shield = game.Room(RoomType.Shield);
        game.Click(game.Seen(shield.Object));
        game.Drag(game.Seen(shield.Object), tabs);
        Assert.Equal(RoomStatus.Inventory, shield.Room!.RoomStatus);
    }

    [Fact]
    public void Gear_is_put_on_from_the_bar_and_from_the_grid()
    {
        game.Give("item:40x1|item:42x1");
        var captain = game.Home.playerShipEntity!.characterEntities[0];
        game.Hud.ShowEquipmentInventory();
        game.Settle();
        game.Drag(Hand.Middle(game.Hud.dictEquipmentInventory.Values.First().Object), game.Seen(captain.Object));
        Assert.Single(captain.Character.EquippedItems);

        if (!game.Hud.inventory.inventoryEquipmentOpened) game.Hud.ShowEquipmentInventory();
        game.Settle();
        FullInventoryController.instance!.OpenFullInventoryClick();
        game.Settle();
        var cell = World.Current.FindAll<InventoryGridCellController>().Last(static shown => shown.IsRunning);
        game.Drag(Hand.Middle(cell.Object), game.Seen(captain.Object));
        Assert.Equal(2, captain.Character.EquippedItems.Count);
    }
}
