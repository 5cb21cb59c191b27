namespace Quorvane.Game;

/// <summary>What other builds of the game differ in. This one is for desktops.</summary>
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

    /// <summary>Panels are laid out for the small screen that every player's device has.</summary>
    public const bool MobileMode = true;
    public const bool IsSteamDeck = false;
    public const bool IsGooglePlayPC = false;
    public const bool ShouldHideChat = false;
    public const bool GraphicsOptimizerEnabled = false;
    public const int scaleFactorModifier = 1;

    /// <summary>What a phone's own game service would vouch for the player with.</summary>
    public const string? GPGSAuthorizationCode = null;
}
