/*
 * Contract for opening the login, with an optional action for cancelling.
 */
namespace Quorvane.Game;

public interface ILoginPanel
{
    void ShowLogin(Action? cancelAct);
}
