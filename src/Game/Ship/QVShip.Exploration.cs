namespace Quorvane.Game;

/// <summary>
/// How far the stars are explored. Where the ship is, exploring goes on by itself: only the progress on arrival is
/// stored.
/// </summary>
public partial class QVShip
{
    /// <summary>0 to 100, as it is now.</summary>
    public double ExploredPercentage(int starSystemId)
    {
        if (UserStarSystemOf(starSystemId) is not { } known) return 0;
        var stored = known.ExplorationPercentage;
        if (starSystemId != DestinationStarSystemId
                || GalaxyManager.GetStarSystemDesignById(starSystemId) is not { } star)
            return stored;
        if (star.ExplorationDuration < 1 || stored >= 100) return 100;
        var left = star.ExplorationDuration - ExploredSeconds(star, stored);
        var sinceArrival = -this.NextStarSystemTravelTimeRemaining;
        var explored = Math.Min(sinceArrival, left) / left * (100 - stored);
        return Math.Max(0, stored + explored);
    }

    /// <summary>The seconds until the star is explored; below 0 afterwards.</summary>
    public double ExplorationTimeRemaining(int starSystemId)
    {
        if (UserStarSystemOf(starSystemId) is not { } known
                || GalaxyManager.GetStarSystemDesignById(starSystemId) is not { } star)
            return 0;
        var left = star.ExplorationDuration - ExploredSeconds(star, known.ExplorationPercentage);
        if (starSystemId != DestinationStarSystemId) return left;
        return star.ExplorationDuration < 1 ? 0 : left + this.NextStarSystemTravelTimeRemaining;
    }

    public QVUserStarSystem? UserStarSystemOf(int starSystemId) =>
        UserStarSystems?.Find(system => system.StarSystemId == starSystemId);

    private static int ExploredSeconds(StarSystemDesign star, int percentage) =>
        (int)(percentage / 100.0 * star.ExplorationDuration);
}
