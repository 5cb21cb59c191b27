namespace Quorvane.Game;

/// <summary>Clients without a player, which only verify battles.</summary>
public partial class Configuration
{
    /// <summary>Whether this client only verifies battles, without a player.</summary>
    public static bool IsBattleVerificationUser =>
        UserManager.HasInstance && UserManager.Instance.user.UserType == UserType.SyncUser;

    /// <summary>Whether a battle is only verified: skins, tips and effects don't matter then.</summary>
    public static bool BattleVerificationMode => IsBattleVerificationUser || BattleManager.IsResuming;
    public static bool IsSyncTestBuild => syncTestBuild && IsBattleVerificationUser;
}
