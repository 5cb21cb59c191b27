using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Server.Tests;

/// <summary>Items used by the game itself: afterwards both sides count the same.</summary>
public sealed class ItemTests : IDisposable
{
    private const int Seeker = 10, PilotsCap = 40, Armor = 43, Cat = 48, Sandbags = 50, TornSandbags = 58, Alloy = 60,
        Circuit = 61, Wishing = 67, SupplyCrate = 70, GoldCrate = 71, GasBottle = 72, Putty = 74,
        NamePlate = 77, Stardust = 10001, Parcel = 10002, Immunity = 366, ProteinBar = 376, Coffee = 377,
        OreVoucher = 381, OreInterest = 383, AmmoBox = 390, Superweapon = 34, Tailwind = 391, ScratchCard = 131,
        Coupon = 395, Diary = 396, Reforge = 398, Hiring = 400;

    private readonly TestServer server = new();
    private readonly TestPlayer player;

    public ItemTests()
    {
        player = server.Player("device-of-one");
        player.Ask("/ShipService/ChooseShip2", ("genderType", 1), ("raceType", 1), ("shipDesignId", 1));
        player.Look(static () => new WorldDesigns(Path.Combine(AppFiles.Folder("content"), "world")));
    }

    public void Dispose() => server.Dispose();

    [Theory]
    [InlineData(GasBottle, 1)]
    [InlineData(SupplyCrate, 1)]
    [InlineData(GoldCrate, 1)]
    [InlineData(Parcel, 3)]
    [InlineData(Wishing, 1)]
    [InlineData(Immunity, 1)]
    [InlineData(OreVoucher, 1)]
    [InlineData(Hiring, 1)]
    public void A_used_item_is_counted_once(int design, int count)
    {
        Have($"item:{design}x5");
        var item = Stack(design);
        var error = player.Play<QVServerMessage?>(done => ItemManager.Instance.UseItem(item.ItemId, count, 0,
            (_, failure) => done(failure)));
        Assert.Null(error);
        Assert.Equal(5 - count, item.Quantity);
        BothCountTheSame();
        server.Restart();
        BothCountTheSame();
    }

    /// <summary>Seen at once, and there when the letter is opened.</summary>
    [Fact]
    public void The_prize_of_a_scratch_card_arrives_by_letter_and_only_once()
    {
        Have($"item:{ScratchCard}x20");
        var (card, before) = (Stack(ScratchCard), Balance());
        QVResourceGroup seen;
        do seen = player.Play<List<QVResourceGroup>?>(done => ItemManager.Instance.UseItem(card.ItemId, 1, 0,
            (rewards, _) => done(rewards)))!.Single();
        while (seen.resourceType != CurrencyType.Vorazir);
        Assert.Equal(before, Balance());
        BothCountTheSame();
        var letter = server.As(player, static ask =>
            ask.World.All<QVMessage>(ask.PlayerId).Last(static message => message.ActivityType == ActivityType.Reward));
        Assert.Equal("", player.Ask("/MessageService/CollectReward2",
            call => call.With("messageId", letter.MessageId).CheckedByLogin().Token()).Message);
        Assert.Equal(before + seen.quantity, Balance());

        int Balance() => server.As(player, static ask => ask.Player.Credits);
    }

    [Fact]
    public void A_flag_that_would_do_nothing_is_kept_and_the_player_is_told_why()
    {
        Have($"item:{Immunity}x5");
        var item = Stack(Immunity);
        Assert.Equal("", Wave());
        Assert.Equal("You cannot gain further immunity as it is currently on cooldown.", Wave());
        server.As(player, static ask =>
        {
            (ask.Player.CooldownExpiryDate, ask.Ship.ImmunityDate) = (ask.Now, ask.Now.AddDays(2));
            ask.Save(ask.Player);
            ask.Save(ask.Ship);
            return 0;
        });
        Assert.StartsWith("You can't use this item: you still have", Wave(), StringComparison.Ordinal);
        Assert.Equal(4, item.Quantity);
        BothCountTheSame();

        string Wave() => player.Play<string>(done => ItemManager.Instance.UseItem(item.ItemId, 1, 0,
            (_, failure) => done(failure?.Message ?? "")));
    }

