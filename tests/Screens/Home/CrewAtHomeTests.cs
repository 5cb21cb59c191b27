using System.Text.RegularExpressions;
using System.Xml.Linq;
using Quorvane.Engine;
using Quorvane.Game;
using Quorvane.Kit;

namespace Quorvane.Screens.Tests;

public sealed class CrewAtHomeTests : IDisposable
{
    private readonly HomeGame game = new();

    public void Dispose() => game.Dispose();

    private static CharacterEntity Captain => MainSceneController.Instance!.playerShipEntity!.characterEntities[0];

    [Fact]
    public void A_drag_moves_the_selected_crew_member_and_the_server_knows()
    {
        var captain = Captain;
        var (from, to) = (captain.CurrentRoom!, game.Room(RoomType.Engine));
        game.Hand.Click(game.Seen(captain.Object));
        game.Game.Frames(10);
        Assert.Equal(captain.Object, game.Hud.selectedObject);
        game.Hand.Drag(game.Seen(captain.Object), game.Seen(to.Object));
        game.Game.Frames(60);

        Assert.Equal(to, Captain.CurrentRoom);
        Assert.DoesNotContain(Captain, from.friendlyCharactersInRoom);
        Restart();
        Assert.Equal(RoomType.Engine, Captain.CurrentRoom!.RoomDesign!.RoomType);
    }

    /// <summary>A mission that was settled at once brings such records.</summary>
    [Fact]
    public void After_new_records_arrive_figures_still_blink_and_cards_dont()
    {
        game.Give("character:12");
        game.Hud.ShowCharacterInventory();
        game.Settle();
        var (card, former) = (game.Hud.dictCharacterInventory.Values.First(), Captain.Character);
        var newest = XElement.Parse(game.Ask($"/ShipService/GetShipByUserId?userId={UserManager.Instance.user.Id}"))
            .Descendants("Ship").First().ToString();
        ShipManager.Instance.TakeNewest(ShipManager.ParseShip<QVMainShip>(newest));
        Assert.NotSame(former, Captain.Character);
        Assert.Equal((true, false), (Captain.head.IsAnimating, card.head.IsAnimating));
    }

    /// <summary>The map hides the ship, and a closed bar its cards.</summary>
    [Fact]
    public void Crew_who_celebrate_a_new_level_can_still_be_clicked()
    {
        game.Give("character:12");
        game.Hud.ShowCharacterInventory();
        game.Settle();
        var card = game.Hud.dictCharacterInventory.Values.First();
        game.Hud.HideInventory();
        game.Settle();
        foreach (var crew in new[] { card, Captain })
        {
            var size = crew.figure.LocalScale.Y;
            crew.PlayBounceAnimation();
            game.Game.Frames(30);
            var layer = crew == card ? crew.Object.Parent! : game.Home.playerShipEntity!.Object;
            layer.Active = false;
            game.Game.Frames(30);
            layer.Active = true;
            game.Game.Frames(30);
            Assert.True(crew.Get<OpacityGroup>()?.Interactable != false
                && crew.container.Get<BoxCollider>()?.Enabled != false);
            Assert.Equal(size, crew.figure.LocalScale.Y);
        }
    }

    [Fact]
    public void Crew_stroll_about_their_room()
    {
        var places = new HashSet<float>();
        for (var second = 0; second < 60; second++)
        {
            places.Add(MathF.Round(Captain.Object.LocalPosition.X));
            game.Game.Frames(60);
        }
        Assert.True(places.Count > 2);
        var room = Captain.CurrentRoom!.Object;
        Assert.InRange(Captain.Object.LocalPosition.X, room.LocalPosition.X - room.Width / 2,
            room.LocalPosition.X + room.Width / 2);
    }

    [Fact]
    public void Crew_hired_from_the_drop_ship_appear_beside_their_bed()
    {
        var panel =
            MenuPanelController.OpenMenuPanel("DropShipMenuPanel", game.Home.GetMenuPanel())!.Get<DropShipMenuPanel>()!;
        game.Game.Frames(60);
        game.Hand.Click(panel.crews[0].purchaseButton.Object);
        game.Game.Frames(30);
        game.Hand.Key(Key.Return);
        game.Game.Until(() => !panel.crews[0].IsPurchasable);

        Assert.Equal(2, ShipManager.Instance.PlayerShip!.QVMainCharacters.Count);
        Assert.Single(game.Room(RoomType.Bedroom).friendlyCharactersInRoom);
        Restart();
        Assert.Single(game.Room(RoomType.Bedroom).friendlyCharactersInRoom);
        Assert.Empty(game.Hud.dictCharacterInventory);
    }

