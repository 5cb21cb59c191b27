/*
 * Fills the hull that has the most usable cells with rooms and crew, then times building its view
 * and drawing it at rest in a window without a screen. The public Run prepares a temporary folder
 * and a session, Begin loads the designs and pictures, and the protected Run measures and throws
 * when a limit is passed. A derived benchmark can override that second Run and still use Largest
 * and Furnish, which need the session and the tables that were set up before.
 */
using Quorvane.Engine;
using Quorvane.Game;
using Quorvane.Server;

namespace Quorvane.Bench;

/// <summary>
/// The largest ship of the world, full of rooms and crew: built in under 50 ms, and a frame at rest under 2 ms without
/// allocating. Prints the frame's cost.
/// </summary>
internal class Ships : IBench
{
    private const double MaxBuildTime = 50, MaxPerFrame = 2;
    protected const int Frames = 200;
    private const int CrewPerRoom = 2;

    public virtual string Name => "ship";
    public string Unit => "ms a frame";

    public double Run()
    {
        var folder = Directory.CreateTempSubdirectory("quorvane-bench-").FullName;
        try
        {
            using var session = new Session();
            using var scope = session.Use();
            // Set within the session and before Begin, which writes the pictures to their places
            // on the device.
            DataFolder.Path = folder;
            return Run(Begin());
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    protected virtual double Run(FrameLoop loop)
    {
        var ship = Largest();
        ShipManager.Instance.ResetPlayerShip(ship);
        ShipEntity? view = null;
        var layer = new SceneObject("Layer");
        var build = Program.Best(10, () =>
        {
            // The previous round's ship goes first, so that ships don't pile up in the layer. Its
            // removal is part of the measured time.
            view?.Object.Destroy();
            ShipManager.Instance.CreateMainShip(ship, layer, null, made => view = Furnish(made));
            // The first frame belongs to the build, so work that is put off until then counts as
            // well.
            loop.Frame();
        });
        // These frames are not measured: they let the new ship come to rest first.
        for (var i = 0; i < Frames; i++) loop.Frame();
        // The runtime allocates now and then while it recompiles; a frame that allocates does so in each round.
        var allocated = long.MaxValue;
        var frame = Program.Best(5, () =>
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            for (var i = 0; i < Frames; i++) loop.Frame();
            // The division is between whole numbers: a round that allocates 199 bytes over 200
            // frames counts as 0, one with 200 bytes as 1. Only this thread's allocations are
            // seen, and the lowest round is kept.
            allocated = Math.Min(allocated, (GC.GetAllocatedBytesForCurrentThread() - before) / Frames);
        }) / Frames;
        Console.WriteLine($"{ship.ShipDesign!.ShipDesignName}: {ship.Rooms.Length} rooms, {ship.Characters.Length} crew; built in {build:0.0} ms, {allocated} bytes a frame");
        if (build > MaxBuildTime)
            throw new LimitException($"Building takes {build:0.0} ms; {MaxBuildTime} is the limit.");
        if (frame > MaxPerFrame)
            throw new LimitException($"A frame takes {frame:0.00} ms; {MaxPerFrame} is the limit.");
        if (allocated > 0) throw new LimitException($"A frame at rest allocates {allocated} bytes.");
        return frame;
    }

    /// <summary>Begins a game with the world's tables, and its pictures as if they had been downloaded.</summary>
    private static FrameLoop Begin()
    {
        var loop = new FrameLoop(new HeadlessWindow());
        var world = AppFiles.Folder(Path.Combine("content", "world"));
        // The object isn't kept, but it has to be made before the loop below goes through the
        // tables.
        _ = new WorldDesigns(world);
        foreach (var file in DesignTables.Files.All.Where(static file => file.PathOnDevice != null))
        {
            // The first pattern always matches and only names the path; files without a picture in
            // the world's folder are skipped.
            if (Path.Combine(world, file.AwsFilename) is var picture && File.Exists(picture))
                SafeFile.Write(file.PathOnDevice!, File.ReadAllBytes(picture));
        }
        return loop;
    }

    /// <summary>
    /// Called back while the main ship is created, so the work done here counts towards the build
    /// time.
    /// </summary>
    protected static ShipEntity Furnish(ShipEntity view)
    {
        view.CreateGridsNew(null, flip: false, createGridObjects: true);
        view.Object.LocalPosition = default;
        RoomManager.Instance.CreateRendererRooms(isBattle: false, view, static built =>
        {
            built.InitializeShip();
            built.InitializeCrew(null, null, null);
            built.CreateOrRefreshThrusters();
            built.ShowShip(showExterior: false, animateScale: false, 0);
        }, buttonDel: null, roomInventory: null, createSmoke: false, isMainSceneEntity: true);
        return view;
    }

    /// <summary>The largest ship: each free place has a room of the next design, and each room some crew.</summary>
    protected static QVMainShip Largest()
    {
        // The mask has one character for each cell, and a 0 is no place for a room: a mask of 0110
        // counts as 2.
        var hull = DesignTables.ShipDesigns.All.MaxBy(static design => design.Mask.Count(static cell => cell != '0'))!;
        var ship = new QVMainShip
        {
            ShipId = 1, ShipDesignId = hull.ShipDesignId, UserId = 1, ShipName = "Bench", SkinOpacityValue = 1
        };
        // The mask has to be read before columns, rows and mask are used below.
        ship.ReadMask();
        var free = new bool[ship.columns, ship.rows];
        for (var column = 0; column < ship.columns; column++)
        {
            // A copy of its own, so that marking places as taken leaves the ship's mask alone.
            for (var row = 0; row < ship.rows; row++) free[column, row] = ship.mask[column, row] != 0;
        }
        var designs = DesignTables.RoomDesigns.All.Where(static design => design is { Rows: 2, Columns: 2 }).ToArray();
        var crew = DesignTables.CharacterDesigns.All.ToArray();
        // Scans row by row and stops one short of the last row and column, because a room covers
        // two of each. A free area four wide and two high gets rooms at columns 0 and 2.
        for (var row = 0; row < ship.rows - 1; row++)
        {
            for (var column = 0; column < ship.columns - 1; column++)
            {
                if (!free[column, row] || !free[column + 1, row] || !free[column, row + 1]
                        || !free[column + 1, row + 1])
                    continue;
                free[column, row] = free[column + 1, row] = free[column, row + 1] = free[column + 1, row + 1] = false;
                // Ids begin at 1 and also choose the design: with three designs, rooms 1, 2, 3 and
                // 4 take those at index 1, 2, 0 and 1.
                var id = ship.QVMainRooms.Count + 1;
                ship.AddRoom(new QVMainRoom
                {
                    RoomId = id, ShipId = 1, RoomDesignId = designs[id % designs.Length].RoomDesignId, Row = row,
                    Column = column, RoomStatus = RoomStatus.Normal
                });
                for (var i = 0; i < CrewPerRoom; i++)
                {
                    // Crew are numbered across the whole ship: room 1 has members 1 and 2, room 2
                    // has 3 and 4.
                    var member = ship.QVMainCharacters.Count + 1;
                    ship.AddCharacterToShip(new QVMainCharacter
                    {
                        CharacterId = member, CharacterName = "Crew",
                        CharacterDesignId = crew[member % crew.Length].CharacterDesignId, RoomId = id, ShipId = 1,
                        OwnerShipId = 1
                    });
                }
            }
        }
        // Comes last, when all rooms and crew have been added.
        ship.InitializeShip();
        return ship;
    }
}
