namespace Quorvane.Game;

public partial class ShipBattleEntity
{
    /// <summary>The winner's crew learns, up to what the next level asks for; who fell learns half of it. What it knew already stays.</summary>
    public void GainExperience(int exp)
    {
        foreach (var member in Crew)
        {
            if (member.CurrentRoom == null || member.Character.CharacterDesign is not { } design || (design.Flags & (int)CharacterDesignFlagType.IsCrew) == 0) continue;
            var known = member.Character.Xp;
            member.Character.Xp = Math.Max(known, Math.Min(member.Character.MaxXP, known + (member.IsAlive ? exp : exp / 2)));
        }
    }
}
