namespace Quorvane.Game;

/// <summary>What an ability does to a figure for a while.</summary>
public sealed class AdventureAbilityModifiers
{
    /// <summary>It helps: cleansing leaves it.</summary>
    public bool positive { get; init; }

    /// <summary>It lasts for <see cref="framesRemaining"/>, not for turns of who has it.</summary>
    public bool useFramesDuration { get; init; }
    public int turnsLeft { get; set; }
    public int framesRemaining { get; set; }

    /// <summary>Frames that a turn takes longer.</summary>
    public int frameModifier { get; init; }

    // Factors on speed, on damage dealt, and on damage received.
    public double speedModifier { get; init; } = 1;
    public double damageModifier { get; init; } = 1;
    public double defenseModifier { get; init; } = 1;

    /// <summary>Hundredths of hit points that each turn end costs.</summary>
    public double damageReceived { get; init; }

    /// <summary>A figure has one modifier of each ability at most.</summary>
    public SpecialAbilityType abilityType { get; init; }
}
