using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Moves figures between rooms, and between the ship and the player's list.</summary>
public partial class CharacterManager
{
    private static Action<SceneObject, PointerKind, PointerEvent>? HomeInput =>
        IHomeScene.Current is { } home ? home.CrewInputEvent : null;

    /// <summary>
    /// Puts a figure in any free place in a room, facing either way; in a battle, in its own place in the row.
    /// </summary>
    public void ResetCrewPlacement(CharacterEntity figure, RoomEntity room)
    {
        figure.CurrentRoom = room;
        // Two runs of a battle begin alike.
        var fights = figure is CharacterBattleEntity;
        figure.SetToAvailableGridPosition(doNotRandomize: fights);
        if (figure.currentGrid is { } cell) figure.Position = cell.LocalPosition;
        figure.SwitchFacing(facingLeft: !fights && Random.Shared.Next(2) == 0);
    }

    /// <summary>Puts a crew member back on the floor of its room.</summary>
    public void ResetCrewPosition(CharacterEntity? figure, ShipEntity ship, bool doNotRandomize)
    {
        if (!figure.IsAlive() || !figure.CurrentRoom.IsAlive()) return;
        figure.StopWalk();
        figure.Object.SetParent(ship.characterLayer);
        figure.Object.LocalScale = Vector3.One;
        figure.CheckAndSetToOriginGrid(doNotRandomize);
        if (figure.currentGrid is { } cell) figure.Position = cell.LocalPosition;
        if (figure.container.Get<PointerEvents>() is { } events) events.Enabled = true;
        figure.sortType = SortType.LVL;
        figure.SwitchFacing(figure.flipped);
    }

    /// <summary>Moves a crew member into a room of a ship. Returns its figure, which may be a new one.</summary>
    public CharacterEntity MoveCrewToRoom(CharacterEntity figure, RoomEntity room, ShipEntity ship)
    {
        var left = figure.CurrentRoom.OrNull();
        left?.friendlyCharactersInRoom.Remove(figure);
        figure.Character.ShipId = ship.QVShip.ShipId;
        figure.Character.RoomId = room.Room?.RoomId ?? 0;
        if (figure is CharacterUIEntity card) figure = ConvertToSpriteChar(card, ship, room);
        figure.Object.SetParent(ship.characterLayer);
        figure.Object.LocalScale = Vector3.One;
        figure.sortType = SortType.LVL;
        figure.CurrentRoom = room;
        if (!room.friendlyCharactersInRoom.Contains(figure)) room.friendlyCharactersInRoom.Add(figure);
        if (left != null && left != room)
        {
            left.ReorderCrewPositions();
            left.ResetCrewPositions();
        }
        room.ReorderCrewPositions();
        room.ResetCrewPositions();
        figure.UpdateUI();
        if (figure.Character.IsBorrowedCrew || figure.Character.IsOwnCrewDonatedToFleet) figure.StartDonationTimer();
        return figure;
    }

    /// <summary>
    /// Takes a crew member out of its room and off the ship. The inventory shows all crew without a room.
    /// </summary>
    public static void StoreCharacter(CharacterEntity figure)
    {
        figure.CurrentRoom.OrNull()?.friendlyCharactersInRoom.Remove(figure);
        figure.shipEntity.OrNull()?.characterEntities.Remove(figure);
        figure.Character.RoomId = 0;
        figure.Object.Destroy();
    }

    public CharacterEntity ConvertToSpriteChar(CharacterUIEntity figure, ShipEntity ship, RoomEntity room)
    {
        ship.characterEntities.Remove(figure);
        var member = CreateMainCharacter(ship, room, figure.Character, HomeInput);
        ResetCrewPlacement(member, room);
        figure.Object.DestroyNow();
        member.InitializeAnimation();
        return member;
    }
}