    [Fact]
    public void A_flag_keeps_attackers_away_until_its_player_attacks()
    {
        var other = server.Captain("device-of-another");
        Have($"item:{Immunity}x1");
        Assert.True(IsFound());
        Assert.Null(player.Play<QVServerMessage?>(done => ItemManager.Instance.UseItem(Stack(Immunity).ItemId, 1, 0,
            (_, failure) => done(failure))));
        Assert.False(IsFound());
        player.Accept(player.Offer().BattleId);
        Assert.True(IsFound());

        bool IsFound() => server.As(other, ask => Opponents.CanBeAttacked(ask, player.Id));
    }

    [Theory]
    [InlineData(Putty, "You can't use this item currently as your ship's HP is full!")]
    [InlineData(AmmoBox, "You have nothing to rearm!")]
    [InlineData(OreInterest, "You don't have enough Minerals.")]
    [InlineData(Tailwind, "You cannot use this item while there is another active situation event of the same type.")]
    public void An_item_that_would_do_nothing_isnt_used_up(int design, string reason)
    {
        server.As(player, static ask =>
        {
            Situations.BeginForAll(ask, 2, ask.Now, ask.Now.AddDays(1));
            // One is stowed, one has regained its charges by now, and one takes none before its upgrade ends.
            foreach (var (status, days) in ((RoomStatus, int)[])
            [
                (RoomStatus.Inventory, 0), (RoomStatus.Normal, 9), (RoomStatus.Upgrading, 0)
            ])
                ask.Save(new QVMainRoom
                {
                    RoomDesignId = Superweapon, RoomStatus = status, ShipId = ask.Ship.ShipId,
                    ManufactureStartDate = ask.Now.AddDays(-days), ConstructionStartDate = ask.Now,
                    UpgradeRoomDesignId = Superweapon
                });
            ask.Pay(CurrencyType.Mineral, ask.Ship.TotalMinerals);
            return 0;
        });
        Have($"item:{design}x5");
        player.LogIn();
        Assert.Equal(reason, Use(design)?.Message);
        BothCountTheSame();
    }

    [Theory]
    [InlineData(GasBottle, 2)]      // one at a time
    [InlineData(GasBottle, 0)]
    [InlineData(Parcel, 6)]         // more than there are
    [InlineData(Alloy, 1)]          // of no use
    [InlineData(Coffee, 1)]         // for crew
    public void What_is_refused_changes_nothing(int design, int count)
    {
        Have($"item:{design}x5");
        var item = Stack(design);
        Assert.NotNull(player.Play<QVServerMessage?>(done => ItemManager.Instance.UseItem(item.ItemId, count, 0,
            (_, failure) => done(failure))));
        BothCountTheSame();
    }

    [Fact]
    public void Recipes_take_what_they_need_and_chosen_pieces()
    {
        Have($"item:{Alloy}x7");
        Assert.Null(Combine("", Circuit, 2));
        Assert.Equal((1, 2), (Stack(Alloy).Quantity, Stack(Circuit).Quantity));
        BothCountTheSame();
        Assert.NotNull(Combine("", Circuit, 1));
        Assert.NotNull(Combine("", Alloy, 1));
        Assert.NotNull(Combine($"{Stack(Circuit).ItemId}", Circuit, 1));
        BothCountTheSame();
    }

    [Fact]
    public void Each_piece_of_rare_gear_has_a_bonus_that_can_be_drawn_again()
    {
        Have($"item:{Cat}x2|item:{Reforge}x1");
        var cats = player.Look(static () => ShipManager.Instance.PlayerShip!.GetAllItemsByItemDesignId(Cat));
        Assert.Equal([1, 1], cats.ConvertAll(static cat => cat.Quantity));
        Assert.All(cats, static cat =>
            Assert.True(cat is { BonusEnhancementType: not EnhancementType.None, BonusEnhancementValue: > 0 }));
        var (reforge, before) = (Stack(Reforge), (cats[1].BonusEnhancementType, cats[1].BonusEnhancementValue));
        Assert.Null(player.Play<QVServerMessage?>(done => ItemManager.Instance.UseItem(reforge.ItemId, 1,
            cats[1].ItemId, (_, failure) => done(failure))));
        Assert.NotEqual(before, (cats[1].BonusEnhancementType, cats[1].BonusEnhancementValue));
        BothCountTheSame();
    }

