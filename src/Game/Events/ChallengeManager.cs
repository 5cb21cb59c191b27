namespace Quorvane.Game;

/// <summary>Ladders that players climb by winning.</summary>
public partial class ChallengeManager : SingletonManager<ChallengeManager>
{
    public static ChallengeDesign? GetChallengeDesignById(int id) => DesignTables.ChallengeDesigns.Find(id);
}
