namespace Quorvane.Game;

/// <summary>The settings, where an account can be registered.</summary>
public interface IRegisterMenu
{
    /// <summary>
    /// Opened by something that only registered players may do: it closes with the form, and the player is back there.
    /// </summary>
    bool IsOnlyForm { get; set; }

    void ShowRegisterMenu();
}
