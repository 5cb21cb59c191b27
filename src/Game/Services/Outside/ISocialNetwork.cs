namespace Quorvane.Game;

/// <summary>The social network's own part of the game.</summary>
public interface ISocialNetwork
{
    bool IsInitialized { get; }
    bool IsLoggedIn { get; }

    /// <param name="visibility">
    /// Called with whether the game is visible or covered by the network's own screens.
    /// </param>
    void Initialize(Action done, Action<bool> visibility);

    void ActivateApp();

    /// <summary>
    /// Asks whether the player is logged in on this device, and gets the player's id or what went wrong.
    /// </summary>
    void RetrieveLoginStatus(Action<string?, string?> done);

    /// <summary>Called with null if the player isn't logged in afterwards.</summary>
    void LogIn(IReadOnlyList<string> permissions, Action<SocialLogin?> done);

    void LogOut();
}
