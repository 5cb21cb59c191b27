using Quorvane.Engine;

namespace Quorvane.Game;

// What the alert hub asks of its panels. The panels themselves stand with the screens.

public interface IAlertPanel
{
    void ShowAlertPanel(string? titleString, string? messageString, bool isError = false, Action? newCloseAction = null, SpriteDesign? sprite = null,
        Action<bool>? newCheckBoxAction = null, string checkBoxMessage = "", string? okString = "", float delay = 0, Color? titleColor = null,
        bool canClickExterior = true, List<QVRequirementSet>? requirements = null, string? urlTextString = null, string? url = null, float alertWidth = 264);

    void ShowAlertPanelWithTitleIcon(string? titleString, SpriteDesign? titleIcon, string? messageString, bool isError, Action? newCloseAction, SpriteDesign? sprite,
        Action<bool>? newCheckBoxAction, string checkBoxMessage, string? okString, float delay, Color? titleColor, bool canClickExterior, List<QVRequirementSet>? requirements);

    bool IsOpen();
    void HideAlertPanel();
}
