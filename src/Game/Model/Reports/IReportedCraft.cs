namespace Quorvane.Game;

public interface IReportedCraft
{
    int CraftId { get; }
    string CraftName { get; }

    /// <summary>The id of the room that has launched the craft; 0 if none has.</summary>
    int LaunchingRoomId { get; }
}
