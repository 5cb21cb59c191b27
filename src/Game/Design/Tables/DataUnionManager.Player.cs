using Quorvane.Engine;

namespace Quorvane.Game;

public partial class DataUnionManager
{
    [PerSession(From = nameof(NoOwners))] private static partial List<(string Element, Func<string, Action> Read)> PlayerData { get; }

    /// <summary>
    /// Says once who holds a kind of the player's records. <paramref name="read"/> makes new records from the element's text; the
    /// change that it returns puts them in place. What travels along with any reply is taken by <see cref="Received"/>, from this one too.
    /// </summary>
    public static void HoldPlayerData(string element, Func<string, Action> read) => PlayerData.Add((element, read));

    /// <summary>At the start, one after another: one reply, or list by list where the tables come so as well.</summary>
    public Action<DownloadDelegate>[] PlayerSteps => IsSeparate ? PlayerLists :
    [
        done => DownloadCombinedData((message, success, code) =>
        {
            if (!success) FailedBulks++;
            done(message, success, code);
        }),
    ];

    /// <summary>All that the player owns, after the ship itself was downloaded.</summary>
    public void DownloadCombinedData(DownloadDelegate? done = null)
    {
        var path = "/UserService/ListAllUserDataFirst" + (FeatureManager.finalizeBattleCompression ? "2" : "");
        var call = Call(path, "ListAllUserDataFirst")
            .With("userId", UserManager.Instance.user.Id).Token();
        foreach (var (element, read) in PlayerData) call.Prepare(element, read);
        call.Send(done);
    }

    /// <summary>In the order in which they need each other: rules come after their rooms and crew.</summary>
    private Action<DownloadDelegate>[] PlayerLists =>
    [
        done => AchievementManager.Instance.DownloadAchievements(Told(done)), done => ResearchManager.Instance.DownloadResearches(done),
        done => MessageManager.Instance.ListImportantMessagesFromServer(Told(done)), done => GalaxyManager.Instance.DownloadUserStarSystems(Told(done)),
        done => GalaxyManager.Instance.DownloadStarSystemDetails(Told(done)), done => GalaxyManager.Instance.DownloadMarkerData(Told(done)),
        done => TaskManager.Instance.DownloadTasks(Told(done)), done => MissionManager.Instance.DownloadCompletedMissionEvents(done),
        done => SituationManager.Instance.DownloadSituations(done), done => UserManager.Instance.DownloadUserSkins(done),
        done => AllianceManager.Instance.DownloadUserInfrastructureCollections(Told(done)),
        done => ItemManager.Instance.DownloadItems<QVMainItem>((items, message, success, code) =>
        {
            if (success && ShipManager.Instance.PlayerShip is { } ship) items.ForEach(item => ship.AddItemToShip(item));
            done(message, success, code);
        }),
        done => CharacterManager.Instance.DownloadCharacters(done),
        done => RoomManager.Instance.DownloadRooms(new(Object, (rooms, message, success, code) =>
        {
            foreach (var room in rooms ?? []) ShipManager.Instance.PlayerShip?.AddRoom(room);
            done(message, success, code);
        })),
        done => RoomManager.Instance.DownloadRoomActions(done, ShipManager.Instance.PlayerShip?.ShipId ?? 0),
        done => CharacterManager.Instance.DownloadCharacterActions(done, ShipManager.Instance.PlayerShip?.ShipId ?? 0),
    ];

    private QVSDownloadCompletionHandler Told(DownloadDelegate done) => new(Object, (message, success, code, _) => done(message, success, code));

    private static List<(string Element, Func<string, Action> Read)> NoOwners() => [];
}
