using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;
using Quorvane.Kit;

namespace Quorvane.Screens.Tests;

public sealed class AboardTests
{
    [Fact]
    public void After_a_visit_to_the_starbase_the_players_own_lessons_go_on()
    {
        using var game = new HomeGame();
        game.SkipComparison();
        game.Ask("/TestService/Fleet?rank=Major");
        game.BeginLessons();
        var own = UserManager.Instance.user.Id;

        game.GoAboard();
        Assert.Equal((true, own), (UserManager.stationLogin, UserManager.OriginalQvUser!.Id));

        SharedManager.ForceRestart();
        game.Game.Until(static () => Scenes.Current.ActiveName == "LoadingScene");
        game.ArriveAtHome();
        Assert.Equal((own, true), (UserManager.Instance.user.Id, TutorialManager.tutorialing));
    }

    [Fact]
    public void Only_what_can_be_used_aboard_is_offered()
    {
        using var game = new HomeGame();
        game.Ask("/TestService/Fleet?rank=FleetAdmiral");
        game.ComeBackAfter(TimeSpan.Zero);
        string[] own = ["Gift Code", "Enhanced Security", "Ads", "Delete Account"];
        Assert.Equal(own, Offered());
        var share = MembersShare();
        GuideController.Instance.StartGuide(GuideType.StartGuide);
        game.GoAboard();
        Assert.Equal(GuideType.None, GuideController.Instance.GetCurrentGuideType());
        Assert.Empty(Offered());
        // The fleet pays with supplies, but its members get minerals.
        Assert.Equal(("Supply_Icon", share),
            (new QVResourceGroup(CurrencyType.Mineral, 1).GetSpriteForReward()!.SpriteKey, MembersShare()));
        MessageManager.Instance.AddNewMessage(new QVMessage
        {
            MessageId = 900_000, MessageType = MessageType.Alliance, ActivityType = ActivityType.Gift,
            ActivityArgument = "item:70x3", UserId = 3, UserName = "Neeva",
            AllianceId = UserManager.Instance.user.AllianceId,
        }, isPusher: true);
        Assert.DoesNotContain("gift", game.Hud.messageLine.starDateText.Text, StringComparison.Ordinal);

        game.Hud.OpenMenuPanel("SettingsMenuPanel");
        game.Settle();
        game.Click("Chat");
        Assert.False(World.Current.Find<ChatSettingsTab>()!.chat.state.Interactable);
        game.Hud.OpenMenuPanel("UserProfileMenuPanel");
        game.Settle();
        Assert.Equal(UserManager.Instance.user.ShownName,
            World.Current.Find<UserProfileMenuPanel>()!.playerNameText.Text);

        static string MembersShare() =>
            GalaxyManager.Instance.galaxyMap.Details.SelectMany(static star => star.StarSystemInfrastructures)
                .First(static building =>
                        building.StarSystemInfrastructureDesign!.InfrastructureDesign!.Name == "Refinery")
                .RewardSprite!.SpriteKey;

        List<string> Offered()
        {
            List<string> offered = [];
            foreach (var panel in (string[])["OptionsMenuPanel", "SettingsMenuPanel"])
            {
                game.Hud.OpenMenuPanel(panel);
                game.Settle();
                offered.AddRange(own.Where(text =>
                    World.Current.FindAll<Label>().Exists(label => label.Object.ActiveInScene && label.Text == text)));
                MenuPanelController.CloseAllMenuPanels();
                game.Settle();
            }
            return offered;
        }
    }

    /// <summary>
    /// The founder speeds up the construction with the fleet's Vorazir, for the price that the panel names.
    /// </summary>
    [Fact]
    public void A_new_starbase_opens_when_its_construction_is_finished()
    {
        const int Price = 96, FleetOffice = 19001;
        using var game = new HomeGame();
        game.Ask("/TestService/Fly?captain=Tab");
        game.Give("vorazir:9000");
        var (fleets, ship) = (AllianceManager.Instance, ShipManager.Instance.PlayerShip!);
        var place = (from row in Enumerable.Range(0, ship.rows)
                     from column in Enumerable.Range(0, ship.columns)
                     where !RoomSpace.Judge(ship, Designs.Find<RoomDesign>(FleetOffice)!, row, column, null).IsInvalid
                     select $"&row={row}&column={column}").First();
        game.Ask($"/RoomService/BuyRoom2?roomDesignId={FleetOffice}{place}&constructionStartDate=2000-01-01T00:00:00");
        game.ComeBackAfter(TimeSpan.FromMinutes(11));
        Wait(done => fleets.CreateAlliance((message, success, _) => done(success ? null : message), "Elevenses",
            SettingsManager.Instance.settings.AllianceBadgeSpriteIds[0], 0, false));
        List<QVUser> members = [];
        Wait(done => fleets.DownloadAllianceMembers((error, _, found) =>
        {
            members = found;
            done(error?.Message);
        }, fleets.PlayerQvAlliance!.AllianceId, 0, 50));
        foreach (var captain in members.Where(static member =>
                member.AllianceMembership == AllianceMembership.Candidate))
            Wait(done => fleets.ApproveMember(captain.Id, error => done(error?.Message)));
        Wait(done => fleets.DonateVorazirToAlliance(100, error => done(error?.Message)));
        MenuPanelController.Open<AllianceStationMenuPanel>();
        game.Settle();
        game.Click(World.Current.Find<AllianceStationMenuPanel>()!.nameTextField.Object);
        game.Type("Tea Time");
        game.Click("Build");
        game.Click("Yes");
        game.Click("OK");
        game.Game.Until(static () => World.Current.Find<StarbasePanel>() is { constructionPanel.ActiveInScene: true });
        game.Game.Frames(100);
        Assert.False(World.Current.Find<StarbasePanel>()!.editButton.IsRunning);
        Assert.Equal("100", World.Current.Find<StarbasePanel>()!.vorazirText.Text);
        game.Click("Speed Up");
        Assert.Contains(World.Current.FindAll<Label>(),
            static label => label.Text == $"Speed up the ship upgrade for {Price} Vorazir?");
        game.Click("Yes");
        game.ArriveAtHome();
        Assert.Equal(100 - Price, fleets.PlayerQvAlliance!.Credits);
        game.GoAboard();
        Assert.Equal((true, "Tea Time"), (UserManager.stationLogin, ShipManager.Instance.PlayerShip!.ShipName));

        void Wait(Action<Action<string?>> call)
        {
            var (isDone, refusal) = (false, "");
            call(error => (isDone, refusal) = (true, error));
            game.Game.Until(() => isDone);
            Assert.Null(refusal);
        }
    }