    [Fact]
    public void Crew_waiting_in_the_inventory_can_be_dragged_to_work()
    {
        game.Give("character:12");
        game.Hud.ShowCharacterInventory();
        game.Settle();
        game.Drag(Hand.Middle(game.Hud.dictCharacterInventory.Values.First().Object),
            game.Seen(game.Room(RoomType.Reactor).Object));
        Assert.Single(game.Room(RoomType.Reactor).friendlyCharactersInRoom);

        // Nobody is left in the tab: no empty bar stays behind.
        game.Settle();
        Assert.False(game.Hud.inventory.inventoryFrame.Object.ActiveInScene);
    }

    /// <summary>
    /// The space to the left of the hull counts, too. Both sides are compared at the end, including what a fresh
    /// recruit is worth.
    /// </summary>
    [Theory]
    [InlineData(-1, false), InlineData(-1, true), InlineData(1, true)]
    public void Crew_dropped_into_space_are_fired_after_a_question(int side, bool isAboard)
    {
        game.Ask("/CharacterService/Draw?drawDesignId=1");
        game.Give("character:12");
        var ship = game.Home.playerShipEntity!;
        var member = ShipManager.Instance.PlayerShip!.QVMainCharacters.Last();
        if (isAboard)
        {
            CharacterManager.Instance.MoveCharacterToRoom(member.CharacterId, game.Room(RoomType.Reactor).Room!.RoomId,
                null);
            game.Settle();
            game.ComeBackAfter(TimeSpan.Zero);
            ship = game.Home.playerShipEntity!;
        }
        var space = game.Camera.focusCamera.ToScreen(ship.Object.ToWorldPoint(
            new System.Numerics.Vector3((float)ship.Width * 0.45f * side, -(float)ship.Height * 0.1f, 0)));
        void LetGo()
        {
            if (isAboard)
            {
                var figure = ship.GetCharacterEntityByCharacterId(member.CharacterId)!;
                game.Click(game.Seen(figure.Object));
                game.Drag(game.Seen(figure.Object), space);
                return;
            }
            if (!game.Hud.inventory.IsOpen) game.Hud.ShowCharacterInventory();
            game.Settle();
            game.Drag(Hand.Middle(game.Hud.dictCharacterInventory[member.CharacterId].Object), space);
        }

        LetGo();
        game.Click("No");
        Assert.Contains(member.CharacterId,
            ShipManager.Instance.PlayerShip!.QVMainCharacters.Select(static one => one.CharacterId));
        LetGo();
        game.Click("Yes");
        Assert.DoesNotContain(member.CharacterId,
            ShipManager.Instance.PlayerShip.QVMainCharacters.Select(static one => one.CharacterId));
        Assert.Null(ship.GetCharacterEntityByCharacterId(member.CharacterId));
        Assert.DoesNotContain(member.CharacterId, game.Hud.dictCharacterInventory.Keys);
    }

    /// <summary>Both stand in the Fleet Office, or walk past each other.</summary>
    [Fact]
    public void Countdowns_and_levels_of_two_crew_in_one_room_dont_cover_each_other()
    {
        var room = game.Room(RoomType.Engine);
        var crew = new[] { 777, 778 }.Select(id =>
        {
            var member = new QVMainCharacter
            {
                CharacterId = id, CharacterDesignId = Captain.Character.CharacterDesignId,
                ShipId = Captain.Character.ShipId, OwnerShipId = 9, RoomId = room.Room!.RoomId,
                DeploymentDate = SharedManager.CurrentTime()
            };
            var figure = CharacterManager.Instance.CreateCrew(EntityCategory.Main, game.Home.playerShipEntity, room,
                member, null, false).Get<CharacterMainEntity>()!;
            figure.StartDonationTimer();
            return figure;
        }).ToArray();
        foreach (var figure in crew) figure.StopWander();
        crew[1].currentGrid = crew[0].currentGrid;
        game.Game.Frames(20);
        var signs = crew.Select(static figure => figure.notification!.Object).ToArray();
        var heights = signs.Select(sign => game.Seen(sign).Y).ToArray();
        Assert.True(Math.Abs(heights[0] - heights[1]) >= signs[0].Height);
        Assert.True(signs[0].AnchoredPosition.Y >= crew[0].crewLevelFrame!.Height);
        var places = crew.Select(static figure => figure.Object.DrawOffset.Place.X).ToArray();
        Assert.Equal(crew[0].crewLevelFrame!.Width, places[1] - places[0], 2);
        game.SkipComparison();
    }

