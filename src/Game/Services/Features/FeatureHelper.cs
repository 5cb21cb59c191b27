/*
 * Sorts players into two test groups and looks up features in the bit mask that the server's
 * settings hold for each group. Nothing is stored: the group is computed again from the user and
 * the settings at each call.
 */
namespace Quorvane.Game;

/// <summary>Some of the newer players may see a feature before the others do.</summary>
public static class FeatureHelper
{
    public enum ABTestGroup { AGroup, BGroup }

    [Flags]
    public enum FeatureFlag
    {
        FeatureFlagNone = 0, FeatureFlagGalaxy = 1, FeatureFlagRoomRearm = 2, FeatureFlagShopTopbar = 4,
        FeatureFlagAppsflyer = 8, FeatureFlagBranch = 16,
    }

    public static ABTestGroup UserTestGroup
    {
        get
        {
            var (user, settings) = (UserManager.Instance.user, SettingsManager.Instance.settings);
            // With a rollout of 25, newer players whose id ends in 00 to 24 are in the B group; 0
            // selects nobody.
            return user.CreationDate > settings.ABTestingStartDate && user.Id % 100 < settings.ABTestingRollout
                ? ABTestGroup.BGroup
                : ABTestGroup.AGroup;
        }
    }

    /// <summary>
    /// One common bit is enough: a mask of 5 enables Galaxy (1) and ShopTopbar (4), but not
    /// RoomRearm (2). FeatureFlagNone is never enabled.
    /// </summary>
    public static bool ShouldEnableFeature(FeatureFlag featureFlag)
    {
        var settings = SettingsManager.Instance.settings;
        var mask = UserTestGroup == ABTestGroup.BGroup ? settings.BFeatureMask : settings.AFeatureMask;
        return ((int)featureFlag & mask) != 0;
    }
}
