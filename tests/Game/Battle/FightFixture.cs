using Quorvane.Engine;

namespace Quorvane.Game.Tests;

/// <summary>
/// Two ships with the same rooms, on tables that each test fills. Nobody acts before a test lets frames run.
/// </summary>
public abstract class FightFixture : DesignFixture
{
    protected const int Hull = 50;

    /// <summary>The enemy's first crew member; the player's own are numbered from 1.</summary>
    protected const int FirstEnemy = 101;

    private readonly List<QVBattleCharacter> crew = [];
    private readonly List<CharacterDesign> kinds = [];
    private readonly List<QVBattleItem> goods = [];

    protected BattleFrameController Frames { get; private set; } = null!;
    protected ShipBattleEntity Own => Frames.attackingShipEntity;
    protected ShipBattleEntity Enemy => Frames.defendingShipEntity;

    protected static RoomDesign Design(RoomType type, int power = 0, int made = 0) => new()
    {
        RoomType = type, ServerMaxSystemPower = power, ServerMaxPowerGenerated = made, Rows = 2, Columns = 2,
        Flags = (int)RoomFlags.RequirePower,
    };

    protected static CharacterDesign Person(int hp = 10, double attack = 0, double repair = 0, double walk = 0,
        int run = 0) => new()
        {
            Hp = hp, FinalHp = hp, Attack = attack, FinalAttack = attack, Repair = repair, FinalRepair = repair,
            WalkingSpeed = walk, RunSpeed = run, MaxCharacterLevel = 40,
        };

    /// <summary>Adds a crew member to the next battle.</summary>
    protected QVBattleCharacter Join(int room, CharacterDesign design, int level = 1)
    {
        var (isOwn, number) = (room < 100, crew.Count(c => c.RoomId < 100 == room < 100));
        if (!kinds.Contains(design))
        {
            kinds.Add(design);
            design.CharacterDesignId = kinds.Count;
            foreach (var part in (ReadOnlySpan<CharacterPartType>)
                [
                    CharacterPartType.Head, CharacterPartType.Body, CharacterPartType.Leg
                ])
                design.CharacterParts.Add(new() { CharacterPartType = part, StandardSpriteId = 1 });
        }
        var member = new QVBattleCharacter
        {
            CharacterId = (isOwn ? 1 : FirstEnemy) + number, CharacterDesignId = design.CharacterDesignId,
            CharacterName = $"Crew {number}", Level = level, RoomId = room,
            ShipId = isOwn ? 1 : 2, OwnerShipId = isOwn ? 1 : 2,
        };
        crew.Add(member);
        return member;
    }

    /// <summary>Adds items to the player's own store in the next battle.</summary>
    protected QVBattleItem Carry(int designId, int quantity)
    {
        var item =
            new QVBattleItem { ItemId = goods.Count + 1, ItemDesignId = designId, ShipId = 1, Quantity = quantity };
        goods.Add(item);
        return item;
    }

    protected static BattleRule Always(ActionTypeDesign action) =>
        new(new ConditionTypeDesign { ConditionTypeCategory = ConditionTypeCategory.None }, action);

    protected CharacterBattleEntity Crew(int id) => Own.Crew.Concat(Enemy.Crew).First(c => c.Id == id);

    /// <summary>
    /// In a row. The n-th design gets the id n, and so does its room on the player's ship; the enemy's have 100 more.
    /// </summary>
    protected void Begin(params RoomDesign[] designs) => Begin([.. Row(designs, 0, 0)]);

    /// <summary>
    /// On two floors, joined by a lift in front of them. The ids go on from the upper floor to the lower one.
    /// </summary>
    /// <param name="lift">Hundredths of a unit that its car rides in a step.</param>
    protected void Begin(int lift, RoomDesign[] above, RoomDesign[] below)
    {
        var shaft = new RoomDesign { RoomType = RoomType.Lift, Rows = 1, Columns = 1, Capacity = lift };
        Begin([.. Row(above, 1, 0), .. Row(below, 1, 2), (shaft, 0, 1), (shaft, 0, 2), (shaft, 0, 3)]);
    }

    private static IEnumerable<(RoomDesign, int, int)> Row(RoomDesign[] designs, int column, int row) =>
        designs.Select((design, i) => (design, column + 2 * i, row));

    private void Begin((RoomDesign Design, int Column, int Row)[] rooms)
    {
        var designs = rooms.Select(static room => room.Design).Distinct().ToArray();
        for (var i = 0; i < designs.Length; i++) designs[i].RoomDesignId = i + 1;
        Set(static d => d.RoomDesignId, designs);
        var (rows, columns) = (rooms.Max(static room => room.Row + room.Design.Rows),
            rooms.Max(static room => room.Column + room.Design.Columns));
        Set(static d => d.ShipDesignId, new ShipDesign
        {
            ShipDesignId = 1, Rows = rows, Columns = columns, Mask = new string('1', rows * columns), ServerHp = Hull
        });
        Set(static d => d.CharacterDesignId, [.. kinds]);
        Set(static d => d.SpriteId, new SpriteDesign { SpriteId = 1, Width = 12, Height = 9 });
        var battle = new QVBattle
        {
            BattleId = 1, RandomSeed = 7, BattleDate = Monday, AttackingShipId = 1, DefendingShipId = 2,
            AttackingUserId = 5, DefendingUserId = 6
        };
        (battle.AttackingQVShip, battle.DefendingQVShip) = (Ship(1, 5, 0, rooms), Ship(2, 6, 100, rooms));
        Equip(battle);
        var controller = Templates.Current.Get("BattleController").Make<BattleController>(null);
        Frames = controller.frames;
        Frames.isUnseen = Frames.frameSkipping = true;
        controller.field.Build(battle);
        BattleFrameController.battleRunning = true;
    }

    /// <summary>Adds to the battle what no room or crew member brings by itself, before it is built.</summary>
    protected virtual void Equip(QVBattle battle) { }

    protected void Run(int frames)
    {
        for (var i = 0; i < frames; i++) Frames.UpdateNextFrame();
    }

    protected RoomBattleEntity Room(int id) => Frames.allRoomEntities[id];

    private QVBattleShip Ship(int id, int user, int firstRoom, (RoomDesign Design, int Column, int Row)[] rooms)
    {
        var ship = new QVBattleShip
        {
            ShipId = id, UserId = user, ShipDesignId = 1, ShipName = id == 1 ? "Wren" : "Toll", Hp = Hull
        };
        foreach (var (design, column, row) in rooms)
            ship.QVBattleRooms.Add(new QVBattleRoom
            {
                RoomId = firstRoom + ship.QVBattleRooms.Count + 1, ShipId = id, RoomDesignId = design.RoomDesignId,
                Column = column, Row = row, RoomStatus = RoomStatus.Normal
            });
        foreach (var member in crew)
        {
            if (member.ShipId == id) ship.QVBattleCharacters.Add(member);
        }
        foreach (var item in goods)
        {
            if (item.ShipId == id) ship.QVBattleItems.Add(item);
        }
        ship.InitializeShip();
        return ship;
    }
}