    [Fact]
    public void An_egg_counts_down_in_its_room_and_hatches()
    {
        var (room, egg) = (game.Room(RoomType.Engine), new QVMainCharacter
        {
            CharacterId = 777, CharacterDesignId = Captain.Character.CharacterDesignId, CharacterName = "Egg"
        });
        (egg.ShipId, egg.OwnerShipId, egg.RoomId, egg.AvailableDate) = (Captain.Character.ShipId,
            Captain.Character.OwnerShipId, room.Room!.RoomId, SharedManager.CurrentTime().AddSeconds(90));
        var figure = CharacterManager.Instance.CreateCrew(EntityCategory.Main, game.Home.playerShipEntity, room, egg,
            null, false).Get<CharacterMainEntity>()!;
        game.Game.Frames(10);
        Assert.True(figure.notification!.timerRunning);
        Assert.False(figure.head.Picture.Enabled || figure.barContainer!.Active);
        // It is selected all the while.
        figure.ShowBubbleAnimation();
        var mood = figure.emojiBubble!.icon.Get<Image>()!.Sprite;
        game.Pass(TimeSpan.FromSeconds(91));
        game.Game.Frames(240);
        Assert.NotEqual(mood, figure.emojiBubble!.icon.Get<Image>()!.Sprite);
        Assert.True(figure.head.Picture.Enabled && figure.barContainer!.Active && figure.wander);
        Assert.False(figure.notification.IsAlive());
        // The mood leaves the level in sight, as it does where it is shown later.
        var place = figure.emojiBubble!.Object.AnchoredPosition;
        figure.ShowBubbleAnimation();
        Assert.Equal(figure.emojiBubble!.Object.AnchoredPosition, place);
    }

    /// <summary>The arrows also reach those who are waiting in the bar, but not an egg.</summary>
    [Fact]
    public void Arrows_lead_from_one_of_the_crew_to_the_next_on_the_same_page()
    {
        game.Give("character:12");
        game.Give("character:13");
        game.Settle();
        var ship = ShipManager.Instance.PlayerShip!;
        Assert.Equal(3, ship.Characters.Length);
        CharacterMenuPanel.Open(Captain.Object);
        var menu = MenuPanelController.GetOpenMenuPanelOfType<CharacterMenuPanel>()!;
        menu.ShowTab(1, playSound: false);
        game.Settle();
        var (back, on) = (menu.others.GetAll<Button>()[0].Object, menu.others.GetAll<Button>()[1].Object);
        var names = new List<string>();
        foreach (var arrow in (SceneObject[])[on, on, on, back])
        {
            game.Hand.Click(arrow);
            game.Settle();
            names.Add($"{menu.head.nameText.Text} {menu.placeText.Text}");
        }
        var crew = ship.Characters.Select(static (member, i) => $"{member.ShownName} {i + 1}/3").ToArray();
        Assert.Equal([crew[1], crew[2], crew[0], crew[2]], names);
        Assert.Equal((1, true), (menu.currentTab, menu.tabPanels[1].Active));

        ship.Characters[1].AvailableDate = SharedManager.CurrentTime().AddHours(1);
        game.Hand.Click(back);
        Assert.Equal(("1/2", ship.Characters[0].ShownName), (menu.placeText.Text, menu.head.nameText.Text));

        // A player who was led to somebody stays there.
        menu.CloseMenu();
        game.Settle();
        GuideController.Instance.StartGuide(GuideType.UpgradeCharacter);
        CharacterMenuPanel.Open(Captain.Object);
        Assert.False(MenuPanelController.GetOpenMenuPanelOfType<CharacterMenuPanel>()!.others.Active);
    }

