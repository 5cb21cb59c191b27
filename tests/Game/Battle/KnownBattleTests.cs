using System.Globalization;
using Quorvane.Engine;

namespace Quorvane.Game.Tests;

/// <summary>
/// A battle whose course is known. A game and its server must reckon battles alike, so the numbers in their steps, and
/// the rooms, abilities and effects that they know, belong to a version: who changes one hears of it here.
/// </summary>
public sealed class KnownBattleTests : FightFixture
{
    /// <summary>The version that plays, what comes out in it, and what its battles know.</summary>
    private const string Version = "1.5", Sum = "D8707416C098D5CE", Known = "A220897AFDDDFF55";

    private const int Seconds = 60, SecondsToOrder = 4, CrewOfEach = 6, RoomsOfEach = 11;

    /// <summary>
    /// What tables tell battles by name. A game takes a name that it doesn't know for none: on a newer server a player
    /// buys the new room, and it does nothing in the game's own battles.
    /// </summary>
    private static readonly Type[] Names =
    [
        typeof(RoomType), typeof(CategoryType), typeof(ModuleType), typeof(SpecialAbilityType), typeof(EnhancementType),
        typeof(CollectionTriggerType), typeof(MissileType), typeof(MissileEffect), typeof(FlightType),
        typeof(ExplosionType), typeof(CraftAttackType), typeof(CraftTargetType), typeof(CraftPathingType),
        typeof(HazardType), typeof(ConditionTypeCategory), typeof(ConditionTypeParameter),
        typeof(ConditionTypeComparison), typeof(ActionTypeCategory),
    ];

    private readonly StepHash course = new();

    [Fact]
    public void Battles_run_as_their_version_says()
    {
        Prepare();
        for (var second = 0; second < Seconds; second++)
        {
            if (second % SecondsToOrder == 0) GiveOrders(second / SecondsToOrder);
            for (var i = 0; i < BattleFrameController.FRAME_SIZE; i++)
            {
                Run(1);
                Note(Own, Enemy);
                Note(Enemy, Own);
                foreach (var shot in Frames.missileObjects) Note(((MissileEntity)shot).Position);
                foreach (var squadron in Frames.craftObjects) Note(((CraftEntity)squadron).Position);
            }
        }
        var (version, sum, known) =
            (typeof(BattleFrameController).Assembly.GetName().Version!.ToString(2), Text(course), Text(WhatIsKnown()));
        var why = version != Version ? $"Version {version} has no known battle yet."
            : $"Battles {(known != Known ? "know other rooms, abilities or effects" : "run otherwise")} than in version {Version}: whoever plays that would end them otherwise than the server. Raise <Version> in Directory.Build.props and MinimumVersion in content/world/settings.xml.";
        Assert.True((version, sum, known) == (Version, Sum, Known),
            $"{why} At the top of tests/Game/Battle/KnownBattleTests.cs write that version, Sum = \"{sum}\" and Known = \"{known}\".");

        static string Text(StepHash hash) => hash.Value.ToString("X16", CultureInfo.InvariantCulture);
    }

    /// <summary>
    /// The names, and what does something by them. A newer game would also end battles otherwise than an older server
    /// where a room or an ability that had no effect has got one.
    /// </summary>
    private static StepHash WhatIsKnown()
    {
        var rooms = Enum.GetValues<RoomType>().Select(static type =>
            BattleRooms.AddTo(new SceneObject("Room"), type).GetType()).ToList();
        var abilities = CharacterManager.specialAbilityNames.Select(static name => name.Length > 0 ? "used" : "unused");
        var hash = new StepHash();
        // Which rooms have a class in common: another name for one changes no battle.
        var classes = rooms.Select(room => $"{rooms.IndexOf(room)}");
        foreach (var letter in string.Join(' ', Names.SelectMany(Enum.GetNames).Concat(classes).Concat(abilities)))
            hash.Add("", letter);
        return hash;
    }

