namespace Quorvane.Game;

/// <summary>
/// Answers to rules that ask about the crew in a room, as seen by the side of <c>entity</c>. One room is quickly
/// counted, so <c>stopValue</c> isn't used.
/// </summary>
public partial class RoomBattleEntity
{
    public int FriendlyTargetingCountWithReference(GameEntity entity, int stopValue) =>
        CountArrived(OwnerId == entity.OwnerId, entity, includeCloaked: true);
    public int EnemyTargetingCountWithReference(GameEntity entity, int stopValue) =>
        CountArrived(OwnerId != entity.OwnerId, entity, includeCloaked: false);

    // Unlike the two above, these also count crew that only passes through.
    public int FriendlyCountWithReference(GameEntity entity) =>
        (OwnerId == entity.OwnerId ? friendlyCharactersInRoom : enemyCharactersInRoom).Count;

    public int EnemyCountWithReference(GameEntity entity)
    {
        var count = 0;
        foreach (var member in OwnerId == entity.OwnerId ? enemyCharactersInRoom : friendlyCharactersInRoom)
        {
            if (!member.Cloaking) count++;
        }
        return count;
    }

    private int CountArrived(bool ofOwnSide, GameEntity except, bool includeCloaked)
    {
        var (bound, count) = (CrewBoundHere(ofOwnSide), 0);
        for (var i = 0; i < bound.Count; i++)
        {
            var member = bound.At(i);
            if (member.Character.CharacterId != except.Id && member.CurrentRoom == this
                    && (includeCloaked || !member.Cloaking))
                count++;
        }
        return count;
    }
}
