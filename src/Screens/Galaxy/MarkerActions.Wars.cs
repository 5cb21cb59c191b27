using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Fleet wars, and the stars that they are about.</summary>
public sealed partial class MarkerActions
{
    /// <summary>Asks how a war stands, and shows it.</summary>
    /// <param name="errorAction">Makes the caller's button work again, even after a success.</param>
    public void GetEngagement(int engagementId, Action? errorAction = null)
    {
        if (engagementId == 0)
        {
            errorAction?.Invoke();
            AlertController.ShowAlert("Error".Translate(), "No Engagement Exists!".Translate(), isError: true);
            return;
        }
        AlertController.ShowWaitPanel("Please wait...".Translate());
        BattleManager.Instance.GetEngagement(engagementId, (engagement, error) =>
        {
            AlertController.HideWaitPanel();
            errorAction?.Invoke();
            if (error != null || engagement == null)
                AlertController.ShowAlert("Oops".Translate(), error?.Message ?? "", isError: true);
            else EngagementPanel.Open(engagement);
        });
    }

    /// <summary>Asks how a star stands, and shows its owner, garrison and buildings.</summary>
    public void OpenSystemDetail(int starSystemId)
    {
        AlertController.ShowWaitPanel("Please wait...".Translate());
        GalaxyManager.Instance.GetStarSystemDetails(starSystemId, StarSystemDetailDownloaded);
    }

    private void StarSystemDetailDownloaded(QVServerMessage? error, StarSystemDetail? detail)
    {
        AlertController.HideWaitPanel();
        if (error != null || detail == null)
            AlertController.ShowAlert("Oops".Translate(), error?.Message ?? "", isError: true);
        else
        {
            SystemDetailPanel.Open(detail);
            // The answer and the map may name different owners.
            View.info.RefreshSystemInfoPanel();
        }
    }
}