    /// <summary>Arrows lead on before the server has answered for the level.</summary>
    [Fact]
    public void A_late_answer_to_a_level_up_doesnt_close_another_profile()
    {
        game.Give("character:12|gas:900");
        game.Settle();
        Captain.Character.Xp = Captain.Character.MaxXP;
        CharacterMenuPanel.Open(Captain.Object);
        var menu = MenuPanelController.GetOpenMenuPanelOfType<CharacterMenuPanel>()!;
        game.Settle();
        var answer = new TaskCompletionSource();
        game.Server.Trouble = path =>
            path.Contains("/UpgradeCharacter", StringComparison.Ordinal) ? new Trouble(Until: answer.Task) : null;
        game.Hand.Click(menu.upgradeButton.Object);
        game.Game.Until(() => game.Server.Held == 1);
        game.Hand.Click(menu.others.GetAll<Button>()[1].Object);
        answer.SetResult();
        game.Game.Until(static () => !SimpleManager.IsAsking);
        Assert.Equal(("2/2", true), (menu.placeText.Text, menu.isShown));
    }

    /// <summary>Until then the piece counts as taken, and closing the menu doesn't change the answer.</summary>
    [Fact]
    public void Gear_is_worn_once_the_server_has_answered()
    {
        var menu = OpenGear("item:43|item:44");
        game.Game.Frames(30);
        var gear =
            ShipManager.Instance.PlayerShip!.QVMainItems.Where(static item => item.ItemDesignId is 43 or 44).ToList();
        var answer = Hold();
        foreach (var item in gear)
        {
            menu.gear.Choose(item);
            game.Hand.Click(menu.gear.equipButton.Object);
        }
        Check("Equipping...", canAsk: false, worn: 0);
        Assert.Equal(0, gear[0].QuantityAvailable);
        answer.SetResult();
        game.Settle();
        Check("Remove", canAsk: true, worn: 2);

        answer = Hold();
        menu.gear.UnequipAllItems();
        Check("Removing...", canAsk: false, worn: 2);
        menu.CloseMenu();
        game.Game.Frames(60);
        // What is put on at once stays on.
        Wardrobe.Wear(Captain.Character, gear[0]);
        answer.SetResult();
        game.Settle();
        Assert.Equal([gear[0]], Captain.Character.EquippedItems);
        Restart();
        Assert.Equal(43, Assert.Single(Captain.Character.EquippedItems).ItemDesignId);

        void Check(string text, bool canAsk, int worn) => Assert.Equal((text, canAsk, canAsk, worn),
            (menu.gear.equipButtonText.Text, menu.gear.equipButton.Interactable, menu.removeAllButton.Interactable,
                Captain.Character.EquippedItems.Count));

        TaskCompletionSource Hold()
        {
            var held = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
            game.Server.Trouble = path => path.Contains("/CharacterService/") ? new Trouble(Until: held.Task) : null;
            return held;
        }
    }

    /// <summary>A rebuilt list begins with the chosen piece; a tap leaves every piece where it is.</summary>
    [Fact]
    public void Worn_gear_moves_to_the_top_of_the_list_and_a_weapon_into_the_hand()
    {
        var menu = OpenGear("item:44|item:45");
        var items = ShipManager.Instance.PlayerShip!.QVMainItems;
        var (boots, pistol) = (items.First(static item => item.ItemDesignId == 44),
            items.First(static item => item.ItemDesignId == 45));
        Assert.Equal("ATK", Top());
        foreach (var item in (QVMainItem[])[pistol, boots])
        {
            Assert.Equal(item == boots, menu.stage.Figure.weaponShown);
            menu.gear.Choose(item);
            Assert.Equal("ATK", Top());
            game.Click(menu.gear.equipButton.Object);
        }
        Assert.Equal("STA", Top());
        menu.gear.Choose(pistol);
        Assert.Equal("STA", Top());

        string Top()
        {
            game.Game.Frames(2);
            return menu.gear.items.Object.GetAll<Label>().First(static label => label.Text.Contains('+')).Text[..3];
        }
    }

