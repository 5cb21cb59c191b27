using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Answers boarders who arrive.</summary>
public partial class AntiTeleportRoomEntity : ReloadRoomEntity
{
    /// <summary>True when the room has answered: no other one is asked.</summary>
    public bool AntiTeleportTriggered(CharacterBattleEntity enemyCrewEntity, ref bool canTeleport, ref double damageDealt) => Later.Answer<bool>();
}
