/*
 * Contract for the disconnection panel, which AlertController counts as open only while
 * disconnected.
 */
namespace Quorvane.Game;

public interface IDisconnectionPanel
{
    void SetTexts(string title, string message, string reconnect);
    void ShowPanel();
    void HidePanel();
    bool IsOpen();
    void ReconnectClicked();
}
