using System.Numerics;
using System.Xml.Linq;
using Quorvane.Engine;
using Quorvane.Game;
using Quorvane.Kit;
using Quorvane.Screens;

namespace Quorvane.Server.Tests;

/// <summary>Battles in their scene, with a hand on the mouse.</summary>
public sealed class BattleSceneTests : BattleFixture
{
    private const int Amulet = 47;

    private static readonly double[] Deltas = [1 / 144.0, 1 / 60.0, 1 / 30.0, 0.2];

    private static readonly (int Width, int Height)[] Windows =
        [(900, 506), (1024, 768), (1200, 675), (1280,
            720), (1366, 768), (1440, 900), (1600, 900), (1920, 1080), (1920, 1200), (2560, 1440), (3840, 2160)];

    private readonly Hand hand;
    private string log = "";

    public BattleSceneTests() => hand = new Hand(Game) { MayMiss = true };

    private static BattleSceneController Scene => BattleSceneController.Instance!;
    private static BattleFrameController Frames => Scene.battle.frames;

    [Fact]
    public void A_watched_fight_ends_like_the_unwatched_one()
    {
        var difference = BattleComparison.FirstDifference(Watch, Judge);
        Assert.True(difference == null, difference);
        Assert.Contains("SetTarget", log);
        Assert.Contains("SetPower", log);
    }

    [Fact]
    public void Two_clicks_aim_and_a_drag_gives_power()
    {
        Open("Hale", "Neeva");
        var weapon = Scene.attackingShipEntity.battleRooms.Find(BattleOrders.Aims)!;
        var target = Scene.defendingShipEntity.Rooms.First(static room => room.Room!.RoomType == RoomType.Reactor);
        Aim(weapon, target);
        Assert.Same(target, weapon.TargetRoom);

        var power = weapon.Room!.AssignedPower;
        var cell = Cell(weapon);
        hand.Drag(cell, cell - new Vector2(0, 16 * Canvas.ScaleFor(Screen.Current.Size)));
        Game.Frames(10);
        Assert.Equal(Math.Max(0, power - 2), weapon.Room.AssignedPower);
    }

    /// <summary>
    /// A click does so as long as nobody is chosen. The second half of a double click that only let go of a shield
    /// doesn't count.
    /// </summary>
    [Fact]
    public void One_click_aims_all_weapons()
    {
        Open("Hale", "Neeva");
        Game.Frames(60);
        var (own, target) = (Scene.attackingShipEntity,
            Scene.defendingShipEntity.Rooms.Last(static room => room.Room!.RoomType == RoomType.Bedroom));
        var weapons = own.battleRooms.FindAll(BattleOrders.Aims);
        Scene.hud.selection.Select(own.battleRooms.Find(static room => !BattleOrders.Aims(room))!);
        Click(Place(target).Center, times: 2);
        Assert.False(Scene.hud.selection.Any || weapons.Exists(weapon => weapon.TargetRoom == target));
        Game.Frames(60);
        Click(Place(target).Center, times: 1);
        Assert.All(weapons, weapon => Assert.Same(target, weapon.DesiredTargetRoom ?? weapon.TargetRoom));

        // From afar only hulls are seen: a click opens them.
        hand.Scroll(new Vector2(600, 200), -9);
        Game.Frames(60);
        Assert.True(Scene.defendingShipEntity.IsClosed);
        Click(Place(Scene.defendingShipEntity.Rooms[0]).Center, times: 1);
        Game.Frames(60);
        Assert.False(Scene.defendingShipEntity.IsClosed);
        Assert.All(weapons, weapon => Assert.Same(target, weapon.DesiredTargetRoom ?? weapon.TargetRoom));
    }

    /// <summary>The launcher goes on with what nobody has built, so a red 0 would be wrong.</summary>
    [Fact]
    public void A_launcher_without_missiles_names_what_it_fires()
    {
        Open("Hale", "Neeva");
        var launcher = Scene.attackingShipEntity.battleRooms.Find(static room => room is MissileRoomEntity)!;
        var cell = Quorvane.Engine.World.Current.FindAll<WeaponCell>().First(cell => cell.Room == launcher);
        Game.Frames(10);
        Assert.True(cell.ammoChip.Active);
        for (var i = 0; launcher.AmmoAt(i) is { } item; i++) item.Quantity = 0;
        Game.Until(() => cell.note.Object.Active && cell.noteText.Text.ReplaceLineEndings(" ") == "Old Stock",
            seconds: 60, frame: 0.05);
        Assert.False(cell.ammoChip.Active);
    }

    /// <summary>
    /// A ship's place doesn't depend on its opponent's size: against one of the same design it is seen on both sides.
    /// </summary>
    [Fact]
    public void Both_ships_are_seen_whole_and_fill_the_window()
    {
        foreach (var design in Designs.All<ShipDesign>())
        {
            Open(captains.Fight(Flying("Moth", design), Flying("Dot", design), 7, Noon));
            foreach (var (width, height) in Windows)
            {
                (Game.Window.Width, Game.Window.Height) = (width, height);
                Game.Frames(2);
                var hulls = Hulls();
                var isWhole = hulls.X >= 0 && hulls.XMax <= width && hulls.Y >= 0 && hulls.YMax <= height;
                Assert.True(isWhole && hulls.Width > 0.83f * width,
                    $"{design.ShipDesignName}: {hulls} in {width} x {height}");
            }
            Scene.Object.Destroy();
            Game.Frame();
        }
    }

