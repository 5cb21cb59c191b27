/*
 * Builds a new dictionary with the same keys and the result of each value's own HideSensitive;
 * null gives an empty one.
 */
namespace Quorvane.Game.Sdk;

public static class FirebaseExtensions
{
    public static Dictionary<string, OAuthPlatformUserInfo> HideSensitive(
        this Dictionary<string, OAuthPlatformUserInfo>? info) =>
            (info ?? []).ToDictionary(p => p.Key, p => p.Value.HideSensitive());
}
