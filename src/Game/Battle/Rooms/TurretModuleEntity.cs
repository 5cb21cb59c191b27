/*
 * Shoots at the enemies in the module's room at intervals of 40 working frames, with hit points
 * from SandbagModuleEntity. RunNextFrame counts the frames and calls Attack, which scans the room
 * and hands living enemies to AttackEnemy. A hit sets the counter back to 0, and the flag
 * attacking lets the module return to rest once the targets are gone.
 */
using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>A barrier that shoots at every enemy in its room.</summary>
public partial class TurretModuleEntity : SandbagModuleEntity
{
    private const int ACTION_FRAME = 40;

    private int actionCounter;
    [NotState] private bool attacking;

    public override bool IsTriggeredByEnemies => true;

    public override bool Trigger(CharacterBattleEntity? triggeringCharacter)
    {
        if (!base.Trigger(triggeringCharacter) || triggeringCharacter == null) return false;
        if (RoomBattleEntity is { } room) triggeringCharacter.RunModuleTriggerActivation(room);
        return true;
    }

    public override void RunNextFrame()
    {
        base.RunNextFrame();
        if (!CanFunction) return;
        actionCounter++;
        // Without a target the counter runs on past 40, so the room is scanned in every frame and
        // a newcomer is shot at once.
        if (actionCounter >= ACTION_FRAME) Attack();
    }

    public override void ApplyEMP(int empCount)
    {
        if (!jobDone) base.ApplyEMP(empCount);
    }

    private void Attack()
    {
        if (RoomBattleEntity is not { } room) return;
        var hits = false;
        foreach (var enemy in room.GetEnemyCharacterEntitiesInRoom(getInvulnerable: false, getCloaked: true))
        {
            // Those at 0 hit points are dropped from the room's targets unless they are about to
            // come back.
            if (enemy.Hp > 0)
            {
                AttackEnemy(enemy);
                hits = true;
            }
            else if (!enemy.IsResurrecting) room.enemyTargetingCharacters.Remove(enemy);
        }
        // Rests just once, in the first scan without a hit after an attack.
        if (hits || !attacking) return;
        attacking = false;
        Rest();
    }

    private void AttackEnemy(CharacterBattleEntity enemy)
    {
        attacking = true;
        enemy.TakeDamage(this, Item.ItemDesign?.EnhancementValue ?? 0);
        actionCounter = 0;
        // Damage and counter are settled by now; the rest is display, so skipping it can't change
        // the battle.
        if (Frames.frameSkipping) return;
        // A mirrored ship mirrors its modules, too.
        var isLeft = enemy.Object.Position.X < Object.Position.X;
        var turnsAround = shipEntity!.isFlipped ? !isLeft : isLeft;
        if (image.IsAlive()) image.LocalScale = new Vector3(turnsAround ? -1 : 1, 1, 1);
        PlayTriggerAnimation();
    }
}