    [Fact]
    public void Large_ships_have_named_rooms_in_a_small_window()
    {
        Open("Gant", "Memo");
        Game.Frames(60);
        var (own, enemy) = (Scene.attackingShipEntity, Scene.defendingShipEntity);
        RoomBattleEntity[] rooms = [.. own.Rooms, .. enemy.Rooms];
        var width = Hulls().Width;
        AssertClear([.. rooms]);
        Assert.Contains(rooms,
            static room => room.frame.OrNull()?.Get<RoomFrame>() is { frameText.Object.Active: true });

        // Zoomed out and in again with the wheel, it comes to rest at the same place between two steps. The first notch
        // outwards closes the hulls.
        foreach (var (way, isSame, isClosed) in ((int, bool, bool)[])
            [(-1, false, true), (1, true, false), (1, false, false), (-1, true, false)])
        {
            hand.Scroll(new Vector2(600, 300), way);
            Game.Frames(60);
            Assert.Equal((isSame, isClosed), (Math.Abs(Hulls().Width - width) < 1, enemy.IsClosed));
        }
        // What is clicked is what is seen there.
        var target = enemy.Rooms.First(static room => room.Room!.RoomType == RoomType.Bedroom);
        Aim(own.battleRooms.Find(BattleOrders.Aims)!, target);
        Assert.Same(target, own.battleRooms.Find(BattleOrders.Aims)!.TargetRoom);
    }

    [Fact]
    public void The_player_is_told_if_there_is_no_free_power_left()
    {
        Open("Hale", "Neeva");
        Game.Frames(10);
        var (ship, weapon) =
            (Scene.attackingShipEntity, Scene.attackingShipEntity.battleRooms.Find(BattleOrders.Aims)!);
        weapon.AssignPower(0);
        ship.TotalPowerAvailable = 0;
        var cell = Cell(weapon);
        hand.Drag(cell, cell + new Vector2(0, 16 * Canvas.ScaleFor(Screen.Current.Size)));
        Assert.Equal((true, "No free power"), (Scene.hud.answer.Object.Active, Scene.hud.answer.words.Text));
    }

    /// <summary>
    /// Under some skies all rooms begin stunned, just when everybody aims: an EMP costs the orders, too.
    /// </summary>
    [Fact]
    public void The_player_is_told_that_a_stunned_room_takes_no_orders()
    {
        Open("Hale", "Neeva");
        Game.Frames(10);
        var (weapon, target) = (Scene.attackingShipEntity.battleRooms.Find(BattleOrders.Aims)!,
            Scene.defendingShipEntity.Rooms.Last(static room => room.Room!.RoomType == RoomType.Bedroom));
        weapon.PauseCount = 40;
        Scene.hud.orders.Aim(weapon, target);
        Assert.Equal((true, "EMPed"), (Scene.hud.answer.Object.Active, Scene.hud.answer.words.Text));
        Game.Until(() => weapon.PauseCount == 0);
        Game.Frames(10);
        Assert.NotSame(target, weapon.DesiredTargetRoom ?? weapon.TargetRoom);
    }

    /// <summary>The ship is gone before the scene is: corners and dots would hang in empty space.</summary>
    [Fact]
    public void After_an_escape_no_aim_is_shown()
    {
        Open("Hale", "Neeva");
        Game.Frames(10);
        Scene.hud.selection.Select(Scene.attackingShipEntity.battleRooms.Find(BattleOrders.Aims)!);
        Frames.Ending.ConfirmSurrender();
        Game.Until(static () => !BattleFrameController.battleRunning);
        Assert.False(Scene.hud.selection.Any);
    }

    [Fact]
    public void A_flash_can_be_as_high_as_the_ship_that_is_hit()
    {
        foreach (var design in Designs.All<MissileDesign>())
            design.MetadataString = """{"EnvelopExplosionSizeToShip":true}""";
        Open("Hale", "Neeva");
        Game.Until(static () => Flash.IsAlive());
        var ship = Flash!.ShipBattleEntity == Scene.attackingShipEntity
            ? Scene.defendingShipEntity
            : Scene.attackingShipEntity;
        Assert.Equal(ship.Height, Flash.Object.Height * Flash.Object.LocalScale.Y, 1);
    }

    private static LaserMissileEntity? Flash => Quorvane.Engine.World.Current.FindAll<LaserMissileEntity>()
        .FirstOrDefault(static beam => beam.Object.Get<MissilePoolEntity>()!.InUse);

    /// <summary>The room would otherwise be dark and take no power, and nothing would say why.</summary>
    [Fact]
    public void A_room_hit_too_hard_to_hold_power_asks_for_repair()
    {
        Open("Hale", "Neeva");
        var room = Scene.attackingShipEntity.battleRooms.Find(static room => room.friendlyCharactersInRoom.Count == 0)!;
        var cell = Quorvane.Engine.World.Current.FindAll<WeaponCell>().First(cell => cell.Room == room);
        room.ReceiveDamage(room.Room!.SystemPower - 50);
        cell.Refresh();
        Assert.True(room.Hp > 0);
        Assert.Equal("Repair!", cell.noteText.Text);
    }

