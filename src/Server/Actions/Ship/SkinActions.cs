using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>Skin sets that players own, and the rooms and items that wear them.</summary>
internal static class SkinActions
{
    /// <summary>A skin's maker gets its price in Vorazir, divided by this.</summary>
    private const int MakerDivisor = 5;

    /// <summary>Puts a skin on a room or an item. Skin 0 brings back its original look.</summary>
    [Action("/UserService/SetSkin3", Right = nameof(AlliancePermissions.canPaint))]
    public static Reply Wear(Ask ask)
    {
        var type = ask.Enum<SkinType>("skinType");
        var id = ask.Int("id");
        var skinId = ask.Int("skinId");
        var skin = skinId == 0 ? null : Designs.Find<Skin>(skinId) ?? throw new Refusal("This skin is unknown.");
        if (skin != null
                && (skin.SkinType != type || skin.SkinSetId != ask.Int("skinSetId") || !Owns(ask, skin.SkinSetId)))
            throw new Refusal("This skin isn't yours.");
        if (skin != null) ask.Meet(skin.RequirementString ?? "");
        if (type == SkinType.RoomSkin) Dress(ask, Rooms.Find(ask, id), skin);
        else Dress(ask,
            ask.Ship.QVMainItems.FirstOrDefault(item => item.ItemId == id) ?? throw new Refusal("This isn't yours."),
            skin);
        return [];
    }

    /// <summary>Puts a set on everything that a room fires, as far as it has something for it.</summary>
    [Action("/UserService/SetAmmoSkins", Right = nameof(AlliancePermissions.canPaint))]
    public static Reply WearAll(Ask ask)
    {
        var design = Rooms.DesignOf(Rooms.Find(ask, ask.Int("id")));
        var setId = ask.Int("skinSetId");
        if (setId != 0 && !Owns(ask, setId)) throw new Refusal("This skin isn't yours.");
        var set = UserManager.GetAllSkinsBySkinSetId(setId);
        var reply = new Reply();
        foreach (var item in ask.Ship.QVMainItems.Where(item => item.ItemDesign is { } kind
            && kind.ItemType == design.ManufactureType && kind.Rank == design.ItemRank))
        {
            var skin = set.Find(skin => SkinOffer.Fits(item, skin));
            if (setId != 0 && skin == null) continue;
            item.SkinId = skin?.SkinId ?? 0;
            ask.Save(item);
            reply.Add(item);
        }
        return reply;
    }

    /// <summary>Buys a set of skins. Free sets are taken in the same way.</summary>
    [Action("/UserService/PurchaseSkin", Right = nameof(AlliancePermissions.canPaint))]
    public static Reply Purchase(Ask ask)
    {
        var set = UserManager.GetSkinSetById(ask.Int("skinSetId")) ?? throw new Refusal("This skin is unknown.");
        ask.Check(ask.Time, set.SkinSetId, ask.LoginToken, Configuration.ChecksumKey);
        // Players can own many copies of a sticker. The first one also unlocks its set.
        var sticker =
            UserManager.GetAllSkinsBySkinSetId(set.SkinSetId).Find(static skin => skin.SkinType == SkinType.Sticker);
        // A player who owns the set is told so, not that it can't be bought.
        var own = sticker != null && Owns(ask, set.SkinSetId) ? null : Unlock(ask, set.SkinSetId);
        if (!set.CanBePurchased) throw new Refusal("This can't be bought.");
        ask.Meet(set.RequirementString ?? "");
        foreach (var part in set.Cost) ask.Pay([part]);
        PayMaker(ask, set);
        var sold = ask.World.Find<SkinSet>(World.Shared, set.SkinSetId) ?? new SkinSet { SkinSetId = set.SkinSetId };
        sold.PurchaseCount++;
        ask.World.Save(World.Shared, sold);
        var reply = new Reply { sold, own };
        return sticker != null ? reply.Add(StickersOf(ask, sticker)) : reply;
    }

