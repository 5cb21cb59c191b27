/*
 * Adds up a ship's strength from hull, placed rooms, armour, crew and modules, logs each part and
 * returns the total without storing it in PowerScore.
 */
using System.Globalization;

namespace Quorvane.Game;

public partial class QVShip
{
    private const int MaxCrewLevel = 40, ItemScore = 3, RoomScore = 10;

    /// <summary>How strong the ship is, in one number.</summary>
    public int CalculatePowerScore()
    {
        // Whole-number division drops a half: 101 hull points, 10 type 1 and 4 type 2 grids give
        // 125 / 2 = 62.
        var ship = ShipDesign is { } hull ? ((int)hull.Hp + 2 * hull.TotalType1Grids + hull.TotalType2Grids) / 2 : 0;
        var room = 0;
        var defense = 0;
        var armor = 0;
        var module = 0;
        var crew = 0;
        foreach (var placed in Rooms.Where(static room => room.RoomStatus != RoomStatus.Inventory))
        {
            if (placed.RoomDesign is not { } design) continue;
            // A room without power skips the room and defence scores, but its armour and modules
            // still count below.
            if (design.MaxSystemPower + design.MaxPowerGenerated > 0)
            {
                defense += design.DefaultDefenceBonus;
                room += 2 * (design.ServerMaxPowerGenerated + design.Level + design.ServerMaxSystemPower
                    + design.Rows * design.Columns) + RoomScore;
            }
            if (design.RoomType == RoomType.Wall) armor += design.Capacity;
            module += ScoreOf(placed.ModuleItems);
        }
        foreach (var member in CharactersOnShip)
        {
            // Divided for each member, so remainders are lost one by one: level 10 with capacity
            // 100 and 30 used gives 1030 / 40 = 25.
            crew += (member.TrainingUsed + member.Level * (member.CharacterDesign?.TrainingCapacity ?? 0))
                / MaxCrewLevel + ScoreOf(member.EquippedItems);
        }
        var total = ship + room + defense + armor + crew + module;
        QVSDebug.LogWarning(string.Create(CultureInfo.InvariantCulture,
            $"Ship Score:{ship}\nRoom Score:{room}\nRoom Defense Score:{defense}\nArmor Score:{armor}\nCrew Score:{crew}\nModule Score:{module}\nTotal Power Score:{total}"));
        return total;
    }

    /// <summary>
    /// Goes by the rarity's number; an item of unknown design adds nothing.
    /// </summary>
    private static int ScoreOf(IEnumerable<QVItem> items) =>
        items.Sum(static item => item.ItemDesign is { } design ? (int)design.Rarity + ItemScore : 0);
}
