using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// Builds, moves, swaps and stores rooms by hand. A room in the hand follows the pointer until it is placed or given
/// up.
/// </summary>
public sealed partial class RoomPlacement : HomePart
{
    private readonly ShelfDrag shelf = new();
    private RoomInHand? hand;

    /// <summary>Is in front of everything else while a new room is placed, and gets every tap.</summary>
    private SceneObject? catcher;
    private PlacingBar? bar;

    /// <summary>The pointer's place when the shop closed.</summary>
    private Vector2 pointerAtPurchase;

    /// <summary>
    /// The room that was moved last. While it is chosen the next one can be dragged at once, without a tap first.
    /// </summary>
    private SceneObject? arranged;

    /// <summary>A room hangs on the pointer: a new one, or one that is moved.</summary>
    public bool IsPlacing => hand.IsAlive();

    /// <summary>The new room that is waiting for its place.</summary>
    public RoomDesign? InHand => hand.OrNull() is { Moving: null } held ? held.Design : null;

    /// <summary>What it is and costs, with the button that gives it up.</summary>
    public SceneObject? Bar => bar.OrNull()?.Object;

    private ShipMainEntity? Ship => Home.playerShipEntity;
    private bool IsArranging => arranged.OrNull() is { } last && Hud.selectedObject == last;

    /// <summary>What the pointer does to a room on the ship or to a card.</summary>
    public void RoomInputEvent(SceneObject button, PointerKind type, PointerEvent data)
    {
        if (button.Get<RoomEntity>() is not { } room) return;
        switch (room is RoomUIEntity ? shelf.Handle(button, type, data) : type)
        {
            case PointerKind.Click when room is RoomUIEntity card: ShowInfo(card); break;
            case PointerKind.Click:
                arranged = null;
                Hud.selectedObject = button;
                break;
            case PointerKind.BeginDrag when room is RoomUIEntity || Hud.selectedObject == button || IsArranging:
                BeginDrag(room);
                break;
            case PointerKind.EndDrag when IsPlacing && HomeScene.mouseDragging: EndDrag(data); break;
        }
    }

    /// <summary>Starts placing a new room.</summary>
    public void BuyRoom(RoomDesign roomDesign)
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        if (Ship.OrNull() is not { } ship) return;
        GiveUp();
        Hud.Deselect(Hud.selectedObject);
        Take(ship, roomDesign, moving: null);
        HomeScene.mouseAttached = true;
        catcher =
            new SceneObject("Catcher", Hud.selectionGhostLayerContainer) { LocalPosition = new Vector3(0, 0, -50) };
        catcher.Add<BoxCollider>().Size = new Vector3(100_000, 100_000, 1);
        // The room can also be dragged to its place. "EndDrag" only reaches an object that takes drags.
        SharedManager.SetEventTrigger(catcher, PointerKind.Drag, static _ => { });
        foreach (var end in (PointerKind[])[PointerKind.Click, PointerKind.EndDrag])
            SharedManager.SetEventTrigger(catcher, end, _ => Drop());
        bar = Templates.Current.Get("PlacingBar").Make<PlacingBar>(Hud.foreLayer);
        bar.Show(roomDesign, () => PutBack());
        pointerAtPurchase = Input.Current.Pointer;
        hand!.Follow(PointInSight());
        HudFrame.ShowButtons(show: false);
        Hud.HideInventoryWhileOpening(hide: true);
    }

    /// <summary>Puts away what is in the hand; a room that was being moved stays where it was.</summary>
    public void GiveUp()
    {
        if (!IsPlacing) return;
        hand!.Object.Destroy();
        catcher.OrNull()?.Destroy();
        bar.OrNull()?.Object.Destroy();
        hand = null;
        catcher = null;
        bar = null;
        HomeScene.mouseAttached = false;
        Drag(isOn: false);
        HudFrame.ShowButtons(show: true);
        foreach (var card in Home.dictRoomInventory.Values.ToArray()) card.CheckNotifications();
    }

    public override bool PutBack()
    {
        var wasThere = IsPlacing;
        if (InHand != null) TutorialManager.DropTutorialStep(TutorialStep.PlaceMiningRoom);
        GiveUp();
        return wasThere;
    }

    protected override void OnFrame()
    {
        if (IsPlacing) hand!.Follow(PointInSight());
    }

    /// <summary>
    /// The pointer, where the room hangs. A new one would begin behind its bar, which is where the shop's button was,
    /// so it waits above the bar until the pointer moves.
    /// </summary>
    private Vector3 PointInSight()
    {
        var point = Home.mouseTracker.Position;
        if (bar.OrNull()?.Object is not { } plate || Input.Current.Pointer != pointerAtPurchase) return point;
        var corner = plate.ToWorldPoint(new Vector3(plate.Rect.X, plate.Rect.YMax, 0));
        var edge = Home.GetCamera(CameraType.Main)!.ToWorld(new Vector2(corner.X, corner.Y), 0);
        var half = new Vector2(hand!.Design.Columns + 1, hand.Design.Rows + 1) / 2 * (float)Grid.GRID_WIDTH;
        return point.X + half.X < edge.X ? point : point with { Y = MathF.Max(point.Y, edge.Y + half.Y) };
    }

    private void Take(ShipMainEntity ship, RoomDesign design, QVRoom? moving, SceneObject? from = null)
    {
        hand = RoomInHand.Take(Hud.selectionGhostLayerContainer, ship, design, moving);
        if (from != null) hand.HoldAt(Home.mouseTracker.Position, from);
        hand.Follow(Home.mouseTracker.Position);
    }

    private void BeginDrag(RoomEntity room)
    {
        if (Ship.OrNull() is not { } ship || IsPlacing || room.RoomDesign is not { } design) return;
        var record = room is RoomUIEntity card ? Stored(card) : room.Room;
        // A room that is still being bought can't be moved, since the server doesn't know it yet.
        if (record is not { Locked: false }) return;
        if (room is RoomMainEntity && IsArranging) Choose(room.Object);
        Drag(isOn: true);
        Take(ship, design, record, room is RoomUIEntity ? null : room.Object);
        if (room is RoomUIEntity shown) shown.EnableStackEffect(enable: false);
    }

    private void EndDrag(PointerEvent data)
    {
        var moving = hand!.Moving!;
        if (IsDisplay(data.Over))
        {
            if (IsInventory(data.Over) && moving.RoomStatus == RoomStatus.Normal) StoreRoom(moving);
        }
        else if (!hand.Verdict.IsInvalid) Place(moving, hand.Row, hand.Column, hand.Verdict.Swap);
        else if (hand.Objection is { } message)
            AlertController.ShowAlert("Oops".Translate(), message.Translate(), isError: true);
        GiveUp();
    }

    private static QVRoom? Stored(RoomUIEntity card) => ShipManager.Instance.PlayerShip?.Rooms.FirstOrDefault(room =>
        room.RoomStatus == RoomStatus.Inventory && room.RoomDesignId == card.inventoryRoomDesign?.RoomDesignId
        && room.CurrentSkinId == card.skinId);

    private static void ShowInfo(RoomUIEntity card)
    {
        if (HomeScene.mouseDragging || card.inventoryRoomDesign is not { } design) return;
        RoomInfoPopupPanel.Open(design, Stored(card)?.CurrentSkin);
    }
}
