using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens.Tests;

/// <summary>What was bought arrives once, whatever breaks off on the way.</summary>
public sealed class StoreTests
{
    private const int Pack = 500, Bonus = 50, MembersRock = 25001;

    public static TheoryData<string, bool, string> Troubles => new()
    {
        { "/Order", false, "restart" }, { "/Order", true, "restart" }, { "/PurchaseVorazir4", false, "restart" },
        { "/PurchaseVorazir4", true, "restart" },
        { "/Order", true, "log in" }, { "/PurchaseVorazir4", true, "log in" }, { "/Order", true, "click" },
        { "/PurchaseVorazir4", true, "click" }, { "/Order", true, "wait" }, { "/PurchaseVorazir4", false, "wait" },
    };

    [Theory, MemberData(nameof(Troubles))]
    public void A_pack_is_credited_once(string lostCall, bool isAnswerLost, string then)
    {
        using var game = new HomeGame();
        var before = UserManager.Vorazir;
        game.Server.Trouble = path => !path.EndsWith(lostCall, StringComparison.Ordinal) ? null
            : isAnswerLost ? new Trouble(IsCutOff: true)
            : new Trouble(IsLost: true);
        Buy(game);
        // After a lost answer the game may have asked for its balances already.
        var isKnownToServer = isAnswerLost && lostCall != "/Order";
        if (!isKnownToServer) Assert.Equal(before, UserManager.Vorazir);
        game.Server.Trouble = static _ => null;

        if (then == "restart") game.Restart();
        else if (then == "log in") game.ComeBackAfter(TimeSpan.FromMinutes(1));
        else if (then == "wait") game.Until(() => UserManager.Vorazir != before, 0.5);
        else
        {
            CloseAlerts(game);
            Assert.True(IAPManager.Instance.InitiatePurchase("500vorazir", 25001));
        }
        game.Game.Until(() => UserManager.Vorazir != before, frame: 0.005);
        game.Settle();
        Assert.Equal(before + Pack + Bonus, UserManager.Vorazir);
        game.Restart();
        game.Game.Frames(200);
        game.Settle();
        Assert.Equal((before + Pack + Bonus, StoreWeek.MaxCents - 499), (UserManager.Vorazir,
            StoreWeek.Left(UserManager.Instance.user.PracticeOrders, SharedManager.CurrentTime())));
    }

    /// <summary>
    /// Only the newest receipt is genuine then, and nothing keeps the player from buying something else in the
    /// meantime.
    /// </summary>
    [Fact]
    public void The_bank_stays_open_when_two_answers_to_a_purchase_are_lost()
    {
        using var game = new HomeGame();
        var before = UserManager.Vorazir;
        OpenPack(game);
        game.Server.Trouble = static path =>
            path.EndsWith("/PurchaseVorazir4", StringComparison.Ordinal) ? new Trouble(IsLost: true) : null;
        game.Click("$4.99");
        Pay(game);
        CloseAlerts(game);
        game.Pass(TimeSpan.FromSeconds(10));
        game.Hand.Click(BankPurchaseInfoPanel.currentInstance!.purchaseButton.Object);
        game.Settle();
        Assert.True(BankPurchaseInfoPanel.currentInstance!.purchaseButton.Interactable);
        Assert.True(BankMenuPanel.currentInstance!.purchaseButtons.Get<OpacityGroup>()!.Interactable);

        game.Server.Trouble = static _ => null;
        game.Pass(TimeSpan.FromSeconds(25));
        Assert.Equal(before, UserManager.Vorazir);
        Assert.DoesNotContain(World.Current.FindAll<Label>(),
            static label => label.IsRunning && label.Text.Contains("genuine", StringComparison.Ordinal));
        IAPManager.RestorePurchases();
        game.Settle();
        Assert.Equal(before + Pack + Bonus, UserManager.Vorazir);
        game.Pass(TimeSpan.FromSeconds(31));
        Assert.Equal(before + Pack + Bonus, UserManager.Vorazir);
    }

