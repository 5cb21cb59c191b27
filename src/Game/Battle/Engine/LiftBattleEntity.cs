using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>A lift car. It fetches the first crew member of its queue, and carries it until it leaves.</summary>
public partial class LiftBattleEntity : RoomBattleEntity
{
    private const double Precision = 10000;

    private Vector2Double position = new(0, 0);

    /// <summary>
    /// The lift rooms that the car serves, the lowest first. The first one's record stands for the car.
    /// </summary>
    public List<RoomEntity> tracks { get; set; } = [];

    /// <summary>The distance the car moves in a step.</summary>
    public double Speed { get; private set; }

    [LivesWithOwner]
    public CharacterBattleEntity? TakingCharacter => characterQueue.Count > 0 ? characterQueue[0] : null;

    public override Vector2Double Position
    {
        get => position;
        set
        {
            position = value;
            Appear();
            Show();
        }
    }

    public override Vector2Double LocalPosition => new(position.x, position.y + Raise);

    /// <summary>Even a car that isn't whole cells high stands on the floor, so its middle is higher.</summary>
    private double Raise => Height % Grid.GRID_WIDTH * 0.5;

    public void SetSpeed(double newSpeed) => Speed = Math.Round(newSpeed * 100, MidpointRounding.AwayFromZero) / 100;

    public bool Carries(CharacterBattleEntity crew) =>
        TakingCharacter?.Character.CharacterId == crew.Character.CharacterId;

    public bool TracksContainsGrid(Grid? cell)
    {
        if (cell == null) return false;
        foreach (var track in tracks)
        {
            if (track.Room is { } record && record.Column == cell.column && record.Row == cell.row) return true;
        }
        return false;
    }

    public bool TracksContainsRoom(RoomEntity roomEntity) => tracks.Contains(roomEntity);

    public void CharacterCalledLift(CharacterBattleEntity crew)
    {
        if (IsQueued(crew)) return;
        characterQueue.Add(crew);
        QVSDebug.LogWarning($"{crew.Object.Name} Added To {Object.Name}");
    }

    public void CharacterLeaveLift(CharacterBattleEntity crew)
    {
        crew.isBoardingLift = false;
        if (!IsQueued(crew)) return;
        characterQueue.Remove(crew);
        QVSDebug.LogWarning($"{crew.Object.Name} Leaves {Object.Name}");
    }

    public override void RunActions()
    {
        if (TakingCharacter is not { } served) return;
        double distance = Rounded(served.Position.y - position.y), step = Rounded(Speed);
        if (Math.Abs(distance) <= step)
        {
            position.y = served.Position.y;
            served.LiftArrived();
        }
        else position.y += served.Position.y > position.y ? step : -step;
        Show();
    }

    private static double Rounded(double value) => Math.Round(value * Precision) / Precision;

    private void Show() => Object.LocalPosition = new((float)position.x, (float)(position.y + Raise), Object.Depth);

    private bool IsQueued(CharacterBattleEntity crew)
    {
        foreach (var waiting in characterQueue)
        {
            if (waiting.Character.CharacterId == crew.Character.CharacterId) return true;
        }
        return false;
    }
}
