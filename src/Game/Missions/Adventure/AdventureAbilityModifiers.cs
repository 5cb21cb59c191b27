namespace Quorvane.Game;

/// <summary>The effects of an ability on a figure, for a while.</summary>
public sealed class AdventureAbilityModifiers
{
    /// <summary>Whether the effects help the figure. Cleansing doesn't remove those.</summary>
    public bool positive { get; init; }

    /// <summary>Whether the effects last for <see cref="framesRemaining"/>, not for turns of the figure.</summary>
    public bool useFramesDuration { get; init; }
    public int turnsLeft { get; set; }
    public int framesRemaining { get; set; }

    /// <summary>The frames by which a turn takes longer.</summary>
    public int frameModifier { get; init; }

    // Factors on speed, on damage dealt, and on damage received.
    public double speedModifier { get; init; } = 1;
    public double damageModifier { get; init; } = 1;
    public double defenseModifier { get; init; } = 1;

    /// <summary>The damage at the end of each turn, in hundredths of hit points.</summary>
    public double damageReceived { get; init; }

    /// <summary>The ability that has these effects. A figure has them at most once for each ability.</summary>
    public SpecialAbilityType abilityType { get; init; }
}
