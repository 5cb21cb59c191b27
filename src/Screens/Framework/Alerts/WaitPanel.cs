using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Says what the player is waiting for. Only the game closes it.</summary>
public sealed class WaitPanel : Component, IWaitPanel
{
    public Label messageText = null!;
    public SceneObject loadIcon = null!;

    public void ShowWaitPanel(string message, bool showLoadIcon = true)
    {
        messageText.Text = message;
        loadIcon.Active = showLoadIcon;
        SharedManager.ShowOnLongWait(Object);
    }

    public void HideWaitPanel() => Object.Active = false;

    public bool IsOpen() => Object.Active;
}