    /// <summary>Two floors of all that shoots, protects, heals and sends.</summary>
    private void Prepare()
    {
        Hold(static d => d.MissileDesignId,
            new MissileDesign
            {
                MissileDesignId = 1, SystemDamage = 0.6, HullDamage = 0.3, ShieldDamage = 0.5, CharacterDamage = 0.5,
                Volley = 3, VolleyDelay = 5, FlightType = FlightType.Linear, Speed = 7,
                MissileEffect = MissileEffect.Slow, MissileEffectArgument = 60
            },
            new MissileDesign
            {
                MissileDesignId = 2, SystemDamage = 0.8, HullDamage = 0.5, CharacterDamage = 1, Volley = 1,
                FlightType = FlightType.Homing, MissileType = MissileType.Rocket, Speed = 5,
                MissileEffect = MissileEffect.PoisonCrew, MissileEffectArgument = 90
            },
            new MissileDesign { MissileDesignId = 3, SystemDamage = 0.4, Volley = 1, Speed = 9 },
            new MissileDesign { MissileDesignId = 4, CraftDamage = 0.4, Volley = 2, VolleyDelay = 6, Speed = 9 });
        Hold(static d => d.CraftDesignId, new CraftDesign
        {
            CraftDesignId = 1, RootCraftDesignId = 1, Hp = 1, EntityCount = 2, Capacity = 6, FlightSpeed = 3,
            AttackDistance = 60, AttackRange = 80, Reload = 60, Volley = 1, MissileDesignId = 3
        });
        var (laser, launcher, shield, clinic, booster, teleporter, engine, bridge, hangar, gun) = (
            Room(RoomType.Laser, 130), Room(RoomType.Missile, 190), Room(RoomType.Shield, 100),
            Room(RoomType.Medical, 60), Room(RoomType.Booster, 0), Room(RoomType.Teleport, 80),
            Room(RoomType.Engine, 100), Room(RoomType.Bridge, 0), Room(RoomType.Carrier, 150),
            Room(RoomType.AntiCraft, 50));
        (laser.MissileDesignId, laser.ActivationDelay, laser.CategoryType, laser.EnhancementType) =
            (1, 7, CategoryType.Weapon, EnhancementType.Weapon);
        (launcher.MissileDesignId, launcher.CategoryType) = (2, CategoryType.Weapon);
        (hangar.CraftDesignId, hangar.CategoryType, hangar.Range) = (1, CategoryType.Weapon, 2);
        (gun.MissileDesignId, gun.CategoryType, gun.Range) = (4, CategoryType.Weapon, 200);
        (shield.Capacity, shield.ManufactureCapacity) = (4, 90);
        (clinic.Capacity, clinic.ActivationDelay) = (60, 5);
        booster.Capacity = 20;
        (engine.Capacity, engine.ManufactureCapacity) = (15, 1000);
        bridge.Capacity = 30;
        for (var i = 0; i < CrewOfEach * 2; i++)
        {
            var design = Person(hp: 30 + i, attack: 0.4, repair: 0.2, walk: 1 + i % 2);
            (design.Pilot, design.FinalPilot, design.Weapon, design.FinalWeapon) = (3 * i, 3 * i, i, i);
            Join((i < CrewOfEach ? 1 : 101) + i % CrewOfEach, design);
        }
        Begin(150, [Design(RoomType.Reactor, made: 40), laser, launcher, bridge, hangar],
            [shield, clinic, booster, teleporter, engine, gun]);
        foreach (var member in Own.Crew.Concat(Enemy.Crew)) member.Hp *= 0.6;
    }

    private static RoomDesign Room(RoomType type, int reload)
    {
        var design = Design(type, power: 4);
        design.ReloadTime = reload;
        return design;
    }

    /// <summary>
    /// Everybody goes elsewhere, in turn to every room, each third
    /// to the enemy; the weapons aim elsewhere; somebody hides.
    /// </summary>
    private void GiveOrders(int round)
    {
        foreach (var (ship, enemy) in (ReadOnlySpan<(ShipBattleEntity, ShipBattleEntity)>)[(Own, Enemy), (Enemy, Own)])
        {
            foreach (var room in ship.Rooms)
            {
                if (round == 0) Order(room, room, BattleCommandType.SetPower, 4);
                if (room is WeaponRoomEntity)
                    Order(room, enemy.Rooms[(round + room.Id) % RoomsOfEach], BattleCommandType.SetTarget);
            }
            foreach (var member in ship.Crew)
            {
                var number = round + member.Id;
                Order(member, (number % 3 == 0 ? enemy : ship).Rooms[number * 4 % RoomsOfEach],
                    BattleCommandType.SetTarget);
                if (number % 5 == 0) member.CloakingFrame = 100;
            }
        }

        void Order(GameEntity who, GameEntity where, BattleCommandType type, int units = 0) =>
            Frames.AddCommand(who, where, type, units, true, false);
    }

    private void Note(ShipBattleEntity ship, ShipBattleEntity enemy)
    {
        Note(ship.Hp, ship.AvailableShield, ship.AvailableEvasion, ship.GetEscapeProbability(enemy));
        foreach (var shooter in (ReadOnlySpan<ShipBattleEntity>)[ship, enemy])
            Note(ship.GetShieldHitPosition(ship.Position, shooter.Rooms[1].PositionInWorld));
        foreach (var room in ship.Rooms)
            Note(room.Hp, room.Room!.AssignedPower, BattleMath.ToDouble(room.Room.TotalProgress));
        foreach (var member in ship.Crew)
        {
            Note(member.Hp, member.Stamina, member.CurrentRoom?.Id ?? 0);
            Note(member.Position);
        }
    }

    private void Note(Vector2Double place) => Note(place.x, place.y);

    private void Note(params ReadOnlySpan<double> values)
    {
        foreach (var value in values) course.Add("", value);
    }
}
