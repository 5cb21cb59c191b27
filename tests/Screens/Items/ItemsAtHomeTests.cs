/*
 * Uses, equips, combines, repairs and recycles items the way a player does, by dragging cells of
 * the bag or through the options panel. Give adds rewards on the server and restarts the game, so
 * that the ship is loaded with them. A test then acts, checks the quantities in the game and often
 * restarts or compares with the server to see that nothing was counted twice or only shown.
 * Objects of the scene don't outlast a restart, so the helpers look items and cells up again at
 * each call.
 */
using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;
using Quorvane.Kit;

namespace Quorvane.Screens.Tests;

/// <summary>
/// Items in the player's hand, with a real server behind it: what is seen afterwards is still there after a restart.
/// </summary>
public sealed class ItemsAtHomeTests : IDisposable
{
    private const int Sandwich = 5, Egg = 15, Armor = 43, Cat = 48, Sandbags = 50, TornSandbags = 58, SupplyCrate = 70,
        Whistle = 75, NamePlate = 77, Alloy = 60, Circuit = 61, HeatLamp = 378, OreVoucher = 381, Diary = 396;

    private readonly HomeGame game = new();

    /// <summary>
    /// The sound device of the tests only notes the names of what it was asked to play.
    /// </summary>
    private static List<string> Heard => ((SilentSound)SoundPlayer.Current.Device).Played;

    public void Dispose() => game.Dispose();

    [Fact]
    public void Gear_is_dragged_onto_crew_and_a_module_into_a_room()
    {
        // The research is what lets the engine room take sandbags; the next test makes the same
        // drag without it and is refused.
        Give($"item:{Armor}|item:{Sandbags}x2|research:11");
        Drag(Armor, game.Home.playerShipEntity!.characterEntities[0].Object);
        // The drill belongs to modules, so gear put on a crew member must not cause it.
        Assert.DoesNotContain("PowerDrill.ogg", Heard);
        Drag(Sandbags, game.Room(RoomType.Engine).Object);
        Assert.Contains("PowerDrill.ogg", Heard);
        Check();
        Restart();
        Check();

        void Check()
        {
            // Equipped items still belong to the ship but are no longer available: the only armor
            // leaves zero, and one of two sandbags leaves one.
            Assert.Equal((0, 1), (Stack(Armor).QuantityAvailable, Stack(Sandbags).QuantityAvailable));
            Assert.Equal(Armor,
                Assert.Single(game.Home.playerShipEntity!.characterEntities[0].Character.EquippedItems).ItemDesignId);
            Assert.Equal(Sandbags, Assert.Single(game.Room(RoomType.Engine).modules).Item.ItemDesignId);
            // Whatever makes the ship stronger shows at once.
            Assert.Equal($"{ShipManager.Instance.PlayerShip!.CalculatePowerScore()}",
                game.Hud.playerInfoPanel.powerText.Text);
        }
    }

    [Fact]
    public void A_room_says_why_it_takes_no_module()
    {
        Give($"item:{Sandbags}");
        Drag(Sandbags, game.Room(RoomType.Engine).Object);
        Assert.True(AlertController.IsAnyAlertOpen);
        Assert.Empty(game.Room(RoomType.Engine).modules);
    }

    [Fact]
    public void What_is_dropped_on_a_free_cell_goes_back()
    {
        Give($"item:{Alloy}x3");
        OpenBag();
        var ship = game.Home.playerShipEntity!;
        // The target is the ship's own origin, turned into a point on the screen. Nothing there
        // takes an alloy, and letting go must not open the panel for throwing it away either.
        game.Hand.Drag(Hand.Middle(Cell(Alloy).Object),
            game.Camera.focusCamera.ToScreen(ship.Object.ToWorldPoint(Vector3.Zero)), 20);
        game.Game.Frames(30);
        Assert.Empty(World.Current.FindAll<EjectionMenuPanel>());
        Assert.Equal(3, Stack(Alloy).Quantity);
    }

