using Quorvane.Game;

namespace Quorvane.Screens.Tests;

public sealed class OddShipTests
{
    /// <summary>
    /// Outside the ship, on another room, of an unknown design, and one that is upgraded to itself for ever.
    /// </summary>
    [Fact]
    public void Odd_rooms_do_no_harm()
    {
        using var odd = new HomeGame(static () =>
        {
            var ship = ShipManager.Instance.PlayerShip!;
            foreach (var (id, design, row, column) in new[]
            {
                (901, 6, 50, -3), (902, 6, 3, 8), (903, 987654, 3, 6), (904, 8, -1, 5)
            })
                ship.AddRoom(new QVMainRoom
                {
                    RoomId = id, ShipId = ship.ShipId, RoomDesignId = design, Row = row, Column = column,
                    RoomStatus = RoomStatus.Normal
                });
            ship.AddRoom(new QVMainRoom
            {
                RoomId = 905, ShipId = ship.ShipId, RoomDesignId = 6, UpgradeRoomDesignId = 987654, Row = 5, Column = 6,
                RoomStatus = RoomStatus.Upgrading
            });
        });
        foreach (var room in odd.Home.playerShipEntity!.roomEntities.ToArray())
        {
            odd.Home.selection.Select(room.Object);
            odd.Game.Frames(2);
        }
        odd.Game.Frames(200);
        Assert.True(odd.Home.gameReady);
    }

    [Fact]
    public void An_upgrade_that_ended_while_another_scene_was_open_takes_effect()
    {
        using var later = new HomeGame(static () =>
        {
            var quarters =
                ShipManager.Instance.PlayerShip!.QVMainRooms.First(static room => room.RoomType == RoomType.Bedroom);
            (quarters.RoomStatus, quarters.UpgradeRoomDesignId, quarters.ConstructionStartDate) =
                (RoomStatus.Upgrading, 107, SharedManager.CurrentTime().AddHours(-1));
        });
        Assert.Equal((107, 0, RoomStatus.Normal), (later.Room(RoomType.Bedroom).Room!.RoomDesignId,
            later.Room(RoomType.Bedroom).Room!.UpgradeRoomDesignId, later.Room(RoomType.Bedroom).Room!.RoomStatus));
    }
}
