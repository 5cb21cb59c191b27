namespace Quorvane.Game;

/// <summary>Reacts to enemies who beam aboard: they stay away, end up here, or are hurt.</summary>
public partial class AntiTeleportRoomEntity : ReloadRoomEntity
{
    public override bool CanDo => true;

    /// <summary>Does nothing: the room acts only when an enemy beams aboard.</summary>
    public override void Reload() { }

    /// <summary>Reacts to an enemy that beams aboard. True if the room has acted: then no other one is asked.</summary>
    public bool AntiTeleportTriggered(CharacterBattleEntity enemyCrewEntity, ref bool canTeleport,
        ref double damageDealt)
    {
        if (!CanFunction || PauseCount > 0 || Room is not { AssignedPower: >= 1 } || RoomDesign is not { } design)
            return false;
        var isCharged = design.ReloadTime == 0 || IsFullProgress;
        if (!isCharged) return false;
        switch ((AntiTeleportRoomVariant)design.RoomVariantType)
        {
            case AntiTeleportRoomVariant.Block:
                canTeleport = false;
                QVSDebug.LogWarning($"{enemyCrewEntity.Object.Name} teleport blocked by {Object.Name}");
                break;
            case AntiTeleportRoomVariant.Capture:
                canTeleport = true;
                if (!Capture(enemyCrewEntity, design)) return false;
                break;
            case AntiTeleportRoomVariant.Damage:
                canTeleport = true;
                damageDealt = (CharacterBonus + 100) / 100 * (enemyCrewEntity.MaxHp * design.Capacity) / 100;
                break;
        }
        RoomActivated();
        return true;
    }

    private bool Capture(CharacterBattleEntity enemy, RoomDesign design)
    {
        if (enemyTargetingCharacters.Count >= design.Columns)
        {
            // Enemies still on the way here give up their places, and head for other rooms.
            var others = Frames.Lists.Crew.New();
            for (var i = 0; i < enemyTargetingCharacters.Count; i++) others.Add(enemyTargetingCharacters.At(i));
            foreach (var other in others)
            {
                if (other.CurrentRoom != this)
                    other.TargetEvent(ActionKeys.TargetRandomEnemyRoom, ConditionTypeCategory.EnemyShip,
                        CategoryType.None, RoomType.None, conditionReturn: null, forceTarget: true,
                        allowSameTarget: false);
            }
        }
        if (enemy.currentShip?.GetGridForRoomEntry(this, enemy) is not { } cell) return false;
        enemy.targetGrid = cell;
        enemy.ChangeTargetRoom(this, ignoreStun: true);
        enemy.TakeStunEffect(design.Capacity, this, ignoreCollection: false, breakCloak: false);
        QVSDebug.LogWarning($"{enemy.Object.Name} redirected to {Object.Name}");
        return true;
    }
}
