/*
 * Lets the room act only while a living, uncloaked enemy is inside, then damages the living
 * enemies there, cloaked or not.
 */
namespace Quorvane.Game;

/// <summary>Hurts the enemies in it. It needs a visible one to go off, but then spares none.</summary>
public partial class TrapRoomEntity : ReloadRoomEntity
{
    public override bool CanDo
    {
        get
        {
            if (!base.CanDo) return false;
            foreach (var enemy in enemyCharactersInRoom)
            {
                if (enemy.IsAlive && !enemy.Cloaking) return true;
            }
            return false;
        }
    }

    public override void RoomAction()
    {
        base.RoomAction();
        // Loops over a copy, so enemyCharactersInRoom may change while damage is dealt.
        foreach (var enemy in Frames.Lists.Crew.Copy(enemyCharactersInRoom))
        {
            if (!enemy.IsAlive) continue;
            // Damage is in hundredths: a Capacity of 5 takes 500.
            enemy.TakeDamage(this, (RoomDesign?.Capacity ?? 0) * 100);
            QVSDebug.LogWarning($"{Object.Name} damaged {enemy.Object.Name}");
        }
        if (!Frames.frameSkipping) SoundManager.Instance.PlaySound("EnergyBlade.ogg", Object.Position, isGlobal: false);
    }
}
