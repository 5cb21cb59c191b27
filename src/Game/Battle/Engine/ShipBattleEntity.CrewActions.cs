/*
 * Carries out one action of a crew member in the room where it stands. CharacterDoAction picks the
 * first that applies: fight an opponent there, else damage the room if the crew member is a
 * boarder, else tend the room. Both kinds of work on a room fall back to Rest when there is
 * nothing to do. Skipped frames leave out only the tool sounds, so the state changes the same way.
 */
namespace Quorvane.Game;

/// <summary>The actions of crew members: fighting, repairing and putting out fires.</summary>
public partial class ShipBattleEntity
{
    private const float ToolVolume = 0.5f;

    public void CharacterDoAction(CharacterBattleEntity crew)
    {
        // Without a room, or a room without its record, nothing happens, not even rest.
        if (crew.CurrentRoom is not { Room: { } record } room) return;
        // A boarder looks for crew on the room's side, and the ship's own crew for those who
        // aren't.
        if (room.GetAttackableCharacter(sameSideWithRoom: crew.IsOnAnotherShip) is { } target) Fight(crew, target);
        else if (crew.IsOnAnotherShip) Sabotage(crew, room, record);
        else Repair(crew, room, record);
    }

    private void Fight(CharacterBattleEntity crew, CharacterBattleEntity target)
    {
        crew.lastAttackFrame = Frames.currentFrame;
        crew.SwitchFacing(target.PositionInWorld.x < crew.PositionInWorld.x);
        crew.WieldWeapon(resetAction: true);
        if (crew.AttackType == CharacterAttackType.Melee) crew.MeleeAttackAtTarget(target);
        else crew.FireWeaponAtTarget(target);
        var dealt = target.TakeDamage(crew, crew.firstAttackModifier * crew.Character.Attack);
        // The tally gets the value that TakeDamage returned, so it must follow the hit.
        crew.Tally(ref crew.activationTracker.crewAttacks, CollectionTriggerType.AttackCrew, target, argument: dealt);
        crew.CrewActionTrigger();
        crew.CloakBreak();
    }

    private void Sabotage(CharacterBattleEntity crew, RoomBattleEntity room, QVRoom record)
    {
        // A room at 0 Hp can still be attacked while it has a barrier; an invulnerable one can't
        // be, whatever its Hp.
        if (record.Hp <= 0 && !room.HasBarrier || room.InvulnerableCount > 0)
        {
            Rest(crew, room);
            return;
        }
        crew.WieldWeapon(resetAction: true);
        room.TakeDamage(BattleMath.ToInt(crew.firstAttackModifier * crew.Character.Attack), APDamage: 0,
            ignoreModules: false);
        crew.Tally(ref crew.activationTracker.roomAttacks, CollectionTriggerType.AttackRoom, room: room,
            argument: crew.Character.Attack);
        crew.CrewActionTrigger();
        crew.CloakBreak();
        if (!Frames.frameSkipping) crew.MakeSound(ToolVolume);
    }

    /// <summary>Puts out the fire first, then repairs damage. An undamaged room is reinforced.</summary>
    private void Repair(CharacterBattleEntity crew, RoomBattleEntity room, QVRoom record)
    {
        // Read before the count drops, so the action that ends a fire still plays the
        // extinguisher's sound.
        var burns = room.BurningCount >= 1;
        var isDamaged = record.Hp < record.MaxHp;
        // The limit grows with this crew member's own Repair, so a weaker one can't add to what a
        // stronger one has already built up.
        var canReinforce = record.MaxHp > 0
            && room.ReinforcedHp < Math.Floor(crew.Character.Repair / (double)RoomBattleEntity.ReinforcedPart);
        if (burns)
        {
            crew.WieldExtinguisher();
            // A Repair of 10 takes 5 off the fire; a negative one takes nothing, as it would
            // otherwise feed it.
            room.BurningCount -= Math.Max(0, crew.Character.Repair / 2);
        }
        else if (isDamaged || canReinforce)
        {
            crew.WieldPowerDrill();
            room.RepairRoom(crew.Character.Repair, isCrewRepair: true, maxReinforce: false);
        }
        else
        {
            Rest(crew, room);
            return;
        }
        crew.RepairActionTrigger(room);
        // A drill is heard everywhere, an extinguisher only nearby.
        if (!Frames.frameSkipping)
            SoundManager.Instance.PlaySound(burns ? "FireExtinguisher.ogg" : "PowerDrill.ogg", crew.Object.Position,
                ToolVolume, isGlobal: !burns);
    }

    private static void Rest(CharacterBattleEntity crew, RoomBattleEntity room)
    {
        crew.RegenerateStamina();
        crew.IdleActionTrigger(room);
    }
}
