/*
 * Turns the ship's usable lift rooms into lift cars. BuildLift picks the rooms, sorts them from
 * the bottom up and groups them by column; Lanes cuts each column wherever a row is missing, and
 * CreateCar makes one scene object per lane. The cars are kept in the shared list of lifts, which
 * is rebuilt as a whole each time. CreateCar reads the cell of a lane's lowest room, so the cells
 * must have been made first.
 */
using System.Globalization;
using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>One car for each unbroken column of lift rooms.</summary>
public partial class ShipEntity
{
    private const float CarOpacity = 0.5f;

    /// <summary>Called again after every change that can touch a lift.</summary>
    public void BuildLift() => BuildLiftWithSortedDictionary(SortLift(roomEntities.FindAll(room =>
        room.Room is { RoomType: RoomType.Lift, RoomStatus: RoomStatus.Normal } lift && IsAboard(lift)))
        .GroupBy(static lift => lift.Room!.Column)
        .ToDictionary(static column => column.Key, static column => column.ToList()));

    /// <summary>The lowest first.</summary>
    public List<RoomEntity> SortLift(List<RoomEntity> liftsList) =>
        [.. liftsList.OrderByDescending(static lift => lift.Room!.Row)];

    public virtual void BuildLiftWithSortedDictionary(Dictionary<int, List<RoomEntity>> liftDictionary)
    {
        // Old cars are destroyed before the list forgets them, or they would stay on the room
        // layer beside the new ones.
        foreach (var car in lifts) car.Object.Destroy();
        lifts.Clear();
        foreach (var lane in liftDictionary.Values.SelectMany(Lanes)) lifts.Add(CreateCar(lane));
    }

    /// <summary>A record may name a place that the ship doesn't have.</summary>
    private bool IsAboard(QVRoom room) => room is { Row: >= 0, Column: >= 0 } && room.Column < gridMap.grid.GetLength(0)
        && room.Row < gridMap.grid.GetLength(1);

    /// <summary>
    /// Needs the column sorted by falling row, since each lift is compared only with the last one
    /// taken. Rows 6, 5, 3 give two lanes: 6 with 5, and 3 alone.
    /// </summary>
    protected List<LiftLane> Lanes(List<RoomEntity> column)
    {
        var lanes = new List<LiftLane>();
        foreach (var lift in column)
        {
            if (lanes.Count == 0 || lanes[^1].tracks[^1].Room!.Row != lift.Room!.Row + 1)
                lanes.Add(new LiftLane { liftSprite = CarSprite(lift.Room!) });
            lanes[^1].tracks.Add(lift);
        }
        return lanes;
    }

    /// <summary>
    /// The room's own skin goes first, then the first design sprite that names a car, then the
    /// ship's design.
    /// </summary>
    private SpriteDesign? CarSprite(QVRoom lift) => lift.CurrentSkin?.SkinDesignMetadata?.LiftOverrideSprite
        ?? RoomManager.GetRoomDesignSpritesWithRoomDesignId(lift.RoomDesignId, orderByDescending: true)
            .Select(static sprite => sprite.Metadata?.LiftOverrideSprite)
            .FirstOrDefault(static sprite => sprite != null)
        ?? QVShip.ShipDesign?.LiftSprite;

    private LiftMainEntity CreateCar(LiftLane lane)
    {
        var lowest = lane.tracks[0].Room!;
        var thing = new SceneObject($"{Object.Name}LiftContainer{lifts.Count.ToString(CultureInfo.InvariantCulture)}",
            roomLayer);
        var image = thing.Add<Image>();
        image.SortingLayer = SortingLayer.LiftContainer;
        image.Alpha = CarOpacity;
        image.CatchesPointer = false;
        image.Material = QVShip.LightingMaterial;
        image.SetImageSprite(lane.liftSprite);
        var car = thing.Add<LiftMainEntity>();
        car.shipEntity = this;
        car.Room = lowest;
        car.originRoomId = lowest.RoomId;
        car.tracks = lane.tracks;
        car.Position = gridMap.grid[lowest.Column, lowest.Row].LocalPosition;
        // The mean capacity in hundredths: rooms with 100 and 200 give 300 / (100 * 2) = 1.5.
        car.SetSpeed(lane.tracks.Sum(static track => track.RoomDesign?.Capacity ?? 0) / (100.0 * lane.tracks.Count));
        // The car stands on the floor of its lowest room.
        thing.LocalPosition =
            new Vector3((float)car.Position.x, (float)(car.Position.y - (Cell - thing.Height) / 2), 0);
        return car;
    }
}
