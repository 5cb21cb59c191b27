/*
 * Extends RefreshTokenResult with refresh_token, spelled as in OAuth token replies.
 */
namespace Quorvane.Game;

public class AuthorizationCodeResult : RefreshTokenResult
{
    public string? refresh_token { get; set; }
}