    [Fact]
    public void Discarded_items_are_gone_and_recycled_ones_give_dust()
    {
        Have($"item:{PilotsCap}x4|item:{Armor}x1");
        Assert.Null(Discard(PilotsCap, 3));
        Assert.Equal(3, Stack(PilotsCap).Quantity);
        Assert.NotNull(Discard(PilotsCap, 3));
        Assert.NotNull(Discard(PilotsCap, -1));
        Have("research:156");
        Assert.Null(Discard(Armor, 0));
        Assert.Equal(20, Stack(Stardust).Quantity);
        BothCountTheSame();
    }

    /// <summary>Aboard a starbase a rank opens this call, and no other that throws something away.</summary>
    [Theory]
    [InlineData(Seeker, 0), InlineData(Alloy, 3)]
    public void Only_ammunition_can_be_thrown_away_as_ammunition(int design, int left)
    {
        const int Launcher = 5;
        Have($"item:{design}x3");
        var room = server.As(player, static ask =>
        {
            var made = new QVMainRoom { RoomDesignId = Launcher, ShipId = ask.Ship.ShipId };
            ask.Save(made);
            return made.RoomId;
        });
        player.Ask("/ItemService/DeleteAmmo", ("itemId", Stack(design).ItemId), ("remainingQuantity", 0),
            ("roomId", room), ("targetItemDesignString", ""));
        Assert.Equal(left, server.As(player, ask => ask.Item(design).Quantity));
    }

    [Fact]
    public void Spent_modules_are_repaired_for_their_price()
    {
        Have($"item:{TornSandbags}x3|item:{Sandbags}x1");
        var (torn, minerals) =
            (Stack(TornSandbags), player.Look(static () => ShipManager.Instance.PlayerShip!.TotalMinerals));
        Assert.Null(player.Play<QVServerMessage?>(done => ItemManager.Instance.RepairItem(0, torn.ItemId, 2, done)));
        player.Look(() => ShipManager.Instance.PlayerShip!.TotalMinerals = minerals - 40);
        Assert.Equal((1, 3), (torn.Quantity, Stack(Sandbags).Quantity));
        Assert.Equal("This can't be repaired.", player.Play<QVServerMessage?>(done =>
            ItemManager.Instance.RepairItem(0, torn.ItemId, 2, done))?.Message);
        BothCountTheSame();
    }

    /// <summary>A spent one that is fitted in a room stays there, and rearming must not find it again.</summary>
    [Fact]
    public void A_spent_module_is_repaired_once()
    {
        const int Laser = 6;
        Have($"item:{TornSandbags}x2");
        var torn = Stack(TornSandbags).ItemId;
        var rooms = server.As(player, ask => new[] { 1, 0 }.Select(fitted =>
        {
            var room = new QVMainRoom
            {
                RoomDesignId = Laser, ShipId = ask.Ship.ShipId, RoomStatus = RoomStatus.Normal,
                ModuleItemIds = [.. Enumerable.Repeat(torn, fitted)]
            };
            ask.Save(room);
            return room.RoomId;
        }).ToList());
        // One is in the first room and one is in store.
        foreach (var elsewhere in (int[])[-1, rooms[1]]) Assert.Equal("This can't be repaired.", Repair(elsewhere, 2));
        Assert.Equal("", Repair(-1, 1));
        Assert.Equal("This can't be repaired.", Repair(-1, 1));
        Assert.Equal("", Repair(rooms[0], 1));
        Assert.Equal((0, 2), Counts());

        // Worlds may hold a room with one that was repaired elsewhere.
        server.As(player, ask =>
        {
            var room = Rooms.Find(ask, rooms[1]);
            room.ModuleItemIds = [torn];
            ask.Save(room);
            return 0;
        });
        Assert.Equal("", player.Ask("/RoomService/RebuildAmmo3", static call => call.With("ammoCategory", "None")
            .Checked(AmmoCategory.None, ServerCall.Time, ServerCall.LoginToken, Configuration.ChecksumKey).Post()
            .Token()).Message);
        Assert.Equal((0, 2), Counts());

        string Repair(int room, int count) => player.Play<string>(done =>
            ItemManager.Instance.RepairItem(room, torn, count, failure => done(failure?.Message ?? "")));
        (int, int) Counts() =>
            server.As(player, static ask => (ask.Item(TornSandbags).Quantity, ask.Item(Sandbags).Quantity));
    }

