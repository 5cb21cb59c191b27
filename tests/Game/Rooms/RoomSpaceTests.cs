/*
 * Checks where a room may be placed on a small ship. The constructor registers four designs and
 * reads the ship's mask, Room puts rooms aboard, and Judge asks RoomSpace for a verdict. The
 * default verdict means that the room fits without a swap or message.
 */
namespace Quorvane.Game.Tests;

/// <summary>On cells "1111 / 1133 / 1000".</summary>
public sealed class RoomSpaceTests : ShipFixture
{
    private const int Large = 1, Small = 2, Lift = 3, Wide = 4;

    public RoomSpaceTests()
    {
        SetRooms(new() { RoomDesignId = Large, Rows = 2, Columns = 2, SupportedGridTypes = 3 },
            new() { RoomDesignId = Small, Rows = 1, Columns = 1, SupportedGridTypes = 1 },
            new() { RoomDesignId = Lift, Rows = 1, Columns = 1, SupportedGridTypes = 3, RoomType = RoomType.Lift },
            new() { RoomDesignId = Wide, Rows = 1, Columns = 2, SupportedGridTypes = 1 });
        ship.ReadMask();
    }

    /// <summary>
    /// Large at row 1, column 0 would need the cell at row 2, column 1, which is 0. The row
    /// int.MaxValue checks that adding the height can't overflow into a valid range.
    /// </summary>
    [Theory]
    [InlineData(Large, 0, 0, true)]
    [InlineData(Large, 0, 3, false)]             // sticks out on the right
    [InlineData(Large, 1, 0, false)]             // a corner hangs in space
    [InlineData(Large, -1, 0, false)]
    [InlineData(Large, int.MaxValue, 0, false)]
    [InlineData(Small, 2, 0, true)]
    [InlineData(Small, 2, 1, false)]
    [InlineData(Wide, 0, 2, true)]
    public void A_room_fits_only_on_cells_of_its_kind(int design, int row, int column, bool fits) =>
        Assert.Equal(!fits, Judge(design, row, column).IsInvalid);

    [Fact]
    public void A_room_may_move_by_one_column_over_its_own_cells()
    {
        var room = Room(Large);
        Assert.True(Judge(Large, 0, 1).IsInvalid);
        // Naming the moving room leaves its own cells out of the check.
        Assert.Equal(default, Judge(Large, 0, 1, room));
    }

    [Fact]
    public void Rooms_of_the_same_size_can_swap_places()
    {
        var (room, other, small) = (Room(Large), Room(Large, column: 2), Room(Small, row: 2));
        // A swap needs the exact place of a room of equal size: one column off, or with a smaller
        // room, it is invalid.
        Assert.Same(other, Judge(Large, 0, 2, room).Swap);
        Assert.True(Judge(Large, 0, 1, room).IsInvalid);
        Assert.True(Judge(Small, 0, 2, small).IsInvalid);
        other.RoomStatus = RoomStatus.Inventory;
        Assert.Same(room, Judge(Large, 0, 0, other).Swap);
        room.Locked = true;
        Assert.True(Judge(Large, 0, 0, other).IsInvalid);
    }

    [Fact]
    public void A_lift_cant_be_next_to_another_lift()
    {
        var lift = Room(Lift, column: 1);
        Assert.Equal(RoomSpace.NextToLift, Judge(Lift, 0, 2).Message);
        Assert.Equal(default, Judge(Lift, 1, 1));
        // The lift being moved doesn't count as its own neighbour.
        Assert.Equal(default, Judge(Lift, 0, 2, lift));
    }

    [Fact]
    public void Misplaced_and_unknown_rooms_block_nothing()
    {
        Room(Large, row: -5, column: 90);
        // No design has this id, so the room takes up no cells.
        Room(999);
        Assert.Equal(default, Judge(Large, 0, 0));
    }

    private RoomSpace.Verdict Judge(int design, int row, int column, QVRoom? moving = null) =>
        RoomSpace.Judge(ship, Designs.Find<RoomDesign>(design)!, row, column, moving);
}
