using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Links the player to an account of the social network. Not used by the game.</summary>
public sealed class FacebookManager : SingletonManager<FacebookManager>
{
    private static readonly string[] Permissions = ["public_profile", "email", "user_friends"];

    private Action? callbackAction;

    public bool IsLoggedIn => Network.IsLoggedIn;

    private static ISocialNetwork Network => OutsideServices.SocialNetwork;

    /// <summary>Does nothing on a Mac, nor for a player who is logged in.</summary>
    public void LoginToFacebook(Action? callback)
    {
        if (OperatingSystem.IsMacOS() || !Network.IsInitialized || Network.IsLoggedIn) return;
        callbackAction = callback;
        Network.LogIn(Permissions, AuthCallback);
    }

    public void Logout()
    {
        if (Network is { IsInitialized: true, IsLoggedIn: true }) Network.LogOut();
    }

    public void ExpressLogin() => Network.RetrieveLoginStatus(static (userId, error) =>
    {
        if (error != null) Log.Info("Error: " + error);
        else if (userId == null) Log.Info("Failure: Access Token could not be retrieved");
        else Log.Info("Success: " + userId);
    });

    protected override void OnCreated()
    {
        if (OperatingSystem.IsAndroid() || OperatingSystem.IsIOS()) Start(ExpressLogin);
    }

    protected override void OnPaused(bool paused)
    {
        if (!paused) Start(then: null);
    }

    /// <summary>Tells the network that the game is running, once that is possible.</summary>
    private static void Start(Action? then)
    {
        if (Network.IsInitialized) Activate();
        else Network.Initialize(Activate, OnHideEngine);

        void Activate()
        {
            try
            {
                if (!Network.IsInitialized) return;
                Network.ActivateApp();
                then?.Invoke();
            }
            catch (Exception e)
            {
                SharedManager.LogException("Facebook SDK failed to activate.", e);
            }
        }
    }

    private static void OnHideEngine(bool isGameShown) => Clock.Current.Scale = isGameShown ? 1 : 0;

    /// <summary>Ends a login. A cancelled one calls nobody back, and the next login replaces its callback.</summary>
    private void AuthCallback(SocialLogin? login)
    {
        if (login == null)
        {
            Log.Info("User cancelled login");
            return;
        }
        Log.Info(login.UserId);
        foreach (var permission in login.Permissions) Log.Info(permission);
        var user = UserManager.Instance.user;
        user.FacebookToken = login.Token;
        user.FacebookTokenExpiryDate = login.Expires;
        UserManager.Instance.FacebookAuthorize(login.Expires, login.Token);
        var callback = callbackAction;
        callbackAction = null;
        callback?.Invoke();
    }
}
