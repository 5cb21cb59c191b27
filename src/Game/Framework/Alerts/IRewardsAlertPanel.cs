using Quorvane.Engine;

namespace Quorvane.Game;

public interface IRewardsAlertPanel
{
    void ShowAlertPanel(string? titleString, string? messageString, List<QVResourceGroup> resourceGroups, bool isError, Action? newCloseAction, string? okString,
        Color? titleColor, float delay, bool canClickExterior);

    void HideAlertPanel();
}
