using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// What happens when a room is let go: shown at once, then sent to the server. A refusal reloads the game.
/// </summary>
public sealed partial class RoomPlacement
{
    /// <summary>
    /// Lets go of a new room. On red it stays in the hand, as it does while the player thinks about the price.
    /// </summary>
    private void Drop()
    {
        if (!IsPlacing || Ship.OrNull() is not { } ship) return;
        hand!.Follow(Home.mouseTracker.Position);
        if (hand.Verdict.IsInvalid || hand.Verdict.Swap != null)
        {
            hand.Shake();
            if ((hand.FitsNowhere ? RoomSpace.NoPlace : hand.Objection) is { } message)
                AlertController.ShowAlert("Oops".Translate(), message.Translate(), isError: true);
            return;
        }
        var held = hand;
        var design = hand.Design;
        var row = hand.Row;
        var column = hand.Column;
        if (RoomPrices.New(design) is not { } price) Build(ship, design, row, column);
        else PaymentHelper.Instance.AutoPayment(price, new(Object, payment =>
        {
            if (payment?.error is { } error) AlertController.ShowRefusal(error);
            // The player may have given the room up while missing goods were bought.
            else if (held.IsAlive()) Build(ship, design, row, column);
        }), shouldMakePayment: false, ignoreServerCall: false);
    }

    private void Build(ShipMainEntity ship, RoomDesign design, int row, int column)
    {
        GiveUp();
        RoomManager.Instance.BuildNewRoom(ship, design.RoomDesignId, row, column, RoomInputEvent, (error, made) =>
        {
            if (error == null) return;
            if (made.OrNull() is RoomMainEntity refused) RoomManager.TakeAway(refused, ship);
            Hud.UpdateAllResourcePanels();
            AlertController.ShowReloadAlert(error.Message);
        });
        Hud.UpdateAllResourcePanels();
        // These are explained at once, other rooms when they are finished.
        if (design.IsSingleGrid || design.ConstructionTime < 1 || design.RoomType == RoomType.Gas)
            TutorialTips.ExplainRoom(design);
    }

    /// <summary>Moves a room to free cells, or swaps it with the one that is there.</summary>
    public void Place(QVRoom room, int row, int column, QVRoom? swap)
    {
        if (Ship.OrNull() is not { } ship || ship.gridMap.grid[column, row] is not { } cell) return;
        if ((room.Row, room.Column) == (row, column)) return;
        var wasStored = room.RoomStatus == RoomStatus.Inventory;
        var storesAnother = wasStored && swap != null;
        if (!UserManager.RequirePermission(may => may.canMoveRoom && (may.canRemoveRoom || !storesAnother))) return;
        var other = swap == null ? null : ship.GetRoomEntityOnShipByID(swap.RoomId) as RoomMainEntity;
        AskBeforeLoss(wasStored && other != null ? [other] : [], () => Place(ship, room, cell, wasStored, other));
    }

    /// <summary>
    /// What a room has gathered is gone when it stops working: where the store can't take it, the player decides. The
    /// question may stay open while the scene changes; then a yes comes too late.
    /// </summary>
    public static void AskBeforeLoss(IEnumerable<RoomEntity> stopping, Action then)
    {
        var full = stopping.FirstOrDefault(static room => room is RoomMainEntity { HoldsTooMuch: true });
        if (full == null) then();
        else AlertController.ShowOptionPanel("Not enough storage".Translate(),
            "You don't have enough storage to collect all rewards. You will lose some of the rewards permanently. Are you sure you want to continue?".Translate(),
            () =>
            {
                if (full.IsAlive()) then();
            });
    }

    private void Place(ShipMainEntity ship, QVRoom room, Grid cell, bool wasStored, RoomMainEntity? other)
    {
        if (wasStored)
        {
            if (other != null) PutAway(ship, other);
            (room as QVMainRoom)?.LeaveStorage(cell.row, cell.column, SharedManager.CurrentTime());
            RoomManager.Instance.CreateRoom(battleEntity: false, ship, room, room.RoomDesign!, RoomInputEvent,
                constructing: false, createSmoke: true, isMainSceneEntity: true).CreateBuildSmokeParticles();
            if (room.RoomType == RoomType.Engine) ship.CreateOrRefreshThrusters();
        }
        else
        {
            // The old place is only read for a swap. A damaged record may name one outside the ship, which can be left
            // but not read.
            var old = other == null ? null : ship.gridMap.grid[room.Column, room.Row];
            RoomManager.MoveRoomToGrid(ship.GetRoomEntityOnShipByID(room.RoomId)?.Object, cell, ship,
                playSmokeAnim: true, unassignGrids: other == null);
            if (other != null)
                RoomManager.MoveRoomToGrid(other.Object, old, ship, playSmokeAnim: true, unassignGrids: false);
        }
        if (other?.Room is { } swap) RoomManager.Instance.SwapRoom(room, swap, AlertController.ReloadOnFailure);
        else RoomManager.Instance.MoveRoom(room, cell.row, cell.column, AlertController.ReloadOnFailure);
        DeselectAndRefresh();
        if (!wasStored) Choose(ship.GetRoomEntityOnShipByID(room.RoomId)?.Object);
        if (wasStored && room.RoomDesign?.RootRoomDesignId == TutorialManager.CommandCenter)
            TutorialManager.StartAITutorial();
    }

    /// <summary>Selects a room that was moved: players often move several in a row.</summary>
    private void Choose(SceneObject? room)
    {
        arranged = room;
        Hud.selectedObject = room;
    }

    /// <summary>Puts a room into the inventory.</summary>
    public void StoreRoom(QVRoom room)
    {
        if (Ship.OrNull() is not { } ship
                || ship.GetRoomEntityOnShipByID(room.RoomId) is not RoomMainEntity { Room.Locked: false } entity
                || !UserManager.RequirePermission(static may => may.canRemoveRoom))
            return;
        AskBeforeLoss([entity], () =>
        {
            PutAway(ship, entity);
            RoomManager.Instance.RemoveRoom(ship.QVShip.ShipId, room.RoomId, AlertController.ReloadOnFailure);
            DeselectAndRefresh();
            TutorialTips.ShowTip(TutorialTip.RemoveRoom);
        });
    }

    private void PutAway(ShipMainEntity ship, RoomMainEntity entity)
    {
        var (room, design) = (entity.Room!, entity.RoomDesign!);
        RoomManager.StoreRoom(entity, ship);
        RoomManager.RemoveObject(ship, entity);
        RoomManager.Instance.CreateRoomInInventory(ship, room, design, RoomInputEvent, Hud.inventoryRoomList,
            setAsFirstSibling: true);
        HomeScene.roomInventoryUpdated = true;
    }

    private static void DeselectAndRefresh()
    {
        Hud.Deselect(Hud.selectedObject);
        Hud.UpdateAllResourcePanels();
    }
}
