/*
 * Gives each feature one bit, so that values combine: Galaxy and ShopTopbar make 1 | 4 = 5. A new
 * feature needs an unused power of two.
 */
namespace Quorvane.Game;

[Flags]
public enum FeatureFlag
{
    FeatureFlagNone = 0, FeatureFlagGalaxy = 1, FeatureFlagRoomRearm = 2, FeatureFlagShopTopbar = 4,
    FeatureFlagAppsflyer = 8, FeatureFlagBranch = 16,
}
