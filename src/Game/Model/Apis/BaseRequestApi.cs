/*
 * Lets the requests that derive from it carry an access token.
 */
namespace Quorvane.Game;

public class BaseRequestApi : BaseApi
{
    public Guid AccessToken { get; set; }
}
