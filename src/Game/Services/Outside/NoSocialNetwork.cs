/*
 * Reports no login, and runs each done callback before the method returns.
 */
namespace Quorvane.Game;

/// <summary>Tells players that they can't log in through a social network here.</summary>
internal sealed class NoSocialNetwork : ISocialNetwork
{
    public bool IsInitialized => false;
    public bool IsLoggedIn => false;
    /// <summary>
    /// IsInitialized stays false even after done has run, and visibility is never called.
    /// </summary>
    public void Initialize(Action done, Action<bool> visibility) => done();
    public void ActivateApp() { }
    public void RetrieveLoginStatus(Action<string?, string?> done) => done(null, null);

    public void LogIn(IReadOnlyList<string> permissions, Action<SocialLogin?> done)
    {
        AlertController.ShowAlert("Oops".Translate(), "This account can't be linked on this device.".Translate());
        // Null says that nobody is logged in, so the caller still gets an answer.
        done(null);
    }

    public void LogOut() { }
}
