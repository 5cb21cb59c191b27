/*
 * Sends the player's crew requests to the character service and brings the replies into the local
 * game state. A method builds one chain on a ServerCall: path and parameters first, then handlers
 * for parts of the reply, and Send last with the caller's callback. Handlers write to the shared
 * user, the player's ship and the crew list through AddCharacter, AddItem and Leave. Where the
 * callback also needs the new crew member, a local variable carries it from the Read handler to
 * Send. Named, Gear, Taking and Blender hold the stretches of chain that several requests share.
 */
using System.Runtime.CompilerServices;

namespace Quorvane.Game;

/// <summary>Everything the player does with crew. On success the callback gets no message.</summary>
public partial class CharacterManager
{
    /// <summary>
    /// The url is the service path of the request, not a full address. The character is null
    /// whenever success is false, and may be null on success if the reply held none.
    /// </summary>
    public delegate void NewCharacterDelegate(DrawDesign drawDesign, QVMainCharacter? character, string url,
        string message, bool success);
    public delegate void NewMissionCharacterDelegate(QVMainCharacter? character, string url, string message,
        bool success);

    /// <summary>
    /// Constants because each path is used twice: to make the call and as the url for the callback.
    /// </summary>
    private const string DrawPath = "/CharacterService/Draw", MissionPath = "/CharacterService/CreateMissionCharacter";

    public void DownloadCharacters(SimpleManager.DownloadDelegate? done = null) =>
        ListCrew().Token().With("clientDateTime", SharedManager.CurrentTime()).Send(done);

    /// <summary>
    /// Hands each listed member to AddCharacter. The handler only adds, so a member that is missing
    /// from the reply is not taken off the ship here.
    /// </summary>
    private ServerCall ListCrew() =>
        Call("/CharacterService/ListAllCharactersOfUser", "ListAllCharactersOfUser")
            .ReadList<QVMainCharacter>("Characters", crew => crew.ForEach(AddCharacter)).Kept("Characters")
            .Unreadable(QVServerMessage.BrokenOnTheWay);

    public void DrawNewCharacter(DrawDesign drawDesign, NewCharacterDelegate? done)
    {
        // Filled by the handler in Taking and read in Then and Send, so it relies on the reply
        // being read first. Then sets the bonus from it: with a bonus of 5 and an increase of 2, a
        // hero brings it to 0 and any other result to 7. A reply without a character leaves this
        // null, which counts as no hero.
        QVMainCharacter? drawn = null;
        // The price is put on a new resource group, so the quantity in the design's own Cost stays
        // as it is. A design without a cost passes null to Costs.
        Taking(Call(DrawPath).With("drawDesignId", drawDesign.DrawDesignId)
                .Checked(ServerCall.Time, drawDesign.DrawDesignId, Configuration.ChecksumKey).Token().Post(),
            member => drawn = member)
            .Costs(drawDesign.Cost is { } cost
                ? new QVResourceGroup(cost) { quantity = CrewPrices.Draw(drawDesign, Ship) }
                : null)
            .Read<QVUser>("User", static news =>
            {
                // The user object is updated in place, not replaced by the one from the reply, so
                // code that holds a reference to it sees the new values.
                var user = UserManager.Instance.user;
                user.ServerDrawsUsedToday = news.ServerDrawsUsedToday;
                user.UnlockedCharacterDesignIds = news.UnlockedCharacterDesignIds;
                user.DrawsString = news.DrawsString;
                user.MapDayFromUser(news);
            })
            .Then(() => UserManager.Instance.user.HeroBonusChance = drawn?.CharacterDesign?.Rarity == Rarity.Hero
                ? 0
                : UserManager.Instance.user.HeroBonusChance + drawDesign.BonusIncrease)
            .Send((message, success, _) =>
                done?.Invoke(drawDesign, success ? drawn : null, DrawPath, message, success));
    }

    /// <summary>Makes any crew member of any level, for builders of missions.</summary>
    public void DrawNewMissionCharacter(CharacterDesign design, int level, NewMissionCharacterDelegate? done)
    {
        // Same path through Taking as a normal draw, so the member and any item come on board too,
        // but this chain states no cost and leaves the user's draw counts and hero bonus alone.
        QVMainCharacter? drawn = null;
        Taking(Call(MissionPath).LostUnnamed().With("characterDesignId", design.CharacterDesignId)
            .With("characterLevel", level).Token().Post(), member => drawn = member)
            .Send((message, success, _) => done?.Invoke(success ? drawn : null, MissionPath, message, success));
    }