    /// <summary>A ship without an engine shows it, too, though its evasion never changes.</summary>
    [Fact]
    public void Power_that_is_repaired_is_shown_again()
    {
        Open("Moth", "Dot");
        var (ship, shown) = (Scene.attackingShipEntity, Scene.hud.playerStatus.power.text);
        var (reactor, whole) = (ship.Rooms.First(static room => room.Room!.RoomType == RoomType.Reactor), shown.Text);
        reactor.ReceiveDamage(200);
        Scene.hud.playerStatus.Refresh();
        Assert.NotEqual(whole, shown.Text);
        reactor.RepairRoom(200, isCrewRepair: true, maxReinforce: false);
        Game.Frame();
        Assert.Equal(whole, shown.Text);
    }

    /// <summary>The weapon aims and looks loaded, and never fires.</summary>
    [Fact]
    public void A_weapon_without_charges_says_so()
    {
        Open("Zero", "Neeva");
        var cannon =
            Scene.attackingShipEntity.battleRooms.Find(static room => room.RoomDesign!.RoomType == RoomType.Cannon)!;
        var cell = Quorvane.Engine.World.Current.FindAll<WeaponCell>().First(cell => cell.Room == cannon);
        cannon.Room!.AssignedPower = 1;
        cell.Refresh();
        Assert.Equal(("14", false), (cell.ammoText.Text, cell.note.Object.Active && cell.noteText.Text == "Empty"));
        cannon.Room.CapacityUsed = 0;
        cell.Refresh();
        Assert.Equal(("0", "Empty"), (cell.ammoText.Text, cell.noteText.Text));
    }

    /// <summary>From a first ship to the largest: all rooms are seen, however far they rise and sink.</summary>
    [Theory]
    [InlineData("Moth", "Dot")]
    [InlineData("Ting", "Pim")]
    [InlineData("Hale", "Neeva")]
    [InlineData("Aluu", "Zero")]
    public void All_rooms_of_both_ships_keep_clear_of_the_display(string attacker, string defender)
    {
        Open(attacker, defender);
        var (own, enemy) = (Scene.attackingShipEntity, Scene.defendingShipEntity);
        own.Hp = enemy.Hp = 1e9;
        foreach (var (width, height) in ((int, int)[])[(1200, 675), (1280, 720), (1920, 1080)])
        {
            (Game.Window.Width, Game.Window.Height) = (width, height);
            for (var i = 0; i < 40; i++)
            {
                Game.Frames(8, 0.05);
                AssertClear([.. own.Rooms, .. enemy.Rooms]);
            }
            foreach (var (ship, other, status) in (ReadOnlySpan<(ShipBattleEntity, ShipBattleEntity,
                BattleStatusPanel)>)[(own, enemy, Scene.hud.playerStatus), (enemy, own, Scene.hud.enemyStatus)])
            {
                var far = Place(ship.Rooms[0]).Width;
                hand.Click(Hand.Middle(status.Object));
                Game.Frames(60);
                Assert.True(Place(ship.Rooms[0]).Width > far && status.IsInView);
                var (first, place) = (ship.Rooms[0], Place(ship.Rooms[0]));
                Game.Frames(60);
                Assert.True((Place(first).Center - place.Center).Length() < 0.1f,
                    $"Near a ship its rooms stand still: {place} {Place(first)}");
                var (highest, unit) =
                    (ship.Rooms.Max(static room => Place(room).YMax), Canvas.ScaleFor(Screen.Current.Size));
                Assert.True(highest <= Top(), "The top row is behind the status panels.");
                // The largest ships need all the height.
                if (attacker != "Aluu")
                    Assert.True(highest <= height - 70 * unit + 1, "A tip would hide what the top row is called.");

                // Choosing a weapon shows whom to aim at, and a second tap on the face leads back as well.
                if (ship == own) hand.Click(Cell(own.battleRooms.Find(BattleOrders.Aims)!));
                else hand.Click(Hand.Middle(status.Object));
                Game.Frames(60);
                Assert.False(status.IsInView);
                AssertClear([.. own.Rooms, .. enemy.Rooms]);
                hand.Click(new Vector2(width / 2f, height / 5f));
            }
        }
    }

    [Fact]
    public void A_shared_replay_shows_both_ships()
    {
        BattleManager.replayViewerUserId = 7;
        Open("Hale", "Neeva", isReplay: true);
        Game.Frames(60);
        AssertClear([.. Scene.attackingShipEntity.Rooms, .. Scene.defendingShipEntity.Rooms]);
    }

    [Fact]
    public void A_restarted_replay_ends_on_the_same_step()
    {
        Open("Moth", "Dot", isReplay: true);
        var ends = new List<int>();
        for (var i = 0; i < 3; i++)
        {
            // The player presses again before the replay gets there.
            for (var press = 0; press < 2; press++) Scene.hud.replay.RestartReplay(int.MaxValue);
            Assert.Equal("icon.pause", Scene.hud.replay.pauseIcon.Sprite!.Name);
            var frames = Frames;
            frames.Stepped = step => log = $"{step}";
            Game.Until(() => frames.battleAlreadyEnded, seconds: 200, frame: 0.05);
            ends.Add(int.Parse(log, System.Globalization.CultureInfo.InvariantCulture));
        }
        Assert.Single(ends.Distinct());
    }

