using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Fetches everything that the player owns except the ship itself, in one reply or list by list.</summary>
public partial class DataUnionManager
{
    [PerSession(From = nameof(NoOwners))]
    private static partial List<(string Element, Func<string, Action> Read)> PlayerData { get; }

    /// <summary>
    /// Registers the owner of one kind of the player's records. <paramref name="read"/> makes new records from the
    /// element's text, and the change that it returns puts them in place. Elements that can come with any reply are
    /// handled by <see cref="Received"/>, even in this reply.
    /// </summary>
    public static void RegisterPlayerData(string element, Func<string, Action> read) => PlayerData.Add((element, read));

    /// <summary>
    /// The requests for the player's data at the start, one after another: a single reply, or list by list if the
    /// tables are fetched that way, too.
    /// </summary>
    public Action<DownloadDelegate>[] PlayerSteps => IsSeparate ? PlayerLists :
    [
        done => DownloadCombinedData((message, success, code) =>
        {
            if (!success) FailedBulks++;
            done(message, success, code);
        }),
    ];

    /// <summary>Fetches everything that the player owns. The ship itself was fetched before.</summary>
    public void DownloadCombinedData(DownloadDelegate? done = null)
    {
        var call = CombinedData();
        foreach (var (element, read) in PlayerData) call.Prepare(element, read);
        call.Then(static () =>
        {
            CharacterManager.downloaded = true;
            ItemManager.downloaded = true;
        }).Send(done);
    }

    /// <summary>
    /// Fetches everything that the player owns, but applies only what the server also reports during play:
    /// <see cref="Received"/> passes it on. Rooms, crew and items stay as they are.
    /// </summary>
    public void DownloadNews() => CombinedData().Send();

    private ServerCall CombinedData() =>
        Call(FeatureManager.finalizeBattleCompression
            ? "/UserService/ListAllUserDataFirst2"
            : "/UserService/ListAllUserDataFirst", "ListAllUserDataFirst")
            .With("userId", UserManager.Instance.user.Id).Token();

    /// <summary>
    /// The requests in an order in which each finds what it needs: rules come after their rooms and crew.
    /// </summary>
    private Action<DownloadDelegate>[] PlayerLists =>
    [
        done => AchievementManager.Instance.DownloadAchievements(HandlerFor(done)),
        done => ResearchManager.Instance.DownloadResearches(done),
        done => MessageManager.Instance.ListImportantMessagesFromServer(HandlerFor(done)),
        done => GalaxyManager.Instance.DownloadUserStarSystems(HandlerFor(done)),
        done => GalaxyManager.Instance.DownloadStarSystemDetails(HandlerFor(done)),
        done => GalaxyManager.Instance.DownloadMarkerData(HandlerFor(done)),
        done => TaskManager.Instance.DownloadTasks(HandlerFor(done)),
        done => MissionManager.Instance.DownloadCompletedMissionEvents(done),
        done => SituationManager.Instance.DownloadSituations(done),
        done => UserManager.Instance.DownloadUserSkins(done),
        done => AllianceManager.Instance.DownloadUserInfrastructureCollections(HandlerFor(done)),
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

    private QVSDownloadCompletionHandler HandlerFor(DownloadDelegate done) =>
        new(Object, (message, success, code, _) => done(message, success, code));

    private static List<(string Element, Func<string, Action> Read)> NoOwners() => [];
}
