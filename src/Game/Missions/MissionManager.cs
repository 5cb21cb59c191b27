namespace Quorvane.Game;

/// <summary>Missions, and all calls about them.</summary>
public partial class MissionManager : SingletonManager<MissionManager>
{
    public static MissionDesign? GetMissionDesignById(int id) => DesignTables.MissionDesigns.Find(id);
    public static List<MissionDesign> GetAllMissionDesigns() => [.. DesignTables.MissionDesigns.All];
}
