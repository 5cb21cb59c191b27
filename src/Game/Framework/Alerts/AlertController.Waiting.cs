using Quorvane.Engine;

namespace Quorvane.Game;

public static partial class AlertController
{
    /// <summary>Blocks everything until <see cref="HideWaitPanel"/>.</summary>
    public static void ShowWaitPanel(string message, bool showLoadIcon = true) =>
        Front<IWaitPanel>("MenuPrefabs/WaitPanel").ShowWaitPanel(message, showLoadIcon);

    public static void HideWaitPanel()
    {
        if (Made<IWaitPanel>() is not { } panel) return;
        panel.HideWaitPanel();
        HideGreyScreen();
    }

    /// <summary>Requests that run and want the scene's load icon shown.</summary>
    [PerSession] public static partial int numberOfServerLoadQueued { get; private set; }

    public static void ShowServerLoadIcon()
    {
        numberOfServerLoadQueued++;
        if (GameController.CurrentUIManager?.GetServerLoadIcon() is not { } icon) return;
        icon.SetActiveState(true);
        icon.Show();
    }

    public static void HideServerLoadIcon()
    {
        if (numberOfServerLoadQueued > 0) numberOfServerLoadQueued--;
        if (numberOfServerLoadQueued > 0 || GameController.CurrentUIManager?.GetServerLoadIcon() is not { } icon) return;
        icon.SetActiveState(true);
        icon.Hide();
    }

    public static void ResetServerLoadQueue() => numberOfServerLoadQueued = 0;
}
