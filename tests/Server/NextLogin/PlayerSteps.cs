using Quorvane.Game;
using Quorvane.Screens;

namespace Quorvane.Server.Tests;

/// <summary>
/// Lasting things that players do, by feature. Where a panel changes the record itself, the line does so, too.
/// </summary>
internal static partial class PlayerSteps
{
    /// <summary>What <see cref="RichWorld"/> lacks for them.</summary>
    public const string Needs = "research:212|character:12|character:12|character:12|character:12|character:13"
        + "|item:40x1|item:45x1|item:50x2|item:51x1|item:60x20|item:61x4|item:62x5|item:70x3|item:76x3|item:13001x1"
        + "|item:77x2|item:80x1|item:391x1|item:376x1|item:379x1|item:67x2|item:400x1|item:90x1";

    private static readonly Step[] crewRules =
    [
        new(static done => new CrewRules(Member("Ras")).Edit(Member("Ras").CharacterActions[0], 2, 1, done)),
        new(static done => new CrewRules(Member("Ras")).Move(0, 2, done)),
        new(static done => new CrewRules(Member("Ras")).Delete(Member("Ras").CharacterActions[1], done)),
        new(static done => new CrewRules(Member("Ras")).Create(3, 1, done)),
        new(static done => new CrewRules(Member("Ke")).DeleteAll(done)),
        new(static done => Paste(new CrewRules(Member("Ras")), new CrewRules(Member("Ke")), done)),
        new(static done => new CrewRules(Member("Ludo")).Apply(Item("A Place for Everyone"), done)),
    ];

    private static readonly Step[] roomRules =
    [
        new(static done => new RoomRules(Laser(0)).Edit(Laser(0).RoomActions[0], 2, 1, done)),
        new(static done => new RoomRules(Laser(0)).Move(0, 2, done)),
        new(static done => new RoomRules(Laser(0)).Delete(Laser(0).RoomActions[1], done)),
        new(static done => new RoomRules(Laser(0)).Create(3, 1, done)),
        new(static done => new RoomRules(Laser(1)).DeleteAll(done)),
        new(static done => Paste(new RoomRules(Laser(0)), new RoomRules(Laser(1)), done)),
        new(static done => new RoomRules(Laser(1)).Apply(Item("Tactics for Beginners"), done)),
        new(static done => Swap(Laser(0), Laser(1), done)),
        new(static done => Rooms.SetRoomPriority(Laser(0).RoomId, Laser(0).Priority = 7, done)),
    ];

    private static readonly Step[] modules =
    [
        new(static done => Rooms.AddItemIdToRoom(Room(RoomType.Reactor, 2).RoomId, Item("Sandbags").ItemId, done)),
        new(static () => Rooms.MoveItemToRoom(Room(RoomType.Reactor, 2).RoomId, Room(RoomType.Shield, 1).RoomId,
            Item("Sandbags").ItemId)),
        new(static done => Rooms.RemoveItemIdFromRoom(Room(RoomType.Shield, 1).RoomId, Item("Sandbags").ItemId, done)),
        new(static () => Rooms.UpdateItemsForRoom(Room(RoomType.Reactor, 2).RoomId, $"{Item("Sprinkler").ItemId}")),
    ];

    private static readonly Step[] crew =
    [
        new(static () => Wardrobe.Wear(Member("Ras"), Item("Pilot's Cap"))),
        new(static () => Wardrobe.AskToWear(Member("Ras"), Item("Ray Pistol"))),
        new(static () => Wardrobe.TakeOff(Member("Ras"), Item("Pilot's Cap"))),
        new(static () => Wardrobe.AskToTakeOffAll(Member("Ras"))),
        new(static done => Crew.SetCharacterFlags(Member("Ras"), (failure, _) => done(failure))),
        new(static done => Crew.MoveCharacterToRoom(Member("Ras").CharacterId,
            Member("Ras").RoomId = Room(RoomType.Bedroom).RoomId, done)),
        new(static done => Items.UseRenameItem(Item("New Name Plate").ItemId, Member("Ras").CharacterId, "Tilly",
            done)),
        new(static done => Crew.ConsumeCharacter(Spare(12), Member("Bo").CharacterId,
            (failure, _) => done(failure))),
        new(static done => Crew.PrestigeCharacters(CrewPrices.Prestige(Rarity.Elite), Spare(12), Spare(13),
            (failure, _, _) => done(failure))),
        new(static done => Hatch(Ship.Characters.First(static member => !member.IsAvailable), done)),
        new(static done => Crew.BlendCharacter(Room(RoomType.Recycling).RoomId, Spare(12), done)),
        new(static done => Crew.RedeemItem(Room(RoomType.Recycling).RoomId, Design(ItemDesignFlagType.RecyclingBuild),
            1, done)),
        new(static done => Crew.DeleteCharacter(Spare(12), done)),
    ];

