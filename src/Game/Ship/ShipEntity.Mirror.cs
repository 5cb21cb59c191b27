using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Game;

public partial class ShipEntity
{
    private static readonly Vector3 Mirrored = new(-1, 1, 1);

    /// <summary>
    /// Turns a built ship round, for the defender in a battle. Its cells are mirrored when they are made.
    /// </summary>
    public void FlipShip()
    {
        isFlipped = true;
        shipInterior.Get<Image>()!.FlipX = true;
        // Positions of outer parts are mirrored already: the two layers undo each other, and only the picture turns.
        shipExterior.LocalScale = Mirrored;
        exteriorWeaponsLayer.LocalScale = Mirrored;
        foreach (var crew in characterEntities) crew.SwitchFacing(scale: -1);
        foreach (var room in roomEntities.Where(static room => room.Room is { } own
                && own.RoomStatus != RoomStatus.Inventory))
            Flip(room);
    }

    private static void Flip(RoomEntity room)
    {
        var flips = room.RoomDesign?.FlipOnEnemyShip == true;
        if (room.Get<Image>() is { } inside) inside.FlipX = room.IsMirrored;
        foreach (var door in room.door)
        {
            if (!door.IsAlive()) continue;
            door.AnchoredPosition = door.AnchoredPosition with { X = -door.AnchoredPosition.X };
            if (door.Get<Image>() is { } image) image.FlipX = true;
        }
        foreach (var module in room.modules)
        {
            module.Object.AnchoredPosition =
                module.Object.AnchoredPosition with { X = room.Object.Width - module.Object.AnchoredPosition.X };
            foreach (var picture in module.Object.GetAll<Image>()) picture.FlipX = true;
        }
        if (!room.exterior.IsAlive()) return;
        // All outer parts turn, but a wall that must keep its direction is turned back.
        room.exterior.LocalScale = Mirrored;
        if (room.Room!.RoomType == RoomType.Wall && room.exterior.Get<Image>() is { } wall) wall.FlipX = !flips;
    }
}