    /// <summary>A fleet may lack little, and its members own much.</summary>
    [Fact]
    public void Small_donations_are_exact_and_large_ones_are_rounded()
    {
        const int Owned = 50_000;
        using var game = new HomeGame();
        game.Ask("/TestService/Fleet?rank=Major");
        game.Give($"vorazir:{Owned + 2 - UserManager.Vorazir}");
        AllianceStationMenuPanel.Visit();
        game.Game.Until(static () => World.Current.Find<StarbasePanel>() is { Object.Active: true });
        game.Game.Frames(100);
        game.Click("Donate");
        var panel = World.Current.Find<StarbasePanel>()!;
        var buttons = panel.donateQuantitySlider.Object.Parent!.GetAll<Button>();
        for (var i = 0; i < 2; i++) game.Click(buttons[1].Object);
        game.Click(panel.donateItemConfirmButton.Object);
        Assert.Equal(("2", Owned), (panel.vorazirText.Text, UserManager.Vorazir));
        foreach (var (wanted, given, less, more) in ((int, int, int, int)[])
        [
            (40, 40, 39, 41), (1000, 1000, 999, 1500), (3210, 3000, 2500, 3500), (Owned, Owned, Owned - 500, Owned)
        ])
        {
            Assert.Equal(given, Amount(() => { }));
            Assert.Equal(less, Amount(() => game.Hand.Click(buttons[0].Object)));
            Assert.Equal(more, Amount(() => game.Hand.Click(buttons[1].Object)));

            int Amount(Action then)
            {
                panel.donateQuantitySlider.Value = wanted;
                then();
                return int.Parse(panel.donateItemQuantityText.Text.Split('/')[0], CultureInfo.InvariantCulture);
            }
        }
        // Nobody can offer what they don't have.
        (UserManager.Instance.user.Credits, panel.donateQuantitySlider.Value) = (0, 0);
        game.Hand.Click(buttons[1].Object);
        Assert.Equal(("0/0", false), (panel.donateItemQuantityText.Text, panel.donateItemConfirmButton.Interactable));
    }

    [Fact]
    public void Members_keep_their_faces_aboard()
    {
        using var game = new HomeGame();
        game.Ask("/TestService/Fleet?rank=FleetAdmiral");
        game.ComeBackAfter(TimeSpan.Zero);
        var fleet = UserManager.Instance.user.AllianceId;
        var ashore = Faces();
        Assert.Contains(UserManager.Instance.user.CaptainCharacterDesign!.ProfileSprite!.SpriteId, ashore);
        game.GoAboard();
        Assert.Equal(ashore, Faces());

        List<int> Faces()
        {
            List<int> faces = [];
            AllianceManager.Instance.DownloadAllianceMembers(
                (_, _, members) => faces = [.. members.Select(static member => member.Face!.SpriteId)], fleet, 0, 100);
            game.Settle();
            return faces;
        }
    }