    [Fact]
    public void A_step_after_a_replays_end_doesnt_stop_another_battle()
    {
        Open("Moth", "Dot", isReplay: true);
        Scene.hud.replay.RestartReplay(int.MaxValue);
        Game.Until(static () => Frames.battleAlreadyEnded, seconds: 200, frame: 0.05);
        BattleFrameController.replayPause = true;
        Game.Frame();
        Scene.hud.replay.stepButton.Click();
        Open("Moth", "Dot");
        Game.Frames(60);
        Assert.True(Frames.currentFrame > 10);
    }

    /// <summary>In a pause nothing would draw it later.</summary>
    [Fact]
    public void A_jump_in_a_replay_shows_what_is_there_and_keeps_the_pause()
    {
        Open("Hale", "Neeva", isReplay: true);
        BattleFrameController.replayPause = true;
        List<RocketMissileEntity> flying = [];
        for (var frame = 600; flying.Count == 0; frame += 15)
        {
            Assert.True(frame < 1200, "Nobody fires.");
            Scene.hud.replay.RestartReplay(frame);
            Game.Frames(20);
            Assert.Equal((true, frame + 1), (BattleFrameController.replayPause, Frames.currentFrame));
            flying = [.. Quorvane.Engine.World.Current.FindAll<RocketMissileEntity>()
                .Where(static shot => shot.Object.Get<MissilePoolEntity>()!.InUse)];
        }
        Assert.All(flying, static shot => Assert.Equal(shot.missileDesign!.Sprite!.Width, shot.Object.Width));
        Assert.All(Scene.attackingShipEntity.Crew.Concat(Scene.defendingShipEntity.Crew)
            .Where(static member => member.IsAlive), static member =>
                Assert.Equal(member.Hp / member.MaxHp, member.bar!.LocalScale.X, 3));
    }

    [Fact]
    public void Crew_turn_red_when_hit_and_get_their_bar_and_sign_back_when_revived()
    {
        Open("Zero", "Aluu");
        var member =
            Scene.defendingShipEntity.Crew.Find(static member => member.CurrentRoom != null && member.IsPowerReady())!;
        Assert.True(member.superPowerIcon!.Active);
        member.TakeDamage(1);
        Assert.Equal(new Color(1, 0, 0), member.head.Picture.Material!.GetColor("_AddColor"));
        member.Character.EquippedItems.Add(new QVBattleItem { ItemDesignId = Amulet });
        member.ShowGears();
        member.TakeDamage(member.MaxHp);
        Assert.False(member.barContainer!.Active || member.accessory!.Active);
        member.Resurrect();
        Assert.True(member.barContainer.Active && member.superPowerIcon.Active && member.accessory!.Active);
        Game.Frames(60);
        Assert.Null(member.head.Wound);
    }

    [Fact]
    public void Crew_who_vanished_when_they_fell_are_visible_once_revived()
    {
        Open("Zero", "Aluu");
        var member = Scene.defendingShipEntity.Crew.Find(static member => member.CurrentRoom != null)!;
        member.Character.CharacterDesign!.MetadataString = """{"HideOnDeath":true}""";
        member.TakeDamage(member.MaxHp);
        Assert.Equal(0, member.Get<OpacityGroup>()!.Alpha);
        member.Resurrect();
        Assert.Equal(1, member.Get<OpacityGroup>()!.Alpha);
    }

    /// <summary>Large ships are seen at half size, and on others somebody stands at the window's edge.</summary>
    [Theory]
    [InlineData("Zero", "Aluu", 1280)]
    [InlineData("Brack", "Hale", 1366)]
    public void The_crews_answers_can_be_read(string attacker, string defender, int width)
    {
        Game.Window.Width = width;
        Open(attacker, defender);
        foreach (var member in Scene.attackingShipEntity.Crew.Concat(Scene.defendingShipEntity.Crew)
            .Where(static member => member.CurrentRoom != null))
        {
            member.ShowDialogWithMessage("Roger that!");
            Game.Frame();
            var place = Place(member.dialogPanel!.Object);
            Assert.Equal(2 * member.dialogPanel.Object.Width, place.Width, 1);
            Assert.True(place.X >= -1 && place.XMax <= width + 1, $"{place}");
        }
    }

    [Fact]
    public void The_button_over_a_chosen_figure_sets_off_its_ability()
    {
        Open("Neeva", "Hale");
        var member =
            Scene.attackingShipEntity.Crew.Find(static member => member.CurrentRoom != null && member.IsPowerReady())!;
        Scene.hud.selection.Select(member);
        var button = member.container.GetBelow<Button>()!.Object;
        Game.Until(() => button.LocalScale.X >= 1);
        hand.Click(Scene.view.focusCamera.ToScreen(button.Position));
        Assert.True(member.isManualUsePower || member.usePowerFrame > 0);
        Assert.False(Scene.hud.selection.Any);
    }

    /// <summary>A press takes a tenth of a second, and many click twice where once is enough.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void A_crew_member_who_walks_on_under_a_click_is_selected_and_keeps_walking(int times)
    {
        Open("Hale", "Neeva");
        var (own, selection) = (Scene.attackingShipEntity, Scene.hud.selection);
        var member = own.Crew.Find(static member => member.touchAble)!;
        var goal = own.Rooms.MaxBy(room => Math.Abs(room.Object.LocalPosition.X - member.Object.LocalPosition.X))!;
        Scene.hud.orders.Send(member, goal);
        Game.Until(() => member.Path.Count > 3 && Math.Abs(member.Path[0].localPos.X - member.Position.x) > 5,
            frame: 1 / 64.0);
        var at = Seen(member);
        Click(at - new Vector2(8 * Math.Sign(member.Path[0].localPos.X - member.Position.x), 0), times);
        Assert.Equal((member, goal), (selection.Member, member.TargetRoom));
        Assert.NotEqual(at.X, Seen(member).X, 5f);
    }

