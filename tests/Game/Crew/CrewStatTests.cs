namespace Quorvane.Game.Tests;

public sealed class CrewStatTests : DesignFixture
{
    private readonly CharacterDesign design = new()
    {
        CharacterDesignId = 1, Rarity = Rarity.Unique, MaxCharacterLevel = 40, Attack = 10, FinalAttack = 40, Hp = 4,
        FinalHp = 8, SpecialAbilityArgument = 20, SpecialAbilityFinalArgument = 60,
    };

    public CrewStatTests()
    {
        Set(static d => d.CharacterDesignId, design);
        Set(static d => d.ItemDesignId,
            new ItemDesign { ItemDesignId = 9, EnhancementType = EnhancementType.Attack, EnhancementValue = 5 });
    }

    private static QVMainCharacter Member(int level) => new() { CharacterDesignId = 1, CharacterId = 7, Level = level };

    [Fact]
    public void Stats_grow_from_the_first_level_to_the_last()
    {
        Assert.Equal(10, Member(1).currentStats.ATK);
        Assert.Equal(40, Member(40).currentStats.ATK);
        Assert.InRange(Member(20).currentStats.ATK, 24, 25);
    }

    [Fact]
    public void Training_adds_a_percentage_of_the_stat()
    {
        var member = Member(1);
        member.AttackImprovement = 20;
        Assert.Equal(48, member.currentStats.ATKAtLvl(40));
    }

    [Fact]
    public void The_ability_is_unlocked_at_level_ten()
    {
        Assert.Equal(0, Member(9).currentStats.ABL);
        Assert.True(Member(9).currentStats.TrueABL > 0);
        Assert.Equal(Member(10).currentStats.TrueABL, Member(10).currentStats.ABL);
    }

    [Fact]
    public void Gear_adds_its_value_and_its_bonus()
    {
        var member = Member(1);
        member.EquippedItems.Add(new QVMainItem
        {
            ItemDesignId = 9, BonusEnhancementType = EnhancementType.Attack, BonusEnhancementValue = 2
        });
        Assert.Equal(17, member.currentStats.ATK);
    }

    [Fact]
    public void An_egg_is_as_strong_as_it_is_rare()
    {
        var egg = Member(30);
        egg.AvailableDate = SharedManager.CurrentTime().AddHours(1);
        Assert.Equal((int)Rarity.Unique + 1, egg.currentStats.HP);
    }

    [Fact]
    public void Multipliers_stay_between_a_tenth_and_two()
    {
        var stats = Member(1).currentStats;
        stats.ModifyStatsFromEnhancementType(EnhancementType.None, 0.01);
        Assert.Equal(1, stats.ATK, 5);
        stats.ModifyStatsFromEnhancementType(EnhancementType.None, 20);
        Assert.Equal(20, stats.ATK, 5);
    }

    [Fact]
    public void Experience_lies_between_two_levels()
    {
        Assert.Equal(0, Member(1).MinXP);
        Assert.Equal((209340, 209340), (Member(40).MinXP, Member(40).MaxXP));
        design.Rarity = Rarity.Legendary;
        Assert.Equal(3 * 209340, Member(40).MaxXP);
    }

    [Fact]
    public void Larger_ships_allow_crew_to_reach_higher_levels()
    {
        DesignTables.ShipDesigns.Update(new ShipDesign { ShipDesignId = 1, ShipLevel = 5 });
        bool MayGrow(int level, int ship)
        {
            Player.Level = ship;
            return new QVMainCharacter { CharacterDesignId = 1, Level = level, Xp = 1_000_000 }.CanLevelUp;
        }
        Assert.Equal([false, true, false, true, false],
            [MayGrow(12, 3), MayGrow(12, 4), MayGrow(16, 4), MayGrow(39, 5), MayGrow(40, 5)]);
    }
}
