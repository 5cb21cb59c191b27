using System.Collections.Frozen;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Which component a room has in a battle, by what it is.</summary>
public static class BattleRooms
{
    private static readonly FrozenDictionary<RoomType, Func<SceneObject, RoomBattleEntity>> ByType = new Dictionary<RoomType, Func<SceneObject, RoomBattleEntity>>
    {
    }.ToFrozenDictionary();

    public static RoomBattleEntity AddTo(SceneObject room, RoomType type) =>
        ByType.TryGetValue(type, out var add) ? add(room) : room.Add<RoomBattleEntity>();
}
