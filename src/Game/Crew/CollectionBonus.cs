namespace Quorvane.Game;

/// <summary>
/// The passive ability of a crew member's collection, as strong as the members who serve together make it.
/// </summary>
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

    public void Reset()
    {
        activationChance = 0;
        enhancementValue = 0;
        usesRemaining = 0;
        cooldownTime = 0;
    }

    /// <param name="forceMin">Uses what the smallest group would have.</param>
    public void InitializeCollection(ProcessedCharacterCollection collection, bool forceMin) =>
        InitializeCollection(collection.collectionDesign, collection.collectionCharactersDesigns.Count, forceMin);

    public void InitializeCollection(CollectionDesign design, int collectionCount, bool forceMin)
    {
        var steps = Math.Min(forceMin ? 0 : collectionCount - design.MinCombo, design.MaxCombo - design.MinCombo);
        activationChance = design.BaseChance + Math.Max(0, steps * design.StepChance);
        enhancementValue = design.BaseEnhancementValue + Math.Max(0, steps * design.StepEnhancementValue);
        usesRemaining = design.BaseMaxUse + Math.Max(0, steps * design.StepMaxUse);
        cooldownTime = design.BaseCooldownTime + Math.Max(0, steps * design.StepCooldownTime);
    }
}
