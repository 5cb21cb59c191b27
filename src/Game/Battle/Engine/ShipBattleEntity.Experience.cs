namespace Quorvane.Game;

public partial class ShipBattleEntity
{
    /// <summary>
    /// The winner's crew learns, up to what the next level asks for. The fallen keep half of
    /// all that they know then, the others also what diaries have taught them beyond that.
    /// </summary>
    public void GainExperience(int exp)
    {
        foreach (var member in Crew)
        {
            if (member.CurrentRoom == null || member.Character.CharacterDesign is not { } design
                    || (design.Flags & (int)CharacterDesignFlagType.IsCrew) == 0)
                continue;
            var known = member.Character.Xp;
            var learnt = Math.Min(member.Character.MaxXP, known + exp);
            member.Character.Xp = member.IsAlive ? Math.Max(known, learnt) : learnt / 2;
        }
    }
}
