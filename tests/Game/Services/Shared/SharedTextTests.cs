/*
 * Checks the texts and small conversions of SharedManager: ability descriptions, training gains,
 * chat input, colours, decimals, line breaks and the support email. Most tests pass values
 * straight in and compare the result. Training gains also need a character design in the table,
 * because the capacity is looked up by the member's CharacterDesignId. The email test reads its
 * outcome from the test window, which records the addresses that were opened.
 */
using Quorvane.Engine;

namespace Quorvane.Game.Tests;

public sealed class SharedTextTests : DesignFixture
{
    /// <summary>
    /// Outside adventures, powers that stand for a duration are counted at 40 to the second: 400
    /// gives 10 seconds and 100 gives 2.5. The adventure text for the same ability can differ in
    /// wording and scale, as the two DeductReload rows show. An ability without a description gives
    /// an empty text.
    /// </summary>
    [Theory]
    [InlineData(SpecialAbilityType.DeductReload, false, 400,
        "Delays the current room's reload progress by <color=yellow>10</color> seconds. Will not trigger on unpowered rooms.")]
    [InlineData(SpecialAbilityType.DeductReload, true, 400,
        "Delays target enemy's speed by <color=yellow>1</color> seconds for 3 turns.")]
    [InlineData(SpecialAbilityType.HealRoomHp, false, 10.5,
        "Repairs current room for <color=lime>10.5</color> damage and reinforce the room for up to <color=lime>2</color> additional Hp.")]
    [InlineData(SpecialAbilityType.XmasExplosion, false, 4,
        "Drops a special gift for your enemies, which will explode after a 2 seconds delay, dealing <color=yellow>4</color> damage to all enemy crews in the current room.")]
    [InlineData(SpecialAbilityType.SetFire, false, 100,
        "Sets the current room on fire for <color=yellow>2.5</color> seconds. Fire damage dealt is proportional to the remaining fire duration.")]
    [InlineData(SpecialAbilityType.PoisonCrew, true, 80,
        "Inflicts poison on target enemy crew that will last for <color=yellow>2</color> seconds. Poisoned crews take 5% of max HP as damage every second.")]
    [InlineData(SpecialAbilityType.Teleport, false, 80, "")]
    public void Abilities_say_what_they_do(SpecialAbilityType ability, bool adventure, double power, string text) =>
        Assert.Equal(text, SharedManager.GetAbilityDescriptionString(ability, adventure, power));

    [Fact]
    public void Every_ability_description_has_all_its_values()
    {
        // Going through the enum takes in new abilities by themselves. A brace left in either text
        // means that a placeholder was not filled.
        foreach (var ability in Enum.GetValues<SpecialAbilityType>())
            Assert.DoesNotContain("{", SharedManager.GetAbilityDescriptionString(ability, false, 33.3)
                + SharedManager.GetAbilityDescriptionString(ability, true, 33.3));
    }

    /// <summary>
    /// An untrained stat gains up to the full chance of 8, and at least a quarter of it, 2. With a
    /// highest gain of 6 the lowest is 1, as the fraction is dropped. Full training or full fatigue
    /// leaves 0, and so does 99 of 100. Fire resistance gains nothing because the training sets no
    /// chance for it.
    /// </summary>
    [Theory]
    [InlineData(EnhancementType.Hp, 0, 0, 0, 8, 2), InlineData(EnhancementType.Hp, 20, 0, 0, 6, 1),
        InlineData(EnhancementType.Hp, 100, 0, 0, 0, 0), InlineData(EnhancementType.Hp, 0, 0, 100, 0, 0)]
    [InlineData(EnhancementType.Stamina, 0, 50, 0, 6, 1), InlineData(EnhancementType.FireResistance, 0, 0, 0, 0, 0),
        InlineData(EnhancementType.Hp, 99, 0, 0, 0, 0)]
    public void Training_gains_less_the_more_was_trained(EnhancementType stat, int hp, int stamina, int fatigue,
        int highest, int lowest)
    {
        Set(static d => d.CharacterDesignId, new CharacterDesign { CharacterDesignId = 4, TrainingCapacity = 100 });
        var member = new QVCharacter
        {
            CharacterDesignId = 4, HpImprovement = hp, StaminaImprovement = stamina, Fatigue = fatigue,
            TrainingEndDate = Clock.Current.DeviceUtc
        };
        var training = new TrainingDesign { HpChance = 8, StaminaChance = 10, XpChance = 99, VariableChance = 0.25 };
        var minGains = 0;
        // A tuple is evaluated from left to right, so minGains is read after the call has set it.
        Assert.Equal((highest, lowest),
            (SharedManager.CalculateTrainingStatGain(member, training, stat, ref minGains), minGains));
        // The experience chance of 99 is left out of the comparison, so the stamina chance of 10
        // is the highest.
        Assert.Equal(10, SharedManager.GetHighestValueOfTraining(training));
    }

    /// <summary>
    /// A refused character comes back as '\0'. The refused ones are not one block: U+2595 and
    /// U+2610 are refused, while U+2596 and U+25F8 between them pass.
    /// </summary>
    [Theory]
    [InlineData('a', true), InlineData('\u00AE', false), InlineData('\u2595', false), InlineData('\u2596', true),
        InlineData('\u25F8', true), InlineData('\u2610', false), InlineData('\uFFE5', true)]
    public void Chats_refuse_characters_that_are_used_for_drawing(char typed, bool isAccepted) =>
        Assert.Equal(isAccepted ? typed : '\0', SharedManager.ValidateChatInput("", 0, typed));

    [Fact]
    public void Colours_decimals_and_line_breaks_are_converted()
    {
        // A part that is not a number counts as 0 and does not spoil the others.
        Assert.Equal((Color.Of(255, 0, 0), Color.Of(1, 2, 3)),
            (SharedManager.ConvertStringToColor("255,x,0"), SharedManager.ConvertStringToColor("1,2,3")));
        // The results are hundredths: 1.25 becomes 125.
        Assert.Equal((5, 125, 0), (SharedManager.ConvertDoubleDecimalsToInt(0.05),
            SharedManager.ConvertDoubleDecimalsToInt(1.25), SharedManager.ConvertDoubleDecimalsToInt(0)));
        // Only the lower-case form becomes a line break; the upper-case one stays as text.
        Assert.Equal("a\nb%0A", SharedManager.ParseLinebreaks("a%0ab%0A"));
    }

    [Fact]
    public void An_email_to_support_names_the_version_and_escapes_its_spaces()
    {
        SettingsManager.Instance.settings.SupportEmailString = "help@example.org";
        Game.Frame();
        SharedManager.UserSendEmail(5);
        // OriginalString keeps the escapes as they were passed, whereas Uri.ToString would turn
        // %20 back into spaces and hide what is tested.
        var letter = Assert.Single(Game.Window.Opened).OriginalString;
        Assert.StartsWith("mailto:help@example.org?subject=Quorvane%20V", letter);
        Assert.Contains($"%20%20%28{BuildInfo.BUILD_NUMBER}%29&body=Please%20Enter", letter);
        // Form encoding writes a space as a plus sign, which a mail program would show literally
        // in the subject.
        Assert.DoesNotContain("+", letter);
    }
}
