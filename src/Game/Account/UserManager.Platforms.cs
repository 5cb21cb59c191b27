using Quorvane.Engine;

namespace Quorvane.Game;

public partial class UserManager
{
    public void FacebookAuthorize(DateTime expiry, string facebookToken) => Later.Answer();

    /// <summary>Tells where messages for this device go while the game is closed.</summary>
    public void AuthorizeFirebaseToken(string firebaseToken) => Later.Answer();
}
