/*
 * Claims a purchase from an outside store by its entitlement id, and hands the caller the rewards
 * parsed from the reply or the failure.
 */
using System.Runtime.CompilerServices;

namespace Quorvane.Game;

public partial class UserManager
{
    /// <summary>Asks the server for what was bought in an outside store.</summary>
    public void ClaimCloudStorePurchase(string entitlementId,
        Action<QVServerMessage?, List<QVResourceGroup>> endAction) =>
            RequestEntitlement("/UserService/ClaimCloudStorePurchase", entitlementId, endAction);

    /// <summary>
    /// The compiler fills in action with the calling method's name, here ClaimCloudStorePurchase.
    /// </summary>
    private void RequestEntitlement(string path, string entitlementId,
        Action<QVServerMessage?, List<QVResourceGroup>> endAction, [CallerMemberName] string action = "")
    {
        QVServerMessage? failure = null;
        // Starts empty, so endAction gets a list, not null, even when the call fails.
        List<QVResourceGroup> rewards = [];
        Call(path, action).With("entitlementId", entitlementId)
            .Checked(ServerCall.Time, entitlementId, ServerCall.LoginToken, Configuration.ChecksumKey).Post().Token()
            .Root(value => rewards = [.. SharedManager.ParseRewardStrings(value("RewardString"))])
            .Failed(message => failure = message).Send((_, _, _) => endAction(failure, rewards));
    }
}
