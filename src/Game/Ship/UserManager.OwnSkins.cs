namespace Quorvane.Game;

/// <summary>The skins that the player has, and the calls that buy them and put them on.</summary>
public partial class UserManager
{
    private readonly OrderedDictionary<int, UserSkin> userSkinDict = [];
    private readonly Dictionary<int, UserFleetCollection> userFleetCollectionDict = [];

    public bool UserHasUnlockedSkin(int userId, int skinSetId) =>
        userSkinDict.Values.Any(own => own.UserId == userId && own.SkinSetId == skinSetId);

    /// <summary>What a room of the fleet has printed.</summary>
    public static UserFleetCollection? GetUserFleetCollectionByRoomId(int roomId) =>
        Instance.userFleetCollectionDict.GetValueOrDefault(roomId);

    public void DownloadUserSkins(DownloadDelegate? done = null) =>
        Call("/UserService/ListUserSkins").LostUnnamed().Token()
            .ReadList<UserSkin>("UserSkins", TakeUserSkins).Send(done);

    public void ParseUserSkin(string xml) => TakeUserSkin(QVObject.Deserialize<UserSkin>(xml));

    public void ParseUserFleetCollections(string xml)
    {
        var collections = QVObject.DeserializeList<UserFleetCollection>(xml);
        userFleetCollectionDict.Clear();
        foreach (var collection in collections) userFleetCollectionDict[collection.RoomId] = collection;
    }

    public void ParseUserFleetCollection(string xml)
    {
        var collection = QVObject.Deserialize<UserFleetCollection>(xml);
        userFleetCollectionDict[collection.RoomId] = collection;
    }

    /// <summary>
    /// Dresses a room or an item, or undresses it if there is no set and no skin. The caller shows a room's new look at
    /// once.
    /// </summary>
    public void SetSkin(SkinType skinType, int id, int skinSetId, int skinId, Action<QVServerMessage?>? endAction) =>
        Call("/UserService/SetSkin3").Field("skinType", skinType).Field("id", id).Field("skinSetId", skinSetId)
            .Field("skinId", skinId).Token().Then(() =>
            {
                if (skinType == SkinType.RoomSkin) RoomManager.DoubtBalances(id);
                else if (ShipManager.Instance.PlayerShip?.GetItemByItemId(id) is { } item) item.SkinId = skinId;
            }).Send(endAction);

    /// <summary>Dresses the ammunition of a room.</summary>
    public void SetAmmoSkins(int id, int skinSetId, Action<QVServerMessage?>? endAction) =>
        Call("/UserService/SetAmmoSkins").Field("id", id).Field("skinSetId", skinSetId).Token()
            .Read<QVMainItem>("Item", TakeItem).Send(endAction);

    /// <summary>Buys a set, or takes a free one.</summary>
    /// <param name="bought">Runs even if the panel that asked is gone.</param>
    public void PurchaseSkin(int skinSetId, Action<QVServerMessage?>? endAction, Action? bought = null) =>
        Call("/UserService/PurchaseSkin").Shared().With("skinSetId", skinSetId)
            .Checked(ServerCall.Time, skinSetId, ServerCall.LoginToken, Configuration.ChecksumKey).Token().Post()
            .Costs(Designs.Find<SkinSet>(skinSetId)?.Cost).Read<SkinSet>("SkinSet", TakeSales)
            .Read<UserSkin>("UserSkin", TakeUserSkin).Read<QVMainItem>("Item", TakeItem).Then(bought).Send(failure =>
            {
                if (endAction != null) endAction(failure);
                else if (failure != null) AlertController.ShowReloadAlert(failure.Message);
            });

    /// <summary>How many times each set has been sold so far.</summary>
    public void DownloadSkinSales(Action done) =>
        Call("/UserService/ListSkinSetSales").ReadList<SkinSet>("SkinSets", static sets => sets.ForEach(TakeSales))
            .Then(done).Send();

    private static void TakeSales(SkinSet sold)
    {
        if (Designs.Find<SkinSet>(sold.SkinSetId) is { } set) set.PurchaseCount = sold.PurchaseCount;
    }

    private Action PrepareUserSkins(string xml)
    {
        var all = QVObject.DeserializeList<UserSkin>(xml);
        return () => TakeUserSkins(all);
    }

    private static void TakeItem(QVMainItem item) => ShipManager.Instance.PlayerShip?.AddItemToShip(item);

    private void TakeUserSkins(List<UserSkin> all)
    {
        userSkinDict.Clear();
        all.ForEach(TakeUserSkin);
    }

    private void TakeUserSkin(UserSkin own) => userSkinDict[own.UserSkinId] = own;
}