    /// <summary>
    /// Pays the maker's share. Makers get none for what they buy themselves, nor for what new accounts buy: those could
    /// be their own.
    /// </summary>
    private static void PayMaker(Ask ask, SkinSet set)
    {
        var maker = set.SkinSetMetadata?.CreatorUserId ?? 0;
        var share = set.Cost.Where(static part => part.resourceType == CurrencyType.Vorazir)
            .Sum(static part => part.quantity) / MakerDivisor;
        if (share == 0 || maker == ask.Member.Id || ask.World.User(maker) == null
            || !Market.IsTrusted(ask, ask.Member)) return;
        Messages.Letter(ask, maker, "Somebody has bought \"{0}\". This is your share for making it.",
            $"vorazir:{share}", [Messages.TranslatedFor(ask, maker, set.SkinSetName ?? "")]);
    }

    /// <summary>The number of sales of each set. The tables of the world don't have it.</summary>
    [Action("/UserService/ListSkinSetSales", Open = true)]
    public static Reply Sales(Ask ask) => new() { { "SkinSets", ask.World.All<SkinSet>(World.Shared) } };

    private static List<QVItem> StickersOf(Ask ask, Skin skin)
    {
        var design = Designs.All<ItemDesign>().FirstOrDefault(design => design.ItemSubType == ItemSubType.Sticker
                && design.ModuleArgument == skin.SkinId)
            ?? throw new Refusal("This can't be bought.");
        return ask.Give(new QVResourceGroup(CurrencyType.Item, 1, design.ItemDesignId));
    }

    public static UserSkin Unlock(Ask ask, int skinSetId)
    {
        if (Owns(ask, skinSetId)) throw new Refusal("You already have this.");
        var own = new UserSkin { UserId = ask.PlayerId, SkinSetId = skinSetId, DateUpdated = ask.Now };
        ask.Save(own);
        return own;
    }

    /// <summary>Adds the sets of stickers that older worlds sold without them.</summary>
    public static void Renew(Ask ask)
    {
        foreach (var item in ask.ShipOrNull?.QVMainItems ?? [])
            if (item is { Quantity: > 0, ItemDesign: { } design }) UnlockWith(ask, design);
    }

    /// <summary>A player who has a sticker owns its set, wherever the sticker came from.</summary>
    public static void UnlockWith(Ask ask, ItemDesign design)
    {
        if (design.ItemSubType == ItemSubType.Sticker
                && Designs.Find<Skin>(design.ModuleArgument) is { SkinType: SkinType.Sticker } skin
                && !Owns(ask, skin.SkinSetId))
            ask.TellChange(ask.PlayerId, Unlock(ask, skin.SkinSetId));
    }

    private static bool Owns(Ask ask, int skinSetId) =>
        ask.World.All<UserSkin>(ask.PlayerId).Exists(own => own.SkinSetId == skinSetId);

    /// <summary>Rebuilds a room for its new skin, in an hour at most.</summary>
    private static void Dress(Ask ask, QVMainRoom room, Skin? skin)
    {
        var design = Rooms.DesignOf(room);
        if (skin != null && !SkinOffer.Fits(room, skin)) throw new Refusal("This skin doesn't fit.");
        if (room.RoomStatus != RoomStatus.Normal) throw new Refusal("This room can't be upgraded now.");
        Rooms.Empty(ask, room);
        room.PreviousSkinId = room.CurrentSkinId;
        room.CurrentSkinId = skin?.SkinId ?? 0;
        if (design is { IsSingleGrid: false, ConstructionTime: >= 1 })
        {
            // Only a different skin can come at once. The game calculates the same.
            var spared = room.CurrentSkinId != room.PreviousSkinId
                ? RoomManager.SparedForSkin(room, design, ask.World.Designs.Settings)
                : RoomManager.Spared(room, design);
            room.ConstructionStartDate = ask.Now.AddSeconds(-spared);
            room.RoomStatus = RoomStatus.Upgrading;
            room.UpgradeRoomDesignId = design.RoomDesignId;
            room.UpgradeToRoomDesign = design;
        }
        ask.Save(room);
    }

    private static void Dress(Ask ask, QVMainItem item, Skin? skin)
    {
        if (skin != null && !SkinOffer.Fits(item, skin)) throw new Refusal("This skin doesn't fit.");
        item.SkinId = skin?.SkinId ?? 0;
        ask.Save(item);
    }
}