    [Fact]
    public void Crew_accept_only_items_that_do_them_good()
    {
        Have($"item:{Diary}x5|item:{ProteinBar}x2|item:{Coffee}x1|item:{NamePlate}x1");
        var member = player.Look(static () => ShipManager.Instance.PlayerShip!.QVMainCharacters[0]);
        server.RestartItemTask(player);
        Assert.Equal(300, Consume(Diary, 3).Member?.Xp);
        Assert.Equal(1, server.RestartItemTask(player));
        Assert.Equal(320, Consume(ProteinBar, 1).Member?.Xp);
        Assert.NotNull(Consume(Coffee, 1).Failure);
        var plate = Stack(NamePlate);
        Assert.NotNull(Rename(plate, "x"));
        server.RestartItemTask(player);
        Assert.Null(Rename(plate, "Ilari"));
        BothCountTheSame();
        // Colours are for members, and count as no letters.
        Have($"item:{NamePlate}x3");
        Assert.Null(Rename(Stack(NamePlate), "<color=red>Ilari</color>"));
        Refresh();
        Assert.Equal("Ilari", player.Look(() => ShipManager.Instance.PlayerShip!.Characters.First(aboard =>
            aboard.CharacterId == member.CharacterId).CharacterName));
        server.As(player, static ask =>
        {
            ask.Player.VipExpiryDate = ask.Now.AddDays(1);
            ask.Save(ask.Player);
            return 0;
        });
        Assert.NotNull(Rename(Stack(NamePlate), "<color=red>x</color>"));
        Assert.Null(Rename(Stack(NamePlate), "<color=#ff0000>Ilari</color> <b>the Wise"));
        Refresh();
        Assert.Equal("Ilari <b>the Wise",
            player.Look(() => Engine.Markup.Strip(ShipManager.Instance.PlayerShip!.Characters.First(aboard =>
                aboard.CharacterId == member.CharacterId).ShownName)));

        QVServerMessage? Rename(QVItem item, string name) => player.Play<QVServerMessage?>(done =>
            ItemManager.Instance.UseRenameItem(item.ItemId, member.CharacterId, name, done));
        (QVServerMessage? Failure, QVCharacter? Member) Consume(int design, int count) =>
            player.Play<(QVServerMessage?, QVCharacter?)>(done => ItemManager.Instance.ConsumeItem(Stack(design).ItemId,
                member.CharacterId, count, (failure, changed) => done((failure, changed))));
    }

    [Fact]
    public void A_gift_changes_hands_once()
    {
        var other = server.Player("device-of-two");
        other.Ask("/ShipService/ChooseShip2", ("genderType", 1), ("raceType", 1), ("shipDesignId", 1));
        Have($"item:{PilotsCap}x2");
        var cap = Stack(PilotsCap);
        server.As(player, static ask =>
        {
            (ask.Player.Trophy, ask.Player.CreationDate) = (100, ask.Now.AddDays(-3));
            ask.Save(ask.Player);
            return 0;
        });
        Assert.Null(player.Play<QVServerMessage?>(done => ItemManager.Instance.GiftItem(cap.ItemId, other.Id, done)));
        Assert.NotNull(
            player.Play<QVServerMessage?>(done => ItemManager.Instance.GiftItem(cap.ItemId, player.Id, done)));
        Assert.NotNull(player.Play<QVServerMessage?>(done => ItemManager.Instance.GiftItem(cap.ItemId, 999, done)));
        BothCountTheSame();
        Assert.Contains($"item:{PilotsCap}x1",
            other.Ask("/MessageService/ListSystemMessagesForUser3", ("fromMessageId", 0), ("take", 25)).Text,
            StringComparison.Ordinal);
    }

    [Fact]
    public void A_wish_comes_true_after_ten_crates()
    {
        Have($"item:{Wishing}x30");
        var crate = Stack(Wishing);
        Assert.NotNull(Wish("item:99").Failure);
        Assert.Equal(("", "item:65"),
            Wish("item:65") is var (failure, wish) ? (failure?.Message ?? "", wish?.WishlistString) : default);
        for (var i = 1; i <= 10; i++)
        {
            var got = player.Play<List<QVResourceGroup>?>(done => ItemManager.Instance.UseItem(crate.ItemId, 1, 0,
                (rewards, _) => done(rewards)));
            if (i == 10) Assert.Equal(65, got!.Single().resourceId);
        }
        Assert.Equal(0, player.Look(() => crate.Wishlist!.UseCount));

        (QVServerMessage? Failure, UserWishlist? Wish) Wish(string reward) =>
            player.Play<(QVServerMessage?, UserWishlist?)>(done =>
                UserManager.Instance.SetWishlist(0, crate.ItemId, reward, (failure, wish) => done((failure, wish))));
    }

