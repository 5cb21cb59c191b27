/*
 * Contract for the wait panel, whose IsOpen decides whether AlertController blocks and tracks
 * calls.
 */
namespace Quorvane.Game;

public interface IWaitPanel
{
    void ShowWaitPanel(string message, bool showLoadIcon = true);
    void HideWaitPanel();
    bool IsOpen();
}