    [Theory]
    [InlineData("while its receipt is checked")]
    [InlineData("after a lost verdict, and its answer is lost, too")]
    public void A_purchase_that_was_restored_in_the_meantime_still_ends_with_thanks(string when)
    {
        using var game = new HomeGame();
        var before = UserManager.Vorazir;
        var isChecked = when.StartsWith("while", StringComparison.Ordinal);
        var verdict = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
        OpenPack(game);
        game.Server.Trouble = path => !path.EndsWith("/PurchaseVorazir4", StringComparison.Ordinal) ? null
            : isChecked ? new Trouble(Until: verdict.Task)
            : new Trouble(IsLost: true);
        game.Click("$4.99");
        game.Hand.Click(World.Current.FindAll<Label>().Last(static label => label.IsRunning && label.Text == "Buy")
            .Object);
        game.Game.Frames(30);
        if (isChecked) IAPManager.RestorePurchases();
        else
        {
            game.Settle();
            CloseAlerts(game);
            game.Server.Trouble =
                static path => path.EndsWith("/Order", StringComparison.Ordinal) ? new Trouble(IsCutOff: true) : null;
            IAPManager.RestorePurchases();
            game.Settle();
            CloseAlerts(game);
            game.Server.Trouble = static _ => null;
        }
        verdict.SetResult();
        var alerts = "";
        game.Until(() =>
        {
            alerts += string.Concat(World.Current.FindAll<Label>()
                .Where(static label =>
                    label.IsRunning && label.Text.Contains("account already", StringComparison.Ordinal)
                    || label.Text.Contains("genuine", StringComparison.Ordinal))
                .Select(static label => label.Text));
            return UserManager.Vorazir != before;
        }, 0.5);
        game.Settle();
        Assert.Equal(("", before + Pack + Bonus), (alerts, UserManager.Vorazir));
        Assert.DoesNotContain(World.Current.FindAll<Label>(),
            static label => label.IsRunning && label.Text.Contains("account already", StringComparison.Ordinal));
    }

    /// <summary>The server has the order, but this device belongs to nobody until its next login.</summary>
    [Fact]
    public void An_order_outlives_a_login_on_another_device()
    {
        using var game = new HomeGame();
        var before = UserManager.Vorazir;
        game.Server.Trouble =
            static path => path.EndsWith("/Order", StringComparison.Ordinal) ? new Trouble(IsCutOff: true) : null;
        Buy(game);
        CloseAlerts(game);
        game.Server.Trouble = static path => path.EndsWith("/Order", StringComparison.Ordinal)
            ? new Trouble(Instead: "<StoreService errorMessage=\"Please log in again.\" errorCode=\"1\" />")
            : null;
        IAPManager.RestorePurchases();
        game.Game.Until(static () => !SimpleManager.IsAsking);
        game.Server.Trouble = static _ => null;
        game.Restart();
        game.Game.Until(() => UserManager.Vorazir != before, frame: 0.005);
        Assert.Equal(before + Pack + Bonus, UserManager.Vorazir);
    }

    /// <summary>There another player may have the same id, and would pay for it.</summary>
    [Fact]
    public void An_order_is_not_taken_up_on_another_server()
    {
        using var game = new HomeGame();
        game.Server.Trouble =
            static path => path.EndsWith("/Order", StringComparison.Ordinal) ? new Trouble(IsLost: true) : null;
        Buy(game);
        var own = ServerAddress.Current;
        ServerAddress.Join("https://friends.example.org");
        Assert.False(new PracticeStore().Restore());
        ServerAddress.Join(own);
        Assert.True(new PracticeStore().Restore());
    }

