namespace Quorvane.Game.Tests;

/// <summary>Worked out by hand, in hundredths and frames.</summary>
public sealed class CrewHealthTests : FightFixture
{
    [Theory]
    [InlineData(1000, 0, 0, 0, 0, 1000)]
    [InlineData(1000, 0, 0, 0, 20, 800)] // A timed reduction of a fifth.
    [InlineData(600, 1, 500, 100, 0, 0)] // Blocked completely.
    [InlineData(300, 1, 500, 100, 0, -500)] // A block that is larger than the hit heals.
    [InlineData(300, 1, 500, 0, 0, -200)]
    [InlineData(9000, 0, 0, 0, 0, 2000)] // No more than it has.
    public void A_crew_member_takes_damage_after_all_reductions(double damage, int reductions, int direct, int percent,
        double reduction, double taken)
    {
        Join(1, Person(hp: 30));
        Begin(Design(RoomType.Bridge));
        var member = Crew(1);
        member.Hp = 2000;
        member.AddDamageReductionToQueue(direct, percent, reductions);
        (member.QVBattleCharacter!._damageReduction, member.QVBattleCharacter.DamageReductionTimeCount) =
            (reduction, 5);
        Assert.Equal(damage * (percent == 100 && damage > direct ? 0 : 1), member.TakeDamage(damage));
        Assert.Equal(2000 - taken, member.Hp);
        Assert.Equal(taken < 2000, member.IsAlive);
    }

    [Theory]
    [InlineData(250, 30, 175)]
    [InlineData(250, 130, -75)]
    public void Fire_damage_depends_on_fire_resistance(int fire, int resistance, double taken)
    {
        var design = Person(hp: 20);
        design.FireResistance = resistance;
        Join(1, design);
        Begin(Design(RoomType.Bridge));
        Crew(1).Hp = 1000;
        Crew(1).TakeFireDamage(fire, null);
        Assert.Equal(1000 - taken, Crew(1).Hp);
    }

    [Fact]
    public void Poison_takes_a_twentieth_every_second()
    {
        Join(1, Person(hp: 15));
        Begin(Design(RoomType.Bridge));
        Crew(1).TakePoisonEffect(100, null);
        Run(39);
        Assert.Equal(1500, Crew(1).Hp);
        Run(1);
        Assert.Equal((1425, 60), (Crew(1).Hp, Crew(1).PoisonCount));
        Run(60);
        Assert.Equal((1350, 0), (Crew(1).Hp, Crew(1).PoisonCount));
    }

    [Fact]
    public void A_weaker_stun_changes_nothing_and_a_protective_charge_absorbs_a_stronger_one()
    {
        Join(1, Person());
        Begin(Design(RoomType.Bridge));
        var member = Crew(1);
        member.QVBattleCharacter!.PreventStatusCount = 1;
        member.StunCount = 30;
        member.TakeStunEffect(20, null, ignoreCollection: false, breakCloak: false);
        Assert.Equal((30, 1), (member.StunCount, member.QVBattleCharacter.PreventStatusCount));
        member.TakeStunEffect(40, null, ignoreCollection: false, breakCloak: false);
        Assert.Equal((30, 0), (member.StunCount, member.QVBattleCharacter.PreventStatusCount));
        member.TakeStunEffect(40, null, ignoreCollection: false, breakCloak: false);
        Assert.Equal(40, member.StunCount);
    }

    [Fact]
    public void Crew_whose_cloak_ends_are_stunned_for_a_frame()
    {
        Join(1, Person());
        Begin(Design(RoomType.Bridge));
        Crew(1).CloakingFrame = 2;
        Crew(1).CloakingFrame = 1;
        Assert.Equal(0, Crew(1).StunCount);
        Crew(1).CloakingFrame = 0;
        Assert.Equal((0, 1), (Crew(1).CloakingFrame, Crew(1).StunCount));
    }

    /// <summary>
    /// From level 1, 90 points lead to the next. In the ship that has fought, the fallen then keep half of what they
    /// know; the player's own crew loses nothing.
    /// </summary>
    [Theory]
    [InlineData(10, true, 60, 70, 60)]
    [InlineData(10, true, 500, 90, 80)]
    [InlineData(10, false, 60, 35, 30)]
    [InlineData(300, true, 60, 90, 0)] // Taught by something else, it knows more than the next level asks for.
    [InlineData(300, false, 60, 45, 0)]
    public void Survivors_learn_from_a_victory(int before, bool isAlive, int won, int after, int forGood)
    {
        var design = Person();
        design.Flags = (int)CharacterDesignFlagType.IsCrew;
        Join(1, design).Xp = before;
        Begin(Design(RoomType.Bridge));
        if (!isAlive) Crew(1).TakeDamage(Crew(1), 2000);
        Assert.Equal(forGood, Own.XpGained(won).GetValueOrDefault(Crew(1).Character.CharacterId));
        Own.GainExperience(won);
        Assert.Equal(after, Crew(1).Character.Xp);
    }

    [Fact]
    public void A_dead_crew_member_is_listed_for_revival_only_once()
    {
        Join(1, Person());
        Begin(Design(RoomType.Bridge));
        var member = Crew(1);
        member.TakeDamage(member, 1000);
        member.TakeDamage(member, 1000);
        Assert.False(member.IsAlive);
        Assert.Equal([member], Own.revivableCrews);
        Assert.Empty(Room(1).friendlyCharactersInRoom);
        member.Resurrect();
        Assert.Equal((true, 1000, 40), (member.IsAlive, member.Hp, member.StunCount));
        Assert.Empty(Own.revivableCrews);
    }
}
