namespace Quorvane.Game;

/// <summary>The passive ability of a crew member's collection, as strong as the members who serve together make it.</summary>
[StepState]
public partial class CollectionBonus
{
    /// <summary>Percent.</summary>
    public int activationChance;
    public double enhancementValue;

    /// <summary>Activations left in the battle.</summary>
    public int usesRemaining;

    /// <summary>Battle frames.</summary>
    public int cooldownTime;
}
