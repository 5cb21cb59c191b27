using Quorvane.Game;

namespace Quorvane.Server.Tests;

/// <summary>What the rule menu says about turns, compared with battles.</summary>
public sealed class RuleTurnTests : BattleFixture
{
    private const int NoPower = 3, HoldFire = 11004, KeepLoaded = 11006, GoToSickBay = 16, SkipAbility = 11022;

    /// <summary>
    /// Ships with random rules fight on just the same when each rule that never has its turn says something else.
    /// </summary>
    [Fact]
    public void What_a_rule_says_doesnt_matter_if_its_turn_never_comes()
    {
        var changed = 0;
        for (var seed = 1; seed <= 12; seed++) Assert.Equal(Fight(seed, change: false), Fight(seed, change: true));
        Assert.True(changed > 10, $"Only {changed} rules were changed.");

        (BattleResult, ulong) Fight(int seed, bool change)
        {
            var run = new BattleRun(captains.FightWild(seed, Noon));
            foreach (var ship in change
                ? (ShipBattleEntity[])[run.Frames.attackingShipEntity, run.Frames.defendingShipEntity]
                : [])
            {
                // An anti-craft gun looks for a target again with each preference that it passes.
                foreach (var room in ship.Rooms.Where(static room => room.Room is { RoomType: not RoomType.AntiCraft }))
                    Change(new RoomRules(room.Room!), HoldFire, room.Room!.ArrangeActions);
                foreach (var member in ship.Crew)
                    Change(new CrewRules(member.Character), GoToSickBay, member.Character.ArrangeActions);
            }
            var end = (run.ToEnd(), StepHash.Of(run.Frames));
            run.Close();
            return end;
        }

        void Change(RuleOwner owner, int target, Action arrange)
        {
            var idle = Enumerable.Range(0, owner.Rules.Count).Where(i => owner.DecidedBy(i) >= 0)
                .Select(i => owner.Rules[i]).ToList();
            foreach (var rule in idle)
            {
                rule.ActionTypeDesign = Designs.Find<ActionTypeDesign>(rule.ActionTypeDesign!.ActionTypeCategory switch
                {
                    ActionTypeCategory.SetPower => NoPower,
                    ActionTypeCategory.SetItem => KeepLoaded,
                    ActionTypeCategory.Target => target,
                    _ => SkipAbility,
                });
            }
            changed += idle.Count;
            arrange();
        }
    }

    private const int Always = 1, EnemyShieldDown = 5, EnemyShieldUp = 6, FullPower = 6, TargetReactor = 10,
        TargetLasers = 13, TargetAny = 15, GoHome = 17, LoadFirst = 19, LoadSecond = 11007, LoadForHull = 11010,
        LoadForRooms = 11011, SkipTarget = 11001, KeepTarget = 11002, Nearest = 9, Weakest = 11024, Strongest = 11025;

    /// <param name="rules">Condition and action, one after the other.</param>
    /// <param name="expected">The number of the rule that comes before the last one; 0 for none.</param>
    [Theory]
    [InlineData(RoomType.Laser, 2, Always, FullPower, Always, TargetAny, EnemyShieldDown, TargetReactor)]
    [InlineData(RoomType.Laser, 0, Always, FullPower, EnemyShieldDown, TargetReactor, Always, TargetAny)]
    [InlineData(RoomType.Laser, 0, Always, TargetReactor, Always, TargetLasers)]
    [InlineData(RoomType.Laser, 1, EnemyShieldUp, TargetAny, EnemyShieldUp, TargetLasers)]
    [InlineData(RoomType.Laser, 0, EnemyShieldUp, SkipTarget, Always, TargetAny, EnemyShieldUp, TargetLasers)]
    [InlineData(RoomType.Laser, 1, Always, SkipTarget, EnemyShieldUp, TargetLasers)]
    [InlineData(RoomType.Missile, 0, Always, LoadFirst, Always, LoadSecond)]
    [InlineData(RoomType.Missile, 1, Always, LoadForRooms, Always, LoadSecond)]
    [InlineData(RoomType.Missile, 0, Always, LoadForHull, Always, LoadSecond)] // Once nothing is left that hurts it.
    [InlineData(RoomType.None, 1, Always, GoHome, EnemyShieldUp, TargetReactor)]
    [InlineData(RoomType.AntiCraft, 0, Always, Weakest, Always, Strongest)]
    [InlineData(RoomType.AntiCraft, 1, Always, KeepTarget, Always, Strongest)]
    public void The_last_rule_knows_which_rule_overrides_it(RoomType type, int expected, params int[] rules)
    {
        Assert.Equal(expected - 1, Owner(type, rules).DecidedBy(rules.Length / 2 - 1));
    }

    [Fact]
    public void An_anti_craft_gun_follows_its_last_preference()
    {
        Assert.Equal(2,
            Owner(RoomType.AntiCraft, Always, Nearest, EnemyShieldUp, Weakest, Always, Strongest).DecidedBy(0));
        Assert.Equal(-1,
            Owner(RoomType.AntiCraft, Always, Nearest, EnemyShieldUp, KeepTarget, Always, Strongest).DecidedBy(0));
        Assert.Equal(-1, Owner(RoomType.AntiCraft, Always, Nearest, EnemyShieldUp, Strongest).DecidedBy(0));
    }

    private static RuleOwner Owner(RoomType type, params int[] rules)
    {
        var pairs = rules.Chunk(2).ToList();
        if (type == RoomType.None)
            return new CrewRules(new QVMainCharacter
            {
                CharacterActions = pairs.ConvertAll(static pair =>
                    new QVCharacterAction { ConditionTypeId = pair[0], ActionTypeId = pair[1] })
            });
        var design = DesignTables.RoomDesigns.All.First(design => design.RoomType == type);
        return new RoomRules(new QVMainRoom
        {
            RoomDesignId = design.RoomDesignId,
            RoomActions = pairs.ConvertAll(static pair =>
                new QVRoomAction { ConditionTypeId = pair[0], ActionTypeId = pair[1] })
        });
    }
}
