namespace Quorvane.Game;

/// <summary>Constants in which builds for other devices differ. This one is for desktops.</summary>
public partial class Configuration
{
    public const bool isChinaBuild = false;
    public const bool nowGGBuild = false;
    public const bool isSteamBuild = false;
    public const bool isDemoMode = false;
    public const bool EnableCinematics = false;
    public const bool syncTestBuild = false;
    public const bool battleVerificationBuild = false;
    public const bool udpIAPBuild = false;

    /// <summary>Panels have one layout for all devices, which also fits a small screen.</summary>
    public const bool MobileMode = true;
    public const bool IsSteamDeck = false;
    public const bool IsGooglePlayPC = false;
    public const bool ShouldHideChat = false;
    public const bool GraphicsOptimizerEnabled = false;
    public const int scaleFactorModifier = 1;

    /// <summary>The code by which a phone's own game service vouches for the player; null on a computer.</summary>
    public const string? GPGSAuthorizationCode = null;
}
