namespace Quorvane.Game;

public partial class ShipBattleEntity
{
    /// <summary>The winner's crew learns; who was beamed home loses half of what it knew at this level.</summary>
    public void GainExperience(int exp)
    {
        foreach (var member in Crew)
        {
            if (member.CurrentRoom == null || member.Character.CharacterDesign is not { } design || (design.Flags & (int)CharacterDesignFlagType.IsCrew) == 0) continue;
            var learnt = Math.Min(member.Character.MaxXP, member.Character.Xp + exp);
            member.Character.Xp = member.IsAlive ? learnt : learnt / 2;
        }
    }
}
