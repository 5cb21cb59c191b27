namespace Quorvane.Game;

// The alert hub knows its panels only by these interfaces. The panels themselves are with the screens.

public interface IAlertPanel
{
    void ShowAlertPanel(AlertContent content);
    bool IsOpen();
    void HideAlertPanel();

    /// <summary>Closes without whatever was to follow.</summary>
    void Forget();
}
