namespace Quorvane.Game;

public partial class UserManager
{
    /// <summary>Tells the server where messages for this device go while the game is closed.</summary>
    public void AuthorizeFirebaseToken(string firebaseToken) =>
        Call("/UserService/AuthorizeFirebaseToken").Secure().Field("deviceKey", deviceKey)
            .Field("firebaseToken", firebaseToken).Token().Send();
}