    [Fact]
    public void Gear_put_on_in_the_panel_above_is_worn_in_the_crew_menu_too()
    {
        game.Give("item:41");
        Preferences.Current.SetInt("CrewHeadgearDisabled", 1);
        CharacterMenuPanel.Open(Captain.Object);
        var menu = MenuPanelController.GetOpenMenuPanelOfType<CharacterMenuPanel>()!;
        CharacterInventoryMenuPanel.Open(Captain.Object);
        var above = MenuPanelController.GetOpenMenuPanelOfType<CharacterInventoryMenuPanel>()!;
        string Hp() => above.characterMenuStatsPanel.Object.GetAll<Label>()[1].Text;
        var before = Hp();
        game.Click(above.gear.equipButton.Object);
        Assert.NotEqual(before, Hp());
        game.Click(above.stage.slots[0].Object);
        Assert.True(above.gear.kinds[1].Get<Button>()!.IsSelected);
        above.CloseMenu();
        game.Settle();
        Assert.Equal("Remove", menu.gear.equipButtonText.Text);
        // Players can do without seeing it.
        Assert.False(Captain.head.subPart!.Get<Image>()!.Enabled);
    }

    [Fact]
    public void A_double_click_on_goods_collects_them_and_selects_nothing()
    {
        game.Ask("/TestService/Fly?captain=Rusk");
        game.ComeBackAfter(TimeSpan.FromMinutes(30));
        var goods = World.Current.FindAll<ItemMainEntity>()
            .First(static goods => goods.sourceRoom!.RoomDesign!.RoomType != RoomType.Bridge);
        var at = game.Seen(goods.Object);
        for (var tap = 0; tap < 2; tap++) game.Hand.Click(at);
        game.Game.Frames(60);
        Assert.Equal((true, null), (goods.Object.IsDestroyed, game.Hud.selectedObject));
    }

    /// <summary>
    /// Both buttons are in the window, wherever the panel is, and a double click on the cross selects nothing behind
    /// it.
    /// </summary>
    [Fact]
    public void Newly_borrowed_crew_show_their_own_stats_when_pressed()
    {
        var ship = game.Home.playerShipEntity!;
        var guest = new QVMainCharacter
        {
            CharacterId = 900, CharacterDesignId = 12, CharacterName = "Bo", Level = 11, OwnerShipId = 7,
            AvailableDate = SharedManager.CurrentTime().AddDays(-1)
        };
        var figure = CharacterManager.Instance.CreateCrew(EntityCategory.Main, ship, game.Room(RoomType.Bedroom), guest,
            game.Home.CrewInputEvent, true).Get<CharacterEntity>()!;
        game.Hand.Click(game.Seen(figure.Object));
        game.Game.Frames(60);
        var panel = World.Current.Find<CharacterStatsPanel>()!;
        Assert.Equal("Bo", panel.nameText.Text);
        var (selected, cross) = (game.Hud.selectedObject, game.Seen(panel.Object.GetAll<Button>()[^1].Object));
        for (var tap = 0; tap < 2; tap++) game.Hand.Click(cross);
        game.Game.Frames(5);
        Assert.Null(World.Current.Find<CharacterStatsPanel>());
        Assert.Equal(selected, game.Hud.selectedObject);
    }

    [Fact]
    public void Two_crew_in_a_bedroom_can_be_merged_after_research_and_the_game_says_whats_missing()
    {
        game.Give("character:12");
        game.SkipComparison();
        var (bedroom, ship) = (game.Room(RoomType.Bedroom), game.Home.playerShipEntity!);
        foreach (var member in ShipManager.Instance.PlayerShip!.QVMainCharacters.ToList())
            if (ship.GetCharacterEntityByCharacterId(member.CharacterId) is { } figure)
                CharacterManager.Instance.MoveCrewToRoom(figure, bedroom, ship);
            else CharacterManager.Instance.CreateCrew(EntityCategory.Main, ship, bedroom, member, null, false);
        SelectionAction? Merge() => World.Current.Find<CrewHandling>()!.ActionsFor(bedroom)
            .FirstOrDefault(static action => action.Name == "Merge");
        Assert.Null(Merge());
        ResearchManager.Instance.ParseResearches($"""<Researches><Research ResearchId="1" ResearchDesignId="{CharacterManager.MergeResearch}" ResearchState="Completed" /></Researches>""");
        Assert.Null(Merge()!.Cost);
        Merge()!.Do();
        Assert.Equal("Both must have reached level 40. Crew can only get that far on the largest ship.",
            World.Current.Find<AlertPanel>()!.message.Text);
    }