    [Fact]
    public void Nobody_needs_a_second_coupon_for_colours_they_already_have()
    {
        Have($"item:{Coupon}x2");
        Assert.Null(Use(Coupon));
        Assert.NotNull(Use(Coupon));
        BothCountTheSame();
    }

    [Fact]
    public void A_second_bottle_of_wind_lasts_beyond_the_first()
    {
        Have($"item:{Tailwind}x2");
        server.As(player, static ask =>
        {
            foreach (var situation in ask.World.All<Situation>(World.Shared))
                ask.World.Delete<Situation>(World.Shared, situation.SituationId);
            return 0;
        });
        Assert.Null(Use(Tailwind));
        server.Pass(TimeSpan.FromHours(6));
        Assert.Null(Use(Tailwind));
        Assert.Equal(TestServer.Noon.AddDays(2),
            server.As(player, static ask => ask.World.All<Situation>(ask.PlayerId).Single().EndDate),
            TimeSpan.FromMinutes(5));
        BothCountTheSame();
    }

    [Fact]
    public void Odd_stacks_harm_nobody()
    {
        server.As(player, static ask =>
        {
            ask.Save(new QVMainItem { ShipId = ask.Ship.ShipId, ItemDesignId = 99999, Quantity = 4 });
            ask.Save(new QVMainItem { ShipId = ask.Ship.ShipId, ItemDesignId = Alloy, Quantity = -5 });
            return true;
        });
        Have($"item:{Alloy}x3");
        Assert.Null(Combine("", Circuit, 1));
        Assert.Equal((0, 1), (Stack(Alloy).Quantity, Stack(Circuit).Quantity));
        Assert.NotNull(Use(99999));
        BothCountTheSame();
    }

    [Fact]
    public void What_can_be_built_has_a_stack()
    {
        Refresh();
        Assert.Equal(0, Stack(Seeker).Quantity);
    }

    private QVServerMessage? Use(int design) => player.Play<QVServerMessage?>(done =>
        ItemManager.Instance.UseItem(Stack(design).ItemId, 1, 0, (_, failure) => done(failure)));

    private QVServerMessage? Combine(string ids, int design, int count) =>
        player.Play<QVServerMessage?>(done => ItemManager.Instance.CombineItem(ids, design, count,
            (failure, _) => done(failure)));

    private QVServerMessage? Discard(int design, int remaining) => player.Play<QVServerMessage?>(done =>
        ItemManager.Instance.DeleteItem(Stack(design).ItemId, remaining, (failure, items) =>
        {
            items.ForEach(static item => ShipManager.Instance.PlayerShip!.AddItemToShip(item));
            done(failure);
        }));

    private void Have(string rewards)
    {
        Assert.Equal("", player.Ask("/TestService/Give", ("rewards", rewards)).Message);
        Refresh();
    }

    private void Refresh()
    {
        Assert.True(
            player.Play<bool>(done => ShipManager.Instance.DownloadShip(player.Id, (_, success, _) => done(success))));
        player.Look(() => UserManager.Instance.user.Credits = Balance("Credits"));
    }

    private QVItem Stack(int design) =>
        player.Look(() => ShipManager.Instance.PlayerShip!.GetItemByItemDesignId(design)!);
    private int Balance(string name) =>
        int.Parse(player.Ask("/ShipService/GetCurrentResources", ("userId", player.Id))[name]!,
            CultureInfo.InvariantCulture);

    private void BothCountTheSame()
    {
        var text = player.Ask("/ItemService/ListItemsOfAShip").Text;
        var real = player.Look(() => ItemManager.ReadItems<QVItem>(text).Where(static item => item.Quantity != 0)
            .ToDictionary(static item => item.ItemId, static item => item.Quantity));
        var shown = player.Look(static () =>
            ShipManager.Instance.PlayerShip!.Items.Where(static item => item.Quantity != 0)
                .ToDictionary(static item => item.ItemId, static item => item.Quantity));
        Assert.Equal(real.OrderBy(static stack => stack.Key), shown.OrderBy(static stack => stack.Key));
        Assert.Equal(Balance("Credits"), player.Look(static () => UserManager.Instance.user.Credits));
    }
}