    /// <summary>Raises a crew member to the next level.</summary>
    public void UpgradeCharacter(CharacterEntity characterEntity, Action<QVServerMessage?> endAction) =>
        Named("/CharacterService/UpgradeCharacter", characterEntity.Character.CharacterId).Shared()
            .Costs(CrewPrices.LevelUp(characterEntity.Character).ToGasObject())
            .Read<QVMainCharacter>("Character", news => UpdateCharacter(characterEntity, news)).Send(endAction);

    /// <summary>Room 0 is the inventory.</summary>
    public void MoveCharacterToRoom(int characterId, int roomId, Action<QVServerMessage?>? endAction) =>
        Call("/CharacterService/MoveCharacterToRoom").With("characterId", characterId).With("roomId", roomId).Token()
            .Post().Send(endAction);

    /// <summary>
    /// Sends a crew member away. The one that was drawn last is still worth something, so the reply
    /// has the new balances.
    /// </summary>
    public void DeleteCharacter(int characterId, Action<QVServerMessage?>? endAction) =>
        Named("/CharacterService/DeleteCharacter", characterId).Shared()
            .Read<QVUser>("User", UserManager.Instance.TakeBalances).Read<QVMainItem>("Item", AddItem)
            .Then(() => Leave(characterId)).Send(endAction);

    /// <summary>Merges two crew members into a new one, which hatches later.</summary>
    public void PrestigeCharacters(int prestigeCost, int characterId1, int characterId2,
        Action<QVServerMessage?, QVMainCharacter?, int>? endAction)
    {
        // Stays null until the reply is read. The callback gets it only without a failure, and
        // gets prestigeCost back unchanged in both cases.
        QVMainCharacter? merged = null;
        Call("/CharacterService/PrestigeCharacters").With("characterId1", characterId1)
            .With("characterId2", characterId2).Token().Post().Costs(prestigeCost.ToMineralObject())
            .Read<QVMainCharacter>("Character", member =>
            {
                merged = member;
                AddCharacter(member);
            })
            .Then(() =>
            {
                // The two old members go in Then, not when the request is sent, so a refused merge
                // costs the player nobody. Merging 5 and 9 into 12 adds 12 first and then removes
                // 5 and 9.
                Leave(characterId1);
                Leave(characterId2);
            })
            .Send(failure => endAction?.Invoke(failure, failure == null ? merged : null, prestigeCost));
    }

    /// <summary>Uses up one crew member to improve another of the same kind.</summary>
    public void ConsumeCharacter(int consumedCharacterId, int consumingCharacterId,
        Action<QVServerMessage?, QVMainCharacter?>? endAction)
    {
        // The improved member comes back in the reply and goes through AddCharacter, although the
        // player had it before. Only the consumed one leaves: if 5 is used up for 9, the reply
        // brings 9 and 5 is removed.
        QVMainCharacter? better = null;
        Call("/CharacterService/ConsumeCharacter").With("consumedCharacterId", consumedCharacterId)
            .With("consumingCharacterId", consumingCharacterId).Token().Post()
            .Read<QVMainCharacter>("Character", member =>
            {
                better = member;
                AddCharacter(member);
            })
            .Then(() => Leave(consumedCharacterId))
            .Send(failure => endAction?.Invoke(failure, failure == null ? better : null));
    }

    /// <summary>
    /// The item records are not touched here, since the chain has no handler for the reply. A
    /// caller that shows the gear must update it in endAction.
    /// </summary>
    public void WearItem(int characterId, int itemId, Action<QVServerMessage?>? endAction) =>
        Gear("/CharacterService/WearItem", characterId, itemId).Send(endAction);
    public void RemoveItem(int characterId, int itemId, Action<QVServerMessage?>? endAction) =>
        Gear("/CharacterService/RemoveItem", characterId, itemId).Send(endAction);
    public void RemoveAllItems(int characterId, Action<QVServerMessage?>? endAction) =>
        Named("/CharacterService/UnequipItems", characterId).Send(endAction);

    /// <summary>The egg hatches at once.</summary>
    public void SpeedUpMerge(int characterId, Action<QVServerMessage?>? endAction) =>
        Call("/CharacterService/SpeedUpEgg").With("characterId", characterId)
            .With("clientTime", SharedManager.CurrentTime()).Token().Post()
            .Rushes(GetCharacterByID(characterId) is { IsAvailable: false } egg
                ? (egg.AvailableDate - SharedManager.CurrentTime()).TotalSeconds
                : 0, Haste.Hatching).Send(endAction);