    /// <summary>Even when it fails, the repeated order says nothing.</summary>
    [Fact]
    public void A_player_who_orders_again_while_an_order_is_being_repeated_is_not_kept_waiting()
    {
        using var game = new HomeGame();
        var before = UserManager.Vorazir;
        OpenPack(game);
        game.Server.Trouble =
            static path => path.EndsWith("/Order", StringComparison.Ordinal) ? new Trouble(IsLost: true) : null;
        game.Click("$4.99");
        Pay(game);
        CloseAlerts(game);
        var (isRepeated, answer) =
            (false, new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously));
        game.Server.Trouble = path =>
            (isRepeated |= path.EndsWith("/Order", StringComparison.Ordinal)) ? new Trouble(Until: answer.Task) : null;
        game.Until(() => isRepeated, 0.5);
        game.Hand.Click(BankPurchaseInfoPanel.currentInstance!.purchaseButton.Object);
        Assert.True(BankPurchaseInfoPanel.currentInstance!.purchaseButton.Interactable);
        Assert.True(BankMenuPanel.currentInstance!.purchaseButtons.Get<OpacityGroup>()!.Interactable);
        answer.SetResult();
        game.Settle();
        Assert.Equal(before + Pack + Bonus, UserManager.Vorazir);
    }

    [Fact]
    public void A_pack_shows_its_bonus_and_can_be_turned_over_and_back()
    {
        using var game = new HomeGame();
        game.SkipComparison();
        BankVorazirOnSale.Begin();
        MenuPanelController.Open<BankMenuPanel>();
        game.Settle();
        game.Click("Vorazir");
        var card =
            World.Current.FindAll<BankPanelPurchaseButton>().Find(static card => card.productId == "1200vorazir")!;
        game.Hand.Click(card.saleProfile!.Object);
        game.Settle();
        Assert.False(card.front!.Active);
        game.Hand.Click(card.turnButton!);
        game.Settle();
        Assert.True(card.front.Active);
        Assert.False(card.turnButton!.Active);
    }

    /// <summary>Its number isn't a percentage of Vorazir.</summary>
    [Fact]
    public void A_sale_of_unknown_crew_promises_nothing()
    {
        using var game = new HomeGame();
        game.SkipComparison();
        BankVorazirOnSale.Begin();
        UserManager.Instance.user.CreationDate = SharedManager.CurrentTime().AddDays(-9);
        Assert.True(IsPromised());
        SettingsManager.Instance.liveOps.SaleArgument = 999;
        Assert.False(IsPromised());

        static bool IsPromised()
        {
            var banner = Templates.Current.Get("MenuPrefabs/BankMenuPanel").Make(null).GetBelow<SaleBanner>()!;
            banner.Refresh();
            return banner.Object.Active;
        }
    }

    /// <summary>The Vorazir beside what is on sale is no gift.</summary>
    [Fact]
    public void The_log_says_what_the_pack_on_sale_holds()
    {
        using var game = new HomeGame();
        game.SkipComparison();
        BankVorazirOnSale.Begin();
        ShipManager.Instance.PlayerShip!.ShipDesignId =
            DesignTables.ShipDesigns.All.First(static design => design.ShipLevel == 5).ShipDesignId;
        game.Hud.OpenMenuPanel(nameof(AnnouncementsMenuPanel));
        game.Settle();
        game.Click("1200 Vorazir");
        Assert.Contains(World.Current.FindAll<Label>(), static label => label.IsRunning
            && label.Text.StartsWith("The pack on sale holds", StringComparison.Ordinal));
    }

    [Fact]
    public void The_bank_sells_by_clicks_and_gives_gifts()
    {
        using var game = new HomeGame();
        IAPManager.Instance.InitializePurchasing();
        MenuPanelController.Open<BankMenuPanel>();
        game.Settle();
        game.Click("Kits");
        game.Click("FREE");
        game.Click("FREE");
        CloseAlerts(game);
        Assert.Contains(5, UserManager.Instance.user.ActivatedPromotions);
        game.Click("Vorazir");
        game.Click("$4.99");
        game.Click("$4.99");
        Pay(game);
        game.Game.Until(static () => UserManager.Instance.user.HasPurchased);
        CloseAlerts(game);
        game.Click("Members");
        game.Click("Join");
        // The terms and the privacy policy are there.
        game.Click("Join");
        Pay(game);
        game.Game.Until(static () => UserManager.Instance.user.IsVIP);
        Assert.Equal(37, Math.Round((UserManager.Instance.user.VipExpiryDate - SharedManager.CurrentTime()).TotalDays));
        CloseAlerts(game);
        game.Game.Until(static () => GalaxyManager.Instance.galaxyMap.GetAllSystemMarkers()
            .Exists(static marker => marker.StarSystemMarkerGeneratorId == MembersRock));
        MenuPanelController.CloseAllMenuPanels();
        var boost =
            MenuPanelController.OpenMenuPanel("BoostAdPanel", game.Home.GetMenuPanel())!.Get<BoostAdMenuPanel>()!;
        game.Settle();
        Assert.Contains("4h", boost.headline.Text, StringComparison.Ordinal);
        game.Hand.Click(boost.videoButton.Object);
        game.Until(static () =>
            (UserManager.Instance.user.BoostEndDate - SharedManager.CurrentTime()).TotalHours > 3.9);
    }

    [Fact]
    public void Daily_offers_return_after_midnight_even_in_an_open_bank()
    {
        using var game = new HomeGame(date: new DateTime(2026, 3, 4, 23, 50, 0, DateTimeKind.Utc));
        MenuPanelController.Open<BankMenuPanel>();
        game.Settle();
        for (var day = 0; day < 2; day++)
        {
            game.Click("Today");
            var deal = Deal()!;
            game.Hand.Click(deal.Object);
            game.Settle();
            game.Hand.Click(BankPurchaseInfoPanel.currentInstance!.purchaseButton.Object);
            game.Settle();
            CloseAlerts(game);
            Assert.Null(Deal());
            game.Pass(TimeSpan.FromMinutes(20));
        }

        static BankPanelPurchaseButton? Deal() => World.Current.FindAll<BankPanelPurchaseButton>()
            .Find(static button => button.PromotionDesign?.PromotionDesignId == 4);
    }

    /// <summary>The server gives whatever applies when the order comes.</summary>
    [Fact]
    public void A_packs_bonus_is_shown_only_as_long_as_it_is_given()
    {
        using var game = new HomeGame(date: new DateTime(2026, 3, 2, 12, 0, 0, DateTimeKind.Utc));
        game.ComeBackAfter(TimeSpan.FromHours(47.9));
        CloseAlerts(game);
        OpenPack(game);
        Assert.Equal(Bonus, BankMenuPanel.ExtraOf("500vorazir").Bonus);
        game.Click("$4.99");
        game.Pass(TimeSpan.FromMinutes(10));
        Assert.Null(BankPurchaseInfoPanel.currentInstance);
        Assert.DoesNotContain(World.Current.FindAll<Label>(), static label => label.IsRunning
            && (label.Text == "Buy" || label.Text.Contains($"+{Bonus}</color>", StringComparison.Ordinal)));
    }

    /// <summary>The server refuses what was shown yesterday.</summary>
    [Fact]
    public void The_drop_ship_changes_its_goods_at_midnight_while_the_player_watches()
    {
        using var game = new HomeGame(date: new DateTime(2026, 3, 4, 23, 50, 0, DateTimeKind.Utc));
        game.Home.guests.OpenDropShip();
        game.Settle();
        var crew = MenuPanelController.GetOpenMenuPanelOfType<DropShipMenuPanel>()!
            .crews.First(static crew => !crew.VorazirSale);
        var before = crew.SaleCharacterDesign;
        game.Pass(TimeSpan.FromMinutes(15));
        Assert.NotEqual(before, crew.SaleCharacterDesign);
        game.Hand.Click(crew.purchaseButton.Object);
        game.Click("Yes");
        Assert.Contains(ShipManager.Instance.PlayerShip!.Characters,
            member => member.CharacterDesign == crew.SaleCharacterDesign);
        CloseAlerts(game);
    }

    [Fact]
    public void The_weekends_offer_is_advertised_from_its_first_minute()
    {
        using var game = new HomeGame(date: new DateTime(2026, 3, 5, 23, 50, 0, DateTimeKind.Utc));
        Assert.DoesNotContain(Offers(), static offer => offer.PromotionType == PromotionType.ValueOffer);
        game.Pass(TimeSpan.FromMinutes(12));
        Assert.Contains(Offers(), static offer => offer.PromotionType == PromotionType.ValueOffer);

        static List<QVPromotionDesign> Offers() => PromotionManager.Instance.GetAllValidPromotions();
    }

    [Fact]
    public void The_drop_ship_marks_what_the_player_can_no_longer_afford()
    {
        using var game = new HomeGame();
        game.Give("vorazir:5000");
        game.SkipComparison();
        game.Home.guests.OpenDropShip();
        game.Settle();
        var button = MenuPanelController.GetOpenMenuPanelOfType<DropShipMenuPanel>()!
            .crews.First(static crew => crew.VorazirSale).purchaseButton;
        var price = button.amount;
        Assert.Equal(Color.White, price.Color);
        UserManager.Instance.user.Credits = 0;
        game.Hud.UpdateAllResourcePanels();
        Assert.NotEqual(Color.White, price.Color);
        game.Hand.Click(button.Object);
        game.Click("Yes");
        Assert.Equal("Not enough Vorazir", World.Current.Find<AlertPanel>()!.message.Text);
    }

    [Fact]
    public void The_offer_of_the_day_and_a_sticker_are_bought_in_the_shop()
    {
        using var game = new HomeGame(date: new DateTime(2026, 3, 8, 12, 0, 0, DateTimeKind.Utc));
        game.Give("vorazir:100");
        game.SkipComparison();
        ShipManager.Instance.PlayerShip!.ShipDesignId =
            DesignTables.ShipDesigns.All.First(static design => design.ShipLevel == 3).ShipDesignId;
        game.Click("Shop");
        Assert.Equal("5 left", World.Current.Find<ShopMenuPanel>()!.saleItemRemainingText.Text);
        game.Click("FREE");
        game.Click("Yes");
        game.Settle();
        Assert.Equal("PurchasedIcon", ShopMenuPanel.GetSaleDisableSprite());
        Assert.Contains("ActivityArgument=\"item:5x1\"",
            game.Ask($"/MessageService/ListSystemMessagesForUser3?fromMessageId=0&take=50"), StringComparison.Ordinal);

        var before = UserManager.Vorazir;
        game.Click("Skins");
        game.Click("15");
        game.Click("Yes");
        Assert.Equal(before - 15, UserManager.Vorazir);
        Assert.Equal(1, ShipManager.Instance.PlayerShip!.Items.OfType<QVItem>()
            .Count(static item => item.ItemDesign?.ModuleArgument is >= 25006 and <= 25008 && item.Quantity == 1));
    }

    /// <summary>
    /// The bank advertises the weekend's offer by itself, but not to players who have just come from there.
    /// </summary>
    [Theory]
    [InlineData(true), InlineData(false)]
    public void Have_a_look_leads_to_the_offers(bool fromPromotion)
    {
        using var game = new HomeGame(date: new DateTime(2026, 3, 8, 12, 0, 0, DateTimeKind.Utc));
        MenuPanelController.CloseAllMenuPanels();
        if (fromPromotion) PromoMenuPanel.Open(thenBank: true);
        else MenuPanelController.Open<BankMenuPanel>();
        game.Settle();
        game.Click("Have a look");
        game.Settle();
        Assert.IsType<BankMenuPanel>(MenuPanelController.GetVisibleMenuPanel());
    }

    /// <summary>The price also includes Vorazir, some of which the exchange takes.</summary>
    [Fact]
    public void If_an_exchange_uses_up_too_much_Vorazir_the_bank_offers_more()
    {
        using var game = new HomeGame();
        var (isCovered, cost) =
            (false, $"gas:{ShipManager.Instance.PlayerShip!.TotalGas + 200}|vorazir:{UserManager.Vorazir - 1}");
        CostCheck.Cover(game.Hud.Object, SharedManager.ParseRewardStrings(cost), () => isCovered = true);
        game.Settle();
        game.Click("2");
        Assert.False(isCovered);
        game.Click("Yes");
        Assert.NotNull(BankMenuPanel.currentInstance);
        game.Click("$4.99");
    }

    private static void OpenPack(HomeGame game)
    {
        IAPManager.Instance.InitializePurchasing();
        MenuPanelController.Open<BankMenuPanel>();
        game.Settle();
        game.Click("Vorazir");
        game.Click("$4.99");
    }

    private static void Buy(HomeGame game)
    {
        Assert.True(IAPManager.Instance.InitiatePurchase("500vorazir", 25001));
        Pay(game);
        game.Game.Frames(30);
    }

    /// <summary>The order begins once the coin has found its way into the pig.</summary>
    private static void Pay(HomeGame game)
    {
        game.Click("Buy");
        game.Until(static () => World.Current.Find<PracticeStoreDialog>() is not { } dialog || !dialog.IsOpen());
        game.Settle();
    }

    private static void CloseAlerts(HomeGame game)
    {
        while (World.Current.FindAll<Label>().Exists(static label => label.IsRunning && label.Text == "OK"))
            game.Click("OK");
    }

    /// <summary>On this day captains pay less than usual.</summary>
    [Theory]
    [InlineData(376, 1, "Protein Bar"), InlineData(60, 3, "Scrap Alloy x3")]
    public void An_offer_at_the_suggested_price_finds_a_buyer(int goods, int quantity, string sold)
    {
        using var game = new HomeGame(date: new DateTime(2026, 3, 6, 12, 0, 0, DateTimeKind.Utc));
        // A player who has bought something needs no address to trade.
        Buy(game);
        game.Settle();
        game.Give($"research:80|item:{goods}x9");
        // The week's promotion has opened.
        game.Hand.Key(Key.Escape);
        game.Click("Items");
        var item = ShipManager.Instance.PlayerShip!.GetItemByItemDesignId(goods)!;
        game.Click(game.Hud.dictEquipmentInventory[item.ItemId].Object);
        game.Click("Sell");
        for (var more = 1; more < quantity; more++) game.Click("icon.plus");
        game.Click("Sell");
        game.Click("Yes");
        Assert.Equal(9 - quantity, item.Quantity);
        game.BothCountTheSame();
        game.ComeBackAfter(TimeSpan.FromHours(5));
        Assert.Contains($"Sold on the market: {sold}.",
            game.Ask("/MessageService/ListSystemMessagesForUser3?fromMessageId=0&take=10"), StringComparison.Ordinal);
    }

    /// <summary>Each currency has a limit of its own, and here members buy for less.</summary>
    [Fact]
    public void A_price_keeps_its_value_while_the_player_tries_other_currencies()
    {
        using var game = new HomeGame();
        game.Give("item:60x9");
        game.SkipComparison();
        UserManager.Instance.user.PurchaseRewardPoints = 1_000_000;
        // Small ships sell for nothing but Vorazir.
        ShipManager.Instance.PlayerShip!.ShipDesignId =
            DesignTables.ShipDesigns.All.First(static design => design.ShipLevel == 5).ShipDesignId;
        SellItemMenuPanel.itemForSale = (QVMainItem)ShipManager.Instance.PlayerShip.GetItemByItemDesignId(60)!;
        MenuPanelController.Open<SellItemMenuPanel>();
        game.Settle();
        var panel = World.Current.Find<SellItemMenuPanel>()!;
        while (panel.salePrice > 0) game.Click("icon.left");
        foreach (var button in (string[])["6", "0", "0", "Minerals"]) game.Click(button);
        Assert.Equal((CurrencyType.Mineral, panel.MaxMarketPriceCap), (panel.saleType, panel.salePrice));
        panel.UpdateSaleQuantity(9);
        game.Click("Gas");
        Assert.Equal(CurrencyType.Gas, panel.saleType);
        panel.UpdateSaleQuantity(1);
        game.Click("Vorazir");
        Assert.Equal(600, panel.salePrice);

        // One Vorazir for nine pieces gives each a share that no number holds exactly.
        panel.UpdateSaleQuantity(9);
        while (panel.salePrice > 0) game.Click("icon.left");
        game.Click("1");
        panel.UpdateSaleQuantity(7);
        panel.UpdateSaleQuantity(9);
        game.Click("Minerals");
        Assert.Equal(100, panel.salePrice);
    }

    [Fact]
    public void A_price_is_typed_on_the_keyboard_as_well()
    {
        using var game = new HomeGame();
        game.Give("item:60x3");
        SellItemMenuPanel.itemForSale = (QVMainItem)ShipManager.Instance.PlayerShip!.GetItemByItemDesignId(60)!;
        MenuPanelController.Open<SellItemMenuPanel>();
        game.Settle();
        var panel = World.Current.Find<SellItemMenuPanel>()!;
        while (panel.salePrice > 0) game.Hand.Key(Key.Backspace);
        foreach (var key in (Key[])[Key.Alpha4, Key.Keypad2]) game.Hand.Key(key);
        Assert.Equal(42, panel.salePrice);
    }
}
