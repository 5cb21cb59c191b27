/*
 * Keeps two stores up to date from server replies: the player's own records, in a list on the
 * ship, and the details of stars, in galaxyMap. TrackStars registers the handlers for news that
 * arrives with other replies, while the download methods ask for the same kinds of data directly.
 * The getters only read what is stored and send no request. Without a ship there is no place for
 * the player's records, so reads fall back to empty values and writes are dropped.
 */
namespace Quorvane.Game;

/// <summary>
/// The player's knowledge of stars, and their owners. How far each one is explored is kept on the ship alone.
/// </summary>
public partial class GalaxyManager
{
    public static double GetStarSystemExploredPercentage(int starSystemId) =>
        CurrentPlayer.Instance.ExploredPercentage(starSystemId);
    /// <summary>
    /// 0 is also the answer without a ship, so it doesn't prove that a star has been explored.
    /// </summary>
    public static double GetStarSystemExplorationTimeRemaining(int starSystemId) =>
        CurrentPlayer.Instance.Ship?.ExplorationTimeRemaining(starSystemId) ?? 0;
    public static QVUserStarSystem? GetUserStarSystemByStarSystemId(int starSystemId) =>
        CurrentPlayer.Instance.Ship?.UserStarSystemOf(starSystemId);
    /// <summary>
    /// Builds a new list on each call, so a caller can loop over it while StoreUserStarSystem
    /// changes the ship's own list. The records in it are the same objects.
    /// </summary>
    public static List<QVUserStarSystem> GetAllUserStarSystems() =>
        [.. CurrentPlayer.Instance.Ship?.UserStarSystems ?? []];

    /// <summary>
    /// The number of explored systems, including the one where the ship is: its record has only what was known on
    /// arrival.
    /// </summary>
    public static int GetTotalExploredSystems() => CurrentPlayer.Instance.Ship is { } ship
        ? GetAllUserStarSystems().Count(system => ship.ExploredPercentage(system.StarSystemId) >= 100)
        : 0;

    /// <summary>
    /// Goes through the star designs instead of the player's records, and is true if there are no
    /// designs.
    /// </summary>
    public static bool KnowsAllStars =>
        Designs.All<StarSystemDesign>().All(static star => GetStarSystemExploredPercentage(star.StarSystemId) >= 100);

    /// <summary>Replaces the record of a star.</summary>
    public static void StoreUserStarSystem(QVUserStarSystem news)
    {
        if (CurrentPlayer.Instance.Ship is not { } ship) return;
        ship.UserStarSystems ??= [];
        // Removing by star before adding leaves one record per star. The new one goes to the end,
        // so the order of the list isn't stable.
        ship.UserStarSystems.RemoveAll(known => known.StarSystemId == news.StarSystemId);
        ship.UserStarSystems.Add(news);
    }

    public StarSystemDetail? GetStarSystemDetailByStarSystemId(int starSystemId) =>
        galaxyMap.GetStarSystemDetailByStarSystemId(starSystemId);
    public void StoreStarSystemDetail(StarSystemDetail detail) => galaxyMap.AddSystemDetail(detail);
    public int CountOwnerStarSystemsByAllianceId(int allianceId) =>
        galaxyMap.CountOwnerStarSystemsByAllianceId(allianceId);

    /// <summary>Registers for news of stars, which can come with any reply. All of them come with the login.</summary>
    public void TrackStars()
    {
        DataUnionManager.RegisterPlayerData("UserStarSystems", xml =>
        {
            // The list is parsed at once, but stored only by the returned action. The ship is
            // looked up when that action runs, not before.
            var all = QVObject.DeserializeList<QVUserStarSystem>(xml);
            return () => TakeUserStarSystems(all);
        });
        Received.Take("StarSystemDetails", xml =>
        {
            // Adds to the known details without clearing them, unlike DownloadStarSystemDetails.
            // The map is refreshed once, after the last one is stored.
            QVObject.DeserializeList<StarSystemDetail>(xml).ForEach(StoreStarSystemDetail);
            IGalaxyScene.Current?.RefreshStar();
        });
        Received.Take("StarSystemDetail", xml =>
        {
            StoreStarSystemDetail(QVObject.Deserialize<StarSystemDetail>(xml));
            IGalaxyScene.Current?.RefreshStar();
        });
    }

    public void DownloadUserStarSystems(QVSDownloadCompletionHandler? done) =>
        Call("/GalaxyService/ListUserStarSystems").LostInShort().Token()
            .With("clientDateTime", SharedManager.CurrentTime())
            .ReadList<QVUserStarSystem>("UserStarSystems", TakeUserStarSystems).Send(done);

    public void DownloadStarSystemDetails(QVSDownloadCompletionHandler? done) =>
        Call("/GalaxyService/ListStarSystemDetails").LostUnnamed().Token()
            .With("clientDateTime", SharedManager.CurrentTime())
            .ReadList<StarSystemDetail>("StarSystemDetails", all =>
        {
            // A full list replaces the old details: without clearing first, stars that the reply
            // no longer lists would stay.
            galaxyMap.ClearAllStarSystemDetails();
            all.ForEach(StoreStarSystemDetail);
        }).Send(done);

    /// <summary>Asks for the present state of a star.</summary>
    public void GetStarSystemDetails(int starSystemId, Action<QVServerMessage?, StarSystemDetail?> done)
    {
        // Stays null if the reply brings no detail, so done must expect null.
        StarSystemDetail? found = null;
        Call("/GalaxyService/GetStarSystemDetails").With("starSystemId", starSystemId).Token()
            .Read<StarSystemDetail>("StarSystemDetail", detail =>
            {
                found = detail;
                StoreStarSystemDetail(detail);
            })
            .Send(failure => done(failure, found));
    }

    private static void TakeUserStarSystems(List<QVUserStarSystem> all)
    {
        // The ship takes over this very list, and StoreUserStarSystem later changes it in place.
        // Earlier records that aren't in it are gone.
        if (CurrentPlayer.Instance.Ship is { } ship) ship.UserStarSystems = all;
    }
}