    /// <summary>Turns the favourite mark on or off.</summary>
    public void SetCharacterFlags(QVCharacter character, Action<QVServerMessage?, QVCharacter?>? endAction)
    {
        // The request carries the complete flags with only the favourite bit flipped by the
        // exclusive or, so the other flags go out unchanged. The character passed in is not
        // altered; the new state is the one in the reply.
        QVCharacter? changed = null;
        Call("/CharacterService/SetFlags").With("characterId", character.CharacterId)
            .With("flags", character.Flags ^ (int)CharacterFlags.Favourite).Token().Post()
            .Read<QVMainCharacter>("Character", news =>
            {
                changed = news;
                AddCharacter(news);
            })
            .Send(failure => endAction?.Invoke(failure, failure == null ? changed : null));
    }

    /// <summary>
    /// Blender must wrap the call before Then is added, as it supplies the token, the post and the
    /// handlers for the room and the item. The member leaves the local crew only in Then.
    /// </summary>
    public void BlendCharacter(int roomId, int characterId, Action<QVServerMessage?>? endAction) =>
        Blender(Call("/CharacterService/BlendCharacter").With("roomId", roomId).With("characterId", characterId)
            .Checked(ServerCall.Time, roomId, characterId, Configuration.ChecksumKey)).Then(() => Leave(characterId))
                .Send(endAction);

    /// <summary>Turns the blender's points into items.</summary>
    public void RedeemItem(int roomId, int itemDesignId, int quantity, Action<QVServerMessage?>? endAction) =>
        Blender(Call("/CharacterService/RedeemItem2").With("roomId", roomId).With("itemDesignId", itemDesignId)
            .With("quantity", quantity)
            .Checked(ServerCall.Time, roomId, itemDesignId, Configuration.ChecksumKey)).Send(endAction);

    /// <param name="characterIds">As "5,9".</param>
    public void FixInvalidEquipment(string characterIds, Action<QVServerMessage?>? endAction) =>
        Call("/CharacterService/FixInvalidEquipment").With("characterIds", characterIds).Token().Post()
            .ReadList<QVMainCharacter>("Characters", crew => crew.ForEach(AddCharacter)).Send(endAction);

    /// <summary>
    /// Names no crew member in the request and changes no local record, so marks already shown stay
    /// until the caller or a later download changes them.
    /// </summary>
    public void MarkCharactersNotNew(Action<QVServerMessage?>? endAction = null) =>
        Call("/CharacterService/MarkCharactersNotNew")
            .Checked(ServerCall.Time, ServerCall.LoginToken, Configuration.ChecksumKey).Token().Post().Send(endAction);

    /// <summary>
    /// The compiler fills in action with the name of the calling method, so RemoveAllItems is the
    /// action although its path ends in UnequipItems. Renaming a caller therefore changes the
    /// action passed to Call.
    /// </summary>
    private ServerCall Named(string path, int characterId, [CallerMemberName] string action = "") =>
        Call(path, action).With("characterId", characterId).Token().Post();
    /// <summary>
    /// Passes action on explicitly. Without that, Named would receive "Gear" for both wearing and
    /// removing.
    /// </summary>
    private ServerCall Gear(string path, int characterId, int itemId, [CallerMemberName] string action = "") =>
        Named(path, characterId, action).With("itemId", itemId);

    /// <summary>
    /// Adds the member to the crew before calling take, so take can count on AddCharacter having
    /// run. A reply that has only an item never calls take, and the caller's variable stays null.
    /// </summary>
    private ServerCall Taking(ServerCall call, Action<QVMainCharacter> take) => call
        .Read<QVMainCharacter>("Character", member =>
        {
            AddCharacter(member);
            take(member);
        })
        .Read<QVMainItem>("Item", AddItem);

    /// <summary>
    /// Adds the token, the post and the reply handlers shared by blending and redeeming. Parameters
    /// and checksum must already be on the call that is passed in.
    /// </summary>
    private static ServerCall Blender(ServerCall call) => call.Token().Post()
        .Read<QVMainRoom>("Room", static news =>
        {
            // Without a ship, or if the room is not found on it as a QVMainRoom, the news is
            // dropped. Otherwise just these two values are copied and the ship keeps its own room
            // object.
            if (Ship?.GetRoomByRoomId(news.RoomId) is not QVMainRoom room) return;
            room.CapacityUsed = news.CapacityUsed;
            room.BlendedCrews = news.BlendedCrews;
        })
        .Read<QVMainItem>("Item", AddItem);

    /// <summary>
    /// Sets the item's ShipId before handing it over, so that it belongs to the player's ship. With
    /// no ship loaded the item is dropped without an error.
    /// </summary>
    private static void AddItem(QVMainItem item)
    {
        if (Ship is not { } ship) return;
        item.ShipId = ship.ShipId;
        ship.AddItemToShip(item);
    }
}
