namespace Quorvane.Game;

/// <summary>The settings, where an account can be registered.</summary>
public interface IRegisterMenu
{
    void ShowRegisterMenu();
}
