/*
 * Keeps the player's collections from buildings in one dictionary by building id. TrackCollections
 * registers the handlers through which pushed news and the player data come in. Whole sets, from
 * the player data or a download, replace the dictionary, while a collected reward changes a single
 * entry through Keep. Lookups by id fall back to an empty record when nothing is stored.
 */
namespace Quorvane.Game;

/// <summary>What the player has collected from the fleet's buildings in star systems.</summary>
public sealed partial class AllianceManager
{
    /// <summary>The collections by the building's id.</summary>
    private Dictionary<int, UserInfrastructureCollection> userInfrastructureCollectionDict = [];

    /// <summary>
    /// Registers for news of guests, fleets and members, and for the player's collections from buildings.
    /// </summary>
    public void TrackCollections()
    {
        Received.TakePushed("Character", TakeGuest);
        Received.TakePushed("Alliance", static xml =>
        {
            // The number has to be noted before TakeFleet runs, since that method checks
            // latestFleetNews to decide whether a record is outdated. DownloadAllianceMembers uses
            // it too, to notice an overtaken list.
            Instance.latestFleetNews = Received.Note();
            Instance.TakeFleet(QVObject.Deserialize<QVAlliance>(xml));
        });
        Received.Take(Starbase,
            static xml => QVObject.DeserializeList<QVUser>(xml).ForEach(Instance.starbaseUpdateDelegate.Raise));
        Received.TakePushed(Member,
            static xml => QVObject.DeserializeList<QVUser>(xml).ForEach(Instance.memberUpdateDelegate.Raise));
        DataUnionManager.RegisterPlayerData("UserInfrastructureCollections", xml =>
        {
            // The text is read before the action is handed back, so if reading throws, the old
            // collections stay in place.
            var collections = ReadCollections(xml);
            return () => userInfrastructureCollectionDict = collections;
        });
    }

    public override void ClearData() => userInfrastructureCollectionDict.Clear();

    /// <summary>
    /// The answer replaces the whole dictionary, so a building missing from it goes back to the
    /// empty record.
    /// </summary>
    public void DownloadUserInfrastructureCollections(QVSDownloadCompletionHandler? del) =>
        Call("/AllianceService/ListUserInfrastructureCollection").LostUnnamed()
            .Checked(ServerCall.Time, Configuration.ChecksumKey).Token().Post()
            .ReadText("UserInfrastructureCollections", ParseUserInfrastructureCollections).Send(del);

    public void ParseUserInfrastructureCollections(string xml) =>
        userInfrastructureCollectionDict = ReadCollections(xml);

    /// <summary>
    /// The player's collection from a building. For a building without one, it is an empty record that was never
    /// started.
    /// </summary>
    public UserInfrastructureCollection GetUserStarSystemInfrastructureById(int starSystemInfrastructureId) =>
        userInfrastructureCollectionDict.GetValueOrDefault(starSystemInfrastructureId)
        ?? new UserInfrastructureCollection
        {
            StarSystemInfrastructureId = starSystemInfrastructureId, StartDate = XmlValues.OriginDate,
            CollectionDate = XmlValues.OriginDate,
        };

    public void CollectInfrastructureReward(int starSystemInfrastructureId, Action<QVServerMessage?>? endAction) =>
        Call("/AllianceService/CollectInfrastructureRewards", "CollectInfrastructureRewards").Shared()
            .With("starSystemInfrastructureId", starSystemInfrastructureId)
            .Checked(ServerCall.Time, Configuration.ChecksumKey).Token().Post()
            .Read<QVMainCharacter>("Character", static member => CharacterManager.Instance.AddCharacter(member))
            .Read<QVMainItem>("Item", TakeItem)
            .Read<UserInfrastructureCollection>("UserInfrastructureCollection", Keep)
            .Read<QVUser>("User", UserManager.Instance.TakeNewest).Send(endAction);

    /// <summary>
    /// Adds the building's entry or overwrites it; the other buildings keep theirs.
    /// </summary>
    private void Keep(UserInfrastructureCollection collection) =>
        userInfrastructureCollectionDict[collection.StarSystemInfrastructureId] = collection;

    /// <summary>
    /// A later record for the same building overwrites an earlier one instead of throwing: two
    /// records for building 7 leave one entry, the second. An empty list gives an empty dictionary.
    /// </summary>
    private static Dictionary<int, UserInfrastructureCollection> ReadCollections(string xml)
    {
        var all = new Dictionary<int, UserInfrastructureCollection>();
        foreach (var collection in QVObject.DeserializeList<UserInfrastructureCollection>(xml))
            all[collection.StarSystemInfrastructureId] = collection;
        return all;
    }
}
