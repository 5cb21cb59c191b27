using Quorvane.Engine;

namespace Quorvane.Game;

public sealed partial class MessageManager
{
    /// <summary>Puts a battle into the talk with a friend, who can watch it there.</summary>
    public void ShareFriendReplay(int toUserId, string message, int battleId, Action<QVServerMessage?>? endAction) => Later.Answer(endAction);

    public void ShareAllianceReplay(int allianceId, string message, int battleId, Action<QVServerMessage?>? endAction) => Later.Answer(endAction);
}
