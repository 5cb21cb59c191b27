using Comparison = Quorvane.Game.CollectionTriggerArgumentComparison;
using Trigger = Quorvane.Game.CollectionTriggerType;

namespace Quorvane.Game.Tests;

public sealed class CollectionTextTests : IDisposable
{
    private readonly RequirementsFixture fixture = new();

    public void Dispose() => fixture.Dispose();

    [Theory]
    [InlineData(Trigger.AttackCrew, Comparison.Higher, 2, "Triggers after every 3 attacks against another crew.")]
    [InlineData(Trigger.AttackCrew, Comparison.Higher, 0, "Triggers after every attack against another crew.")]
    [InlineData(Trigger.AttackCrew, Comparison.HigherOrEqual, 1, "Triggers after every attack against another crew.")]
    [InlineData(Trigger.AttackCrew, Comparison.Lower, 5, "Triggers after every attack against another crew.")]
    [InlineData(Trigger.Kill, Comparison.Higher, 0, "Triggers on every 1 successful crew kills.")]
    [InlineData(Trigger.Constant, Comparison.Higher, 39, "Triggers once every  1 seconds.")]
    [InlineData(Trigger.Constant, Comparison.None, 39, "Triggers once every  0.03 seconds.")]
    [InlineData(Trigger.Idle, Comparison.Equal, 5, "Triggers once every 5 seconds of being idle.")]
    [InlineData(Trigger.DamageTaken, Comparison.LowerOrEqual, 550, "Triggers when receiving 5.5 or less damage.")]
    [InlineData(Trigger.DamageTaken, Comparison.Equal, 5, "Triggers when receiving damage.")]
    [InlineData(Trigger.Stun, Comparison.Higher, 50, "Triggers when stunned for more than  1.25 seconds.")]
    [InlineData(Trigger.Death, Comparison.Lower, 1, "Triggers on taking fatal damage.")]
    [InlineData(Trigger.Death, Comparison.Equal, 700, "Triggers on taking 7 fatal damage.")]
    [InlineData(Trigger.Start, Comparison.Higher, 0, "Triggers at the start of battle after  0.03 seconds.")]
    [InlineData(Trigger.Start, Comparison.Equal, 1, "Triggers at the start of battle in the origin room.")]
    [InlineData(Trigger.Poison, Comparison.Equal, 1, "")]
    public void A_triggers_sentence_depends_on_its_comparison_and_argument(Trigger trigger, Comparison comparison,
        int argument, string sentence) =>
            Assert.Equal("\n" + sentence,
                Text(new()
                {
                    TriggerType = trigger, TriggerArgumentComparison = comparison, TriggerArgument = argument
                }));

    [Theory]
    [InlineData(EnhancementType.Attack, 0, 1.5, "30% chance to increase ATK by 1.5.")]
    [InlineData(EnhancementType.MedicalSkill, 0, 250,
        "30% chance to heal the lowest hp target of other friendly crews in current room for 2.5hp.")]
    [InlineData(EnhancementType.DamageReductionSkill, 80, 25,
        "30% chance to apply a 25% damage reduction to self for 2 seconds.")]
    [InlineData(EnhancementType.DamageReductionTimeSkill, 25, 80,
        "30% chance to apply a 25% damage reduction to self for 2 seconds.")]
    [InlineData(EnhancementType.SpawnCrewSkill, 12, 5,
        "30% chance to spawn a Lv.5 Crew 12 in the current room if a slot is available.")]
    [InlineData(EnhancementType.GainItemSkill, 12, 5, "30% chance to gain a Item 12 with +5ATK.")]
    [InlineData(EnhancementType.SpawnModuleSkill, 99, 5,
        "30% chance to spawn a  in the current room if a slot is available.")]
    [InlineData(EnhancementType.CastAssignedAbilitySkill, 0, 0,
        "30% chance to activate assigned special ability skill using current ABL power.")]
    [InlineData(EnhancementType.ReduceCrewStatusSkill, 2, 100,
        "30% chance to completely remove any poison status effects.")]
    [InlineData(EnhancementType.ReflectDamageInstance, 50, 3,
        "30% chance to reflect 50% of the next 3 instances of damage to the attacking crew. This includes any damage that triggers this ability.")]
    [InlineData(EnhancementType.PreventDamageSkill, 2, 50,
        "30% chance to reduce the next 2 instances of damage by 0.5. This includes any damage that triggers this ability.")]
    [InlineData(EnhancementType.RepairModuleSkill, 0, 50, "30% chance to repair a module in the room by 0.5hp.")]
    [InlineData(EnhancementType.EMPModules, 6, 60,
        "30% chance to temporarily disable all enemy turret modules in the current room for 1.5 seconds.")]
    public void An_abilitys_sentence_depends_on_its_argument_and_value(EnhancementType type, int argument, double value,
        string sentence) =>
            Assert.Equal(sentence + "\n", Text(new() { EnhancementType = type, Argument = argument },
                new() { activationChance = 30, enhancementValue = value }));

    /// <summary>A sentence whose placeholders don't fit its values would fail to be made.</summary>
    [Fact]
    public void Every_ability_has_a_sentence()
    {
        foreach (var type in Enum.GetValues<EnhancementType>().Skip(1))
        {
            foreach (var (argument, value) in (int[])[0, 1, 2, 3, 4, 5, 6] is var arguments
                ? arguments.SelectMany(static a => new[] { (a, 0.0), (a, 100.0) })
                : [])
                Assert.StartsWith("30% chance to ", Text(new() { EnhancementType = type, Argument = argument },
                    new() { activationChance = 30, enhancementValue = value }), StringComparison.Ordinal);
        }
    }

    [Theory]
    [InlineData(1, 0, " Can only be activated once.")]
    [InlineData(9999, 50, " Can only be activated 9999 times. Has a 1.25 seconds cooldown.")]
    [InlineData(10000, 0, "")]
    [InlineData(0, 0, "")]
    public void A_bonus_says_how_many_uses_it_has_and_how_long_its_cooldown_is(int uses, int cooldown, string sentences)
    {
        var bonus = new CollectionBonus
        {
            activationChance = 150, enhancementValue = 100, usesRemaining = uses, cooldownTime = cooldown
        };
        Assert.Equal("150% chance to revive with 100% hp when killed.\n" + sentences,
            Text(new() { EnhancementType = EnhancementType.ResurrectSkill, TriggerType = Trigger.Kill }, bonus));
        Assert.Equal("100% chance to completely remove any fire status effects on the current room.\n" + sentences,
            Text(new() { EnhancementType = EnhancementType.ReduceRoomStatusSkill, Argument = 1 }, bonus));
    }

    private static string Text(CollectionDesign design, CollectionBonus? bonus = null) =>
        design.GetPassiveAbilityDescription(bonus ?? new());
}
