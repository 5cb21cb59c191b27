/*
 * Names feature switches as combinable bits and, as plain sequential choices, download groups,
 * file kinds, fit, flight and friend relations.
 */
namespace Quorvane.Game;

/// <summary>
/// A new flag needs the next unused power of two, 32. FeatureFlagGalaxy with FeatureFlagShopTopbar
/// is 1 + 4 = 5.
/// </summary>
[Flags]
public enum FeatureFlag
{
    FeatureFlagNone = 0, FeatureFlagGalaxy = 1, FeatureFlagRoomRearm = 2, FeatureFlagShopTopbar = 4, FeatureFlagAppsflyer = 8,
    FeatureFlagBranch = 16,
}

public enum FileDownloadCategory
{
    None, NewGame, MainScene, BattleScene, CharacterScene, ScratchyScene, WarScene, BattlePass,
}

public enum FileType
{
    File, Sprite, TextureAtlas, Sound, AssetBundle,
}

public enum FitType
{
    ZoomOut, ZoomIn,
}

public enum FlightType
{
    Immediate, Linear, Ion, Homing,
}

public enum FriendType
{
    Friend, Ignore, Invited, Approval, Abuse, FacebookFriend, Unfriended,
}
