/*
 * Lets callers block and unblock the screen without knowing the canvas class.
 */
namespace Quorvane.Game;

public interface AlertCanvasInterface
{
    void ShowScreenBlocker();
    void HideScreenBlocker();
}
