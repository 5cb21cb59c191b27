namespace Quorvane.Game;

/// <summary>What a victory teaches the crew.</summary>
public partial class ShipBattleEntity
{
    /// <summary>Who learns from a victory.</summary>
    private IEnumerable<CharacterBattleEntity> Learners => Crew.Where(static member => member.CurrentRoom != null
        && ((member.Character.CharacterDesign?.Flags ?? 0) & (int)CharacterDesignFlagType.IsCrew) != 0);

    /// <summary>
    /// The winner's crew learns, and the fallen forget half of what they know. This ship is a copy that ends with the
    /// battle: what the player's own crew keeps is <see cref="XpGained"/>.
    /// </summary>
    public void GainExperience(int exp)
    {
        foreach (var member in Learners)
        {
            var gained = Math.Min(member.Character.MaxXP, member.Character.Xp + exp);
            member.Character.Xp = member.IsAlive ? gained : gained / 2;
        }
    }

    /// <summary>
    /// What a victory teaches each crew member of the player's for good: half as much to the fallen, and nothing beyond
    /// what the next level asks for.
    /// </summary>
    public Dictionary<int, int> XpGained(int exp) =>
        Learners.Where(static member => member.Character.CharacterId != 0)
            .DistinctBy(static member => member.Character.CharacterId)
            .Select(member => (member.Character.CharacterId, Xp: Math.Min(member.IsAlive ? exp : exp / 2,
                member.Character.MaxXP - member.Character.Xp))).Where(static gained => gained.Xp > 0)
            .ToDictionary(static gained => gained.CharacterId, static gained => gained.Xp);
}
