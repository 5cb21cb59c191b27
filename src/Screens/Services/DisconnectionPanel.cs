using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// The server is gone, another device has taken over, or nobody has touched the game for long: the player can only log
/// in again.
/// </summary>
public sealed class DisconnectionPanel : Component, IDisconnectionPanel
{
    public SceneObject panel = null!;
    public Button reconnectButton = null!;
    public Label titleText = null!;
    public Label messageText = null!;
    public Label reconnectText = null!;

    public void SetTexts(string title, string message, string reconnect)
    {
        titleText.Text = title;
        messageText.Text = message;
        reconnectText.Text = reconnect;
        titleText.Object.Active = title.Length > 0;
        messageText.Object.Active = message.Length > 0;
    }

    public void ShowPanel() => panel.Active = true;

    public void HidePanel() => panel.Active = false;

    public bool IsOpen() => panel.ActiveInScene;

    public void ReconnectClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        AlertController.HideDisconnectPanel();
        GameController.ReloadGame();
    }

    protected override void OnKey(Key key)
    {
        if (IsOpen() && key is Key.Return or Key.KeypadEnter && AlertController.TakeKey(this)) ReconnectClicked();
    }
}
