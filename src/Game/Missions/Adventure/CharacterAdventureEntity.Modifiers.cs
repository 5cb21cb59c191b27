namespace Quorvane.Game;

/// <summary>The modifiers that abilities have put on the figure, and their combined effect.</summary>
public partial class CharacterAdventureEntity
{
    private const double MinFactor = 0.01;

    public List<AdventureAbilityModifiers> abilityModifiers { get; } = [];
    public int frameModifier { get; private set; }
    public double speedModifier { get; private set; } = 1;
    public double damageDealtModifier { get; private set; } = 1;
    public double damageReceivedModifier { get; private set; } = 1;

    /// <summary>Adds a modifier. It replaces an earlier one of the same ability.</summary>
    public void AddAbilityModifier(AdventureAbilityModifiers modifier)
    {
        var place = abilityModifiers.FindIndex(held => held.abilityType == modifier.abilityType);
        if (place < 0) abilityModifiers.Add(modifier);
        else abilityModifiers[place] = modifier;
        RecalculateModifiers();
    }

    public void ClearAbilityModifiers(bool positive)
    {
        abilityModifiers.RemoveAll(modifier => modifier.positive == positive);
        RecalculateModifiers();
    }

    public void RecalculateModifiers()
    {
        frameModifier = 0;
        speedModifier = 1;
        damageDealtModifier = 1;
        damageReceivedModifier = 1;
        foreach (var modifier in abilityModifiers)
        {
            frameModifier += modifier.frameModifier;
            speedModifier = Math.Max(MinFactor, speedModifier * modifier.speedModifier);
            damageDealtModifier = Math.Max(MinFactor, damageDealtModifier * modifier.damageModifier);
            damageReceivedModifier = Math.Max(MinFactor, damageReceivedModifier * modifier.defenseModifier);
        }
        ShowChange();
    }

    /// <summary>
    /// Counts the modifiers down at the end of a turn, and takes their damage. After most abilities this happens twice.
    /// </summary>
    public void TurnEnd()
    {
        foreach (var modifier in abilityModifiers.ToArray())
        {
            TakeBurnDamage(modifier.damageReceived);
            if (modifier.useFramesDuration) continue;
            modifier.turnsLeft--;
            if (modifier.turnsLeft <= 0) abilityModifiers.Remove(modifier);
        }
        RecalculateModifiers();
    }
}
