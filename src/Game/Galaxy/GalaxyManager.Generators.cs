using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Asks for new markers at the times when they appear.</summary>
public partial class GalaxyManager
{
    private const int FirstCheckDelay = 20, CheckInterval = 5;

    private bool generatorUpdating;

    /// <summary>Whether the last request failed. If so, the next check asks again.</summary>
    private bool isUpdateMissed;

    /// <summary>Whether the markers that only members get have been fetched.</summary>
    private bool hasMembersMarkers;

    /// <summary>The markers of a member have come with the login.</summary>
    public override void PlayerDataArrived() => hasMembersMarkers = UserManager.Instance.user.IsVIP;

    /// <summary>
    /// Fetches markers and the player's progress with them, in one request. Markers that the reply doesn't list stay.
    /// </summary>
    public void DownloadMarkerData(QVSDownloadCompletionHandler? done) =>
        Call("/GalaxyService/ListStarSystemMarkersAndUserMarkers").LostUnnamed().Token()
        .ReadList<QVSystemMarker>("StarSystemMarkers", galaxyMap.AddMarkers)
        .ReadList<UserMarker>("UserMarkers", all => all.ForEach(StoreUserMarker)).Send(done);

    private IEnumerator<Wait> WatchGenerators()
    {
        yield return Wait.Seconds(FirstCheckDelay);
        while (true)
        {
            if (!generatorUpdating && Login.AccessToken.Length > 0) CheckGeneratorsForUpdate();
            yield return Wait.Seconds(CheckInterval);
        }
    }

    /// <summary>
    /// Asks for markers that are due. Those that were due before the first check have come with the login.
    /// </summary>
    private void CheckGeneratorsForUpdate()
    {
        var now = SharedManager.CurrentTime();
        var isMember = UserManager.Instance.user.IsVIP;
        var isDue = isUpdateMissed || isMember && !hasMembersMarkers;
        hasMembersMarkers = isMember;
        foreach (var generator in Designs.All<StarSystemMarkerGenerator>())
        {
            if (generator.GenerationInterval < 1) continue;
            var isKnown = generator.LastUpdateTime > generator.StartDate;
            if (isKnown && generator.NextUpdateIntervalDate >= now) continue;
            generator.LastUpdateTime = now;
            isDue |= isKnown;
        }
        if (!isDue) return;
        generatorUpdating = true;
        DownloadMarkerData(new QVSDownloadCompletionHandler(Object, MarkerUpdateComplete));
    }

    private void MarkerUpdateComplete(string message, bool success, ErrorCode errorCode, string source)
    {
        generatorUpdating = false;
        isUpdateMissed = !success;
        if (!success || IGalaxyScene.Current is not { } map) return;
        map.CreateAndUpdateMarkers(galaxyMap.GetAllSystemMarkers());
        map.RefreshMissionPanel();
    }
}
