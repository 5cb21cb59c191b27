using System.Globalization;
using System.Text;

namespace Quorvane.Game.Tests;

/// <summary>The battle's place, what the ships have aboard, their rules, and the players' orders.</summary>
internal sealed partial class RandomFight
{
    private const int Orders = 80, Rules = 8;

    private static readonly string[] Keys =
        ["", .. typeof(ActionKeys).GetFields().Select(static key => (string)key.GetRawConstantValue()!)];

    protected override void Equip(QVBattle battle)
    {
        battle.isReplay = true;
        battle.FrameLimit = Steps;
        battle.Commands = Log();
        battle.BackgroundId = 1;
        // Hazards return after 800 steps, plus the remainder of this division.
        battle.RandomSeed =
            (BattleFrameController.HAZARD_BASE_INTERVAL + 1) * (1 + lot.Draw("Seed", 36)) + lot.Draw("Hazard", 40);
        // There an item can save the attacker.
        if (lot.Draw("Mission", 2) == 0) battle.BattleType = BattleType.Mission;
        if (lot.Draw("Station", 4) == 0)
        {
            battle.StationShipDesignId = 1;
            battle.StationRoomDesignIds = "2,3";
        }

        var hull = Designs.Find<ShipDesign>(1)!;
        hull.ServerHp = lot.Draw("Hull", 4) == 0 ? Hull : 20 * Hull;
        Enlarge(hull, lot.Draw("Behind", 4), lot.Draw("Below", 3));
        foreach (var room in Designs.All<RoomDesign>())
        {
            if (room.RoomType == RoomType.Lift) room.ServerMaxSystemPower = lot.Draw("Shaft", 2);
        }

        var conditions = lot.Many<ConditionTypeDesign>(8, static (condition, id) =>
        {
            if (id < 3) condition.ConditionTypeCategory = ConditionTypeCategory.None;
        });
        var actions = lot.Many<ActionTypeDesign>(16, (action, id) =>
        {
            action.ActionTypeKey = lot.Any($"Key {id}", Keys);
            action.ActionTypeParameterValue %= 6;
        });
        foreach (var ship in (ReadOnlySpan<QVBattleShip>)[battle.AttackingQVShip!, battle.DefendingQVShip!])
        {
            ship.Hp = hull.ServerHp;
            for (var id = 1; id <= Items; id++)
                ship.QVBattleItems.Add(new()
                {
                    ItemId = id, ItemDesignId = id, ShipId = ship.ShipId, Quantity = lot.Draw($"Items {id}", 8)
                });
            foreach (var room in ship.QVBattleRooms)
            {
                room.Priority = lot.Draw($"Priority {room.RoomId}", 5);
                room.CapacityUsed = lot.Draw($"Charges {room.RoomId}", 40);
                room.ModuleItemIds = [.. Some($"Modules {room.RoomId}", 3, name => 1 + lot.Draw(name, Modules))];
                room.RoomActions = [.. Some($"Rules {room.RoomId}", Rules, Rule<QVRoomAction>)];
            }
            foreach (var member in ship.QVBattleCharacters)
                member.CharacterActions = [.. Some($"Crew's {member.CharacterId}", Rules, Rule<QVCharacterAction>)];
            ship.InitializeShip();
            AddLastRules(ship);
        }

        IEnumerable<T> Some<T>(string name, int limit, Func<string, T> draw) =>
            Enumerable.Range(0, lot.Draw(name, limit)).Select(i => draw($"{name} {i}"));

        T Rule<T>(string name) where T : QVAIAction, new() => new()
        {
            ConditionTypeDesign = lot.Any(name + " if", conditions), ActionTypeDesign = lot.Any(name, actions),
        };
    }

    /// <summary>Adds cells where nothing can stand.</summary>
    private static void Enlarge(ShipDesign hull, int behind, int below)
    {
        var row = new string('1', hull.Columns) + new string('0', behind);
        hull.Mask = string.Concat(Enumerable.Repeat(row, hull.Rows)) + new string('0', below * row.Length);
        hull.Columns += behind;
        hull.Rows += below;
    }

    /// <summary>
    /// If no other rule applies, rooms take power, load what hurts a hull the most and aim at anything, and crew
    /// members use what they can. Every second one boards the enemy.
    /// </summary>
    private static void AddLastRules(QVBattleShip ship)
    {
        foreach (var room in ship.Rooms)
        {
            room.setPowerActionList.Add(Always(new()
            {
                ActionTypeParameterRelativity = ActionTypeParameterRelativity.Absolute, ActionTypeParameterValue = 5
            }));
            room.setItemActionList.Add(Always(new()
            {
                ActionTypeParameterRelativity = ActionTypeParameterRelativity.Highest,
                ConditionTypeParameter = ConditionTypeParameter.HullDamage
            }));
            room.targetActionList.Add(Always(new() { ConditionTypeCategory = ConditionTypeCategory.EnemyShip }));
        }
        foreach (var member in ship.Characters)
        {
            member.usePowerAICommands.Add(Always(new() { ActionTypeParameterValue = 1 }));
            if (member.CharacterId % 2 == 0)
                member.targetActionList.Add(Always(new() { ConditionTypeCategory = ConditionTypeCategory.EnemyShip }));
        }
    }

    /// <summary>Orders of every kind, for both ships. Some attackers flee late in the battle.</summary>
    private string Log()
    {
        var log = new StringBuilder("<UserCommands><Commands>");
        for (var i = 0; i < Orders; i++)
        {
            var kind = lot.Any($"Order {i}", Enum.GetValues<BattleCommandType>());
            if (kind == BattleCommandType.Escape) continue;
            var by = lot.Draw($"By crew {i}", 2) == 0 ? "CharacterId" : "RoomId";
            var who = Either($"By {i}", by == "RoomId" ? RoomsPerShip : CrewPerShip);
            Add($"<Command CommandType=\"{kind}\" Frame=\"{2 + lot.Draw($"When {i}", Steps)}\" {by}=\"{who}\"");
            Add($" TargetRoomId=\"{Either($"Aim {i}", RoomsPerShip)}\" Parameter=\"{lot.Draw($"Units {i}", 6)}\"");
            Add($" ItemDesignId=\"{1 + lot.Draw($"Item {i}", Items)}\" />");
        }
        if (lot.Draw("Flees", 8) == 0) Add($"<Command CommandType=\"Escape\" Frame=\"{Steps - 100}\" />");
        return log.Append("</Commands></UserCommands>").ToString();

        void Add(FormattableString text) => log.Append(text.ToString(CultureInfo.InvariantCulture));

        // The enemy's ids are higher by a hundred.
        int Either(string name, int limit) => lot.Draw(name + " side", 2) * 100 + 1 + lot.Draw(name, limit);
    }
}
