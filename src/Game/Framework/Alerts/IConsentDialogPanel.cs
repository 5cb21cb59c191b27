/*
 * Contract for a consent dialog that passes a yes-or-no result to afterAction.
 */
namespace Quorvane.Game;

public interface IConsentDialogPanel
{
    void ShowConsentPanel(float delay, Action<bool> afterAction);
}
