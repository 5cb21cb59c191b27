using Quorvane.Engine;

namespace Quorvane.Game;

public sealed partial class AllianceManager
{
    /// <summary>The items become supplies of the starbase.</summary>
    public void DonateItemsToAlliance(int itemId, int quantity, Action<QVServerMessage?>? endAction) => Later.Answer(endAction);

    public void DonateVorazirToAlliance(int quantity, Action<QVServerMessage?>? endAction) => Later.Answer(endAction);

    /// <summary>Who of the fleet is logged in as the starbase; none when nobody is.</summary>
    public void GetCurrentStarbaseUser(int starbaseUserId, Action<QVServerMessage?, QVUser?>? endAction) => Later.Answer(endAction);
}