    [Fact]
    public void A_crate_is_opened_in_its_scene_and_counts_once()
    {
        Give($"item:{SupplyCrate}x2");
        Options(SupplyCrate).activation.ActivateItem();
        // The button can be pressed only some time after the scene has become active, so both are
        // awaited. OrNull covers the frames in which the controller doesn't exist yet.
        game.Game.Until(static () => Scenes.Current.ActiveName == "CrateRewardScene"
            && CrateRewardSceneController.Instance.OrNull() is { openCrateButton.Interactable: true }, 30, 1 / 64.0);
        var scene = CrateRewardSceneController.Instance!;
        game.Hand.Click(scene.openCrateButton.Object);
        game.Game.Until(() => scene.buttonsPanel.Object.Active, 30, 1 / 64.0);
        // One crate is gone as soon as it is opened. The same number after the return and after
        // the restart shows that it isn't taken off a second time.
        Assert.Equal(1, Stack(SupplyCrate).Quantity);
        scene.Return();
        WaitForHome();
        Assert.Equal(1, Stack(SupplyCrate).Quantity);
        Restart();
        Assert.Equal(1, Stack(SupplyCrate).Quantity);
    }

    [Fact]
    public void Three_of_a_material_become_one_of_the_next()
    {
        Give($"item:{Alloy}x7");
        var options = Options(Alloy);
        options.upgradePanel.ShowUpgradePanel();
        options.upgradePanel.UpgradeSelectionSet(0);
        game.Game.Frames(30);
        // One step up from one asks for two circuits. They use 2 * 3 = 6 of the seven alloys, so
        // one is left.
        game.Click("more");
        game.Click("Combine");
        Assert.Equal((1, 2), (Stack(Alloy).Quantity, Stack(Circuit).Quantity));
        options.upgradePanel.ReturnToUpgradeSelectionPanel();
        options.upgradePanel.CloseUpgradeSelectionPanel();
        // Back from the upgrade panel, the buttons of the options must have their own texts again.
        Assert.Equal("Gift", options.giftButtonText.Text);
        Restart();
        Assert.Equal((1, 2), (Stack(Alloy).Quantity, Stack(Circuit).Quantity));
    }

    [Fact]
    public void As_many_as_the_player_chooses_are_recycled()
    {
        Give($"item:{Armor}x4|research:156");
        Options(Armor);
        // The first "Recycle" opens the choice and the last one confirms it. In between, the
        // amount goes from one to three and back to two, which leaves two of the four armors.
        foreach (var button in (string[])["Recycle", "icon.plus", "icon.plus", "icon.minus", "Recycle"])
            game.Click(button);
        Assert.Equal((2, 2 * Stack(Armor).ItemDesign!.StardustValue),
            (Stack(Armor).Quantity, Stack(ItemDesign.Stardust).Quantity));
        game.BothCountTheSame();
    }

    [Theory]
    [InlineData("Pim", false)]
    [InlineData("Ting", true)]
    public void An_item_can_be_combined_only_if_its_requirements_are_met(string ship, bool can)
    {
        game.Ask($"/TestService/Fly?captain={ship}");
        Give($"item:{Sandwich}x5|item:{Egg}");
        var options = Options(Egg);
        options.upgradePanel.ShowUpgradePanel();
        game.Settle();
        Assert.Equal((true, can),
            (options.requirementsContainer.Active, options.upgradePanel.upgradeCombineButton.Interactable));
    }

    [Fact]
    public void A_piece_with_a_bonus_is_shown_when_it_is_made()
    {
        const int Rifle = 64, Gauntlet = 66;
        Give($"item:{Rifle}x4");
        var options = Options(Rifle);
        options.upgradePanel.ShowUpgradePanel();
        options.upgradePanel.UpgradeSelectionSet(0);
        game.Settle();
        // Pieces that can carry a bonus are chosen one by one, so each ingredient is clicked
        // before the button can combine them.
        foreach (var piece in World.Current.FindAll<UpgradeIngredientSelection>()) game.Hand.Click(piece.Object);
        game.Click("Combine");
        var made = Assert.IsType<BPItemInfoPanel>(MenuPanelController.GetVisibleMenuPanel());
        // The bonus isn't fixed by the test. The text is compared with the kind that the new item
        // really has, and its amount is left open.
        Assert.StartsWith(Stack(Gauntlet).BonusEnhancementType.ToShortString() + " +", made.txtBonusValue.Text,
            StringComparison.Ordinal);
        made.CloseMenu();
        // Closing the piece's panel must not clear the selection, which the options panel beneath
        // still needs.
        Assert.NotNull(ItemInfoMenuPanel.selectedItem);
    }

