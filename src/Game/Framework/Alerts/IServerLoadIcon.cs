/*
 * Contract for a scene's load icon, which AlertController activates before both Show and Hide.
 */
namespace Quorvane.Game;

public interface IServerLoadIcon
{
    void SetActiveState(bool state);
    void Show();
    void Hide();
}
