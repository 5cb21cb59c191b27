using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// Shows how many rewards of a finished challenge are waiting, on a button that leads to the events.
/// </summary>
public sealed class EventRewardsSign : Component
{
    public CountBadge badge = null!;

    protected override void OnEnabled()
    {
        Refresh();
        UserManager.Instance.Refreshed.Add(this, Refresh);
    }

    protected override void OnDisabled()
    {
        if (UserManager.HasInstance) UserManager.Instance.Refreshed.RemoveFor(this);
    }

    private void Refresh() => badge.Show(ChallengeManager.RewardsToCollect);
}
