/*
 * Tries clicks and drags on the home screen: on rooms, crew, the view, floating coins and gear.
 * Play first prepares a ship with spread-out crew, then hands each trial to Try or TryClicks as a
 * function. A trial calls Tidy, picks random things, moves the hand, and returns what should have
 * happened beside what did. It returns null when the things picked don't suit it.
 */
using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;
using Quorvane.Screens;
using static Quorvane.Bench.LivingHand;

namespace Quorvane.Bench;

internal sealed class HandAtHome : HandTrial
{
    private ShipMainEntity Ship => Home.Home.playerShipEntity!;

    /// <summary>Rooms that gather nothing: all others are covered by their goods.</summary>
    private IEnumerable<RoomEntity> Rooms =>
        Ship.roomEntities.Where(static room => !Production.Gathers(room.RoomDesign!));

    /// <summary>Crew members aboard. The others are cards in the bar.</summary>
    private IEnumerable<CharacterEntity> Crew => Ship.characterEntities.OfType<CharacterMainEntity>();

    public override void Play()
    {
        Home.Ask("/TestService/Fly?captain=Neeva");
        Home.Give("character:12|character:13|item:40x9|item:42x9");
        // Each crew member gets a different room that can take one more, and Zip stops when either
        // runs out. ToList fixes the pairs before anyone moves, because moving changes the counts
        // that the filter reads.
        foreach (var (crew, room) in Crew.Zip(Rooms.Where(static room =>
                CharacterManager.RoomObstacle(room.Room!, room.friendlyCharactersInRoom.Count) == null)).ToList())
            CharacterManager.Instance.MoveCrewToRoom(crew, room, Ship);
        TryClicks("rooms and crew at home", (times, slip) =>
        {
            Tidy();
            // Only empty rooms are picked, as crew inside could catch the click meant for the
            // room.
            var thing = Any([.. Rooms.Where(static room => room.friendlyCharactersInRoom.Count == 0)
                .Select(static room => room.Object), .. Crew.Select(static crew => crew.Object)]);
            if (!IsFree(thing)) return null;
            Hand.Click(thing, times, slip);
            return (thing, Home.Hud.selectedObject);
        });
        Try("the view of the ship is dragged", () =>
        {
            Tidy();
            var before = Home.Camera.ToWorld(default);
            // The drag starts on a room, yet it must move the view by more than 10 and select
            // nothing.
            Hand.Drag(Seen(Any(Rooms).Object).Center, new(0, 60));
            return (true,
                Vector2.Distance(before, Home.Camera.ToWorld(default)) > 10 && !Home.Hud.selectedObject.IsAlive());
        });
        Try("crew is dragged to another room", () =>
        {
            Tidy();
            var (crew, room) = (Any(Crew), Any(Rooms));
            // No drag if the member is already there, if the room can't take one more, or if
            // either of the two is covered.
            if (crew.CurrentRoom == room || room.Room is not { } record
                    || CharacterManager.RoomObstacle(record, room.friendlyCharactersInRoom.Count) != null
                    || !IsFree(crew.Object) || !IsFree(room.Object))
                return null;
            Home.Hud.selectedObject = crew.Object;
            Hand.Drag(crew.Object, room.Object);
            // The member is looked up again by Id, so the answer comes from the ship and not from
            // the entity picked before the drag.
            return (room, Ship.GetCharacterEntityByCharacterId(crew.Id)!.CurrentRoom);
        });
        Try("a selected room is dragged by a spot where its crew stand", () =>
        {
            Tidy();
            var crew = Any(Crew);
            var (room, record) = (crew.CurrentRoom!, crew.CurrentRoom!.Room!);
            // Cells where the room fits without a swap, except the one where it is now: a drag
            // there would prove nothing.
            var free = Ship.gridMap.grid.Cast<Grid>().Where(cell => RoomSpace.Judge(Ship.QVShip, room.RoomDesign!,
                    cell.row, cell.column, record) is { IsInvalid: false, Swap: null }
                && (cell.row, cell.column) != (record.Row, record.Column)).ToList();
            if (free.Count == 0 || !IsFree(crew.Object)) return null;
            var cell = Any(free);
            // The room's height on screen divided by its rows is the size of a cell. Rows count
            // against the screen's Y. A room 80 high with 2 rows has cells of 40, so going from
            // row 4, column 3 to row 3, column 5 is a way of (80, 40).
            var way = new Vector2(cell.column - record.Column, record.Row - cell.row) * Seen(room.Object).Height
                / room.RoomDesign!.Rows;
            Home.Hud.selectedObject = room.Object;
            // The drag begins on the crew member, but the selected room is what has to move.
            Hand.Drag(Seen(crew.Object).Center, way);
            return ((cell.row, cell.column), (record.Row, record.Column));
        });
        Try("coins that float past are taken", () =>
        {
            Tidy();
            var isTaken = false;
            var coin = Templates.Current.Get("FloatingCoin").Make<FloatingGift>(Home.Hud.uiLayer);
            coin.Float(60, _ => isTaken = true);
            Home.Game.Frames(Random.Next(200, 500));
            Hand.Click(coin.Object);
            // A coin that was missed would otherwise float on into the next trials.
            coin.Object.Destroy();
            return (true, isTaken);
        });
        Try("gear is dragged to crew", () =>
        {
            Tidy();
            if (!Home.Hud.inventory.inventoryEquipmentOpened) Home.Hud.ShowEquipmentInventory();
            Home.Settle();
            var crew = Any(Crew);
            // With nothing worn before, a count of 1 afterwards means that the dragged piece was
            // put on.
            Wardrobe.AskToTakeOffAll(crew.Character);
            Home.Settle();
            if (!IsFree(crew.Object)) return null;
            Hand.Drag(Any(Home.Hud.dictEquipmentInventory.Values).Object, crew.Object);
            Home.Settle();
            return (1, crew.Character.EquippedItems.Count);
        });
    }

    /// <summary>
    /// Brings the screen back to the same state before each trial: no panels, no selection, the
    /// view over the ship. The frames at the end let that take effect before places are read.
    /// </summary>
    private void Tidy()
    {
        Home.Settle();
        MenuPanelController.CloseAllMenuPanels();
        Home.Hud.Deselect(Home.Hud.selectedObject);
        Home.Home.EnvelopCanvasOverShip(1, 0);
        Home.Game.Frames(30);
    }
}
