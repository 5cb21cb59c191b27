using System.Globalization;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>One car for each unbroken run of lift rooms.</summary>
public partial class ShipBattleEntity
{
    /// <summary>Used in place of a crew member's id if there is no lift car, and for a free one.</summary>
    internal const int NoLift = 0, FreeLift = -1;

    public List<LiftBattleEntity> battleLifts { get; } = [];

    public override void BuildLiftWithSortedDictionary(Dictionary<int, List<RoomEntity>> liftDictionary)
    {
        foreach (var car in battleLifts) car.Object.Destroy();
        battleLifts.Clear();
        foreach (var lane in liftDictionary.Values.SelectMany(Lanes)) battleLifts.Add(BuildCar(lane));
    }

    public LiftBattleEntity? GetLiftEntityByCharacter(CharacterBattleEntity crew)
    {
        foreach (var car in battleLifts)
        {
            if (car.TracksContainsGrid(crew.currentGrid) || car.Carries(crew)) return car;
        }
        return null;
    }

    /// <summary>
    /// Calls the lift car of the next cell. Returns the id of the crew member that it has served until now,
    /// <see cref="NoLift"/> or <see cref="FreeLift"/>.
    /// </summary>
    public int CharacterGettingIntoLiftAtNextGrid(CharacterBattleEntity crew, Grid cell)
    {
        var current = GetLiftEntityByCharacter(crew);
        if (CarAt(cell) is not { } car) return NoLift;
        if (car != current) CharacterReleaseLift(crew);
        var served = car.TakingCharacter;
        car.CharacterCalledLift(crew);
        return served?.Character.CharacterId ?? FreeLift;
    }

    public void CharacterReleaseLift(CharacterBattleEntity crew)
    {
        foreach (var car in battleLifts) car.CharacterLeaveLift(crew);
    }

    /// <summary>The speed of the lift that carries the crew member; 0 for one that doesn't ride.</summary>
    public double GetYSpeedOfCharacterEntity(CharacterBattleEntity crew)
    {
        foreach (var car in battleLifts)
        {
            if (car.Carries(crew)) return car.Speed;
        }
        return 0;
    }

    /// <summary>
    /// The id of the crew member that the lift car of a cell serves, <see cref="NoLift"/> or <see cref="FreeLift"/>.
    /// </summary>
    public int GridBelongsToLift(Grid cell) =>
        CarAt(cell) is { } car ? car.TakingCharacter?.Character.CharacterId ?? FreeLift : NoLift;

    private LiftBattleEntity? CarAt(Grid cell)
    {
        foreach (var car in battleLifts)
        {
            if (car.TracksContainsGrid(cell)) return car;
        }
        return null;
    }

    private void LeaveLifts(CharacterBattleEntity crew, RoomBattleEntity room)
    {
        QVSDebug.LogWarning("Leaving Lift");
        foreach (var car in battleLifts)
        {
            if (car.TracksContainsRoom(room)) car.CharacterLeaveLift(crew);
        }
    }

    private LiftBattleEntity BuildCar(LiftLane lane)
    {
        var lowest = lane.tracks[0];
        var thing = new SceneObject(
            string.Create(CultureInfo.InvariantCulture, $"{Object.Name}LiftContainer{battleLifts.Count}"), roomLayer);
        var image = thing.Add<Image>();
        image.SortingLayer = SortingLayer.LiftContainer;
        image.CatchesPointer = false;
        image.Material = QVShip.unlitShipHsbMaterial;
        image.SetImageSprite(lane.liftSprite);
        var car = thing.Add<LiftBattleEntity>();
        car.shipEntity = this;
        car.Room = lowest.Room;
        car.tracks = lane.tracks;
        if (lowest.Room is { } record) car.Position = gridMap.grid[record.Column, record.Row].LocalPosition;
        car.SetSpeed(lane.tracks.Sum(static t => t.RoomDesign?.Capacity ?? 0) / (lane.tracks.Count * 100.0));
        thing.LocalPosition = car.Position.ConvertToVector3();
        return car;
    }
}