    [Fact]
    public void Each_item_offers_what_can_be_done_with_it()
    {
        Give($"item:{Armor}|item:{Alloy}|item:{TornSandbags}|item:{SupplyCrate}|item:{Cat}|research:156");
        Check(Armor, "equip gift recycle");
        Check(Cat, "equip gift recycle reforge");
        Check(Alloy, "upgrade gift");
        Check(TornSandbags, "repair");
        Check(SupplyCrate, "use");

        // The names are joined in the order of the array, so the expected texts must keep that
        // order. The panel gets 60 frames to close, since the next call searches the world for an
        // open one.
        void Check(int design, string offered)
        {
            var panel = Options(design);
            (string Name, Button Button)[] all =
            [
                ("equip", panel.equipButton), ("use", panel.activation.useButton), ("repair", panel.repairButton),
                ("upgrade", panel.upgradeButton), ("sell", panel.sellButton), ("donate", panel.donateButton),
                ("gift", panel.giftButton), ("recycle", panel.recycleButton), ("reforge", panel.reforgeButton),
            ];
            Assert.Equal(offered, string.Join(' ',
                all.Where(static button => button.Button.IsRunning).Select(static button => button.Name)));
            panel.HandleClose();
            game.Game.Frames(60);
        }
    }

    [Fact]
    public void Experience_from_a_book_is_shown_and_stays()
    {
        Give($"item:{Diary}x5");
        Options(Diary);
        // The amount goes from one to four and back to three between opening and confirming. Three
        // of the five diaries bring 100 each, which makes the +300 on the label and two diaries
        // left.
        foreach (var button in (string[])["Use", "more", "more", "more", "less", "Use"]) game.Click(button);
        game.Game.Frames(150);
        Assert.Contains(World.Current.FindAll<Label>(), static label => label.IsRunning && label.Text == "+300");
        Assert.Equal((2, 300), (Stack(Diary).Quantity, ShipManager.Instance.PlayerShip!.QVMainCharacters[0].Xp));
        Restart();
        Assert.Equal((2, 300), (Stack(Diary).Quantity, ShipManager.Instance.PlayerShip!.QVMainCharacters[0].Xp));
    }

    [Fact]
    public void A_name_plate_names_somebody_once()
    {
        Give($"item:{NamePlate}x2");
        var options = Options(NamePlate);
        game.Click("Use");
        // The id is kept instead of the figure, because after the restart the member has to be
        // found again on a newly loaded ship.
        var member = RenameSection.selectedRenameCharacterEntity!.Character.CharacterId;
        // The field is emptied first, or the typed letters would join the name that it already
        // holds.
        options.renamePanel.renameInputField.Text = "";
        game.Click(options.renamePanel.renameInputField.Object);
        game.Type("Ola");
        game.Click("Rename");
        Assert.Equal(("Ola", 1, false), (Name(), Stack(NamePlate).Quantity, AlertController.IsAnyAlertOpen));
        Restart();
        Assert.Equal(("Ola", 1), (Name(), Stack(NamePlate).Quantity));

        string Name() => ShipManager.Instance.PlayerShip!.GetCharacterbyCharacterId(member)!.CharacterName;
    }

    [Fact]
    public void The_next_item_opens_while_the_panel_of_a_used_up_one_is_still_closing()
    {
        Give($"item:{Alloy}|item:{SupplyCrate}");
        var options = Options(SupplyCrate);
        // The cell is removed the way it is when the last item of a stack is used. The other item
        // is opened in the same frame, before the first panel has finished closing.
        Cell(SupplyCrate).Object.Destroy();
        options.HandleClose();
        Cell(Alloy).OpenItemOptionsMenu();
        game.Game.Frames(60);
        Assert.False(options.IsAlive());
        // The selection is static and shared by both panels, so the old one must not clear it when
        // it finally goes.
        Assert.Same(Stack(Alloy), ItemInfoMenuPanel.selectedItem);
    }