    /// <summary>
    /// Enemies take no orders. A crew member who is waiting for a goal is sent to the room of whoever is nearer.
    /// </summary>
    [Fact]
    public void A_click_selects_a_crew_member_who_stands_behind_an_enemy()
    {
        Open("Hale", "Neeva");
        var (own, enemy) = (Scene.attackingShipEntity.Crew.Find(static member => member.touchAble)!,
            Scene.defendingShipEntity.Crew[0]);
        Frames.battlePause = true;
        enemy.Object.Position = own.Object.Position + new Vector3(6, 0, 0);
        Click(Seen(enemy), times: 1);
        Assert.Equal(own, Scene.hud.selection.Member);
    }

    /// <summary>
    /// The weapon stays chosen after its aim, and most crew stands in rooms that could be chosen in its place.
    /// </summary>
    [Fact]
    public void After_aiming_the_player_can_select_crew()
    {
        Open("Hale", "Neeva");
        var (own, enemy, selection) =
            (Scene.attackingShipEntity, Scene.defendingShipEntity.Crew[0], Scene.hud.selection);
        var weapon = own.battleRooms.Find(BattleOrders.Aims)!;
        foreach (var member in own.Crew.Where(static member => member is { touchAble: true, CurrentRoom: not null }))
        {
            selection.Select(weapon);
            Game.Frames(60);
            Click(Seen(enemy), times: 1);
            Assert.Equal((weapon, enemy.CurrentRoom),
                (selection.Weapon, weapon.DesiredTargetRoom ?? weapon.TargetRoom));
            Click(Seen(member), times: 1);
            Assert.Equal(member, selection.Member);
        }
    }

    [Fact]
    public void The_second_half_of_a_double_click_undoes_nothing()
    {
        Open("Hale", "Neeva");
        var selection = Scene.hud.selection;
        var face = Quorvane.Engine.World.Current.FindAll<BattleCrewCell>().First();
        Click(Hand.Middle(face.Object), times: 2);
        Assert.Equal(face.Member, selection.Member);

        var cell =
            Quorvane.Engine.World.Current.FindAll<WeaponCell>().First(static cell => cell.Room.Room!.AssignedPower > 0);
        Click(Hand.Middle(cell.Object), times: 2);
        Assert.Equal(cell.Room, selection.Weapon);
        var power = cell.Room.Room!.AssignedPower;
        Click(Hand.Middle(cell.pipList.Children[0]), times: 2);
        Assert.Equal(power == 1 ? 0 : 1, cell.Room.Room.AssignedPower);

        Click(Hand.Middle(Scene.hud.enemyStatus.Object), times: 2);
        Game.Frames(60);
        Assert.True(Scene.hud.enemyStatus.IsInView);
    }

    [Fact]
    public void A_number_shows_how_much_the_room_has_lost()
    {
        Preferences.Current.SetInt("BattleShowingDamageText", 1);
        Open("Hale", "Neeva");
        var room = Scene.defendingShipEntity.Rooms.Find(static room => room.Hp == 200)!;
        room.ReceiveDamage(20000);
        Assert.Equal("-2", Assert.Single(Quorvane.Engine.World.Current.FindAll<DamageTextController>(),
            static text => text.InUse).text.Text);
    }

    /// <summary>Players who want no numbers over the ships read it, too, and only once if they ask twice.</summary>
    [Fact]
    public void The_reason_for_a_failed_order_is_shown_long_enough_to_be_read()
    {
        Open("Hale", "Neeva");
        var (answer, member) =
            (Scene.hud.answer, Scene.attackingShipEntity.Crew.Find(static member => member.CurrentRoom != null)!);
        for (var i = 0; i < 2; i++)
        {
            Scene.hud.orders.Send(member, Scene.defendingShipEntity.Rooms[i]);
            Game.Frames(120);
            Assert.Equal(("No teleporter", 1f, true), (answer.words.Text, answer.group.Alpha, answer.Object.Active));
        }
        Game.Frames(80);
        Assert.False(answer.Object.Active);
    }

    /// <summary>Everything else comes first as long as another weapon fires.</summary>
    [Fact]
    public void A_player_who_lost_while_a_room_was_being_built_is_not_told_to_build_one()
    {
        Open("Moth", "Pim");
        Game.Frames(60);
        var (own, weapon) = (Scene.attackingShipEntity, Scene.attackingShipEntity.battleRooms.Find(BattleOrders.Aims)!);
        Assert.StartsWith("You fought well", BattleAdvice.AfterLoss(), StringComparison.Ordinal);
        var shield = own.Rooms.Find(static room => room is ShieldRoomEntity)!.Room!;
        shield.RoomStatus = RoomStatus.Upgrading;
        Assert.StartsWith("A Shield Generator would have", BattleAdvice.AfterLoss(), StringComparison.Ordinal);
        shield.constructing = true;
        Assert.StartsWith("New rooms and upgrades take time", BattleAdvice.AfterLoss(), StringComparison.Ordinal);
        (shield.constructing, shield.RoomStatus) = (false, RoomStatus.Normal);
        weapon.Room!.constructing = true;
        Assert.StartsWith("New rooms and upgrades take time", BattleAdvice.AfterLoss(), StringComparison.Ordinal);
        Scene.hud.weapons.SecondsWithoutTarget = 100;
        Assert.StartsWith("A loaded weapon had no target", BattleAdvice.AfterLoss(), StringComparison.Ordinal);
        own.battleRooms.Remove(weapon);
        Assert.StartsWith("New rooms and upgrades take time", BattleAdvice.AfterLoss(), StringComparison.Ordinal);
        weapon.Room.constructing = false;
        Assert.StartsWith("Your ship has no weapon", BattleAdvice.AfterLoss(), StringComparison.Ordinal);
    }

