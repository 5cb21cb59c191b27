using Quorvane.Engine;

namespace Quorvane.Game.Tests;

public sealed class ShipViewTests : ShipFixture
{
    private ShipEntity Show(bool flip = false)
    {
        ShipEntity? made = null;
        ShipManager.Instance.CreateLightShip(ship, new SceneObject("Layer"), null, view => made = view);
        made!.CreateGridsNew(null, flip, createGridObjects: true);
        return made;
    }

    [Fact]
    public void Cells_are_numbered_row_by_row_and_lie_on_the_ship()
    {
        var view = Show();
        Assert.Equal((100, 75), (view.Width, view.Height));
        var (right, below) = (view.gridMap.grid[3, 0], view.gridMap.grid[0, 1]);
        Assert.Equal((4, 5, "Grid(0,1)"), (right.ID, below.ID, below.Name));
        Assert.Equal((37.5f, 25f), (right.localPos.X, right.localPos.Y));
        Assert.False(view.gridMap.grid[3, 2].IsActive);
        Assert.Equal(-37.5f, Show(flip: true).gridMap.grid[3, 0].localPos.X);
    }

    [Theory]
    [InlineData(false, -37.5, 25, 0, 0)]
    [InlineData(false, 12.6, -12.4, 2, 1)]
    [InlineData(true, -37.5, 25, 3, 0)]
    public void A_position_is_converted_to_its_cell(bool flip, double x, double y, int column, int row)
    {
        var cell = Show(flip).ConvertPositionToGrid(new(x, y))!;
        Assert.Equal((column, row), (cell.column, cell.row));
    }

    [Fact]
    public void Rectangles_of_cells_are_made_once()
    {
        var view = Show();
        var cells = view.GetAllGridsFromBounds(-1, 2, 0, 1);
        Assert.Equal([1, 2], cells.Select(static cell => cell.ID));
        Assert.Same(cells, view.GetAllGridsFromBounds(-1, 2, 0, 1));
        Assert.Null(view.ConvertPositionToGrid(new(500, 0)));
    }

    [Fact]
    public void Lifts_directly_above_one_another_share_a_car()
    {
        SetRooms(new() { RoomDesignId = 1, RoomType = RoomType.Lift, Rows = 1, Columns = 1, Capacity = 150 },
            new() { RoomDesignId = 2, RoomType = RoomType.Lift, Rows = 1, Columns = 1, Capacity = 250 });
        SetShips(new ShipDesign { ShipDesignId = 10, Rows = 6, Columns = 1, Mask = "111111" });
        var view = Show();
        foreach (var (design, row) in ((int, int)[])[(1, 5), (2, 4), (1, 2)])
        {
            var room = new SceneObject("Lift", view.roomLayer).Add<RoomEntity>();
            room.Room = Room(design, row: row);
            view.roomEntities.Add(room);
        }
        view.InitializeShip();
        Assert.Equal([2, 1], view.lifts.Select(static lift => lift.tracks.Count));
        Assert.Equal((2.0, view.gridMap.grid[0, 5].LocalPosition.y), (view.lifts[0].Speed, view.lifts[0].Position.y));
    }

    [Fact]
    public void The_lights_over_a_starry_hull_vanish_and_return_with_it()
    {
        var stars = Templates.Current.Get("SkinGalaxy").Make(new SceneObject("Hull") { Size = new(200, 100) });
        foreach (var isShown in (bool[])[true, false, true])
        {
            stars.Active = isShown;
            Game.Frames(100);
            Assert.Equal(isShown ? stars.Get<GSShipSkinGalaxy>()!.colStartEndPos.Count / 2 : 0,
                stars.GetAll<Trail>().Count);
        }
    }

    [Fact]
    public void A_ship_without_a_record_or_a_place_isnt_made()
    {
        ShipManager.Instance.CreateMainShip(null, new SceneObject("Layer"), null,
            static _ => Assert.Fail("Made of nothing."));
        ShipManager.Instance.CreateMainShip(ship, null, null, static _ => Assert.Fail("Made nowhere."));
        SetShips();
        ShipManager.Instance.CreateMainShip(new QVShip { ShipDesignId = 99, StickerString = "5@1-2" },
            new SceneObject("Layer"), null, null);
    }

    [Fact]
    public void A_battle_counts_the_hull_in_whole_hundredths()
    {
        ship.Hp = 0.125;
        ShipManager.Instance.CreateBattleShip(ship, new SceneObject("Layer"), null, null);
        Assert.Equal(12, ship.ConvertedHp);
    }
}