    [Fact]
    public void Items_that_arent_gear_are_taken_off_at_the_start()
    {
        game.Give("item:2");
        var item = ShipManager.Instance.PlayerShip!.GetItemByItemDesignId(2)!.ItemId;
        game.Server.Trouble = path => path.EndsWith("/GetShipByUserId", StringComparison.Ordinal)
            ? new Trouble(text => Regex.Replace(Regex.Replace(text, "(<Character [^>]*?) ItemIds=\"[^\"]*\"", "$1"),
                    "<Character ", $"<Character ItemIds=\"{item}\" "))
            : null;
        Restart();
        lock (game.Server.Asked) Assert.Contains("/CharacterService/FixInvalidEquipment", game.Server.Asked);
        Assert.Empty(Captain.Character.EquippedItems);
    }

    [Theory]
    [InlineData(9, true), InlineData(10, false)]
    public void Some_crew_cant_rise_above_level_10(int level, bool canRise)
    {
        game.SkipComparison();
        var (ship, member) = (ShipManager.Instance.PlayerShip!, Captain.Character);
        ship.ShipDesignId = DesignTables.ShipDesigns.All.First(static design => design.ShipLevel == 5).ShipDesignId;
        (member.CharacterDesignId, member.Level, member.Xp) = (DesignTables.CharacterDesigns.All.First(static design =>
            design.MaxCharacterLevel == 10).CharacterDesignId, level, 10_000_000);
        CharacterMenuPanel.Open(Captain.Object);
        game.Game.Frames(30);
        Assert.Equal(canRise,
            MenuPanelController.GetOpenMenuPanelOfType<CharacterMenuPanel>()!.upgradeButton.Interactable);
    }

    [Fact]
    public void A_merge_costs_nothing_if_the_two_crew_are_no_longer_together()
    {
        var ship = ShipManager.Instance.PlayerShip!;
        var before = ship.TotalMinerals;
        HomeScene.selectedRoom = game.Room(RoomType.Engine);
        game.Hud.StartPrestigeMerge(100, null);
        Assert.Equal(before, ship.TotalMinerals);
    }

    [Fact]
    public void If_firing_a_new_recruit_is_refused_the_player_is_told()
    {
        game.Give("character:12");
        (CrewDisplaySceneController.PurchasedQVCharacter, CrewDisplaySceneController.currentDrawDesign) =
            (ShipManager.Instance.PlayerShip!.QVMainCharacters.Last(), DesignTables.DrawDesigns.Find(2));
        game.Home.GoToScene("CrewDisplayScene");
        game.Game.Until(static () => World.Current.Find<CrewDisplaySceneController>()
            is { fireCrewButton: { Interactable: true, IsRunning: true } });
        game.Server.Trouble = static path => path.EndsWith("/DeleteCharacter", StringComparison.Ordinal)
            ? new Trouble(Instead: "<CharacterService errorMessage=\"Not now.\" />")
            : null;
        game.Hand.Click(World.Current.Find<CrewDisplaySceneController>()!.fireCrewButton.Object);
        game.Game.Frames(30);
        game.Hand.Key(Key.Return);
        game.Game.Until(static () => World.Current.Find<AlertPanel>() is { } panel && panel.IsOpen()
            && panel.message.Text.Contains("Not now.", StringComparison.Ordinal));
    }

    private void Restart()
    {
        var old = game.Home;
        Scenes.Current.Load("LoadingScene");
        game.Game.Until(() => old.IsDestroyed && MainSceneController.Instance.OrNull() is { gameReady: true });
        game.Game.Frames(60);
    }

    private CharacterMenuPanel OpenGear(string given)
    {
        game.Give(given);
        CharacterMenuPanel.Open(Captain.Object);
        var menu = MenuPanelController.GetOpenMenuPanelOfType<CharacterMenuPanel>()!;
        menu.ShowTab(1, playSound: false);
        return menu;
    }
}
