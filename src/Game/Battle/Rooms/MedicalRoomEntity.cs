/*
 * Heals the living crew who stand in the room. CanDo holds the room back until one of them is
 * below full health; RoomAction then waits out its start delay, heals everyone here in one pass
 * and reports the activation. Heal sets IsHealing on each patient, and CharacterLeave and
 * StopWorking clear it.
 */
namespace Quorvane.Game;

/// <summary>Heals the crew stationed in it.</summary>
public partial class MedicalRoomEntity : ReloadRoomEntity
{
    public override bool CanDo
    {
        get
        {
            if (!base.CanDo) return false;
            for (var i = 0; i < friendlyTargetingCharacters.Count; i++)
            {
                var member = friendlyTargetingCharacters.At(i);
                if (IsHere(member) && member.Hp < member.MaxHp) return true;
            }
            return false;
        }
    }

    public override void RoomAction()
    {
        if (StartDelay()) return;
        Heal();
        RoomActivated();
    }

    public override void CharacterLeave(CharacterBattleEntity crew)
    {
        base.CharacterLeave(crew);
        crew.IsHealing = false;
    }

    public override void StopWorking()
    {
        base.StopWorking();
        for (var i = 0; i < friendlyTargetingCharacters.Count; i++)
        {
            if (IsHere(friendlyTargetingCharacters.At(i))) friendlyTargetingCharacters.At(i).IsHealing = false;
        }
    }

    private void Heal()
    {
        if (Room is not { } record || RoomDesign is not { } design) return;
        for (var i = 0; i < friendlyTargetingCharacters.Count; i++)
        {
            var member = friendlyTargetingCharacters.At(i);
            if (!IsHere(member)) continue;
            if (member.Hp >= member.MaxHp)
            {
                member.IsHealing = false;
                continue;
            }
            // A Capacity of 0 still heals 1. Without a reload, ReloadModifier 1, share 20,
            // AssignedPower 2, CrewRate 1 and MaxHp 10 give 20 * 2 / 10 = 4 for the step; the zero
            // check avoids a division by zero.
            var share = Math.Max(1, design.Capacity);
            double amount = share;
            // Without a reload the room heals in every step, by its power, its crew and the boosters beside it.
            if (design.ReloadTime < 1)
                amount = record.MaxHp == 0
                    ? 0
                    : record.ReloadModifier * share * record.AssignedPower * CrewRate / record.MaxHp;
            member.ReceiveHealing(amount, this);
            if (!Frames.frameSkipping) member.HealAnimation();
            // Read after the healing, so a member who has just been filled up stops showing as a
            // patient.
            member.IsHealing = member.Hp < member.MaxHp;
            member.CureStatusEffects();
        }
    }

    /// <summary>
    /// A member in no room has a null Id here, which matches nothing.
    /// </summary>
    private bool IsHere(CharacterBattleEntity member) => member.CurrentRoom?.Id == Id && member.IsAlive;
}
