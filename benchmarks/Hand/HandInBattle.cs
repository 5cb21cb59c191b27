/*
 * Tries clicks and drags in practice battles: on crew, faces, weapons, units of power and targets.
 * Each trial calls Crew, which makes sure that a battle runs, clears the selection and returns
 * members that take orders; Begin starts a new battle when needed. The trial then moves the hand
 * and returns the expected result beside the one found in the battle. It returns null when the
 * situation doesn't suit it.
 */
using Quorvane.Engine;
using Quorvane.Game;
using Quorvane.Screens;
using static Quorvane.Bench.LivingHand;

namespace Quorvane.Bench;

internal sealed class HandInBattle : HandTrial
{
    /// <summary>
    /// Begin goes through these pairs in turn and starts over after the last, so the trials meet
    /// different ships.
    /// </summary>
    private static readonly (string Own, string Enemy)[] Fights =
    [
        ("Zero", "Neeva"), ("Hale", "Neeva"), ("Garnet", "Sol"), ("Aluu", "Zero")
    ];
    private const int MaxFightFrames = 5000;

    private int fought;

    /// <summary>
    /// Read at each use and not kept, because Begin can replace the scene between two trials.
    /// </summary>
    private static BattleSceneController Scene => BattleSceneController.Instance!;

    public override void Play()
    {
        TryClicks("crew that walks", (times, slip) =>
        {
            var crew = Any(Crew());
            Scene.hud.orders.Send(crew, Any(Scene.attackingShipEntity.Rooms));
            Home.Game.Frames(20);
            // A short path means that the member has arrived or hardly walks, which isn't the case
            // to be tried.
            if (crew.Path.Count < 2 || !IsFree(crew.container)) return null;
            var goal = crew.TargetRoom;
            Hand.Click(crew.container, times, slip);
            // The click must select the member and leave its goal alone. If the goal changed, the
            // null here makes the pair unequal.
            return (crew, crew.TargetRoom == goal ? Scene.hud.selection.Member : null);
        });
        Try("clicks on crew partly behind others", () =>
        {
            var (crew, room) = (Crew(), Any(Scene.attackingShipEntity.Rooms));
            // Sending all to one room makes the figures overlap on their way or at the goal.
            crew.ForEach(member => Scene.hud.orders.Send(member, room));
            Home.Game.Frames(Random.Next(200));
            foreach (var one in crew.Where(static member => member.IsAlive))
            {
                var place = Seen(one.container);
                foreach (var other in crew.Concat(Scene.defendingShipEntity.Crew)
                    .Where(other => other != one && other.IsAlive))
                {
                    var cover = Seen(other.container);
                    // The sideways distance between two figures is the width that stays visible.
                    // Below 3 there is too little to aim at, and above 0.9 of the width the figure
                    // is hardly covered. With a width of 20, a distance of 8 will do and 19 won't.
                    if (MathF.Abs(cover.Y - place.Y) > 5
                            || MathF.Abs(cover.X - place.X) is var free && (free < 3 || free > place.Width * 0.9f))
                        continue;
                    // People aim at the part of a figure that they see.
                    Hand.Click(() => Seen(one.container) is var whole && Seen(other.container).X > whole.X
                        ? whole with { Width = free }
                        : whole with { X = whole.XMax - free, Width = free });
                    return (one, Scene.hud.selection.Member);
                }
            }
            return null;
        });
        Try("clicks on crew after aiming", () =>
        {
            var crew = Any(Crew());
            // A weapon is selected first, to see that the click still goes to the crew member and
            // selects it.
            Scene.hud.selection.Select(Any(Scene.attackingShipEntity.battleRooms.Where(BattleOrders.Aims)));
            Home.Game.Frames(40);
            // Aboard the enemy a click aims at the room, not at the crew member.
            if (crew.currentShip != Scene.attackingShipEntity || !IsFree(crew.container)) return null;
            Hand.Click(crew.container);
            return (crew, Scene.hud.selection.Member);
        });
        TryClicks("faces in battle", (times, slip) =>
        {
            // Called for the running battle and the cleared selection; the list itself isn't
            // needed here.
            Crew();
            var face = Any(World.Current.FindAll<BattleCrewCell>()
                .Where(static face => face is { IsRunning: true, Member: { IsAlive: true, touchAble: true } }));
            Hand.Click(face.picture.Object, times, slip);
            return (face.Member, Scene.hud.selection.Member);
        });
        TryClicks("weapons", (times, slip) =>
        {
            Crew();
            var cell = Any(World.Current.FindAll<WeaponCell>());
            // Aims at the part from a third to five sixths of the cell's width: 30 to 75 in a cell
            // 90 wide.
            Hand.Click(() => Seen(cell.Object) is var whole
                ? whole with { X = whole.X + whole.Width / 3, Width = whole.Width / 2 }
                : default, times, slip);
            return (cell.Room, Scene.hud.selection.Weapon);
        });
        TryClicks("units of power", (times, slip) =>
        {
            Crew();
            var cell =
                Any(World.Current.FindAll<WeaponCell>().Where(static cell => cell.Room.AvailableSystemPower > 0));
            // Units count from 1, while the children of the list count from 0.
            var (power, unit) = (cell.Room.Room!.AssignedPower, Random.Next(cell.pipList.Children.Count) + 1);
            // Raising the power needs that much to spare: from 1 to 4 takes 3. Lowering it gives a
            // negative number and passes.
            if (unit - power > Scene.attackingShipEntity.TotalPowerAvailable) return null;
            Hand.Click(cell.pipList.Children[unit - 1], times, slip);
            Home.Game.Frames(5);
            // A click on a unit sets the power to it, but a click on the topmost lit unit switches
            // that one off. With a power of 2, unit 3 gives 3, unit 1 gives 1 and unit 2 gives 1.
            return (unit == power ? unit - 1 : unit, cell.Room.Room.AssignedPower);
        });
        Try("weapons are dragged onto their target", () =>
        {
            Crew();
            var (cell, aim) = (Any(World.Current.FindAll<WeaponCell>().Where(static cell => BattleOrders.Aims(
                cell.Room))), Any(Scene.defendingShipEntity.Rooms.Where(static room => room.RoomDesign!.Columns > 1)));
            if (!IsFree(aim.Object)) return null;
            Hand.Drag(cell.Object, aim.Object);
            Home.Game.Frames(5);
            // An aim may still be only a wish after these few frames, so the desired room goes
            // before the present target.
            return (aim, cell.Room.DesiredTargetRoom ?? cell.Room.TargetRoom);
        });
        Try("crew is dragged to its goal in battle", () =>
        {
            var (crew, room) =
                (Any(Crew()), Any(Scene.attackingShipEntity.Rooms.Where(static room => room.RoomDesign!.Columns > 1)));
            if (!IsFree(room.Object) || !IsFree(crew.container)) return null;
            Hand.Drag(crew.container, room.Object);
            Home.Game.Frames(5);
            return (room, crew.TargetRoom);
        });
    }