    /// <summary>Supplies, whatever the room makes elsewhere: the fleet's Vorazir don't grow.</summary>
    [Fact]
    public void Whatever_rooms_make_aboard_becomes_supplies_in_game_and_server()
    {
        using var game = new HomeGame();
        game.Ask("/TestService/Fleet?rank=FleetAdmiral");
        game.ComeBackAfter(TimeSpan.Zero);
        game.GoAboard();
        game.Ask("/TestService/Give?rewards=supply:9000");
        var kinds = DesignTables.RoomDesigns.All.Where(static design => design.Level == 1 && Production.Gathers(design)
            && RoomManager.GetValidRoomDesignPurchaseByRootRoomDesignIdForShipLevel(design.RoomDesignId,
                ShipManager.Instance.PlayerShip!, false) != null).ToList();
        // One construction at a time.
        foreach (var design in kinds)
        {
            Build(game, design);
            game.ComeBackAfter(TimeSpan.FromHours(8));
            game.GoAboard();
        }

        var vorazir = UserManager.Vorazir;
        var rooms = game.Home.playerShipEntity!.roomEntities.OfType<RoomMainEntity>()
            .Where(static room => room.RoomDesign is { } design && Production.Gathers(design)).ToList();
        Assert.Equal(kinds.Count, rooms.Count);
        foreach (var room in rooms)
        {
            var before = UserManager.Supplies;
            room.CollectResources(animate: true, notifyServer: true, updateResources: true, checkCapacity: true);
            game.Settle();
            Assert.True(UserManager.Supplies > before, room.RoomDesign!.RoomName);
            Assert.Equal("Supplies", room.RoomDesign.GetManufactureTypeText());
        }
        Assert.Equal(vorazir, UserManager.Vorazir);
        game.BothCountTheSame();
    }

    /// <summary>Guests of a fleet are the starbase's only crew.</summary>
    [Fact]
    public void A_guest_taken_out_of_storage_goes_back_to_work()
    {
        using var game = new HomeGame();
        // Its captains lend their best.
        var fleet = 0;
        AllianceManager.Instance.SearchAlliances(found => fleet = found[0].AllianceId, "Night Shift", 0, 5);
        game.Settle();
        game.Ask($"/TestService/Fleet?rank=Major&allianceId={fleet}");
        game.ComeBackAfter(TimeSpan.Zero);
        game.GoAboard();
        var ship = game.Home.playerShipEntity!;
        Deploy();
        var guest = Assert.Single(ship.characterEntities.OfType<CharacterMainEntity>());
        var (id, offered) = (guest.Character.CharacterId,
            game.Hud.inventory.crew.unborrowedCharacters.Count(static card => card.IsAlive()));
        // From afar the hull is closed: the first tap brings the view closer.
        game.Click(game.Seen(guest.Object));
        game.Click(game.Seen(guest.Object));
        game.Click("Stow");
        Assert.Empty(ship.characterEntities.OfType<CharacterMainEntity>());

        Deploy();
        Assert.Equal((id, offered),
            (Assert.Single(ship.characterEntities.OfType<CharacterMainEntity>()).Character.CharacterId,
                game.Hud.inventory.crew.unborrowedCharacters.Count(static card => card.IsAlive())));

        void Deploy()
        {
            game.Hud.ShowCharacterInventory();
            game.Settle();
            var card = game.Hud.inventory.crew.unborrowedCharacters.Find(static card => card.IsAlive()
                    && card.Character.IsBorrowedCrew)
                ?? game.Hud.inventory.crew.unborrowedCharacters.First(static card => card.IsAlive());
            game.Drag(Hand.Middle(card.Object), game.Seen(game.Room(RoomType.Bridge).Object));
            game.Hud.HideInventory();
            game.Settle();
        }
    }

    [Theory]
    [InlineData("Lieutenant", false)]
    [InlineData("Major", true)]
    public void Only_ranks_that_may_buy_ammo_can_fill_up_supplies_and_others_are_told_first(string rank, bool may)
    {
        using var game = new HomeGame();
        game.Ask($"/TestService/Fleet?rank={rank}");
        game.ComeBackAfter(TimeSpan.Zero);
        game.GoAboard();
        game.Ask("/TestService/Give?rewards=vorazir:2000");
        game.ComeBackAfter(TimeSpan.Zero);
        game.GoAboard();
        var capacity = ShipManager.Instance.PlayerShip!.SupplyCapacity;
        game.Hud.ShowResourceSubMenu((int)ResourcePanel.Kind.Supplies);
        game.Click("FILL");
        game.Click(may ? $"{SharedManager.GetVorazirRequiredToPurchaseResources(capacity)}" : "OK");
        game.Settle();
        Assert.Equal(may ? capacity : 0, UserManager.Supplies);
    }

    internal static void Build(HomeGame game, RoomDesign design)
    {
        var ship = ShipManager.Instance.PlayerShip!;
        var place = (from row in Enumerable.Range(0, ship.ShipDesign!.Rows)
                     from column in Enumerable.Range(0, ship.ShipDesign.Columns)
                     let verdict = RoomSpace.Judge(ship, design, row, column, null)
                     where !verdict.IsInvalid && verdict.Swap == null
                     select (Row: row, Column: column)).First();
        Assert.DoesNotContain("errorMessage",
            game.Ask($"/RoomService/BuyRoom2?roomDesignId={design.RoomDesignId}&row={place.Row}&column={place.Column}&constructionStartDate=2000-01-01T00:00:00"));
        ship.AddRoom(new QVMainRoom
        {
            RoomId = -design.RoomDesignId, RoomDesignId = design.RoomDesignId, ShipId = ship.ShipId, Row = place.Row,
            Column = place.Column, RoomStatus = RoomStatus.Normal
        });
    }
}