    /// <summary>
    /// What the last hits take isn't why the battle was lost, nor is how long the player thinks over a question.
    /// </summary>
    [Fact]
    public void A_defeat_is_explained_by_what_was_missing_for_a_long_time()
    {
        foreach (var (words, take) in ((string, Action<ShipBattleEntity>)[])
        [
            ("All your weapons were destroyed", static ship =>
                ship.battleRooms.FindAll(BattleOrders.Aims).ForEach(static room => room.Room!.SystemPower = 50)),
            ("You didn't use all your power", static ship => ship.battleRooms.ForEach(static room =>
                Scene.hud.orders.SetPower(room, 0))),
            ("Your reactors were hit", static ship =>
                ship.Rooms.FindAll(static room => room.Room!.RoomType == RoomType.Reactor).ForEach(static room =>
                    room.Hp = 0)),
            ("Your shield was down", static ship =>
                ship.Rooms.FindAll(static room => room is ShieldRoomEntity).ForEach(static room => room.Hp = 0)),
        ])
        {
            Open("Moth", "Pim");
            var ship = Scene.attackingShipEntity;
            foreach (var (isAsked, isNamed) in ((bool, bool)[])[(false, false), (true, false), (false, true)])
            {
                Frames.battlePause = isAsked;
                for (var i = 0; i < 10 * 20; i++)
                {
                    take(ship);
                    Game.Frame(0.05);
                }
                Assert.True(isNamed == BattleAdvice.AfterLoss().StartsWith(words, StringComparison.Ordinal),
                    $"{words}, after 10 s more: {BattleAdvice.AfterLoss()}");
            }
            Scene.Object.Destroy();
            Game.Frame();
        }
    }

    /// <summary>Nobody can build more than a ship holds.</summary>
    [Theory]
    [InlineData("Jory", RoomType.Cannon, 10, "You fought well")]
    [InlineData("Jory", RoomType.Cannon, 9, "You ran out of ammunition")]
    [InlineData("Moth", RoomType.Missile, 10, "You fought well")]
    [InlineData("Moth", RoomType.Missile, 9, "Your launcher fired Old Stock")]
    public void A_player_who_began_with_full_ammunition_is_not_told_to_build_more(string captain, RoomType type,
        int held, string advice)
    {
        const int Seeker = 10;
        Open(captain, "Pim");
        Game.Frames(60);
        var ship = Scene.attackingShipEntity;
        var weapon = ship.battleRooms.Find(room => room.RoomDesign!.RoomType == type)!;
        if (type == RoomType.Cannon)
            (weapon.Room!.CapacityUsed, weapon.QVBattleRoom!.RoomReport!.originalCharges) = (0, held);
        else
        {
            weapon.QVBattleRoom!.AmmoItem = null;
            foreach (var item in ship.QVShip.Items) item.Quantity = 0;
            BattleManager.Instance.currentBattleReport!.GetShipReport(ship.QVShip.ShipId)!.itemReports = new()
            {
                [1] = new() { itemDesignId = Seeker, originalQuantity = held }
            };
        }
        Assert.StartsWith(advice, BattleAdvice.AfterLoss(), StringComparison.Ordinal);
    }

    /// <summary>Even if hit in every frame, it doesn't flicker.</summary>
    [Fact]
    public void A_ship_that_is_hit_sways_slowly()
    {
        Open("Hale", "Neeva");
        var ship = Scene.attackingShipEntity.Object;
        List<float> places = [0];
        for (var i = 0; i < 60; i++)
        {
            Scene.view.Shake(ship, 100);
            Game.Frame(1 / 60.0);
            places.Add(ship.DrawOffset.Place.X);
        }
        Assert.All(places, static x => Assert.InRange(x, -7, 0));
        var ways = places.Zip(places.Skip(1), static (from, to) => Math.Sign(to - from)).Where(static way => way != 0)
            .ToList();
        Assert.InRange(ways.Zip(ways.Skip(1)).Count(static turn => turn.First != turn.Second), 2, 6);
    }

