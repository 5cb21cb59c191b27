namespace Quorvane.Game.Sdk;

/// <summary>The authentication service's names for the providers through which players log in.</summary>
public static class FirebaseAuthSignInProviders
{
    public const string Oskwell = "custom";
    public const string Google = "google.com";
    public const string Facebook = "facebook.com";
    public const string Apple = "apple.com";
    public const string AppleGameCenter = "gc.apple.com";
    public const string GooglePlayGame = "playgames.google.com";
}
