/*
 * Opens the room menus and shops on a canvas, each scenario in one fixed state. Where a state
 * needs it, Open first changes shared data such as the ship's design, the user's type or the
 * completed research, and then opens the panel, because panels read such data while they fill
 * themselves. RoomMenuShown also builds a ship and a room entity by hand, and RoomSkinsShown
 * reuses that. Scenarios that touch the player's ship need it to exist beforehand.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The shop on a ship that knows what larger ones can have.</summary>
public sealed class RoomShopShown : Scenario
{
    public override void Open(SceneObject canvas)
    {
        ShipManager.Instance.PlayerShip!.ShipDesignId = 3;
        MenuPanelController.OpenMenuPanel("ShopRoomsMenuPanel", canvas)!.Get<RoomShopMenuPanel>()!
            .UpdateRoomsList(CategoryType.Weapon);
    }
}

/// <summary>All rooms, as developers see them; the chosen one is for starbases only.</summary>
public sealed class RoomShopOfDevelopers : Scenario
{
    private const int ForStarbases = 35;

    public override void Open(SceneObject canvas)
    {
        CurrentPlayer.Instance.User!.UserType = UserType.Mission;
        var room = RoomManager.GetRoomDesignById(ForStarbases)!;
        var shop = MenuPanelController.OpenMenuPanel("ShopRoomsMenuPanel", canvas)!.Get<RoomShopMenuPanel>()!;
        shop.UpdateDeveloperRoomsList(room.CategoryType);
        // The shop wants the tile as well as the design, so the tile is found by a label with
        // exactly the room's name; First throws if none has it. With no room to upgrade from, the
        // card shows a new build.
        shop.SelectRoomItem(shop.roomsSubMenuRoomList.Tiles.First(tile =>
            tile.Object.GetAll<Label>().Exists(label => label.Text == room.RoomName)), room, roomUpgradingFrom: null,
            purchaseRule: null);
    }
}

/// <summary>
/// Shows what one weapon room can be upgraded to. The room is made on the spot and not added to the
/// ship; the list is built from the object passed in.
/// </summary>
public sealed class RoomUpgradesShown : Scenario
{
    public override void Open(SceneObject canvas)
    {
        ShipManager.Instance.PlayerShip!.ShipDesignId = SampleShip.Largest;
        const int MiningLaser = 6;
        var laser = new QVMainRoom { RoomId = 9999, RoomDesignId = MiningLaser };
        MenuPanelController.OpenMenuPanel("ShopRoomsMenuPanel", canvas)!.Get<RoomShopMenuPanel>()!
            .UpdateUpgradeList(laser);
    }
}

/// <summary>
/// Shows the info popup for a weapon room without a skin. RoomMenuShown puts the same design into
/// its own room, which is why Laser is internal.
/// </summary>
public sealed class RoomExplained : Scenario
{
    internal const int Laser = 6;

    public override void Open(SceneObject canvas)
    {
        var panel = MenuPanelController.OpenMenuPanel("RoomInfoPopupPanel", canvas)!.Get<RoomInfoPopupPanel>()!;
        panel.UpdateRoomInfo(RoomManager.GetRoomDesignById(Laser)!, skin: null);
    }
}

/// <summary>A weapon whose turn in battle the player can choose.</summary>
public sealed class RoomMenuShown : Scenario
{
    public override void Open(SceneObject canvas)
    {
        // ShowPriority hides the priority field until a RoomPriority research is completed, so
        // each such design is offered here as a finished research. It has to be in place before
        // the menu opens.
        Designs.Current.Add<QVResearch>(find: static _ => null, all: static () => Designs.All<ResearchDesign>()
            .Where(static design => design.ResearchDesignType == ResearchDesignType.RoomPriority)
            .Select(static design => new QVResearch
            {
                ResearchDesignId = design.ResearchDesignId, ResearchState = ResearchState.Completed
            }));
        Open(canvas, new QVMainRoom { RoomId = 9999, RoomDesignId = RoomExplained.Laser });
    }

    /// <summary>
    /// Builds what the menu reads, a ship entity and a room entity that points to it, and returns
    /// the panel so that a caller can go on with it.
    /// </summary>
    internal static RoomMenuPanel Open(SceneObject canvas, QVRoom room)
    {
        var ship = new SceneObject("Ship", canvas).Add<ShipMainEntity>();
        ship.QVShip = ShipManager.Instance.PlayerShip!;
        var entity = new SceneObject("Room", ship.Object).Add<RoomMainEntity>();
        entity.Room = room;
        entity.shipEntity = ship;
        // Created here and shown by hand below, so that selectedRoomEntity can be set before
        // ShowMenu fills the panel from it.
        var panel = MenuPanelController.CreateMenuPanel("RoomMenuPanel", canvas)!.Get<RoomMenuPanel>()!;
        panel.selectedRoomEntity = entity;
        panel.Object.Active = true;
        panel.ShowMenu();
        return panel;
    }
}

/// <summary>
/// Opens the general shop menu with no data changed first.
/// </summary>
public sealed class ShopShown : Scenario
{
    public override void Open(SceneObject canvas) => MenuPanelController.OpenMenuPanel("ShopMenuPanel", canvas);
}

/// <summary>
/// Shows the skin chooser of the room menu for the first room on the player's ship that has
/// upgrades; First throws if there is none.
/// </summary>
public sealed class RoomSkinsShown : Scenario
{
    public override void Open(SceneObject canvas) =>
        RoomMenuShown.Open(canvas, ShipManager.Instance.PlayerShip!.Rooms.First(static room =>
            RoomUpgrades.Of(room.RoomDesign!).Any())).OpenSkinsPanel();
}
