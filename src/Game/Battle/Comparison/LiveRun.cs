using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// Fights a battle as a player does: pictures now fast, now slow, changes of speed, pauses, a window that changes its
/// size, and orders. All of it follows from a seed, if the clock is new. Needs a session of its own whose clock is
/// moved by hand.
/// </summary>
public sealed class LiveRun
{
    private const int OrderEvery = 25, EscapeEvery = 10_000, PauseEvery = 300, ResizeEvery = 400, SpeedEvery = 200,
        MaxKinds = 12;
    private static readonly double[] Deltas = [1 / 144.0, 1 / 60.0, 1 / 60.0, 1 / 30.0, 1 / 30.0, 1 / 15.0, 0.2];

    private readonly HeadlessWindow window = new(320, 180);
    private readonly FrameLoop loop;
    private readonly BattleController controller;
    private readonly Random random;

    public LiveRun(QVBattle battle, int seed)
    {
        random = new Random(seed);
        loop = new FrameLoop(window);
        CurrentPlayer.Instance = new Attacker(battle);
        controller = Templates.Current.Get("BattleController").Make<BattleController>();
        controller.Hud = new Answers(random);
        controller.field.Build(battle);
        Frames.StartBattle();
    }

    public BattleFrameController Frames => controller.frames;

    /// <summary>The log of all orders that were given.</summary>
    public string Commands { get; private set; } = "";

    public BattleResult ToEnd()
    {
        while (!Frames.battleAlreadyEnded)
        {
            if (Chance(OrderEvery)) GiveOrder();
            if (Chance(EscapeEvery))
                Frames.AddCommand(Frames.attackingShipEntity, target: null, BattleCommandType.Escape);
            if (Chance(PauseEvery)) BattleFrameController.replayPause = true;
            else if (BattleFrameController.replayPause && Chance(oneIn: 5)) BattleFrameController.replayPause = false;
            if (Chance(ResizeEvery))
            {
                window.Width = random.Next(200, 900);
                window.Height = random.Next(150, 600);
            }
            if (Chance(SpeedEvery)) Frames.UpdateFrameSizeModifier(random.Next(2) == 0 ? 1 : 3);
            Commands = Frames.ManualCommandsString;
            Clock.Current.Pass(Deltas[random.Next(Deltas.Length)]);
            loop.Frame();
        }
        return BattleResult.Reported;
    }

    public void Close()
    {
        controller.Object.Destroy();
        loop.Frame();
        CurrentPlayer.Instance = new CurrentPlayer();
    }

    private bool Chance(int oneIn) => random.Next(oneIn) == 0;

    private void GiveOrder()
    {
        var (own, enemy) = (Frames.attackingShipEntity, Frames.defendingShipEntity);
        // Of twelve orders three are for power, three for targets and three for crew, and one each for the rest.
        switch (random.Next(12))
        {
            // Most orders give a room all the power that it can take: a ship without power does nothing.
            case < 3 when Any(own.battleRooms) is { Room: { } record } room:
                var max = (int)record.MaxHp / 100;
                var spared = Chance(oneIn: 4) ? random.Next(max + 1) : 0;
                Frames.AddCommand(room, target: null, BattleCommandType.SetPower, max - spared);
                break;
            case < 6 when Any(own.battleRooms) is { } weapon && Any(enemy.Rooms) is { } target:
                Frames.AddCommand(weapon, target, BattleCommandType.SetTarget);
                break;
            case < 9 when Any(own.Crew) is { touchAble: true } member
                && Any(Chance(oneIn: 3) ? enemy.Rooms : own.Rooms) is { } goal:
                Frames.AddCommand(member, goal, BattleCommandType.SetTarget);
                break;
            case 9 when Any(own.Crew) is { touchAble: true } able:
                able.SuperPowerPressed();
                break;
            case 10 when Any(own.battleRooms.FindAll(static room => room.RoomDesign is { IsAmmoRoom: true }))
                    is { } loader
                && loader.AmmoAt(random.Next(MaxKinds)) is { } kind:
                Frames.AddCommand(loader, target: null, BattleCommandType.SetItem, kind.ItemDesignId);
                break;
            case 11 when Any(own.battleRooms.FindAll(static room => room is AntiCraftRoomEntity)) is { } gun:
                Frames.AddCommand(gun, target: null, BattleCommandType.SetTargetMode,
                    random.Next(Enum.GetValues<AntiCraftTargetMode>().Length));
                break;
        }
    }

    private T? Any<T>(List<T> list) where T : class => list.Count == 0 ? null : list[random.Next(list.Count)];

    /// <summary>A display that shows nothing, but decides whether an item saves the ship.</summary>
    private sealed class Answers(Random random) : IBattleHud
    {
        public void AskToUseRevive(ShipBattleEntity ship) =>
            ship.Frames.Ending.ReviveConfirm(random.Next(2) == 0, ship, ship.ReviveItem);
    }

    private sealed class Attacker(QVBattle battle) : CurrentPlayer
    {
        public override int Id => battle.AttackingUserId;
        public override QVUser? User => battle.AttackingQvUser;
        public override QVShip? Ship { get; } = battle.AttackingQVShip;
    }
}
