namespace Quorvane.Game;

public interface IReportedCraft
{
    int CraftId { get; }
    string CraftName { get; }

    /// <summary>0 for a craft that no room launched.</summary>
    int LaunchingRoomId { get; }
}