    [Fact]
    public void A_player_beaten_while_away_is_told_what_the_ship_lacked()
    {
        Open("Hale", "Neeva", isReplay: true);
        var ship = Scene.defendingShipEntity;
        var launcher = ship.battleRooms.Find(static room => room is MissileRoomEntity)!.QVBattleRoom!;
        launcher.AmmoItem = null;
        Assert.StartsWith("Your launcher fired Old Stock", BattleAdvice.AfterLostDefense(), StringComparison.Ordinal);
        launcher.RoomReport!.missilesUsed = 10;
        Assert.DoesNotContain("Old Stock", BattleAdvice.AfterLostDefense(), StringComparison.Ordinal);
        ship.battleRooms.RemoveAll(static room => room is MissileRoomEntity);
        var reactor = ship.Rooms.Find(static room => room.Room!.RoomType == RoomType.Reactor)!.Room!.RoomId;
        foreach (var (post, stopped, words) in ((int, int, string)[])
        [
            (0, 100, "Nobody was at your reactor"), (reactor, 100, "The enemy's shield stopped your lasers"),
            (reactor, 0, "Send more crew")
        ])
        {
            BattleManager.Instance.currentBattleReport!.attackingShipReport!.shieldDamage = stopped;
            foreach (var member in ship.Crew) member.Character.RoomId = post;
            Assert.StartsWith(words, BattleAdvice.AfterLostDefense(), StringComparison.Ordinal);
        }
        ship.battleRooms.RemoveAll(BattleOrders.Aims);
        Assert.StartsWith("Your ship has no weapon", BattleAdvice.AfterLostDefense(), StringComparison.Ordinal);

        // A friend has attacked the player in vain, and shares it.
        var battle = Frames.CurrentBattle!;
        (battle.DefendingShipId, battle.OutcomeType) = (CurrentPlayer.Instance.Ship!.ShipId, OutcomeType.DefenderWon);
        Scene.hud.end.ShowDefeat(false);
        Assert.Equal("", Scene.hud.end.result.sentenceText.Text);
    }

    /// <summary>The tip comes once in an account's life.</summary>
    [Fact]
    public void A_tip_stays_long_enough_for_a_player_in_battle()
    {
        Open("Hale", "Neeva");
        GuideTip.Show("Aim at the engine first.");
        AlertController.ShowEscapeMenu();
        Game.Frames(100, 0.1);
        AlertController.HideEscapeMenu();
        Game.Frames(200, 0.1);
        Assert.Equal((true, true), (BattleFrameController.battleRunning, GuideTip.IsShown));
        Game.Frames(40, 0.1);
        Assert.False(GuideTip.IsShown);
    }

    /// <summary>A breach lasts until the end: the weapon would never fire again.</summary>
    [Fact]
    public void A_weapon_whose_target_is_breached_asks_for_another()
    {
        Open("Hale", "Neeva");
        var (weapon, target) = (Scene.attackingShipEntity.battleRooms.Find(BattleOrders.Aims)!,
            Scene.defendingShipEntity.Rooms.First(static room => room.Room!.RoomType == RoomType.Reactor));
        Aim(weapon, target);
        target.AffectedByBreach(0);
        var cell = Quorvane.Engine.World.Current.FindAll<WeaponCell>().First(cell => cell.Room == weapon);
        Game.Until(() => cell.note.Object.Active && cell.noteText.Text == "Aim!", seconds: 60, frame: 0.05);
        Assert.Same(target, weapon.TargetRoom);
    }

    [Fact]
    public void The_leagues_bonus_is_shown_as_part_of_the_gain()
    {
        var column = Templates.Current.Get("Cells/SpoilColumn").Make<SpoilColumn>(null);
        column.Prepare(null, "Minerals", 125, 25, 0, 1000);
        column.Finish();
        Assert.StartsWith("+100 ", column.amount.Text, StringComparison.Ordinal);
        Assert.Contains("+25", column.amount.Text, StringComparison.Ordinal);
    }

    /// <summary>On some days a victory brings more than was promised, and only the server adds it.</summary>
    [Theory]
    [InlineData(1062, "+312", "1,062")]
    [InlineData(1000, "+250", "1,000")]
    public void The_result_shows_what_the_store_really_got(int stock, string gained, string shown)
    {
        var column = Templates.Current.Get("Cells/SpoilColumn").Make<SpoilColumn>(null);
        column.Prepare(null, "Gas", 250, 0, 750, 5000);
        column.Finish();
        column.Raise(stock);
        Assert.Equal((gained, shown), (column.amount.Text, column.stock.Text));
    }

    /// <summary>The captain in another ship, without what might not fit into it.</summary>
    private XElement Flying(string captain, ShipDesign design)
    {
        var changed = new XElement(captains.Find(captain));
        changed.SetAttributeValue("ShipDesignId", design.ShipDesignId);
        changed.Elements("Room").Remove();
        return changed;
    }

    private void Open(string attacker, string defender, bool isReplay = false,
        Action<BattleFrameController, int>? stepped = null)
    {
        var battle = captains.Fight(attacker, defender, 7, Noon);
        battle.isReplay = isReplay;
        Open(battle, stepped);
    }

    private void Open(QVBattle battle, Action<BattleFrameController, int>? stepped = null)
    {
        battle.BattleId = 0;
        CurrentPlayer.Instance = new Attacker(battle);
        BattleManager.Instance.currentBattle = battle;
        Scenes.Current.Load("BattleScene");
        Game.Frame();
        Game.Frame();
        if (stepped != null) Frames.Stepped = step => stepped(Frames, step);
        Game.Until(static () => BattleFrameController.battleRunning);
    }

