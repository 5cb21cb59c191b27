using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;
using Quorvane.Kit;
using Quorvane.Screens;

namespace Quorvane.Server.Tests;

/// <summary>Battles in their scene, with a hand on the mouse.</summary>
public sealed class BattleSceneTests : BattleFixture
{
    private static readonly double[] Deltas = [1 / 144.0, 1 / 60.0, 1 / 30.0, 0.2];

    private readonly Hand hand;
    private string log = "";

    public BattleSceneTests() => hand = new Hand(Game) { MayMiss = true };

    private static BattleSceneController Scene => BattleSceneController.Instance!;
    private static BattleFrameController Frames => Scene.battle.Frames;

    [Fact]
    public void AWatchedFightEndsLikeTheUnwatchedOne()
    {
        var difference = BattleComparison.FirstDifference(Watch, Judge);
        Assert.True(difference == null, difference);
        Assert.Contains("SetTarget", log);
        Assert.Contains("SetPower", log);
    }

    [Fact]
    public void TwoClicksAimAndADragGivesPower()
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

    [Fact]
    public void AReplayBegunAnewEndsOnTheSameStep()
    {
        Open("Moth", "Dot", isReplay: true);
        var ends = new List<int>();
        for (var i = 0; i < 3; i++)
        {
            Scene.hud.replay.RestartReplay(int.MaxValue);
            var frames = Frames;
            frames.Stepped = step => log = $"{step}";
            Game.Until(() => frames.battleAlreadyEnded, 60, 0.05);
            ends.Add(int.Parse(log, System.Globalization.CultureInfo.InvariantCulture));
        }
        Assert.Single(ends.Distinct());
    }

    private void Open(string attacker, string defender, bool isReplay = false, Action<BattleFrameController, int>? stepped = null)
    {
        var battle = captains.Fight(attacker, defender, 7, Noon);
        (battle.BattleId, battle.isReplay) = (0, isReplay);
        CurrentPlayer.Instance = new Attacker(battle);
        BattleManager.Instance.currentBattle = battle;
        Scenes.Current.Load("BattleScene");
        Game.Frame();
        Game.Frame();
        if (stepped != null) Frames.Stepped = step => stepped(Frames, step);
        Game.Until(static () => BattleFrameController.battleRunning);
    }

    /// <summary>As a player does: pictures now fast, now slow, other speeds, a window that changes its size, and orders.</summary>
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
            if (random.Next(200) == 0) (Game.Window.Width, Game.Window.Height) = (random.Next(600, 1900), random.Next(400, 1000));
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

    private void Aim(RoomBattleEntity weapon, RoomBattleEntity target)
    {
        if (Scene.hud.selection.Weapon != weapon) hand.Click(Cell(weapon));
        Game.Frames(40);
        hand.Click(Scene.view.focusCamera.ToScreen(target.Object.ToWorldPoint(new Vector3(target.Object.Rect.Center, 0))));
        Game.Frames(4);
    }

    private static Vector2 Cell(RoomBattleEntity room) => Hand.Middle(Quorvane.Engine.World.Current.FindAll<WeaponCell>().First(cell => cell.Room == room).Object);

    private sealed class Attacker(QVBattle battle) : CurrentPlayer
    {
        public override int Id => battle.AttackingUserId;
        public override QVUser? User => battle.AttackingQvUser;
        public override QVShip? Ship { get; } = battle.AttackingQVShip;
    }
}
