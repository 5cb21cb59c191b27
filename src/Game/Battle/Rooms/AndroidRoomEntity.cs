using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Makes androids.</summary>
public partial class AndroidRoomEntity : ReloadRoomEntity
{
    [LivesWithOwner] public List<CharacterBattleEntity> activeAndroids { get; } = [];

    public override int DeployCount => activeAndroids.Count;
    public override int MaxDeploy => RoomDesign?.Range ?? 0;
}
