/*
 * Contract for an alert that lists resource groups along with its usual content.
 */
namespace Quorvane.Game;

public interface IRewardsAlertPanel
{
    void ShowAlertPanel(AlertContent content, List<QVResourceGroup> resourceGroups);

    void HideAlertPanel();
}