    [Fact]
    public void Used_items_are_counted_once_in_game_and_server()
    {
        // Each of these item designs can be used straight from the question. Two are given, so
        // that one is left to be counted.
        int[] kinds = [72, 73, 381, 382, 383, 384, 366, 71, 10002, 370, 391, 395];
        Give(string.Join('|', kinds.Select(static kind => $"item:{kind}x2")));
        foreach (var kind in kinds)
        {
            var item = Stack(kind);
            Options(kind).activation.ShowActivatePanel();
            game.Click("Yes");
            CloseAlerts();
            game.Game.Frames(60);
            // The kind stands on both sides only so that a failure tells which item it was.
            Assert.Equal((kind, 1), (kind, item.Quantity));
            game.BothCountTheSame();
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]      // the answer is lost: only the server knows what has become of it
    public void A_torn_module_is_repaired_in_its_room(bool isLost)
    {
        Give($"item:{TornSandbags}x2|research:11");
        // The minerals are read after Give, because its restart loads the ship anew.
        var minerals = ShipManager.Instance.PlayerShip!.TotalMinerals;
        RoomManager.Instance.AddItemIdToRoom(game.Room(RoomType.Engine).Room!.RoomId, Stack(TornSandbags).ItemId, null);
        game.Settle();
        // The call is cut off after it was sent. The game can't know the result, so it reports the
        // trouble and loads everything again.
        if (isLost)
            game.Server.Trouble = static path =>
                path.EndsWith("/RepairBrokenModules", StringComparison.Ordinal) ? new Trouble(IsCutOff: true) : null;
        game.Click(Repair().confirmButton.Object);
        if (isLost)
        {
            game.Click("OK");
            WaitForHome();
        }
        Assert.Equal(Sandbags, Assert.Single(game.Room(RoomType.Engine).modules).Item.ItemDesignId);
        // Both ways must end alike: one torn module is left, one is whole, and the repair was paid
        // once with 20 minerals.
        Assert.Equal((1, 1, minerals - 20),
            (Stack(TornSandbags).Quantity, Stack(Sandbags).Quantity, ShipManager.Instance.PlayerShip!.TotalMinerals));
        game.BothCountTheSame();
    }

    [Fact]
    public void Of_two_torn_modules_the_chosen_one_is_repaired()
    {
        Give($"item:{TornSandbags}x2|research:11");
        var rooms = (RoomEntity[])[game.Room(RoomType.Engine), game.Room(RoomType.Bridge)];
        foreach (var room in rooms)
        {
            // Both modules come from the same stack and share its item id, so the id can't tell
            // which of them is meant.
            RoomManager.Instance.AddItemIdToRoom(room.Room!.RoomId, Stack(TornSandbags).ItemId, null);
            game.Settle();
        }
        game.Home.playerShipEntity!.UpdateShipRooms();
        // The room filled last is repaired first. Taking simply the first torn module would mend
        // the wrong one.
        foreach (var chosen in rooms.Reverse())
        {
            game.Hud.selectedObject = chosen.modules[0].Object;
            game.Click("Repair");
            game.Click("Yes");
            Assert.Equal(Sandbags, Assert.Single(chosen.modules).Item.ItemDesignId);
        }
    }

    [Fact]
    public void A_refusal_undoes_what_the_game_has_already_shown()
    {
        Give($"item:{OreVoucher}|item:{TornSandbags}");
        var (minerals, credits) = (ShipManager.Instance.PlayerShip!.TotalMinerals, UserManager.Vorazir);
        // Both calls are answered with an error, although the game has already taken the voucher
        // and paid for the repair on the screen. Quantities, minerals and credits must all return
        // to what they were.
        game.Server.Trouble = static path => path.EndsWith("/ActivateItem4", StringComparison.Ordinal)
                ? new Trouble(Instead: "<ActivateItem errorMessage='No.' errorCode='200' />")
            : path.EndsWith("/RepairBrokenModules", StringComparison.Ordinal)
                ? new Trouble(Instead: "<RepairBrokenModules errorMessage='No.' />")
            : null;
        Options(OreVoucher).activation.ShowActivatePanel();
        game.Click("Yes");
        CloseAlerts();
        game.Click(Repair().confirmButton.Object);
        Assert.Equal((1, 1, minerals, credits), (Stack(OreVoucher).Quantity, Stack(TornSandbags).Quantity,
            ShipManager.Instance.PlayerShip!.TotalMinerals, UserManager.Vorazir));
    }

    [Fact]
    public void A_heat_lamp_shortens_the_countdown_of_an_egg()
    {
        Give($"item:{HeatLamp}x2");
        var egg = ShipManager.Instance.PlayerShip!.QVMainCharacters[0];
        // The date is set only in the game, and the answers of the server are made up below and
        // handed straight to the panel. Three hours less two leave one, shown as 59 minutes
        // because a moment has already passed.
        egg.AvailableDate = SharedManager.CurrentTime().AddHours(3);
        var options = Options(HeatLamp);
        options.useItemPanel.ShowUseItemPanel();
        var figure = UseItemSection.selectedUseItemCharacterEntity!;
        options.useItemPanel.UseItemComplete(null,
            new QVMainCharacter { CharacterId = egg.CharacterId, AvailableDate = egg.AvailableDate.AddHours(-2) },
            Stack(HeatLamp), figure);
        // The member is drawn twice, in the panel and aboard the ship, and both countdowns must
        // follow.
        Assert.All([figure, game.Home.playerShipEntity!.characterEntities[0]], static seen => Assert.StartsWith("59m",
            seen.notification!.notificationText.Text, StringComparison.Ordinal));

        // Nobody is left who needs the second one.
        options.useItemPanel.UseItemComplete(null,
            new QVMainCharacter { CharacterId = egg.CharacterId, AvailableDate = egg.AvailableDate.AddHours(-2) },
            Stack(HeatLamp), UseItemSection.selectedUseItemCharacterEntity!);
        game.Game.Frames(120);
        Assert.False(options.IsAlive());
    }

    [Fact]
    public void A_whistle_finishes_a_room()
    {
        game.Ask("/RoomService/BuyRoom2?roomDesignId=6&row=3&column=6&constructionStartDate=2000-01-01T00:00:00");
        Give($"item:{Whistle}x2");
        var room = game.Room(RoomType.Laser).Room!;
        // The request names a start date long past, yet there must still be something to build, or
        // the whistle would prove nothing.
        Assert.True(room.ConstructionTimeRemaining > 0);
        var options = Options(Whistle);
        // The first click opens the choice of rooms and the second uses the whistle on the one
        // selected.
        for (var i = 0; i < 2; i++) game.Click("Use");
        CloseAlerts();
        game.Game.Frames(120);
        Assert.Equal((RoomStatus.Normal, 1, false), (room.RoomStatus, Stack(Whistle).Quantity, options.IsAlive()));
        Restart();
        Assert.Equal((RoomStatus.Normal, 1), (game.Room(RoomType.Laser).Room!.RoomStatus, Stack(Whistle).Quantity));
    }

    private RepairMenuPanel Repair()
    {
        // The menu reads the module from this static property, so it has to be set before the menu
        // is shown.
        RepairMenuPanel.SelectedExpendedQvItem = Stack(TornSandbags);
        game.Hud.ShowRepairMenu();
        game.Settle();
        return World.Current.Find<RepairMenuPanel>()!;
    }

    /// <summary>
    /// Closing one alert can bring up the next, so the search is repeated until no visible "OK" is
    /// left. It does nothing when there is none.
    /// </summary>
    private void CloseAlerts()
    {
        while (World.Current.FindAll<Label>().Exists(static label => label.IsRunning && label.Text == "OK"))
            game.Click("OK");
    }

    private static QVMainItem Stack(int design) =>
        (QVMainItem)ShipManager.Instance.PlayerShip!.GetItemByItemDesignId(design)!;

    /// <summary>
    /// The bag is keyed by item id, not by design. The cell exists only once the bag has been
    /// filled, which is why callers open it first.
    /// </summary>
    private EquipmentInventoryItem Cell(int design) => game.Hud.dictEquipmentInventory[Stack(design).ItemId];

    /// <summary>
    /// An open bag is left as it is, so this can be called before each action. The frames let the
    /// cells reach their places before they are clicked or dragged.
    /// </summary>
    private void OpenBag()
    {
        if (!game.Hud.inventory.inventoryEquipmentOpened) game.Hud.ShowEquipmentInventory();
        game.Game.Frames(30);
    }

    private void Drag(int design, SceneObject to)
    {
        OpenBag();
        game.Hand.Drag(Hand.Middle(Cell(design).Object), game.Seen(to), 20);
        // Letting go may send a call, so the result is looked at only after the answer is in and
        // the scene has had time to show it.
        game.Game.Until(static () => !SimpleManager.IsAsking);
        game.Game.Frames(30);
    }

    private ItemOptionsMenuPanel Options(int design)
    {
        OpenBag();
        Cell(design).OpenItemOptionsMenu();
        game.Game.Frames(30);
        return World.Current.Find<ItemOptionsMenuPanel>()!;
    }

    private void Give(string rewards)
    {
        // The rewards contain colons and bars, which have to be escaped to travel as one value in
        // the query.
        game.Ask($"/TestService/Give?rewards={Uri.EscapeDataString(rewards)}");
        Restart();
    }

    private void Restart()
    {
        AlertController.ForceDisconnect();
        // The loading scene is awaited first. The old main scene is still there right after the
        // disconnect, and waiting for home at once could take it for the new one.
        game.Game.Until(static () => Scenes.Current.ActiveName == "LoadingScene");
        WaitForHome();
    }

    private void WaitForHome()
    {
        // The scene's name changes before the ship is loaded, so gameReady is needed as well. The
        // extra frames let things settle before a test touches them.
        game.Game.Until(static () => Scenes.Current.ActiveName == "MainScene"
            && MainSceneController.Instance.OrNull() is { gameReady: true });
        game.Game.Frames(100);
    }
}