    private static readonly Step[] items =
    [
        new(static done => Items.UseItem(Item("Supply Crate").ItemId, 1, 0, (_, failure) => done(failure))),
        new(static done => Items.CombineItem("", 61, 1, (failure, _) => done(failure))),
        new(static done => Items.GiftItem(Ship.QVMainItems.First(static item => item.QuantityAvailable > 0
            && item.ItemDesign!.HasFlag(ItemDesignFlagType.Giftable)).ItemId, Friend, done)),
        new(static () => Items.DeleteItem(Item("Scrap Alloy").ItemId, 3, null)),
    ];

    private static readonly Step[] stores =
    [
        new(static done => Rooms.SetTargetManufactureString(Room(RoomType.Missile).RoomId,
            Room(RoomType.Missile).TargetManufactureString = "211x5", done)),
        new(static done => Items.UseItem(Item("Bottled Tailwind").ItemId, 1, 0, (_, failure) => done(failure))),
        new(static () => Items.ConsumeItem(Item("Protein Bar").ItemId, Member("Ludo").CharacterId, 1, null)),
        new(static () => Items.ConsumeItem(Item("Clean Slate").ItemId, Member("Ludo").CharacterId, 1, null)),
        new(static done => Users.SetWishlist(0, Item("Wishing Crate").ItemId, "item:48",
            (failure, _) => done(failure))),
        new(static done => Items.UseItem(Item("Hiring Voucher").ItemId, 1, 0, (_, failure) => done(failure))),
        new(static done => Crew.DrawNewCharacter(CharacterManager.GetAllDrawDesigns()[0],
            (_, _, _, words, isDone) => Answer(done)(words, isDone))),
    ];

    private static readonly Step[] looks =
    [
        new(static done => Ships.UpdateShipPaint(Ship.ShipId, 0.01f, 0.02f, 0.03f, 0.5f, done)),
        new(static done => Ships.UpdateShipSkin(Ship.ShipId, 90, done)),
        new(static done => Ships.UpdateShipStickers(Ship.ShipId, "80@1-2-1", done)),
        new(static done => Ships.SaveShipLayout(0, "Mine", done)),
    ];

    public static Step[][] ByFeature =>
    [
        crewRules, roomRules, modules, crew, items, stores, looks, account, learning, rewards, shop, galaxy, fleet,
    ];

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
    private static QVMainItem Item(string name) =>
        Ship.QVMainItems.First(item => item.ItemDesign!.ItemDesignName == name);
    private static QVCharacter Member(string name) => Ship.Characters.First(member => member.CharacterName == name);

    /// <summary>The last of a kind, whom nobody misses.</summary>
    private static int Spare(int design) =>
        Ship.Characters.Last(member => member.CharacterDesignId == design).CharacterId;

    private static int Design(ItemDesignFlagType flag) =>
        DesignTables.ItemDesigns.All.Where(design => design.HasFlag(flag)).MinBy(static design => design.Rarity)!
            .ItemDesignId;

    private static void Swap(QVMainRoom one, QVMainRoom two, Action<QVServerMessage?> done)
    {
        Rooms.SwapRoom(one, two, done);
        (one.Row, one.Column, two.Row, two.Column) = (two.Row, two.Column, one.Row, one.Column);
    }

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

    private static SimpleManager.DownloadDelegate Answer(Action<QVServerMessage?> done) =>
        (words, isDone, _) => done(isDone ? null : new QVServerMessage(words));
}
