namespace Quorvane.Game;

// What the alert hub asks of its panels. The panels themselves stand with the screens.

public interface IAlertPanel
{
    void ShowAlertPanel(AlertContent content);
    bool IsOpen();
    void HideAlertPanel();

    /// <summary>Closes without whatever was to follow.</summary>
    void Forget();
}