    /// <summary>Crew members that take orders, in a battle that isn't over soon. None of them is selected.</summary>
    private List<CharacterBattleEntity> Crew()
    {
        // Goes on until a battle has at least one living member in a room who can be touched. An
        // old battle is replaced before it is used, one without such a member afterwards.
        while (true)
        {
            if (BattleSceneController.Instance.OrNull() == null || Scene.battle.frames.currentFrame > MaxFightFrames)
                Begin();
            Scene.hud.selection.Clear();
            Home.Game.Frames(30);
            if (BattleFrameController.battleRunning && Scene.attackingShipEntity.Crew.FindAll(static member =>
                    member is { touchAble: true, IsAlive: true } && member.CurrentRoom != null) is { Count: > 0 } crew)
                return crew;
            Begin();
        }
    }

    /// <summary>
    /// Goes back to the home scene before each battle, and returns once the new battle accepts
    /// input.
    /// </summary>
    private void Begin()
    {
        Scenes.Current.Load("MainScene");
        Home.Game.Frame();
        Home.Until(static () => Scenes.Current.ActiveName == "MainScene");
        Home.ArriveAtHome();
        var (own, enemy) = Fights[fought++ % Fights.Length];
        PracticeBattle.Begin(enemy, own);
        Home.Until(static () => BattleSceneController.Instance.OrNull() is { hud.allowInput: true }, 0.05);
        // With this many hit points neither ship is soon destroyed, so the battle outlasts many
        // trials. Crew can still die.
        Scene.attackingShipEntity.Hp = Scene.defendingShipEntity.Hp = 1e9;
    }
}
