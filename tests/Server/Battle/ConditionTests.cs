using System.Xml.Linq;
using Quorvane.Game;

namespace Quorvane.Server.Tests;

/// <summary>The world's conditions, asked aboard a captain's ship.</summary>
public sealed class ConditionTests : BattleFixture
{
    private const int HullBelowHalf = 2, AllRoomsIntact = 11037, EnemyWeaponsSilent = 11038;

    [Fact]
    public void Half_a_hull_means_half_of_an_intact_one_even_for_a_ship_that_starts_damaged()
    {
        var run = Fight(hull: 0.6);
        var ship = run.Frames.attackingShipEntity;
        Assert.False(Holds(ship, HullBelowHalf));
        ship.Hp = ship.MaxHp * 0.45;
        Assert.True(Holds(ship, HullBelowHalf));
        run.Close();
    }

    [Fact]
    public void One_sides_condition_doesnt_affect_the_answer_for_the_other_side()
    {
        var run = Fight(hull: 1);
        Assert.False(Holds(run.Frames.attackingShipEntity, EnemyWeaponsSilent));
        Assert.True(Holds(run.Frames.defendingShipEntity, AllRoomsIntact));
        run.Close();
    }

    private static bool Holds(ShipBattleEntity ship, int condition) =>
        ship.Frames.IsConditionSatisfied(Designs.Find<ConditionTypeDesign>(condition)!, ship.Rooms[0]).Count > 0;

    private BattleRun Fight(double hull)
    {
        var battle = captains.Fight("Pim", "Pell", 7, Noon);
        var ship = XElement.Parse(battle.AttackingShipXml);
        ship.SetAttributeValue("Hp", (double)ship.Attribute("Hp")! * hull);
        battle.AttackingShipXml = ship.ToString(SaveOptions.DisableFormatting);
        return new BattleRun(battle);
    }
}