    /// <summary>
    /// Watches as a player does: with changing frame rates, speeds and window sizes, and with orders.
    /// </summary>
    private BattleResult Watch(Action<BattleFrameController, int> stepped)
    {
        Open("Hale", "Neeva", stepped: stepped);
        var random = new Random(7);
        var (own, enemy) = (Scene.attackingShipEntity, Scene.defendingShipEntity);
        while (!Frames.battleAlreadyEnded)
        {
            if (random.Next(40) == 0) Aim(Any(own.battleRooms.FindAll(BattleOrders.Aims)), Any(enemy.Rooms));
            if (random.Next(60) == 0) hand.Drag(Cell(Any(own.battleRooms)), Cell(Any(own.battleRooms)));
            if (random.Next(50) == 0) Scene.hud.orders.SetPower(Any(own.battleRooms), random.Next(3));
            if (random.Next(100) == 0) hand.Scroll(new Vector2(640, 400), random.Next(2) * 2 - 1);
            if (random.Next(200) == 0)
                (Game.Window.Width, Game.Window.Height) = (random.Next(600, 1900), random.Next(400, 1000));
            if (random.Next(100) == 0) Frames.UpdateFrameSizeModifier(random.Next(2) == 0 ? 1 : 3);
            log = Frames.ManualCommandsString;
            Game.Frame(Deltas[random.Next(Deltas.Length)]);
        }
        var report = BattleManager.Instance.currentBattleReport!;
        var result = new BattleResult(report.battleOutcome, report.lastFrame);
        Scene.Object.Destroy();
        Game.Frame();
        return result;

        T Any<T>(List<T> list) => list[random.Next(list.Count)];
    }

    private BattleResult Judge(Action<BattleFrameController, int> stepped)
    {
        var battle = captains.Fight("Hale", "Neeva", 7, Noon);
        (battle.BattleId, battle.Commands) = (0, log);
        var run = new BattleRun(battle);
        run.Frames.Stepped = step => stepped(run.Frames, step);
        var result = run.ToEnd();
        run.Close();
        return result;
    }

    private static void AssertClear(List<RoomBattleEntity> rooms)
    {
        var display = Quorvane.Engine.World.Current.FindAll<Button>().Where(static button => button.IsRunning)
            .Select(static button => OnScreen(button.Object)).Where(static part => part.Width < Screen.Current.Width)
            .ToList();
        Assert.True(display.Count > 3);
        foreach (var room in rooms)
        {
            var place = Place(room);
            Assert.True(place.X >= 0 && place.XMax <= Screen.Current.Width && place.YMax <= Top(),
                $"{room.Object.Name} is outside: {place} in {Screen.Current.Size}.");
            var over = display.FindIndex(part => part.X < place.XMax - 1 && place.X < part.XMax - 1
                && part.Y < place.YMax - 1 && place.Y < part.YMax - 1);
            Assert.True(over < 0,
                $"{room.Object.Name} at {place} is covered by {display.ElementAtOrDefault(over)} in {Screen.Current.Size}.");
        }
    }

    private static float Top() => OnScreen(Scene.hud.playerStatus.Object).Y;

    private static Rect Place(RoomBattleEntity room) => Place(room.Object);

    private static Rect Hulls()
    {
        var (own, enemy) =
            (Place(Scene.attackingShipEntity.shipExterior), Place(Scene.defendingShipEntity.shipExterior));
        return Rect.Between(Vector2.Min(new(own.X, own.Y), new(enemy.X, enemy.Y)),
            Vector2.Max(new(own.XMax, own.YMax), new(enemy.XMax, enemy.YMax)));
    }

    private static Rect Place(SceneObject thing)
    {
        var (a, b) = (thing.ToWorldPoint(new Vector3(thing.Rect.X, thing.Rect.Y, 0)),
            thing.ToWorldPoint(new Vector3(thing.Rect.XMax, thing.Rect.YMax, 0)));
        var (from, to) = (Scene.view.focusCamera.ToScreen(a), Scene.view.focusCamera.ToScreen(b));
        return Rect.Between(Vector2.Min(from, to), Vector2.Max(from, to));
    }

    private static Rect OnScreen(SceneObject thing)
    {
        var (a, b) = (thing.ToWorldPoint(new Vector3(thing.Rect.X, thing.Rect.Y, 0)),
            thing.ToWorldPoint(new Vector3(thing.Rect.XMax, thing.Rect.YMax, 0)));
        return Rect.Between(new(a.X, a.Y), new(b.X, b.Y));
    }

    private void Aim(RoomBattleEntity weapon, RoomBattleEntity target)
    {
        if (Scene.hud.selection.Weapon != weapon) hand.Click(Cell(weapon));
        Game.Frames(40);
        hand.Click(
            Scene.view.focusCamera.ToScreen(target.Object.ToWorldPoint(new Vector3(target.Object.Rect.Center, 0))));
        Game.Frames(4);
    }

    private static Vector2 Seen(CharacterBattleEntity member) => Scene.view.focusCamera.ToScreen(member.MiddlePlace);

    /// <summary>Clicks as people do.</summary>
    private void Click(Vector2 at, int times)
    {
        for (var i = 0; i < times; i++)
        {
            hand.Press(at);
            Game.Frames(7);
            hand.Release();
            Game.Frames(5);
        }
    }

    private static Vector2 Cell(RoomBattleEntity room) =>
        Hand.Middle(Quorvane.Engine.World.Current.FindAll<WeaponCell>().First(cell => cell.Room == room).Object);

    private sealed class Attacker(QVBattle battle) : CurrentPlayer
    {
        public override int Id => battle.AttackingUserId;
        public override QVUser? User => battle.AttackingQvUser;
        public override QVShip? Ship { get; } = battle.AttackingQVShip;
    }
}
