using Quorvane.Game;
using Quorvane.Screens;

namespace Quorvane.Server.Tests;

/// <summary>
/// What players do that stays, by feature. Where a panel changes the record itself, the line does so, too.
/// </summary>
internal static class PlayerSteps
{
    /// <summary>What <see cref="RichWorld"/> lacks for them.</summary>
    public const string Needs = "research:212|character:12|character:12|character:12|character:12|character:13"
        + "|item:40x1|item:45x1|item:50x2|item:51x1|item:60x60|item:61x10|item:62x5|item:70x3|item:76x3|item:13001x1"
        + "|item:77x2|item:80x1|item:90x1";

    private static readonly Step[] crewRules =
    [
        new(static done => new CrewRules(Member(15)).Edit(Member(15).CharacterActions[0], 2, 1, done)),
        new(static done => new CrewRules(Member(15)).Move(0, 2, done)),
        new(static done => new CrewRules(Member(15)).Delete(Member(15).CharacterActions[1], done)),
        new(static done => new CrewRules(Member(15)).Create(3, 1, done)),
        new(static done => new CrewRules(Member(16)).DeleteAll(done)),
        new(static done => Paste(new CrewRules(Member(15)), new CrewRules(Member(16)), done)),
        new(static done => new CrewRules(Member(13)).Apply(Item(13001), done)),
    ];

    private static readonly Step[] roomRules =
    [
        new(static done => new RoomRules(Laser(0)).Edit(Laser(0).RoomActions[0], 2, 1, done)),
        new(static done => new RoomRules(Laser(0)).Move(0, 2, done)),
        new(static done => new RoomRules(Laser(0)).Delete(Laser(0).RoomActions[1], done)),
        new(static done => new RoomRules(Laser(0)).Create(3, 1, done)),
        new(static done => new RoomRules(Laser(1)).DeleteAll(done)),
        new(static done => Paste(new RoomRules(Laser(0)), new RoomRules(Laser(1)), done)),
        new(static done => new RoomRules(Laser(1)).Apply(Item(76), done)),
        new(static done => Rooms.SetRoomPriority(Laser(0).RoomId, Laser(0).Priority = 7, done)),
    ];

    private static readonly Step[] modules =
    [
        new(static done => Rooms.AddItemIdToRoom(Room(RoomType.Reactor, 2).RoomId, Item(50).ItemId, done)),
        new(static () => Rooms.MoveItemToRoom(Room(RoomType.Reactor, 2).RoomId, Room(RoomType.Shield, 1).RoomId,
            Item(50).ItemId)),
        new(static done => Rooms.RemoveItemIdFromRoom(Room(RoomType.Shield, 1).RoomId, Item(50).ItemId, done)),
        new(static () => Rooms.UpdateItemsForRoom(Room(RoomType.Reactor, 2).RoomId, $"{Item(51).ItemId}")),
    ];

    private static readonly Step[] crew =
    [
        new(static () => Wardrobe.Wear(Member(15), Item(40))),
        new(static () => Wardrobe.AskToWear(Member(15), Item(45))),
        new(static () => Wardrobe.TakeOff(Member(15), Item(40))),
        new(static () => Wardrobe.AskToTakeOffAll(Member(15))),
        new(static done => Crew.SetCharacterFlags(Member(15), (failure, _) => done(failure))),
        new(static done => Crew.MoveCharacterToRoom(Member(15).CharacterId,
            Member(15).RoomId = Room(RoomType.Bedroom).RoomId, done)),
        new(static done => Items.UseRenameItem(Item(77).ItemId, Member(15).CharacterId, "Ottilie", done)),
        new(static done => Crew.ConsumeCharacter(Spare(12), Member(12).CharacterId, (failure, _) => done(failure))),
        new(static done => Crew.PrestigeCharacters(CrewPrices.Prestige(Rarity.Elite), Spare(12), Spare(13),
            (failure, _, _) => done(failure))),
        new(static done => Hatch(Ship.Characters.First(static member => !member.IsAvailable), done)),
        new(static done => Crew.BlendCharacter(Room(RoomType.Recycling).RoomId, Spare(12), done)),
        new(static done => Crew.DeleteCharacter(Spare(12), done)),
    ];

    private static readonly Step[] items =
    [
        new(static done => Items.UseItem(Item(70).ItemId, 1, 0, (_, failure) => done(failure))),
        new(static done => Items.CombineItem("", 61, 1, (failure, _) => done(failure))),
        new(static () => Items.DeleteItem(Item(60).ItemId, 3, null)),
        new(static done => Sales.SellItem(Item(61).ItemId, 1, CurrencyType.Vorazir, 5, done)),
        new(static done => Users.BuyItemWithVorazir(60, 2, new(Items.Object, bought => done(bought?.error)), null)),
    ];

    private static readonly Step[] looks =
    [
        new(static done => Ships.UpdateShipPaint(Ship.ShipId, 0.01f, 0.02f, 0.03f, 0.5f, done)),
        new(static done => Ships.UpdateShipSkin(Ship.ShipId, 90, done)),
        new(static done => Ships.UpdateShipStickers(Ship.ShipId, "80@1-2-1", done)),
    ];

    private static readonly Step[] account =
    [
        new(static done => Users.SetGenderType(Told(done), GenderType.Female)),
        new(static done => Users.SetRaceType(Told(done), RaceType.Black)),
        new(static done => Users.SetUserStatusState(UserStatus.SkippedTutorial, true, done)),
        new(static () => Users.UpdateTutorialTipStatus(Users.user.TipStatus = 5)),
        new(static done => Users.SetCreatorCode("ILSE", (failure, _) => done(failure))),
        new(static done => Users.CollectDailyLegendaryRewards(done)),
    ];

    public static readonly Step[][] ByFeature = [crewRules, roomRules, modules, crew, items, looks, account];

    private static QVMainShip Ship => Ships.PlayerShip!;
    private static ShipManager Ships => ShipManager.Instance;
    private static UserManager Users => UserManager.Instance;
    private static RoomManager Rooms => RoomManager.Instance;
    private static CharacterManager Crew => CharacterManager.Instance;
    private static ItemManager Items => ItemManager.Instance;
    private static MarketManager Sales => MarketManager.Instance;

    private static QVMainRoom Laser(int place) => Room(RoomType.Laser, place);
    private static QVMainRoom Room(RoomType type, int place = 0) =>
        Ship.QVMainRooms.Where(room => room.RoomType == type).ElementAt(place);
    private static QVMainItem Item(int design) => Ship.QVMainItems.First(item => item.ItemDesignId == design);
    private static QVCharacter Member(int design) =>
        Ship.Characters.First(member => member.CharacterDesignId == design);

    /// <summary>The last of a kind, whom nobody misses.</summary>
    private static int Spare(int design) =>
        Ship.Characters.Last(member => member.CharacterDesignId == design).CharacterId;

    private static void Hatch(QVCharacter egg, Action<QVServerMessage?> done)
    {
        Crew.SpeedUpMerge(egg.CharacterId, done);
        egg.AvailableDate = SharedManager.CurrentTime();
    }

    private static void Paste(RuleOwner from, RuleOwner to, Action<QVServerMessage?> done)
    {
        from.Copy();
        to.Paste(done);
    }

    private static SimpleManager.DownloadDelegate Told(Action<QVServerMessage?> done) =>
        (words, isDone, _) => done(isDone ? null : new QVServerMessage(words));
}
